#pragma once

#include "core/Namespace.h"
#include "presentation/views/GameView.h"

namespace game {

// Opens and closes the debug panel. With a debug canvas of the game's own, "Debug/GameDebugCanvas",
// each press goes on from nothing to that one, to the panel and to nothing again.
class DebugButton : public GameView {
public:
    enum class DebugState {
        DebugPanelClosed = 0,
        ShowingGameSpecificDebug = 1,
        ShowingVeskDebug = 2,
    };

    void Describe(Fields& fields) override;
    void Offer(Operations& operations) override;

    void ToggleOnClick();

protected:
    void OnRegister() override;

private:
    DebugState State() const;

    Ref<SceneObject> debugPanel;
    Ref<SceneObject> _gameDebugView;
};

}  // namespace game
