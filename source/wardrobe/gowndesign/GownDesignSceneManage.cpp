/*
 * Leads the bride through the gown design scene. PlayStart strips her down to a plain top and
 * bottom, and OnLoadingFinished sends the first step signal. From then on the buttons only
 * dispatch the steps held in stepType and lastStep, which GownDesignUIControl rewrites whenever a
 * step is entered. Shape and Ending are the two steps that move her. Ending also gathers the
 * finished gown in m_Gown, and isEnd then tells PlayEnd whether to keep that gown or to give her a
 * ready-made dress instead.
 */
#include "wardrobe/gowndesign/GownDesignSceneManage.h"

#include <cmath>

#include "album/CharacterSnapshotControl.h"
#include "album/WeddingScoreData.h"
#include "engine/ioc/Injector.h"
#include "game/analytics/FNBehavior.h"
#include "game/audio/FNSound.h"
#include "game/scenes/GameMainController.h"
#include "game/ui/FNButton.h"
#include "game/utilities/FNAction.h"
#include "game/utilities/FNCollider.h"
#include "game/utilities/FNLoad.h"
#include "game/utilities/FNPosition.h"
#include "wardrobe/gowndesign/GownDesignAnimData.h"
#include "wardrobe/gowndesign/GownDesignToolDrag.h"
#include "wardrobe/gowndesign/GownDesignUIControl.h"
#include "wardrobe/gowns/GownDesignData.h"

namespace game {
namespace {

constexpr glm::vec3 CameraAngles(12.26593f, 180, 0);
// Where the bride stands while she is measured, while she is dressed, and at the end.
constexpr glm::vec3 MeasurePlace(-0.34f, 0, -2.21f);
constexpr glm::vec3 DressPlace(0.56f, 0, -2.21f);
constexpr glm::vec3 FinalPlace(0.2f, 0, -2.21f);
constexpr glm::vec3 ArrowPlace(0.5f, 0, -2.21f);
// Of the backdrop for a metre, as far away as she stands.
constexpr float UnitsPerMetre = 370;
// The first holds while this scene runs; PlayEnd puts the second one back.
constexpr float ShadowOffset = -0.03f, UsualShadowOffset = 0.002f;
// Degrees for a pixel.
constexpr float TurnSpeed = -0.3f;

}  // namespace

void GownDesignSceneManage::Describe(Fields& fields) {
    FNSceneBase::Describe(fields);
    fields("m_UICollider1", m_UICollider1);
    fields("m_UICollider2", m_UICollider2);
    fields("finalPar", finalPar);
    fields("m_Podium", m_Podium);
    fields("m_UIControl", m_UIControl);
    fields("toolDrag", toolDrag);
}

void GownDesignSceneManage::Inject(Injector& injector) {
    FNSceneBase::Inject(injector);
    injector(m_CharacterManager);
    injector(m_StepSignal);
    injector(m_AnimSignal);
    injector(dragGestureSignal);
}

void GownDesignSceneManage::AddListeners() {
    FNSceneBase::AddListeners();
    m_StepSignal->AddListener(this, &GownDesignSceneManage::ChangeCharacterPos);
    m_AnimSignal->AddListener(this, &GownDesignSceneManage::PlayAnim);
    dragGestureSignal->AddListener(this, &GownDesignSceneManage::OnSceneDrag);
}

void GownDesignSceneManage::PlayStart() {
    if (const Ref<Camera> camera = Camera::Main()) {
        camera->GetTransform().SetPosition(FarCamera);
        camera->GetTransform().SetLocalAngles(CameraAngles);
    }
    m_CharacterManager->GetObject().SetActive(true);
    if (const Ref<FNCharacterControl> bride = Bride()) {
        InitDress();
        const Ref<FNCharacterAnimation> animation = bride->Animation();
        animation->SetAnimatorController("gowndesign_animator");
        animation->SetAnimationData(std::make_shared<GownDesignAnimData>());
        animation->SetAutoSwithEnable(true);
        animation->SwitchAnimation();
        PlaceBride(MeasurePlace);
        bride->Shadow()->SetOffsetY(ShadowOffset);
    }
    // Before the base, which may tell at once that the scene has loaded.
    if (m_UIControl) m_UIControl->Begin();
    FNSceneBase::PlayStart();
}

// The podium belongs to the backdrop, so its x is worked out from the distance to the camera. The
// camera is turned by 180 degrees, which puts a greater world x further left, hence camera minus
// place: MeasurePlace gives (0.241 + 0.34) * 370, about 215, and DressPlace (0.241 - 0.56) * 370,
// about -118. Callers must have made sure that there is a bride.
void GownDesignSceneManage::PlaceBride(const glm::vec3& place) {
    Bride()->GetTransform().SetPosition(place);
    if (m_Podium)
        FNPosition::SetLocal_X(m_Podium->GetTransform(), (FarCamera.x - place.x) * UnitsPerMetre);
}

void GownDesignSceneManage::InitDress() {
    using enum DressCategory;
    const Ref<FNCharacterDress> dress = Bride()->Dress();
    // This list stands until PlayEnd clears it, and it is also the list of what is taken off here.
    // The plain top and bottom go on afterwards, since both of their categories are in it.
    dress->inTheMaking = {Top, Bottom, Belt, Sleeve, Corsage, Dress, Bouquets, Gloves, Veil};
    for (DressCategory category : dress->inTheMaking) dress->RemoveDress(category);
    GownDesignData& design = GownDesignData::Instance();
    design.recordTopData = {DressType::GownDesign, Top, 0, 1};
    design.recordBottomData = {DressType::GownDesign, Bottom, 0, 1};
    dress->AddDress(design.recordTopData);
    dress->AddDress(design.recordBottomData);
}

// What she took off for the design, or has chosen on another device since then.
void GownDesignSceneManage::PutFineryBack() {
    using enum DressCategory;
    for (const FNDressItemData& item : m_CharacterManager->GetDressData(GameCharacterID::Bridge))
        if (item.category == Bouquets || item.category == Gloves || item.category == Veil)
            Bride()->Dress()->AddDress(item);
}

void GownDesignSceneManage::OnLoadingFinished() {
    FNSceneBase::OnLoadingFinished();
    if (!FNBehavior::FirstFlowFinished()) FNFlurry::Count("First_Time_Flow_Go_To_GownDesign");
    // The step has to go out before the camera starts. ControlStepUI ends by opening the next
    // button, because Measurement counts as finished from the beginning, and the camera routine
    // then locks it until the camera is near. The other way round, the button would be open during
    // the move.
    m_StepSignal->Dispatch(GownDesignStepType::Measurement);
    if (toolDrag) toolDrag->MoveCam();
}

void GownDesignSceneManage::OnButtonClick(FNButton& button) {
    FNSceneBase::OnButtonClick(button);
    // stepType already names the step ahead, so it is sent as it is. canClick holds back this
    // button alone; the way back is guarded by m_backTaps.
    if (button.ButtonID() == GameButtonID::Scene_Next && canClick) m_StepSignal->Dispatch(stepType);
    if (button.ButtonID() == GameButtonID::Scene_Previous && !m_backTaps.IsTooSoon()) {
        // Set before the dispatch, because the listeners have the last word on it: going back from
        // Fabric sends Shape, and GownDesignUIControl then sets stepType to Fabric itself.
        stepType = static_cast<GownDesignStepType>(static_cast<int>(lastStep) + 1);
        m_StepSignal->Dispatch(lastStep);
    }
}

void GownDesignSceneManage::ChangeCharacterPos(GownDesignStepType step) {
    if (!Bride()) return;
    if (step == GownDesignStepType::Shape) EnterShape();
    if (step == GownDesignStepType::Ending) EnterEnding();
}

void GownDesignSceneManage::EnterShape() {
    if (const Ref<Camera> camera = Camera::Main()) {
        // The next button can be pressed while the camera is still on its way, for instance during
        // the seal. A move left running would pull the camera away from FarCamera again.
        FNAction::Stop(camera->GetObject());
        camera->GetTransform().SetLocalPosition(FarCamera);
    }
    // Shape is entered again whenever the player comes back from Fabric, so the arrow is loaded
    // once and kept. After it has been hidden by a turn, a later visit doesn't bring it back.
    if (!m_RotateArrow) {
        m_RotateArrow = FNLoad::LoadSceneObject("character_rotate_arrow", &GetTransform(), true);
        if (m_RotateArrow) m_RotateArrow->GetTransform().SetPosition(ArrowPlace);
    }
    PlaceBride(DressPlace);
    Bride()->Dress()->RemoveDress(DressCategory::Corsage);
    ResetShape();
}

// Out of the fabrics, back in the plain parts.
void GownDesignSceneManage::ResetShape() {
    const GownDesignData& design = GownDesignData::Instance();
    // As long as one of the two recorded parts has index 0, she keeps on what she is wearing.
    if (design.recordTopData.itemIndex == 0 || design.recordBottomData.itemIndex == 0) return;
    const Ref<FNCharacterDress> dress = Bride()->Dress();
    dress->RemoveDress(DressCategory::Top);
    dress->RemoveDress(DressCategory::Bottom);
    dress->AddDress(design.recordTopData);
    dress->AddDress(design.recordBottomData);
}

void GownDesignSceneManage::EnterEnding() {
    // From here PlayAnim lets each clip through, and PlayEnd keeps the gown instead of dropping
    // it.
    isEnd = true;
    Transform& place = Bride()->GetTransform();
    FNAction::Stop(place.GetObject());
    PlaceBride(FinalPlace);
    // Must be read before TakePictures, which turns her to the front and then back to these
    // angles.
    recordRotate = place.GetLocalAngles();
    const bool isFirstFlow = !FNBehavior::FirstFlowFinished();
    FNFlurry::Count(isFirstFlow ? "First_Time_Flow_GownDesign_Stage_6_done_click"
                                : "GownDesign_Stage_6_done");

    // Kept at once, whatever happens to the device from now on. When the scene ends she stands
    // still, and better pictures take the place of these.
    m_Gown = WornGown();
    TakePictures();
    GownDesignData::Instance().curDress = m_Gown;

    // Whichever side was seen last, she shows her gown from the front.
    place.SetLocalAngles({0, 0, 0});
    if (finalPar) finalPar->SetActive(true);
    Bride()->Animation()->PlayAnimation(m_GameData->CA_GownDesign_Pose4);
    FNSound::Play(GameAudioType::Character_Change_Dress);
    if (isFirstFlow)
        FNFlurry::Count("First_Time_Flow_GownDesign_Stage_6_reached_final_animation_screen");
}

GownDesignDressData GownDesignSceneManage::WornGown() const {
    using enum DressCategory;
    const Ref<FNCharacterDress> dress = Bride()->Dress();
    const GownDesignData& design = GownDesignData::Instance();
    // Filled by position, and the first five values are all dress items, so two of them in the
    // wrong order would still compile. The texture and colour are read from the design data, which
    // PlayEnd sets to 0, so this has to be called earlier. PlayEnd photographs the same m_Gown
    // again rather than gathering a new one; that way the icon index stays the same for both
    // pictures.
    return {dress->GetDressItem(Top),    dress->GetDressItem(Bottom),
            dress->GetDressItem(Belt),   dress->GetDressItem(Corsage),
            dress->GetDressItem(Sleeve), design.curTexId,
            design.curColorId,           design.NewIconIndex()};
}

// From the front.
void GownDesignSceneManage::TakePictures() {
    Transform& place = Bride()->GetTransform();
    place.SetLocalAngles({0, 0, 0});
    if (m_RotateArrow) m_RotateArrow->SetActive(false);
    // Without its picture nobody could choose it, and it would push out another one.
    CharacterSnapshotControl::ShotGownDesignDress(m_Gown.GetIconPath(), [gown = m_Gown] {
        // Works on its own copy of the gown, so it needs nothing from this scene, however late it
        // is called.
        return GownDesignData::Instance().AddDesignData(gown);
    });
    // The angles saved by EnterEnding, not those she had a moment ago. Both callers come after
    // that: EnterEnding itself, and PlayEnd only when isEnd is set.
    place.SetLocalAngles(recordRotate);
}

// A pose never cuts another one short, before the end.
void GownDesignSceneManage::PlayAnim(AnimationPtr clip) {
    // A clip that isn't let through is dropped, not queued. If a measuring pose arrives while
    // another one is playing, nothing happens; it is played only out of CA_GownDesign_StandBy02.
    // CA_GownDesign_StandBy itself may interrupt at any time.
    if (!Bride()) return;
    const Ref<FNCharacterAnimation> animation = Bride()->Animation();
    if (isEnd || clip == m_GameData->CA_GownDesign_StandBy ||
        animation->CurrAnimData() == m_GameData->CA_GownDesign_StandBy02)
        animation->PlayAnimation(clip);
}

// An area that isn't set counts as not touched.
bool GownDesignSceneManage::IsOn(const Ref<engine::Collider>& area, const glm::vec2& point) const {
    return area && FNCollider::IsTouchCollider(GameMainController::UICamera(), *area, point);
}

void GownDesignSceneManage::OnSceneDrag(DragGesture gesture) {
    if (!Bride()) return;
    SceneObject& bride = Bride()->GetObject();
    // stepType is the step ahead, so Shape in the test below means that Measurement is still going
    // on. Leaving there keeps m_IsTurning false, as the last Ended left it, and the rest of the
    // drag does nothing.
    if (gesture.phase == GesturePhase::Started) {
        // She stands still while she is measured.
        if (stepType == GownDesignStepType::Shape) return;
        m_IsOnUI1 = IsOn(m_UICollider1, gesture.start);
        m_IsOnUI2 = IsOn(m_UICollider2, gesture.start);
        // Decided once for the whole drag: a start of (12, 5) turns her, (5, 12) or (5, 5)
        // doesn't, whatever direction the finger takes later.
        m_IsTurning = std::abs(gesture.delta.x) > std::abs(gesture.delta.y);
        if (m_IsTurning) FNAction::Stop(bride);
        const Ref<Camera> camera = Camera::Main();
        if (!m_IsOnUI1 && !m_IsOnUI2 && camera) FNAction::Stop(camera->GetObject());
    } else if (gesture.phase == GesturePhase::Ended) {
        // The next one turns her only when its beginning is heard, too.
        m_IsOnUI1 = m_IsOnUI2 = m_IsTurning = false;
    } else if (!m_IsOnUI1 && !m_IsOnUI2 && m_IsTurning) {
        if (m_RotateArrow) m_RotateArrow->SetActive(false);
        // 100 pixels to the right make -30 degrees about the upright axis.
        bride.GetTransform().Rotate({0, gesture.delta.x * TurnSpeed, 0}, false);
    }
}

void GownDesignSceneManage::PlayEnd() {
    const Ref<FNCharacterControl> bride = Bride();
    if (bride) bride->Shadow()->SetOffsetY(UsualShadowOffset);
    if (m_UIControl)
        WeddingScoreData::Instance().UpdateProgress(GameSceneID::GownDesign,
                                                    m_UIControl->GetFinishedScore());
    GownDesignData& design = GownDesignData::Instance();
    // Two ways out with a bride. After Ending, curDress has held the gown since EnterEnding and
    // only the pictures are renewed. Before it, the design is given up: she gets a ready-made
    // dress and curDress is emptied, so nothing half done is carried on.
    if (bride && isEnd) {
        // Who leaves early may leave in the middle of her twirl.
        bride->Animation()->Pose(*m_GameData->CA_GownDesign_StandBy);
        TakePictures();
        // Only now, as m_Gown has long taken its copies of both.
        design.curTexId = design.curColorId = 0;
    } else if (bride) {
        bride->Dress()->AddDress(FNDressItemData(DressType::Bridge, DressCategory::Dress, 1, 1));
        design.curDress = {};
    }
    if (bride) {
        PutFineryBack();
        bride->Dress()->inTheMaking.clear();
    }
    FNSceneBase::PlayEnd();
}

}  // namespace game
