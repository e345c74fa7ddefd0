/*
 * Listens for the back key on behalf of the general dialog beside it, and turns a press into a
 * click on the dialog's close button.
 */
#include "presentation/modals/GameGenericDialogBackButtonProcess.h"

#include "engine/ioc/Injector.h"
#include "presentation/modals/UGuiGeneralDialog.h"

namespace game {

void GameGenericDialogBackButtonProcess::Inject(Injector& injector) {
    GameView::Inject(injector);
    injector(backButtonService);
}

void GameGenericDialogBackButtonProcess::SubscribeToBackButtonEvent() {
    if (backButtonService) backButtonService->AddListener(this);
}

void GameGenericDialogBackButtonProcess::UnSubscribeFromBackButtonEvent() {
    if (backButtonService) backButtonService->RemoveListener(this);
}

// Returns false when the object is inactive or has no dialog, so that the press goes on to the
// next listener.
bool GameGenericDialogBackButtonProcess::HandleBackButtonPress() {
    const Ref<UGuiGeneralDialog> dialog = IsActive() ? GetComponent<UGuiGeneralDialog>() : nullptr;
    if (!dialog) return false;
    dialog->OnCloseClick();  // may end it at once
    return true;
}

}  // namespace game
