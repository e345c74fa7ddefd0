/*
 * Builds scene objects, holds their components and walks their trees. The place is attached first
 * and stays at index 0, which the rest relies on for parents and children. Changes of activity,
 * persistence and existence are handed on to World.
 */
#include "engine/object/SceneObject.h"

#include "engine/object/Operations.h"
#include "engine/object/World.h"
#include "engine/ui/RectTransform.h"

namespace engine {

SceneObject& SceneObject::Create(std::string name, Transform* parent) {
    auto* object = new SceneObject(std::move(name));
    // The place must be there before World::Enter, since m_transform is set by the first Attach.
    object->Attach(*new engine::Transform(), false);
    World::Enter(*object, parent);
    return *object;
}

SceneObject& SceneObject::CreateRect(std::string name, Transform* parent) {
    auto* object = new SceneObject(std::move(name));
    object->Attach(*new RectTransform(), false);
    World::Enter(*object, parent);
    return *object;
}

SceneObject::~SceneObject() {
    // The place goes last: the others may still look at it.
    for (auto component = m_components.rbegin(); component != m_components.rend(); ++component)
        Object::Free(*component);
}

void SceneObject::Attach(Component& component, bool hasFrameHook) {
    component.m_object = this;
    component.m_hasFrameHook = hasFrameHook;
    // The cast isn't checked, so the first component attached must be a Transform.
    if (m_components.empty()) m_transform = static_cast<engine::Transform*>(&component);
    m_components.push_back(&component);
}

Component& SceneObject::AddComponent(const TypeFacts& type) {
    // A type without a maker, or whose product is no component, ends in the exception below.
    auto* component = type.make ? dynamic_cast<Component*>(type.make()) : nullptr;
    if (!component) throw std::logic_error(type.name + " can't be added to a scene object.");
    Attach(*component, type.hasFrameHook);
    // An object already destroyed gives its new component the same state, so references to it test
    // as none.
    if (!IsAlive()) component->MarkDead();
    World::ActivateComponent(*component);
    return *component;
}

SceneObject* SceneObject::ParentObject() const {
    const Transform* parent = m_transform->GetParent();
    return parent ? &parent->GetObject() : nullptr;
}

// Visits this object's living components, then each child's tree. False means that a visit asked
// to stop, and it ends the walk at all levels. A skipped inactive branch returns true, so its
// siblings still get their turn.
bool SceneObject::Each(bool inactiveToo, Visit visit, void* context) const {
    if (!inactiveToo && !m_active) return true;
    // By index: a visit may end up adding components or children.
    for (std::size_t i = 0; i < m_components.size(); ++i)
        if (m_components[i]->IsAlive() && !visit(*m_components[i], context)) return false;
    const auto& children = m_transform->GetChildren();
    for (std::size_t i = 0; i < children.size(); ++i)
        if (!children[i]->GetObject().Each(inactiveToo, visit, context)) return false;
    return true;
}

bool SceneObject::Call(std::string_view operation, std::string_view value) {
    bool found = false;
    // By index: the operation may add components.
    for (std::size_t i = 0; i < m_components.size(); ++i) {
        if (!m_components[i]->IsAlive()) continue;
        // Made anew for each component. The loop goes on after a match, so every living component
        // that offers the name runs it.
        Operations operations(operation, value);
        m_components[i]->Offer(operations);
        found = found || operations.WasFound();
    }
    return found;
}

void SceneObject::SetActive(bool active) {
    // m_activeSelf is the object's own wish, while m_active also depends on its parents.
    if (m_activeSelf == active || !IsAlive()) return;
    m_activeSelf = active;
    const SceneObject* parent = ParentObject();
    // Under an inactive parent only the wish is noted: switching a child on there activates
    // nothing yet.
    if (parent && !parent->m_active) return;
    if (active)
        World::Activate(*this);
    else
        World::Deactivate(*this);
}

void SceneObject::Destroy() {
    World::Bury(*this, false);
}

void SceneObject::DestroyNow() {
    World::Bury(*this, true);
}

void SceneObject::Persist() {
    if (!m_persistent && IsAlive()) World::Persist(*this);
}

bool SceneObject::IsPersistent() const {
    // One persistent ancestor is enough, so children needn't be marked themselves.
    for (const SceneObject* object = this; object; object = object->ParentObject())
        if (object->m_persistent) return true;
    return false;
}

}  // namespace engine
