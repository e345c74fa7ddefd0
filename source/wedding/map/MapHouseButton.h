#pragma once

#include "game/ids/GameSceneID.h"
#include "game/ui/FNButton.h"

namespace game {

class GameMainController;

// A house on the map: opens one activity scene.
class MapHouseButton : public FNButton {
public:
    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;

    GameSceneID SceneID() const { return m_SceneID; }
    bool scenceUnClick() const { return mScenceUnClick; }
    // Tints the house while its scene can't be entered.
    void SetscenceUnClick(bool unClick);

protected:
    void AddListeners() override;

private:
    Ref<GameMainController> m_MianCtrl;
    GameSceneID m_SceneID = GameSceneID::None;
    Color maskColor{128 / 255.0f, 128 / 255.0f, 128 / 255.0f, 1};
    Color normalColor = Color::White;
    bool mScenceUnClick = false;
    Ref<Image> mHouseImage;
};

}  // namespace game
