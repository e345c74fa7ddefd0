#pragma once

#include <array>
#include <glm/glm.hpp>
#include <string>

namespace models {

// The bones that all people share. Their rest rotations are none, so that a clip turns every bone
// about the same axes: x to the person's left, y up, z forward.
enum class Bone : unsigned char {
    Root,
    Pelvis,
    Spine,
    Chest,
    Neck,
    Throat,
    Head,
    EyeL,
    EyeR,
    LashL,
    LashR,
    BrowL,
    BrowR,
    MouthL,
    MouthR,
    Mouth,
    HairL,
    HairR,
    HairB,
    Veil,
    ClavicleL,
    ArmL,
    ForearmL,
    HandL,
    ThumbL,
    FirstL,
    FirstTipL,
    FingersL,
    FingersTipL,
    ClavicleR,
    ArmR,
    ForearmR,
    HandR,
    ThumbR,
    FirstR,
    FirstTipR,
    FingersR,
    FingersTipR,
    ThighL,
    CalfL,
    FootL,
    ToeL,
    ThighR,
    CalfR,
    FootR,
    ToeR,
    SkirtF,
    SkirtB,
    SkirtL,
    SkirtR,
    Count
};

inline constexpr int BoneCount = static_cast<int>(Bone::Count);

const char* BoneName(Bone bone);
// The root is its own parent.
Bone Parent(Bone bone);

// The same bone of the other side; `right` picks it.
constexpr Bone Side(Bone left, bool right) {
    const int distance = left < Bone::ClavicleL ? 1
                         : left < Bone::ThighL  ? 9
                         : left < Bone::SkirtF  ? 4
                                                : 1;
    return static_cast<Bone>(static_cast<int>(left) + (right ? distance : 0));
}

}  // namespace models
