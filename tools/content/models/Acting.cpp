/*
 * Describes the gestures of bride, groom, girl and guests as data. Stances are derived from a few
 * base stances with But, keys place them in time, and clips join keys with blinks and flags. A
 * typical gesture goes from a rest stance through held ones and back, with From adding the rest at
 * both ends, so that clips can follow each other without a jump. ClipSets gathers the clips under
 * the names of animators, together with the person whose body they move.
 */
#include "Acting.h"

#include "Stances.h"

namespace models {

using namespace stances;

namespace {

using Keys = std::vector<Clip::Key>;

// What a lambda doesn't set stays as in the stance it starts from. In the hand helpers false is
// the left hand and true the right; x counts outwards on both sides, so equal numbers give
// mirrored arms.
const Stance Wave = But(Lady, [](Stance& s) {
    HandUp(s, false, 0.4f);
    s.chest = {-2, -3, -3};
    s.head = {0, 0, -6};
    Laugh(s);
});
// Differs from Wave in the hand's reach alone, so going back and forth between the two moves the
// hand while body and face keep still.
const Stance WaveOut = But(Wave, [](Stance& s) { HandUp(s, false, 0.72f); });
const Stance Happy = But(Lady, [](Stance& s) {
    HandsTogether(s);
    s.head = {-4, 0, 8};
    s.shoulders = 7;
    s.sink = 0.02f;
    Laugh(s);
});
// The left foot goes back by 0.28 and, with its negative x, across the middle, on a raised heel,
// while the body sinks by 0.1 and the eyes shut.
const Stance Curtsy = But(Lady, [](Stance& s) {
    HoldSkirt(s);
    s.sink = 0.1f;
    s.leftFoot = {-0.1f, 0.02f, -0.28f};
    s.leftHeel = 35;
    s.chest = {8, 0, 0};
    s.head = {10, 0, 6};
    s.smile = 0.8f;
    s.blink = 1;
});
const Stance Proud = But(Lady, [](Stance& s) {
    HandOnHip(s, false);
    HandOnHip(s, true);
    s.hips = {0, -8, 5};
    s.chest = {-4, 6, -5};
    s.head = {-3, 6, 5};
    s.rightFoot = {0.12f, 0, 0.12f};
    s.smile = 0.9f;
});
// Starts from Proud, so the left hand stays on its hip. HandUp has to come first, because the next
// line replaces the place that it gave the right hand.
const Stance OneHip = But(Proud, [](Stance& s) {
    HandUp(s, true, 0.85f);
    s.right = {0.9f, 0.2f, 0.2f};
    s.rightPalm = {-40, 0, 0};
    Laugh(s, 0.8f);
});
const Stance LookDown = But(Lady, [](Stance& s) {
    HoldSkirt(s);
    s.chest = {8, 8, 0};
    s.head = {20, 10, 0};
    s.smile = 0.7f;
    s.brows = 0.5f;
});
// Crossed arms: negative x takes both hands inwards. Their heights, -0.4 and -0.46, and depths,
// 0.5 and 0.56, differ so that one forearm can lie before the other.
const Stance Displeased = But(Lady, [](Stance& s) {
    s.left = {-0.42f, -0.4f, 0.5f};
    s.right = {-0.36f, -0.46f, 0.56f};
    s.leftElbow = s.rightElbow = {1, -0.5f, -0.1f};
    s.leftFist = s.rightFist = 40;
    s.head = {2, 24, -6};
    s.shoulders = 6;
    s.smile = -0.9f;
    s.brows = -0.9f;
});
const Stance ArmsOut = But(Lady, [](Stance& s) {
    Reach(s, false, {0.98f, -0.05f, 0.15f});
    Reach(s, true, {0.98f, -0.05f, 0.15f});
    s.leftPalm = s.rightPalm = {-30, 0, 0};
    s.smile = 0.6f;
});
const Stance Tall = But(Lady, [](Stance& s) {
    s.left = s.right = {0.3f, -0.94f, 0.05f};
    s.chest = {-3, 0, 0};
    s.head = {-4, 0, 0};
    s.smile = 0.5f;
    s.brows = 0.5f;
});
const Stance Surprised = But(Lady, [](Stance& s) {
    HandToCheek(s, false);
    HandToCheek(s, true);
    s.head = {-5, 0, 0};
    s.shoulders = 6;
    s.brows = 1;
    s.mouth = 0.5f;
});

// A full turn, which ends where it began.
Keys Twirl(const Stance& rest, const Stance& during, float length) {
    // From puts the rest before and after the two given keys, so they have the indexes 1 and 2 and
    // the closing rest has 3. In a turn of 2.4 seconds these lie at 0.72, 1.8 and 2.4: 60 degrees
    // to set off, 270 in the quick middle, 30 to slow down.
    Keys keys = From(rest, {{length * 0.3f, during}, {length * 0.75f, during}}, length);
    keys[1].stance.turn = 60;
    keys[2].stance.turn = 330;
    // Looks the same as 0, but with 0 here she would spin back from 330.
    keys[3].stance.turn = 360;
    return keys;
}

// So that one gesture's voice doesn't follow the other's at once.
Clip ThenRest(Clip clip) {
    constexpr float Rest = 4;
    // Taken before the pause is added, since the blink and the last key both count from it: a clip
    // of 2.1 seconds blinks at 4.1 and ends at 6.1, still in its last stance.
    const float end = clip.Length();
    clip.blinks.push_back(end + Rest / 2);
    clip.keys.push_back({end + Rest, clip.keys.back().stance});
    return clip;
}

// Both keys hold the same stance, so the loop closes without a seam.
Clip Standing(const char* name, const Stance& stance, float length, std::vector<float> blinks) {
    return {.name = name,
            .keys = {{0, stance}, {length, stance}},
            .loop = true,
            .blinks = std::move(blinks)};
}

// Shifts the weight and looks around a little.
Clip Idle(const char* name, const Stance& stance, float length) {
    // Mirrors the sideways lean of hips and chest but adds to the head, so the same lines serve
    // lady, gentleman and child.
    const Stance other = But(stance, [](Stance& s) {
        s.hips.z = -s.hips.z;
        s.chest.z = -s.chest.z;
        s.head += glm::vec3(0, 12, -5);
        s.smile += 0.2f;
    });
    // Over 4.5 seconds the other stance is held from 1.35 to 2.925, and the blinks at 0.9 and 3.15
    // fall into the shifts before and after it.
    return {.name = name,
            .keys = From(stance, {{length * 0.3f, other}, {length * 0.65f, other}}, length),
            .blinks = {length * 0.2f, length * 0.7f}};
}

// These clips begin and end in Lady, so they can follow each other in any order without a jump.
std::vector<Clip> Common() {
    return {
        Standing("com_standby", Lady, 3, {1.1f}),
        Idle("com_standby02", Lady, 4.5f),
        Idle("standby_01", Lady, 4),
        {.name = "standby_02",
         .keys = From(Lady, {{0.7f, Happy}, {1.8f, Happy}}, 2.6f),
         .blinks = {2.2f}},
        {.name = "pose01",
         .keys = From(Lady, {{0.6f, Proud}, {1.9f, Proud}}, 2.6f),
         .blinks = {1.2f}},
        {.name = "pose02", .keys = From(Lady, {{0.5f, Curtsy}, {1.3f, Curtsy}}, 2)},
        {.name = "pose03", .keys = Twirl(Lady, ArmsOut, 2.4f)},
        {.name = "pose04",
         .keys = From(
             Lady, {{0.4f, Wave}, {0.65f, WaveOut}, {0.9f, Wave}, {1.15f, WaveOut}, {1.4f, Wave}},
             2)},
        {.name = "hit_head",
         .keys = From(Lady,
                      {{0.25f, Surprised},
                       {0.9f, But(Surprised,
                                  [](Stance& s) {
                                      s.head = {-4, 0, 10};
                                      Laugh(s);
                                  })}},
                      1.6f)},
        {.name = "hit_foot_l",
         .keys = From(Lady,
                      {{0.3f, But(LookDown,
                                  [](Stance& s) {
                                      s.leftFoot = {0.06f, 0.12f, 0.14f};
                                  })},
                       {1, LookDown}},
                      1.6f)},
        {.name = "hit_foot_r",
         .keys = From(Lady,
                      {{0.3f, But(LookDown,
                                  [](Stance& s) {
                                      s.rightFoot = {0.06f, 0.12f, 0.14f};
                                      // LookDown turns the head by 10 towards the left foot, so
                                      // the right one needs the other sign.
                                      s.head.y = -10;
                                  })},
                       {1, LookDown}},
                      1.6f)},
        {.name = "touch", .keys = From(Lady, {{0.35f, Happy}, {1.2f, Happy}}, 1.8f)},
        {.name = "photography", .keys = From(Lady, {{0.5f, OneHip}, {1.9f, OneHip}}, 2.5f)},
        {.name = "height",
         .keys = From(Lady, {{0.5f, Tall}, {1.9f, Tall}}, 2.4f),
         .blinks = {1.2f}},
    };
}

// Passers-by only walk and stand, with an arm to carry bags. Short legs take quicker steps.
std::vector<Clip> Walking(float seconds, float stride) {
    // Copying the left arm mirrors it, since x counts outwards on both sides. The two stances with
    // bags change the right arm alone.
    const Stance free = But(Lady, [](Stance& s) {
        s.right = s.left;
        s.rightFist = 15;
    });
    const Stance bagOnArm = But(Lady, [](Stance& s) {
        s.right = {0.12f, -0.52f, 0.5f};
        s.rightElbow = {0.2f, -1, -0.2f};
        s.rightFist = 70;
    });
    const Stance bagInHand = But(Lady, [](Stance& s) {
        s.right = {0.25f, -0.95f, 0.08f};
        s.rightPalm = {};
        s.rightFist = 90;
    });
    const auto walk = [&](const char* name, const Stance& stance) {
        return Clip{.name = name,
                    .keys = Steps(stance, seconds, 1, stride),
                    .loop = true,
                    .even = true,
                    .breath = 0};
    };
    return {walk("walk", free), walk("walk_wan", bagOnArm), walk("walk_ti", bagInHand),
            Standing("com_standby", bagInHand, 3, {1.1f})};
}

// Guests look on, breathe and blink; for the couple they clap. Only what is above the hips moves.
std::vector<Clip> Watching(Person person, const Stance& rest) {
    // Hands are placed in arm lengths from the shoulder, so shoulderX divided by the arm's length
    // is the way to the body's middle. Taking it from the person's own measures lets the hands
    // meet on a child as on a grown-up.
    const Build& b = Figure::Of(person).Measures();
    const float arm = b.upperArm + b.forearm, middle = b.shoulderX / arm;
    const Stance ready = But(rest, [&](Stance& s) {
        HandsTogether(s, -0.56f, middle - 0.6f * b.hand / arm);
        s.left.z = s.right.z = 0.42f;
        s.leftFist = s.rightFist = 22;
        s.smile = 0.6f;
    });
    const Stance over = But(ready, [](Stance& s) {
        s.chest.z = -s.chest.z;
        s.head += glm::vec3(2, 9, -6);
        s.smile = 1;
    });
    const Stance shut = But(ready, [&](Stance& s) {
        // -middle alone would put both hands on the body's middle; the 0.02 keeps them a little
        // apart, so that they don't sink into each other.
        s.left = s.right = {0.02f - middle, -0.2f, 0.6f};
        s.leftElbow = s.rightElbow = {0.35f, -1, -0.2f};
        s.leftFist = s.rightFist = 0;
        s.head = {-4, 0, 5};
        Laugh(s);
    });
    // Assignments run from the right: right.x grows by 0.2 and left.x takes the result, so both
    // hands part equally.
    const Stance open = But(shut, [](Stance& s) { s.left.x = s.right.x += 0.2f; });
    Clip clap{.name = "clap", .loop = true, .blinks = {1.1f}, .breath = 0.4f, .left = Bone::Throat};
    // Seventeen keys, 0.12 seconds apart, make 1.92 seconds and eight claps. Even keys are shut
    // and odd ones open; the last index must be even, so that the loop ends with the hands as they
    // began.
    for (int i = 0; i <= 16; ++i)
        clap.keys.push_back(
            {0.12f * static_cast<float>(i), But(i % 2 ? open : shut, [&](Stance& s) {
                 // 0.3927 is an eighth of pi, so sixteen steps make one full sway, from 5 to -5
                 // and back to 5. Another number of keys needs another factor, or the head jumps
                 // where the loop closes.
                 s.head.z = 5 * std::cos(0.3927f * static_cast<float>(i));
             })});
    // Ready until 2.2, leaning over from 3 to 5.2, and ready again at 6, where the loop starts
    // anew.
    return {{.name = "com_standby",
             .keys = From(ready, {{2.2f, ready}, {3, over}, {5.2f, over}}, 6),
             .loop = true,
             .blinks = {0.9f, 2.7f, 4.6f},
             .left = Bone::Throat},
            clap};
}

std::vector<Clip> GownDesign() {
    return {
        Standing("com_standby", Lady, 3, {1.1f}),
        // She rests here, since the studio lets nothing cut a pose short.
        ThenRest(Idle("com_standby02", Lady, 4.5f)),
        {.name = "du_pose03",
         .keys = From(Lady,
                      {{0.5f, Happy},
                       {1, But(Happy,
                               [](Stance& s) {
                                   s.head.z = -8;
                                   s.hips.z = -4;
                               })},
                       {1.5f, Happy}},
                      2.2f)},
        {.name = "du_pose04",
         .keys = Twirl(Lady,
                       But(ArmsOut,
                           [](Stance& s) {
                               HoldSkirt(s);
                               Laugh(s);
                           }),
                       2.5f)},
        {.name = "du_jacket",
         .keys = From(Lady,
                      {{0.5f, But(Proud,
                                  [](Stance& s) {
                                      s.head = {14, 0, 0};
                                  })},
                       {1.3f, Proud},
                       {1.9f, Proud}},
                      2.6f)},
        {.name = "du_bottoms",
         .keys = From(Lady,
                      {{0.5f, LookDown},
                       {1.1f, But(LookDown,
                                  [](Stance& s) {
                                      // Hips and chest turn together here. The next key starts
                                      // from LookDown again, so the hips swing to 22 on the other
                                      // side and the chest returns to its 8.
                                      s.hips.y = -22;
                                      s.chest.y = -8;
                                  })},
                       {1.7f, But(LookDown, [](Stance& s) { s.hips.y = 22; })}},
                      2.5f)},
        {.name = "du_sleeve",
         .keys = From(Lady,
                      {{0.6f, But(ArmsOut,
                                  [](Stance& s) {
                                      s.head = {2, 30, 0};
                                  })},
                       {1.3f, But(ArmsOut,
                                  [](Stance& s) {
                                      s.head = {2, -30, 0};
                                      Laugh(s, 0.7f);
                                  })}},
                      2.1f)},
        {.name = "du_bumanyi",
         .keys = From(Lady,
                      {{0.5f, Displeased},
                       {1, But(Displeased, [](Stance& s) { s.head.y = -20; })},
                       {1.5f, Displeased}},
                      2.2f)},
        {.name = "du_zhanbi",
         .keys = From(Lady, {{0.5f, ArmsOut}, {2.2f, ArmsOut}}, 2.7f),
         .blinks = {1.3f}},
        {.name = "height",
         .keys = From(Lady, {{0.5f, Tall}, {2.2f, Tall}}, 2.7f),
         .blinks = {1.3f}},
    };
}

const Stance EyesShut = But(Seated, [](Stance& s) {
    s.blink = 1;
    s.smile = 0.4f;
});

// face_closeeyes ends in EyesShut, where face_pain begins and ends and where face_openeyes begins,
// so they can be played in this order without a jump. Whoever changes one of these ends has to
// change the others with it.
std::vector<Clip> Face() {
    const Stance hi = But(Seated, [](Stance& s) {
        HandUp(s, false, 0.3f);
        // Has to follow HandUp, so that this height for the hand is the one that counts.
        s.left.y = 0.5f;
        s.head = {0, 0, -7};
        Laugh(s);
    });
    const Stance hiOut = But(hi, [](Stance& s) {
        s.left.x = 0.5f;
        s.leftPalm.z = -14;
    });
    const Stance see = But(Seated, [](Stance& s) {
        HandToCheek(s, false);
        HandToCheek(s, true);
        s.head = {-3, 0, 6};
        Laugh(s);
    });
    const Stance look = But(Seated, [](Stance& s) {
        s.head = {0, 26, 4};
        s.smile = 0.6f;
        s.brows = 0.4f;
    });
    // Keeps the smile and the brows of look and swings the head from 26 to -26. The blink at 1.3
    // falls into that swing, which lasts from 1.0 to 1.6.
    const Stance lookBack = But(look, [](Stance& s) { s.head = {-2, -26, -4}; });
    // Her eyes are shut while the needle is near, so this begins and ends with them.
    const Stance pain = But(EyesShut, [](Stance& s) {
        s.brows = -0.9f;
        s.smile = -0.8f;
        s.shoulders = 10;
        s.head = {4, 6, 4};
    });
    // Has the shut eyes of the stance it starts from; face_lianhui sets blink back to 0 to use it
    // with open ones.
    const Stance sniff = But(EyesShut, [](Stance& s) {
        s.head = {-12, 0, 5};
        s.smile = 1;
        s.brows = 0.5f;
        s.shoulders = 5;
    });
    return {
        Standing("face_standby", Seated, 3, {0.8f, 2.2f}),
        {.name = "face_stay",
         .keys = {{0, Seated}, {0.4f, But(Seated, [](Stance& s) { s.smile = 0; })}},
         .breath = 0},
        {.name = "face_closeeyes", .keys = {{0, Seated}, {0.35f, EyesShut}}, .breath = 0},
        {.name = "face_openeyes",
         .keys = {{0, EyesShut}, {0.35f, Seated}, {0.9f, Seated}},
         .blinks = {0.6f},
         .breath = 0},
        ThenRest({.name = "face_happysee", .keys = From(Seated, {{0.4f, see}, {1.5f, see}}, 2.1f)}),
        ThenRest({.name = "face_hi",
                  .keys = From(
                      Seated,
                      {{0.4f, hi}, {0.62f, hiOut}, {0.84f, hi}, {1.06f, hiOut}, {1.28f, hi}}, 1.9f),
                  .blinks = {1.6f}}),
        ThenRest(
            {.name = "face_look",
             .keys = From(Seated, {{0.5f, look}, {1.0f, look}, {1.6f, lookBack}, {2.1f, lookBack}},
                          2.7f),
             .blinks = {1.3f}}),
        {.name = "face_lianhui",
         .keys = From(Seated, {{0.5f, But(sniff, [](Stance& s) { s.blink = 0; })}, {1.4f, Seated}},
                      1.8f)},
        {.name = "face_pain", .keys = From(EyesShut, {{0.15f, pain}, {0.7f, pain}}, 1.3f)},
        {.name = "face_perfume", .keys = From(Seated, {{0.5f, sniff}, {1.5f, sniff}}, 2.1f)},
    };
}

std::vector<Clip> Salon() {
    const Stance mirror = But(Seated, [](Stance& s) {
        HandUp(s, false, 0.3f);
        s.left.y = 0.5f;
        s.head = {2, 18, 8};
        s.smile = 0.8f;
    });
    // Changes the head alone, so the raised hand stays where it is while she looks from one side
    // to the other.
    const Stance mirrorOther = But(mirror, [](Stance& s) { s.head = {0, -18, -8}; });
    const Stance smell = But(EyesShut, [](Stance& s) {
        s.head = {-9, 0, 8};
        s.smile = 1;
    });
    const Stance win = But(Seated, [](Stance& s) {
        HandUp(s, false, 0.3f);
        HandUp(s, true, 0.3f);
        s.left.y = s.right.y = 0.5f;
        s.head = {-5, 0, 5};
        Laugh(s);
    });
    return {
        Standing("salon_standby01", Seated, 3, {0.9f, 2.3f}),
        {.name = "salon_jingzhi", .keys = {{0, Seated}, {2.6f, Seated}}, .blinks = {0.7f, 1.9f}},
        ThenRest(
            {.name = "salon_smell", .keys = From(Seated, {{0.5f, smell}, {1.6f, smell}}, 2.2f)}),
        ThenRest(
            {.name = "salon_mirror",
             .keys = From(
                 Seated, {{0.6f, mirror}, {1.3f, mirror}, {1.9f, mirrorOther}, {2.5f, mirrorOther}},
                 3.2f),
             .blinks = {1.6f}}),
        {.name = "salon_win",
         .keys = From(Seated,
                      {{0.35f, win},
                       {0.7f, But(win,
                                  [](Stance& s) {
                                      s.head.z = -5;
                                      s.shoulders = 8;
                                  })},
                       {1.05f, win},
                       {1.4f, win}},
                      2)},
    };
}

std::vector<Clip> Groom() {
    // Negative x brings both hands inwards, 0.42 in front of him and, with a y of 0.06, at about
    // the height of the shoulders.
    const Stance tie = But(Gentleman, [](Stance& s) {
        s.left = s.right = {-0.3f, 0.06f, 0.42f};
        s.leftElbow = s.rightElbow = {1, -0.4f, 0};
        s.leftFist = s.rightFist = 60;
        s.head = {-8, 0, 0};
        s.smile = 0.7f;
    });
    // Starts from Gentleman again, so nothing of tie is carried over.
    const Stance cool = But(Gentleman, [](Stance& s) {
        HandOnHip(s, false);
        HandUp(s, true);
        s.hips = {0, 6, 4};
        s.head = {0, -8, -6};
        Laugh(s, 0.8f);
    });
    return {Idle("standby", Gentleman, 4),
            {.name = "pose2",
             .keys = From(Gentleman, {{0.5f, tie}, {1.1f, tie}, {1.7f, cool}, {2.7f, cool}}, 3.4f),
             .blinks = {1.4f}}};
}

std::vector<Clip> Girl() {
    const Stance throwBack = But(Child, [](Stance& s) {
        s.right = {0.25f, -0.45f, 0.6f};
        s.rightFist = 70;
        s.left = {0.1f, -0.5f, 0.55f};
        s.leftFist = 80;
        s.head = {8, 0, 0};
    });
    // The left arm stays as in throwBack. The right one swings out and up while its fist opens
    // from 70 to 0, which lets the flowers go.
    const Stance thrown = But(throwBack, [](Stance& s) {
        s.right = {0.7f, 0.55f, 0.35f};
        s.rightFist = 0;
        s.head = {-8, -8, 4};
        Laugh(s);
    });
    const Stance jump = But(Child, [](Stance& s) {
        HandUp(s, false, 0.55f);
        HandUp(s, true, 0.55f);
        Laugh(s);
    });
    const Stance high = But(jump, [](Stance& s) {
        s.place.y = 0.09f;
        s.leftFoot = {0.05f, 0.3f, -0.1f};
        s.rightFoot = {0.05f, 0.24f, -0.14f};
        s.leftHeel = s.rightHeel = 35;
    });
    // Starts from Child and not from jump, so in pose_03 the arms come down between the two leaps,
    // and she sinks by 0.14 before and after each.
    const Stance crouch = But(Child, [](Stance& s) {
        s.sink = 0.14f;
        s.chest = {10, 0, 0};
        s.smile = 0.9f;
    });
    const Stance skirt = But(Child, [](Stance& s) {
        HoldSkirt(s);
        s.hips = {0, 20, 4};
        s.head = {0, -14, 8};
        Laugh(s);
    });
    const Stance skirtOther = But(skirt, [](Stance& s) {
        s.hips = {0, -20, -4};
        s.head = {0, 14, -8};
    });

    // Down the aisle, towards the altar, with flowers thrown where the scene lets them fly.
    const auto stroll = [&](const char* name, float length, float from, float to,
                            std::vector<float> throws) {
        // A round of steps takes about 0.85 seconds: 3.4 seconds give 4 rounds, while 2.8 give
        // 3.29, cut to 3 slightly slower ones.
        Clip clip{.name = name,
                  .keys = Steps(throwBack, length, static_cast<int>(length / 0.85f), 0.3f,
                                {0, 0, from}, {0, 0, to}),
                  .even = true,
                  .breath = 0};
        for (Clip::Key& key : clip.keys) {
            key.stance.turn = 180;
            for (float time : throws) {
                // 1 at the moment of the throw and 0 from 0.45 seconds away; a key 0.09 seconds
                // off gets 0.8. The two throws of the first stroll are 1.7 seconds apart, so their
                // mixes don't touch.
                const float share = std::max(1 - std::abs(key.time - time) / 0.45f, 0.0f);
                // A copy from before the mix. thrown stands on one spot and isn't turned, so
                // place, turn and feet are put back afterwards; otherwise she would slide out of
                // her walk and swing round at each throw.
                const Stance walking = key.stance;
                key.stance = Mix(walking, thrown, share);
                key.stance.place = walking.place;
                key.stance.turn = 180;
                key.stance.leftFoot = walking.leftFoot;
                key.stance.rightFoot = walking.rightFoot;
            }
        }
        return clip;
    };
    // The second stroll begins at 4.8, where the first one ends, so together they lead down the
    // aisle from 7.6 to 2.4.
    return {
        Idle("standby", Child, 3.6f),
        {.name = "pose_03",
         .keys = From(
             Child, {{0.35f, crouch}, {0.6f, high}, {0.85f, crouch}, {1.1f, high}, {1.35f, crouch}},
             1.9f)},
        {.name = "pose_04",
         .keys = From(Child, {{0.5f, skirt}, {1, skirtOther}, {1.5f, skirt}}, 2.2f)},
        stroll("wedding_camera02", 3.4f, 7.6f, 4.8f, {0.68f, 2.38f}),
        stroll("wedding_camera03", 2.8f, 4.8f, 2.4f, {1.53f})};
}

}  // namespace

// Built at the first call and kept until the program ends, so the reference stays valid. C++ lets
// one thread build a local static while others wait, so the first calls may come from several
// threads at once.
const std::vector<ClipSet>& ClipSets() {
    static const std::vector<ClipSet> sets = [] {
        // Takes its first list as a copy and appends the other. The salon needs this, since its
        // own clips are seated and com_standby is a standing one.
        const auto merged = [](std::vector<Clip> clips, const std::vector<Clip>& more) {
            clips.insert(clips.end(), more.begin(), more.end());
            return clips;
        };
        // Watching measures the person that it is given, so that one must be the same as the
        // set's. The spa and the makeup set both come from Face, and a change there reaches both.
        std::vector<ClipSet> all = {
            {"common_animator", Person::Bride, Common()},
            {"map_bride_animator", Person::Bride, Walking(1.1f, 0.3f)},
            {"map_flowergirl_animator", Person::Girl, Walking(0.64f, 0.38f)},
            {"gowndesign_animator", Person::Bride, GownDesign()},
            {"bride_spa_animator", Person::Bride, Face()},
            {"bride_makeup_animator", Person::Bride, Face()},
            {"wedding_hairsalon_animator", Person::Bride,
             merged(Salon(), {Standing("com_standby", Lady, 3, {1.1f})})},
            {"groom_dress_animator", Person::Groom, Groom()},
            {"wedding_flowergirl_animator", Person::Girl, Girl()},
            {"wedding_guest_lady_animator", Person::Bride, Watching(Person::Bride, Lady)},
            {"wedding_guest_gentleman_animator", Person::Groom, Watching(Person::Groom, Gentleman)},
            {"wedding_guest_child_animator", Person::Girl, Watching(Person::Girl, Child)},
        };
        for (ClipSet& set : CoupleSets()) all.push_back(std::move(set));
        return all;
    }();
    return sets;
}

}  // namespace models
