#include "presentation/modals/AnimatorModalView.h"

namespace game {

void AnimatorModalView::Describe(Fields& fields) {
    AppModalView::Describe(fields);
    fields("_openTrigger", _openTrigger);
    fields("_closeTrigger", _closeTrigger);
}

void AnimatorModalView::Offer(Operations& operations) {
    operations("OnOpenAnimationComplete", this, &AnimatorModalView::OnOpenAnimationComplete);
    operations("OnCloseAnimationComplete", this, &AnimatorModalView::OnCloseAnimationComplete);
}

void AnimatorModalView::OnCreate() {
    _animator = GetComponent<Animator>();
}

// Hidden in the middle of its opening, it begins that anew.
void AnimatorModalView::OnEnable() {
    if (State() == States::Opening) OnOpen();
}

void AnimatorModalView::Open(const std::string& trigger) {
    _openTrigger = trigger;
    Open();
}

void AnimatorModalView::Close(const std::string& trigger) {
    _closeTrigger = trigger;
    Close();
}

void AnimatorModalView::OnOpen() {
    if (!_animator) return AppModalView::OnOpen();
    _animator->SetTrigger(_openTrigger);
}

// A hidden object plays nothing whose end could be waited for.
void AnimatorModalView::OnClose() {
    if (!_animator || !_animator->IsActive()) return AppModalView::OnClose();
    _animator->SetTrigger(_closeTrigger);
}

}  // namespace game
