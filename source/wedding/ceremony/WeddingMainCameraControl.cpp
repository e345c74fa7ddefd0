/*
 * Plays one camera shot by sampling its clip by hand and copying the two animated places to the
 * main camera. OnCreate reads the clip's length and shows its first picture; OnFrame adds up the
 * time and destroys the object once the clip is over.
 */
#include "wedding/ceremony/WeddingMainCameraControl.h"

#include "engine/render/Camera.h"
#include "engine/routine/Clock.h"

namespace game {

void WeddingMainCameraControl::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("m_CameraPosition", m_CameraPosition);
    fields("m_CameraTarget", m_CameraTarget);
    fields("m_follow", m_follow);
    fields("m_coarseness", m_coarseness);
}

// At once, so that no picture shows the new scene from the last shot's place.
void WeddingMainCameraControl::OnCreate() {
    m_animation = GetComponentInChildren<Animation>();
    if (const auto clip = m_animation ? m_animation->GetClip() : nullptr) {
        mLength = clip->GetLength();
        m_animation->Sample(0);
    }
    if (m_follow) PlaceCamera();
    if (mLength <= 0) GetObject().Destroy();
}

void WeddingMainCameraControl::OnFrame() {
    // Without m_follow the time stands still: this method then neither moves the camera nor ends
    // the shot.
    if (!m_follow || mLength <= 0) return;
    tTime += Clock::FrameTime();
    // With a clip of 3 seconds, a time of exactly 3 still shows the last picture; the first time
    // beyond it ends the shot.
    if (tTime > mLength) return GetObject().Destroy();
    m_animation->Sample(tTime);
    // Comes after Sample, which moves the places that are read here.
    PlaceCamera();
}

void WeddingMainCameraControl::PlaceCamera() {
    const Ref<Camera> camera = Camera::Main();
    if (!camera || !m_CameraPosition || !m_CameraTarget) return;
    camera->SetCoarseness(m_coarseness);
    camera->GetTransform().SetPosition(m_CameraPosition->GetPosition());
    camera->GetTransform().LookAt(m_CameraTarget->GetPosition());
}

}  // namespace game
