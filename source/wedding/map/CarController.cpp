/*
 * Moves a car back and forth along its local x for as long as its routine runs, and keeps another
 * object at a target's world position. Init starts MoveCar, which steps the car once a frame and
 * calls ChangeDir past either end. ChangeDir sets all that depends on the direction: angle, lane,
 * sibling order and a new speed.
 */
#include "wedding/map/CarController.h"

#include "engine/routine/Clock.h"
#include "game/utilities/FNPosition.h"
#include "game/utilities/FNRandom.h"

namespace game {
namespace {

constexpr float LeftEnd = 0, RightEnd = 6000;
constexpr float FarLane = 45;

}  // namespace

void CarController::Describe(Fields& fields) {
    GameView::Describe(fields);
    fields("m_Speed", m_Speed);
    fields("m_MoveRight", m_MoveRight);
    fields("m_tyres", m_tyres);
}

void CarController::AddListeners() {
    Init();
    GameView::AddListeners();
}

void CarController::Init() {
    mSpeed = m_Speed;
    StartRoutine(MoveCar());
}

Routine CarController::MoveCar() {
    Transform& place = GetTransform();
    // Flips m_MoveRight before the first step, so a car described with true starts out to the
    // left.
    ChangeDir();
    while (true) {
        // One that has turned already is on its way back, also when its first steps are short.
        const float x = place.GetLocalPosition().x;
        if (m_MoveRight ? x > RightEnd : x < LeftEnd) ChangeDir();
        const float way = mSpeed * Clock::FrameTime();
        FNPosition::AddLocal_X(place, m_MoveRight ? way : -way);
        for (const Ref<SceneObject>& tyre : m_tyres) {
            Transform& wheel = tyre->GetTransform();
            // Three degrees for each unit driven: at speed 300 the wheel turns 900 degrees a
            // second.
            FNEulerAngles::Set_Z(wheel, wheel.GetLocalAngles().z - way * 3);
        }
        co_yield FrameEnd;
    }
}

void CarController::ChangeDir() {
    m_MoveRight = !m_MoveRight;
    Transform& place = GetTransform();
    place.SetLocalAngles({0, m_MoveRight ? 0.0f : 180.0f, 0});
    FNPosition::SetLocal_Y(place, m_MoveRight ? 0 : FarLane);
    if (m_MoveRight)
        place.SetAsLastSibling();
    else
        place.SetSiblingIndex(0);
    // Starts from m_Speed, not from mSpeed, so the factors don't pile up over many turns; 300
    // gives 210 to 390.
    mSpeed = m_Speed * FNRandom::Range(0.7f, 1.3f);
}

void CarPosition::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("m_CarTargetTrans", m_CarTargetTrans);
}

void CarPosition::OnFrame() {
    if (!m_CarTargetTrans) return;
    GetTransform().SetPosition(m_CarTargetTrans->GetPosition() - glm::vec3(0, 0, 5));
}

}  // namespace game
