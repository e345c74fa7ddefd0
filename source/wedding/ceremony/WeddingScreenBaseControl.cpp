/*
 * Loads a step's screen under the interface camera, connects its buttons and removes it when the
 * player goes on. AddListeners calls InitControl, whose handlers lead clicks to the virtual
 * OnButtonClick, so a derived screen can take its own buttons first and pass on the rest.
 */
#include "wedding/ceremony/WeddingScreenBaseControl.h"

#include "game/scenes/GameMainController.h"
#include "game/utilities/FNLoad.h"

namespace game {

Ref<SceneObject> WeddingScreenBaseControl::Load(const std::string& path) {
    const Ref<Camera> camera = GameMainController::UICamera();
    return camera ? FNLoad::LoadSceneObject(path, &camera->GetTransform(), true) : nullptr;
}

void WeddingScreenBaseControl::Describe(Fields& fields) {
    GameView::Describe(fields);
    fields("m_ScreenRoot", m_ScreenRoot);
}

void WeddingScreenBaseControl::AddListeners() {
    GameView::AddListeners();
    InitControl();
}

void WeddingScreenBaseControl::InitControl() {
    for (const Ref<FNButton>& button : GetComponentsInChildren<FNButton>(true)) {
        button->onClick.Add(this, [this](FNButton& clicked) { OnButtonClick(clicked); });
        if (button->ButtonID() != GameButtonID::Next_Screen) continue;
        if (auto* next = dynamic_cast<WeddingNextScreenButton*>(button.Get()))
            nextScreenBttton = next;
    }
}

void WeddingScreenBaseControl::OnButtonClick(FNButton& button) {
    if (button.ButtonID() != GameButtonID::Next_Screen || hasNextScreenButtonClicked) return;
    // Set before the routine starts, so that a second click during the EndDelay of 0.1 seconds is
    // dropped and the scene isn't told twice.
    hasNextScreenButtonClicked = true;
    StartRoutine(NextScreenButtonClick());
}

Routine WeddingScreenBaseControl::NextScreenButtonClick() {
    OnNextScreenBtnClick();
    co_yield Seconds(EndDelay);
    GetObject().Destroy();
}

}  // namespace game
