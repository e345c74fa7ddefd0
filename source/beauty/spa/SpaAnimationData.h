#pragma once

#include "core/Namespace.h"
#include "game/data/FNAnimationData.h"

namespace game {

// What the bride does while nobody treats her: one of four clips, by chance.
class SpaAnimationData : public ISceneAnimationData {
public:
    AnimationPtr GetNextAnimData() override;
    AnimationPtr GetTouchData(CharacterPart part) override;
};

}  // namespace game
