/*
 * Ties a popup to the step of the salon that it belongs to: the bugs run in it, and its end either
 * moves the salon on or only resets the tool.
 */
#pragma once

#include "beauty/hairsalon/HairSalonSignals.h"
#include "characters/FNCharacterManager.h"
#include "engine/ui/Image.h"
#include "game/popups/FNPopupView.h"

namespace game {

// Named only, as the two classes refer to each other and a Ref member needs no more here.
class HairSalonBug1View;

// A close look at the bride's hair: four small guests run about in it, to be caught.
class HairSalonFindBugView : public FNPopupView {
public:
    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;
    void Offer(Operations& operations) override;
    void OnEnable() override;
    void OnFirstFrame() override;
    void OnDisable() override;

    // All are caught.
    void doneExit();

protected:
    void PlayEnd() override;
    void OnDelayClose() override;
    float Show() override;
    float Hide() override;

private:
    void closeHandler(FNButton&) { ClosePopup(); }
    void ShowHair();

    Ref<FNCharacterManager> m_CharacterManager;
    Ref<HairSalonSwitchAnimationSignal> switchAnimation;
    Ref<HairSalonToNextStepSignal> toNextStepSignal;
    Ref<HairSalonPlayCompletePSSignal> completePsSignal;
    Ref<HairSalonBacteriaCombResetSignal> resetSignal;
    Ref<Image> hair1, hair2;
    Ref<HairSalonBug1View> bug1, bug2, bug3, bug4;
    Ref<FNButton> closeBtn;
    // Set by doneExit, read by PlayEnd and cleared in OnDisable; the close button leaves it false.
    bool toNext = false;
};

}  // namespace game
