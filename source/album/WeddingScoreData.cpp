/*
 * Keeps the progress of each scene as a share from 0 to 1 in one instance for the whole program,
 * and knows each scene's top score. The scores are fixed and don't depend on the stored progress.
 */
#include "album/WeddingScoreData.h"

#include <algorithm>

namespace game {

WeddingScoreData& WeddingScoreData::Instance() {
    static WeddingScoreData instance;
    return instance;
}

void WeddingScoreData::UpdateProgress(GameSceneID scene, float progress) {
    // Replaces the earlier value, even by a lower one; 1.2 is stored as 1.
    m_progress[scene] = std::clamp(progress, 0.0f, 1.0f);
}

float WeddingScoreData::GetProgress(GameSceneID scene) const {
    if (scene == GameSceneID::WeddingCeremony) return 1;
    const auto found = m_progress.find(scene);
    // A scene that has not reported yet counts as not begun.
    return found == m_progress.end() ? 0 : found->second;
}

float WeddingScoreData::SceneTopScore(GameSceneID scene) {
    switch (scene) {
        case GameSceneID::Spa:
        case GameSceneID::HairSalon:
        case GameSceneID::CoverShoot:
            return 1000;
        case GameSceneID::Dress_Bride:
        case GameSceneID::Dress_Groom:
        case GameSceneID::GownDesign:
            return 500;
        case GameSceneID::Cakedesign:
            return 350;
        case GameSceneID::MakeUp:
            return 150;
        default:
            return 1;
    }
}

}  // namespace game
