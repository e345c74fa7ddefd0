#pragma once

#include "characters/FNCharacterControl.h"
#include "game/data/GameData.h"
#include "game/utilities/FNRandom.h"

namespace game {

// The bride stands whenever she isn't led by the film.
class WeddingBrideAnimData : public ISceneAnimationData {
public:
    AnimationPtr GetNextAnimData() override { return GameData::Instance().CA_Basic_Standby; }
    AnimationPtr GetTouchData(CharacterPart) override { return nullptr; }
};

// The groom does only what the film wants.
class WeddingGroomAnimData : public ISceneAnimationData {
public:
    AnimationPtr GetNextAnimData() override { return nullptr; }
    AnimationPtr GetTouchData(CharacterPart) override { return nullptr; }
};

// The flower girl stands, and poses every now and then.
class WeddingFlowerGirlAnimData : public ISceneAnimationData {
public:
    WeddingFlowerGirlAnimData()
        : m_idle{GameData::Instance().CA_FlowerGirl_StandBy},
          m_poses{GameData::Instance().CA_FlowerGirl_Pose3,
                  GameData::Instance().CA_FlowerGirl_Pose4} {}

    AnimationPtr GetNextAnimData() override {
        if (random_count-- > 0) return Any(m_idle);
        random_count = FNRandom::Range(2, 4);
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
    int random_count = 0;
};

}  // namespace game
