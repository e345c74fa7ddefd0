/*
 * Moves the button for more apps between a hidden and a shown position, and asks for the app shelf
 * when it is clicked. OnFrame polls the location manager until the location is ready and then
 * slides the button in; the signal allows that or slides it out.
 */
#include "publishing/parents/GameMoreAppsControllerView.h"

#include "engine/ioc/Injector.h"
#include "engine/routine/Clock.h"
#include "engine/tween/Tween.h"
#include "game/audio/FNSound.h"
#include "publishing/parents/ParentButtons.h"

namespace game {
namespace {

constexpr float SlideSeconds = 0.5f;

}  // namespace

void GameMoreAppsControllerView::Describe(Fields& fields) {
    GameView::Describe(fields);
    fields("showPosVec", showPosVec);
    fields("hidePosVec", hidePosVec);
    fields("mTargetTransform", mTargetTransform);
}

void GameMoreAppsControllerView::Inject(Injector& injector) {
    GameView::Inject(injector);
    injector(moreAppsSignal);
    injector(requestAppShelfSignal);
    injector(locationManager);
    injector(gameData);
}

void GameMoreAppsControllerView::Offer(Operations& operations) {
    GameView::Offer(operations);
    operations("OnClick", this, &GameMoreAppsControllerView::OnClick);
}

void GameMoreAppsControllerView::AddListeners() {
    GameView::AddListeners();
    moreAppsSignal->AddListener(this, &GameMoreAppsControllerView::OnMoreAppsButtonShowOrHide);
}

void GameMoreAppsControllerView::OnFirstFrame() {
    GameView::OnFirstFrame();
    // Without a target set in the fields the view moves itself.
    if (!mTargetTransform) mTargetTransform = &GetTransform();
    mTargetTransform->SetLocalPosition(hidePosVec);
}

void GameMoreAppsControllerView::OnFrame() {
    // Asks at most once a second: after a check at 3.0 the next comes at 4.0 or just after.
    if (!mIsNeedShow || !hideIfNotReady || Clock::Time() < checkTime) return;
    checkTime = Clock::Time() + 1;
    // A missing manager counts as not ready. Once ready, the flag ends the polling, so the slide
    // isn't started again each second.
    hideIfNotReady = !locationManager || !locationManager->IsReady(ApplicationLocation::MoreApps);
    if (!hideIfNotReady)
        Tweens::MoveLocal(mTargetTransform->GetObject(), showPosVec, SlideSeconds)
            .SetEase(Ease::OutElastic);
}

void GameMoreAppsControllerView::OnMoreAppsButtonShowOrHide(bool show) {
    mIsNeedShow = show;
    // Showing just sets the flag, and OnFrame does the move when the location is ready. Before the
    // first frame there may be no target, and OnFirstFrame will place it hidden anyway.
    if (show || !mTargetTransform) return;
    SceneObject& target = mTargetTransform->GetObject();
    Tweens::Cancel(target);  // it may still be on its way in
    Tweens::MoveLocal(target, hidePosVec, SlideSeconds).SetEase(Ease::InBack);
}

void GameMoreAppsControllerView::OnClick() {
    FNSound::Play("1.01");
    CountParentClick(gameData->CurSceneID(), "More_Apps");
    requestAppShelfSignal->Dispatch();
}

}  // namespace game
