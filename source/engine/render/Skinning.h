#pragma once

#include <span>

#include <glm/mat4x4.hpp>

#include "engine/render/GpuMesh.h"

namespace engine {

struct BoneShares;

// Moves each vertex by its bones: the heart of everything that is animated, so it must be quick.
// With no shares the first bone moves them all.
void MoveByBones(std::span<const MovingVertex> source, std::span<const BoneShares> shares,
                 std::span<const glm::mat4> bones, std::span<MovingVertex> result);

}  // namespace engine
