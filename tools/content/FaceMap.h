#pragma once

#include <algorithm>
#include <array>

// Where things lie on a face and on its texture. Face coordinates count from the middle of the
// skull in half head widths: x to the right of who looks at the face, y up. Texture coordinates run
// from the left edge of the picture and from its bottom.
namespace facemap {

struct Point {
    float x = 0, y = 0;
};

// Features, for a face in rest. Eyes, lids and brows lie on both sides of the middle.
inline constexpr Point Eye = {0.46f, -0.17f};
inline constexpr Point EyeHalf = {0.225f, 0.26f};
// Where an eye shuts, from its middle: at its corners and in between. An open eye hides all of
// that.
inline constexpr float LidEnd = -0.075f, LidLow = -0.175f;
inline constexpr Point Brow = {0.45f, 0.24f};
inline constexpr Point Nose = {0, -0.46f};
inline constexpr Point Mouth = {0, -0.66f};
inline constexpr Point Cheek = {0.6f, -0.52f};

// Heights on the face and where they come to lie on its texture. The lower half gets more room, for
// what is painted there is smaller.
inline constexpr std::array<Point, 8> Heights = {{{-1.2f, 0.25f},
                                                  {-0.9f, 0.4f},
                                                  {-0.4f, 0.7f},
                                                  {-0.17f, 0.775f},
                                                  {0.1f, 0.835f},
                                                  {0.25f, 0.865f},
                                                  {0.6f, 0.94f},
                                                  {1.2f, 1.0f}}};
inline constexpr float Middle = 0.4277f, Across = 0.38f;

// A point of the face on the whole face's texture.
inline Point OnFace(Point face) {
    std::size_t i = 0;
    while (i + 2 < Heights.size() && face.y > Heights[i + 1].x) ++i;
    const float share = (face.y - Heights[i].x) / (Heights[i + 1].x - Heights[i].x);
    return {Middle + Across * face.x,
            Heights[i].y + std::clamp(share, 0.0f, 1.0f) * (Heights[i + 1].y - Heights[i].y)};
}

// The other way round.
inline Point FromFace(Point texture) {
    std::size_t i = 0;
    while (i + 2 < Heights.size() && texture.y > Heights[i + 1].y) ++i;
    const float share = (texture.y - Heights[i].y) / (Heights[i + 1].y - Heights[i].y);
    return {(texture.x - Middle) / Across,
            Heights[i].x + std::clamp(share, 0.0f, 1.0f) * (Heights[i + 1].x - Heights[i].x)};
}

// The second texture shows only the band with both eyes.
inline constexpr Point LidsFrom = {-0.85f, -0.6f}, LidsTo = {0.85f, 0.4f};

inline Point OnLids(Point face) {
    return {std::clamp((face.x - LidsFrom.x) / (LidsTo.x - LidsFrom.x), 0.0f, 1.0f),
            std::clamp((face.y - LidsFrom.y) / (LidsTo.y - LidsFrom.y), 0.0f, 1.0f)};
}

}  // namespace facemap
