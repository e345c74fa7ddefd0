/*
 * Answers a character's requests for clips from the shared GameData object: the same standby clip
 * each time, and for a touch the clip of the part.
 */
#pragma once

#include "game/data/GameData.h"

namespace game {

// How a character moves where its scene has no table of its own.
class SceneAnimationData : public ISceneAnimationData {
public:
    AnimationPtr GetNextAnimData() override { return Data().CA_Basic_Standby; }
    AnimationPtr GetTouchData(CharacterPart part) override {
        switch (part) {
            case CharacterPart::Head:
                return Data().CA_Hit_Head;
            case CharacterPart::Body:
                return Data().CA_Touch;
            case CharacterPart::Left_Foot:
                return Data().CA_Hit_Foot_L;
            case CharacterPart::Right_Foot:
                return Data().CA_Hit_Foot_R;
            default:
                // Other parts have no clip, so a caller must expect null.
                return nullptr;
        }
    }

private:
    static const GameData& Data() { return GameData::Instance(); }
};

}  // namespace game
