#pragma once

#include <memory>

#include "engine/ui/PointerEvent.h"
#include "game/audio/GameAudioType.h"
#include "game/ids/GameButtonID.h"
#include "game/ids/GameItemID.h"
#include "presentation/views/GameView.h"

namespace engine {
class Image;
class Sprite;
}  // namespace engine

namespace game {

// The game's button: grows while it is pressed, makes a sound and tells of its click. Scenes and
// popups hear the clicks of all buttons below them.
class FNButton : public GameView,
                 public IPointerDownHandler,
                 public IPointerUpHandler,
                 public IPointerClickHandler {
public:
    void Describe(Fields& fields) override;
    void OnCreate() override;
    void OnDisable() override;

    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnPointerClick(const PointerEvent& event) override;

    GameButtonID ButtonID() const { return m_ButtonID; }
    void SetButtonID(GameButtonID id) { m_ButtonID = id; }
    // A disabled button ignores clicks and doesn't move.
    void SetEnable(bool enable) { m_Enable = enable; }
    bool IsEnable() const { return m_Enable; }

    Event<FNButton&> onClick;
    Event<FNButton&, bool> onPress;
    bool PressAnimation = true;
    GameAudioType m_SoundType = GameAudioType::Button_Normal;

protected:
    virtual void OnButtonPress(bool press);
    virtual void OnButtonClick();
    virtual void OnButtonPressDown(const PointerEvent&) {}
    virtual void OnButtonPressUp(const PointerEvent&) {}

    glm::vec3 _localScale{1};
    GameButtonID m_ButtonID = GameButtonID::None;
    bool m_Enable = true;

private:
    bool m_isGrown = false;
};

// A button that is on or off, with a picture for each.
class FNToggleButton : public FNButton {
public:
    void Describe(Fields& fields) override;
    void OnCreate() override;

    void SetOn(bool enable);
    virtual void UpdateSprite();

    std::shared_ptr<Sprite> onSprite, offSprite;
    Ref<Image> m_IconImage;
    bool isOn = false;

protected:
    // Only turns it over: subclasses act after calling this.
    void OnButtonClick() override;
};

// A button that also tells which item it stands for.
class FNItemButton : public FNButton {
public:
    void Describe(Fields& fields) override;
    GameItemID ItemID() const { return m_ItemID; }

    Event<GameItemID> onItemClick;

protected:
    void OnButtonClick() override;

    GameItemID m_ItemID = GameItemID::None;
};

}  // namespace game
