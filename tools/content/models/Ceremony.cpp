/*
 * Poses two figures in one shared world and turns the poses into timed clips, which CoupleSets
 * gathers into named sets. Stances start from Lady or Gentleman and are changed on copies; then
 * Wrist and FacePalm fit the hands by measuring the stance as it is at that moment, so place,
 * turn, chest and sink have to be set before them. Moments of contact are built as a Pair, and
 * each person's clip takes its own half. Hands and lips therefore meet only while both clips keep
 * the same key times.
 */
#include <glm/gtc/matrix_transform.hpp>

#include "../FaceMap.h"
#include "Acting.h"
#include "Head.h"
#include "Shapes.h"
#include "Stances.h"

// Clips in which bride and groom act together. Both stand in the same world, so the clips
// themselves put them beside each other: she to the viewer's left, he to the right. At the altar
// they stand around the world's origin, the aisle comes towards it along z, and the cake waits at
// x 3.75 and z -3.79 of the level, which is -3.75 here.
namespace models {

using namespace stances;

namespace {

using Keys = std::vector<Clip::Key>;

// Works on a copy, so the shared constants can be passed in and stay as they are. A turn of 0
// faces the viewer along +z, 90 faces +x and -90 faces -x, in degrees; y is put back to 0.
Stance At(Stance stance, float x, float z, float turn) {
    stance.place = {x, 0, z};
    stance.turn = turn;
    return stance;
}

// Two equal keys, at 0 and at the end, keep the stance still for the whole length. Unless told
// otherwise there is one blink, at 1 second.
Clip Hold(const char* name, const Stance& stance, float length, std::vector<float> blinks = {1}) {
    return {.name = name, .keys = {{0, stance}, {length, stance}}, .blinks = std::move(blinks)};
}

// Brings a wrist to a place of the world.
void Wrist(Stance& s, Person person, bool right, const glm::vec3& place) {
    const Figure& figure = Figure::Of(person);
    // The shoulder is taken from the stance as it stands now. Moving, turning or sinking the
    // figure after this call carries the hand away from the place.
    const Pose pose = World(Bend(figure, s));
    const glm::vec3 shoulder(pose[static_cast<int>(Side(Bone::ArmL, right))][3]);
    const glm::mat3 chest(pose[static_cast<int>(Bone::Neck)]);
    const float arm = figure.Measures().upperArm + figure.Measures().forearm;
    // An arm is stored as a direction seen from the upper body, in arm lengths: 1 is a stretched
    // arm, and a place 0.3 m away with an arm of 0.6 m gives a length of 0.5. The transpose undoes
    // the rotation, because a rotation's transpose is its inverse.
    glm::vec3 way = glm::transpose(chest) * (place - shoulder) / arm;
    // Both arms count x outwards from the body, so the right one is mirrored. That is why the same
    // numbers can be given to left and right for a symmetric stance.
    if (right) way.x = -way.x;
    (right ? s.right : s.left) = way;
}

// Turns a hand about its arm until its palm faces a way of the world.
void FacePalm(Stance& s, Person person, bool right, const glm::vec3& way) {
    const Figure& figure = Figure::Of(person);
    const Bone hand = Side(Bone::HandL, right);
    glm::vec3& palm = right ? s.rightPalm : s.leftPalm;
    // Cleared first, so that the hand is measured without any twist and the new angle replaces the
    // old one instead of adding to it. It also wipes y and z, which callers have to set
    // afterwards.
    palm = {};
    const glm::mat3 turn(World(Bend(figure, s))[static_cast<int>(hand)]);
    const float side = right ? -1.0f : 1.0f;
    // The palm's normal at rest is square to both the arm and the z axis: for an arm held straight
    // out to either side it points down. The hand's rotation then carries arm and normal into the
    // world, so elbow and arm must be final before this.
    const glm::vec3 rest = glm::normalize(figure.Joint(hand) - figure.Joint(Parent(hand))),
                    along = turn * rest, now = turn * glm::cross(rest, glm::vec3(0, 0, side));
    // The signed angle about the arm from the present normal to the wanted one. The way needs
    // neither unit length nor a right angle to the arm: its length cancels in atan2, and its part
    // along the arm drops out of both products.
    palm.x =
        side * glm::degrees(std::atan2(glm::dot(glm::cross(now, way), along), glm::dot(now, way)));
}

// Where the lips are in the world.
glm::vec3 Lips(const Stance& s, Person person) {
    // Measured on the head's own shape, so that each figure's face counts, and then carried along
    // by the posed head bone.
    const Figure& figure = Figure::Of(person);
    const Build& b = figure.Measures();
    const Field head = [&](const glm::vec3& point) { return Head(figure, {}, point); };
    // Starts inside the head at the height of the mouth and goes forward to the surface. The
    // result is still in the figure's unposed coordinates.
    const glm::vec3 lips =
        Leave(head, {0, b.head + facemap::Mouth.y * b.headRadius, 0.3f * b.headRadius}, {0, 0, 1});
    // A bone's matrix has its origin at the joint, so the joint is subtracted before the point is
    // carried into the world.
    const glm::mat4 bone = World(Bend(figure, s))[static_cast<int>(Bone::Head)];
    return glm::vec3(bone * glm::vec4(lips - figure.Joint(Bone::Head), 1));
}

// Two stances that belong together in one world. The order matters, since pairs are filled by
// position: bride first, then groom.
struct Pair {
    Stance bride, groom;
};

// Hand in hand between them. Hers lies in his; where one reaches, the other's hand already is.
void JoinHands(Stance& bride, Stance& groom, bool hersIsRight, const glm::vec3& place) {
    // Half the distance between the wrists, which end up 0.124 m apart to leave room for the
    // hands. It is laid along the world's x and expects her on the side of -x.
    constexpr float Apart = 0.062f;
    // Facing each other, her left is opposite his right, so he gets the other side than she does.
    // Her wrist is 0.024 m higher than his, which lays her hand on top.
    Wrist(bride, Person::Bride, hersIsRight, place + glm::vec3(-Apart, 0.012f, 0));
    // One call touches a single arm of each, so a second call with the other side joins the second
    // pair of hands without disturbing the first.
    Wrist(groom, Person::Groom, !hersIsRight, place + glm::vec3(Apart, -0.012f, 0));
    (hersIsRight ? bride.rightElbow : bride.leftElbow) = {0.35f, -1, -0.3f};
    (hersIsRight ? groom.leftElbow : groom.rightElbow) = {0.35f, -1, -0.3f};
    (hersIsRight ? bride.rightPalm : bride.leftPalm) = {70, 0, 0};
    (hersIsRight ? groom.leftPalm : groom.rightPalm) = {-70, 0, 0};
    (hersIsRight ? bride.rightFist : bride.leftFist) = 18;
    (hersIsRight ? groom.leftFist : groom.rightFist) = 40;
}

// Lips on lips, both seen from the side. She stands on her toes, he bends his knees, and they meet
// in the middle, whatever their faces are like.
Pair Kissing() {
    // Only a first guess for the places: the loop below corrects them from the lips. The turns of
    // 90 and -90 put the two exactly face to face.
    Pair kiss{At(But(Lady,
                     [](Stance& s) {
                         s.hips = {};
                         s.chest = {3, 0, 0};
                         s.head = {-34, 0, -10};
                         s.leftHeel = s.rightHeel = 26;
                         // Sink is a share of the hip height, and a negative one lifts her, as the
                         // raised heels need.
                         s.sink = -0.055f;
                         s.blink = 1;
                         s.smile = 0.6f;
                     }),
                 -0.25f, 0, 90),
              At(But(Gentleman,
                     [](Stance& s) {
                         s.hips = {};
                         s.chest = {12, 0, 0};
                         s.head = {-14, 0, -10};
                         s.sink = 0.05f;
                         s.blink = 1;
                         s.smile = 0.6f;
                     }),
                 0.25f, 0, -90)};
    // Moving a figure shifts the lips by just as much, but bending the knees need not do so
    // exactly. Measuring again in each round takes away what is left of the error.
    for (int i = 0; i < 4; ++i) {
        const glm::vec3 hers = Lips(kiss.bride, Person::Bride),
                        his = Lips(kiss.groom, Person::Groom);
        constexpr float Touch = 0.004f;
        // Her lips go slightly past the middle and his slightly past it from the other side, to x
        // 0.004 and -0.004, so that they press together by 8 mm. Lips found at 0.03 move her by
        // -0.026.
        kiss.bride.place.x -= hers.x - Touch;
        kiss.groom.place.x -= his.x + Touch;
        // Depth and height are matched by him alone; she keeps hers, so the two corrections cannot
        // chase each other.
        kiss.groom.place.z += hers.z - his.z;
        // Metres become a share of his hip height. With hips at 0.9 m, lips that are 0.045 m too
        // high add 0.05 to the sink; lips that are too low take some away and raise him.
        kiss.groom.sink += (his.y - hers.y) / Figure::Of(Person::Groom).Measures().hip;
    }
    // The arms are still those of Lady and Gentleman. Embrace and TheKiss each place the hands
    // themselves, after the bodies have found their places.
    return kiss;
}

// ---- Title page and photo studio ----

constexpr float Beside = 0.27f;

// Turned a little towards him. The left arm is the inner one here, and Clasp gives it its final
// place.
const Stance BrideBeside = At(But(Lady,
                                  [](Stance& s) {
                                      s.left = {0.42f, -0.8f, 0.25f};
                                      s.leftFist = 40;
                                      s.head = {0, 6, -9};
                                      s.smile = 0.7f;
                                  }),
                              -Beside, 0, 14);
// He stands 3 cm further back and turns towards her. His right arm is the inner one, while the
// left rests on his hip.
const Stance GroomBeside = At(But(Gentleman,
                                  [](Stance& s) {
                                      s.right = {0.42f, -0.85f, 0.25f};
                                      s.rightFist = 40;
                                      HandOnHip(s, false);
                                      s.head = {4, -8, 8};
                                      s.smile = 0.8f;
                                  }),
                              Beside, -0.03f, -12);
// Hand in hand before a camera: his lies behind hers, and his fingers close around it.
void Clasp(Pair& both, const glm::vec3& place) {
    // Her wrist is nearer to the viewer by 0.028 m, which keeps his hand behind hers. Both must
    // already stand where they belong, because Wrist measures from their shoulders.
    Wrist(both.bride, Person::Bride, false, place + glm::vec3(-0.014f, 0.008f, 0.012f));
    Wrist(both.groom, Person::Groom, true, place + glm::vec3(0.02f, 0.01f, -0.016f));
    both.bride.leftElbow = {0.3f, -0.2f, -1};
    both.groom.rightElbow = {0.3f, -0.2f, -1};
    both.bride.leftPalm = {-70, 0, 0};
    both.groom.rightPalm = {75, 0, 0};
    both.bride.leftFist = 34;
    both.groom.rightFist = 62;
}
const Pair& HandInHand() {
    // Built at the first call and then shared. Both people's clips read this one pair, so their
    // hands agree; whoever wants a variant has to copy it.
    static const Pair pair = [] {
        Pair both{BrideBeside, GroomBeside};
        Clasp(both, {-0.005f, 0.935f, 0.075f});
        return both;
    }();
    return pair;
}

// His hands lie on her waist, hers on his arms.
const Pair& Embrace() {
    static const Pair pair = [] {
        Pair kiss = Kissing();
        // Elbows are set before the hands, since FacePalm measures the bent arm.
        for (Stance* one : {&kiss.bride, &kiss.groom}) {
            one->leftElbow = one->rightElbow = {0.6f, -1, 0};
            one->leftFist = one->rightFist = 14;
        }
        // The nearer hands come from her right and from his left.
        for (const float near : {-1.0f, 1.0f}) {
            // Near is the side along z: at 1, towards the viewer, it is her right and his left; at
            // -1 it is her left and his right.
            const bool hers = near > 0, his = !hers;
            // The goal is taken from the other's place, because Kissing has shifted both by
            // amounts that depend on their faces.
            Wrist(kiss.bride, Person::Bride, hers,
                  kiss.groom.place + glm::vec3(-0.1f, 1.2f, near * 0.225f));
            Wrist(kiss.groom, Person::Groom, his,
                  kiss.bride.place + glm::vec3(0.08f, 1.07f, near * 0.125f));
            // Each palm looks inwards along z, onto the body between the two hands. This follows
            // Wrist, as a new arm direction would change what the twist is measured against.
            FacePalm(kiss.bride, Person::Bride, hers, {0, 0, -near});
            FacePalm(kiss.groom, Person::Groom, his, {0, 0, -near});
        }
        return kiss;
    }();
    return pair;
}

// On the way there they still hold hands.
const Pair& Nearing() {
    static const Pair pair = [] {
        // Each stance is mixed for itself, so nothing keeps the two hands together on the way.
        // Clasp joins them again in the mixed places.
        Pair near{Mix(HandInHand().bride, Embrace().bride, 0.55f),
                  Mix(HandInHand().groom, Embrace().groom, 0.55f)};
        Clasp(near, {0, 0.96f, 0.1f});
        // The kiss has closed eyes, and the mix would leave them partly shut.
        near.bride.blink = near.groom.blink = 0;
        return near;
    }();
    return pair;
}

// Photo picks the first and the last of these clips by index, so their order must not change
// without it.
std::vector<Clip> Cover(bool groom) {
    const auto of = [groom](const Pair& pair) { return groom ? pair.groom : pair.bride; };
    const Stance rest = of(HandInHand()), near = of(Nearing()), kiss = of(Embrace());
    // Three times the turn of the head: hers goes from 6 to 18 degrees and his from -8 to -24,
    // which is further towards each other in both cases.
    const Stance look = But(rest, [](Stance& s) {
        s.head.y *= 3;
        s.smile = 1;
    });
    // The head tips over to the other shoulder, so that a touch shows even though the feet and
    // hands stay where they are.
    const Stance happy = But(rest, [](Stance& s) {
        s.head.z = -s.head.z;
        Laugh(s);
    });
    return {{.name = "cover_standby",
             .keys = From(rest, {{1.1f, look}, {2, look}}, 3.2f),
             .blinks = {0.7f, 2.4f}},
            {.name = "cover_kiss",
             .keys = From(rest, {{0.9f, near}, {1.5f, kiss}, {2.4f, kiss}, {3, near}}, 3.9f)},
            {.name = "touch", .keys = From(rest, {{0.35f, happy}, {1.2f, happy}}, 1.8f)}};
}

// Nobody blinks here: the player takes pictures at any moment, and keeps them.
std::vector<Clip> Photo(bool groom) {
    // Side is the outward direction along x, +1 for him and -1 for her. Multiplying by it mirrors
    // places, turns and tilts, so one piece of code serves both.
    const Stance rest = groom ? HandInHand().groom : HandInHand().bride;
    const float side = groom ? 1.0f : -1.0f;
    // Back to back with folded arms. He stands behind her, beside her skirt.
    const Stance back = But(rest, [&](Stance& s) {
        // The 0.3 m between them in depth lets him come close in x without standing in her skirt.
        s.place = groom ? glm::vec3(0.23f, 0, -0.3f) : glm::vec3(-0.19f, 0, 0);
        s.turn = side * 62;
        // The arms differ a little in height and reach, so that one forearm lies before the other
        // instead of passing through it.
        s.left = {-0.42f, -0.36f, 0.5f};
        s.right = {-0.36f, -0.42f, 0.56f};
        s.leftElbow = s.rightElbow = {1, -0.5f, 0};
        // The head turns back against the body: 62 degrees one way and 42 the other leave the face
        // only about 20 from the viewer.
        s.head = {0, -side * 42, side * 5};
        s.smile = 1;
    });
    // Their inner hands lie on each other, raised between them.
    const Person person = groom ? Person::Groom : Person::Bride;
    // Place, turn and elbow come first, Wrist and FacePalm last, because these two measure
    // everything set before them.
    const Stance palms = But(rest, [&](Stance& s) {
        s.place = {side * 0.27f, 0, 0};
        s.turn = side * -16;
        (groom ? s.rightElbow : s.leftElbow) = {0.5f, -1, 0};
        (groom ? s.rightFist : s.leftFist) = 4;
        // The outer hand: his left, her right. The flag means the right hand, and is therefore the
        // opposite of the one given to Wrist below.
        HandOnHip(s, !groom);
        s.head = {0, 0, side * 8};
        Laugh(s);
        // The two wrists stay 0.04 m apart, each on its own side of the middle, and the palms look
        // at each other across it.
        Wrist(s, person, groom, {side * 0.02f, 1.2f, 0.2f});
        FacePalm(s, person, groom, {-side, 0, 0});
    });
    // He kneels and offers his hand, she can't believe it.
    const Stance kneel = groom ? But(rest,
                                     [](Stance& s) {
                                         s.place = {0.43f, 0, 0.05f};
                                         s.turn = -55;
                                         // This deep a sink needs the feet apart: the left goes
                                         // forward and the right far back with its heel up, which
                                         // brings that knee to the ground.
                                         s.sink = 0.42f;
                                         s.leftFoot = {0.06f, 0, 0.3f};
                                         s.rightFoot = {0.06f, 0.02f, -0.42f};
                                         s.rightHeel = 60;
                                         s.left = {0.05f, 0.1f, 0.85f};
                                         s.leftElbow = {0.4f, -1, 0};
                                         s.leftPalm = {-80, 0, 0};
                                         s.leftFist = 8;
                                         // On his heart.
                                         s.right = {-0.3f, -0.26f, 0.42f};
                                         s.rightElbow = {0.9f, -0.6f, 0};
                                         s.rightPalm = {};
                                         s.rightFist = 10;
                                         s.head = {-16, 10, 0};
                                         s.smile = 1;
                                     })
                               : But(rest, [](Stance& s) {
                                     s.place = {-0.23f, 0, 0};
                                     s.turn = 40;
                                     HandsTogether(s);
                                     s.leftPalm = s.rightPalm = {};
                                     s.head = {6, 0, 6};
                                     s.shoulders = 6;
                                     Laugh(s);
                                 });
    // One timing for all poses: reached at 0.5, held until 5.1, over at 5.6. A picture taken
    // anywhere in those 4.6 seconds shows the same stance.
    const auto pose = [&](const char* name, const Stance& stance) {
        return Clip{.name = name, .keys = From(rest, {{0.5f, stance}, {5.1f, stance}}, 5.6f)};
    };
    std::vector<Clip> clips = Cover(groom);
    // Only the keys of the cover's standby are taken, because its blink times would break the rule
    // above. The touch clip is passed on whole.
    return {{.name = "photo_standby", .keys = clips[0].keys},
            clips[2],
            pose("photo_camera01", back),
            pose("photo_camera02", palms),
            pose("photo_camera03", kneel)};
}

// ---- Ceremony ----

// So far apart that whoever marries them is seen between their faces.
constexpr float Altar = 0.375f;

// Turned 72 degrees instead of 90, which opens her face to the viewer by 18. With him mirrored at
// the other side, they stand 0.75 m apart.
const Stance BrideAltar = At(But(Lady,
                                 [](Stance& s) {
                                     s.smile = 0.8f;
                                     s.head = {-5, 0, 4};
                                 }),
                             -Altar, 0, 72);
const Stance GroomAltar = At(But(Gentleman,
                                 [](Stance& s) {
                                     s.smile = 0.8f;
                                     s.head = {6, 0, 4};
                                 }),
                             Altar, 0, -72);

// During the vows she still has her flowers in the other hand.
const Pair& TheVows() {
    static const Pair pair = [] {
        Pair vows{BrideAltar, GroomAltar};
        // Joins her left and his right, the hands away from the viewer. Her right arm is not
        // touched and stays as Lady holds it.
        JoinHands(vows.bride, vows.groom, false, {0, 1.06f, 0.02f});
        vows.groom.head.x = 12;
        return vows;
    }();
    return pair;
}
const Pair& BothHands() {
    static const Pair pair = [] {
        Pair both = TheVows();
        // Joins the far hands anew rather than keeping those of the vows: with a second pair in
        // front, the two need 0.18 m between them in depth.
        JoinHands(both.bride, both.groom, false, {0, 1.04f, -0.08f});
        JoinHands(both.bride, both.groom, true, {0, 1.04f, 0.1f});
        return both;
    }();
    return pair;
}

// He gives her the ring. A child sees two hands and what they do: hers held out with its back to
// the viewer, and in his the ring, between thumb and first finger. The other two hang beside them.
constexpr glm::vec3 RingPlace(0, 1.08f, 0.03f);
// Away is counted from where the ring sits on her finger, not from where his hand was before.
// Calls therefore never add up, and zero means that the ring is in place.
void BringRing(Stance& groom, const glm::vec3& away) {
    // The wrist stays 0.1 m to his side of the ring, which leaves the length of the hand for the
    // fingers to reach it.
    Wrist(groom, Person::Groom, false, RingPlace + glm::vec3(0.1f, -0.04f, 0.01f) + away);
    FacePalm(groom, Person::Groom, false, {0, 1, -0.2f});
    // Set after FacePalm, which clears all three angles of the palm.
    groom.leftPalm.y = 20;
    groom.leftPalm.z = -10;
}
const Pair& TheRing() {
    static const Pair pair = [] {
        // Nearly face to face, at 84 degrees, unlike at the vows; the places are given anew, the
        // rest of the altar stances is kept.
        Pair ring{At(BrideAltar, -0.38f, 0, 84), At(GroomAltar, 0.36f, 0, -84)};
        Wrist(ring.bride, Person::Bride, false, RingPlace + glm::vec3(-0.075f, 0.01f, 0));
        ring.bride.leftElbow = {0.2f, -1, -0.1f};
        ring.bride.leftFist = 3;
        // The palm looks down and away from the viewer, which turns the back of the hand up and
        // towards them.
        FacePalm(ring.bride, Person::Bride, false, {0, -0.66f, -0.75f});
        ring.bride.head = {10, 0, 0};
        ring.bride.right = {0.3f, -0.9f, 0.12f};
        ring.bride.rightElbow = {0.6f, -0.2f, -0.8f};
        ring.bride.rightFist = 15;
        ring.groom.right = {0, -0.98f, -0.08f};
        ring.groom.leftElbow = {0.6f, -1, 0};
        ring.groom.leftFist = 45;
        ring.groom.head = {20, 0, 0};
        // Comes last, as it measures the arm with the elbow set above.
        BringRing(ring.groom, {});
        return ring;
    }();
    return pair;
}
// Before that he holds out the open box, which stands on both his palms.
const Stance& TheBox() {
    // Starts from the ring's stance, so he need not move his feet between the box and the ring.
    static const Stance box = But(TheRing().groom, [](Stance& s) {
        for (const bool right : {false, true})
            Wrist(s, Person::Groom, right, {0.115f, 1, right ? -0.03f : 0.05f});
        s.leftElbow = s.rightElbow = {0.5f, -1, -0.2f};
        // Replaces the whole palm, including the y and z that BringRing left in the left one.
        s.leftPalm = s.rightPalm = {-80, 0, 0};
        s.leftFist = s.rightFist = 12;
        s.smile = 1;
    });
    return box;
}

const Pair& TheKiss() {
    static const Pair pair = [] {
        // The same kiss as on the cover, but with hands joined low instead of an embrace. They are
        // joined after Kissing has moved the bodies, or they would miss each other.
        Pair kiss = Kissing();
        JoinHands(kiss.bride, kiss.groom, false, {0, 0.92f, -0.08f});
        JoinHands(kiss.bride, kiss.groom, true, {0, 0.92f, 0.1f});
        return kiss;
    }();
    return pair;
}

// Both at the same moments.
Clip KissClip(const Stance& before, const Stance& kiss) {
    // The kiss itself lasts from 1.5 to 3.7. On the way in they pass through 0.55 of the movement,
    // on the way out through 0.35, and they end where they began, with a full smile.
    return {.name = "kiss",
            .keys = {{0, before},
                     {0.9f, Mix(before, kiss, 0.55f)},
                     {1.5f, kiss},
                     {3.7f, kiss},
                     {4.4f, Mix(before, kiss, 0.35f)},
                     {5.2f, But(before, [](Stance& s) { s.smile = 1; })}}};
}

std::vector<Clip> BrideCeremony() {
    // Her flowers before her, in both hands.
    const Stance aisle = But(Lady, [](Stance& s) {
        HandsTogether(s, -0.55f);
        // Puts back the grip that Lady has on her flowers, whatever HandsTogether made of that
        // hand.
        s.rightFist = Lady.rightFist;
        s.smile = 0.8f;
    });
    // Far down the aisle and facing the altar, with her back to +z.
    const Stance waiting = At(aisle, 0, 9.2f, 180);
    // References into pairs that live as long as the program. The changes below are made on
    // copies.
    const Stance &vows = TheVows().bride, &hand = TheRing().bride, &kiss = TheKiss().bride,
                 &both = BothHands().bride;
    // A hand on her heart; at her cheek it would hide a face that is seen from the side.
    const Stance moved = But(hand, [](Stance& s) {
        s.right = {-0.24f, -0.22f, 0.42f};
        s.rightElbow = {0.9f, -0.6f, 0};
        s.rightFist = 8;
        Laugh(s, 0.7f);
    });
    const Stance waits = But(hand, [](Stance& s) {
        // Out of the picture, which is that of the box.
        s.place.x -= 0.1f;
        // The left arm can take the right one's values as they are, because both count x outwards.
        // The twist that showed her hand for the ring is cleared with it.
        s.left = s.right;
        s.leftElbow = s.rightElbow;
        s.leftPalm = {};
    });
    // Walks 4.5 m up the aisle and ends at the very place where the arriving stance starts, so the
    // next clip follows without a jump.
    Clip walk{.name = "wedding_camera04",
              .keys = Steps(aisle, 4.6f, 5, 0.24f, {0, 0, 5.4f}, {-0.1f, 0, 0.9f}),
              .even = true,
              .breath = 0};
    for (Clip::Key& key : walk.keys) {
        key.stance.turn = 180;
        // The arms go back to the still stance in every key, or the flowers would swing with the
        // steps.
        key.stance.left = aisle.left;
        key.stance.right = aisle.right;
        // Low steps, or her knees would come through a narrow gown.
        key.stance.leftFoot.y *= 0.35f;
        key.stance.rightFoot.y *= 0.35f;
    }
    const Stance arriving = But(aisle, [](Stance& s) {
        s.place = {-0.1f, 0, 0.9f};
        s.turn = 180;
    });
    // Times shared with his clips have to stay equal: hands join at 1.6 in wedding_camera05, and
    // in the ring clip she keeps still until 3.2, well after his hand has brought the ring at 1.9.
    return {Hold("com_standby", Lady, 3),
            {.name = "wedding_camera02",
             .keys = From(waiting,
                          {{1, But(waiting,
                                   [](Stance& s) {
                                       s.head = {4, 0, 6};
                                       s.shoulders = 6;
                                       Laugh(s, 0.6f);
                                   })}},
                          4),
             .blinks = {0.5f, 2.6f}},
            walk,
            {.name = "wedding_camera05",
             .keys = {{0, arriving}, {1, BrideAltar}, {1.6f, vows}, {4, vows}},
             .blinks = {1.2f, 3}},
            {.name = "taojiezhi",
             .keys = From(waits,
                          {{1.4f, But(waits,
                                      [](Stance& s) {
                                          s.shoulders = 7;
                                          Laugh(s, 0.7f);
                                      })}},
                          4.2f),
             .blinks = {0.7f, 3.8f}},
            {.name = "wedding_camera014_01daijiezhi",
             .keys = {{0, hand}, {3.2f, hand}, {3.8f, moved}, {4.6f, moved}},
             .blinks = {1.4f}},
            KissClip(both, kiss)};
}

std::vector<Clip> GroomCeremony() {
    const Stance waiting = At(But(Gentleman,
                                  [](Stance& s) {
                                      // The same numbers for both arms, inwards and back, bring
                                      // the hands together behind him.
                                      s.left = s.right = {-0.12f, -0.82f, -0.34f};
                                      s.leftElbow = s.rightElbow = {0.9f, -0.1f, -0.5f};
                                  }),
                              0.36f, 0, 0);
    const Stance &vows = TheVows().groom, &ring = TheRing().groom, &box = TheBox(),
                 &kiss = TheKiss().groom, &both = BothHands().groom;
    // The left hand is closed near the chest. Feet and body are those of the box, so only the arms
    // move when it comes out.
    const Stance pocket = But(box, [](Stance& s) {
        s.left = {-0.15f, -0.3f, 0.3f};
        s.leftElbow = {1, -0.3f, -0.3f};
        s.right = {-0.1f, -0.6f, 0.4f};
        s.leftFist = 60;
    });
    // BringRing sets the arm and palm of the ring's stance afresh; here the hand ends 5 cm towards
    // her and a little lower, under her hand.
    const Stance held = But(ring, [](Stance& s) {
        BringRing(s, {-0.05f, -0.035f, 0});
        s.leftFist = 25;
        s.head.x = 5;
        s.smile = 1;
    });
    // Clips that follow one another meet in the same stance: the first taojiezhi clip ends with
    // the box held out, and the second begins and ends so.
    return {
        {.name = "wedding_camera01",
         .keys = From(waiting,
                      {{0.8f, But(waiting,
                                  [](Stance& s) {
                                      s.head = {-3, -10, 0};
                                      s.chest.x = -4;
                                      s.smile = 0.9f;
                                  })},
                       {2.4f, But(waiting,
                                  [](Stance& s) {
                                      s.head = {0, 8, 4};
                                      s.smile = 0.7f;
                                  })}},
                      4),
         .blinks = {0.4f, 2}},
        {.name = "wedding_camera05",
         .keys = {{0, waiting}, {1, GroomAltar}, {1.6f, vows}, {4, vows}},
         .blinks = {1.5f, 3.4f}},
        // His hands are there when the box is, not empty long before.
        {.name = "taojiezhi_001", .keys = {{0, pocket}, {0.9f, pocket}, {1.65f, box}, {1.8f, box}}},
        {.name = "taojiezhi_002",
         .keys = {{0, box}, {1, But(box, [](Stance& s) { Laugh(s, 0.7f); })}, {2.4f, box}},
         .blinks = {1.4f}},
        // The ring goes with his hand; see Eating and RingGiven.
        {.name = "wedding_camera014_01daijiezhi",
         .keys = {{0, But(ring,
                          [](Stance& s) {
                              // The ring starts 6 cm to his side of the finger and 3.5 cm low. It
                              // is at 5 cm after half a second and then takes 1.4 seconds for the
                              // rest, slow enough to be seen.
                              BringRing(s, {0.06f, -0.035f, 0});
                          })},
                  {0.5f, But(ring,
                             [](Stance& s) {
                                 BringRing(s, {0.05f, -0.03f, 0});
                             })},
                  {1.9f, ring},
                  {2.4f, But(ring,
                             [](Stance& s) {
                                 BringRing(s, {0, -0.012f, 0});
                             })},
                  // Then her hand lies in his.
                  {3, But(ring,
                          [](Stance& s) {
                              // The fingers open from 45 to 20 as the hand sinks below hers.
                              BringRing(s, {0.02f, -0.05f, 0});
                              s.leftFist = 20;
                          })},
                  {3.8f, held},
                  {4.6f, held}},
         .blinks = {2.6f}},
        KissClip(both, kiss)};
}

// They swing to and fro, a little open to the viewer, so that both their faces show. In the middle
// she turns about herself, and he looks on.
constexpr float DanceLength = 9;
// Works out both stances for one moment, from the time alone. His and her clips are built
// separately, and agree because the same time gives the same pair.
Pair Dancing(float time) {
    constexpr float Apart = 0.27f, Open = 45;
    // One beat takes 1.125 seconds, so the 9 seconds hold eight of them. The slower waves at a
    // half and a quarter of that speed also come out whole, and the dance can begin again without
    // a jump.
    const float beat = 6.2831853f * time / 1.125f, swing = 20 * std::sin(beat / 4);
    const glm::mat3 floor(glm::rotate(glm::mat4(1), glm::radians(swing), {0, 1, 0}));
    // She turns from 3.5 to 5.5. The hands let go from 3.1 on and are back by 5.9, so the arms
    // open before the turn and close around its end.
    const float spin = Ease(3.5f, 5.5f, time),
                alone = Ease(3.1f, 3.7f, time) * (1 - Ease(5.2f, 5.9f, time));
    Pair pair{Lady, Gentleman};
    for (Stance* s : {&pair.bride, &pair.groom}) {
        const float side = s == &pair.groom ? 1.0f : -1.0f;
        // Apart grows from 0.27 to 0.34 m while they have let go, which gives her room to turn.
        // The swing moves both around the same middle.
        s->place = floor * glm::vec3(side * (Apart + 0.07f * alone), 0, 0);
        s->turn = side * (Open - 90) + swing;
        // Between 0.002 and 0.022, so the knees never stretch further than straight.
        s->sink = 0.012f + 0.01f * std::cos(beat);
        s->hips.z = 3 * std::sin(beat / 2);
        // One foot lifts in each half of the wave, and the other stays down because max cuts off
        // the negative half.
        s->leftFoot = {0, 0.05f * std::max(std::sin(beat / 2), 0.0f), 0.05f * std::sin(beat / 2)};
        s->rightFoot = {0, 0.05f * std::max(-std::sin(beat / 2), 0.0f),
                        -0.05f * std::sin(beat / 2)};
        s->head = {side * 5, side * 6, 6 * std::sin(beat / 4)};
        s->smile = 1;
    }
    // One pair of hands is held out to the viewer's side, the others lie on her waist and his arm.
    Pair held = pair;
    // Held has the hands joined, while pair goes on to become the stance with free arms. The
    // places turn with the floor, as the bodies do.
    JoinHands(held.bride, held.groom, true, floor * glm::vec3(0, 1.13f, 0.2f));
    Wrist(held.groom, Person::Groom, true, floor * glm::vec3(-0.14f, 1.03f, -0.13f));
    Wrist(held.bride, Person::Bride, false, floor * glm::vec3(0.15f, 1.2f, -0.14f));
    held.groom.rightElbow = held.bride.leftElbow = {0.9f, -0.4f, 0};
    // From here on pair is the moment alone: her arms spread out, his before him as he watches.
    pair.bride.left = pair.bride.right = {0.8f, -0.15f, 0.25f};
    pair.bride.leftElbow = pair.bride.rightElbow = {0.3f, -1, -0.3f};
    pair.bride.head = {-6, 0, 0};
    pair.groom.left = {0.35f, -0.1f, 0.75f};
    pair.groom.right = {0.25f, -0.45f, 0.6f};
    pair.groom.leftElbow = pair.groom.rightElbow = {0.6f, -1, 0};
    pair.groom.leftPalm = {60, 0, 0};
    pair.groom.mouth = 0.5f;
    // Place, turn and steps are equal in both versions, so only arms, heads and faces are blended.
    pair = {Mix(held.bride, pair.bride, alone), Mix(held.groom, pair.groom, alone)};
    // Added last, because the joined hands were measured on her facing him. It stays at -360 after
    // the turn, the same direction as before, so she does not unwind within the clip.
    pair.bride.turn -= 360 * spin;
    return pair;
}

std::vector<Clip> Party(bool groom) {
    const Stance rest = groom ? Gentleman : Lady;
    const float side = groom ? 1.0f : -1.0f;
    // Behind the cake, looking over it at the viewer.
    const float aside = groom ? -3.5f : -4.07f;
    // Both face -x, towards the cake, and stand about 0.28 m to either side of its middle along z.
    const Stance there = At(rest, -3.02f, aside, -90);
    // On the way there they come towards the lens, side by side.
    constexpr float Turn = -58;
    const glm::mat3 way(glm::rotate(glm::mat4(1), glm::radians(Turn), {0, 1, 0}));
    // The distance between them is turned along with their way, which keeps them level with each
    // other as they walk. They start 1.3 m behind the place where they arrive.
    const glm::vec3 arrives = glm::vec3(-2.88f, 0, -4.33f) + way * glm::vec3(side * 0.28f, 0, 0);
    Clip go{.name = "wedding_gotocake",
            .keys = Steps(rest, 2.6f, 3, 0.22f, arrives - way * glm::vec3(0, 0, 1.3f), arrives),
            .even = true,
            .breath = 0};
    // The stance walks facing along z by itself, so each key has to be turned to the way.
    for (Clip::Key& key : go.keys) key.stance.turn = Turn;
    // The inner hands hold one knife.
    const Stance knife = But(there, [&](Stance& s) {
        (groom ? s.right : s.left) = {-0.3f, groom ? -0.5f : -0.3f, 0.72f};
        (groom ? s.rightFist : s.leftFist) = 70;
        // The inner arm is his right and her left, at different heights in arm lengths because
        // their shoulders and arms differ.
        s.chest.x = 8;
        s.head = {16, side * -8, 0};
        s.smile = 0.8f;
    });
    // Both arms go down by the same share of an arm, his from -0.5 to -0.72 and hers from -0.3 to
    // -0.52, while the chest leans after them.
    const Stance cut = But(knife, [&](Stance& s) {
        (groom ? s.right : s.left).y -= 0.22f;
        s.chest.x = 13;
    });
    // A plate in the inner hand, a bite in the other.
    const Stance plate = But(there, [&](Stance& s) {
        // Turns them 14 degrees towards each other, from -90 to -104 for him and to -76 for her,
        // and the next line moves them 5 cm apart to make room for the plates.
        s.turn += side * -14;
        s.place.z += side * 0.05f;
        (groom ? s.right : s.left) = {-0.12f, -0.5f, 0.62f};
        (groom ? s.rightPalm : s.leftPalm) = {-80, 0, 0};
        (groom ? s.rightFist : s.leftFist) = 0;
        (groom ? s.left : s.right) = {0.02f, -0.28f, 0.6f};
        (groom ? s.leftFist : s.rightFist) = 50;
        s.head = {0, side * -12, 0};
        s.smile = 0.8f;
    });
    // The tip of the slice comes to the lips from the side, so that it hides no face.
    const Stance bite = But(plate, [&](Stance& s) {
        s.head = {6, side * -12, side * -4};
        s.mouth = 0.9f;
        const Person person = groom ? Person::Groom : Person::Bride;
        // The head is tilted first, as the lips move with it. The wrist stays in front, below and
        // to the outer side of them by about the length of a hand with a slice; the outer hand is
        // his left and her right.
        Wrist(s, person, !groom, Lips(s, person) + glm::vec3(-0.05f, -0.095f, side * 0.075f));
        (groom ? s.leftElbow : s.rightElbow) = {0.9f, -0.8f, 0};
    });
    // Takes the hand away from the mouth before it closes; the tilt of the head stays, so a second
    // bite can follow.
    const Stance eat = But(bite, [&](Stance& s) {
        (groom ? s.left : s.right) = {0.1f, -0.2f, 0.62f};
        s.mouth = 0;
        s.smile = 1;
    });

    Clip dance{.name = "wedding_dance", .even = true, .breath = 0};
    // From here on Steps is this number and hides the function of that name used above.
    constexpr int Steps = 72;
    // Including the last index gives 73 keys, one each 0.125 seconds from 0 to exactly 9. That is
    // close enough for her turn, which goes about 22 degrees from key to key on average.
    for (int i = 0; i <= Steps; ++i) {
        const float time = DanceLength * static_cast<float>(i) / Steps;
        const Pair pair = Dancing(time);
        dance.keys.push_back({time, groom ? pair.groom : pair.bride});
    }

    // Cheek to cheek, with both their faces to the viewer; the outer arms close around the other.
    const Stance near = groom ? At(GroomAltar, 0.3f, 0, -60) : At(BrideAltar, -0.3f, 0, 60);
    const Stance hug = But(near, [&](Stance& s) {
        // She is 6 cm nearer to the viewer than he is, so the two bodies can overlap in x without
        // both being in one place.
        s.place = {side * 0.23f, 0, groom ? -0.03f : 0.03f};
        s.turn = side * -42;
        (groom ? s.left : s.right) = {-0.5f, groom ? -0.35f : -0.05f, groom ? 0.74f : 0.66f};
        (groom ? s.right : s.left) = {0.1f, -0.3f, 0.3f};
        s.leftElbow = s.rightElbow = {0.8f, -0.8f, 0};
        s.leftFist = s.rightFist = 20;
        s.chest = {4, 0, 0};
        // The heads turn against the bodies: his 16 against -42 leaves about -26, and hers is the
        // mirror of it, which brings both faces to the front.
        s.head = {groom ? 6.0f : -4.0f, side * 16, side * 9};
        s.smile = 1;
    });
    // The knife keys at 0.4 and 2.4 belong to the pause described below, so moving them would stop
    // the clip in the middle of a movement.
    return {Hold("com_standby", rest, 3),
            go,
            {.name = "wedding_cutthecake",
             // It stands still at 0.4 and 2.4 until the player cuts.
             .keys = {{0, there},
                      {0.4f, knife},
                      {1.1f, cut},
                      {1.6f, cut},
                      {2.4f, knife},
                      {3.1f, cut},
                      {4, cut}},
             .blinks = {1.2f}},
            {.name = "wedding_eatcake",
             .keys = {{0, plate},
                      {0.8f, bite},
                      {1.2f, bite},
                      {1.7f, eat},
                      {2.6f, eat},
                      {3.2f, bite},
                      {3.5f, bite},
                      {4, eat},
                      {4.8f, But(plate, [](Stance& s) { Laugh(s); })},
                      {5.4f, plate}}},
            dance,
            {.name = "yongbao", .keys = {{0, near}, {1.2f, hug}, {5.2f, hug}}}};
}

std::vector<Clip> Officiant() {
    // Stands 0.85 m behind the line of the couple and faces the viewer, in the gap that Altar
    // leaves.
    const Stance ready = At(But(Gentleman,
                                [](Stance& s) {
                                    HandsTogether(s, -0.5f, 0.27f);
                                    s.head = {10, 0, 0};
                                }),
                            0, -0.85f, 0);
    // One set of numbers for both arms opens them evenly to either side.
    const Stance bless = But(ready, [](Stance& s) {
        s.left = s.right = {0.3f, -0.25f, 0.62f};
        s.leftElbow = s.rightElbow = {0.7f, -1, 0};
        s.leftPalm = s.rightPalm = {-80, 0, 0};
        s.leftFist = s.rightFist = 8;
        s.head = {0, 0, 0};
        Laugh(s, 0.7f);
    });
    // A positive turn of the head looks to the groom's side, a negative one to the bride's. He
    // speaks to each of them in turn and blesses them at 4.2, after their hands have joined at
    // 1.6.
    return {{.name = "wedding_camera05",
             .keys = From(ready,
                          {{1.6f, But(ready,
                                      [](Stance& s) {
                                          s.head = {4, 16, 0};
                                          s.mouth = 0.4f;
                                      })},
                           {3, But(ready,
                                   [](Stance& s) {
                                       s.head = {4, -16, 0};
                                       s.mouth = 0.4f;
                                   })},
                           {4.2f, bless}},
                          6),
             .blinks = {1, 3.7f}},
            {.name = "taojiezhi",
             .keys = From(ready,
                          {{1.5f, But(ready,
                                      [](Stance& s) {
                                          s.head = {8, -14, 0};
                                          s.smile = 0.9f;
                                      })},
                           {3.2f, bless}},
                          5),
             .blinks = {2.4f}}};
}

}  // namespace

// The same builder is called once for each of the two, so timings cannot drift apart in covers,
// photos and the party. Only the ceremony has separate builders, whose shared times must be kept
// equal by hand. The officiant is posed on the groom's figure, as his stances come from Gentleman.
std::vector<ClipSet> CoupleSets() {
    return {{"bride_cover_animator", Person::Bride, Cover(false)},
            {"groom_cover_animator", Person::Groom, Cover(true)},
            {"photo_bride_animator", Person::Bride, Photo(false)},
            {"photo_groom_animator", Person::Groom, Photo(true)},
            {"wedding_bride_001_animator", Person::Bride, BrideCeremony()},
            {"wedding_groom_001_animator", Person::Groom, GroomCeremony()},
            {"wedding_bride_002_animator", Person::Bride, Party(false)},
            {"wedding_groom_002_animator", Person::Groom, Party(true)},
            {"wedding_mushi_animator", Person::Groom, Officiant()}};
}

}  // namespace models
