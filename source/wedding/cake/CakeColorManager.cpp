/*
 * Prepares the painting surfaces found below it and hands them one common mask, brush and colour.
 * Init collects the surfaces, so it has to run before SetBrush and SetColorIndex, which walk that
 * list and reach no surface while it is empty.
 */
#include "wedding/cake/CakeColorManager.h"

#include <fmt/format.h>

#include "engine/resource/Resources.h"
#include "wedding/cake/CakeControl.h"
#include "wedding/cake/CakeData.h"

namespace game {
namespace {

constexpr glm::vec2 BrushSize{128}, BrushSpacing{65};

}  // namespace

void CakeColorManager::OnDestroy() {
    GameView::OnDestroy();
    CleanAsset();
}

void CakeColorManager::Init() {
    const Ref<CakeControl> cake = GetComponentInParent<CakeControl>();
    if (!cake) return;
    m_ColorControlList = GetComponentsInChildren<CakeColorControl>(true);
    m_MainMask = std::make_shared<FenuMakeupMask>(cake->MaskTexture());
    for (const Ref<CakeColorControl>& layer : m_ColorControlList) {
        layer->InitPaintKit();
        // The pattern follows the simple shape of the tier, not the number of the whole cake: on
        // cake 6, layer 2 gives shape 3.
        layer->SetMask(m_MainMask, cake->GetPattenByLayer(CakeData::GetShapeIndex(
                                       layer->LayerNumber(), cake->ShapeIndex())));
    }
}

void CakeColorManager::SetBrush(int index) {
    if (index == m_BrushIndex) return;
    m_BrushIndex = index;
    const std::string name = GetBurshName(index);
    // An index outside 1 to 4 has no name and yields a brush without a texture.
    m_Brush =
        std::make_shared<FenuMakeupBrush>(name.empty() ? nullptr : Resources::Load<Texture>(name),
                                          BrushSize, FenuMakeupBrush::Grey, BrushSpacing);
    for (const Ref<CakeColorControl>& layer : m_ColorControlList)
        if (layer) layer->SetBrush(m_Brush);
}

void CakeColorManager::SetColorIndex(int index) {
    const Color color = CakeData::GetFrostingColor(index);
    for (const Ref<CakeColorControl>& layer : m_ColorControlList)
        if (layer) layer->SetMixColor(color);
}

std::string CakeColorManager::GetBurshName(int index) {
    if (index < 1 || index > 4) return "";
    return fmt::format("brush/brush_cream_{:03}", index);
}

}  // namespace game
