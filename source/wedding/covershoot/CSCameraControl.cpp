/*
 * Keeps the camera in motion with two routines: an endless drift that starts on the first frame,
 * and a glide to one of three stored places that ends by drifting on from there. m_drift holds
 * whichever of them was started last, so that a new move can stop it first.
 */
#include "wedding/covershoot/CSCameraControl.h"

#include "engine/routine/Routine.h"
#include "game/utilities/FNAction.h"

namespace game {
namespace {

constexpr float StepSeconds = 3;
// Together they lead back to where they began.
constexpr glm::vec3 DriftSteps[] = {{1, 0, 0.5f},  {-1, 1, -0.5f}, {-1, -1, -0.5f},
                                    {1, -1, 0.5f}, {1, 1, 0.5f},   {-1, 0, -0.5f}};

}  // namespace

void CSCameraControl::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("m_CameraPos", m_CameraPos);
    fields("m_CameraAngel", m_CameraAngel);
    fields("movescale", movescale);
}

void CSCameraControl::OnFirstFrame() {
    m_drift = StartRoutine(showCameraAni());
}

void CSCameraControl::MoveIn(int index) {
    StopRoutine(m_drift);
    m_drift = StartRoutine(MoveInAction(index));
}

Routine CSCameraControl::MoveInAction(int index) {
    const float seconds = index == 1 ? 1.2f : 0.8f;
    // A drift step lasts 3 seconds and may still be under way, so it is stopped before the glide
    // begins; otherwise both would pull at the same position.
    FNAction::Stop(GetObject());
    FNAction::MoveLocal(GetObject(), m_CameraPos[index], seconds, Ease::InOutSine);
    FNAction::RotateTo(GetObject(), m_CameraAngel[index], seconds, Ease::InOutSine);
    co_yield Seconds(seconds);
    Routine drift = showCameraAni();
    co_yield drift;
}

Routine CSCameraControl::showCameraAni() {
    while (true)
        for (const glm::vec3& step : DriftSteps) {
            // Each step counts from where the camera stands now, so the same table serves after
            // any MoveIn.
            const glm::vec3 end = GetTransform().GetPosition() + step * movescale;
            FNAction::Move(GetObject(), end, StepSeconds, Ease::InOutSine);
            co_yield Seconds(StepSeconds);
        }
}

}  // namespace game
