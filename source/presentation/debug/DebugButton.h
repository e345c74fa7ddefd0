#pragma once

#include "core/Namespace.h"
#include "presentation/views/GameView.h"

namespace game {

// Opens and closes the debug panel. With a debug canvas of the game's own, "Debug/GameDebugCanvas",
// each press goes on from nothing to that one, to the panel and to nothing again.
class DebugButton : public GameView {
public:
    void Describe(Fields& fields) override;
    void Offer(Operations& operations) override;

    void ToggleOnClick();

protected:
    void OnRegister() override;

private:
    Ref<SceneObject> debugPanel;
    Ref<SceneObject> _gameDebugView;
};

}  // namespace game
