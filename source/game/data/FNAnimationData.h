#pragma once

#include <memory>
#include <string>

#include "core/Namespace.h"

namespace game {

// How a clip goes on after its end.
enum class FNWrapMode { Default = 0, Once = 1, Loop = 2, PingPong = 4, ClampForever = 8 };

// One clip of a character, with the sound that goes with it. Tables share their records, so a clip
// is known by its address.
struct FNAnimationData {
    std::string AnimName;
    std::string Audio;  // empty for none
    FNWrapMode mWrapMode = FNWrapMode::Once;
};
using AnimationPtr = std::shared_ptr<const FNAnimationData>;

// The clip that a character plays when an item is chosen.
struct FNButtonAniData {
    std::string itemName;
    AnimationPtr charactor_data;
};

// The part of a character that a touch hit.
enum class CharacterPart { Non = 0, Head = 1, Body = 2, Left_Foot = 3, Right_Foot = 4 };

// A scene's table of the clips that one character plays in it. None means nothing new.
class ISceneAnimationData {
public:
    virtual ~ISceneAnimationData() = default;
    // When the current clip has ended.
    virtual AnimationPtr GetNextAnimData() = 0;
    virtual AnimationPtr GetTouchData(CharacterPart part) = 0;
};

}  // namespace game
