/*
 * Answers both requests for a clip with the same standby clip, whichever part was touched.
 */
#pragma once

#include <utility>

#include "game/data/FNAnimationData.h"

namespace game {

enum class CharacterAniStatus {
    Non = 0,
    Basic = 1,
    BasicToSpecial = 2,
    Special = 3,
    SpecialToBasic = 4,
};

// The simplest table of a scene: one clip for everything.
class FNSceneAnimationData : public ISceneAnimationData {
public:
    // Without an argument the clip is null, and both getters return null until one is set.
    explicit FNSceneAnimationData(AnimationPtr standby = nullptr)
        : Basic_StandBy(std::move(standby)) {}
    void SetStanbyData(AnimationPtr standby) { Basic_StandBy = std::move(standby); }

    AnimationPtr GetNextAnimData() override { return Basic_StandBy; }
    AnimationPtr GetTouchData(CharacterPart) override { return Basic_StandBy; }

    AnimationPtr Basic_StandBy;
    // Starts as Non and takes no part in choosing the clip.
    CharacterAniStatus Status = CharacterAniStatus::Non;
};

}  // namespace game
