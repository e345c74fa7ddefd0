#pragma once

#include "characters/FNCharacterControl.h"
#include "game/data/GameData.h"
#include "game/utilities/FNRandom.h"

namespace game {

// The flower girl stands, and poses every now and then.
class WeddingFlowerGirlAnimData : public ISceneAnimationData {
public:
    WeddingFlowerGirlAnimData()
        : m_idle{GameData::Instance().CA_FlowerGirl_StandBy},
          m_poses{GameData::Instance().CA_FlowerGirl_Pose3,
                  GameData::Instance().CA_FlowerGirl_Pose4} {}

    AnimationPtr GetNextAnimData() override {
        if (m_countdown-- > 0) return Any(m_idle);
        m_countdown = FNRandom::Range(2, 4);
        return GetPoseData();
    }
    AnimationPtr GetTouchData(CharacterPart) override { return nullptr; }
    AnimationPtr GetPoseData() const { return Any(m_poses); }

    // Lets a girl that has this table pose at once.
    static void Pose(const Ref<FNCharacterControl>& girl) {
        if (!girl) return;
        const auto clips = std::dynamic_pointer_cast<WeddingFlowerGirlAnimData>(
            girl->Animation()->SceneAnimData());
        if (clips) girl->Animation()->PlayAnimation(clips->GetPoseData());
    }

private:
    static AnimationPtr Any(const std::vector<AnimationPtr>& clips) {
        return clips[static_cast<std::size_t>(FNRandom::Range(0, static_cast<int>(clips.size())))];
    }

    std::vector<AnimationPtr> m_idle, m_poses;
    int m_countdown = 0;
};

}  // namespace game
