#pragma once

#include "engine/animation/Animator.h"
#include "engine/ioc/View.h"
#include "engine/object/Operations.h"
#include "presentation/modals/ModalSignals.h"

namespace game {

// A panel inside a screen, which is no modal of its own: its controls open and close it.
class InnerPopUpOpenClose : public View {
public:
    void Describe(Fields& fields) override;
    void Offer(Operations& operations) override;
    void Inject(Injector& injector) override;
    void OnCreate() override;

    void OpenPanel() { Show(true); }
    void ClosePanel() { Show(false); }

    Ref<SceneObject> maskSceneObject;
    bool hideHudElements = false;

private:
    void Show(bool isOpen);

    Ref<Animator> _animator;
    Ref<InnerPopUpHideHudElementsSignal> hideHudElementsSignal;
};

}  // namespace game
