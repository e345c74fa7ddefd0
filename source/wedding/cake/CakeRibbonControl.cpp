/*
 * Finds which tier the pointer is on and keeps one ribbon for it. CakeRibbonButton asks
 * GetTouchLayer during a drag and passes the answer to AddRibbon, which loads the model by a name
 * built from shape, ribbon and tier. Two maps with the tier as key hold the model and its index,
 * and they change together.
 */
#include "wedding/cake/CakeRibbonControl.h"

#include <fmt/format.h>

#include "game/audio/FNSound.h"
#include "game/utilities/FNCollider.h"
#include "game/utilities/FNLoad.h"
#include "wedding/cake/CakeColorControl.h"
#include "wedding/cake/CakeControl.h"
#include "wedding/cake/CakeData.h"
#include "wedding/cake/CakePattenControl.h"

namespace game {

void CakeRibbonControl::OnCreate() {
    GameView::OnCreate();
    m_PattenControl = GetComponentInChildren<CakePattenControl>(true);
    m_CakeConrol = GetComponentInParent<CakeControl>();
}

// A ribbon needs both surfaces of one tier under the finger.
int CakeRibbonControl::GetTouchLayer() const {
    const std::vector<RayHit> hits = FNCollider::GetHitList(Input::PointerPosition());
    const int layer = GetHitPattenLayer(hits);
    // The two lookups must agree: pattern tier 2 with colour tier 1 gives -1, and so do two
    // misses.
    return layer == GetHitColorLayer(hits) ? layer : -1;
}

int CakeRibbonControl::GetHitPattenLayer(const std::vector<RayHit>& list) const {
    if (!m_PattenControl) return -1;
    for (const RayHit& hit : list)
        if (const int layer = m_PattenControl->FindLayer(*hit.collider); layer >= 0) return layer;
    return -1;
}

int CakeRibbonControl::GetHitColorLayer(const std::vector<RayHit>& list) const {
    for (const RayHit& hit : list)
        if (const auto layer = hit.collider->GetComponent<CakeColorControl>())
            return layer->LayerNumber();
    return -1;
}

std::string CakeRibbonControl::GetRibbonName(int layer, int ribbonIndex) const {
    // A shape index below 0 gives an empty name, on which AddRibbon stops. Shape 2, ribbon 5 and
    // tier 1 give ribbon_002_005_001, the form that CakeRibbonTag reads back.
    const int shape =
        m_CakeConrol ? CakeData::GetShapeIndex(layer, m_CakeConrol->ShapeIndex()) : -1;
    return shape < 0 ? "" : fmt::format("ribbon_{:03}_{:03}_{:03}", shape, ribbonIndex, layer);
}

void CakeRibbonControl::AddRibbon(int layer, int ribbonIndex) {
    const Ref<CakeRibbonTag> tied = m_ObjectDict[layer];
    // A drag calls this on every move over a tier, so the same ribbon is kept, without a new load,
    // score or sound.
    if (tied && m_InfoDict[layer] == ribbonIndex) return tied->GetObject().SetActive(true);
    if (tied) tied->GetObject().Destroy();
    // Also removes the empty entry that the lookup by [] makes for a new tier, so a failed load
    // leaves none behind.
    m_ObjectDict.erase(layer);
    m_InfoDict.erase(layer);
    const std::string name = GetRibbonName(layer, ribbonIndex);
    if (name.empty()) return;
    const auto ribbon = FNLoad::Load<CakeRibbonTag>(name, &GetTransform());
    if (!ribbon) return;
    m_ObjectDict[layer] = ribbon;
    m_InfoDict[layer] = ribbonIndex;
    CakeData::Instance().AddFinishedScore(CakeCategory::Ribbon);
    FNSound::Play(GameAudioType::Cakedesign_Ribbon);
    FNLoad::LoadSceneObject(fmt::format("cakeparticle_ribbon_{:02}", layer), &GetTransform(), true);
}

void CakeRibbonControl::SetColliderEnable(bool enable) {
    for (const auto& [layer, ribbon] : m_ObjectDict)
        if (ribbon) ribbon->SetColliderEnable(enable);
}

}  // namespace game
