#pragma once

#include "beauty/hairsalon/HairSalonHairItem.h"
#include "engine/render/ParticleSystem.h"
#include "engine/routine/Routine.h"

namespace game {

// A comb that gives the bride a hair style of its own.
class HairSalonCombView : public HairSalonHairItem {
public:
    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;
    void OnBeginDrag(const PointerEvent& event) override;

protected:
    void OnFNDragStart(const PointerEvent& event) override;
    void OnFNDragMove(const PointerEvent& event) override;
    void OnFNDragEnd(const PointerEvent& event) override;

private:
    void ChangeStyle();
    Routine delayPlayWinAnmation();

    static constexpr float changeTypeNeedTime = 1, sameNeedDragTime = 1;

    Ref<HairSalonAllCompleteSignal> completeAllSignal;
    int hairTypeIndex = 1;
    Ref<ParticleSystem> ps;    // strands that fly while it combs
    float showChangetime = 0;  // over hair of another style, in all drags of this comb
    float sameDragTime = 0;    // over hair that has the style already
    bool initSame = false;     // she wears it already
    bool m_IsDone = false;     // the style was changed in this drag
};

}  // namespace game
