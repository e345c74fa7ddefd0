#pragma once

#include <string>
#include <vector>

#include "Ogg.h"

// An effect, written as tones one after the other: "bell c6 at=0.05 for=0.4 vol=0.5 to=e6".
// One that loops has no seam: its last two fifths, in which tones fade, lie over its start.
Samples PlayEffect(const std::vector<std::string>& tones, bool loops);

// A piece of music that loops without a seam.
struct Tune {
    // Some bars that are played in one way.
    struct Part {
        std::string style = "soft";  // how the accompaniment goes: soft, waltz, merry, dance
        std::string lead = "box";    // what plays the melody
        double level = 1;            // how loud
        // One chord a bar, and the melody in letters as in ABC notation, in eighths: "E2 G2 c4 | z2
        // ...".
        std::vector<std::string> chords, melody;
    };
    double tempo = 100;  // quarters a minute
    int quarters = 4;    // in a bar
    std::vector<Part> parts;
};
Samples PlayTune(const Tune& tune);
