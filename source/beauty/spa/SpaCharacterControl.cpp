/*
 * Builds the bride, paints on her face what the steps are to treat, and lets the tools take it off
 * again. Init creates the character first, then two paint kits bound to her head: the main one
 * holds the layers of the steps, the detail one draws into the skin's _DetailTex1. The tools reach
 * this object through SpaData. A kit keeps the brush, layer and mode that it was last given, so
 * the Init method of a step must run before its tool paints.
 */
#include "beauty/spa/SpaCharacterControl.h"

#include "beauty/spa/SpaAnimationData.h"
#include "beauty/spa/SpaData.h"
#include "engine/device/Application.h"
#include "engine/resource/Resources.h"
#include "game/audio/FNSound.h"
#include "game/guide/FNGuideManager.h"
#include "game/scenes/GameMainController.h"
#include "game/utilities/FNAction.h"
#include "game/utilities/FNCollider.h"
#include "game/utilities/FNLoad.h"
#include "game/utilities/FNTool.h"
#include "wardrobe/facemorph/FaceMorphControl.h"

namespace game {
namespace {

constexpr const char* SkinShader = "CUSTOM/Surface/Rim Wrapped Light Detail (3 Layer) SPA";

// Each call makes a new brush, so the sizes set while the face is being filled don't touch
// m_RoundBrush.
std::shared_ptr<FenuMakeupBrush> LoadBrush(const std::string& path) {
    return std::make_shared<FenuMakeupBrush>(Resources::Load<Texture>(path));
}

std::shared_ptr<FenuMakeupMask> Everywhere() {
    return std::make_shared<FenuMakeupMask>(Texture::White());
}

}  // namespace

void SpaCharacterControl::Describe(Fields& fields) {
    GameView::Describe(fields);
    fields("m_PimpleGuide", m_PimpleGuide);
    fields("m_PouchGuide", m_PouchGuide);
}

// The kits clean their textures before the character that they paint on is destroyed. Each pointer
// is tested because Init may not have run.
void SpaCharacterControl::OnDestroy() {
    if (m_MainPaintKit) m_MainPaintKit->CleanTexture();
    if (m_DetailPaintKit) m_DetailPaintKit->CleanTexture();
    if (m_CharacterControl) m_CharacterControl->GetObject().Destroy();
    GameView::OnDestroy();
}

// The order counts: the paint kits are made from m_head, which BuildCharacter finds. The round
// brush can come last, since filling the face uses brushes of its own.
void SpaCharacterControl::Init() {
    BuildCharacter();
    BuildPaintKits();
    m_RoundBrush = LoadBrush("brush/brush");
}

void SpaCharacterControl::BuildCharacter() {
    m_CharacterControl =
        FNCharacterControl::CreateCharacter(GameCharacterID::Bridge, &GetTransform());
    FNCharacterDress& dress = *m_CharacterControl->Dress();
    dress.AddDress("spa_towel");
    m_head = dress.body->Head->GetComponentInChildren<SkinnedMeshRenderer>();
    const auto skin = m_head->GetMaterial();
    // The shader is in place before BuildPaintKits ties the detail kit to this material's
    // _DetailTex1.
    skin->SetShader(Shader::Find(SkinShader));
    skin->SetTexture("_DetailTex2", nullptr);
    FaceMorphControl::SetFace(*dress.body);

    FNCharacterAnimation& animation = *m_CharacterControl->Animation();
    animation.SetAnimatorController("bride_spa_animator");
    animation.SetAutoSwithEnable(true);
    animation.SetAnimationData(std::make_shared<SpaAnimationData>());
    animation.SwitchAnimation();

    // SpaData is a single object that outlives this one, so marks from an earlier visit are
    // cleared; otherwise spots that are painted afresh would already count as done. Storing this
    // pointer is what lets the tools find the face.
    SpaData& data = SpaData::Instance();
    data.m_CharacterControl = this;
    data.InitPimpleData();
    data.m_PouchData.Clear();
    data.m_ConcealerData.Clear();
}

void SpaCharacterControl::BuildPaintKits() {
    // Starts as fully transparent white, so nothing lies over the skin until a tool paints.
    m_DetailPaintKit = MakeOwned<FenuMakeupPaintKit>(m_head->GetMaterial(), "_DetailTex1", 512, 512,
                                                     Color(1, 1, 1, 0));
    m_MainPaintKit = MakeOwned<FenuMakeupPaintKit>(&m_head->GetObject(), "");
    m_MainPaintKit->IsEraseMode = false;
    m_MainPaintKit->CurrentPaintMask = Everywhere();
    PaintPimples();
    PaintLayers();

    // While she is treated, her head is held within a centimetre of where its mesh lies: rays meet
    // the face where it is seen.
    m_HeadCollider = m_head->GetComponent<MeshCollider>();
    if (m_HeadCollider) return;
    m_HeadCollider = &m_head->GetObject().AddComponent<MeshCollider>();
    m_HeadCollider->SetMesh(m_head->GetMesh());
}

// Stamps both kinds of pimple at the same seven points, which makes 2 x 7 = 14 taps. The points of
// m_PimpleData serve for the swab too, as SpaData builds both lists from m_PimplePos.
void SpaCharacterControl::PaintPimples() {
    FenuMakeupPaintKit& kit = *m_MainPaintKit;
    const std::pair<SpaCategory, const char*> kinds[] = {
        {SpaCategory::Pimple, "Spa/pimple_001"}, {SpaCategory::PimpleSwab, "Spa/pimple_002"}};
    for (const auto& [category, path] : kinds) {
        kit.SetCurrentCanvasLayer(SpaCategoryExtensions::GetPaintLayer(category));
        kit.CurrentBrush = LoadBrush(path);
        kit.CurrentBrush->SetSize(32);
        kit.CurrentPattern = std::make_shared<FenuMakeupPattern>(Resources::Load<Texture>(path),
                                                                 FillMode::BrushArea);
        for (const glm::vec2& point : SpaData::Instance().m_PimpleData.PosData()) {
            kit.Paint(point.x, point.y);
            // Ends the stroke after each point, so that the next tap isn't joined to the last one.
            kit.PaintEnd();
        }
    }
}

// Each with a single tap that is larger than the face.
void SpaCharacterControl::PaintLayers() {
    FenuMakeupPaintKit& kit = *m_MainPaintKit;
    kit.CurrentBrush = std::make_shared<FenuMakeupBrush>(Texture::White());
    kit.CurrentBrush->SetSize(static_cast<float>(Application::ScreenWidth() * 2));
    for (const SpaCategory category : SpaData::GetCategory()) {
        const std::string mask = SpaCategoryExtensions::GetMaskName(category);
        if (mask.empty()) continue;
        kit.SetCurrentCanvasLayer(SpaCategoryExtensions::GetPaintLayer(category));
        kit.CurrentPattern = std::make_shared<FenuMakeupPattern>(Resources::Load<Texture>(mask),
                                                                 FillMode::CanvasArea);
        kit.Paint(0.5f, 0.5f);
        kit.PaintEnd();
    }
}

// Sets only mask and brush. Layer, size and pattern come from SpaCleanserButton::OnButtonPress,
// which uses CurrentBrush at once, so this must run first.
void SpaCharacterControl::InitCleaner() {
    m_DetailPaintKit->CurrentPaintMask = Everywhere();
    m_DetailPaintKit->CurrentBrush = m_RoundBrush;
}

void SpaCharacterControl::InitPimple() {
    SetEraser(SpaCategoryExtensions::GetPaintLayer(SpaCategory::Pimple), 32);
}

void SpaCharacterControl::InitPouch() {
    SetEraser(SpaCategoryExtensions::GetPaintLayer(SpaCategory::Pouch), 64);
}

// SpaConcealerButton chooses neither layer nor mode itself, so its strokes remove the spots only
// after this has been called.
void SpaCharacterControl::InitConcealer() {
    SetEraser(SpaCategoryExtensions::GetPaintLayer(SpaCategory::Concealer), 64);
}

void SpaCharacterControl::SetEraser(int layer, float size) {
    m_MainPaintKit->IsEraseMode = true;
    m_MainPaintKit->CurrentPaintMask = Everywhere();
    m_MainPaintKit->SetCurrentCanvasLayer(layer);
    m_MainPaintKit->CurrentBrush = m_RoundBrush;
    // The detail kit may hold this same brush object, so the size changes there too; the cleanser
    // button sets its own size at every press.
    m_RoundBrush->SetSize(size);
}

// Switches to the step's layer, resets it and returns to the former layer by its id. If no layer
// was current, the reset one stays selected. Only the main kit is touched; foam on the detail
// texture stays.
void SpaCharacterControl::EraseTextures(SpaCategory category) {
    const FenuMakeupCanvasLayer* current = m_MainPaintKit->CurrentCanvasLayer();
    m_MainPaintKit->SetCurrentCanvasLayer(SpaCategoryExtensions::GetPaintLayer(category));
    m_MainPaintKit->ResetCurrentLayer();
    if (current) m_MainPaintKit->SetCurrentCanvasLayer(current->LayerId);
}

void SpaCharacterControl::SetEyeOpenEnable(bool enable) {
    // Eyes count as open at first, so an early call with true does nothing, and repeated calls
    // don't start the clip again.
    if (IsEyeOpen == enable) return;
    IsEyeOpen = enable;
    // Closed eyes stay closed until somebody opens them.
    m_CharacterControl->Animation()->SetAutoSwithEnable(enable);
    const GameData& data = GameData::Instance();
    Play(enable ? data.CA_Spa_Openeyes : data.CA_Spa_CloseEyes);
}

void SpaCharacterControl::FaceToCamera() {
    FNAction::RotateTo(GetObject(), glm::vec3(0), 0.3f, Ease::Linear);
}

void SpaCharacterControl::Play(const AnimationPtr& clip) {
    m_CharacterControl->Animation()->PlayAnimation(clip);
}

void SpaCharacterControl::PlayFaceEffect() {
    const Ref<SceneObject> effect = FNLoad::LoadSceneObject(
        "particle_spa_face", &m_CharacterControl->Dress()->body->Head->GetTransform(), true);
    if (effect) effect->GetTransform().SetLocalPosition({0, 1.55f, 0});
    FNSound::Play(GameAudioType::Button_Open);
}

bool SpaCharacterControl::IsTouchFace(const glm::vec2& screenPoint) const {
    return FNCollider::IsTouchCollider(Camera::Main(), *m_HeadCollider, screenPoint);
}

void SpaCharacterControl::ShowPimpleGuide(SpaCategory category) {
    const SpaData& data = SpaData::Instance();
    if (category == SpaCategory::Pimple) m_PimpleGuide->InitState(data.m_PimpleData.FinishedData());
    if (category == SpaCategory::PimpleSwab)
        m_PimpleGuide->InitState(data.m_PimpleSwabData.FinishedData());
    m_PimpleGuide->GetObject().SetActive(true);
}

void SpaCharacterControl::HidePimpleGuide() {
    m_PimpleGuide->GetObject().SetActive(false);
}

void SpaCharacterControl::ShowPouchGuide() {
    m_PouchGuide->InitState(SpaData::Instance().m_PouchData.FinishedData());
    m_PouchGuide->GetObject().SetActive(true);
}

void SpaCharacterControl::HidePouchGuide() {
    m_PouchGuide->GetObject().SetActive(false);
}

// The head's centre lies in the scene, so it is converted to an interface position to match the
// starting point. Without a guide nothing happens.
void SpaCharacterControl::ShowWay(const glm::vec3& from) const {
    if (const auto guide = GameMainController::Guide())
        guide->ShowFinger(from, FNTool::GetSceneToUIWorldPos(m_head->GetBounds().Center()), false);
}

void SpaCharacterControl::HideWay() {
    if (const auto guide = GameMainController::Guide()) guide->HideFinger();
}

}  // namespace game
