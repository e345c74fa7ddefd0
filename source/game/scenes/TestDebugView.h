/*
 * Declares a debug view that takes its references from the injector and whose click does nothing.
 */
#pragma once

#include "presentation/views/GameView.h"

namespace game {

class GameMainController;
class SoundManager;

// A developers' screen.
class TestDebugView : public GameView {
public:
    void Inject(Injector& injector) override;
    // Makes OnClick reachable by its name as text.
    void Offer(Operations& operations) override;
    void OnClick() {}
    void OnSceneLoadFinished(const std::string& location, const std::string& status);

private:
    Ref<GameMainController> m_MainController;
    Ref<SoundManager> m_SoundManager;
};

}  // namespace game
