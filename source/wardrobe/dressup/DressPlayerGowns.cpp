// The part of the dressing panel that shows the gowns of the player's own.
#include <filesystem>

#include "album/WeddingBookPopup.h"
#include "engine/device/Console.h"
#include "game/audio/FNSound.h"
#include "game/utilities/FNAction.h"
#include "game/utilities/FNLoad.h"
#include "game/utilities/FNTool.h"
#include "wardrobe/dressup/DressCategories.h"
#include "wardrobe/dressup/DressUIControl.h"
#include "wardrobe/gowns/GownDesignData.h"
#include "wardrobe/gowns/GownFabric.h"

namespace game {

// Fills the pictures by iconIndex and can be called again at any time, since it only adds what is
// not there yet. A gown whose file does not exist gets no entry and is tried again at the next
// call. A picture that fails to load is entered as null, and this method does not load it again.
void DressUIControl::PreLoadIconSpr() {
    for (const GownDesignDressData& gown : GownDesignData::Instance().dressDataList) {
        // With an error code the check does not throw; a failed check counts as a missing file.
        std::error_code ignored;
        if (PlayerDesignSpr.contains(gown.iconIndex) ||
            !std::filesystem::exists(gown.GetIconPath(), ignored))
            continue;
        auto picture = FNTool::GetSprite(gown.GetIconPath());
        if (!picture) Console::Error("=============================tSprite");
        PlayerDesignSpr.emplace(gown.iconIndex, std::move(picture));
    }
}

std::shared_ptr<Sprite> DressUIControl::GetGownSprite(int iconIndex) const {
    const auto found = PlayerDesignSpr.find(iconIndex);
    return found == PlayerDesignSpr.end() ? nullptr : found->second;
}

// Builds the list anew: first the button that leads to the studio, then one for each gown that has
// a picture. The mark is set from what the character wears at that moment, so her clothes have to
// be up to date before this is called.
void DressUIControl::LoadPlayerItemList() {
    FNGridExtensions::SetInfo(*m_ItemScroll->GridGroup(),
                              DressCategories::GetGridInfo(DressCategory::PlayerDesign));
    m_ButtonList.clear();
    PreLoadIconSpr();  // also of a gown that has found room only now
    FNLoad::LoadSceneObject("dress_gotodesignbutton", &m_ItemScroll->GridGroup()->GetTransform(),
                            true);
    const GownDesignData& gowns = GownDesignData::Instance();
    int place = 0;
    for (const GownDesignDressData& gown : gowns.dressDataList) {
        // Counted before the checks, so a gown without a picture leaves a gap: if the second of
        // three has none, the buttons get the places 1 and 3.
        ++place;
        const auto picture = GetGownSprite(gown.iconIndex);
        if (!picture) {
            Console::Error("================spr == null\n designdata = " + gown.ToString());
            continue;
        }
        const auto button = CreatePlayerItemButton(gown, place, picture);
        if (!button) continue;
        button->SetUnSelected();
        if (m_CharacterControl && gowns.IsWorn(gown, *m_CharacterControl->Dress()))
            MarkGown(*button);
    }
    m_ItemScroll->InitSize();
    m_ItemScroll->SetGridEnable(true);
}

Ref<DressPlayerItemButton> DressUIControl::CreatePlayerItemButton(
    const GownDesignDressData& gown, int place, const std::shared_ptr<Sprite>& picture) {
    const auto button = DressPlayerItemButton::Create(m_ItemScroll->GridGroup()->GetTransform());
    if (!button) return nullptr;
    button->LoadIconTemplates(gown, place, picture);
    button->onDressItemClick =
        Handler<DressPlayerItemButton&>(this, &DressUIControl::OnDesignItemClick);
    return button;
}

void DressUIControl::MarkGown(DressPlayerItemButton& button) {
    // The former mark goes first. If it is the same button, it is switched off and on again and
    // ends up marked.
    if (m_SelectedPlayerButton) m_SelectedPlayerButton->SetUnSelected();
    m_SelectedPlayerButton = &button;
    button.SetSelected();
}

void DressUIControl::OnDesignItemClick(DressPlayerItemButton& button) {
    WeddingBookPopup::HadSceneFinished = true;
    GownDesignData& gowns = GownDesignData::Instance();
    const GownDesignDressData gown = button.Gown();
    // WearGown relies on this check for a character. A gown that is already worn causes no sound
    // and no dressChange.
    if (!m_CharacterControl || gowns.IsWorn(gown, *m_CharacterControl->Dress())) return;
    MarkGown(button);
    WearGown(gown);
    gowns.curDress = gown;
    dressChange->Dispatch(DressCategory::PlayerDesign);
    FNSound::Play(GameAudioType::Character_Change_Dress);
    FinishCategory(DressCategory::PlayerDesign);
}

void DressUIControl::WearGown(const GownDesignDressData& gown) {
    using enum DressCategory;
    const Ref<FNCharacterDress> dress = m_CharacterControl->Dress();
    // Everything that a gown can consist of comes off first, or a gown without a belt would leave
    // the former belt on.
    for (DressCategory category : {Dress, Top, Bottom, Corsage, Belt, Sleeve})
        dress->RemoveDress(category);
    for (const FNDressItemData& part : {gown.topItemData, gown.bottomItemData}) {
        dress->AddDress(part, 1, 1);
        dress->AddDressEffect(part.category);
    }
    for (const FNDressItemData& part :
         {gown.corsageItemData, gown.beltItemData, gown.sleeveItemData}) {
        // Index 0 stands for a part that the gown does not have; top and bottom are put on without
        // this check.
        if (part.itemIndex == 0) continue;
        dress->AddDress(part);
        dress->AddDressEffect(part.category);
    }
    const auto meshOf = [&](DressCategory category) -> Ref<SkinnedMeshRenderer> {
        const Ref<SceneObject> object = dress->GetDressObject(category);
        return object ? object->GetComponentInChildren<SkinnedMeshRenderer>() : nullptr;
    };
    const auto top = meshOf(Top), bottom = meshOf(Bottom);
    // Tinted as in the studio: a gown comes back in the colour that it was given there.
    if (top && bottom)
        GownFabric::UpdateMat(top->GetMaterial(), bottom->GetMaterials(), gown.texID, gown.colorID);
}

void DressUIControl::ReloadGownUI() {
    m_DressCategory = DressCategory::PlayerDesign;
    m_ItemScroll->Clear();
    LoadPlayerItemList();
    // The grid may have been scrolled, so it glides back to its start.
    FNAction::MoveLocalY(m_ItemScroll->GridGroup()->GetObject(), 0, 0.3f, Ease::Linear);
}

}  // namespace game
