/*
 * Moves a Transform along one axis or by a vector, clears its children and turns it about z. The
 * named setters and adders are thin fronts for Set, SetLocal, Add and AddLocal, which read the
 * present place, change it and write it back. World and local versions differ in which of the two
 * places they read and write, so they give different results below a parent that is moved, turned
 * or scaled.
 */
#pragma once

#include "core/Namespace.h"
#include "core/utilities/TransformExtensions.h"
#include "engine/object/Transform.h"

namespace game {

// Changes single numbers of an object's place, in the world or below its parent.
class FNPosition {
public:
    static void Set_X(Transform& place, float x) { Set(place, 0, x); }
    static void Set_Y(Transform& place, float y) { Set(place, 1, y); }
    static void Set_Z(Transform& place, float z) { Set(place, 2, z); }
    static void SetLocal_X(Transform& place, float x) { SetLocal(place, 0, x); }
    static void SetLocal_Y(Transform& place, float y) { SetLocal(place, 1, y); }
    static void SetLocal_Z(Transform& place, float z) { SetLocal(place, 2, z); }
    static void Add_X(Transform& place, float x) { Add(place, {x, 0, 0}); }
    static void Add_Y(Transform& place, float y) { Add(place, {0, y, 0}); }
    static void Add_Z(Transform& place, float z) { Add(place, {0, 0, z}); }
    static void AddLocal_X(Transform& place, float x) { AddLocal(place, {x, 0, 0}); }
    static void AddLocal_Y(Transform& place, float y) { AddLocal(place, {0, y, 0}); }
    static void AddLocal_Z(Transform& place, float z) { AddLocal(place, {0, 0, z}); }
    static void Add(Transform& place, const glm::vec3& way) {
        place.SetPosition(place.GetPosition() + way);
    }
    static void AddLocal(Transform& place, const glm::vec3& way) {
        place.SetLocalPosition(place.GetLocalPosition() + way);
    }

private:
    // The axis is 0, 1 or 2 for x, y or z. The other two numbers are written back as read: setting
    // axis 1 of (1, 2, 3) to 5 gives (1, 5, 3).
    static void Set(Transform& place, int axis, float value) {
        glm::vec3 position = place.GetPosition();
        position[axis] = value;
        place.SetPosition(position);
    }
    static void SetLocal(Transform& place, int axis, float value) {
        glm::vec3 position = place.GetLocalPosition();
        position[axis] = value;
        place.SetLocalPosition(position);
    }
};

class FNTransformExtensions : public FNPosition {
public:
    // Hidden ones too.
    static void RemoveAllChildren(Transform& place) {
        TransformExtensions::RemoveAllChildren(place);
    }
};

class FNEulerAngles {
public:
    // Reads and writes the local angles, so a turn of the parent still comes on top.
    static void Set_Z(Transform& place, float z) {
        const glm::vec3 angles = place.GetLocalAngles();
        place.SetLocalAngles({angles.x, angles.y, z});
    }
};

}  // namespace game
