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
    if (!m_characters->MainCharacter) co_return;
    GetTransform().SetParent(m_characters->MainCharacter->Bone()->RingFinger.Get());
}

}  // namespace game
