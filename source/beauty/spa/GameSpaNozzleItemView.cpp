#include "beauty/spa/GameSpaNozzleItemView.h"

#include <algorithm>

#include <glm/geometric.hpp>

#include "beauty/spa/SpaCharacterControl.h"
#include "beauty/spa/SpaData.h"
#include "engine/ioc/Injector.h"
#include "engine/resource/Resources.h"
#include "engine/routine/Clock.h"
#include "game/audio/FNSound.h"
#include "game/utilities/FNAction.h"
#include "game/utilities/FNCollider.h"
#include "game/utilities/FNTool.h"

namespace game {

void GameSpaNozzleItemView::Describe(Fields& fields) {
    GameView::Describe(fields);
    fields("waterShowerhead", waterShowerhead);
    fields("eraseMask", eraseMask);
}

void GameSpaNozzleItemView::Inject(Injector& injector) {
    GameView::Inject(injector);
    injector(m_CategorySignal);
    injector(m_NextSingal);
}

void GameSpaNozzleItemView::OnCreate() {
    // The list of steps moves it before its first frame.
    m_Collider = GetComponent<Collider>();
    if (!waterShowerhead) waterShowerhead = GetComponentInChildren<FenuMakeupShowerhead>();
    GameView::OnCreate();
}

void GameSpaNozzleItemView::OnRegister() {
    GameView::OnRegister();
    m_ShowDistance = glm::distance(showPos, hidePos);
}

void GameSpaNozzleItemView::OnFirstFrame() {
    GameView::OnFirstFrame();
    mainCamera = Camera::Main();
    m_FenuMakeupBrush = std::make_shared<FenuMakeupBrush>(eraseMask);
    if (waterShowerhead)
        waterShowerhead->OnShowerCollision.Add(this, &GameSpaNozzleItemView::OnShowerCollision);
}

void GameSpaNozzleItemView::AddListeners() {
    m_CategorySignal->AddListener(this, &GameSpaNozzleItemView::OnChangeCategory);
}

void GameSpaNozzleItemView::OnChangeCategory(SpaCategory category) {
    HideWater();
    m_Category = category;
    isCategoryFinished = false;
}

void GameSpaNozzleItemView::Show() {
    // Another step has been chosen meanwhile.
    if (m_isLeaving) return;
    if (waterShowerhead) waterShowerhead->ShowerEnd();
    GetTransform().SetLocalAngles({0, 180, 0});
    StopRoutine(m_showing);
    m_showing =
        StartRoutine(MoveTo(showPos, Handler<>(this, [this] {
                                SpaData::CharacterControl()->ShowWay(
                                    FNTool::GetSceneToUIWorldPos(GetTransform().GetPosition()));
                            })));
}

void GameSpaNozzleItemView::Hide(Handler<> end) {
    if (waterShowerhead) waterShowerhead->ShowerEnd();
    StopRoutine(m_showing);
    m_isLeaving = true;
    StartRoutine(MoveTo(hidePos, Handler<>(this, [this, end = std::move(end)] {
                            m_isLeaving = false;
                            end();
                        })));
}

Routine GameSpaNozzleItemView::MoveTo(glm::vec3 position, Handler<> end) {
    m_Collider->SetEnabled(false);
    FNAction::Stop(GetObject());
    const float way = glm::distance(GetTransform().GetLocalPosition(), position);
    const float seconds = way * 0.5f / m_ShowDistance;
    FNAction::MoveLocal(GetObject(), position, seconds, Ease::OutQuad);
    co_yield Seconds(seconds);
    m_Collider->SetEnabled(true);
    end();
}

bool GameSpaNozzleItemView::IsTouch(const glm::vec2& screenPoint) const {
    return FNCollider::IsTouchCollider(mainCamera, *m_Collider, screenPoint);
}

void GameSpaNozzleItemView::DragStart() {
    m_isDragged = true;
    GetTransform().SetLocalAngles({0, 170, 0});
    SpaCharacterControl::HideWay();
    FNSound::Play(GetObject(), GameAudioType::HairSalon_water, true);
}

void GameSpaNozzleItemView::OnDrag(const glm::vec2& screenPoint) {
    if (waterShowerhead && !waterShowerhead->ShowerIsRunning()) {
        SpaData::CharacterControl()->FaceToCamera();
        SpaData::CharacterControl()->SetEyeOpenEnable(false);
        waterShowerhead->ShowerStart();
        InitPaintData();
        InitEraseData();
        lastPoint = glm::vec2(0);
    }
    GetTransform().SetPosition(mainCamera->ScreenToWorld({screenPoint, offset}));
}

void GameSpaNozzleItemView::DragEnd() {
    m_isDragged = false;
    SpaData::CharacterControl()->SetEyeOpenEnable(true);
    FNSound::Stop(GetObject());
    if (!isCategoryFinished) return Show();
    Finish();
}

void GameSpaNozzleItemView::Finish() {
    SpaData::CharacterControl()->DetailPaintKit().ResetCurrentLayer();
    m_NextSingal->Dispatch(m_Category);
}

void GameSpaNozzleItemView::InitPaintData() {
    if (waterMat || !SpaData::CharacterControl()) return;
    const auto paintWaterMat = Resources::Load<Material>("Spa/spa_water_002");
    if (!paintWaterMat) return;
    waterMat = paintWaterMat->Copy();
    const auto skin = SpaData::CharacterControl()->HeadCollider()->GetComponent<Renderer>();
    auto materials = skin->GetSharedMaterials();
    materials.push_back(waterMat);
    skin->SetMaterials(std::move(materials));
    HideWater();
}

bool GameSpaNozzleItemView::IsForWashing() const {
    return m_Category == SpaCategory::Cleanser || m_Category == SpaCategory::Mask;
}

void GameSpaNozzleItemView::InitEraseData() {
    FenuMakeupPaintKit& kit = SpaData::CharacterControl()->DetailPaintKit();
    if (IsForWashing()) kit.SetCurrentCanvasLayer(SpaCategoryExtensions::GetPaintLayer(m_Category));
    kit.IsEraseMode = true;
    kit.CurrentBrush = m_FenuMakeupBrush;
    kit.CurrentBrush->SetSize(180);
}

void GameSpaNozzleItemView::HideWater() {
    AddWaterColorAlpha(false);
}

void GameSpaNozzleItemView::AddWaterColorAlpha(bool add) {
    if (!waterMat) return;
    Color color = waterMat->GetColor();
    color.a = add ? std::min(color.a + Clock::FrameTime() * 0.5f, 1.0f) : 0;
    waterMat->SetColor(color);
}

void GameSpaNozzleItemView::OnShowerCollision(const Bounds& bounds) {
    const glm::vec2 point = mainCamera->WorldToScreen(bounds.Center());
    if (glm::dot(point - lastPoint, point - lastPoint) < 4) return;
    lastPoint = point;
    SpaCharacterControl& face = *SpaData::CharacterControl();
    const RayHit hit = Rays::Cast(*face.HeadCollider(), mainCamera->ScreenToRay(point), 5);
    if (!hit) return face.DetailPaintKit().PaintEnd();
    face.DetailPaintKit().Paint(hit.uv.x, hit.uv.y);
    AddWaterColorAlpha(true);
    CheckHitOverPos(hit.uv);
}

// One of the places may stay dry.
void GameSpaNozzleItemView::CheckHitOverPos(const glm::vec2& place) {
    if (!IsForWashing()) return;
    SpaData& data = SpaData::Instance();
    if (!data.IsCleaserFinished()) return data.InitCleanserData();
    if (data.m_NozzlePos.size() > 1) {
        const int found = SpaData::FindNear(data.m_NozzlePos, place, 0.01f);
        if (found >= 0) data.m_NozzlePos.erase(data.m_NozzlePos.begin() + found);
    } else if (!std::exchange(isCategoryFinished, true)) {
        SpaData::CharacterControl()->DetailPaintKit().Reset();
        SpaData::CharacterControl()->PlayFaceEffect();
        // Drops were still on their way when it was let go.
        if (!m_isDragged) Finish();
    }
}

}  // namespace game
