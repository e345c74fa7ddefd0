#pragma once

#include <array>
#include <glm/glm.hpp>

#include "Field.h"
#include "Mesh.h"
#include "Skeleton.h"

namespace models {

enum class Person { Bride, Groom, Girl };

// What makes one person's build, in metres. Heights are measured from the floor.
struct Build {
    float head;        // centre of the skull
    float headRadius;  // half its width
    float neck;        // where the neck begins
    float shoulder;    // height of the shoulder joint
    float shoulderX;   // and its distance from the middle
    float chest, chestX, chestZ;
    float waist, waistX, waistZ;
    float hip, hipX, hipZ;
    float crotch;
    float legX;  // distance of the hip joints from the middle
    float knee, ankle, foot;
    float thighR, kneeR, calfR, ankleR;
    float upperArm, forearm, hand;
    float armR, elbowR, wristR, neckR;
    float bust;
    float heel;  // how much higher the heels stand than the toes
};

// One person's body: joints, skin and how the skin follows the bones. Everything that is worn is
// built on it, so that it fits in every pose.
class Figure {
public:
    static const Figure& Of(Person person);

    explicit Figure(const Build& build);

    const Build& Measures() const { return m_Build; }
    const glm::vec3& Joint(Bone bone) const { return m_Joints[static_cast<int>(bone)]; }

    // Distances to the parts of the naked body, the head left out.
    float Torso(const glm::vec3& point) const;
    float Arm(const glm::vec3& point, bool right) const;
    float Hand(const glm::vec3& point, bool right) const;
    // In a hand's own coordinates: to its back, along the arm and to the thumb, in hand lengths.
    glm::vec3 InHand(const glm::vec3& point, bool right) const;
    glm::vec3 FromHand(const glm::vec3& inHand, bool right) const;
    float Leg(const glm::vec3& point, bool right) const;
    float Foot(const glm::vec3& point, bool right) const;
    float Trunk(const glm::vec3& point) const;  // without the arms
    float Body(const glm::vec3& point) const;

    // A normal on the trunk as light is to see it: a bust throws no patches of shade.
    glm::vec3 Lit(const glm::vec3& point, const glm::vec3& normal) const;

    // How the skin, or something close to it, follows the bones.
    Weights Carry(const glm::vec3& point) const;
    Weights CarryTorso(const glm::vec3& point) const;
    Weights CarryArm(const glm::vec3& point, bool right) const;
    Weights CarryLeg(const glm::vec3& point, bool right) const;
    // Cloth that hangs from the hips down; `loose` cloth swings by itself, tight cloth with the
    // legs.
    Weights CarrySkirt(const glm::vec3& point, float loose) const;

    // Half width and half depth of the torso at a height, and the z of its middle.
    glm::vec3 Girth(float height) const;

private:
    Build m_Build;
    std::array<glm::vec3, BoneCount> m_Joints;
};

}  // namespace models
