#pragma once

#include "core/Namespace.h"
#include "engine/ioc/Signal.h"

// What the parts of the cover shoot tell each other.
namespace game {

// The three designs of the cover, and also the frames of the three photos.
enum class CoverPhotoID { CS_Cover_01 = 0, CS_Cover_02 = 1, CS_Cover_03 = 2 };

// The player has chosen a design.
class CSStartSelectedSingal : public Signal<CoverPhotoID> {};
// Puts the chosen design over the picture, or takes it away.
class CSCoverShowSingal : public Signal<bool> {};
// All photos are to be taken anew.
class CSRestartSingal : public Signal<> {};

}  // namespace game
