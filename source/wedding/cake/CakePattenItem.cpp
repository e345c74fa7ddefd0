/*
 * Ties one printable surface to its layer number and its two paint kits. OnCreate builds the kits
 * on the same material, one for colour and one for relief; SetPatten and SetMixColor use them
 * unchecked, so it has to run first.
 */
#include "wedding/cake/CakePattenItem.h"

#include "engine/render/Renderer.h"
#include "wedding/cake/CakePattenControl.h"

namespace game {
namespace {

// The starting colours of the two textures, which are also what erasing restores.
constexpr Color32 Nothing{255, 255, 255, 0}, Flat{128, 128, 128, 128};

}  // namespace

void CakePattenItem::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("m_layer", m_layer);
}

void CakePattenItem::OnCreate() {
    const Ref<Renderer> renderer = GetComponent<Renderer>();
    const std::shared_ptr<Material> material = renderer ? renderer->GetMaterial() : nullptr;
    m_collider = GetComponent<engine::Collider>();
    m_MainPaintKit =
        std::make_unique<CakePaintKit>(material, CakePattenControl::m_StrTexture_Base, Nothing);
    m_NormalPaintKit =
        std::make_unique<CakePaintKit>(material, CakePattenControl::m_StrTexture_Normal, Flat);
}

void CakePattenItem::SetPatten(const std::shared_ptr<FenuMakeupPattern>& main,
                               const std::shared_ptr<FenuMakeupPattern>& norlmal) {
    m_MainPaintKit->SetPattern(main);
    m_NormalPaintKit->SetPattern(norlmal);
}

// The tint goes to the colours alone; multiplied into the relief, it would bend its directions.
void CakePattenItem::SetMixColor(const Color& color) {
    m_MainPaintKit->SetMixColor(color);
}

}  // namespace game
