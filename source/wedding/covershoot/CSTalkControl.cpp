/*
 * Plays the speaker's entry, pause and exit as one routine, which a caller can wait for. The
 * bubble is shrunk to nothing on the first frame, so that it can grow once the speaker is up.
 */
#include "wedding/covershoot/CSTalkControl.h"

#include "engine/routine/Routine.h"
#include "game/utilities/FNAction.h"

namespace game {

void CSTalkControl::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("m_Talk", m_Talk);
    fields("m_HidePose_Y", m_HidePose_Y);
    fields("m_ShowTime", m_ShowTime);
}

void CSTalkControl::OnFirstFrame() {
    m_Talk->GetTransform().SetLocalScale(glm::vec3(0));
}

Routine CSTalkControl::Show() {
    FNAction::MoveLocalY(GetObject(), 0, 0.3f, Ease::Linear);
    co_yield Seconds(0.3);
    FNAction::ScaleTo(*m_Talk, glm::vec3(1), 0.2f, Ease::Linear);
    // The extra 0.2 covers the bubble's growth, so m_ShowTime counts from its full size.
    co_yield Seconds(m_ShowTime + 0.2);
    FNAction::MoveLocalY(GetObject(), m_HidePose_Y, 0.3f, Ease::Linear);
    co_yield Seconds(0.3);
}

}  // namespace game
