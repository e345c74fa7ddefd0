#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/object/Component.h"
#include "engine/object/Types.h"

namespace engine {

class Transform;

// An object of a level: a name, a place and components. It is made by levels and templates or by
// Create, and lives until it is destroyed or its level ends.
class SceneObject final : public Object {
public:
    // A new, active object at the top of the level or below a parent.
    static SceneObject& Create(std::string name, Transform* parent = nullptr);
    // The same as a rectangle of the interface.
    static SceneObject& CreateRect(std::string name, Transform* parent = nullptr);

    const std::string& GetName() const { return m_name; }
    void SetName(std::string name) { m_name = std::move(name); }
    const std::string& GetTag() const { return m_tag; }
    void SetTag(std::string tag) { m_tag = std::move(tag); }
    // The layer that cameras and rays select by, 0 to 31.
    int GetLayer() const { return m_layer; }
    void SetLayer(int layer) { m_layer = layer; }

    Transform& GetTransform() const { return *m_transform; }

    // The object's own switch, and whether it and all its parents are switched on.
    bool IsActiveSelf() const { return m_activeSelf; }
    bool IsActive() const { return m_active && IsAlive(); }
    // Runs the enable or disable hooks inside the call, and the create hooks at the first time.
    void SetActive(bool active);

    // Runs the new component's create hook inside the call, when the object is active.
    template <class T>
    T& AddComponent();
    Component& AddComponent(const TypeFacts& type);

    // Searches go by class or by interface. On the object itself: active or not. A destroyed object
    // still finds its own parts, as references that test as none, for its last hooks.
    template <class T>
    Ref<T> GetComponent() const;
    template <class T>
    std::vector<Ref<T>> GetComponents() const;
    // Below the object, itself first, depth first.
    template <class T>
    Ref<T> GetComponentInChildren(bool inactiveToo = false) const;
    template <class T>
    std::vector<Ref<T>> GetComponentsInChildren(bool inactiveToo = false) const;
    // On the object or the nearest parent that has one.
    template <class T>
    Ref<T> GetComponentInParent() const;
    const std::vector<Component*>& AllComponents() const { return m_components; }

    // Calls the operation on every component of the object that offers it; false when none does.
    bool Call(std::string_view operation, std::string_view value = {});

    // Absent from this call on, with everything below it; hooks and memory follow at the end of the
    // frame. A second call does nothing.
    void Destroy();
    // Runs the disable and destroy hooks inside the call.
    void DestroyNow();
    // Survives level loads, with everything below it.
    void Persist();
    bool IsPersistent() const;

private:
    friend class Component;
    friend class Object;
    friend class Transform;
    friend class TreeBuilder;
    friend class World;

    explicit SceneObject(std::string name) : m_name(std::move(name)) {}
    ~SceneObject() override;

    void Attach(Component& component, bool hasFrameHook);
    template <class T>
    T* FindOwn() const;
    // Visits the components here and below, depth first, until a visit returns false.
    using Visit = bool (*)(Component& component, void* context);
    bool Each(bool inactiveToo, Visit visit, void* context) const;
    SceneObject* ParentObject() const;

    std::string m_name;
    std::string m_tag;
    Transform* m_transform = nullptr;
    std::vector<Component*> m_components;  // the transform first
    int m_layer = 0;
    bool m_activeSelf = true;
    bool m_active = false;
    bool m_persistent = false;
};

template <class T>
T& SceneObject::AddComponent() {
    return static_cast<T&>(AddComponent(Types::Add<T>()));
}

template <class T>
T* SceneObject::FindOwn() const {
    for (Component* component : m_components)
        if (component->IsAlive() || !IsAlive())
            if (auto* found = dynamic_cast<T*>(component)) return found;
    return nullptr;
}

template <class T>
Ref<T> SceneObject::GetComponent() const {
    return FindOwn<T>();
}

template <class T>
std::vector<Ref<T>> SceneObject::GetComponents() const {
    std::vector<Ref<T>> found;
    for (Component* component : m_components)
        if (component->IsAlive() || !IsAlive())
            if (auto* one = dynamic_cast<T*>(component)) found.push_back(one);
    return found;
}

template <class T>
Ref<T> SceneObject::GetComponentInChildren(bool inactiveToo) const {
    Ref<T> found;
    Each(
        inactiveToo,
        [](Component& component, void* context) {
            auto* one = dynamic_cast<T*>(&component);
            if (one) *static_cast<Ref<T>*>(context) = one;
            return !one;
        },
        &found);
    return found;
}

template <class T>
std::vector<Ref<T>> SceneObject::GetComponentsInChildren(bool inactiveToo) const {
    std::vector<Ref<T>> found;
    Each(
        inactiveToo,
        [](Component& component, void* context) {
            if (auto* one = dynamic_cast<T*>(&component))
                static_cast<std::vector<Ref<T>>*>(context)->push_back(one);
            return true;
        },
        &found);
    return found;
}

template <class T>
Ref<T> SceneObject::GetComponentInParent() const {
    for (const SceneObject* object = this; object; object = object->ParentObject())
        if (T* found = object->FindOwn<T>()) return found;
    return nullptr;
}

template <class T>
Ref<T> Component::GetComponent() const {
    return GetObject().GetComponent<T>();
}
template <class T>
Ref<T> Component::GetComponentInChildren(bool inactiveToo) const {
    return GetObject().GetComponentInChildren<T>(inactiveToo);
}
template <class T>
std::vector<Ref<T>> Component::GetComponentsInChildren(bool inactiveToo) const {
    return GetObject().GetComponentsInChildren<T>(inactiveToo);
}
template <class T>
Ref<T> Component::GetComponentInParent() const {
    return GetObject().GetComponentInParent<T>();
}

}  // namespace engine

#include "engine/object/Transform.h"
