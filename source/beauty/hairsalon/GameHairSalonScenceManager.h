#pragma once

#include "beauty/hairsalon/HairMoveAnimationControl.h"
#include "beauty/hairsalon/HairSalonAllItemView.h"
#include "beauty/hairsalon/HairSalonDyeWaterHideControl.h"
#include "characters/FNCharacterManager.h"
#include "game/scenes/FNSceneBase.h"

namespace game {

// The hair salon: the bride's tousled hair is washed, dried, freed of small guests, dyed and
// combed into a new style. She keeps what a comb has given her, and the colour.
class GameHairSalonScenceManager : public FNSceneBase {
public:
    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;

protected:
    void AddListeners() override;
    void PlayInit() override;
    void PlayStart() override;
    void PlayEnd() override;
    void OnButtonClick(FNButton& button) override;

private:
    void switchAnimationHandler(AnimationPtr animationD, bool autoSwitch);
    void allCompleteHanlder();
    void toNextHandler(HairSalonStepType stepType);
    void dyeAniamtionSwitch(int type);
    void waterClearHandler(int index);

    void TousleHair();
    void ShowWetHair();
    void HideWetHair();
    void TidyBride();
    // As it is remembered, with which she came and which another device may have changed since.
    FNDressItemData SavedHair() const;
    void SaveHair();

    Ref<FNCharacterManager> m_CharacterManager;
    Ref<HairSalonSwitchAnimationSignal> switchAnimation;
    Ref<HairSalonAllCompleteSignal> completeAllSignal;
    Ref<HairSalonToNextStepSignal> toNextStepSignal;
    Ref<HairSalonDyeAnimationSignal> dyeAnimationSignal;
    Ref<HairSalonDyeWaterClearSignal> waterClearSignal;
    Ref<FNButton> nextBtn;
    Ref<HairSalonAllItemView> allItemView;

    Ref<FNCharacterDress> m_Dress;
    Ref<FNCharacterAnimation> mAnimCtrl;
    Color m_StartColor;                         // of the hair with which she came
    std::shared_ptr<Material> currentMaterial;  // of the clean hair, while it is tousled
    // The wet hair and the drops on it, from the end of the shampoo.
    Ref<HairMoveAnimationControl> moveHairControl, moveWaterControl;
    Ref<HairSalonDyeWaterHideControl> dropWaterControl;
    HairSalonStepType m_CurStep = HairSalonStepType::None;
};

}  // namespace game
