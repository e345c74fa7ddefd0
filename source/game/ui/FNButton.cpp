/*
 * Turns pointer events into presses and clicks. Down and up go through OnButtonPress, which scales
 * the button and raises onPress; a click goes through OnButtonClick, which subclasses extend or
 * replace. The scale noted in OnCreate is the one a release returns to, and m_isGrown tells
 * whether there is growth to take back.
 */
#include "game/ui/FNButton.h"

#include "engine/ui/Image.h"
#include "game/audio/FNSound.h"

namespace game {
namespace {

constexpr float PressedScale = 1.1f;

}  // namespace

void FNButton::Describe(Fields& fields) {
    GameView::Describe(fields);
    fields("m_ButtonID", m_ButtonID);
    fields("m_SoundType", m_SoundType);
    fields("PressAnimation", PressAnimation);
    fields("m_Enable", m_Enable);
}

void FNButton::OnCreate() {
    GameView::OnCreate();
    // Growing multiplies this noted value and not the current scale, so repeated presses can't add
    // up.
    _localScale = GetTransform().GetLocalScale();
}

void FNButton::OnDisable() {
    GameView::OnDisable();
    // Hidden under a finger, it would come back as large as it was pressed.
    if (std::exchange(m_isGrown, false)) GetTransform().SetLocalScale(_localScale);
}

void FNButton::OnPointerDown(const PointerEvent& event) {
    OnButtonPress(true);
    OnButtonPressDown(event);
}

void FNButton::OnPointerUp(const PointerEvent& event) {
    OnButtonPress(false);
    OnButtonPressUp(event);
}

void FNButton::OnPointerClick(const PointerEvent&) {
    if (m_Enable) OnButtonClick();
}

void FNButton::OnButtonPress(bool press) {
    // One that was disabled while it was held still takes its size back.
    if (!press && m_isGrown) {
        m_isGrown = false;
        GetTransform().SetLocalScale(_localScale);
    }
    // Without PressAnimation the press isn't reported either: onPress stays silent, not just the
    // scale.
    if (!m_Enable || !PressAnimation) return;
    if (press) {
        m_isGrown = true;
        GetTransform().SetLocalScale(_localScale * PressedScale);
    }
    onPress.Invoke(*this, press);
}

void FNButton::OnButtonClick() {
    FNSound::Play(m_SoundType);
    onClick.Invoke(*this);
}

void FNToggleButton::Describe(Fields& fields) {
    FNButton::Describe(fields);
    fields("onSprite", onSprite);
    fields("offSprite", offSprite);
    fields("m_IconImage", m_IconImage);
    fields("isOn", isOn);
}

void FNToggleButton::OnCreate() {
    if (!m_IconImage) m_IconImage = GetComponent<Image>();
    UpdateSprite();
    FNButton::OnCreate();
}

void FNToggleButton::UpdateSprite() {
    if (!onSprite || !offSprite || !m_IconImage) return;
    m_IconImage->SetSprite(isOn ? onSprite : offSprite);
    m_IconImage->SetNativeSize();
}

void FNToggleButton::SetOn(bool enable) {
    isOn = enable;
    UpdateSprite();
}

// Doesn't call the base, so neither the sound nor onClick comes from here. Without an image the
// state doesn't turn over.
void FNToggleButton::OnButtonClick() {
    if (!m_IconImage) return;
    isOn = !isOn;
    UpdateSprite();
}

void FNItemButton::Describe(Fields& fields) {
    FNButton::Describe(fields);
    fields("m_ItemID", m_ItemID);
}

void FNItemButton::OnButtonClick() {
    // The base comes first, so the sound and onClick precede onItemClick.
    FNButton::OnButtonClick();
    onItemClick.Invoke(m_ItemID);
}

}  // namespace game
