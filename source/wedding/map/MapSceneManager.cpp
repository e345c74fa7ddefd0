/*
 * Runs the map: it shows the houses whose scenes exist, guides a new player through three steps
 * and zooms in on a house before its scene is entered. OnFirstFrame reads the steps and
 * InitMapUiState puts the map close to a house; when loading is over, EnterMapAnim draws it back
 * and starts the guide or the popups, then the walkers. Taps on houses, the closing wedding book
 * and an accepted invitation all end in EnterSceneAnim. The step flags are shared by the cover,
 * the hand and the tap filter.
 */
#include "wedding/map/MapSceneManager.h"

#include <algorithm>

#include "album/CharacterSnapshotControl.h"
#include "engine/ioc/Injector.h"
#include "engine/object/Levels.h"
#include "engine/routine/Routine.h"
#include "game/analytics/FNBehavior.h"
#include "game/data/GameData.h"
#include "game/guide/FNGuideManager.h"
#include "game/record/GameRecordStateModel.h"
#include "game/scenes/GameMainController.h"
#include "game/utilities/FNAction.h"
#include "game/utilities/FNTool.h"
#include "wardrobe/facemorph/FaceMorphControl.h"
#include "wedding/map/DailyGiftPopupView.h"
#include "wedding/map/NPCController.h"

namespace game {
namespace {

bool HasLevel(GameSceneID scene) {
    return Levels::Exists(GameSceneIDExtensions::GetSceneName(scene));
}

// How far the map may be moved while it is close, so that its edge stays off the screen.
const glm::vec2 FarthestMove{550, 300};
// Nobody who passes by may hide the hand.
const glm::vec3 BeforeEverybody{0, 0, 8};

}  // namespace

void MapSceneManager::Describe(Fields& fields) {
    FNSceneBase::Describe(fields);
    fields("mAnimTime", mAnimTime);
    fields("mAnimScals", mAnimScals);
    fields("mMapParent", mMapParent);
    fields("m_FaceMorphIcon", m_FaceMorphIcon);
    fields("m_MoreApp", m_MoreApp);
    fields("m_TopLeft", m_TopLeft);
    fields("m_TopRight", m_TopRight);
    fields("m_BottomLeft", m_BottomLeft);
    fields("m_FirstProcessMask", m_FirstProcessMask);
    fields("m_WalkerModels", m_WalkerModels);
}

void MapSceneManager::Inject(Injector& injector) {
    FNSceneBase::Inject(injector);
    injector(m_CharacterManager);
    injector(WeddingBookSingnal);
    injector(m_rateUs);
}

void MapSceneManager::AddListeners() {
    FNSceneBase::AddListeners();
    WeddingBookSingnal->AddListener(this, &MapSceneManager::WeddingBookClose);
}

void MapSceneManager::OnFirstFrame() {
    // The three flags are read here and nowhere else, so NextGuidedScene gives the same answer
    // from now on until the map is loaded again.
    mFirstSetp1Finish = m_Record->GetBool("first_guide_step_001_finished");
    mFirstSetp2Finish = m_Record->GetBool("first_guide_step_002_finished");
    mFirstSetp3Finish = m_Record->GetBool("first_guide_step_003_finished");
    // Before the base's start: in the first scene of a run that already lets the map arrive.
    InitMapUiState();
    FNSceneBase::OnFirstFrame();
    StartRoutine(SnapShotWeddingBookIcon());
    // The panels come back after the second step, not the third. On the ceremony step they can be
    // seen, but OnButtonClick still turns their buttons away.
    SetUIEnable(mFirstSetp1Finish && mFirstSetp2Finish);
}

// The button that leads to the bride's face shows it as it is now.
Routine MapSceneManager::SnapShotWeddingBookIcon() {
    const Ref<FNCharacterControl> bride = m_CharacterManager->MainCharacter;
    if (!bride) co_return;
    bride->Animation()->SetAnimatorController("map_bride_animator");
    bride->Animation()->SetAutoSwithEnable(false);
    bride->Animation()->Pose({"com_standby", "", FNWrapMode::Once});
    FaceMorphControl::Init(*bride->Dress()->body);
    // The pose and the face shape are set before this wait and the head is taken after it, so that
    // the frame can bring them onto the model first.
    co_yield FrameEnd;
    CharacterSnapshotControl::ShotHead(
        *bride->Dress()->body, CharacterSnapshotControl::SnapShotPath(SnapshotPath::WeddingBookIcon,
                                                                      SnapShotPathModel::Write));
    FNTool::SetImageSprite(m_FaceMorphIcon.Get(),
                           CharacterSnapshotControl::SnapShotPath(SnapshotPath::WeddingBookIcon),
                           {90, 90});
    // Comes last, when the icon has its picture. Without a bride the routine has ended above and
    // the icon stays as it was.
    m_FaceMorphIcon->GetObject().SetActive(true);
}

void MapSceneManager::SetUIEnable(bool enable) {
    for (const Ref<SceneObject>& panel : {m_MoreApp, m_TopLeft, m_TopRight, m_BottomLeft})
        if (panel) panel->SetActive(enable);
    if (m_FirstProcessMask) m_FirstProcessMask->SetActive(!enable);
}

void MapSceneManager::InitMapUiState() {
    mHouseButtons = mMapParent->GetComponentsInChildren<MapHouseButton>();
    // Nobody lives in a house whose scene this game doesn't have.
    std::erase_if(mHouseButtons, [](const Ref<MapHouseButton>& house) {
        // The test does two jobs: it switches the house on or off and tells whether to drop it.
        // FindHouse can therefore only give houses that have a level.
        const bool isOpen = HasLevel(house->SceneID());
        house->GetObject().SetActive(isOpen);
        return !isOpen;
    });
    // With no house for the last scene the ceremony stands in. If that is lacking too, the map
    // keeps its place, and EnterMapAnim leaves out the zoom.
    mLastHouseButton = FindHouse(m_GameData->lastSceneId);
    if (!mLastHouseButton) mLastHouseButton = FindHouse(GameSceneID::WeddingCeremony);
    if (!mLastHouseButton) return;
    // The same position and scale in which EnterSceneAnim ends, so that arriving looks like the
    // way in run backwards.
    mMapParent->SetLocalScale(glm::vec3(mAnimScals));
    mMapParent->SetLocalPosition(GetTargetPosition(*mLastHouseButton));
}

Ref<MapHouseButton> MapSceneManager::FindHouse(GameSceneID scene) const {
    // If two houses bear the same id, the first in the list wins. Callers have to reckon with
    // null.
    for (const Ref<MapHouseButton>& house : mHouseButtons)
        if (house && house->SceneID() == scene) return house;
    return nullptr;
}

GameSceneID MapSceneManager::NextGuidedScene() const {
    // The first unfinished step decides, even if a later one is already recorded as finished.
    if (!mFirstSetp1Finish) return GameSceneID::GownDesign;
    if (!mFirstSetp2Finish) return GameSceneID::Dress_Groom;
    if (!mFirstSetp3Finish) return GameSceneID::WeddingCeremony;
    return GameSceneID::None;
}

void MapSceneManager::InitButton(FNButton& button) {
    FNSceneBase::InitButton(button);
    if (button.ButtonID() == GameButtonID::FaceMorph)
        button.GetObject().SetActive(HasLevel(GameSceneID::FaceMorph));
    auto* house = dynamic_cast<MapHouseButton*>(&button);
    if (!house) return;
    // Kept for FirstGuideProcress, which lets the hand point at one of these two.
    if (house->SceneID() == GameSceneID::GownDesign) mGownDesige = &house->GetTransform();
    if (house->SceneID() == GameSceneID::Dress_Groom) mGroomDress = &house->GetTransform();
    // The house that the player is led to stands before the cover.
    const bool isCovered = !mFirstSetp1Finish || !mFirstSetp2Finish;
    // On the third step isCovered is false, so the ceremony house keeps its place among its
    // siblings.
    if (isCovered && house->SceneID() == NextGuidedScene())
        house->GetTransform().SetAsLastSibling();
}

glm::vec3 MapSceneManager::GetTargetPosition(const MapHouseButton& house) const {
    // A point p of the map appears at p times the scale, so the layer has to move by the opposite
    // to bring it to the middle. A house at (400, -100) with scale 1.8 asks for (-720, 180), and
    // the clamp makes that (-550, 180): the house then stands off the middle.
    const glm::vec2 middle = -glm::vec2(house.GetTransform().GetLocalPosition()) * mAnimScals;
    return {glm::clamp(middle, -FarthestMove, FarthestMove), 0};
}

float MapSceneManager::ZoomTo(const glm::vec3& position, float scale) {
    // Both tweens share time and easing, so that position and scale arrive together. The time is
    // returned for callers that have to wait for the end.
    FNAction::MoveLocal(mMapParent->GetObject(), position, mAnimTime, Ease::OutQuad);
    FNAction::ScaleTo(mMapParent->GetObject(), glm::vec3(scale), mAnimTime, Ease::OutQuad);
    return mAnimTime;
}

void MapSceneManager::OnLoadingFinished() {
    FNSceneBase::OnLoadingFinished();
    StartRoutine(EnterMapAnim());
}

Routine MapSceneManager::EnterMapAnim() {
    // Touch stays off until the map has drawn back and the guide has begun; a house tapped earlier
    // would start a second zoom on the same layer.
    m_MainController->SetTouchEnable(false);
    if (mLastHouseButton) ZoomTo(glm::vec3(0), 1);
    co_yield Seconds(mAnimTime);
    FirstGuideProcress();
    m_MainController->SetTouchEnable(true);
    StartRoutine(BringWalkers());
}

// One after the other, so that no frame takes long.
Routine MapSceneManager::BringWalkers() {
    const auto walkers = mMapParent->GetComponentsInChildren<NPCController>(true);
    for (const Ref<NPCController>& walker : walkers) {
        SceneObject& place = walker->GetObject();
        place.SetActive(true);
        const GameCharacterID id = walker->CharacterID();
        const Ref<FNCharacterControl> somebody =
            FNCharacterControl::CreateCharacter(id, &place.GetTransform());
        // The place of somebody who couldn't be created stays empty, and the next one follows
        // without a pause.
        if (!somebody) continue;
        somebody->Animation()->SetAnimatorController(
            id == GameCharacterID::Flowergirl ? "map_flowergirl_animator" : "map_bride_animator");
        walker->Setrole(somebody);
        // Read after Setrole, because that changes the scale of this place by up to five percent
        // through RandomDress. An earlier reading would undo the difference when the walker grows
        // from zero to this size.
        const glm::vec3 size = place.GetTransform().GetLocalScale();
        place.GetTransform().SetLocalScale(glm::vec3(0));
        FNAction::ScaleTo(place, size, 0.4f, Ease::OutBack);
        // Shorter than the 0.4 seconds of growing, so up to three walkers grow at the same time.
        co_yield Seconds(0.15);
    }
}

void MapSceneManager::FirstGuideProcress() {
    // Null also when the guided house was dropped for want of its level; then nothing beckons.
    const Ref<MapHouseButton> next = FindHouse(NextGuidedScene());
    // It also beckons by itself: on the last step no hand shows the way.
    if (next) FNAction::ScalePingPongTo(next->GetObject(), glm::vec3(1.06f), 0.7f, Ease::InOutSine);
    // The hand serves the first two steps only. From the third on ShowPopup takes over, which can
    // bring the invitation to the ceremony.
    if (mFirstSetp1Finish && mFirstSetp2Finish)
        StartRoutine(ShowPopup());
    else if (const Ref<Transform>& house = mFirstSetp1Finish ? mGroomDress : mGownDesige)
        GameMainController::Guide()->ShowHandClick(house->GetPosition() - BeforeEverybody);
}

void MapSceneManager::OnButtonClick(FNButton& button) {
    auto* house = dynamic_cast<MapHouseButton*>(&button);
    const GameSceneID guided = NextGuidedScene();
    // While a step is open only its house answers; the wedding book, the face button and whatever
    // the base class handles are turned away, too.
    if (guided != GameSceneID::None && (!house || house->SceneID() != guided)) return;
    if (house) return OnHouseButtonClick(*house);
    switch (button.ButtonID()) {
        case GameButtonID::WeddingBook:
            ShowWeddingBook();
            break;
        case GameButtonID::FaceMorph:
            FNBehavior::SetSceneState(SceneEnterEventType::From_Map_Click, GameSceneID::FaceMorph);
            ChangeScene(GameSceneID::FaceMorph);
            break;
        default:
            FNSceneBase::OnButtonClick(button);
    }
}

void MapSceneManager::OnHouseButtonClick(MapHouseButton& house) {
    GameMainController::Guide()->Hide();
    FNBehavior::SetSceneState(SceneEnterEventType::From_Map_Click, house.SceneID());
    StartRoutine(EnterSceneAnim(&house));
}

// The house is taken by value because the routine goes on after a wait: a reference could be
// dangling by then, and PlayEnd clears the list that holds the houses.
Routine MapSceneManager::EnterSceneAnim(Ref<MapHouseButton> house) {
    m_MainController->SetTouchEnable(false);
    const float seconds = ZoomTo(GetTargetPosition(*house), mAnimScals);
    co_yield Seconds(seconds);
    ChangeScene(house->SceneID());
    // In case no switch has begun.
    m_MainController->SetTouchEnable(true);
}

void MapSceneManager::ShowWeddingBook() {
    FNFlurry::Count("Scene_Entry",
                    {"From_Other", "map_wedding_album", "0_Progress", FNBehavior::DoneNumber()});
    FNBehavior::SetSceneState(SceneEnterEventType::From_Other, GameSceneID::None);
    m_MainController->ShowPopup("WeddingBookPopup");
}

void MapSceneManager::WeddingBookClose(GameSceneID sceneId) {
    // A book closed with an id that has no house here leaves the map as it is.
    const Ref<MapHouseButton> house = FindHouse(sceneId);
    if (!house) return;
    FNBehavior::SetSceneState(SceneEnterEventType::From_WeddingAlbum_Click, sceneId);
    StartRoutine(EnterSceneAnim(house));
}

// Shows its popups one after the other: each wait loop lets the present one close before the next
// is considered. An accepted invitation ends the row, as the map is then left for the ceremony.
Routine MapSceneManager::ShowPopup() {
    if (!FNBehavior::FirstFlowFinished() && !m_Record->GetBool("InvitationCardShown"))
        m_MainController->ShowPopup("DailyGiftCard");
    while (m_MainController->isPopupShowing()) co_yield FrameEnd;
    // Takes the answer and clears it in one step, so one card can't send the player off twice. If
    // the ceremony has no house, the rest of the row follows as usual.
    if (std::exchange(DailyGiftPopupView::canGoMain, false)) {
        if (const Ref<MapHouseButton> ceremony = FindHouse(GameSceneID::WeddingCeremony)) {
            FNBehavior::SetSceneState(SceneEnterEventType::From_Other,
                                      GameSceneID::WeddingCeremony);
            StartRoutine(EnterSceneAnim(ceremony));
            co_return;
        }
    }
    // Whoever said "never" isn't asked, also after a restart.
    if (m_GameData->FinishRateusShowedLimit() && m_rateUs && m_rateUs->ShouldShowRateUs())
        m_MainController->ShowPopup("RateUsPopup");
    while (m_MainController->isPopupShowing()) co_yield FrameEnd;
    if (WeddingBookPopup::HadSceneFinished) ShowWeddingBook();
}

void MapSceneManager::PlayEnd() {
    mHouseButtons.clear();
    mLastHouseButton = nullptr;
    // A card that was still open decides nothing at the next visit.
    DailyGiftPopupView::canGoMain = false;
    FNSceneBase::PlayEnd();
}

}  // namespace game
