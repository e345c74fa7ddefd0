#pragma once

#include <vector>

#include "game/popups/FNPopupView.h"

namespace game {

// The bar of one activity on the score popup; it stands on a horizontally filled image.
class WeddingSocreProcressCtrl : public GameView {
public:
    void Describe(Fields& fields) override;
    void OnCreate() override;

    // Fills the bar up to there, one whole bar a second.
    void PlayProcress(float progress);

    static constexpr float Speed = 1;
    GameSceneID sceneId = GameSceneID::None;

private:
    Routine Fill(float progress);
};

// Adds up what the player reached in all activities: a bar for each, stars one after another, and
// the level of the wedding.
class WeddingScorePopup : public FNPopupView {
public:
    void Describe(Fields& fields) override;

    // Of the score, in halves.
    static float StarsOf(float score);
    // The player has confirmed the result, which leads on to another scene.
    static inline bool hadClickVBtn = false;

protected:
    void OnShow() override;
    void OnButtonClick(FNButton& button) override;

private:
    Routine ShowStars();

    // By position; a star waits at scale 0.
    std::vector<Ref<SceneObject>> m_FullStars, m_HalfStars;
    Ref<SceneObject> m_Level1, m_Level2, m_Level3, m_Level4;
    float m_score = 0, m_total = 0;
};

}  // namespace game
