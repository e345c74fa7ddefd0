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
    _gameDebugView->Persist();
    _gameDebugView->SetActive(false);
    logger->Log(Tag(), "Loaded game debug canvas...");
}

void DebugButton::ToggleOnClick() {
    const bool isPanelShown = debugPanel->IsActiveSelf();
    if (!_gameDebugView) return debugPanel->SetActive(!isPanelShown);
    const bool isGameViewShown = _gameDebugView->IsActiveSelf();
    _gameDebugView->SetActive(!isGameViewShown && !isPanelShown);
    debugPanel->SetActive(isGameViewShown);
}

}  // namespace game
