#include "beauty/makeup/MakeupUIPaintTool.h"

#include <cmath>

#include "engine/ioc/Injector.h"
#include "game/guide/FNGuideManager.h"
#include "game/scenes/GameMainController.h"
#include "game/utilities/FNLoad.h"
#include "game/utilities/FNTool.h"

namespace game {
namespace {

constexpr float MostTurned = 5;

struct Rest {
    float angle;
    glm::vec2 pivot;  // the tip of the tool
    bool isUpright;
};

// Each brings the tip to the top.
Rest RestOf(MakeupToolDirection direction) {
    switch (direction) {
        case MakeupToolDirection::Down:
            return {180, {0.5f, 0}, true};
        case MakeupToolDirection::Left:
            return {-90, {0, 0.5f}, false};
        case MakeupToolDirection::Right:
            return {90, {1, 0.5f}, false};
        case MakeupToolDirection::Up:
            break;
    }
    return {0, {0.5f, 1}, true};
}

}  // namespace

void MakeupUIPaintTool::Describe(Fields& fields) {
    GameView::Describe(fields);
    fields("m_ToolImage", m_ToolImage);
    fields("m_ShowToolWhenIdle", m_ShowToolWhenIdle);
}

void MakeupUIPaintTool::Inject(Injector& injector) {
    GameView::Inject(injector);
    injector(paintSignal);
    injector(paintEndSignal);
    injector(categoryChangeSingal);
    injector(categoryItemChangeSingal);
    injector(m_CharacterManager);
}

void MakeupUIPaintTool::OnRegister() {
    GameView::OnRegister();
    m_ToolRectTrans = dynamic_cast<RectTransform*>(&m_ToolImage->GetTransform());
}

// The tip hangs on the bride, who stays.
void MakeupUIPaintTool::OnUnRegister() {
    ClearTips();
    GameView::OnUnRegister();
}

void MakeupUIPaintTool::AddListeners() {
    GameView::AddListeners();
    categoryChangeSingal->AddListener(this, &MakeupUIPaintTool::OnCategoryChanged);
    categoryItemChangeSingal->AddListener(this, &MakeupUIPaintTool::OnCategoryItemChanged);
}

void MakeupUIPaintTool::OnCategoryItemChanged(MakeupItemData* item) {
    auto* paint = dynamic_cast<MakeupItemData_Paint*>(item);
    if (paint == m_Data) return;
    m_Data = paint;
    if (m_Data) InitTool();
}

void MakeupUIPaintTool::InitTool() {
    if (m_Data)
        InitToolImage(m_Data->ToolPath(), m_Data->belongCategoryData->PaintTexture().toolDirection);
    else
        ClearToolImage();
}

void MakeupUIPaintTool::InitToolImage(const std::string& path, MakeupToolDirection direction) {
    FNLoad::SetSprite(*m_ToolImage, path, true);
    const Rest rest = RestOf(direction);
    m_ToolRectTrans->SetLocalAngles({0, 0, rest.angle});
    m_ToolRectTrans->SetPivot(rest.pivot);
    const glm::vec2 size = m_ToolRectTrans->GetSize();
    m_ToolInitPos = {0, (rest.isUpright ? size.y : size.x) / 2, 0};
    ResetToolTransform();
}

void MakeupUIPaintTool::ResetToolTransform() {
    GetTransform().SetLocalPosition(glm::vec3(0));
    GetTransform().SetLocalAngles(glm::vec3(0));
    m_ToolRectTrans->SetLocalPosition(m_ToolInitPos);
    m_ToolImage->GetObject().SetActive(m_ShowToolWhenIdle);
}

void MakeupUIPaintTool::ClearToolImage() {
    m_ToolImage->SetSprite(nullptr);
    m_ToolImage->GetObject().SetActive(false);
}

void MakeupUIPaintTool::PutTool(const glm::vec2& screenPoint) {
    GetTransform().SetPosition(FNTool::GetScreenToUIWorldPos({screenPoint, 0}));
}

void MakeupUIPaintTool::MoveToolStart(const glm::vec2& screenPoint) {
    if (!m_Data) return;
    const MakeupCategoryTypeData& category = *m_Data->belongCategoryData;
    PutTool(screenPoint);
    GetTransform().SetLocalAngles({0, 0, category.PaintTexture().toolDragAngle});
    m_ToolRectTrans->SetLocalPosition(m_ToolInitPos + category.PaintTexture().toolDragOffset);
    m_ToolImage->GetObject().SetActive(true);
    m_ShouldShowTips = false;
    HideTips();
    if (m_ShouldShowFinger) m_ShowedTips.insert(category.type);
}

void MakeupUIPaintTool::MoveTool(const glm::vec2& screenPoint) {
    PutTool(screenPoint);
    paintSignal->Dispatch(FNTool::GetUIToScreenPos(m_ToolRectTrans->GetPosition()));
}

void MakeupUIPaintTool::MoveToolEnd() {
    paintEndSignal->Dispatch();
    ResetToolTransform();
}

void MakeupUIPaintTool::OnCategoryChanged(MakeupCategoryTypeData* category) {
    ClearToolImage();
    ClearTips();
    if (!category) return;
    SwitchTips(category->tipPath);
    m_ShouldShowFinger = HasTips() && !m_ShowedTips.contains(category->type);
}

void MakeupUIPaintTool::SwitchTips(const std::string& path) {
    if (path.empty() || !m_CharacterManager->MainCharacter) return;
    m_TipObject =
        FNLoad::LoadSceneObject(path, &m_CharacterManager->MainCharacter->GetTransform(), true);
    if (!m_TipObject) return;
    m_TipObject->SetActive(false);
    if (const auto tip = m_TipObject->GetComponent<MakeupUITip>()) m_TipTrans = tip->tipTrans;
    m_ShouldShowTips = true;
}

void MakeupUIPaintTool::OnFrame() {
    if (!HasTips() || !m_CharacterManager->MainCharacter) return;
    const float yaw = m_CharacterManager->MainCharacter->GetTransform().GetLocalAngles().y;
    if (std::abs(ClampAnlge(yaw - m_CharacterFaceAngle)) < MostTurned)
        ShowTips();
    else
        HideTips();
}

float MakeupUIPaintTool::ClampAnlge(float angle) {
    return std::remainder(angle, 360.0f);
}

void MakeupUIPaintTool::ShowTips() {
    if (!m_ShouldShowTips || !HasTips() || m_TipObject->IsActiveSelf()) return;
    m_TipObject->SetActive(true);
    if (!m_ShouldShowFinger || !m_TipTrans) return;
    if (const auto guide = GameMainController::Guide())
        guide->ShowFinger(GetTransform().GetPosition(),
                          FNTool::GetSceneToUIWorldPos(m_TipTrans->GetPosition()), true);
}

void MakeupUIPaintTool::HideTips() {
    if (!HasTips() || !m_TipObject->IsActiveSelf()) return;
    m_TipObject->SetActive(false);
    if (!m_ShouldShowFinger) return;
    if (const auto guide = GameMainController::Guide()) guide->HideFinger();
}

void MakeupUIPaintTool::ClearTips() {
    if (!HasTips()) return;
    HideTips();
    m_TipObject->Destroy();
    m_TipObject = nullptr;
    m_TipTrans = nullptr;
}

}  // namespace game
