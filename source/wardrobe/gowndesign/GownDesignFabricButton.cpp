/*
 * Shows one pairing of fabric and colour and reports taps on it. Create passes the two numbers to
 * InitInfo, which keeps them for the click handler and derives the picture from them; the handler,
 * not the button, moves the selection.
 */
#include "wardrobe/gowndesign/GownDesignFabricButton.h"

#include <fmt/format.h>

#include "game/utilities/FNLoad.h"

namespace game {

void GownDesignFabricButton::Describe(Fields& fields) {
    FNScrollDragButton::Describe(fields);
    fields("m_Selected", m_Selected);
    fields("m_Icon", m_Icon);
}

Ref<GownDesignFabricButton> GownDesignFabricButton::Create(int texture, int color,
                                                           Transform& parent) {
    const auto button = FNLoad::Load<GownDesignFabricButton>("gowndesign_fabric", &parent);
    if (button) button->InitInfo(texture, color);
    return button;
}

void GownDesignFabricButton::InitInfo(int texture, int color) {
    texIndexId = texture;
    colorId = color;
    // Both numbers are padded to three digits, so texture 2 in colour 3 gives gowndesign_002_003,
    // for the object's name and the icon's path alike.
    const std::string name = fmt::format("gowndesign_{:03}_{:03}", texture, color);
    GetObject().SetName(name);
    if (m_Icon) FNLoad::SetSprite(*m_Icon, "gowndesign_fabric_icon/" + name, true);
}

void GownDesignFabricButton::SetSelected() {
    InSelected = true;
    if (m_Selected) m_Selected->SetActive(true);
}

void GownDesignFabricButton::SetUnSelected() {
    InSelected = false;
    if (m_Selected) m_Selected->SetActive(false);
}

void GownDesignFabricButton::OnButtonClick() {
    if (InSelected) return;
    FNScrollDragButton::OnButtonClick();
    onFabricClick(*this);
}

}  // namespace game
