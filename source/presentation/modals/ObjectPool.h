#pragma once

#include <map>
#include <string>
#include <vector>

#include <glm/gtc/quaternion.hpp>
#include <glm/vec3.hpp>

#include "engine/object/Component.h"
#include "presentation/modals/ObjectSource.h"

namespace game {

// Keeps copies of templates for reuse. Those that nobody uses are parked, inactive, below the
// pool's object; a template is known to the pool from its first use on.
class ObjectPool : public Component {
public:
    // Makes copies in advance.
    void AddToPool(const ObjectSource& source, int count);
    void AddToPool(const std::string& templatePath, int count);

    bool IsInPool(const ObjectSource& source) const;
    bool IsInPool(const std::string& templatePath) const;

    // Hands out a parked copy, the one parked first, or a new one; none when there is no template
    // of that path.
    Ref<SceneObject> Allocate(const std::string& templatePath);
    Ref<SceneObject> Allocate(const ObjectSource& source);
    // With a place in the world for a parked copy, and below the pool's object for a new one.
    Ref<SceneObject> Allocate(const ObjectSource& source, const glm::vec3& position,
                              const glm::quat& rotation);
    bool IsInstanceAllocated(const Ref<SceneObject>& instance) const;
    // Parks the copy again. What the pool didn't hand out is destroyed.
    void Release(const Ref<SceneObject>& instance);

    // Forgets the template with its parked copies. Those in use stay where they are.
    void RemoveFromPool(const std::string& templatePath);
    void RemoveFromPool(const ObjectSource& source);
    // Also ends the copies in use.
    void RemoveFromPoolAll();
    void DebugPrint() const;

private:
    struct Parked {
        ObjectSource source;
        std::vector<Ref<SceneObject>> instances;
    };
    struct Allocated {
        Ref<SceneObject> instance;
        ObjectSource source;
    };

    Parked* Find(const ObjectSource& source);
    Parked& FindOrAdd(const ObjectSource& source);
    // None of that path: an empty source.
    ObjectSource Load(const std::string& templatePath);
    Ref<SceneObject> TakeParked(const ObjectSource& source);
    Ref<SceneObject> HandOut(const ObjectSource& source, const Ref<SceneObject>& instance);

    std::vector<Parked> _poolDictionary;
    std::vector<Allocated> _allocatedDictionary;
    std::map<std::string, ObjectSource> _prefabPathDictionary;
};

}  // namespace game
