/*
 * Turns four makeup signals into changes of the bride's face, her clips and the camera. Init
 * prepares executors by target type, and a category change picks the current one. An item change
 * hands the item to that executor, then applies it at once or, in a painted category, leaves it to
 * the strokes. Paint points go straight to the executor. A stroke it accepts, like a direct swap,
 * adds the category to the set behind the progress and the next button.
 */
#include "beauty/makeup/MakeupControl.h"

#include <cmath>

#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

#include "beauty/makeup/MakeupAnimationData.h"
#include "beauty/makeup/MakeupControlChange.h"
#include "beauty/makeup/MakeupControlPaint.h"
#include "engine/ioc/Injector.h"
#include "game/data/GameData.h"
#include "game/ui/IGameItem.h"
#include "game/utilities/FNAction.h"

namespace game {
namespace {

constexpr glm::vec3 CameraNear(-0.08f, 1.53f, 0.55f), CameraFar(-0.09f, 1.56f, 0.69f);
constexpr float NearEnough = 0.01f;
constexpr float ZoomSeconds = 4;  // for a whole unit
constexpr float StraightEnough = 0.1f;
constexpr float TurnSpeed = 360;

}  // namespace

void MakeupControl::Describe(Fields& fields) {
    GameView::Describe(fields);
    fields("m_DefaultTexture_Cheek", m_DefaultTexture_Cheek);
    fields("m_DefaultTexture_Lip", m_DefaultTexture_Lip);
    fields("m_DefaultTexture_Eyelid", m_DefaultTexture_Eyelid);
}

void MakeupControl::Inject(Injector& injector) {
    GameView::Inject(injector);
    injector(categoryChangeSignal);
    injector(categoryItemChangeSignal);
    injector(paintSignal);
    injector(paintEndSignal);
    injector(m_NextEnable);
    injector(m_CharacterManager);
    injector(m_MakeupData);
}

void MakeupControl::AddListeners() {
    GameView::AddListeners();
    categoryChangeSignal->AddListener(this, &MakeupControl::OnCategoryChanged);
    categoryItemChangeSignal->AddListener(this, &MakeupControl::OnCategoryItemChanged);
    paintSignal->AddListener(this, &MakeupControl::OnPaint);
    paintEndSignal->AddListener(this, &MakeupControl::OnPaintEnd);
}

void MakeupControl::Init() {
    m_NextEnable->Dispatch(false);
    FNCharacterControl& bride = *m_CharacterManager->MainCharacter;
    m_CharacterAnim = bride.Animation();
    for (const auto& category : m_MakeupData->CategoryList()) {
        // Categories with the same target type share one executor, so that only one holds the
        // state of that part of the face.
        auto& executor = m_ControlExecutorDic[category->targetType];
        if (!executor) executor = CreateExecutor(*category, *bride.Dress()->body);
    }
}

// Eyelid, lip, cheek and painting all lie on the head and are kept apart only by their texture
// property, so two of them must not use the same one.
std::unique_ptr<MakeupControlExecutorBase> MakeupControl::CreateExecutor(
    const MakeupCategoryTypeData& category, FNCharacterBody& body) const {
    switch (category.targetType) {
        case MakeupTargetType::Eyebrow:
            return std::make_unique<MakeupControlChange>(*body.EyeBlow, "_MainTex");
        case MakeupTargetType::Eyecolor:
            return std::make_unique<MakeupControlChange>(*body.Eye, "_MainTex");
        case MakeupTargetType::Eyelash:
            return std::make_unique<MakeupControlChange>(*body.Eyelash, "_MainTex");
        case MakeupTargetType::Eyelid:
            return std::make_unique<MakeupControlPaint>(*body.Head, "_DetailTex2",
                                                        m_DefaultTexture_Eyelid, true);
        case MakeupTargetType::Lip:
            return std::make_unique<MakeupControlPaint>(*body.Head, "_DetailTex1",
                                                        m_DefaultTexture_Lip, false);
        case MakeupTargetType::Cheek:
            return std::make_unique<MakeupControlPaintBlendColor>(*body.Head, "_MainTex",
                                                                  m_DefaultTexture_Cheek, false);
        case MakeupTargetType::Painting:
            return std::make_unique<MakeupControlChange>(*body.Head, "_DetailTex3");
        case MakeupTargetType::None:
            break;
    }
    return nullptr;
}

void MakeupControl::Clear() {
    for (const auto& [target, executor] : m_ControlExecutorDic) executor->Clear();
    m_ControlExecutorDic.clear();
    // This raw pointer leads into the map just emptied. While it is null, item changes and strokes
    // are ignored.
    m_CurrControlExecutor = nullptr;
    m_CharacterAnim = nullptr;
}

void MakeupControl::AddValidCategory(MakeupCategoryType type) {
    // A set, so more work in the same category does not raise the progress.
    m_ValidPaintCategories.insert(type);
    GameData::Instance().SetCurSceneItemFinish(SceneItem(type));
    m_NextEnable->Dispatch(true);
}

float MakeupControl::ValidCateogryProgress() const {
    // 2 categories out of 8 give 0.25. Without the casts the integer division would give 0. The
    // list must not be empty.
    return static_cast<float>(m_ValidPaintCategories.size()) /
           static_cast<float>(m_MakeupData->CategoryList().size());
}

void MakeupControl::OnCategoryChanged(MakeupCategoryTypeData* category) {
    if (!category || category == m_CurrCategoryData) return;
    m_CurrCategoryData = category;
    m_CurrItemData = nullptr;
    const auto found = m_ControlExecutorDic.find(category->targetType);
    // Looked up with find, since the index operator would add an empty entry for an unknown type.
    m_CurrControlExecutor = found != m_ControlExecutorDic.end() ? found->second.get() : nullptr;
    if (!m_CharacterAnim) return;
    if (const auto table =
            std::dynamic_pointer_cast<MakeupAnimationData>(m_CharacterAnim->SceneAnimData())) {
        // Must precede GetNextAnimData, which reads the flag. Categories with a tip path keep her
        // in stand-by clips.
        table->skipPos(!category->tipPath.empty());
        PlayCharacterAnimation(table->GetNextAnimData(), false);
    }
    MakeCharacterFaceToCamera();
    ZoomCameraToCharacter(false);
}

void MakeupControl::OnCategoryItemChanged(MakeupItemData* item) {
    if (!m_CurrControlExecutor || (item && item == m_CurrItemData)) return;
    m_CurrItemData = item;
    // Comes before ApplySwap, whose PaintDirectly needs the new item to be in the executor
    // already.
    m_CurrControlExecutor->OnCategoryItemChanged(item);
    // The next stroke plays the start clip again.
    m_IsPainting = false;
    const bool isPainted = m_CurrCategoryData->IsPainted();
    if (!isPainted) ApplySwap(item);
    if (item && (!isPainted || m_CurrCategoryData->PaintTexture().faceToCameraWhenPaint))
        MakeCharacterFaceToCamera();
    // Near only for a chosen item that is painted on; no item or a direct swap moves the camera
    // back.
    ZoomCameraToCharacter(item && isPainted);
}

void MakeupControl::ApplySwap(MakeupItemData* item) {
    m_CurrCategoryData->selectedItemData = item;
    // Without an item only the selection is cleared here: MakeupControlChange has taken its
    // texture off by itself in SwitchItem.
    if (!item) return;
    PlayCharacterAnimation(m_CurrCategoryData->paintEndAnim, false);
    m_CurrControlExecutor->PaintDirectly();
    AddValidCategory(m_CurrCategoryData->type);
}

void MakeupControl::OnPaint(glm::vec2 screenPoint) {
    if (!m_CurrControlExecutor) return;
    // The start clip is asked for at the first point of a stroke only.
    if (!std::exchange(m_IsPainting, true))
        PlayCharacterAnimation(m_CurrCategoryData->paintStartAnim, false);
    m_CurrControlExecutor->OnPaint(screenPoint);
}

void MakeupControl::OnPaintEnd() {
    if (!m_CurrControlExecutor) return;
    m_IsPainting = false;
    PlayCharacterAnimation(m_CurrCategoryData->paintEndAnim, false);
    // A stroke that the executor turns down does not count the category.
    if (m_CurrControlExecutor->OnPaintEnd()) AddValidCategory(m_CurrCategoryData->type);
}

void MakeupControl::PlayCharacterAnimation(const AnimationPtr& clip, bool force) {
    if (m_CharacterAnim && (force || clip != m_CharacterAnim->CurrAnimData()))
        m_CharacterAnim->PlayAnimation(clip);
}

void MakeupControl::MakeCharacterFaceToCamera() {
    const Ref<Camera> camera = Camera::Main();
    const Ref<FNCharacterControl> bride = m_CharacterManager->MainCharacter;
    if (!camera || !bride) return;
    FNAction::Stop(bride->GetObject());
    const glm::vec3 way =
        camera->GetTransform().GetPosition() - bride->GetTransform().GetPosition();
    // Yaw about the vertical axis, 0 along z: a way of 1 in x and 1 in z gives 45 degrees. The
    // height difference plays no part.
    const float yaw = glm::degrees(std::atan2(way.x, way.z));
    // The remainder takes the short way round: from -170 to 170 is 340 degrees, which becomes -20
    // and so 20.
    const float angle = std::abs(std::remainder(yaw - bride->GetTransform().GetAngles().y, 360.0f));
    if (angle > StraightEnough)
        FNAction::RotateTo(bride->GetObject(), {0, yaw, 0}, angle / TurnSpeed, Ease::OutQuad);
}

void MakeupControl::ZoomCameraToCharacter(bool zoomIn) {
    const Ref<Camera> camera = Camera::Main();
    if (!camera) return;
    FNAction::Stop(camera->GetObject());
    const glm::vec3 place = zoomIn ? CameraNear : CameraFar;
    const float way = glm::distance(camera->GetTransform().GetLocalPosition(), place);
    // The time grows with the way, so a move begun halfway keeps the same average speed. From far
    // to near is about 0.14 units, or 0.57 seconds.
    if (way > NearEnough)
        FNAction::MoveLocal(camera->GetObject(), place, way * ZoomSeconds, Ease::OutQuad);
}

}  // namespace game
