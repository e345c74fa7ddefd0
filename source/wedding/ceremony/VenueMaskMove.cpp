/*
 * Slides its object from startPos to endPos within moveTotalTime seconds and then switches it off.
 * Meanwhile its renderers and those of target are drawn 4000 places later in the queue, and the
 * end of the slide takes the same 4000 off again.
 */
#include "wedding/ceremony/VenueMaskMove.h"

#include "engine/render/Renderer.h"
#include "engine/routine/Clock.h"

namespace game {
namespace {

constexpr int Later = 4000;

}  // namespace

void VenueMaskMove::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("startPos", startPos);
    fields("endPos", endPos);
    fields("moveTotalTime", moveTotalTime);
}

void VenueMaskMove::OnFirstFrame() {
    GetTransform().SetLocalPosition(startPos);
    // target has to be set by now: set later, its materials would miss this raise and still be
    // lowered at the end.
    MoveQueues(Later);
    m_IsMoving = true;
}

void VenueMaskMove::OnFrame() {
    if (!m_IsMoving) return;
    m_MoveTime += Clock::FrameTime();
    // Capped at 1, so a long last frame stops at endPos: 1.2 of 1 second gives 1.
    const float share = std::min(m_MoveTime / moveTotalTime, 1.0f);
    GetTransform().SetLocalPosition(glm::mix(startPos, endPos, share));
    if (share < 1) return;
    MoveQueues(-Later);
    m_IsMoving = false;
    GetObject().SetActive(false);
}

void VenueMaskMove::MoveQueues(int by) {
    std::vector<Ref<Renderer>> renderers = GetComponentsInChildren<Renderer>(true);
    if (target)
        for (const Ref<Renderer>& renderer : target->GetComponentsInChildren<Renderer>(true))
            renderers.push_back(renderer);
    for (const Ref<Renderer>& renderer : renderers)
        for (const auto& material : renderer->GetMaterials())
            if (material) material->SetQueue(material->GetQueue() + by);
}

}  // namespace game
