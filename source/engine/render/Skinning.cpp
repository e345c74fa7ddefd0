/*
 * Blends the matrices of up to four bones per vertex by their shares, then moves position and
 * normal by the result, four floats at a time. Matrices are loaded from glm into vector columns
 * first.
 */
#include "engine/render/Skinning.h"

#include <cstring>

#include "engine/render/Mesh.h"

namespace engine {
namespace {

// Four numbers that the processor handles at once; GCC and Clang make the right code for each kind.
using Four = float __attribute__((vector_size(16)));

struct Matrix {
    Four columns[4];
};

// Copied byte by byte, since a glm matrix needn't be aligned to 16 bytes as Four must be.
Matrix Load(const glm::mat4& matrix) {
    Matrix loaded;
    std::memcpy(&loaded, &matrix, sizeof(loaded));
    return loaded;
}

void Move(const MovingVertex& from, const Matrix& matrix, MovingVertex& to) {
    const Four* column = matrix.columns;
    const Four place = column[0] * from.position.x + column[1] * from.position.y +
                       column[2] * from.position.z + column[3];
    // The fourth column is left out: a normal turns but doesn't shift.
    const Four normal =
        column[0] * from.normal.x + column[1] * from.normal.y + column[2] * from.normal.z;
    to.position = {place[0], place[1], place[2]};
    to.normal = {normal[0], normal[1], normal[2]};
}

}  // namespace

void MoveByBones(std::span<const MovingVertex> source, std::span<const BoneShares> shares,
                 std::span<const glm::mat4> bones, std::span<MovingVertex> result) {
    // Otherwise there must be a share for each source vertex.
    if (shares.empty()) {
        const Matrix matrix = Load(bones[0]);
        for (std::size_t i = 0; i < source.size(); ++i) Move(source[i], matrix, result[i]);
        return;
    }
    for (std::size_t i = 0; i < source.size(); ++i) {
        const BoneShares& share = shares[i];
        const Matrix first = Load(bones[share.bones[0]]);
        if (share.shares[0] >= 1) {
            Move(source[i], first, result[i]);
            continue;
        }
        Matrix mixed;
        for (int c = 0; c < 4; ++c) mixed.columns[c] = first.columns[c] * share.shares[0];
        // Stops at the first share of 0, so used bones must come first: 0.75, 0.25, 0, 0 mixes two
        // matrices.
        for (int k = 1; k < 4 && share.shares[k] > 0; ++k) {
            const Matrix bone = Load(bones[share.bones[k]]);
            for (int c = 0; c < 4; ++c) mixed.columns[c] += bone.columns[c] * share.shares[k];
        }
        Move(source[i], mixed, result[i]);
    }
}

}  // namespace engine
