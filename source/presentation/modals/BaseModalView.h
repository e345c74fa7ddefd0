#pragma once

#include "engine/object/Operations.h"
#include "kernel/services/IBackButtonService.h"
#include "presentation/modals/AppModalView.h"
#include "presentation/modals/ModalSignals.h"
#include "presentation/views/GameView.h"

namespace game {

// Stands beside a modal's view: closes it at the back key while it is open, and tells everybody
// when it has opened and closed.
class BaseModalView : public GameView, public IBackButtonListener {
public:
    void Inject(Injector& injector) override;
    void Offer(Operations& operations) override;
    void OnCreate() override;

    void SubscribeToBackButtonEvent() override;
    void UnSubscribeFromBackButtonEvent() override;
    // Not while the modal is hidden behind another one.
    bool HandleBackButtonPress() override;
    virtual void OnModalOpenComplete();
    virtual void OnModalCloseComplete();
    // What the signals carry: the object's name.
    virtual std::string GetId() const { return GetName(); }

    void CloseModalView();

protected:
    void AddListeners() override;
    void RemoveListeners() override;

    Ref<IBackButtonService> backButtonService;
    Ref<ModalClosedSignal> modalClosedSignal;
    Ref<ModalOpenedSignal> modalOpenedSignal;
    Ref<AppModalView> _appModalView;

private:
    void OnOpened();
    void OnClosed();
};

}  // namespace game
