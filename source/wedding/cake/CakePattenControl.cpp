/*
 * Directs the printing on the tiers. Init gives the paint kits of the items a common brush,
 * SetPattenIndex and SetEraseEnable choose what it leaves, and Paint moves the stamp, looks for a
 * tier under its sole and prints there. Colour and relief are separate kits that get the same
 * points, so they stay aligned. Init has to run before painting, since a kit without a brush
 * ignores its points. PaintEnd closes the stroke.
 */
#include "wedding/cake/CakePattenControl.h"

#include <algorithm>
#include <cmath>

#include "engine/resource/Resources.h"
#include "game/utilities/FNAction.h"
#include "game/utilities/FNCollider.h"
#include "game/utilities/FNLoad.h"
#include "wedding/cake/CakeData.h"
#include "wedding/cake/CakeTags.h"

namespace game {
namespace {

// From the finger to the stamp's sole, in pixels.
constexpr glm::vec2 screen_offset{-80, -50};
// All around, and a quarter of a tier high.
constexpr glm::vec2 BandSize{1024, 64};
constexpr float ToolScale = 0.3f, PressedScale = 0.25f, ToolDistance = 0.8f;

// The middle of the row of motifs that was touched: none is to be cut in half.
glm::vec2 RowAt(const glm::vec2& uv) {
    // With v = 0.6 the row is floor(2.4) = 2 and its middle 2.5 / 4 = 0.625. That is pixel 160 of
    // 256, so the 64 pixel band covers 128 to 192, exactly one row. The limit of 0.999 keeps v = 1
    // in row 3 instead of a fifth one.
    constexpr float Rows = 4;
    return {uv.x, (std::floor(std::clamp(uv.y, 0.0f, 0.999f) * Rows) + 0.5f) / Rows};
}

std::shared_ptr<FenuMakeupPattern> LoadPattern(const std::string& name) {
    return std::make_shared<FenuMakeupPattern>(Resources::Load<Texture>(name), FillMode::BrushArea);
}

}  // namespace

void CakePattenControl::OnCreate() {
    GameView::OnCreate();
    m_PattenItemList = GetComponentsInChildren<CakePattenItem>(true);
}

void CakePattenControl::OnDestroy() {
    GameView::OnDestroy();
    // PattenAnimator loads the stamp separately from this view, so it is destroyed here
    // explicitly.
    if (m_PattenAnimator) m_PattenAnimator->Destroy();
}

void CakePattenControl::Init() {
    // A second call keeps the existing brush.
    if (CurrentBrush) return;
    CurrentBrush = std::make_shared<FenuMakeupBrush>(Texture::White(), BandSize,
                                                     FenuMakeupBrush::Grey, BandSize);
    for (const Ref<CakePattenItem>& item : m_PattenItemList) {
        item->MainPaintKit().SetBrush(CurrentBrush);
        item->NormalPaintKit().SetBrush(CurrentBrush);
    }
}

void CakePattenControl::SetPattenIndex(int index) {
    if (index == m_CurPattenIndex) return;
    m_CurPattenIndex = index;
    // The tint belongs to the full index, the textures to the design. Going from 203 to 205
    // changes the tint and returns below without loading anything; going to 301 does both.
    SetColorIndex(index);
    const int design = index / 100;
    if (design == m_ItemIndex) return;
    m_ItemIndex = design;
    const auto main = LoadPattern(CakeItemInfo::GetPattenTextureName(design));
    const auto normal = LoadPattern(CakeItemInfo::GetPattenNormalName(design));
    for (const Ref<CakePattenItem>& item : m_PattenItemList) item->SetPatten(main, normal);
}

void CakePattenControl::SetColorIndex(int index) {
    const Color color = CakeData::GetDecorateColor(index / 100, index % 100);
    for (const Ref<CakePattenItem>& item : m_PattenItemList) item->SetMixColor(color);
}

void CakePattenControl::SetEraseEnable(bool enable) {
    for (const Ref<CakePattenItem>& item : m_PattenItemList) {
        item->MainPaintKit().SetEraseMode(enable);
        item->NormalPaintKit().SetEraseMode(enable);
    }
}

Ref<SceneObject> CakePattenControl::PattenAnimator() {
    // The stamp is loaded when first needed and then reused.
    if (m_PattenAnimator) return m_PattenAnimator;
    m_PattenAnimator = FNLoad::LoadSceneObject("caketool_patten", nullptr, true);
    if (!m_PattenAnimator) return nullptr;
    Transform& tool = m_PattenAnimator->GetTransform();
    tool.SetLocalScale(glm::vec3(ToolScale));
    // Measured after scaling, because the distance between the stamp's origin and its sole shrinks
    // with the scale. Adding it to a target puts the sole there, not the origin.
    if (const auto point = m_PattenAnimator->GetComponentInChildren<CakePattenPointTag>(true))
        m_PattenOffset = tool.GetPosition() - point->GetTransform().GetPosition();
    return m_PattenAnimator;
}

void CakePattenControl::ShowTool(bool show) {
    // Hiding doesn't load a stamp that was never shown.
    if (show || m_PattenAnimator)
        if (const Ref<SceneObject> tool = PattenAnimator()) tool->SetActive(show);
}

void CakePattenControl::SetDisablState(const glm::vec2& screenPos) {
    const Ref<SceneObject> tool = PattenAnimator();
    const Ref<Camera> camera = Camera::Main();
    if (!tool || !camera) return;
    // The sole goes to the same shifted point that Paint casts from: a finger at (400, 300) prints
    // at (320, 250). Both must use screen_offset, or the print would appear beside the stamp.
    tool->GetTransform().SetPosition(
        camera->ScreenToWorld({screenPos + screen_offset, ToolDistance}) + m_PattenOffset);
}

bool CakePattenControl::Paint(const glm::vec2& screenPos) {
    SetDisablState(screenPos);
    for (const RayHit& hit : FNCollider::GetHitList(screenPos + screen_offset)) {
        const int layer = FindLayer(*hit.collider);
        // Surfaces that aren't tiers are passed over, so something in front of the cake doesn't
        // block the print. The first tier in the list ends the search.
        if (layer < 0) continue;
        CakeData::Instance().AddFinishedScore(CakeCategory::Patten);
        PaintByLayer(layer, hit);
        Press(true);
        return true;
    }
    // A miss lifts the stamp but doesn't end the stroke; that is left to PaintEnd.
    Press(false);
    return false;
}

void CakePattenControl::Press(bool press) {
    // Paint calls this on each move. Without the check the scaling would start afresh each time.
    if (press == IsPress) return;
    IsPress = press;
    if (m_PattenAnimator)
        FNAction::ScaleTo(*m_PattenAnimator, glm::vec3(press ? PressedScale : ToolScale), 0.15f,
                          Ease::OutQuad);
}

void CakePattenControl::PaintByLayer(int layer, const RayHit& hit) {
    // The loop goes on after a match, so several items may share a layer and are printed together.
    for (const Ref<CakePattenItem>& item : m_PattenItemList) {
        if (item->Layer() != layer) continue;
        item->MainPaintKit().PaintProcess(RowAt(hit.uv));
        item->NormalPaintKit().PaintProcess(RowAt(hit.uv));
    }
}

void CakePattenControl::PaintEnd() {
    // The stroke may have crossed several tiers, so the kits of every item are closed, not just
    // those of the last one.
    for (const Ref<CakePattenItem>& item : m_PattenItemList) {
        item->MainPaintKit().PaintEnd();
        item->NormalPaintKit().PaintEnd();
    }
    Press(false);
}

bool CakePattenControl::IsTouch(const engine::Collider& collider) const {
    return FindLayer(collider) >= 0;
}

int CakePattenControl::FindLayer(const engine::Collider& collider) const {
    for (const Ref<CakePattenItem>& item : m_PattenItemList)
        if (item->IsTouch(collider)) return item->Layer();
    return -1;
}

}  // namespace game
