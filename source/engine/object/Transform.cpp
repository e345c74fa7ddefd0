/*
 * Positions, rotations and scales are stored relative to the parent, and a world matrix is derived
 * from them only when it is asked for. Setters store a local value and call MarkChanged, which
 * passes a mark down the tree; LocalToWorld calls Resolve, which brings the parent up to date
 * first and then rebuilds the matrix. Setters for world values convert through the parent and end
 * in the local setters. Moves within the tree go through World::Unlink and World::Link, in that
 * order, so that m_parent and the lists of children agree.
 */
#include "engine/object/Transform.h"

#include <algorithm>
#include <stdexcept>

#include <glm/gtc/matrix_inverse.hpp>
#include <glm/gtc/matrix_transform.hpp>

#include "engine/object/Angles.h"
#include "engine/object/World.h"

namespace engine {
namespace {

// An axis of almost no scale gives 0 instead of infinity: (2, 0, 4) becomes (0.5, 0, 0.25).
// SetParent takes a 0 in the result as the sign that no inverse exists.
glm::vec3 InverseScale(const glm::vec3& scale) {
    const auto inverse = [](float s) { return std::abs(s) < 1e-12f ? 0.0f : 1.0f / s; };
    return {inverse(scale.x), inverse(scale.y), inverse(scale.z)};
}

}  // namespace

void Transform::Describe(Fields& fields) {
    fields("position", m_position);
    fields("angles", m_rotation);
    fields("scale", m_scale);
    // Reading writes the members directly, past the setters, so the cached matrix must be marked
    // here.
    if (fields.IsReading()) MarkChanged();
}

glm::vec3 Transform::GetLocalPosition() const {
    // A subclass may work out m_position in ResolvePlace, so it is current only after resolving.
    Resolve();
    return m_position;
}

void Transform::SetLocalPosition(const glm::vec3& position) {
    StorePosition(position);
    MarkChanged();
}

void Transform::SetLocalRotation(const glm::quat& rotation) {
    m_rotation = rotation;
    MarkChanged();
}

glm::vec3 Transform::GetLocalAngles() const {
    return ToAngles(m_rotation);
}

void Transform::SetLocalAngles(const glm::vec3& degrees) {
    SetLocalRotation(FromAngles(degrees));
}

void Transform::SetLocalScale(const glm::vec3& scale) {
    m_scale = scale;
    MarkChanged();
}

glm::vec3 Transform::GetPosition() const {
    return LocalToWorld()[3];
}

void Transform::SetPosition(const glm::vec3& position) {
    // With a parent at (10, 0, 0) of scale 2 and no turn, the world point (14, 0, 0) is stored as
    // (2, 0, 0).
    SetLocalPosition(m_parent ? m_parent->ToLocal(position) : position);
}

glm::quat Transform::GetRotation() const {
    // Multiplied up the chain on each call; the cached matrix is of no use here, since it has
    // scale mixed in.
    return m_parent ? m_parent->GetRotation() * m_rotation : m_rotation;
}

void Transform::SetRotation(const glm::quat& rotation) {
    SetLocalRotation(m_parent ? glm::inverse(m_parent->GetRotation()) * rotation : rotation);
}

glm::vec3 Transform::GetAngles() const {
    return ToAngles(GetRotation());
}

void Transform::SetAngles(const glm::vec3& degrees) {
    SetRotation(FromAngles(degrees));
}

glm::vec3 Transform::GetWorldScale() const {
    // Taking the rotation out of the matrix leaves the scale on the diagonal, with its sign. Shear
    // from a turned object below an unevenly scaled parent lies off the diagonal and is dropped.
    const glm::mat3 straight =
        glm::transpose(glm::mat3_cast(GetRotation())) * glm::mat3(LocalToWorld());
    return {straight[0][0], straight[1][1], straight[2][2]};
}

void Transform::Rotate(const glm::vec3& degrees, bool ownAxes) {
    const glm::quat turn = FromAngles(degrees);
    // A turn multiplied on the right acts about the object's own axes, one on the left about those
    // of the world.
    if (ownAxes)
        SetLocalRotation(m_rotation * turn);
    else
        SetRotation(turn * GetRotation());
}

void Transform::LookAt(const glm::vec3& target, const glm::vec3& up) {
    const glm::vec3 way = target - GetPosition();
    // A target at the object's own place gives no direction, so the rotation stays.
    if (glm::length(way) < 1e-6f) return;
    const glm::vec3 forward = glm::normalize(way);
    glm::vec3 right = glm::cross(up, forward);
    if (glm::length(right) < 1e-6f) right = Right();  // looking straight up or down
    right = glm::normalize(right);
    SetRotation(glm::quat_cast(glm::mat3(right, glm::cross(forward, right), forward)));
}

const glm::mat4& Transform::LocalToWorld() const {
    // Callers get a reference to the cache: its content changes with the next resolve after a
    // move.
    Resolve();
    return m_world;
}

glm::mat4 Transform::WorldToLocal() const {
    const glm::mat4& world = LocalToWorld();
    // A flattened matrix has no inverse. Then the steps are undone one by one, move, turn and
    // scale, and a flat axis maps to 0.
    if (std::abs(glm::determinant(glm::mat3(world))) > 1e-18f) return glm::affineInverse(world);
    const glm::mat4 turned = glm::mat4_cast(glm::inverse(GetRotation()));
    return glm::scale(glm::mat4(1), InverseScale(GetWorldScale())) * turned *
           glm::translate(glm::mat4(1), -glm::vec3(world[3]));
}

glm::vec3 Transform::ToWorld(const glm::vec3& localPoint) const {
    return LocalToWorld() * glm::vec4(localPoint, 1);
}

glm::vec3 Transform::ToLocal(const glm::vec3& worldPoint) const {
    return WorldToLocal() * glm::vec4(worldPoint, 1);
}

Transform* Transform::GetParent() const {
    return m_parent;
}

Transform& Transform::GetChild(std::size_t index) const {
    if (index >= m_children.size())
        throw std::out_of_range(GetName() + " has no child " + std::to_string(index));
    return *m_children[index];
}

bool Transform::IsBelow(const Transform& other) const {
    for (const Transform* place = this; place; place = place->m_parent)
        if (place == &other) return true;
    return false;
}

Ref<Transform> Transform::Find(std::string_view path) const {
    const std::size_t slash = path.find('/');
    const std::string_view name = path.substr(0, slash);
    for (Transform* child : m_children) {
        // A child of the right name that lacks the rest of the path doesn't end the search: for
        // "Panel/List" a second "Panel" is tried too.
        if (child->GetName() != name) continue;
        if (slash == std::string_view::npos) return child;
        if (Ref<Transform> found = child->Find(path.substr(slash + 1))) return found;
    }
    return nullptr;
}

Transform& Transform::GetRoot() const {
    const Transform* place = this;
    while (place->m_parent) place = place->m_parent;
    return const_cast<Transform&>(*place);
}

void Transform::MarkChanged() const {
    // Counted before the early return, so this object's version rises with each change, even when
    // nobody has read the place in between.
    ++m_version;
    // What is marked already has everything below it marked.
    if (m_changed) return;
    m_changed = true;
    for (const Transform* child : m_children) child->MarkChanged();
}

void Transform::ResolveFromTop() const {
    // The parent goes first: its matrix is used below, and clearing its mark before the child's
    // keeps the rule that MarkChanged relies on. The mark of this object is still set during
    // ResolvePlace, so an override that calls a resolving getter on itself would recurse.
    if (m_parent) m_parent->Resolve();
    ResolvePlace();
    const glm::mat3 turned = glm::mat3_cast(m_rotation);
    const glm::mat4 local(glm::vec4(turned[0] * m_scale.x, 0), glm::vec4(turned[1] * m_scale.y, 0),
                          glm::vec4(turned[2] * m_scale.z, 0), glm::vec4(m_position, 1));
    m_world = m_parent ? m_parent->m_world * local : local;
    m_changed = false;
}

void Transform::SetParent(Transform* parent, bool keepWorld) {
    if (parent == m_parent || !IsAlive()) return;
    // Going below itself or one of its own descendants would close a loop in the tree.
    if (parent && (parent->IsBelow(*this) || !parent->IsAlive())) return;

    // Read while the old parent is still in place, since world values are computed through it.
    const glm::vec3 position = GetPosition(), scale = GetWorldScale();
    const glm::quat rotation = GetRotation();

    World::Unlink(*this);
    World::Link(*this, parent);
    if (keepWorld) {
        const glm::vec3 parentScale = parent ? parent->GetWorldScale() : glm::vec3(1);
        const glm::vec3 inverse = InverseScale(parentScale);
        if (inverse.x != 0 && inverse.y != 0 && inverse.z != 0) {
            // A world scale of 6 below a parent of world scale 2 becomes a local scale of 3.
            m_scale = scale * inverse;
            SetRotation(rotation);
            SetPosition(position);
        }
    }
    m_changed = false;  // so that the change reaches everything below
    MarkChanged();
    // The new parent may be shown or hidden unlike the old one. This can run hooks, so it comes
    // last, when links and place are settled.
    World::AdjustActivity(GetObject());
}

std::size_t Transform::GetSiblingIndex() const {
    const auto& siblings = m_parent ? m_parent->m_children : World::Roots();
    return static_cast<std::size_t>(std::find(siblings.begin(), siblings.end(), this) -
                                    siblings.begin());
}

void Transform::SetSiblingIndex(std::size_t index) {
    if (!IsAlive()) return;
    World::MarkTreeChanged();
    auto& siblings = m_parent ? m_parent->m_children : World::MutableRoots();
    const auto from = siblings.begin() + static_cast<std::ptrdiff_t>(GetSiblingIndex());
    const auto to =
        siblings.begin() + static_cast<std::ptrdiff_t>(std::min(index, siblings.size() - 1));
    // Only the stretch between both places shifts. In A B C D, moving A to 2 gives B C A D, and
    // moving D to 1 gives A D B C.
    if (from < to)
        std::rotate(from, from + 1, to + 1);
    else
        std::rotate(to, from, from + 1);
}

}  // namespace engine
