#pragma once

#include "game/ui/FNButton.h"

namespace game {

// A gift box that beats until it is tapped, and then opens with a burst, once.
class MapGiftButton : public FNButton {
public:
    void Describe(Fields& fields) override;
    void OnEnable() override;
    void OnDisable() override;

    bool isClicked() const { return m_isClicked; }
    void OnGiftClicked();

protected:
    void OnButtonClick() override;

private:
    Routine PlayScaleAnim();
    Routine GiftBoxCloseAnim();

    // What takes its place when it bursts.
    Ref<SceneObject> m_Open;
    bool m_isClicked = false;
    bool isPlayingAnim = false;
};

// Turns without end, for the rays behind the box.
class MapGiftAutoRotation : public Component {
public:
    void Describe(Fields& fields) override;
    void OnEnable() override;

private:
    Routine PlayAnim();

    float m_RotationSpeed = 90;
};

}  // namespace game
