/*
 * Runs the screen on which the player shapes the bride's face. A category tap rebuilds the list of
 * options; an option tap marks it, may play a pose and hands the choice to FaceMorphControl. Both
 * turn the bride back to the angles stored in PlayStart, which a drag may have changed. Her
 * animation data mixes poses into the standby clips and remembers when the latest pose ends, so
 * that quick taps don't restart it.
 */
#include "wardrobe/facemorph/GameFaceMorphScene.h"

#include "core/utilities/Random.h"
#include "engine/ioc/Injector.h"
#include "engine/routine/Clock.h"
#include "engine/tween/Tween.h"
#include "game/scenes/GameMainController.h"
#include "game/utilities/FNAction.h"
#include "game/utilities/FNLoad.h"
#include "wardrobe/facemorph/FaceMorphControl.h"

namespace game {
namespace {

constexpr const char* ItemTemplate = "FaceMorphItemButton";
constexpr float PanelWidth = 300;  // of a screen of 768 lines
// Negative, so a drag of 100 pixels towards positive x turns her by -30 degrees.
constexpr float DegreesPerPixel = -0.3f;
constexpr Rect TurningArea{0.1f, 0.1f, 0.6f, 0.8f};  // of the screen
constexpr int StandbysBeforeAPose = 4;
constexpr float PoseLength = 2.7f;  // of the longest, without its rest

}  // namespace

AnimationPtr FaceMorphBrideAnimData::GetNextAnimData() {
    // Four calls give the standby clip and raise the count to 4; the next one resets it and gives
    // a pose.
    if (m_standbys >= StandbysBeforeAPose) {
        m_standbys = 0;
        return GetPose();
    }
    ++m_standbys;
    return GameData::Instance().CA_Spa_Standby;
}

// A touch gets the standby clip and leaves the count alone, so it doesn't bring the next pose
// closer.
AnimationPtr FaceMorphBrideAnimData::GetTouchData(CharacterPart) {
    return GameData::Instance().CA_Spa_Standby;
}

AnimationPtr FaceMorphBrideAnimData::GetPose() {
    const GameData& data = GameData::Instance();
    // Set for automatic poses as well as for those after a tap, so IsStandingBy covers both. One
    // length serves all three clips.
    m_poseEnds = Clock::Time() + PoseLength;
    const AnimationPtr poses[] = {data.CA_Face_Happysee, data.CA_Face_Hi, data.CA_Face_Look};
    return poses[Random::Range(0, static_cast<int>(std::size(poses)))];
}

bool FaceMorphBrideAnimData::IsStandingBy() const {
    return Clock::Time() >= m_poseEnds;
}

void GameFaceMorphScene::Describe(Fields& fields) {
    FNSceneBase::Describe(fields);
    fields("m_ItemList", m_ItemList);
}

void GameFaceMorphScene::Inject(Injector& injector) {
    FNSceneBase::Inject(injector);
    injector(m_CharacterManager);
    injector(m_DragSignal);
}

void GameFaceMorphScene::AddListeners() {
    FNSceneBase::AddListeners();
    m_DragSignal->AddListener(this, &GameFaceMorphScene::OnDrag);
}

void GameFaceMorphScene::PlayStart() {
    FNSceneBase::PlayStart();
    m_CharacterManager->ShowMainCharacter(true);
    FNAction::MoveCameraRectXByPixels(Camera::Main(), PanelWidth, 0, true);
    m_animData = std::make_shared<FaceMorphBrideAnimData>();
    const Ref<FNCharacterAnimation> animation = Bride()->Animation();
    animation->SetAnimatorController("bride_spa_animator");
    animation->SetAnimationData(m_animData);
    animation->SetAutoSwithEnable(true);
    animation->SwitchAnimation();
    // Has to be stored before the first category opens below, since that already turns her back to
    // these angles.
    m_restingAngles = Bride()->GetTransform().GetAngles();

    const auto categories = GetComponentsInChildren<FaceMorphCategoryButton>();
    for (const auto& button : categories)
        button->onClick.Add(this, &GameFaceMorphScene::OnCategoryButtonClicked);
    // Called directly, without a tap, so the handler has to mark the button itself. It also sets
    // m_isCategoryChanged, so the first option chosen brings a pose.
    if (!categories.empty()) OnCategoryButtonClicked(*categories.front());
    ShowFinery(false);
    // Binds a body if none is bound yet; without one Morph only reports an error.
    FaceMorphControl::Init(*Bride()->Dress()->body);
}

void GameFaceMorphScene::PlayEnd() {
    // Undoes the hiding from PlayStart, or she would leave the scene without her veil and bouquet.
    ShowFinery(true);
    FNSceneBase::PlayEnd();
}

// What would hide her face.
void GameFaceMorphScene::ShowFinery(bool show) {
    Bride()->Dress()->SetObjectEnable(DressCategory::Veil, show);
    Bride()->Dress()->SetObjectEnable(DressCategory::Bouquets, show);
}

void GameFaceMorphScene::OnCategoryButtonClicked(FNButton& button) {
    m_isCategoryChanged = true;
    const FaceMorphType category = static_cast<FaceMorphCategoryButton&>(button).Category();
    for (const auto& other : GetComponentsInChildren<FaceMorphCategoryButton>())
        other->SetSelected(other->Category() == category);
    ShowItems(category);
    TurnBack();
    // A list still gliding is stopped first, or it would drift away from the position set next.
    m_ItemList->StopMovement();
    m_ItemList->SetVerticalPosition(1);
}

void GameFaceMorphScene::ShowItems(FaceMorphType category) {
    for (const auto& item : m_items)
        if (item) item->GetObject().Destroy();
    // Emptied along with the destroyed buttons, because the click handler goes through this list
    // without checking its entries.
    m_items.clear();
    // Marks the option that counts, also before anything was chosen.
    MorphTypeExtensions::GetCategoryRecord(category);
    for (int option = 1; option <= MorphTypeExtensions::ItemCounts(category); ++option) {
        const auto item =
            FNLoad::Load<FaceMorphItemButton>(ItemTemplate, m_ItemList->GetContent().Get());
        // Buttons that failed to load don't enter m_items, and the rest aren't tried.
        if (!item) return;
        item->Show(category, option);
        item->onClick.Add(this, &GameFaceMorphScene::OnItemButtonClicked);
        m_items.push_back(item);
    }
}

void GameFaceMorphScene::OnItemButtonClicked(FNButton& button) {
    const auto& clicked = static_cast<FaceMorphItemButton&>(button);
    for (const auto& item : m_items) item->SetSelected(item->Option() == clicked.Option());
    // The first option after a change of category brings a pose at once. Later ones wait for the
    // last pose to end: a tap one second after it began changes the face but plays nothing, as 1
    // is less than 2.7.
    if (m_isCategoryChanged || m_animData->IsStandingBy())
        Bride()->Animation()->PlayAnimation(m_animData->GetPose());
    FaceMorphControl::Morph(clicked.Category(), clicked.Option());
    TurnBack();
    // Cleared last, since the choice of a pose above still reads it.
    m_isCategoryChanged = false;
}

void GameFaceMorphScene::TurnBack() {
    Tweens::Rotate(Bride()->GetObject(), m_restingAngles, 0.3f);
}

void GameFaceMorphScene::OnDrag(DragGesture gesture) {
    if (!Bride()) return;
    if (gesture.phase == GesturePhase::Started) {
        // Stops a turn back that is still running, which would otherwise pull against the finger.
        Tweens::Cancel(Bride()->GetObject());
        const Ref<Camera> camera = GameMainController::UICamera();
        // Decided once, where the finger comes down: a drag that begins in the area goes on
        // turning her outside it, and one that begins elsewhere doesn't start when it enters.
        // Without a camera she isn't turned.
        m_isTurning = camera && TurningArea.Contains(glm::vec2(
                                    camera->ScreenToViewport(glm::vec3(gesture.position, 0))));
    } else if (gesture.phase == GesturePhase::Ended) {
        m_isTurning = false;
    } else if (m_isTurning) {
        Bride()->GetTransform().Rotate({0, DegreesPerPixel * gesture.delta.x, 0}, false);
    }
}

}  // namespace game
