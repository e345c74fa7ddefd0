/*
 * Shows the panels and buttons that belong to each design step and decides when the player may go
 * on. Begin must have run before the first step signal, as it draws the measures and resets the
 * list of finished steps. Each step signal then slides the panels, writes into sceneManage where
 * its two buttons lead, and opens or locks the next button; a finish signal opens it later. During
 * Measurement the view also passes the tape from one point to the next, and after Ending it
 * changes the scene.
 */
#include "wardrobe/gowndesign/GownDesignUIControl.h"

#include <fmt/format.h>

#include "engine/ioc/Injector.h"
#include "engine/render/Camera.h"
#include "engine/routine/Routine.h"
#include "engine/ui/Text.h"
#include "game/analytics/FNBehavior.h"
#include "game/analytics/FNFlurry.h"
#include "game/audio/FNSound.h"
#include "game/guide/FNGuideManager.h"
#include "game/record/GameRecordStateModel.h"
#include "game/scenes/GameMainController.h"
#include "game/utilities/FNAction.h"
#include "game/utilities/FNRandom.h"
#include "wardrobe/gowndesign/GownDesignSceneManage.h"
#include "wardrobe/gowndesign/GownDesignToolDrag.h"
#include "wardrobe/gowns/GownDesignData.h"

namespace game {
namespace {

using enum GownDesignStepType;

// Read and then set in Begin; it decides in Changescene where the player goes.
constexpr const char* VisitedKey = "first_guide_step_001_finished";
constexpr float SlideSeconds = 0.5f;
// Where panels stand, and where they are out of sight.
constexpr float MeasuresShown = -287, MeasuresHidden = -775;
constexpr float DoubleShown = -217.5f, SingleShown = -94, PanelHidden = 130;
constexpr float ToolShown = 412.3f;
constexpr glm::vec3 ToolStart(617, -334.69f, 0);
constexpr Color Inactive(150 / 255.0f, 150 / 255.0f, 150 / 255.0f, 1);

// The bride's measures in centimetres, from and to.
constexpr std::pair<int, int> Measures[] = {{35, 40}, {80, 88}, {88, 93}, {45, 50}, {95, 100}};

// Going back and forth quickly can ask for a new slide during the old one, so that one is stopped
// first.
void SlideTo(const Ref<SceneObject>& panel, float x) {
    if (!panel) return;
    FNAction::Stop(*panel);
    FNAction::MoveLocalX(*panel, x, SlideSeconds, Ease::Linear);
}

void PutButton(const Ref<SceneObject>& button, float x) {
    if (button) button->GetTransform().SetLocalPosition({x, -70, 0});
}

void Show(const Ref<SceneObject>& object, bool show) {
    if (object) object->SetActive(show);
}

void CountFirstFlow(const char* event) {
    if (!FNBehavior::FirstFlowFinished()) FNFlurry::Count(event);
}

}  // namespace

void GownDesignUIControl::Describe(Fields& fields) {
    GameView::Describe(fields);
    fields("measureBackground", measureBackground);
    fields("mMeasureGroup", mMeasureGroup);
    fields("mParticles", mParticles);
    fields("mRuler", mRuler);
    fields("AnimRuler", AnimRuler);
    fields("nextButton", nextButton);
    fields("backButton", backButton);
    fields("homeButton", homeButton);
    fields("doublePanel", doublePanel);
    fields("singlePanel", singlePanel);
    fields("stepControl", stepControl);
    fields("seal", seal);
    fields("sceneManage", sceneManage);
}

void GownDesignUIControl::Inject(Injector& injector) {
    GameView::Inject(injector);
    injector(m_StepSignal);
    injector(m_StepFinishSignal);
    injector(m_MeasureSignal);
    injector(m_MeasureFinishSignal);
    injector(m_StepBarSignal);
    injector(m_NextStateSignal);
    injector(m_Record);
}

void GownDesignUIControl::AddListeners() {
    GameView::AddListeners();
    m_StepSignal->AddListener(this, &GownDesignUIControl::ControlStepUI);
    m_StepFinishSignal->AddListener(this, &GownDesignUIControl::ControlStepFinishUI);
    m_MeasureFinishSignal->AddListener(this, &GownDesignUIControl::ControlMeasurePanelUI);
}

void GownDesignUIControl::Begin() {
    for (std::size_t i = 0; i < rulerRamdom.size(); ++i) {
        // One is added so that the upper end can be drawn, too: {35, 40} becomes Range(35, 41).
        // Measures has five pairs, and rulerRamdom must not be longer than that.
        rulerRamdom[i] = FNRandom::Range(Measures[i].first, Measures[i].second + 1);
        if (i >= mMeasureGroup.size() || !mMeasureGroup[i]) continue;
        if (const auto text = mMeasureGroup[i]->GetComponentInChildren<Text>(true))
            text->SetText(fmt::format("{}cm", rulerRamdom[i]));
        mMeasureGroup[i]->SetActive(false);
    }
    // Read before it is set. In the other order the first visit would look like a later one.
    mStep_001_Finished = m_Record->GetBool(VisitedKey);
    m_Record->SetData(VisitedKey, true);
    // Measurement counts as done from the start, so the next button is open and the measuring can
    // be skipped.
    GownDesignData::Instance().finishStepList = {Measurement};
    if (mRuler) mRuler->GetTransform().SetLocalPosition(ToolStart);
    if (nextButton) next = nextButton->GetComponent<SceneNextButton>();
    m_ProcessData = {};
}

void GownDesignUIControl::ControlStepUI(GownDesignStepType step) {
    switch (step) {
        case Measurement:
            EnterMeasurement();
            break;
        case Shape:
            EnterShape();
            break;
        case Fabric:
            EnterFabric();
            break;
        case Corsage:
            EnterCorsage();
            break;
        case Belts:
            EnterBelts();
            break;
        case Ending:
            EnterEnding();
            break;
        default:
            return;
    }
    if (stepControl) stepControl->InitTop();
    // Comes after the step's own method, because EnterCorsage and EnterBelts send the finish
    // signal themselves and are on the list by now. Those two can be left without choosing
    // anything, while Shape and Fabric wait for a finish signal on the first visit.
    EnableNext(GownDesignData::Instance().IsFinished(step));
}

void GownDesignUIControl::LeadTo(GownDesignStepType following, GownDesignStepType previous) {
    if (!sceneManage) return;
    sceneManage->stepType = following;
    sceneManage->lastStep = previous;
}

// The colour only shows the state; it is canClick that makes the scene ignore the button.
void GownDesignUIControl::EnableNext(bool enable) {
    if (const auto image = nextButton ? nextButton->GetComponent<Image>() : nullptr)
        image->SetColor(enable ? Color::White : Inactive);
    if (sceneManage) sceneManage->canClick = enable;
}

void GownDesignUIControl::EnterMeasurement() {
    // Shape as the step ahead also tells the scene that she is being measured and must not be
    // turned. EnterShape moves it on to Fabric, which frees her.
    if (sceneManage) sceneManage->stepType = Shape;
    SlideTo(measureBackground, MeasuresShown);
    SlideTo(mRuler, ToolShown);
    Show(nextButton, true);
    Show(backButton, false);
    CountFirstFlow("First_Time_Flow_Go_To_GownDesign");
}

// Reached from Measurement and back from Fabric, so it hides both the measures and the single
// panel, whichever was there.
void GownDesignUIControl::EnterShape() {
    m_ProcessData.AddFinished(Measurement);
    if (sceneManage) sceneManage->stepType = Fabric;
    RemoveMeasuring();
    SlideTo(measureBackground, MeasuresHidden);
    SlideTo(doublePanel, DoubleShown);
    SlideTo(singlePanel, PanelHidden);
    PutButton(nextButton, -395);
    PutButton(backButton, 70);
    Show(backButton, false);
    CountFirstFlow("First_Time_Flow_GownDesign_Stage_2_start");
}

void GownDesignUIControl::RemoveMeasuring() {
    // The next button may have been pressed during the seal. Delaystep would then send Shape a
    // second time and could throw the player back from a later step. When Delaystep itself led
    // here, its dispatch was the last thing it had to do.
    StopRoutine(m_Sealing);
    if (mRuler) {
        if (const auto tool = mRuler->GetComponentInChildren<GownDesignToolDrag>(true))
            tool->StopCam();
        // Hidden first: a tool that is being dragged gives the touch back before the lists take it.
        mRuler->SetActive(false);
        mRuler->Destroy();
    }
    if (AnimRuler) {
        AnimRuler->Destroy();
        // 0 is the place of Measurement, counted as in ControlStepFinishUI. That method wouldn't
        // send it, since Measurement is on the list from the beginning.
        m_StepBarSignal->Dispatch(0);
    }
    if (const auto guide = GameMainController::Guide()) guide->Hide();
}

void GownDesignUIControl::EnterFabric() {
    m_ProcessData.AddFinished(Shape);
    LeadTo(Corsage, Shape);
    SlideTo(doublePanel, PanelHidden);
    SlideTo(singlePanel, SingleShown);
    PutButton(nextButton, -270);
    PutButton(backButton, 185);
    Show(backButton, true);
    CountFirstFlow("First_Time_Flow_GownDesign_Stage_3_start");
}

void GownDesignUIControl::EnterCorsage() {
    m_ProcessData.AddFinished(Fabric);
    LeadTo(Belts, Fabric);
    PutButton(backButton, 185);
    Show(backButton, true);
    // These two lines take back what EnterBelts has set, for a player who returns from there.
    m_NextStateSignal->Dispatch(NextButtonState::Next);
    if (next) next->StopPingpong();
    CountFirstFlow("First_Time_Flow_GownDesign_Stage_4_start");
    // Once only, though the step may be entered again from Belts. In the first flow the flag isn't
    // touched, as the first condition already fails.
    if (FNBehavior::FirstFlowFinished() && !std::exchange(m_CountedFabric, true))
        FNFlurry::Count("GownDesign_Stage_3_completed");
    m_StepFinishSignal->Dispatch(Corsage);
}

void GownDesignUIControl::EnterBelts() {
    m_ProcessData.AddFinished(Corsage);
    LeadTo(Ending, Corsage);
    // Needed on each visit: ControlStepFinishUI sends Complete only when Belts is finished for the
    // first time, and EnterCorsage may have set Next since then.
    m_NextStateSignal->Dispatch(NextButtonState::Complete);
    if (next) next->PlayPingpong();
    CountFirstFlow("First_Time_Flow_GownDesign_Stage_5_start");
    m_StepFinishSignal->Dispatch(Belts);
}

void GownDesignUIControl::EnterEnding() {
    m_ProcessData.AddFinished(Belts);
    SlideTo(singlePanel, PanelHidden);
    PutButton(nextButton, -70);
    PutButton(backButton, 70);
    // With no button left, no other step can be chosen while Changescene waits.
    for (const auto& button : {nextButton, homeButton, backButton}) Show(button, false);
    GownDesignData::Instance().isFromDesign = true;
    StartRoutine(Changescene());
}

// After the first visit ever the groom's turn comes, later the bride's.
Routine GownDesignUIControl::Changescene() {
    co_yield Seconds(2.7);
    // mStep_001_Finished holds what was stored before this visit, not the true that Begin has
    // written since.
    const GameSceneID scene =
        mStep_001_Finished ? GameSceneID::Dress_Bride : GameSceneID::Dress_Groom;
    FNBehavior::SetSceneState(SceneEnterEventType::From_Done_Click, scene);
    GameMainController::EnterScene(scene);
}

// Sleeves that are chosen later finish the shape once more. The bar stays where it has come to.
void GownDesignUIControl::ControlStepFinishUI(GownDesignStepType step) {
    GownDesignData& design = GownDesignData::Instance();
    if (!design.IsFinished(step)) {
        design.finishStepList.push_back(step);
        m_StepBarSignal->Dispatch(static_cast<int>(step) - static_cast<int>(Measurement));
        if (step == Belts) m_NextStateSignal->Dispatch(NextButtonState::Complete);
    }
    // Outside the test, so that a step finished once more opens the button as well.
    EnableNext(true);
}

void GownDesignUIControl::ControlMeasurePanelUI(GownDesignMeasureStep step) {
    // MeasureStep_3 gives 2: the third row and its particles appear, and MeasureStep_4 is sent to
    // the tape. A step below the first would wrap round to a huge index and fail both size tests.
    const auto index = static_cast<std::size_t>(step) -
                       static_cast<std::size_t>(GownDesignMeasureStep::MeasureStep_1);
    if (index < mMeasureGroup.size()) Show(mMeasureGroup[index], true);
    if (index < mParticles.size()) Show(mParticles[index], true);
    if (step != GownDesignMeasureStep::MeasureStep_5)
        return m_MeasureSignal->Dispatch(
            static_cast<GownDesignMeasureStep>(static_cast<int>(step) + 1));
    if (sceneManage) sceneManage->stepType = Shape;
    // Kept so that RemoveMeasuring can stop it.
    m_Sealing = StartRoutine(Delaystep());
}

// All measures are taken: a seal on them, and on to the next step.
Routine GownDesignUIControl::Delaystep() {
    if (seal) {
        // Starts at three times its size and shrinks to one and a half in half a second.
        seal->GetTransform().SetLocalScale(glm::vec3(3));
        seal->SetActive(true);
        FNAction::ScaleTo(*seal, glm::vec3(1.5f), 0.5f, Ease::OutBack);
    }
    FNSound::Play(GameAudioType::Gowndesign_Seal);
    // The camera is back at FarCamera well before the two seconds are over, so the jump to the
    // same place in the scene's EnterShape isn't seen.
    if (const Ref<Camera> camera = Camera::Main())
        FNAction::Move(camera->GetObject(), GownDesignSceneManage::FarCamera, 0.3f, Ease::Linear);
    if (FNBehavior::FirstFlowFinished())
        FNFlurry::Count("GownDesign_Stage_1_Complete_measurement_5");
    co_yield Seconds(2);
    m_StepSignal->Dispatch(Shape);
}

}  // namespace game
