#include "presentation/modals/GameModalView.h"

namespace game {

void GameModalView::Offer(Operations& operations) {
    operations("Close", this, &GameModalView::Close);
    operations("OnCloseAnimationComplete", this, &GameModalView::OnCloseAnimationComplete);
}

// The panel has to appear also when there is no context yet to register with.
void GameModalView::OnCreate() {
    _appModalView = GetComponent<AppModalView>();
    _animator = GetComponent<Animator>();
    if (_appModalView) _appModalView->OpenCompleteEvent().Add(this, &GameModalView::OnOpenComplete);
    MainView::OnCreate();
}

void GameModalView::OnOpenComplete() {
    if (_animator) _animator->SetTrigger(OPEN_TRIGGER);
}

void GameModalView::Close() {
    if (_animator)
        _animator->SetTrigger(CLOSE_TRIGGER);
    else
        OnCloseAnimationComplete();
}

void GameModalView::OnCloseAnimationComplete() {
    if (_appModalView) _appModalView->Close();
}

}  // namespace game
