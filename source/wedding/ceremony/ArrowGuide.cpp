/*
 * Shows a gesture by moving a finger from an arrow to an end point, mRepeatCount times, and then
 * lets the arrow pulse. The parts stay hidden until PlayStart, and PlayEnd destroys the whole
 * guide.
 */
#include "wedding/ceremony/ArrowGuide.h"

#include "engine/tween/Tween.h"

namespace game {
namespace {

constexpr float BeatTime = 0.5f;

}  // namespace

void ArrowGuide::Describe(Fields& fields) {
    GameView::Describe(fields);
    fields("m_Finger", m_Finger);
    fields("m_EndPos", m_EndPos);
    fields("m_Arrow", m_Arrow);
}

void ArrowGuide::AddListeners() {
    GameView::AddListeners();
    Show(false);
}

void ArrowGuide::Show(bool show) {
    for (const Ref<SceneObject>& part : {m_Finger, m_EndPos, m_Arrow})
        if (part) part->SetActive(show);
}

// The game's clock stands meanwhile.
void ArrowGuide::PlayStart() {
    Show(true);
    // The parts that exist are shown, but nothing moves unless all three are there.
    if (!m_Finger || !m_EndPos || !m_Arrow) return;
    // Ends the tweens of an earlier start; its pulse may have left the arrow larger than 1.
    Tweens::Cancel(*m_Finger);
    Tweens::Cancel(*m_Arrow);
    m_Arrow->GetTransform().SetLocalScale(glm::vec3(1));
    m_Finger->GetTransform().SetPosition(m_Arrow->GetTransform().GetPosition());
    Tweens::Move(*m_Finger, m_EndPos->GetTransform().GetPosition(), mAnimTime)
        .SetIgnoreTimeScale()
        .SetRepeat(mRepeatCount)
        .OnComplete({this, [this] {
                         m_Finger->SetActive(false);
                         CallOn();
                     }});
}

// Nothing else moves until the player cuts, however long that takes.
void ArrowGuide::CallOn() {
    // Grows by 15 percent in half a second and shrinks back in the next.
    Tweens::Scale(*m_Arrow, glm::vec3(1.15f), BeatTime)
        .SetEase(Ease::InOutSine)
        .SetPingPong()
        .SetIgnoreTimeScale();
}

void ArrowGuide::PlayEnd() {
    GetObject().SetActive(false);
    GetObject().Destroy();
}

}  // namespace game
