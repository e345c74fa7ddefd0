/*
 * Turns a stance, given as plain numbers, into a turn, place and size for each bone, and those
 * into world matrices. Bend runs a Bender, whose constructor does all the work in a fixed order:
 * trunk, arms and legs, cloth and hair, face. Later steps read where earlier ones have put the
 * bones, so the order matters. Arms and legs are solved backwards from wrist and ankle through
 * Joint and Bring. World multiplies the result down the skeleton, while Mix works on the numbers
 * alone.
 */
#include "Stance.h"

#include <algorithm>
#include <bit>
#include <cmath>
#include <glm/gtc/matrix_transform.hpp>

#include "Head.h"
#include "Shapes.h"

namespace models {
namespace {

using Q = glm::quat;
using V = glm::vec3;

// Read from the right: the tilt about z comes first, then the lean about x, then the turn about y,
// so a lean follows the way somebody faces.
Q Euler(const V& degrees) {
    const V angle = glm::radians(degrees);
    return glm::angleAxis(angle.y, V(0, 1, 0)) * glm::angleAxis(angle.x, V(1, 0, 0)) *
           glm::angleAxis(angle.z, V(0, 0, 1));
}

// The turn that brings one pair of directions onto another; the second of a pair only roughly.
Q Bring(const V& a, const V& aside, const V& b, const V& bside) {
    // Three columns at right angles, which is why the transpose below undoes the frame. A
    // direction must be of unit length and not parallel to its side, or normalize yields no
    // number.
    const auto frame = [](const V& along, const V& side) {
        const V out = glm::normalize(glm::cross(along, side));
        return glm::mat3(along, glm::cross(out, along), out);
    };
    return glm::quat_cast(frame(b, bside) * glm::transpose(frame(a, aside)));
}

// Where the joint between two bones comes to lie when the end of the second is at the target.
V Joint(const V& from, V& target, float first, float second, const V& hint) {
    V way = target - from;
    // Just short of full stretch, so that the limb keeps a slight bend. A target too far or too
    // near is moved, and the caller gets the moved one back.
    const float reach = (first + second) * 0.999f;
    const float distance = glm::clamp(glm::length(way), std::abs(first - second) * 1.05f, reach);
    way = glm::normalize(way);
    target = from + way * distance;
    // The law of cosines gives how far along the line the joint lies, Pythagoras how far beside
    // it. With both bones 0.3 long and 0.4 between the ends, that is 0.2 along and about 0.22
    // aside.
    const float along = (first * first - second * second + distance * distance) / (2 * distance);
    const float aside = std::sqrt(std::max(first * first - along * along, 0.0f));
    const V side = glm::normalize(hint - way * glm::dot(hint, way));
    return from + way * along + side * aside;
}

class Bender {
public:
    Bender(const Figure& figure, const Stance& stance) : m_Figure(figure), m_Stance(stance) {
        for (int i = 0; i < BoneCount; ++i) {
            const Bone bone = static_cast<Bone>(i);
            m_Locals[i].place = figure.Joint(bone) - (i ? figure.Joint(Parent(bone)) : V(0));
        }
        Trunk();
        for (const bool right : {false, true}) {
            ArmOf(right);
            LegOf(right);
        }
        Hang();
        Face();
    }

    const Locals& Result() const { return m_Locals; }

private:
    Local& At(Bone bone) { return m_Locals[static_cast<int>(bone)]; }

    // Walked afresh up to the root on each call, so it sees every change made so far. Sizes are
    // left out; only Face sets them, on bones without children.
    glm::mat4 WorldOf(Bone bone) const {
        glm::mat4 world(1);
        for (Bone b = bone;; b = Parent(b)) {
            const Local& local = m_Locals[static_cast<int>(b)];
            world = glm::translate(glm::mat4(1), local.place) * glm::mat4_cast(local.turn) * world;
            if (b == Bone::Root) return world;
        }
    }
    Q TurnOf(Bone bone) const { return glm::quat_cast(glm::mat3(WorldOf(bone))); }
    V PlaceOf(Bone bone) const { return V(WorldOf(bone)[3]); }
    // Turns a bone in the world, whatever its parents do.
    void Set(Bone bone, const Q& world) {
        // Divides out what the parents do at this moment, so parents have to be finished before
        // their children are set.
        At(bone).turn = glm::inverse(TurnOf(Parent(bone))) * world;
    }

    void Trunk() {
        const Stance& s = m_Stance;
        const Build& b = m_Figure.Measures();
        At(Bone::Root).turn = Euler({0, s.turn, 0});
        // Sink 0 leaves the hips at their height, 1 would bring them down to the ankles.
        At(Bone::Root).place = s.place + V(0, b.hip - s.sink * (b.hip - b.ankle), 0);
        At(Bone::Pelvis).turn = Euler(s.hips);
        // The spine takes back 0.6 of the hips' lean to keep the chest nearly level: hips at 2.5
        // and chest at -2 make -1 - 1.5 = -2.5 here.
        At(Bone::Spine).turn = Euler(s.chest * 0.5f - s.hips * 0.6f);
        At(Bone::Chest).turn = Euler(s.chest * 0.5f);
        At(Bone::Throat).turn = Euler(s.head * 0.35f);
        At(Bone::Head).turn = Euler(s.head * 0.65f);
        At(Bone::ClavicleL).turn = Euler({0, 0, s.shoulders});
        At(Bone::ClavicleR).turn = Euler({0, 0, -s.shoulders});
    }

    void ArmOf(bool right) {
        const Stance& s = m_Stance;
        const Build& b = m_Figure.Measures();
        const float side = right ? -1.0f : 1.0f;
        const Bone arm = Side(Bone::ArmL, right), forearm = Side(Bone::ForearmL, right),
                   hand = Side(Bone::HandL, right);
        // Hands are placed as seen from the turned chest.
        const Q chest = TurnOf(Bone::Neck);
        const auto seen = [&](V v) { return chest * V(v.x * side, v.y, v.z); };
        const V shoulder = PlaceOf(arm);
        V wrist = shoulder + seen(right ? s.right : s.left) * (b.upperArm + b.forearm);
        const V elbow =
            Joint(shoulder, wrist, b.upperArm, b.forearm, seen(right ? s.rightElbow : s.leftElbow));

        const V rest = glm::normalize(m_Figure.Joint(forearm) - m_Figure.Joint(arm));
        const V hinge = glm::normalize(glm::cross(rest, V(0, 0, 1)));
        const V upper = glm::normalize(elbow - shoulder), lower = glm::normalize(wrist - elbow);
        V bend = glm::cross(upper, lower);
        const V usual = glm::cross(upper, -seen(right ? s.rightElbow : s.leftElbow));
        // An arm within about one degree of straight has no plane of its own to bend in; the
        // elbow's hint then supplies it.
        bend = glm::length(bend) > 0.02f ? bend : usual;
        Set(arm, Bring(rest, hinge, upper, bend));

        const V palm = glm::radians(right ? s.rightPalm : s.leftPalm) * V(side, 1, side);
        const Q straight = Bring(rest, hinge, lower, bend);
        // The forearm takes half of the palm's roll and the hand all of it, which spreads the
        // twist over both.
        Set(forearm, glm::angleAxis(palm.x * 0.5f, lower) * straight);
        Set(hand, glm::angleAxis(palm.x, lower) * straight *
                      glm::angleAxis(palm.y, V(0, 0, -side)) * glm::angleAxis(palm.z, hinge));
        const float fist = glm::radians(right ? s.rightFist : s.leftFist);
        // Tips turn on top of the fingers they hang from: a fist of 90 gives the first finger 64.8
        // and its tip 76.5 more, 141.3 in all.
        const auto curl = [&](Bone bone, float angle) {
            At(Side(bone, right)).turn = glm::angleAxis(angle * side, V(0, 0, -1));
        };
        // The first finger bends least; the thumb comes over to meet the others.
        curl(Bone::FirstL, 0.72f * fist);
        curl(Bone::FirstTipL, 0.85f * fist);
        curl(Bone::FingersL, 0.9f * fist);
        curl(Bone::FingersTipL, fist);
        At(Side(Bone::ThumbL, right)).turn = glm::angleAxis(0.6f * fist * side, rest) *
                                             glm::angleAxis(0.2f * fist * side, V(0, 0, -1));
    }

    void LegOf(bool right) {
        const Stance& s = m_Stance;
        const float side = right ? -1.0f : 1.0f;
        const Bone thigh = Side(Bone::ThighL, right), calf = Side(Bone::CalfL, right),
                   foot = Side(Bone::FootL, right);
        const V hip = PlaceOf(thigh);
        const Q turn = At(Bone::Root).turn;
        const V rest = m_Figure.Joint(foot);
        const float length = m_Figure.Joint(thigh).y - rest.y;
        const V step = right ? s.rightFoot : s.leftFoot;
        // Measured from the floor and the way the person faces, not from the hips, so feet stay
        // put while hips lean, and knees bend when hips sink.
        V ankle = s.place + turn * (rest + V(step.x * side, step.y, step.z) * length);
        const float first = glm::length(m_Figure.Joint(calf) - m_Figure.Joint(thigh));
        const float second = glm::length(rest - m_Figure.Joint(calf));
        const V ahead = turn * V(0.12f * side, 0, 1);
        const V knee = Joint(hip, ankle, first, second, ahead);
        const V x = turn * V(1, 0, 0);
        Set(thigh, Bring(glm::normalize(m_Figure.Joint(calf) - m_Figure.Joint(thigh)), V(1, 0, 0),
                         glm::normalize(knee - hip), x));
        Set(calf, Bring(glm::normalize(rest - m_Figure.Joint(calf)), V(1, 0, 0),
                        glm::normalize(ankle - knee), x));
        const float heel = right ? s.rightHeel : s.leftHeel;
        Set(foot, turn * Euler({heel, side * 6, 0}));
        // Toes undo a raised heel and stay flat: heel 34, toes -34. A negative heel leaves them
        // straight.
        At(Side(Bone::ToeL, right)).turn = Euler({-std::max(heel, 0.0f), 0, 0});
    }

    // Skirt and hair keep most of their fall when hips and head lean.
    void Hang() {
        const Q pelvis = TurnOf(Bone::Pelvis), upright = At(Bone::Root).turn;
        const Q fall = glm::slerp(pelvis, upright, 0.75f);
        for (const Bone bone : {Bone::SkirtF, Bone::SkirtB, Bone::SkirtL, Bone::SkirtR})
            Set(bone, fall);
        // Legs push the cloth before them once they have used up the room that a skirt leaves.
        constexpr float Room = 0.05f;
        const V hang = PlaceOf(Bone::SkirtF);
        for (const bool right : {false, true}) {
            const V knee = glm::inverse(fall) * (PlaceOf(Side(Bone::CalfL, right)) - hang);
            const V rest = m_Figure.Joint(Side(Bone::CalfL, right)) - m_Figure.Joint(Bone::SkirtF);
            // The knee's shift as a share of its depth below the skirt's joint, close to an angle
            // in radians while it is small. A share of 0.45 forward gives (0.45 - 0.05) * 0.8 =
            // 0.32.
            const V push = (knee - rest) / -rest.y;
            const float ahead = std::max(std::abs(push.z) - Room, 0.0f) * 0.8f;
            const float aside = std::max(push.x * (right ? -1.0f : 1.0f) - Room, 0.0f) * 0.8f;
            if (ahead > 0)
                Push(push.z > 0 ? Bone::SkirtF : Bone::SkirtB,
                     V(push.z > 0 ? -ahead : ahead, 0, 0));
            if (aside > 0) Push(Side(Bone::SkirtL, right), V(0, 0, right ? -aside : aside));
        }
        const Q head = TurnOf(Bone::Head), chest = TurnOf(Bone::Chest);
        const Q hair = glm::slerp(head, chest, 0.6f);
        for (const Bone bone : {Bone::HairB, Bone::Veil}) Set(bone, hair);
        Set(Bone::HairL, hair * Euler({0, 0, m_Stance.wind}));
        Set(Bone::HairR, hair * Euler({0, 0, -m_Stance.wind}));
    }
    // The farther of two pushes counts.
    void Push(Bone bone, const V& angle) {
        const int axis = angle.x != 0 ? 0 : 2;
        // Only the difference to the earlier push is added: after 0.2 from one leg, 0.32 from the
        // other turns the bone by 0.12 more. Each skirt bone is pushed about one axis only, so one
        // number per bone is enough.
        float& known = m_Pushed[static_cast<int>(bone)];
        if (std::abs(angle[axis]) <= std::abs(known)) return;
        At(bone).turn = At(bone).turn *
                        glm::angleAxis(angle[axis] - known, axis == 0 ? V(1, 0, 0) : V(0, 0, 1));
        known = angle[axis];
    }

    void Face() {
        const Stance& s = m_Stance;
        const float r = m_Figure.Measures().headRadius;
        // From here on an eye counts as shut. It turns over at once: halfway there would be no eye
        // and no lashes.
        const bool isShut = s.blink > 0.6f;
        // Half shut eyes look cross, so they pass quickly, however slowly the stance changes.
        const float lid = isShut ? s.blink : Ease(0.35f, 0.75f, s.blink);
        for (const bool right : {false, true}) {
            const float side = right ? -1.0f : 1.0f;
            // An eye sinks to its lower lid and behind the skin; the lashes turn over.
            Local& eye = At(Side(Bone::EyeL, right));
            eye.size.y = 1 - 0.97f * lid;
            if (isShut) eye.place.z -= 0.06f * r;
            // A negative size turns the lashes upside down: at blink 1 it is -0.4.
            At(Side(Bone::LashL, right)).size.y = isShut ? -0.1f - 0.3f * lid : 1 - lid;
            At(Side(Bone::BrowL, right)).place.y += 0.07f * r * s.brows;
            Local& corner = At(Side(Bone::MouthL, right));
            corner.place += V(side * 0.05f, 0.05f, -0.01f) * r * s.smile;
        }
        // The open mouth comes out from behind the skin.
        Local& mouth = At(Bone::Mouth);
        mouth.size = V(0.55f + 0.45f * s.mouth, 0.25f + 0.75f * s.mouth, 1);
        mouth.place.z += MouthDepth * r * Ease(0.05f, 0.2f, s.mouth);
    }

    const Figure& m_Figure;
    const Stance& m_Stance;
    Locals m_Locals;
    std::array<float, BoneCount> m_Pushed{};
};

}  // namespace

// Stance has to stay nothing but floats, because its bytes are read as an array of them; a member
// of another type would be blended as if it were a float. Angles mix as plain numbers: halfway
// from a turn of 350 to one of 10 is 180.
Stance Mix(const Stance& from, const Stance& to, float share) {
    using Numbers = std::array<float, sizeof(Stance) / sizeof(float)>;
    auto numbers = std::bit_cast<Numbers>(from);
    const auto others = std::bit_cast<Numbers>(to);
    for (std::size_t i = 0; i < numbers.size(); ++i)
        numbers[i] = glm::mix(numbers[i], others[i], share);
    return std::bit_cast<Stance>(numbers);
}

Locals Bend(const Figure& figure, const Stance& stance) {
    return Bender(figure, stance).Result();
}

Pose World(const Locals& locals) {
    Pose pose;
    for (int i = 0; i < BoneCount; ++i) {
        const Local& local = locals[i];
        const glm::mat4 own = glm::translate(glm::mat4(1), local.place) *
                              glm::mat4_cast(local.turn) * glm::scale(glm::mat4(1), local.size);
        // Relies on parents having smaller numbers, so that their matrices are ready. The root is
        // its own parent and must not be multiplied with itself.
        pose[i] = i ? pose[static_cast<int>(Parent(static_cast<Bone>(i)))] * own : own;
    }
    return pose;
}

}  // namespace models
