#pragma once

#include <vector>

#include "kernel/services/IBackButtonService.h"
#include "kernel/services/IDravoCoreServices.h"
#include "presentation/views/GameView.h"

namespace game {

// Hands each press of the back key to one receiver: the publishing SDK, if it wants it, or the
// listeners, the last one added first, until one handles it.
class BackButtonService : public MainView, public IBackButtonService {
public:
    void Inject(Injector& injector) override;
    void OnFrame() override;
    TaskPtr GetInitializer(IServiceResolver& resolver) override;

    void AddListener(Ref<IBackButtonListener> listener) override;
    void RemoveListener(const Ref<IBackButtonListener>& listener) override;
    void DefaultBackButtonAction() override;

    // What a press of the key does.
    void HandlePress();

private:
    Ref<IDravoCoreServices> dravoCoreServices;
    std::vector<Ref<IBackButtonListener>> _listeners;
};

}  // namespace game
