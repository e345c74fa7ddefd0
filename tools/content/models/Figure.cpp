/*
 * Builds three bodies from tables of measures and answers two questions about them: how far a
 * point lies from the skin, and which bones move it. The constructor turns a build into joint
 * places. The distance methods lay capsules and eggs between those joints and blend them, from
 * Torso, Arm, Hand, Leg and Foot up to Trunk and Body. The Carry methods use the same joints and
 * distances to share a point out among bones, with shares that add up to one. Sides are mostly
 * handled by mirroring the point to the left half, and nothing changes after construction.
 */
#include "Figure.h"

#include <algorithm>
#include <cmath>

#include "../FaceMap.h"

namespace models {
namespace {

// The arms rest at this angle from straight down, where shoulders and sleeves bend least in both
// directions.
const float ArmAngle = glm::radians(48.0f);

// Rows stand in the order of Person, because Of uses the enum's value as an index. Heights run
// upwards from crotch to hip, waist, chest and shoulder in each row, and Girth relies on that when
// it looks for the pair around a height.
constexpr Build Builds[] = {
    // clang-format off
    {.head = 1.497f, .headRadius = 0.182f, .neck = 1.288f, .shoulder = 1.236f, .shoulderX = 0.108f,
     .chest = 1.155f, .chestX = 0.1f, .chestZ = 0.073f, .waist = 1.03f, .waistX = 0.072f,
     .waistZ = 0.06f, .hip = 0.905f, .hipX = 0.112f, .hipZ = 0.086f, .crotch = 0.83f,
     .legX = 0.055f, .knee = 0.47f, .ankle = 0.085f, .foot = 0.15f,
     .thighR = 0.063f, .kneeR = 0.035f, .calfR = 0.036f, .ankleR = 0.02f,
     .upperArm = 0.19f, .forearm = 0.17f, .hand = 0.078f,
     .armR = 0.0275f, .elbowR = 0.0225f, .wristR = 0.0165f, .neckR = 0.033f, .bust = 0.03f, .heel = 0.03f},
    {.head = 1.612f, .headRadius = 0.191f, .neck = 1.37f, .shoulder = 1.308f, .shoulderX = 0.15f,
     .chest = 1.22f, .chestX = 0.134f, .chestZ = 0.09f, .waist = 1.065f, .waistX = 0.102f,
     .waistZ = 0.078f, .hip = 0.945f, .hipX = 0.113f, .hipZ = 0.085f, .crotch = 0.865f,
     .legX = 0.064f, .knee = 0.485f, .ankle = 0.075f, .foot = 0.185f,
     .thighR = 0.053f, .kneeR = 0.037f, .calfR = 0.036f, .ankleR = 0.026f,
     .upperArm = 0.215f, .forearm = 0.19f, .hand = 0.09f,
     .armR = 0.033f, .elbowR = 0.026f, .wristR = 0.0215f, .neckR = 0.048f, .bust = 0, .heel = 0.005f},
    {.head = 0.94f, .headRadius = 0.162f, .neck = 0.738f, .shoulder = 0.7f, .shoulderX = 0.081f,
     .chest = 0.64f, .chestX = 0.077f, .chestZ = 0.064f, .waist = 0.565f, .waistX = 0.069f,
     .waistZ = 0.062f, .hip = 0.495f, .hipX = 0.08f, .hipZ = 0.07f, .crotch = 0.44f,
     .legX = 0.041f, .knee = 0.25f, .ankle = 0.05f, .foot = 0.115f,
     .thighR = 0.043f, .kneeR = 0.031f, .calfR = 0.031f, .ankleR = 0.021f,
     .upperArm = 0.118f, .forearm = 0.103f, .hand = 0.058f,
     .armR = 0.024f, .elbowR = 0.021f, .wristR = 0.0165f, .neckR = 0.03f, .bust = 0, .heel = 0.003f},
    // clang-format on
};

// The hand's own coordinates: to its back, along the arm, and to the thumb; in hand lengths from
// the wrist. At rest it is open and a little bent.
struct Finger {
    // Root, middle joint and tip: two segments that share the middle one. `thick` is the radius at
    // the root, in hand lengths like the joints.
    glm::vec3 joints[3];
    float thick;
};
constexpr int FingerCount = 5;
// The order counts: 0 is the thumb, which gets a wider web in Hand, 1 is the first finger with
// bones of its own, and 2 to 4 move together on one pair of bones. The constructor and CarryArm
// pick rows by these numbers.
const Finger Fingers[FingerCount] = {
    {{{-0.02f, 0.16f, 0.2f}, {-0.06f, 0.45f, 0.43f}, {-0.1f, 0.73f, 0.51f}}, 0.098f},
    {{{0.01f, 0.55f, 0.2f}, {0, 0.88f, 0.265f}, {-0.07f, 1.15f, 0.285f}}, 0.079f},
    {{{0.02f, 0.56f, 0.06f}, {0.01f, 0.93f, 0.09f}, {-0.07f, 1.23f, 0.093f}}, 0.081f},
    {{{0.015f, 0.54f, -0.08f}, {-0.01f, 0.89f, -0.092f}, {-0.09f, 1.17f, -0.105f}}, 0.078f},
    {{{0, 0.49f, -0.21f}, {-0.03f, 0.77f, -0.262f}, {-0.1f, 0.99f, -0.285f}}, 0.069f},
};

// Eases from 0 at `from` to 1 at `to`, level at both ends, so that neighbouring bands meet without
// a crease. A quarter of the way gives 0.25 * 0.25 * 2.5 = 0.156, halfway gives 0.5. With `from`
// above `to` it falls as the value grows, which several callers use. The two must differ, or it
// divides by zero.
float Smooth(float from, float to, float value) {
    const float share = glm::clamp((value - from) / (to - from), 0.0f, 1.0f);
    return share * share * (3 - 2 * share);
}

// The body is as good as symmetric, so only its left half is described.
glm::vec3 Left(const glm::vec3& point, bool right) {
    // Mirroring twice gives the point back, so the same call leads into the left half and out of
    // it again, as FromHand does.
    return right ? glm::vec3(-point.x, point.y, point.z) : point;
}

}  // namespace

// All three are built at the first call and live until the program ends, so callers may keep the
// reference.
const Figure& Figure::Of(Person person) {
    static const Figure figures[] = {Figure(Builds[0]), Figure(Builds[1]), Figure(Builds[2])};
    return figures[static_cast<int>(person)];
}

// Joints are given for the left side and the middle; `both` adds the right side. The order matters
// only for the locals: the hand's bones are measured from the wrist, which comes from the elbow,
// which comes from the shoulder.
Figure::Figure(const Build& build) : m_Build(build) {
    const Build& b = build;
    const auto set = [this](Bone bone, const glm::vec3& place) {
        m_Joints[static_cast<int>(bone)] = place;
    };
    // Sets the left bone and its right twin with x negated, so the two sides cannot drift apart.
    const auto both = [&](Bone left, const glm::vec3& place) {
        set(left, place);
        set(Side(left, true), {-place.x, place.y, place.z});
    };
    const float r = b.headRadius;
    // Points on the face are in head radii from the centre of the skull. With a radius of 0.182, a
    // y of -0.5 lies 0.091 m below it.
    const auto face = [&](const facemap::Point& at, float z) {
        return glm::vec3(at.x * r, b.head + at.y * r, z * r);
    };
    // Eyes close a little below their middle: what lies under them stays in sight.
    const facemap::Point lid = {facemap::Eye.x, facemap::Eye.y - 0.2f * facemap::EyeHalf.y};
    set(Bone::Root, {0, b.hip, 0});
    set(Bone::Pelvis, {0, b.hip, 0});
    set(Bone::Spine, {0, b.waist, 0});
    set(Bone::Chest, {0, glm::mix(b.waist, b.chest, 0.55f), 0});
    set(Bone::Neck, {0, glm::mix(b.chest, b.neck, 0.8f), -0.005f});
    set(Bone::Throat, {0, b.neck + 0.01f, -0.002f});
    set(Bone::Head, {0, b.head - 0.98f * r, 0});
    both(Bone::EyeL, face(lid, 0.8f));
    both(Bone::LashL, face(lid, 0.8f));
    both(Bone::BrowL, face(facemap::Brow, 0.8f));
    both(Bone::MouthL, face({0.12f, facemap::Mouth.y}, 0.85f));
    set(Bone::Mouth, face(facemap::Mouth, 0.85f));
    both(Bone::HairL, {0.9f * r, b.head, 0});
    set(Bone::HairB, {0, b.head + 0.2f * r, -0.9f * r});
    set(Bone::Veil, {0, b.head + 0.6f * r, -0.7f * r});

    // One direction of length 1 serves both upper arm and forearm, so at rest the arm is straight.
    // CarryArm relies on this when it measures elbow and wrist along a single line. It also has no
    // z, which keeps the hand's axes at right angles.
    const glm::vec3 arm(std::sin(ArmAngle), -std::cos(ArmAngle), 0);
    const glm::vec3 shoulder(b.shoulderX, b.shoulder, -0.004f);
    const glm::vec3 elbow = shoulder + arm * b.upperArm;
    const glm::vec3 wrist = elbow + arm * b.forearm;
    both(Bone::ClavicleL, {0.25f * b.shoulderX, b.shoulder + 0.01f, -0.004f});
    both(Bone::ArmL, shoulder);
    both(Bone::ForearmL, elbow);
    both(Bone::HandL, wrist);
    // The same axes as in InHand and FromHand: to the back of the hand, along the arm, and z to
    // the thumb.
    const auto hand = [&](const glm::vec3& at) {
        return wrist +
               (glm::vec3(-arm.y, arm.x, 0) * at.x + arm * at.y + glm::vec3(0, 0, at.z)) * b.hand;
    };
    both(Bone::ThumbL, hand(Fingers[0].joints[0]));
    both(Bone::FirstL, hand(Fingers[1].joints[0]));
    both(Bone::FirstTipL, hand(Fingers[1].joints[1]));
    // This bone moves three fingers, so it sits at the root of the middle one of them.
    both(Bone::FingersL, hand(Fingers[3].joints[0]));
    both(Bone::FingersTipL, hand(Fingers[3].joints[1]));

    both(Bone::ThighL, {b.legX, glm::mix(b.crotch, b.hip, 0.6f), 0});
    both(Bone::CalfL, {b.legX * 0.98f, b.knee, 0.004f});
    both(Bone::FootL, {b.legX * 0.95f, b.ankle, -0.008f});
    both(Bone::ToeL, {b.legX * 1.02f, 0.02f, 0.45f * b.foot});

    // Halfway between hip and waist. For the first build that is (0.905 + 1.03) / 2 = 0.9675. The
    // four skirt bones hang from this height, a little inside the body.
    const float hang = glm::mix(b.hip, b.waist, 0.5f);
    set(Bone::SkirtF, {0, hang, b.hipZ * 0.6f});
    set(Bone::SkirtB, {0, hang, -b.hipZ * 0.6f});
    both(Bone::SkirtL, {b.hipX * 0.6f, hang, 0});
}

// Eases between the two rows around the height and holds the end rows beyond them. For the first
// build, halfway from waist to chest (1.0925) gives a half width of (0.072 + 0.1) / 2 = 0.086. The
// result holds half depth in y and the middle's z in z, which is easy to mix up.
glm::vec3 Figure::Girth(float height) const {
    const Build& b = m_Build;
    const struct {
        float y, x, z, middle;
    } rows[] = {
        {b.crotch - 0.03f, b.hipX * 0.98f, b.hipZ * 0.92f, -0.006f},
        {b.hip, b.hipX, b.hipZ, -0.008f},
        {b.waist, b.waistX, b.waistZ, 0},
        {b.chest, b.chestX, b.chestZ, 0},
        {b.shoulder, b.shoulderX, b.chestZ * 0.68f, -0.004f},
    };
    constexpr int Last = static_cast<int>(std::size(rows)) - 1;
    if (height <= rows[0].y) return {rows[0].x, rows[0].z, rows[0].middle};
    if (height >= rows[Last].y) return {rows[Last].x, rows[Last].z, rows[Last].middle};
    // The search needs no bound: the height is already known to lie below the last row. It does
    // need the rows to rise.
    int i = 0;
    while (height > rows[i + 1].y) ++i;
    const float t = Smooth(rows[i].y, rows[i + 1].y, height);
    return {glm::mix(rows[i].x, rows[i + 1].x, t), glm::mix(rows[i].z, rows[i + 1].z, t),
            glm::mix(rows[i].middle, rows[i + 1].middle, t)};
}

// An upright column with an elliptic section that changes with height, cut off at both ends, then
// rounded and joined to bust and neck.
float Figure::Torso(const glm::vec3& point) const {
    const Build& b = m_Build;
    const glm::vec3 girth = Girth(point.y);
    const glm::vec2 flat(point.x, point.z - girth.z);
    const glm::vec2 radii(girth.x, girth.y);
    const glm::vec2 scaled = flat / radii;
    const float k0 = glm::length(scaled), k1 = glm::length(scaled / radii);
    // Close to the true distance from an ellipse without solving for it. On the x axis at twice
    // the half width w, k0 is 2 and k1 is 2 / w, which gives w, exactly right. In the very middle
    // k1 is 0, so the half depth stands in, as the nearest skin is that far away.
    const float side = k1 > 0 ? k0 * (k0 - 1) / k1 : -girth.y;
    // Round ends above the shoulders and below the hips.
    const float top = Egg(point, {0, b.shoulder - 0.012f, -0.004f},
                          {b.shoulderX * 1.02f, b.neckR * 1.1f, b.chestZ * 0.72f});
    const float bottom = Egg(point, {0, b.crotch + 0.035f, -0.006f}, {b.hipX, 0.06f, b.hipZ});
    // Girth holds its end rows for any height, so without these two planes the column would have
    // no end.
    float body = std::max({side, point.y - (b.shoulder - 0.012f), b.crotch + 0.035f - point.y});
    body = Join(body, top, 0.02f);
    body = Join(body, bottom, 0.015f);
    // Taking the absolute x makes one egg serve both sides. Builds with a bust of 0 skip this.
    if (b.bust > 0) {
        const glm::vec3 half(std::abs(point.x), point.y, point.z);
        body = Join(body,
                    Egg(half, {0.038f, b.chest - 0.005f, b.chestZ * 0.55f},
                        {0.042f, 0.042f, b.bust + 0.014f}),
                    0.025f);
    }
    // The neck starts inside the chest and runs up into the lower part of the head, so no open end
    // shows at either side.
    const glm::vec3 throat(0, b.neck - 0.03f, -0.008f), jaw(0, b.head - 0.7f * b.headRadius, 0);
    return Join(body, Bone2(point, throat, jaw, b.neckR * 1.06f, b.neckR * 0.94f), 0.03f);
}

float Figure::Arm(const glm::vec3& point, bool right) const {
    const Build& b = m_Build;
    const glm::vec3 p = Left(point, right);
    const glm::vec3 &shoulder = Joint(Bone::ArmL), &elbow = Joint(Bone::ForearmL),
                    &wrist = Joint(Bone::HandL);
    // Both capsules have the same radius at the elbow, so the small fillet has no step to hide.
    return Join(Bone2(p, shoulder, elbow, b.armR * 1.06f, b.elbowR),
                Bone2(p, elbow, wrist, b.elbowR, b.wristR), 0.008f);
}

// Moves the point to the left hand, takes the wrist as origin and divides by the hand's length.
// The wrist becomes (0, 0, 0), and a point one hand length further along the arm (0, 1, 0).
// FromHand undoes it exactly, so the axes in both must stay the same.
glm::vec3 Figure::InHand(const glm::vec3& point, bool right) const {
    const glm::vec3 p = Left(point, right) - Joint(Bone::HandL);
    const glm::vec3 along = glm::normalize(Joint(Bone::HandL) - Joint(Bone::ForearmL));
    const glm::vec3 back(-along.y, along.x, 0);
    return glm::vec3(glm::dot(p, back), glm::dot(p, along), p.z) / m_Build.hand;
}

glm::vec3 Figure::FromHand(const glm::vec3& inHand, bool right) const {
    const glm::vec3 along = glm::normalize(Joint(Bone::HandL) - Joint(Bone::ForearmL));
    const glm::vec3 back(-along.y, along.x, 0);
    const glm::vec3 p = back * inHand.x + along * inHand.y + glm::vec3(0, 0, inHand.z);
    return Left(Joint(Bone::HandL) + p * m_Build.hand, right);
}

float Figure::Hand(const glm::vec3& point, bool right) const {
    const glm::vec3 p = InHand(point, right);
    // Flat: much broader than thick.
    const glm::vec3 flat(p.x, p.y, p.z * 0.42f);
    // Squeezing z by 0.42 before measuring widens the palm by 1 / 0.42: a radius of 0.125 reaches
    // about 0.3 hand lengths to each side, but only 0.125 to the back.
    const float palm = Bone2(flat, {0, 0.2f, 0}, {0, 0.56f, 0.008f}, 0.1f, 0.125f);
    float hand = palm;
    for (int i = 0; i < FingerCount; ++i) {
        const Finger& finger = Fingers[i];
        const float bone = Join(
            Bone2(p, finger.joints[0], finger.joints[1], finger.thick, 0.95f * finger.thick),
            Bone2(p, finger.joints[1], finger.joints[2], 0.95f * finger.thick, 0.8f * finger.thick),
            0.02f);
        // They grow out of the palm, and stay apart from each other.
        hand = std::min(hand, Join(palm, bone, i == 0 ? 0.12f : 0.05f));
    }
    // All the above was in hand lengths; callers blend this with distances in metres.
    return hand * m_Build.hand;
}

float Figure::Leg(const glm::vec3& point, bool right) const {
    const Build& b = m_Build;
    const glm::vec3 p = Left(point, right);
    const glm::vec3 &hip = Joint(Bone::ThighL), &knee = Joint(Bone::CalfL),
                    &ankle = Joint(Bone::FootL);
    // The thigh starts a little below and behind its joint. The joint itself stays where the bone
    // turns.
    const glm::vec3 top = hip + glm::vec3(0, -0.02f, -0.004f);
    float leg = Join(Bone2(p, top, knee, b.thighR, b.kneeR),
                     Bone2(p, knee, ankle, b.kneeR, b.ankleR), 0.01f);
    // The calf muscle sits 30% of the way down from the knee and slightly to the back. Its height
    // grows with the knee's: 0.11 at 0.45 m, about 0.061 for the smallest build.
    const glm::vec3 calf = glm::mix(knee, ankle, 0.3f) + glm::vec3(0, 0, -0.008f);
    return Join(leg, Egg(p, calf, {b.calfR, 0.11f * b.knee / 0.45f, b.calfR * 1.08f}), 0.03f);
}

float Figure::Foot(const glm::vec3& point, bool right) const {
    const Build& b = m_Build;
    const glm::vec3 p = Left(point, right);
    const glm::vec3 ankle = Joint(Bone::FootL);
    // It stands on a thin sole.
    const float f = b.foot, sole = 0.012f;
    // Only the heel is raised by `heel`; ball and toes stay down. For the first build the heel's
    // centre is at 0.0675 and the ball's at 0.0315.
    const glm::vec3 heel(ankle.x, 0.17f * f + sole + b.heel, ankle.z - 0.06f * f);
    const glm::vec3 ball(ankle.x + 0.02f * f, 0.13f * f + sole, ankle.z + 0.42f * f);
    const glm::vec3 toe(ankle.x + 0.02f * f, 0.11f * f + sole, ankle.z + 0.62f * f);
    float foot = Join(Bone2(p, heel, ball, 0.165f * f, 0.165f * f),
                      Bone2(p, ball, toe, 0.165f * f, 0.13f * f), 0.05f * f);
    foot = Join(foot, Bone2(p, ankle, heel, b.ankleR, b.ankleR * 1.05f), 0.12f * f);
    // Cuts everything below the sole's height away flat, so the rounded capsules get a level
    // underside.
    return std::max(foot, sole - p.y);
}

// Measures the leg on the point's own side; x = 0 counts as left.
float Figure::Trunk(const glm::vec3& point) const {
    const bool right = point.x < 0;
    float legs = Join(Leg(point, right), Foot(point, right), 0.02f);
    // Near the middle the other leg counts too, so that the thighs meet in a fillet and not in a
    // crease at x = 0. At 6 cm out the other thigh is more than 5 cm away, far beyond an 8 mm
    // fillet, so leaving it out there is not seen.
    if (std::abs(point.x) < 0.06f) legs = Join(legs, Leg(point, !right), 0.008f);
    return Join(Torso(point), legs, 0.03f);
}

float Figure::Body(const glm::vec3& point) const {
    const bool right = point.x < 0;
    // Arm and hand are joined first, with a small fillet that keeps the wrist slim; the wide one
    // is for the shoulder.
    return Join(Trunk(point), Join(Arm(point, right), Hand(point, right), 0.012f), 0.03f);
}

glm::vec3 Figure::Lit(const glm::vec3& point, const glm::vec3& normal) const {
    const Build& b = m_Build;
    // The direction outwards from a plain barrel around the chest. The constant y keeps its length
    // above zero even on the barrel's axis.
    const glm::vec3 round = glm::normalize(
        glm::vec3(point.x / (b.chestX + 0.02f), 0.15f, (point.z + 0.02f) / (b.chestZ + 0.03f)));
    // Works from the waist to just under the shoulder, and fades out towards the arm, which keeps
    // its own normals. The middle factor runs backwards: 1 below, 0 above. At most nine tenths of
    // the normal is replaced.
    const float trunk = Smooth(b.waist - 0.04f, b.waist + 0.04f, point.y) *
                        Smooth(b.shoulder + 0.02f, b.shoulder - 0.03f, point.y) *
                        Smooth(-0.2f * b.armR, 0.8f * b.armR, Arm(point, point.x < 0));
    return glm::normalize(glm::mix(normal, round, 0.9f * trunk));
}

// Goes from the head down: each bone takes its share of what those above have left, and the pelvis
// gets the rest, so the sum is always one. At the height of the chest joint of the first build,
// the chest takes 0.5, the spine all of the other 0.5, and the pelvis nothing.
Weights Figure::CarryTorso(const glm::vec3& point) const {
    const float y = point.y;
    const struct {
        Bone bone;
        float from, to;
    } steps[] = {
        {Bone::Spine, Joint(Bone::Spine).y - 0.05f, Joint(Bone::Spine).y + 0.04f},
        {Bone::Chest, Joint(Bone::Chest).y - 0.04f, Joint(Bone::Chest).y + 0.04f},
        {Bone::Neck, Joint(Bone::Neck).y - 0.045f, Joint(Bone::Neck).y + 0.015f},
        {Bone::Throat, Joint(Bone::Throat).y - 0.012f, Joint(Bone::Throat).y + 0.018f},
        {Bone::Head, Joint(Bone::Head).y - 0.012f, Joint(Bone::Head).y + 0.02f},
    };
    Weights weights;
    float left = 1;
    for (int i = static_cast<int>(std::size(steps)) - 1; i >= 0; --i) {
        const float share = Smooth(steps[i].from, steps[i].to, y);
        weights.Add(steps[i].bone, left * share);
        left *= 1 - share;
    }
    weights.Add(Bone::Pelvis, left);
    return weights;
}

Weights Figure::CarryArm(const glm::vec3& point, bool right) const {
    const Build& b = m_Build;
    const glm::vec3 p = Left(point, right);
    const glm::vec3 shoulder = Joint(Bone::ArmL);
    const glm::vec3 along = glm::normalize(Joint(Bone::ForearmL) - shoulder);
    // How far down the straight arm the point lies, from the shoulder. Negative values are above
    // the joint and belong wholly to the upper arm.
    const float t = glm::dot(p - shoulder, along);
    const float soft = b.elbowR * 1.3f;
    const float forearm = Smooth(b.upperArm - soft, b.upperArm + soft, t);
    const float wrist = b.upperArm + b.forearm;
    const float hand = Smooth(wrist - b.wristR, wrist + b.wristR, t);
    Weights weights;
    weights.Add(Side(Bone::ArmL, right), 1 - forearm);
    weights.Add(Side(Bone::ForearmL, right), forearm * (1 - hand));
    // Past this line `forearm` is already 1 in all the builds, because the elbow's band ends well
    // before the wrist's begins. So the hand's shares below and the forearm's still add up to one.
    if (hand <= 0) return weights;

    const glm::vec3 at = InHand(point, right);
    // The thumb begins where it is nearer than the palm and the first finger.
    const auto away = [&](const Finger& one) {
        return std::min(Bone2(at, one.joints[0], one.joints[1], one.thick, one.thick),
                        Bone2(at, one.joints[1], one.joints[2], one.thick, one.thick));
    };
    const float others = std::min(away(Fingers[1]), Bone2({at.x, at.y, at.z * 0.42f}, {0, 0.2f, 0},
                                                          {0, 0.56f, 0}, 0.1f, 0.12f));
    // Two conditions: nearer to the thumb than to the rest, and far enough from the wrist, so that
    // the heel of the hand stays with the hand bone.
    const float thumb =
        Smooth(-0.02f, 0.07f, others - away(Fingers[0])) * Smooth(0.12f, 0.36f, at.y);
    // Fingers take only what the thumb leaves, so the palm's share, 1 - thumb - finger, cannot
    // fall below zero. At y = 0.87 on the first finger, away from the thumb, `finger` is 1 and
    // `tip` 0.5, so FirstL and FirstTipL get half each.
    const float finger = Smooth(0.46f, 0.66f, at.y) * (1 - thumb);
    const float tip = Smooth(0.78f, 0.96f, at.y);
    const float first = Smooth(-0.02f, 0.02f, away(Fingers[2]) - away(Fingers[1]));
    weights.Add(Side(Bone::HandL, right), hand * (1 - thumb - finger));
    weights.Add(Side(Bone::ThumbL, right), hand * thumb);
    weights.Add(Side(Bone::FirstL, right), hand * finger * first * (1 - tip));
    weights.Add(Side(Bone::FirstTipL, right), hand * finger * first * tip);
    weights.Add(Side(Bone::FingersL, right), hand * finger * (1 - first) * (1 - tip));
    weights.Add(Side(Bone::FingersTipL, right), hand * finger * (1 - first) * tip);
    return weights;
}

// Height alone divides thigh, calf and foot; z divides foot and toe. The point needs no mirroring
// since x is not used. The ankle's band lies wholly below the knee's, which keeps the sum at one.
Weights Figure::CarryLeg(const glm::vec3& point, bool right) const {
    const Build& b = m_Build;
    const float soft = b.kneeR * 1.2f;
    const float calf = 1 - Smooth(b.knee - soft, b.knee + soft, point.y);
    const float foot = 1 - Smooth(b.ankle - 0.012f, b.ankle + 0.02f, point.y);
    const float toe = foot * Smooth(0.3f * b.foot, 0.55f * b.foot, point.z);
    Weights weights;
    weights.Add(Side(Bone::ThighL, right), 1 - calf);
    weights.Add(Side(Bone::CalfL, right), calf * (1 - foot));
    weights.Add(Side(Bone::FootL, right), foot - toe);
    weights.Add(Side(Bone::ToeL, right), toe);
    return weights;
}

// The arm takes its share first, the legs theirs of the rest, and the torso what remains, so the
// sum stays one.
Weights Figure::Carry(const glm::vec3& point) const {
    const Build& b = m_Build;
    const bool right = point.x < 0;
    const glm::vec3 p = Left(point, right);

    // Past the shoulder joint the arm takes over, in the armpit where the arm is nearer than the
    // chest.
    const glm::vec3 shoulder = Joint(Bone::ArmL);
    const glm::vec3 along = glm::normalize(Joint(Bone::ForearmL) - shoulder);
    const float past = Smooth(-0.9f * b.armR, 1.6f * b.armR, glm::dot(p - shoulder, along));
    const float nearer = Smooth(-0.6f * b.armR, 1.2f * b.armR, Torso(p) - Arm(p, false));
    const float arm = past * nearer;

    const float leg = 1 - Smooth(b.crotch - 0.04f, b.hip + 0.015f, point.y);
    // Skin in the middle follows both legs half and half, so it does not tear where the sides
    // change. At 9 mm out the other leg still has 0.25, from 18 mm on nothing.
    const float other = 0.5f - 0.5f * Smooth(0, 0.018f, p.x);

    Weights weights;
    weights.Add(CarryArm(point, right), arm);
    weights.Add(CarryLeg(point, right), (1 - arm) * leg * (1 - other));
    weights.Add(CarryLeg(point, !right), (1 - arm) * leg * other);
    weights.Add(CarryTorso(point), (1 - arm) * (1 - leg));
    return weights;
}

// Above `top` the cloth is simply torso. Below it, control passes over to skirt bones and legs,
// fully from 6 cm under the crotch. `loose` runs from 0 to 1 and splits that part between the two.
Weights Figure::CarrySkirt(const glm::vec3& point, float loose) const {
    const Build& b = m_Build;
    const float top = glm::mix(b.hip, b.waist, 0.45f);
    if (point.y > top) return CarryTorso(point);
    const float down = Smooth(top, b.crotch - 0.06f, point.y);

    // Which of the four sides a point belongs to, softly.
    const glm::vec2 way = glm::normalize(glm::vec2(point.x, point.z) + glm::vec2(0, 1e-5f));
    Weights swing;
    // The squares of a unit vector's parts add up to one: 30 degrees from the front gives 0.75 to
    // the front and 0.25 to the side. Each share is zero just where its bone changes to the
    // opposite one, so the change makes no jump.
    swing.Add(way.y > 0 ? Bone::SkirtF : Bone::SkirtB, way.y * way.y);
    swing.Add(way.x > 0 ? Bone::SkirtL : Bone::SkirtR, way.x * way.x);

    const float left = Smooth(-0.5f * b.hipX, 0.5f * b.hipX, point.x);
    // A much longer band than the skin has at the knee, so cloth bends there in a wide curve.
    const float calf = 1 - Smooth(b.knee - 0.1f, b.knee + 0.1f, point.y);
    Weights legs;
    for (const bool right : {false, true}) {
        const float share = right ? 1 - left : left;
        legs.Add(Side(Bone::ThighL, right), share * (1 - calf));
        legs.Add(Side(Bone::CalfL, right), share * calf);
    }

    Weights weights;
    weights.Add(CarryTorso(point), 1 - down);
    weights.Add(swing, down * loose);
    weights.Add(legs, down * (1 - loose));
    return weights;
}

}  // namespace models
