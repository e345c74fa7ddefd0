#pragma once

#include "beauty/hairsalon/HairSalonBaseItem.h"

namespace game {

// The fine comb: it finds out that somebody lives in the hair, and shows them in a popup.
class HairSalonBacteriaCombView : public HairSalonBaseItem {
public:
    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;

protected:
    void AddListeners() override;
    void OnFNDragStart(const PointerEvent& event) override;
    void OnFNDragMove(const PointerEvent& event) override;
    void OnFNDragEnd(const PointerEvent& event) override;
    void MoveBackFinish() override;
    Ref<Transform> FindPlace() const override { return paoWaterParent; }

private:
    bool IsOverPlace() const;
    void ResetShowBug() { hasShowBug = false; }

    static constexpr float showBugNeedTime = 1;

    Ref<HairSalonBacteriaCombResetSignal> resetSignal;
    Ref<Transform> paoWaterParent;  // where to comb
    Ref<AudioSource> audio;
    bool hasShowBug = false;  // until the popup has closed
    float showBugtime = 0;
};

}  // namespace game
