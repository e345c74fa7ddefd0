#pragma once

#include <cstddef>
#include <string_view>
#include <vector>

#include <glm/gtc/quaternion.hpp>
#include <glm/mat4x4.hpp>
#include <glm/vec3.hpp>

#include "engine/object/Component.h"

namespace engine {

// The place of a scene object, relative to its parent, and its position in the tree. X points to
// the right, Y up, Z away from the viewer (left-handed). Euler angles are degrees, turned about Z,
// then X, then Y.
class Transform : public Component {
public:
    void Describe(Fields& fields) override;

    glm::vec3 GetLocalPosition() const;
    void SetLocalPosition(const glm::vec3& position);
    const glm::quat& GetLocalRotation() const { return m_rotation; }
    void SetLocalRotation(const glm::quat& rotation);
    glm::vec3 GetLocalAngles() const;
    void SetLocalAngles(const glm::vec3& degrees);
    const glm::vec3& GetLocalScale() const { return m_scale; }
    void SetLocalScale(const glm::vec3& scale);

    glm::vec3 GetPosition() const;
    void SetPosition(const glm::vec3& position);
    glm::quat GetRotation() const;
    void SetRotation(const glm::quat& rotation);
    glm::vec3 GetAngles() const;
    void SetAngles(const glm::vec3& degrees);
    // The scale that all parents and the object itself give together, along its own axes.
    glm::vec3 GetWorldScale() const;

    glm::vec3 Right() const { return GetRotation() * glm::vec3(1, 0, 0); }
    glm::vec3 Up() const { return GetRotation() * glm::vec3(0, 1, 0); }
    glm::vec3 Forward() const { return GetRotation() * glm::vec3(0, 0, 1); }
    // Turns by degrees about its own or the world's axes.
    void Rotate(const glm::vec3& degrees, bool ownAxes = true);
    void LookAt(const glm::vec3& target, const glm::vec3& up = {0, 1, 0});

    const glm::mat4& LocalToWorld() const;
    // A parent of scale 0 leaves the result finite.
    glm::mat4 WorldToLocal() const;
    glm::vec3 ToWorld(const glm::vec3& localPoint) const;
    glm::vec3 ToLocal(const glm::vec3& worldPoint) const;

    Transform* GetParent() const;
    // Below another object, or at the top with none. keepWorld keeps the place in the world, else
    // the local values stay (below a parent of scale 0 they always do).
    void SetParent(Transform* parent, bool keepWorld = true);
    std::size_t ChildCount() const { return m_children.size(); }
    Transform& GetChild(std::size_t index) const;
    const std::vector<Transform*>& GetChildren() const { return m_children; }
    bool IsBelow(const Transform& other) const;  // itself included
    std::size_t GetSiblingIndex() const;
    // The order of siblings is the drawing order of the interface; the index is clamped.
    void SetSiblingIndex(std::size_t index);
    void SetAsLastSibling() { SetSiblingIndex(static_cast<std::size_t>(-1)); }
    // The object at a path of names below this one ("Panel/List"), active or not.
    Ref<Transform> Find(std::string_view path) const;
    Transform& GetRoot() const;

    // Changes whenever the place in the world may have changed.
    std::uint32_t Version() const { return m_version; }

protected:
    // Brings what is derived from the parents up to date; subclasses that compute their local place
    // do it here.
    virtual void ResolvePlace() const {}
    // A subclass that stores its place differently takes a new local position here.
    virtual void StorePosition(const glm::vec3& position) { m_position = position; }
    void MarkChanged() const;
    void Resolve() const {
        if (m_changed) ResolveFromTop();
    }

    mutable glm::vec3 m_position{0};

private:
    friend class SceneObject;
    friend class World;

    void ResolveFromTop() const;

    glm::quat m_rotation{1, 0, 0, 0};
    glm::vec3 m_scale{1};
    mutable glm::mat4 m_world{1};
    Transform* m_parent = nullptr;
    std::vector<Transform*> m_children;
    mutable std::uint32_t m_version = 0;
    mutable bool m_changed = true;
};

}  // namespace engine
