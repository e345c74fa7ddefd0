/*
 * Holds one fixed table with a name and a parent for each bone, and answers both lookups by using
 * the bone's number as the index. Nothing is searched or checked, so the order of the table must
 * follow the Bone enum exactly.
 */
#include "Skeleton.h"

namespace models {
namespace {

struct Row {
    const char* name;
    Bone parent;
};

// Row n belongs to the bone numbered n, so a bone added in the middle of the enum needs its row at
// the same place. Too few rows would still compile and leave null names at the end. Parents stand
// before their children, which World needs, since it walks the bones once in this order.
constexpr std::array<Row, BoneCount> Rows = {{
    {"Bip001", Bone::Root},
    {"Bip001 Pelvis", Bone::Root},
    {"Bip001 Spine", Bone::Pelvis},
    {"Bip001 Spine1", Bone::Spine},
    {"Bip001 Neck", Bone::Chest},
    {"Bip001 Neck1", Bone::Neck},
    {"Bip001 Head", Bone::Throat},
    {"Eye L", Bone::Head},
    {"Eye R", Bone::Head},
    {"Lash L", Bone::Head},
    {"Lash R", Bone::Head},
    {"Brow L", Bone::Head},
    {"Brow R", Bone::Head},
    {"Mouth L", Bone::Head},
    {"Mouth R", Bone::Head},
    {"Mouth", Bone::Head},
    {"Hair L", Bone::Head},
    {"Hair R", Bone::Head},
    {"Hair B", Bone::Head},
    {"Veil", Bone::Head},
    {"Bip001 L Clavicle", Bone::Neck},
    {"Bip001 L UpperArm", Bone::ClavicleL},
    {"Bip001 L Forearm", Bone::ArmL},
    {"Bip001 L Hand", Bone::ForearmL},
    {"Bip001 L Finger0", Bone::HandL},
    {"Bip001 L Finger1", Bone::HandL},
    {"Bip001 L Finger11", Bone::FirstL},
    {"Bip001 L Finger2", Bone::HandL},
    {"Bip001 L Finger21", Bone::FingersL},
    {"Bip001 R Clavicle", Bone::Neck},
    {"Bip001 R UpperArm", Bone::ClavicleR},
    {"Bip001 R Forearm", Bone::ArmR},
    {"Bip001 R Hand", Bone::ForearmR},
    {"Bip001 R Finger0", Bone::HandR},
    {"Bip001 R Finger1", Bone::HandR},
    {"Bip001 R Finger11", Bone::FirstR},
    {"Bip001 R Finger2", Bone::HandR},
    {"Bip001 R Finger21", Bone::FingersR},
    {"Bip001 L Thigh", Bone::Pelvis},
    {"Bip001 L Calf", Bone::ThighL},
    {"Bip001 L Foot", Bone::CalfL},
    {"Bip001 L Toe0", Bone::FootL},
    {"Bip001 R Thigh", Bone::Pelvis},
    {"Bip001 R Calf", Bone::ThighR},
    {"Bip001 R Foot", Bone::CalfR},
    {"Bip001 R Toe0", Bone::FootR},
    {"Skirt F", Bone::Pelvis},
    {"Skirt B", Bone::Pelvis},
    {"Skirt L", Bone::Pelvis},
    {"Skirt R", Bone::Pelvis},
}};

}  // namespace

const char* BoneName(Bone bone) {
    return Rows[static_cast<int>(bone)].name;
}

Bone Parent(Bone bone) {
    return Rows[static_cast<int>(bone)].parent;
}

}  // namespace models
