/*
 * Drives the button that leads on from a scene, and a separate component that gives an object an
 * entrance effect. Signals reach SceneNextButton through SetNextButtonEnable and SetState, which
 * show or hide it and choose its icon; a click enters the scene that was set. InShow mirrors
 * visibility so that repeated signals change nothing, and m_PlayPingpong remembers whether the
 * pulse is wanted after a press or a new showing. NextButtonShowControl scales its object up from
 * nothing and then hands over to the same pulse.
 */
#include "game/progress/SceneNextButton.h"

#include "engine/ioc/Injector.h"
#include "game/analytics/FNBehavior.h"
#include "game/audio/FNSound.h"
#include "game/scenes/GameMainController.h"
#include "game/utilities/FNAction.h"
#include "game/utilities/FNLoad.h"

namespace game {
namespace {

constexpr const char* Flash = "particle_getfree";

void Pulse(SceneObject& object) {
    FNAction::ScalePingPongTo(object, glm::vec3(1.1f), 1, Ease::Linear);
}

}  // namespace

void SceneNextButton::Describe(Fields& fields) {
    FNButton::Describe(fields);
    fields("m_PlayPingpong", m_PlayPingpong);
    fields("m_NextSceneID", m_NextSceneID);
}

void SceneNextButton::Inject(Injector& injector) {
    FNButton::Inject(injector);
    injector(m_EnableSingal);
    injector(m_StateSingal);
}

void SceneNextButton::OnCreate() {
    // Before any signal can come, also for a button that is hidden before its first frame.
    m_Icon = GetComponent<Image>();
    FNButton::OnCreate();
}

void SceneNextButton::OnFirstFrame() {
    FNButton::OnFirstFrame();
    if (m_PlayPingpong) PlayPingpong();
}

void SceneNextButton::AddListeners() {
    FNButton::AddListeners();
    m_EnableSingal->AddListener(this, &SceneNextButton::SetNextButtonEnable);
    m_StateSingal->AddListener(this, &SceneNextButton::SetState);
}

void SceneNextButton::Show() {
    // InShow starts as true, so a first Show on a button that was never hidden does nothing.
    if (std::exchange(InShow, true)) return;
    GetObject().SetActive(true);
    if (m_PlayPingpong) PlayPingpong();
}

void SceneNextButton::Hide() {
    if (std::exchange(InShow, false)) GetObject().SetActive(false);
}

void SceneNextButton::SetState(NextButtonState state) {
    if (state == NextButtonState::Complete) SetCompleteState();
    if (state == NextButtonState::Next) SetNextState();
    // Stored last, because SetCompleteState compares with the state before this one.
    m_CurState = state;
}

void SceneNextButton::SetNextState() {
    if (m_Icon) FNLoad::SetSprite(*m_Icon, "common_jiantou", false);
}

void SceneNextButton::SetCompleteState() {
    if (m_Icon) FNLoad::SetSprite(*m_Icon, "common_duihao", false);
    // A repeated Complete only sets the icon again; it neither shows a hidden button nor restarts
    // its pulse.
    if (m_CurState == NextButtonState::Complete) return;
    // Makes Show run in full even if the button counts as shown, so that activation and pulse are
    // certain to follow.
    InShow = false;
    Show();
}

void SceneNextButton::StopTweens() {
    // A pulse may be cut off at any size up to 1.1; the next one has to start from the normal
    // size.
    GetTransform().SetLocalScale(glm::vec3(1));
    FNAction::Stop(GetObject());
}

void SceneNextButton::PlayPingpong() {
    StopTweens();
    Pulse(GetObject());
    // The wish is kept, so Show and the end of a press can start the pulse again.
    m_PlayPingpong = true;
}

void SceneNextButton::StopPingpong() {
    StopTweens();
    m_PlayPingpong = false;
}

void SceneNextButton::PlayShowEffect() {
    FNLoad::LoadSceneObject(Flash, &GetTransform(), true);
    FNSound::Play(GameAudioType::Button_Open);
}

void SceneNextButton::OnButtonPress(bool press) {
    FNButton::OnButtonPress(press);
    // The pulse rests while the button is held. On release it starts over, but only if it was
    // wanted.
    FNAction::Stop(GetObject());
    if (!press && m_PlayPingpong) PlayPingpong();
}

void SceneNextButton::OnButtonClick() {
    // It would skip a step that nobody has seen yet.
    if (m_taps.IsTooSoon()) return;
    FNButton::OnButtonClick();
    // Without a target scene the click ends with what the base class does.
    if (m_NextSceneID == GameSceneID::None) return;
    FNBehavior::SetSceneState(SceneEnterEventType::From_Done_Click, m_NextSceneID);
    GameMainController::EnterScene(m_NextSceneID);
}

void NextButtonShowControl::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("autoPlay", autoPlay);
}

void NextButtonShowControl::OnEnable() {
    // Runs at each activation, so with autoPlay the entrance is repeated whenever the object is
    // shown again.
    if (autoPlay) playEffect(true, true);
}

void NextButtonShowControl::OnDisable() {
    FNAction::Stop(GetObject());
    // Hidden while it appeared, it would come back too small to be seen.
    GetTransform().SetLocalScale(glm::vec3(1));
}

void NextButtonShowControl::playEffect(bool showFlash, bool showSound) {
    if (showFlash) FNLoad::LoadSceneObject(Flash, &GetTransform(), true);
    if (showSound) FNSound::Play(GameAudioType::Button_Open);
    XXXXEffect();
}

void NextButtonShowControl::XXXXEffect() {
    // A second call during the entrance or the pulse starts over from zero instead of running two
    // scalings at once.
    FNAction::Stop(GetObject());
    GetTransform().SetLocalScale(glm::vec3(0));
    // The pulse is chained to the end of the one-second growth, since both drive the same scale.
    FNAction::ScaleTo(GetObject(), glm::vec3(1), 1, Ease::OutElastic)
        .OnComplete(Handler<>(this, &NextButtonShowControl::PingpongAnim));
}

void NextButtonShowControl::PingpongAnim() {
    Pulse(GetObject());
}

}  // namespace game
