#pragma once

#include <cstdint>
#include <functional>
#include <span>
#include <string_view>
#include <vector>

#include "engine/object/SceneObject.h"

namespace engine {

class Template;

// All scene objects there are: searches over the whole level (survivors of earlier ones included),
// copies of templates, and the steps that the frame loop takes for the objects' hooks.
class World {
public:
    // The first component of that class or interface; active ones unless asked otherwise.
    template <class T>
    static Ref<T> FindComponent(bool inactiveToo = false);
    template <class T>
    static std::vector<Ref<T>> FindComponents(bool inactiveToo = false);
    // Active objects by name, or by a path of names ("Canvas/Panel", from the top with a leading
    // slash), and by tag.
    static Ref<SceneObject> Find(std::string_view name);
    static Ref<SceneObject> FindByTag(std::string_view tag);
    static std::vector<Ref<SceneObject>> FindAllByTag(std::string_view tag);
    // The objects at the top, survivors first.
    static const std::vector<Transform*>& Roots();

    // A copy of the template with everything below it, at its own local place below the parent. All
    // create hooks have run when the call returns. The copy bears the template's name.
    static SceneObject& Instantiate(const Template& source, Transform* parent = nullptr);
    // A copy of a live object as it is now, with its settings.
    static SceneObject& Instantiate(const SceneObject& source, Transform* parent = nullptr);

    // The frame loop's steps.
    static void RunFirstFrames();
    static void RunFrames();
    static void RunDestruction();
    // Ends all objects but the survivors, or those too, with their hooks.
    static void Clear(bool survivorsToo);

    static void Reset();

    // Frees an object that may still be in use at the end of the frame.
    static void FreeLater(Owned<Object> object);

    // Changes whenever objects or components come, go, are shown, hidden or put in another order:
    // what keeps a list of them looks again.
    static std::uint64_t TreeVersion();
    // Counts for tests and the developers' displays.
    static std::size_t ObjectCount();

private:
    friend class Component;
    friend class SceneObject;
    friend class Transform;
    friend class TreeBuilder;

    // A new object takes its place in the tree; its hooks run when it is activated.
    static void Enter(SceneObject& object, Transform* parent);
    static void EnterSilently(SceneObject& object, Transform* parent);
    static void Activate(SceneObject& object);
    // Several at once: each hook finds all of them active.
    static void Activate(std::span<SceneObject* const> tops);
    static void Deactivate(SceneObject& object);
    static void ActivateComponent(Component& component);
    static void Run(Component& component);
    static void Stop(Component& component);
    static void Bury(SceneObject& object, bool hooksNow);
    static void RunEnd(SceneObject& object);
    static void RunEndHooks();
    static void BuryComponent(Component& component);
    static void Persist(SceneObject& object);
    static void MarkTreeChanged();
    // The tree's links alone.
    static void Link(Transform& place, Transform* parent);
    static void Unlink(Transform& place);
    static std::vector<Transform*>& MutableRoots();
    static Ref<SceneObject> FindWhere(const std::function<bool(const SceneObject&)>& fits);
    // After a change of parents: runs the hooks if the object is now shown or hidden.
    static void AdjustActivity(SceneObject& object);
};

template <class T>
Ref<T> World::FindComponent(bool inactiveToo) {
    for (Transform* root : Roots())
        if (Ref<T> found = root->GetObject().GetComponentInChildren<T>(inactiveToo)) return found;
    return nullptr;
}

template <class T>
std::vector<Ref<T>> World::FindComponents(bool inactiveToo) {
    std::vector<Ref<T>> all;
    for (Transform* root : Roots())
        for (Ref<T>& found : root->GetObject().GetComponentsInChildren<T>(inactiveToo))
            all.push_back(std::move(found));
    return all;
}

}  // namespace engine
