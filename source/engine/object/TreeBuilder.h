#pragma once

#include <string>
#include <vector>

#include "engine/object/SceneObject.h"
#include "engine/object/TemplateTree.h"

namespace engine {

// Copies templates and live objects into the world: first the whole tree, then its settings, then
// the hooks run.
class TreeBuilder {
public:
    // The objects at the top: one for a template, any number for a level.
    static std::vector<SceneObject*> Build(const Template& source, Transform* parent);
    static SceneObject& Copy(const SceneObject& source, Transform* parent);

private:
    static SceneObject& Make(const std::string& name, const std::string& tag, int layer,
                             bool active, bool isRect, std::size_t parts, Transform* parent);
    static void Activate(const std::vector<SceneObject*>& tops, const Transform* parent);
};

}  // namespace engine
