/*
 * Builds closed bodies and small ornaments as meshes. A basic body hands Sheet a function from two
 * shares, one across and one along, to a vertex, so its form is wherever that function puts the
 * points. Bows, blossoms and gems are put together from Tube and Ball, while leaf, heart and star
 * are cushions with different outlines. Tube finds its way with Along. The one kept state is the
 * table inside HeartReach, filled on its first call.
 */
#include "Shapes.h"

#include <algorithm>
#include <cmath>
#include <glm/gtc/constants.hpp>
#include <glm/gtc/matrix_transform.hpp>

namespace models {
namespace {

constexpr float Turn = 2 * glm::pi<float>();

// A cushion with the given outline, a function of the angle.
Mesh Cushion(int around, float thick, const std::function<float(float angle)>& outline) {
    return Sheet(around, 6, [&](float across, float along) {
        const float angle = across * Turn;
        // Zero at both ends, so the first and last rows shrink to a point. In float the sine of pi
        // comes out slightly below zero, and a negative base under a fractional power would give
        // NaN, hence the max.
        const float ring = std::max(std::sin(along * glm::pi<float>()), 0.0f);
        const float radius = outline(angle) * std::pow(ring, 0.8f);
        Vertex vertex;
        vertex.position = {radius * std::cos(angle), radius * std::sin(angle),
                           -thick * std::cos(along * glm::pi<float>())};
        vertex.uv = glm::vec2(vertex.position) + 0.5f;
        return vertex;
    });
}

}  // namespace

float Ease(float from, float to, float value) {
    // Swapped ends work because both differences change sign: Ease(0.25, 0, 0.1) has a share of
    // 0.6 and returns 0.648. The two must differ, as their distance is the divisor.
    const float share = glm::clamp((value - from) / (to - from), 0.0f, 1.0f);
    return share * share * (3 - 2 * share);
}

glm::vec3 Along(const std::vector<glm::vec3>& points, float share) {
    // Needs two points or more. Each stretch between neighbours gets an equal share whatever its
    // length: with four points, 0.5 is place 1.5, halfway along the second stretch. At share 1 the
    // min below keeps the last stretch with t = 1, so points[i + 1] still exists.
    const int last = static_cast<int>(points.size()) - 1;
    const float place = glm::clamp(share, 0.0f, 1.0f) * static_cast<float>(last);
    const int i = std::min(static_cast<int>(place), last - 1);
    const float t = place - static_cast<float>(i);
    const glm::vec3 b = points[i], c = points[i + 1];
    // A neighbour missing at an end is made by going straight on past it. The cubic (Catmull-Rom)
    // gives b at t = 0 and c at t = 1, so the stretches meet.
    const glm::vec3 a = i > 0 ? points[i - 1] : 2.0f * b - c;
    const glm::vec3 d = i + 2 <= last ? points[i + 2] : 2.0f * c - b;
    return 0.5f * (2.0f * b + (c - a) * t + (2.0f * a - 5.0f * b + 4.0f * c - d) * t * t +
                   (3.0f * b - a - 3.0f * c + d) * t * t * t);
}

Mesh Tube(const std::vector<glm::vec3>& path, const TubeShape& shape) {
    return Sheet(shape.around, shape.along + 2, [&](float across, float along) {
        // The first and the last row close the ends.
        const float row = along * static_cast<float>(shape.along + 2);
        // With along = 10, rows 0 and 1 are both at t = 0 and rows 11 and 12 both at 1; the outer
        // one of each pair gets no size and forms the lid.
        const float t = glm::clamp((row - 1) / static_cast<float>(shape.along), 0.0f, 1.0f);
        const bool end = row < 0.5f || row > static_cast<float>(shape.along) + 1.5f;
        const glm::vec3 middle = Along(path, t);
        const glm::vec3 ahead = glm::normalize(Along(path, std::min(t + 0.01f, 1.0f)) -
                                               Along(path, std::max(t - 0.01f, 0.0f)));
        glm::vec3 out = shape.outward ? shape.outward(middle) : glm::vec3(0, 0, 1);
        // A direction almost parallel to the curve would leave next to nothing once the part along
        // the curve is taken off, so it is tilted first.
        if (std::abs(glm::dot(glm::normalize(out), ahead)) > 0.97f)
            out += glm::vec3(0.13f, 0.2f, 0.4f);
        out = glm::normalize(out - ahead * glm::dot(out, ahead));
        const glm::vec3 side = glm::cross(ahead, out);
        const glm::vec2 size = end ? glm::vec2(0) : shape.size(t);
        const float angle = across * Turn;
        // A power below 1 pushes the section into its corners: with round 0.5, 0.707 becomes 0.84.
        // The sign is put back afterwards because a negative base would give NaN.
        const auto bend = [&](float value) {
            return std::copysign(std::pow(std::abs(value), shape.round), value);
        };
        Vertex vertex;
        vertex.position =
            middle - side * size.x * bend(std::cos(angle)) + out * size.y * bend(std::sin(angle));
        vertex.uv = {across, t};
        return vertex;
    });
}

Mesh Ball(const glm::vec3& middle, const glm::vec3& radii, int around, int along) {
    return Sheet(around, along, [&](float across, float along) {
        const float yaw = across * Turn, pitch = (along - 0.5f) * glm::pi<float>();
        Vertex vertex;
        vertex.position =
            middle + radii * glm::vec3(std::sin(yaw) * std::cos(pitch), std::sin(pitch),
                                       std::cos(yaw) * std::cos(pitch));
        vertex.uv = {across, along};
        return vertex;
    });
}

Mesh Ring(const glm::vec3& middle, const glm::vec3& axis, float radius, float thick, int around,
          int section) {
    const glm::vec3 up = glm::normalize(axis);
    // The helper must not be parallel to the axis, or the cross product vanishes.
    const glm::vec3 some = std::abs(up.y) > 0.9f ? glm::vec3(1, 0, 0) : glm::vec3(0, 1, 0);
    const glm::vec3 a = glm::normalize(glm::cross(up, some)), b = glm::cross(up, a);
    return Sheet(around, section, [&](float across, float along) {
        const float big = across * Turn, small = along * Turn;
        const glm::vec3 out = a * std::cos(big) + b * std::sin(big);
        Vertex vertex;
        vertex.position =
            middle + out * (radius + thick * std::cos(small)) + up * thick * std::sin(small);
        vertex.uv = {across, along};
        return vertex;
    });
}

Mesh Bow(float tails) {
    Mesh bow;
    for (const float side : {-1.0f, 1.0f}) {
        TubeShape loop;
        loop.around = 8;
        loop.along = 9;
        loop.size = [](float t) {
            // Widest about two thirds along, then nearly steady; only the last full row passes
            // 0.97 and is drawn in.
            const float puff = std::sin(std::min(t * 1.25f, 1.0f) * glm::pi<float>() * 0.62f);
            return glm::vec2(0.06f + 0.19f * puff, 0.045f + 0.07f * puff) *
                   (t > 0.97f ? 0.75f : 1.0f);
        };
        bow.Add(Tube({{0, 0, 0}, {side * 0.22f, 0.05f, 0.04f}, {side * 0.5f, 0.08f, 0}}, loop));
        if (tails <= 0) continue;
        TubeShape tail;
        tail.around = 6;
        tail.along = 7;
        tail.size = [](float t) { return glm::vec2(0.05f + 0.07f * t, 0.018f); };
        bow.Add(Tube({{0, 0, -0.02f},
                      {side * 0.12f, -0.3f * tails, 0},
                      {side * 0.2f, -0.65f * tails, 0.03f},
                      {side * 0.28f, -tails, -0.01f}},
                     tail));
    }
    bow.Add(Ball({0, 0.01f, 0.03f}, {0.085f, 0.1f, 0.08f}, 10, 6));
    return bow;
}

Mesh Blossom(int petals, float open, bool fine) {
    Mesh blossom;
    for (int i = 0; i < petals; ++i) {
        Mesh petal = Ball({0, 0.27f, 0}, {0.18f, 0.22f, 0.06f}, fine ? 7 : 5, fine ? 4 : 3);
        const float angle = Turn * static_cast<float>(i) / static_cast<float>(petals);
        // The later rotate acts first: a petal is tipped towards z, by 1.2 radians when open is 0,
        // and then turned to its place.
        glm::mat4 place = glm::rotate(glm::mat4(1), angle, glm::vec3(0, 0, 1));
        place = glm::rotate(place, (1 - open) * 1.2f, glm::vec3(1, 0, 0));
        blossom.Add(petal.Move(place));
    }
    return blossom;
}

Mesh Leaf() {
    return Cushion(20, 0.05f, [](float angle) {
        return 0.19f + 0.33f * std::pow(std::abs(std::cos(angle)), 5.0f);
    });
}

float HeartReach(float turn) {
    constexpr int Count = 256;
    // Filled once, since it tries 720 points of the curve for each of 256 directions and keeps the
    // distance of the nearest.
    static const std::vector<float> reaches = [] {
        std::vector<float> list(Count);
        for (int i = 0; i < Count; ++i) {
            const float wanted = Turn * static_cast<float>(i) / Count;
            float best = Turn;
            // A curve that tells its points by another number than their direction.
            for (int k = 0; k < 720; ++k) {
                const float t = Turn * static_cast<float>(k) / 720;
                const float x = 16 * std::pow(std::sin(t), 3.0f);
                const float y = 13 * std::cos(t) - 5 * std::cos(2 * t) - 2 * std::cos(3 * t) -
                                std::cos(4 * t) + 1.5f;
                // The remainder wraps the gap, so directions on both sides of zero count as near.
                const float away = std::abs(std::remainder(std::atan2(x, -y) - wanted, Turn));
                if (away >= best) continue;
                best = away;
                list[static_cast<std::size_t>(i)] = std::hypot(x, y) / 14.5f;
            }
        }
        return list;
    }();
    // Other turns fold into one, negative ones too: a quarter turn back is place 192. The
    // remainders below join the last entry to the first.
    const float place = (turn / Turn - std::floor(turn / Turn)) * Count;
    const auto first = static_cast<std::size_t>(place) % Count;
    return glm::mix(reaches[first], reaches[(first + 1) % Count], place - std::floor(place));
}

Mesh Heart() {
    // Cushion counts from x and HeartReach from the tip, so the added quarter puts the tip at the
    // bottom.
    return Cushion(32, 0.16f, [](float angle) { return 0.46f * HeartReach(angle + Turn / 4); });
}

Mesh Star() {
    // The radius runs from 0.23 to 0.49 with a point straight up; 20 columns give four to a point,
    // so tips and notches fall on vertices.
    return Cushion(20, 0.12f,
                   [](float angle) { return 0.36f + 0.13f * std::cos(5 * (angle - Turn / 4)); });
}

Mesh Gem() {
    return Ball({0, 0, 0}, {0.5f, 0.5f, 0.32f}, 10, 6);
}

}  // namespace models
