/*
 * Plays the result of a run in steps: the bars fill first, the stars pop up next, and the medal
 * for the level comes last. OnShow gives each child bar its progress and sums the weighted scores
 * into m_score, with the possible maximum in m_total. ShowStars works from these two sums, so it
 * is started after the loop that builds them. The waiting is done in routines, which leave the
 * frame loop free between their steps.
 */
#include "album/WeddingScorePopup.h"

#include "album/WeddingScoreData.h"
#include "engine/routine/Clock.h"
#include "engine/routine/Routine.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Image.h"
#include "game/analytics/FNBehavior.h"
#include "game/analytics/FNFlurry.h"
#include "game/audio/FNSound.h"
#include "game/ui/FNButton.h"

namespace game {

void WeddingSocreProcressCtrl::Describe(Fields& fields) {
    GameView::Describe(fields);
    fields("sceneId", sceneId);
}

void WeddingSocreProcressCtrl::OnCreate() {
    GameView::OnCreate();
    const Ref<Image> bar = GetComponent<Image>();
    bar->SetCatchesPointer(false);
    bar->SetKind(ImageKind::FromLeft);
    bar->SetFillAmount(0);
}

void WeddingSocreProcressCtrl::PlayProcress(float progress) {
    StartRoutine(Fill(progress));
}

// Time alone drives the bar: at Speed 1 a progress of 0.5 is reached after half a second. With 0
// the loop is skipped.
Routine WeddingSocreProcressCtrl::Fill(float progress) {
    const Ref<Image> bar = GetComponent<Image>();
    const double start = Clock::Time();
    const double end = start + progress * Speed;
    while (Clock::Time() < end) {
        bar->SetFillAmount(static_cast<float>(Clock::Time() - start) / Speed);
        co_yield NextFrame;
    }
    // The last pass of the loop falls short of the end, so the exact value is set here.
    bar->SetFillAmount(progress);
}

void WeddingScorePopup::Describe(Fields& fields) {
    FNPopupView::Describe(fields);
    fields("m_FullStars", m_FullStars);
    fields("m_HalfStars", m_HalfStars);
    fields("m_Level1", m_Level1);
    fields("m_Level2", m_Level2);
    fields("m_Level3", m_Level3);
    fields("m_Level4", m_Level4);
}

void WeddingScorePopup::OnShow() {
    FNPopupView::OnShow();
    FNSound::Play("4.04");
    for (const Ref<WeddingSocreProcressCtrl>& bar :
         GetComponentsInChildren<WeddingSocreProcressCtrl>()) {
        const float progress = WeddingScoreData::Instance().GetProgress(bar->sceneId);
        const float weight = WeddingScoreData::SceneTopScore(bar->sceneId);
        m_score += progress * weight;
        m_total += weight;
        bar->PlayProcress(progress);
    }
    if (!FNBehavior::FirstFlowFinished())
        FNFlurry::Count("First_Time_Flow_WeddingCeremony_score_popup", {"Score", m_score});
    StartRoutine(ShowStars());
}

// The steps run from high to low and the first one reached counts: 1300 misses 2000 but reaches
// 1250, which makes 3 stars. Below 150, even at 0, there is still half a star.
float WeddingScorePopup::StarsOf(float score) {
    constexpr std::pair<float, float> steps[] = {{4500, 5},    {4000, 4.5f}, {3000, 4},
                                                 {2000, 3.5f}, {1250, 3},    {500, 2.5f},
                                                 {450, 2},     {300, 1.5f},  {150, 1}};
    for (const auto& [least, stars] : steps)
        if (score >= least) return stars;
    return 0.5f;
}

Routine WeddingScorePopup::ShowStars() {
    // A full bar takes Speed seconds, so by now even the longest one has had its time.
    co_yield Seconds(WeddingSocreProcressCtrl::Speed);
    const float level = m_total > 0 ? m_score / m_total : 0;
    std::size_t place = 0;
    // With 3.5 stars, left goes 3.5, 2.5, 1.5, 0.5: full stars at places 0 to 2, then a half one
    // at place 3.
    for (float left = StarsOf(m_score); left > 0; --left, ++place) {
        FNSound::Play("4.05");
        const auto& stars = left >= 1 ? m_FullStars : m_HalfStars;
        // Without an object at this place the star is left out, but its sound and pause stay.
        if (place < stars.size() && stars[place])
            Tweens::Scale(*stars[place], glm::vec3(1), 0.3f).SetEase(Ease::OutBack);
        co_yield Seconds(0.5f);
    }
    co_yield FrameEnd;
    const Ref<SceneObject>& medal = level > 0.8f   ? m_Level4
                                    : level > 0.4f ? m_Level3
                                    : level > 0.1f ? m_Level2
                                                   : m_Level1;
    if (medal) medal->SetActive(true);
    if (!FNBehavior::FirstFlowFinished() && level > 0.8f)
        FNFlurry::Count("First_Time_Flow_WeddingCeremony_reached_perfect_wedding_popup");
}

void WeddingScorePopup::OnButtonClick(FNButton& button) {
    if (button.ButtonID() != GameButtonID::Popup_Sure) return FNPopupView::OnButtonClick(button);
    // Set before the popup closes, so that whatever the closing sets off already finds it.
    hadClickVBtn = true;
    ClosePopup();
}

}  // namespace game
