#include "Acting.h"

namespace models {
namespace {

using Key = Clip::Key;

// A stance like another, with some changes.
template <class Change>
Stance But(Stance stance, const Change& change) {
    change(stance);
    return stance;
}

const Stance Stand = But(Stance{}, [](Stance& s) {
    s.hips = {0, 0, 2};
    s.chest = {0, 0, -1.5f};
    s.head = {0, 0, 2.5f};
    s.rightFoot = {0.01f, 0, 0.05f};
    s.smile = 0.25f;
});

const Stance WaveHigh = But(Stand, [](Stance& s) {
    s.right = {0.55f, 0.62f, 0.3f};
    s.rightElbow = {0.9f, -0.6f, 0};
    s.rightPalm = {-60, 0, 18};
    s.rightFist = 0;
    s.chest = {-2, 4, 3};
    s.head = {0, 5, 6};
    s.smile = 1;
    s.mouth = 0.8f;
    s.brows = 0.6f;
});

const Stance WaveOut = But(WaveHigh, [](Stance& s) {
    s.right = {0.8f, 0.52f, 0.26f};
    s.rightPalm = {-60, 0, -22};
});

std::vector<ClipSet> Make() {
    return {
        {"common_animator",
         Person::Bride,
         {{.name = "com_standby", .keys = {{0, Stand}, {3, Stand}}, .blinks = {1.1f}},
          {.name = "face_hi",
           .keys = {{0, Stand},
                    {0.4f, WaveHigh},
                    {0.65f, WaveOut},
                    {0.9f, WaveHigh},
                    {1.15f, WaveOut},
                    {1.4f, WaveHigh},
                    {1.9f, Stand}},
           .blinks = {1.6f}}}},
    };
}

}  // namespace

const std::vector<ClipSet>& ClipSets() {
    static const std::vector<ClipSet> sets = Make();
    return sets;
}

}  // namespace models
