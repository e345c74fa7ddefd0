#pragma once

#include <string_view>
#include <vector>

#include "engine/object/Fields.h"
#include "engine/object/Object.h"
#include "engine/object/Ref.h"
#include "engine/routine/RoutineHandle.h"

namespace engine {

class Operations;
class Routine;
class SceneObject;
class Transform;

// A part of a scene object, with the hooks that the engine calls. A subclass that overrides a hook
// calls the base's where it wants it. Each hook is guarded by itself: its error is logged and the
// next one runs.
class Component : public Object {
public:
    // Names the settings that level and template files may give; base first.
    virtual void Describe(Fields& fields);
    // Names the operations that files may call by name; base first.
    virtual void Offer(Operations&) {}

    // Once, when the object is first active: the whole tree around it stands, with its settings.
    virtual void OnCreate() {}
    // At every activation.
    virtual void OnEnable() {}
    // Once, before the first per-frame hook and the first pointer event.
    virtual void OnFirstFrame() {}
    virtual void OnFrame() {}
    // At every deactivation, also before the end.
    virtual void OnDisable() {}
    // Once, if OnCreate has run. The object's memory is still there, and so is that of its parents.
    virtual void OnDestroy() {}

    SceneObject& GetObject() const { return *m_object; }
    Transform& GetTransform() const;
    const std::string& GetName() const;

    // A component that is switched off gets no frame hooks and no pointer events, and isn't drawn.
    bool IsEnabled() const { return m_enabled; }
    void SetEnabled(bool enabled);
    // Switched on, on an object that is active with all its parents.
    bool IsActive() const;

    // Takes only this component off its object.
    void Destroy();

    // Runs a routine on this component: its first step inside the call, the others when its waits
    // are over, until it ends, is stopped, or the object is hidden or destroyed.
    RoutineHandle StartRoutine(Routine routine, std::string_view name = {});
    void StopRoutine(RoutineHandle routine);
    // Stops all routines of this component that were started under the name.
    void StopRoutine(std::string_view name);
    void StopAllRoutines();

    template <class T>
    Ref<T> GetComponent() const;
    template <class T>
    Ref<T> GetComponentInChildren(bool inactiveToo = false) const;
    template <class T>
    std::vector<Ref<T>> GetComponentsInChildren(bool inactiveToo = false) const;
    template <class T>
    Ref<T> GetComponentInParent() const;

private:
    friend class Routines;
    friend class SceneObject;
    friend class World;

    SceneObject* m_object = nullptr;
    bool m_enabled = true;
    bool m_hasFrameHook = false;
    // How far the hooks have come.
    bool m_created = false;
    bool m_running = false;  // between OnEnable and OnDisable
    bool m_started = false;
    bool m_hasRoutines = false;
    std::uint32_t m_frameIndex = 0;  // among the per-frame hooks, while running
};

}  // namespace engine

#include "engine/object/SceneObject.h"
