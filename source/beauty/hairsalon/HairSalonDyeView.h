#pragma once

#include "beauty/hairsalon/HairSalonChangeColorLoadingControl.h"
#include "beauty/hairsalon/HairSalonHairItem.h"
#include "engine/routine/Routine.h"

namespace game {

// A bottle of dye: as long as it is moved over the hair, the hair's colour comes closer to its own.
class HairSalonDyeView : public HairSalonHairItem {
public:
    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;
    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnBeginDrag(const PointerEvent& event) override;

protected:
    void OnButtonPress(bool press) override;
    void OnButtonClick() override;
    void OnFNDragStart(const PointerEvent& event) override;
    void OnFNDragMove(const PointerEvent& event) override;
    void OnFNDragEnd(const PointerEvent& event) override;

private:
    void stepFinishHandler(HairSalonStepType stepType);
    void ShowBar();
    void UpdateBar();
    // The colour is reached.
    void Finish();
    void ChangeColor(Color& origin, const Color& target) const;
    bool IsComplete() const;
    Routine delayPlayWinAnmation();

    static constexpr float speed = 0.5f;  // of each channel, a second
    static constexpr float maxDragTime = 1.5f, sameNeedDragTime = 1;

    Ref<HairSalonStepFinish> stepFinishSignal;
    Ref<HairSalonToNextStepSignal> toNextStepSignal;
    int hairColorIndex = 1;
    Ref<Transform> childImage;
    Ref<HairSalonChangeColorLoadingControl> loadingC;  // shared by all bottles
    Color pTargetColor, currentColor;
    std::shared_ptr<Material> currentMaterial;
    float dragCountTime = 0;  // for which the colour has changed, in all drags
    float sameDragTime = 0;   // over hair that has the colour already
    bool initSame = false;
    bool hasStop = false;
    // The channel that has the longest way shows in the bar: which, from where, and how far.
    int index = 0;
    float initValue = 0, maxValue = 0;
};

}  // namespace game
