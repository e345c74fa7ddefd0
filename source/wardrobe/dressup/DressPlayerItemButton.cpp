/*
 * Shows one of the player's own gowns as a list entry, with its picture fitted into the cell and a
 * delete button that appears only while the entry is selected. A tap goes to onDressItemClick with
 * the gown. Deleting takes the gown out of the stored designs, changes the bride's clothes if she
 * wears it, and then has the panel build its list anew.
 */
#include "wardrobe/dressup/DressPlayerItemButton.h"

#include <fmt/format.h>

#include "core/utilities/RectTransformExtensions.h"
#include "engine/ioc/Injector.h"
#include "engine/object/World.h"
#include "game/utilities/FNLoad.h"
#include "game/utilities/FNTool.h"
#include "wardrobe/dressup/DressUIControl.h"
#include "wardrobe/gowns/GownDesignData.h"

namespace game {
namespace {

constexpr glm::vec2 IconRoom(146, 160);

}  // namespace

void DressPlayerItemButton::Describe(Fields& fields) {
    DressDragButton::Describe(fields);
    fields("m_icon", m_icon);
    fields("m_DeleteButton", m_DeleteButton);
}

void DressPlayerItemButton::Inject(Injector& injector) {
    DressDragButton::Inject(injector);
    injector(m_CharacterMgr);
}

void DressPlayerItemButton::OnFirstFrame() {
    DressDragButton::OnFirstFrame();
    if (m_DeleteButton) m_DeleteButton->onClick.Add(this, &DressPlayerItemButton::OnDelete);
}

Ref<DressPlayerItemButton> DressPlayerItemButton::Create(Transform& parent) {
    return FNLoad::Load<DressPlayerItemButton>("dress_playerdesignitem", &parent);
}

void DressPlayerItemButton::LoadIconTemplates(const GownDesignDressData& gown, int place,
                                              std::shared_ptr<Sprite> picture) {
    dressData = gown;
    index = place;
    // Place 3 gives bride_playerdesign_003_color_001.
    GetObject().SetName(fmt::format("bride_playerdesign_{:03}_color_001", place));
    if (!m_icon) return;
    m_icon->SetSprite(std::move(picture));
    RectTransformExtensions::SetSize(m_icon->GetRectTransform(), FitIcon(m_icon->GetNativeSize()));
}

glm::vec2 DressPlayerItemButton::FitIcon(const glm::vec2& size) {
    // The room has a ratio of 146 / 160 = 0.9125. A picture of 300 by 200 has 1.5, so the width is
    // the limit and it becomes 146 by about 97. One of 100 by 200 has 0.5 and becomes 80 by 160.
    // Both sides must be above 0.
    const float aspect = size.x / size.y;
    if (aspect > IconRoom.x / IconRoom.y) return {IconRoom.x, IconRoom.x / aspect};
    return {IconRoom.y * aspect, IconRoom.y};
}

void DressPlayerItemButton::ProcessImageDownloadFinished(std::shared_ptr<Texture> texture,
                                                         Image& image) {
    if (!texture) return;
    image.SetSprite(FNTool::TextureToSprite(texture));
    RectTransformExtensions::SetSize(image.GetRectTransform(), glm::vec2(128));
}

void DressPlayerItemButton::SetSelected(bool selected) {
    DressDragButton::SetSelected(selected);
    if (m_DeleteButton) m_DeleteButton->GetObject().SetActive(selected);
}

void DressPlayerItemButton::OnButtonClick() {
    DressDragButton::OnButtonClick();
    onDressItemClick(*this);
}

void DressPlayerItemButton::OnDelete(FNButton&) {
    // A tap on the gown's corner puts it on, and this button under the finger.
    if (m_taps.IsSecond(1)) return;
    GownDesignData& gowns = GownDesignData::Instance();
    // A copy, because the gown is still compared with the bride's clothes after it has been
    // deleted.
    const GownDesignDressData gown = dressData;
    gowns.DeleteDesignData(gown);
    const Ref<FNCharacterControl> bride = m_CharacterMgr->MainCharacter;
    if (bride && gowns.IsWorn(gown, *bride->Dress())) {
        bride->Dress()->RemoveAllDress(DressCategory::Hair);
        bride->Dress()->AddBasic();
        m_CharacterMgr->SaveCharacterDress(*bride);
    }
    // Comes last: the panel builds its list from the stored gowns and marks what the bride wears,
    // so both must be settled before.
    if (const auto panel = World::FindComponent<DressUIControl>()) panel->ReloadGownUI();
}

}  // namespace game
