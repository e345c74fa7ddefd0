/*
 * Runs one star from its drop to its arrival at the bar. init stores the two positions and starts
 * Wait, which drops the star and makes it touchable; a touch, the end of the wait or an outside
 * caller then leads to MoveToEnd, which starts Fly. StartMoveEvent tells the owner that the
 * waiting place is free, EndMoveEvent hands over the value, and then the star destroys itself. The
 * flags mIsStarted and mIsFinished let an enabled star pick up the right phase again.
 */
#include "game/progress/GameMoveStar.h"

#include <cmath>

#include "engine/routine/Routine.h"
#include "engine/tween/Tween.h"
#include "game/audio/FNSound.h"
#include "game/scenes/GameMainController.h"
#include "game/ui/EventTriggerListener.h"
#include "game/utilities/FNAction.h"

namespace game {
namespace {

constexpr float DropSeconds = 0.3f;
constexpr float MiddleDropSeconds = 0.8f;
constexpr float WaitSeconds = 8;
constexpr float FlightSeconds = 0.6f;

// The height of the interface's middle, which lies wherever its camera stands.
float MiddleHeight() {
    const Ref<Camera> camera = GameMainController::UICamera();
    return camera ? camera->GetTransform().GetPosition().y : 0;
}

}  // namespace

void GameMoveStar::OnFirstFrame() {
    GameView::OnFirstFrame();
    EventTriggerListener& listener = EventTriggerListener::Get(GetObject());
    listener.onUp = Handler<SceneObject&>(this, [this](SceneObject&) { OnTouched(); });
    // Leaving the star with the finger counts like lifting it, which is what makes swiping across
    // stars work.
    listener.onExit = listener.onUp;
}

void GameMoveStar::OnEnable() {
    // Before init there is nothing to resume, so the first activation starts no routine here.
    GameView::OnEnable();
    // Hidden on its way, it goes on from where it was.
    if (mIsStarted) StartRoutine(mIsFinished ? Fly() : Wait());
}

void GameMoveStar::init(const glm::vec3& start, const glm::vec3& finish, int starValue, int index) {
    m_StartPos = start;
    m_EndPos = finish;
    m_StatusValue = starValue;
    KeyIndex = index;
    mIsStarted = true;
    FNSound::Play(GameAudioType::Gift_Star_Drop);
    StartRoutine(Wait());
}

Routine GameMoveStar::Wait() {
    if (std::abs(m_StartPos.x) < 0.05f)
        FNAction::MoveLocal(GetObject(), m_StartPos, MiddleDropSeconds, Ease::OutQuad);
    else
        FNAction::MoveLocal(GetObject(), m_StartPos, DropSeconds, Ease::Linear);
    // Touches count from here on, even if a slower middle drop is still moving the star; Fly stops
    // that movement first.
    co_yield Seconds(DropSeconds);
    mIsCanPress = true;
    co_yield Seconds(WaitSeconds);
    MoveToEnd();
}

void GameMoveStar::OnTouched() {
    if (!mIsCanPress) return;
    FNSound::Play(GameAudioType::Button_StarTouch);
    MoveToEnd();
}

void GameMoveStar::MoveToEnd() {
    // A touch, the timer and the manager can all ask for the flight; the exchange lets just the
    // first one through.
    if (std::exchange(mIsFinished, true)) return;
    mIsCanPress = false;
    StartMoveEvent(*this);
    // Ends Wait, whose timer would otherwise go on. It has to come before Fly is started, or it
    // would stop that too.
    StopAllRoutines();
    StartRoutine(Fly());
}

Routine GameMoveStar::Fly() {
    FNAction::Stop(GetObject());
    const glm::vec3 from = GetTransform().GetPosition(), to = m_EndPos;
    // Halfway between the ends in x, shifted 0.3 to the left: from -2 to 2 this gives -0.3.
    const glm::vec3 middle((from.x + to.x) * 0.5f - 0.3f, MiddleHeight(), from.z);
    // A curve that leaves for the middle and arrives from there.
    Tweens::Value(GetObject(), 0, 1, FlightSeconds, [this, from, middle, to](float t) {
        // The weights add up to 1 at each t, so the path begins at from and ends at to. At t = 0.5
        // they are 0.125, 0.75 and 0.125, which pulls the star close to the middle point.
        const float rest = 1 - t;
        GetTransform().SetPosition(rest * rest * rest * from + 3 * t * rest * middle +
                                   t * t * t * to);
    });
    co_yield Seconds(FlightSeconds);
    EndMoveEvent(m_StatusValue);
    // Keeps SaveProcess from counting the value a second time while the star's object still
    // exists.
    isAdded = true;
    GetObject().Destroy();
}

}  // namespace game
