#pragma once

#include <algorithm>
#include <cmath>
#include <vector>

#include "Clip.h"

// The stances that clips are put together from.
namespace models::stances {

// A stance like another, with some changes.
template <class Change>
Stance But(Stance stance, const Change& change) {
    change(stance);
    return stance;
}

// Standing easily; one arm is bent as if it held flowers, which it often does.
inline const Stance Lady = But(Stance{}, [](Stance& s) {
    s.hips = {0, 0, 2.5f};
    s.chest = {-1, 0, -2};
    s.head = {0, 0, 3};
    s.left = {0.4f, -0.86f, 0.14f};
    s.right = {0.0f, -0.55f, 0.62f};
    s.rightElbow = {0.75f, -0.5f, -0.5f};
    s.rightPalm = {-18, 0, 8};
    s.rightFist = 55;
    s.rightFoot = {0.02f, 0, 0.05f};
    s.smile = 0.25f;
});

// Sitting still before a camera or a mirror, close enough that only the face matters.
inline const Stance Seated = But(Lady, [](Stance& s) {
    s.right = s.left = {0.28f, -0.9f, 0.2f};
    s.hips = s.chest = s.head = {};
    s.rightFist = 15;
    s.smile = 0.2f;
});

inline const Stance Gentleman = But(Stance{}, [](Stance& s) {
    s.hips = {0, 0, -1.5f};
    s.chest = {-1, 0, 1.5f};
    s.left = s.right = {0.14f, -0.95f, 0.13f};
    s.leftElbow = s.rightElbow = {0.3f, -0.1f, -1};
    s.leftFoot = {0.035f, 0, 0.03f};
    s.rightFoot = {0.035f, 0, 0};
    s.smile = 0.25f;
});

inline const Stance Child = But(Stance{}, [](Stance& s) {
    s.hips = {0, 0, 3};
    s.head = {0, 0, -5};
    s.left = s.right = {0.38f, -0.84f, 0.2f};
    s.leftFoot = {0.05f, 0, 0};
    s.smile = 0.5f;
});

// Parts of stances, to lay over any of them.
inline void HandOnHip(Stance& s, bool right) {
    (right ? s.right : s.left) = {0.02f, -0.66f, 0.12f};
    (right ? s.rightElbow : s.leftElbow) = {1, 0.1f, -0.35f};
    (right ? s.rightPalm : s.leftPalm) = {40, 0, 0};
    (right ? s.rightFist : s.leftFist) = 35;
}
inline void HandUp(Stance& s, bool right, float out = 0.5f) {
    (right ? s.right : s.left) = {out, 0.62f, 0.34f};
    (right ? s.rightElbow : s.leftElbow) = {0.9f, -0.6f, 0};
    (right ? s.rightPalm : s.leftPalm) = {-70, 0, (0.55f - out) * 60};
    (right ? s.rightFist : s.leftFist) = 0;
}
inline void HandToCheek(Stance& s, bool right) {
    (right ? s.right : s.left) = {0.12f, 0.26f, 0.46f};
    (right ? s.rightElbow : s.leftElbow) = {0.6f, -0.9f, 0.3f};
    (right ? s.rightPalm : s.leftPalm) = {-10, 0, 0};
    (right ? s.rightFist : s.leftFist) = 15;
}
// Their fingers meet; how far in the wrists come depends on how wide the shoulders are.
inline void HandsTogether(Stance& s, float height = -0.3f, float inward = 0.17f) {
    s.left = s.right = {-inward, height, 0.56f};
    s.leftElbow = s.rightElbow = {0.8f, -0.7f, 0};
    s.leftFist = s.rightFist = 30;
}
inline void HoldSkirt(Stance& s) {
    s.left = s.right = {0.66f, -0.66f, 0.12f};
    s.leftElbow = s.rightElbow = {0.5f, 0.2f, -0.8f};
    s.leftFist = s.rightFist = 70;
}
inline void Reach(Stance& s, bool right, const glm::vec3& way) {
    (right ? s.right : s.left) = way * 0.97f;
    (right ? s.rightFist : s.leftFist) = 5;
}
inline void Laugh(Stance& s, float much = 1) {
    s.smile = much;
    s.mouth = 0.9f * much;
    s.brows = 0.6f * much;
}

// A run of stances that begins and ends with the same one.
inline std::vector<Clip::Key> From(const Stance& rest, std::vector<Clip::Key> keys, float end) {
    keys.insert(keys.begin(), {0, rest});
    keys.push_back({end, rest});
    return keys;
}

// Two steps on the spot, or through `way` when somebody really goes somewhere.
inline std::vector<Clip::Key> Steps(const Stance& rest, float seconds, int pairs, float stride,
                                    const glm::vec3& from = {}, const glm::vec3& to = {}) {
    std::vector<Clip::Key> keys;
    const int count = pairs * 12;
    for (int i = 0; i <= count; ++i) {
        const float share = static_cast<float>(i) / static_cast<float>(count);
        const float phase = 6.2831853f * share * static_cast<float>(pairs);
        Stance s = rest;
        const float swing = std::sin(phase);
        s.place = glm::mix(from, to, share);
        s.leftFoot = {-0.02f, 0.16f * std::max(std::cos(phase), 0.0f), stride * swing};
        s.rightFoot = {-0.02f, 0.16f * std::max(-std::cos(phase), 0.0f), -stride * swing};
        s.leftHeel =
            34 * std::max(std::sin(phase + 3.6f), 0.0f) - 14 * std::max(std::sin(phase), 0.0f);
        s.rightHeel =
            34 * std::max(std::sin(phase + 0.46f), 0.0f) - 14 * std::max(-std::sin(phase), 0.0f);
        s.sink = 0.008f + 0.022f * swing * swing;
        s.hips += glm::vec3(0, -5 * swing, 2.5f * std::cos(phase));
        s.chest += glm::vec3(2, 5 * swing, -2 * std::cos(phase));
        s.left += glm::vec3(0, 0, -0.3f * swing);
        s.right += glm::vec3(0, 0, 0.3f * swing);
        keys.push_back({seconds * share, s});
    }
    return keys;
}

}  // namespace models::stances
