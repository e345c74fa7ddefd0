#pragma once

#include "beauty/hairsalon/HairSalonBaseItem.h"

namespace game {

// A tool that changes the hair itself, while its tip is over it.
class HairSalonHairItem : public HairSalonBaseItem {
public:
    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;
    void OnEnable() override;

protected:
    void OnFNDragStart(const PointerEvent& event) override;
    Ref<Transform> FindPlace() const override { return &mCollider->GetTransform(); }
    bool IsOverHair() const;
    void PlayWin() const;

    Ref<HairSalonPlayCompletePSSignal> completePsSignal;
    Ref<SceneObject> mCollider;  // the hair's shape on the screen
    Ref<AudioSource> sound;
    bool canDragOnStart = false;  // this drag was accepted, and isn't over
};

}  // namespace game
