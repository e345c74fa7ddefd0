#pragma once

#include "game/lists/FNScrollDragButton.h"
#include "game/scenes/GameMainController.h"

namespace game {

// An entry of a list that leads to another scene.
class DressChangeSceneButton : public FNScrollDragButton {
public:
    void Describe(Fields& fields) override {
        FNScrollDragButton::Describe(fields);
        fields("sceneID", sceneID);
    }

    GameSceneID sceneID = GameSceneID::None;

protected:
    void OnButtonClick() override {
        FNScrollDragButton::OnButtonClick();
        GameMainController::EnterScene(sceneID);
    }
};

}  // namespace game
