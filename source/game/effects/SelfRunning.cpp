/*
 * Holds small components that run by themselves once their object is there. UIAutoActive and
 * FNRotate do their work in OnFrame, the one by comparing the clock with a due time, the other by
 * the length of the frame. SpriteAnimaton and RandomChangeMashColor use endless routines that wait
 * between their steps. TextUnderLine does its work once, in the first frame.
 */
#include "game/effects/SelfRunning.h"

#include <cmath>

#include "core/utilities/Random.h"
#include "engine/object/Operations.h"
#include "engine/render/MeshRenderer.h"
#include "engine/routine/Clock.h"
#include "engine/routine/Routine.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace game {

void UIAutoActive::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("timeDuration", timeDuration);
    fields("delayTime", delayTime);
    fields("targetAnimObj", targetAnimObj);
}

void UIAutoActive::Offer(Operations& operations) {
    Component::Offer(operations);
    operations("ShowEffect", this, &UIAutoActive::ShowEffect);
}

void UIAutoActive::OnFirstFrame() {
    timeRecord = Clock::Time() + delayTime;
}

void UIAutoActive::OnFrame() {
    // With a delayTime of 2 and a timeDuration of 1, the target is switched about 2, 3 and 4
    // seconds after the first frame.
    if (!targetAnimObj || stopEffect || Clock::Time() < timeRecord) return;
    targetAnimObj->SetActive(!targetAnimObj->IsActiveSelf());
    // Counted from now, not from the time it was due, so a late frame moves the later switches
    // instead of causing several in a row.
    timeRecord = Clock::Time() + timeDuration;
}

// Hiding also stops the switching until it is called with true. Showing starts the delay again,
// after which the first switch hides the target.
void UIAutoActive::ShowEffect(bool show) {
    stopEffect = !show;
    timeRecord = Clock::Time() + delayTime;
    if (targetAnimObj) targetAnimObj->SetActive(show);
}

void SpriteAnimaton::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("m_Time", m_Time);
    fields("m_Sprites", m_Sprites);
}

void SpriteAnimaton::OnEnable() {
    // Play takes the index modulo the number of pictures, which must not be 0.
    if (m_Sprites.empty() || m_Time <= 0) return;
    // m_Time is for a whole round: 1 second and 4 pictures give 0.25 seconds each.
    m_Coroutine = StartRoutine(Play(m_Time / static_cast<double>(m_Sprites.size())));
}

Routine SpriteAnimaton::Play(double speed) {
    const Ref<Image> image = GetComponent<Image>();
    while (image) {
        // m_Index starts at 1, so the first round begins with the second picture. The modulo makes
        // that 0 when there is only one.
        image->SetSprite(m_Sprites[m_Index % m_Sprites.size()]);
        image->SetNativeSize();
        m_Index = (m_Index + 1) % m_Sprites.size();
        co_yield RealSeconds(speed);
    }
}

void RandomChangeMashColor::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("m_RandomSameColor", m_RandomSameColor);
    fields("m_Time", m_Time);
    fields("m_Colors", m_Colors);
}

void RandomChangeMashColor::OnFirstFrame() {
    m_RenderList = GetComponentsInChildren<MeshRenderer>();
    StartRoutine(ChangeColors());
}

Color RandomChangeMashColor::PickColor() const {
    if (m_Colors.empty()) return Color::Clear;
    return m_Colors[static_cast<std::size_t>(Random::Range(0, static_cast<int>(m_Colors.size())))];
}

Routine RandomChangeMashColor::ChangeColors() {
    for (;;) {
        Color color = PickColor();
        for (const Ref<MeshRenderer>& renderer : m_RenderList) {
            if (!renderer) continue;
            if (!m_RandomSameColor) color = PickColor();
            // A renderer that is gone was skipped above, as the list is filled only once.
            const auto material = renderer->GetMaterial();
            for (const char* property : {"_TintColor", "_ConeColor"}) {
                if (!material->HasProperty(property)) continue;
                material->SetColor(property, color.WithAlpha(material->GetColor(property).a));
                // Only the first property found is changed, so _TintColor goes before _ConeColor.
                break;
            }
        }
        co_yield Seconds(m_Time);
    }
}

void TextUnderLine::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("underlineText", underlineText);
}

void TextUnderLine::OnFirstFrame() {
    const Ref<Text> text = GetComponent<Text>();
    if (!text || !underlineText) return;
    RectTransform& line = underlineText->GetRectTransform();
    // Stretches the line over the whole rectangle of its parent, with no margin.
    line.SetAnchorMin({0, 0});
    line.SetAnchorMax({1, 1});
    line.SetSizeDelta({0, 0});
    line.SetAnchoredPosition({0, 0});
    underlineText->SetText("_");
    const float stroke = underlineText->GetNativeSize().x;
    // A single stroke was set above to measure its width. A text 103 wide and strokes of 10 give
    // 10.3, rounded to 10. A width of 0 is not divided by and gives one stroke.
    const float strokes = stroke > 0 ? std::nearbyint(text->GetNativeSize().x / stroke) : 1;
    underlineText->SetText(std::string(static_cast<std::size_t>(std::max(strokes, 1.0f)), '_'));
}

void FNRotate::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("speed", speed);
    fields("m_Rotate_X", m_Rotate_X);
    fields("m_Rotate_Y", m_Rotate_Y);
    fields("m_Rotate_Z", m_Rotate_Z);
}

void FNRotate::OnFrame() {
    // Scaled by the frame's length, so the pace doesn't depend on the frame rate: at a speed of 2,
    // a frame of 0.5 seconds turns by 1 degree.
    const float way = speed * Clock::FrameTime();
    if (m_Rotate_X) GetTransform().Rotate({way, 0, 0});
    if (m_Rotate_Y) GetTransform().Rotate({0, way, 0});
    // With several axes these are separate turns, X first and Z last; another order would lead to
    // another attitude.
    if (m_Rotate_Z) GetTransform().Rotate({0, 0, way});
}

}  // namespace game
