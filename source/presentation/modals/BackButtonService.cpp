/*
 * Passes a press of the escape key on until somebody takes it. The publishing SDK is asked first,
 * and its yes ends the matter. Otherwise the listeners are asked from the newest to the oldest,
 * each by its own answer. A press that nobody takes has no further effect here.
 */
#include "presentation/modals/BackButtonService.h"

#include <algorithm>

#include "core/tasks/EnumerableAction.h"
#include "engine/device/Application.h"
#include "engine/device/Guard.h"
#include "engine/input/Input.h"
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

// Takes off one entry, the earliest; a listener added twice stays on once. An unknown one is
// ignored.
void BackButtonService::RemoveListener(const Ref<IBackButtonListener>& listener) {
    const auto found = std::find(_listeners.begin(), _listeners.end(), listener);
    if (found != _listeners.end()) _listeners.erase(found);
}

void BackButtonService::DefaultBackButtonAction() {
    Application::Quit();
}

void BackButtonService::OnFrame() {
    if (Input::IsPressed(Key::Escape)) HandlePress();
}

// A listener may take itself or others off, or add a new one, which isn't asked this time.
void BackButtonService::HandlePress() {
    if (dravoCoreServices && dravoCoreServices->OnBackPressed()) return;
    std::erase(_listeners, nullptr);
    // A copy, since a listener may change the list while it is asked, which would invalidate the
    // iterators.
    const auto asked = _listeners;
    for (auto listener = asked.rbegin(); listener != asked.rend(); ++listener) {
        // Looked up in the live list: if C, asked first, removes B, then B is skipped and A comes
        // next.
        const bool isStillThere = *listener && std::find(_listeners.begin(), _listeners.end(),
                                                         *listener) != _listeners.end();
        bool isHandled = false;
        if (isStillThere)
            Guarded("handling the back key",
                    [&] { isHandled = (*listener)->HandleBackButtonPress(); });
        if (isHandled) return;
    }
}

}  // namespace game
