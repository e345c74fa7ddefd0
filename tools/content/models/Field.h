#pragma once

#include <functional>
#include <glm/glm.hpp>

#include "Mesh.h"

namespace models {

// A body described by its distance: negative inside, zero on the skin, in metres outside.
using Field = std::function<float(const glm::vec3&)>;

// Two balls and everything between them.
float Bone2(const glm::vec3& point, const glm::vec3& a, const glm::vec3& b, float ra, float rb);
// A ball squeezed along the axes; the distance is exact enough near the skin.
float Egg(const glm::vec3& point, const glm::vec3& centre, const glm::vec3& radii);
// The two joined by a fillet of about the given size.
float Join(float a, float b, float fillet);
// The first without the second, with a soft edge.
float Carve(float a, float b, float fillet);

glm::vec3 Slope(const Field& field, const glm::vec3& point);
// Where a ray from inside first leaves the body, grown by `outside`.
glm::vec3 Leave(const Field& field, const glm::vec3& start, const glm::vec3& direction,
                float outside = 0, float reach = 1);

// The skin of a body inside a box as a mesh of about the given number of vertices, fine where the
// body bends much. Its normals come from the field.
Mesh Skin(const Field& field, const glm::vec3& low, const glm::vec3& high, float cell,
          int vertices);

}  // namespace models
