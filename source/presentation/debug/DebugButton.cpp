/*
 * Cycles two debug displays with one button. OnRegister makes the optional canvas and hides it,
 * State reads from the objects themselves which display is active, and ToggleOnClick derives the
 * next step from that and sets both.
 */
#include "presentation/debug/DebugButton.h"

#include "engine/object/Fields.h"
#include "engine/object/Operations.h"
#include "engine/object/Template.h"
#include "engine/object/World.h"
#include "engine/resource/Resources.h"

namespace game {

void DebugButton::Describe(Fields& fields) {
    GameView::Describe(fields);
    fields("debugPanel", debugPanel);
}

void DebugButton::Offer(Operations& operations) {
    GameView::Offer(operations);
    operations("ToggleOnClick", this, &DebugButton::ToggleOnClick);
}

void DebugButton::OnRegister() {
    GameView::OnRegister();
    const auto canvas = Resources::Load<Template>("Debug/GameDebugCanvas");
    if (!canvas) return;
    _gameDebugView = &World::Instantiate(*canvas);
    // Persist keeps the canvas across scene changes.
    _gameDebugView->Persist();
    _gameDebugView->SetActive(false);
    logger->Log(Tag(), "Loaded game debug canvas...");
}

DebugButton::DebugState DebugButton::State() const {
    // The canvas is asked first, so it wins if both are active.
    if (_gameDebugView && _gameDebugView->IsActiveSelf())
        return DebugState::ShowingGameSpecificDebug;
    return debugPanel->IsActiveSelf() ? DebugState::ShowingVeskDebug : DebugState::DebugPanelClosed;
}

void DebugButton::ToggleOnClick() {
    using enum DebugState;
    // Closed is the default and thus what follows the panel: with a canvas the states run 0, 1, 2,
    // 0, without one 0, 2, 0.
    DebugState next = DebugPanelClosed;
    if (State() == DebugPanelClosed)
        next = _gameDebugView ? ShowingGameSpecificDebug : ShowingVeskDebug;
    if (State() == ShowingGameSpecificDebug) next = ShowingVeskDebug;
    if (_gameDebugView) _gameDebugView->SetActive(next == ShowingGameSpecificDebug);
    debugPanel->SetActive(next == ShowingVeskDebug);
}

}  // namespace game
