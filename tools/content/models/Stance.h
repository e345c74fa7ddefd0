#pragma once

#include <array>
#include <glm/glm.hpp>
#include <glm/gtc/quaternion.hpp>

#include "Camera.h"
#include "Figure.h"

namespace models {

// How somebody stands, as a director would say it. Only numbers, so that two stances can be mixed.
struct Stance {
    glm::vec3 place{0};  // on the floor, in metres
    float turn = 0;      // degrees to the left
    // Degrees: x leans forward, y turns to the left, z leans to the right.
    glm::vec3 hips{0}, chest{0}, head{0};
    float sink = 0;  // how far the knees let the hips down, in leg lengths

    // Hands: where the wrists are, seen from the shoulder, in arm lengths: x away from the body, y
    // up, z forward.
    glm::vec3 left{0.36f, -0.88f, 0.14f}, right{0.36f, -0.88f, 0.14f};
    // Which way the elbows point, as above.
    glm::vec3 leftElbow{0.6f, -0.2f, -0.8f}, rightElbow{0.6f, -0.2f, -0.8f};
    // Degrees that the palm turns to the front, bends towards itself, and tilts to the thumb.
    glm::vec3 leftPalm{0}, rightPalm{0};
    float leftFist = 12, rightFist = 12;

    // Feet, in leg lengths from where they rest: x outwards, y up, z forward; and their pitch.
    glm::vec3 leftFoot{0}, rightFoot{0};
    float leftHeel = 0, rightHeel = 0;
    float shoulders = 0;  // raised, in degrees
    float wind = 0;       // how far it lifts the hair, in degrees

    float blink = 0;  // 1 is shut
    float smile = 0;  // 1 is wide
    float mouth = 0;  // 1 is open for a laugh
    float brows = 0;  // 1 is raised, -1 is a frown
};

Stance Mix(const Stance& from, const Stance& to, float share);

// The turn, place and size of every bone within its parent.
struct Local {
    glm::quat turn{1, 0, 0, 0};
    glm::vec3 place{0};
    glm::vec3 size{1};
};
using Locals = std::array<Local, BoneCount>;

// Cloth and hair hang down by themselves; what a clip adds to that comes later.
Locals Bend(const Figure& figure, const Stance& stance);
Pose World(const Locals& locals);

}  // namespace models
