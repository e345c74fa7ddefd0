/*
 * Scales a modal's panel up from nearly nothing when the view is registered and back down to zero
 * on DisappearPopupView. The gray background is switched at the start of either move, while the
 * modal view closes only when the shrinking has completed. OnRegister must come first, as it fills
 * in uiScaleParent for both.
 */
#include "game/popups/FenuUIPopupView.h"

#include "engine/object/Operations.h"
#include "engine/resource/Resources.h"
#include "engine/tween/Tween.h"
#include "presentation/modals/AppModalView.h"

namespace game {

void FenuUIPopupView::Describe(Fields& fields) {
    GameView::Describe(fields);
    fields("handleDisappear", handleDisappear);
    fields("ignoreTimeScale", ignoreTimeScale);
    fields("uiScaleParent", uiScaleParent);
    fields("grayBgObj", grayBgObj);
}

void FenuUIPopupView::Offer(Operations& operations) {
    GameView::Offer(operations);
    operations("DisappearPopupView", this, &FenuUIPopupView::DisappearPopupView);
}

void FenuUIPopupView::OnRegister() {
    GameView::OnRegister();
    if (!uiScaleParent) uiScaleParent = &GetObject();
    AppearPopupView();
}

void FenuUIPopupView::OnUnRegister() {
    GameView::OnUnRegister();
    Resources::ReleaseUnused();
}

void FenuUIPopupView::AppearPopupView() {
    if (grayBgObj) grayBgObj->SetActive(true);
    uiScaleParent->GetTransform().SetLocalScale(glm::vec3(0.01f));
    Tweens::Scale(*uiScaleParent, glm::vec3(1), 0.3f)
        .SetEase(Ease::OutBack)
        .SetIgnoreTimeScale(ignoreTimeScale);
}

void FenuUIPopupView::DisappearPopupView() {
    // If this is off, the modal stays open too.
    if (!handleDisappear) return;
    if (grayBgObj) grayBgObj->SetActive(false);
    // Stops a growth still under way, which would work against the shrinking.
    Tweens::Cancel(*uiScaleParent);
    Tweens::Scale(*uiScaleParent, glm::vec3(0), 0.3f)
        .SetEase(Ease::InBack)
        .SetIgnoreTimeScale(ignoreTimeScale)
        .OnComplete(Handler<>(this, [this] {
            if (const Ref<AppModalView> view = GetComponent<AppModalView>()) view->Close();
        }));
}

}  // namespace game
