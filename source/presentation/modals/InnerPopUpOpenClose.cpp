/*
 * Opens and closes a panel within a screen by an animator trigger, and switches its mask and the
 * screen's displays along with it.
 */
#include "presentation/modals/InnerPopUpOpenClose.h"

#include "engine/ioc/Injector.h"
#include "presentation/modals/GameModalView.h"

namespace game {

void InnerPopUpOpenClose::Describe(Fields& fields) {
    View::Describe(fields);
    fields("maskSceneObject", maskSceneObject);
    fields("hideHudElements", hideHudElements);
}

void InnerPopUpOpenClose::Offer(Operations& operations) {
    operations("OpenPanel", this, &InnerPopUpOpenClose::OpenPanel);
    operations("ClosePanel", this, &InnerPopUpOpenClose::ClosePanel);
}

void InnerPopUpOpenClose::Inject(Injector& injector) {
    injector(hideHudElementsSignal);
}

void InnerPopUpOpenClose::OnCreate() {
    View::OnCreate();
    _animator = GetComponent<Animator>();
}

// Uses the trigger names of GameModalView, so an animator made for a modal's panel fits here too.
// Animator, mask and signal are each optional; the signal carries true to hide the displays and
// false to show them again.
void InnerPopUpOpenClose::Show(bool isOpen) {
    if (_animator)
        _animator->SetTrigger(isOpen ? GameModalView::OPEN_TRIGGER : GameModalView::CLOSE_TRIGGER);
    if (maskSceneObject) maskSceneObject->SetActive(isOpen);
    if (hideHudElements && hideHudElementsSignal) hideHudElementsSignal->Dispatch(isOpen);
}

}  // namespace game
