#pragma once

#include "Model.h"

namespace models {

// What can be chosen or differs from person to person about a face. Lengths are shares of the usual
// ones.
struct Face {
    // How wide the face is at the jaw and how long below the eyes; how pointed the chin and how
    // full the cheeks are, 0 to 1.
    float jaw = 1, length = 1, chin = 0, cheeks = 0;
    float nose = 1, noseWidth = 1, noseHeight = 0;
    float eyeWidth = 1, eyeHeight = 1, eyeTilt = 0, eyeApart = 1;
    float mouthWidth = 1, mouthFull = 1, mouthSmile = 0, mouthHeight = 0;
};

struct Looks {
    Colour skin = palette::Skins[0];
    Colour iris = Hex(0x5FA8E0);
    Colour brow = Hex(0x5E3B2A);
    Colour lips = Hex(0xE8738F);
    float blush = 1;
    float lashes = 1;  // how long
    float browSize = 1;
    bool freckles = false;
};

// How far behind its place an open mouth waits, in half head widths.
inline constexpr float MouthDepth = 0.14f;

// The distance to a head without hair.
float Head(const Figure& figure, const Face& face, const glm::vec3& point);

// The objects Head, Eye, Eyelash, EyeBlow and Mouth; with all face shapes as morphs when asked.
std::vector<Part> HeadParts(const Figure& figure, const Looks& looks, const Face& face,
                            bool shapes);

}  // namespace models
