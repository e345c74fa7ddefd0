/*
 * Turns a guest toward the bride for as long as there is one. Play works once a frame: it eases
 * the neck sideways, then tilts the whole guest, keeping the other two angles recorded in
 * AddListeners, which therefore has to run first.
 */
#include "wedding/ceremony/GuestLookAtBride.h"

#include <algorithm>
#include <cmath>

#include "engine/animation/Animator.h"
#include "engine/ioc/Injector.h"
#include "engine/routine/Clock.h"
#include "engine/routine/Routine.h"

namespace game {

void GuestLookAtBride::Inject(Injector& injector) {
    GameView::Inject(injector);
    injector(mCharacterMgr);
}

void GuestLookAtBride::AddListeners() {
    GameView::AddListeners();
    mOriginLocalAngle = GetTransform().GetLocalAngles();
    // If several bones bear the name, the last one wins; with none, only the body tilts.
    for (const auto& bone : GetComponentsInChildren<Transform>(true))
        if (bone->GetName() == "Bip001 Neck1") m_neck = bone;
}

Routine GuestLookAtBride::Play() {
    while (mCharacterMgr->MainCharacter) {
        const glm::vec3 bride = mCharacterMgr->MainCharacter->Bone()->MainBone->GetPosition();
        TurnHead(bride);
        GetTransform().LookAt(bride);
        const float tip = GetTransform().GetLocalAngles().x;
        GetTransform().SetLocalAngles({std::clamp(tip > 180 ? 360 - tip : tip, 0.0f, 180.0f),
                                       mOriginLocalAngle.y, mOriginLocalAngle.z});
        co_yield FrameEnd;
    }
}

// The guests' clips leave the neck to this.
void GuestLookAtBride::TurnHead(const glm::vec3& bride) {
    constexpr float Farthest = 55, PerSecond = 4;
    if (!m_neck) return;
    const glm::vec3 way =
        glm::conjugate(m_neck->GetParent()->GetRotation()) * (bride - m_neck->GetPosition());
    // A bride straight to the side gives 90 degrees, which is cut to 55.
    const float wanted = glm::clamp(glm::degrees(std::atan2(way.x, way.z)), -Farthest, Farthest);
    // The step is a share of what remains, so the head slows as it nears the wanted angle.
    m_headTurn += (wanted - m_headTurn) * std::min(PerSecond * Clock::FrameTime(), 1.0f);
    m_neck->SetLocalAngles({0, m_headTurn, 0});
}

void GuestLookAtBride::Clap() {
    if (const auto animator = GetComponentInChildren<Animator>()) animator->Play("clap");
}

}  // namespace game
