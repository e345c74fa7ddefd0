#pragma once

#include <map>

#include "game/ids/GameSceneID.h"

namespace game {

// How far the player came in each activity of this run, and what each can bring at most.
class WeddingScoreData {
public:
    static WeddingScoreData& Instance();
    // For a new run within one program.
    static void Reset() { Instance() = {}; }

    // From 0 to 1, in the place of an earlier value.
    void UpdateProgress(GameSceneID scene, float progress);
    float GetProgress(GameSceneID scene) const;
    static float SceneTopScore(GameSceneID scene);
    static bool CanCoverProgress(GameSceneID) { return true; }

private:
    std::map<GameSceneID, float> m_progress;
};

}  // namespace game
