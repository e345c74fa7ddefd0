#pragma once

#include "kernel/services/IBackButtonService.h"
#include "presentation/views/GameView.h"

namespace game {

// The back key closes the general dialog like its close button does, also while it is still
// opening: the modal itself listens only from then on.
class GameGenericDialogBackButtonProcess : public GameView, public IBackButtonListener {
public:
    void Inject(Injector& injector) override;
    void SubscribeToBackButtonEvent() override;
    void UnSubscribeFromBackButtonEvent() override;
    bool HandleBackButtonPress() override;

protected:
    void AddListeners() override { SubscribeToBackButtonEvent(); }
    void RemoveListeners() override { UnSubscribeFromBackButtonEvent(); }

private:
    Ref<IBackButtonService> backButtonService;
};

}  // namespace game
