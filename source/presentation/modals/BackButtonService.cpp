#include "presentation/modals/BackButtonService.h"

#include <algorithm>

#include "core/tasks/EnumerableAction.h"
#include "engine/device/Application.h"
#include "engine/ioc/Injector.h"

namespace game {

void BackButtonService::Inject(Injector& injector) {
    MainView::Inject(injector);
    injector(dravoCoreServices);
}

TaskPtr BackButtonService::GetInitializer(IServiceResolver& resolver) {
    const RoutineFactory nothing = [] { return EnumerableAction::NullAction(); };
    return resolver.TaskFactory()->FromEnumerableAction(nothing);
}

void BackButtonService::AddListener(Ref<IBackButtonListener> listener) {
    _listeners.push_back(std::move(listener));
}

void BackButtonService::RemoveListener(const Ref<IBackButtonListener>& listener) {
    const auto found = std::find(_listeners.begin(), _listeners.end(), listener);
    if (found != _listeners.end()) _listeners.erase(found);
}

void BackButtonService::DefaultBackButtonAction() {
    Application::Quit();
}

void BackButtonService::HandlePress() {
    if (dravoCoreServices && dravoCoreServices->OnBackPressed()) return;
    // A listener may take itself or others off, or add a new one, which isn't asked this time.
    for (std::size_t i = _listeners.size(); i-- > 0;) {
        if (i >= _listeners.size()) continue;
        const Ref<IBackButtonListener> listener = _listeners[i];
        if (!listener)
            _listeners.erase(_listeners.begin() + static_cast<std::ptrdiff_t>(i));
        else if (listener->HandleBackButtonPress())
            return;
    }
}

}  // namespace game
