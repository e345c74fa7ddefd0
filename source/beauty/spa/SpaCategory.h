#pragma once

#include <string>

#include "core/Namespace.h"
#include "engine/ioc/Signal.h"

namespace game {

// The steps of the treatment. PimpleSwab is none: it stands for the second tool of the pimples.
enum class SpaCategory {
    None = 0,
    Cleanser = 1,
    Mask = 2,
    Pimple = 3,
    Nosestrip = 4,
    Steam = 5,
    Pouch = 6,
    Concealer = 7,
    Perfume = 8,
    PimpleSwab = 20,
};

// What belongs to each step.
class SpaCategoryExtensions {
public:
    static std::string GetSpriteName_Normal(SpaCategory category);
    static std::string GetSpriteName_Selected(SpaCategory category);
    // The template with its tools, and the texture that covers the face until the step is done;
    // empty for none.
    static std::string GetPlantName(SpaCategory category);
    static std::string GetMaskName(SpaCategory category);
    static SpaCategory GetNext(SpaCategory category);
    // The number of its layer on the face.
    static int GetPaintLayer(SpaCategory category) { return static_cast<int>(category) + 300; }
};

// A step begins.
class SpaCategorySignal : public Signal<SpaCategory> {};
// A step is finished, and the next one may begin.
class SpaNextSignal : public Signal<SpaCategory> {};
// A step is finished, while its end can still be seen.
class SpaDoneSignal : public Signal<SpaCategory> {};

}  // namespace game
