#pragma once

#include <string>
#include <vector>

#include "core/Namespace.h"
#include "core/utilities/TransformExtensions.h"
#include "engine/object/SceneObject.h"

namespace game {

// Helpers for scene objects.
class GameObjectExtensions {
public:
    // With everything below it.
    static void MoveToLayer(SceneObject& object, int layer) {
        for (const Transform* node : TransformExtensions::SelectSubtree(object.GetTransform()))
            node->GetObject().SetLayer(layer);
    }
    static SceneObject& KeepAcrossSceneLoads(SceneObject& object) {
        object.Persist();
        return object;
    }
    // The object's component of that class, which is added if there is none.
    template <class T>
    static T& AddMissingComponent(SceneObject& object) {
        const Ref<T> found = object.GetComponent<T>();
        return found ? *found : object.AddComponent<T>();
    }
    template <class T>
    static Ref<T> GetComponentOrInterface(const SceneObject& object) {
        return object.GetComponent<T>();
    }
    // One from each direct child that has one.
    template <class T>
    static std::vector<Ref<T>> GetComponentsInImmediateChildren(const SceneObject& object) {
        std::vector<Ref<T>> found;
        for (const Transform* child : object.GetTransform().GetChildren())
            if (const Ref<T> one = child->GetObject().GetComponent<T>()) found.push_back(one);
        return found;
    }
    template <class T>
    static Ref<T> GetComponentInImmediateChildren(const SceneObject& object) {
        const auto found = GetComponentsInImmediateChildren<T>(object);
        return found.empty() ? nullptr : found.front();
    }
};

class ComponentExtensions {
public:
    template <class T>
    static std::vector<Ref<T>> GetComponentsInSubtree(const Component& component) {
        return TransformExtensions::GetComponentnsInSubtree<T>(component.GetTransform());
    }
    template <class T>
    static T& KeepAcrossSceneLoads(T& component) {
        component.GetObject().Persist();
        return component;
    }
};

class ComponentUtils {
public:
    // A component on a new object, which bears the class's name unless it is given another.
    template <class T>
    static T& CreateComponentObject(bool dontDestroy = false, std::string name = {}) {
        SceneObject& object = SceneObject::Create(name.empty() ? NameOf<T>() : std::move(name));
        T& component = object.AddComponent<T>();
        if (dontDestroy) object.Persist();
        return component;
    }
};

}  // namespace game
