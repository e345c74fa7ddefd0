#include "wedding/ceremony/CeremonyStage.h"

#include <algorithm>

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
        m_animation->Sample(0);
    }
    if (m_follow) PlaceCamera();
    if (m_length <= 0) GetObject().Destroy();
}

void WeddingMainCameraControl::OnFrame() {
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
}

Routine GuestLookAtBride::Play() {
    while (m_characters->MainCharacter) {
        GetTransform().LookAt(m_characters->MainCharacter->Bone()->MainBone->GetPosition());
        const float tip = GetTransform().GetLocalAngles().x;
        GetTransform().SetLocalAngles({std::clamp(tip > 180 ? 360 - tip : tip, 0.0f, 180.0f),
                                       m_originAngles.y, m_originAngles.z});
        co_yield FrameEnd;
    }
}

void BindRingOnBride::Describe(Fields& fields) {
    GameView::Describe(fields);
    fields("m_FlightTime", m_flightTime);
    fields("m_WornScale", m_wornScale);
}

void BindRingOnBride::Inject(Injector& injector) {
    GameView::Inject(injector);
    injector(m_characters);
}

void BindRingOnBride::AddListeners() {
    GameView::AddListeners();
    StartRoutine(BindRing());
}

// Her hand moves meanwhile, so the ring aims at it anew in every frame.
Routine BindRingOnBride::BindRing() {
    // Whoever made the ring puts it into its place first.
    co_yield FrameEnd;
    if (!m_characters->MainCharacter) co_return;
    const Ref<Transform> finger = m_characters->MainCharacter->Bone()->RingFinger;
    Transform& ring = GetTransform();
    const glm::vec3 start = ring.GetPosition(), size = ring.GetLocalScale();
    for (float share = 0; share < 1 && finger; share += Clock::FrameTime() / m_flightTime) {
        const float way = share * share * (3 - 2 * share);
        ring.SetPosition(glm::mix(start, finger->GetPosition(), way));
        ring.SetLocalScale(size * glm::mix(1.0f, m_wornScale, way));
        co_yield FrameEnd;
    }
    if (!finger) co_return;
    ring.SetPosition(finger->GetPosition());
    ring.SetLocalScale(size * m_wornScale);
    ring.SetParent(finger.Get());
}

}  // namespace game
