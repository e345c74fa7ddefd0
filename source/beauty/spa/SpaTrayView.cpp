/*
 * Slides a tray between the places set in its fields and calls a handler when it has arrived. Show
 * and Leave both go through MoveTo, which keeps the one running movement in m_move.
 */
#include "beauty/spa/SpaTrayView.h"

#include <glm/geometric.hpp>

#include "game/utilities/FNAction.h"
#include "game/utilities/FNLoad.h"

namespace game {

Ref<SpaTrayView> SpaTrayView::Create(const std::string& path, Transform* parent) {
    return FNLoad::Load<SpaTrayView>(path, parent);
}

void SpaTrayView::Blink(Image& picture, bool shown) {
    picture.SetColor(Color(1, 1, 1, shown ? 1 : 0.25f));
}

void SpaTrayView::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("m_StartPos", m_StartPos);
    fields("m_EndPos", m_EndPos);
    fields("m_TartetPos", m_TartetPos);
    fields("m_IconPosTranses", m_IconPosTranses);
}

void SpaTrayView::Show(Handler<> end) {
    GetTransform().SetLocalPosition(m_StartPos);
    MoveTo(m_TartetPos, std::move(end));
}

void SpaTrayView::MoveTo(const glm::vec3& position, Handler<> end) {
    // The movement that is replaced ends with its routine, so its handler isn't called any more.
    StopRoutine(m_move);
    m_move = StartRoutine(Move(position, std::move(end)));
}

Routine SpaTrayView::Move(glm::vec3 position, Handler<> end) {
    FNAction::Stop(GetObject());
    // The time grows with the way, at half a second for 768 units: 1536 units take one second, and
    // a tray already in place takes none.
    const float seconds = glm::distance(GetTransform().GetLocalPosition(), position) * 0.5f / 768;
    FNAction::MoveLocal(GetObject(), position, seconds, Ease::OutQuad);
    co_yield Seconds(seconds);
    end();
}

Ref<Transform> SpaTrayView::GetIconPosTrans(std::size_t index) const {
    return index < m_IconPosTranses.size() ? m_IconPosTranses[index] : nullptr;
}

}  // namespace game
