#include "presentation/modals/BaseModalView.h"

#include "engine/ioc/Injector.h"

namespace game {

void BaseModalView::Inject(Injector& injector) {
    GameView::Inject(injector);
    injector(backButtonService);
    injector(modalClosedSignal);
    injector(modalOpenedSignal);
}

void BaseModalView::Offer(Operations& operations) {
    operations("CloseModalView", this, &BaseModalView::CloseModalView);
}

void BaseModalView::OnCreate() {
    _appModalView = GetComponent<AppModalView>();
    GameView::OnCreate();
}

void BaseModalView::AddListeners() {
    GameView::AddListeners();
    if (!_appModalView) return;
    _appModalView->OpenCompleteEvent().Add(this, &BaseModalView::OnOpened);
    _appModalView->CloseCompleteEvent().Add(this, &BaseModalView::OnClosed);
}

void BaseModalView::RemoveListeners() {
    // It may be destroyed while its modal is open.
    BaseModalView::UnSubscribeFromBackButtonEvent();
}

// Subclasses may give the two operations for the back key another meaning; the modal itself always
// listens while it is open, and once only, also when it is opened again in the middle of closing.
void BaseModalView::OnOpened() {
    BaseModalView::UnSubscribeFromBackButtonEvent();
    BaseModalView::SubscribeToBackButtonEvent();
    OnModalOpenComplete();
}

void BaseModalView::OnClosed() {
    BaseModalView::UnSubscribeFromBackButtonEvent();
    OnModalCloseComplete();
}

void BaseModalView::SubscribeToBackButtonEvent() {
    if (backButtonService) backButtonService->AddListener(this);
}

void BaseModalView::UnSubscribeFromBackButtonEvent() {
    if (backButtonService) backButtonService->RemoveListener(this);
}

bool BaseModalView::HandleBackButtonPress() {
    if (!_appModalView || _appModalView->IsInBackground()) return false;
    CloseModalView();
    return true;
}

void BaseModalView::OnModalOpenComplete() {
    if (modalOpenedSignal) modalOpenedSignal->Dispatch(GetId());
}

void BaseModalView::OnModalCloseComplete() {
    if (modalClosedSignal) modalClosedSignal->Dispatch(GetId());
}

void BaseModalView::CloseModalView() {
    if (_appModalView) _appModalView->Close();
}

}  // namespace game
