/*
 * Drives the ceremony's moving parts from frame to frame. The camera component counts its own
 * time, samples its clip at that time and copies the two resulting places to the main camera. The
 * guest and the ring get the character manager by injection and reach the bride through it. Their
 * work runs in routines: the ring starts its own, while the guest's is left to the caller.
 */
#include "wedding/ceremony/CeremonyStage.h"

#include <algorithm>
#include <cmath>

#include "engine/animation/Animator.h"
#include "engine/ioc/Injector.h"
#include "engine/render/Camera.h"
#include "engine/routine/Clock.h"
#include "engine/routine/Routine.h"

namespace game {

void WeddingMainCameraControl::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("m_CameraPosition", m_CameraPosition);
    fields("m_CameraTarget", m_CameraTarget);
    fields("m_follow", m_follow);
}

// At once, so that no picture shows the new scene from the last shot's place.
void WeddingMainCameraControl::OnCreate() {
    m_animation = GetComponentInChildren<Animation>();
    if (const auto clip = m_animation ? m_animation->GetClip() : nullptr) {
        m_length = clip->GetLength();
        // Puts both places in their first pose before the camera reads them.
        m_animation->Sample(0);
    }
    if (m_follow) PlaceCamera();
    if (m_length <= 0) GetObject().Destroy();
}

void WeddingMainCameraControl::OnFrame() {
    // Past this line the animation exists, since a length above 0 comes only from its clip.
    if (!m_follow || m_length <= 0) return;
    m_time += Clock::FrameTime();
    if (m_time > m_length) return GetObject().Destroy();
    m_animation->Sample(m_time);
    PlaceCamera();
}

void WeddingMainCameraControl::PlaceCamera() {
    const Ref<Camera> camera = Camera::Main();
    if (!camera || !m_CameraPosition || !m_CameraTarget) return;
    camera->GetTransform().SetPosition(m_CameraPosition->GetPosition());
    camera->GetTransform().LookAt(m_CameraTarget->GetPosition());
}

void GuestLookAtBride::Inject(Injector& injector) {
    GameView::Inject(injector);
    injector(m_characters);
}

void GuestLookAtBride::AddListeners() {
    GameView::AddListeners();
    m_originAngles = GetTransform().GetLocalAngles();
    for (const auto& bone : GetComponentsInChildren<Transform>(true))
        if (bone->GetName() == "Bip001 Neck1") m_neck = bone;
}

Routine GuestLookAtBride::Play() {
    while (m_characters->MainCharacter) {
        const glm::vec3 bride = m_characters->MainCharacter->Bone()->MainBone->GetPosition();
        TurnHead(bride);
        GetTransform().LookAt(bride);
        const float tip = GetTransform().GetLocalAngles().x;
        // Only the tilt of LookAt is kept, folded to one side: 350 becomes 10, while 20 stays 20.
        GetTransform().SetLocalAngles({std::clamp(tip > 180 ? 360 - tip : tip, 0.0f, 180.0f),
                                       m_originAngles.y, m_originAngles.z});
        co_yield FrameEnd;
    }
}

// The guests' clips leave the neck to this.
void GuestLookAtBride::TurnHead(const glm::vec3& bride) {
    constexpr float Farthest = 55, PerSecond = 4;
    if (!m_neck) return;
    // The conjugate of a unit rotation is its inverse, which brings the direction into the space
    // of the neck's parent, where the neck's local angles count.
    const glm::vec3 way =
        glm::conjugate(m_neck->GetParent()->GetRotation()) * (bride - m_neck->GetPosition());
    const float wanted = glm::clamp(glm::degrees(std::atan2(way.x, way.z)), -Farthest, Farthest);
    // At 0.05 s a frame the head makes up 0.2 of the rest: toward 50 it goes to 10, then 18. The
    // limit of 1 keeps a frame longer than 0.25 s from overshooting.
    m_headTurn += (wanted - m_headTurn) * std::min(PerSecond * Clock::FrameTime(), 1.0f);
    m_neck->SetLocalAngles({0, m_headTurn, 0});
}

void GuestLookAtBride::Clap() {
    if (const auto animator = GetComponentInChildren<Animator>()) animator->Play("clap");
}

void BindRingOnBride::Inject(Injector& injector) {
    GameView::Inject(injector);
    injector(m_characters);
}

void BindRingOnBride::AddListeners() {
    GameView::AddListeners();
    StartRoutine(BindRing());
}

Routine BindRingOnBride::BindRing() {
    const Ref<Animation> flight = GetComponentInChildren<Animation>();
    const auto clip = flight ? flight->GetClip() : nullptr;
    if (clip) co_yield Seconds(clip->GetLength() - Clock::FrameTime());
    if (flight) flight->Stop();
    // Without a bride the ring stays where its animation stopped.
    if (!m_characters->MainCharacter) co_return;
    GetTransform().SetParent(m_characters->MainCharacter->Bone()->RingFinger.Get());
}

}  // namespace game
