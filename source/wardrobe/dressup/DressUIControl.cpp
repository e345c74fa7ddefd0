/*
 * Runs the panel on which the player picks what the character wears. A tap on the bar stores the
 * category and starts a routine that exchanges the contents of the list, then tells the listeners
 * which category has come in. A tap on an item puts it on or takes it off, saves the outfit, marks
 * the buttons from what is worn and counts the category as worked on. Item taps do nothing until
 * SetCharacter has supplied a character.
 */
#include "wardrobe/dressup/DressUIControl.h"

#include <algorithm>

#include "album/WeddingBookPopup.h"
#include "engine/ioc/Injector.h"
#include "engine/render/ParticleSystem.h"
#include "engine/routine/Routine.h"
#include "game/audio/FNSound.h"
#include "game/utilities/FNLoad.h"
#include "wardrobe/dressup/DressData.h"
#include "wardrobe/gowns/GownDesignData.h"

namespace game {

void DressUIControl::Describe(Fields& fields) {
    GameView::Describe(fields);
    fields("m_CategoryScroll", m_CategoryScroll);
    fields("m_ItemScroll", m_ItemScroll);
}

void DressUIControl::Inject(Injector& injector) {
    GameView::Inject(injector);
    injector(m_CharacterManager);
    injector(m_GameDress);
    injector(m_ColorInitSingal);
    injector(m_ColorBarShowSingal);
    injector(dressChange);
    injector(dressCategoryClick);
    injector(m_ProcessBarAdd);
}

void DressUIControl::AddListeners() {
    GameView::AddListeners();
    // The panel hears its own dispatch from PutOn this way too, so putting on a listed dress
    // clears the player's gown without a separate call.
    dressChange->AddListener(this, &DressUIControl::OnDressChange);
}

// A dress takes the place of the player's own gown, whether it comes from the list or from the
// colours.
void DressUIControl::OnDressChange(DressCategory category) {
    if (category != DressCategory::Dress) return;
    GownDesignData::Instance().curDress = {};
    if (m_SelectedPlayerButton) m_SelectedPlayerButton->SetUnSelected();
}

void DressUIControl::InitCategory(DressType sceneType) {
    m_CurSceneType = sceneType;
    PreLoadIconSpr();
    Ref<DressCategoryButton> first;
    for (DressCategory category : DressData::Instance().GetSceneCategory(sceneType)) {
        const auto button = DressCategoryButton::Create(
            sceneType, category, m_CategoryScroll->GridGroup()->GetTransform());
        // A category without a button is left out of the bar and can't become the one that opens.
        if (!button) continue;
        button->onCategoryClick =
            Handler<DressCategoryButton&>(this, &DressUIControl::OnCategoryClick);
        // The exchange comes last in the condition, so the flag is used up only when the bride's
        // bar reaches the player's designs. The groom's bar leaves it set.
        const bool comesFromStudio = sceneType == DressType::Bridge &&
                                     category == DressCategory::PlayerDesign &&
                                     std::exchange(GownDesignData::Instance().isFromDesign, false);
        // The first button made opens, unless the player comes from the gown studio: then a later
        // PlayerDesign button replaces it.
        if (!first || comesFromStudio) first = button;
    }
    m_CategoryScroll->InitSize();
    if (first) OnCategoryClick(*first);
}

void DressUIControl::OnCategoryClick(DressCategoryButton& button) {
    // The old button is cleared before the new one is marked, so a second tap on the same button
    // leaves it selected.
    if (m_SelectedCategory) m_SelectedCategory->SetUnSeclected();
    m_SelectedCategory = &button;
    button.SetSelected();
    SetCategory(button.Category());
    FNDragButton::Clear();
}

void DressUIControl::SetCategory(DressCategory category) {
    m_DressCategory = category;
    // A quick second choice drops the routine of the first, which would otherwise go on to
    // announce its list alongside the new one.
    StopRoutine(m_update);
    m_update = StartRoutine(UpdateList());
}

Routine DressUIControl::UpdateList() {
    // The callback reads m_DressCategory when it runs, so SetCategory has to store the category
    // before it starts this routine.
    Routine change = m_ItemScroll->Exchange(Handler<>(this, [this] {
        if (m_DressCategory == DressCategory::PlayerDesign)
            LoadPlayerItemList();
        else
            LoadItemList();
    }));
    co_yield change;
    // Sent after the exchange has finished, so listeners react to a list that is already in place.
    dressCategoryClick->Dispatch(m_DressCategory);
}

void DressUIControl::LoadItemList() {
    FNGridExtensions::SetInfo(*m_ItemScroll->GridGroup(),
                              DressCategories::GetGridInfo(m_DressCategory));
    m_ButtonList.clear();
    for (const FNDressItemData& item :
         DressData::Instance().GetSortList(m_CurSceneType, m_DressCategory))
        CreateItemButton(item);
    m_ItemScroll->InitSize();
    m_ItemScroll->SetGridEnable(true);
    // New buttons start unmarked; this marks the ones whose items are worn.
    CheckSetselected();
}

void DressUIControl::CreateItemButton(const FNDressItemData& item) {
    const auto button = DressItemButton::Create(m_ItemScroll->GridGroup()->GetTransform());
    if (!button) return;
    button->LoadIconTemplates(item);
    button->onDressItemClick = Handler<DressItemButton&>(this, &DressUIControl::OnItemClick);
    button->SetSelected(false);
    m_ButtonList.push_back(button);
}

void DressUIControl::OnItemClick(DressItemButton& button) {
    if (!m_CharacterControl) return;
    WeddingBookPopup::HadSceneFinished = true;
    const FNDressItemData item = button.ItemData();
    const Ref<FNCharacterDress> dress = m_CharacterControl->Dress();
    // A tap on the item that is worn takes it off, and a tap on another item of its category puts
    // that one on.
    if (dress->GetDressItem(item.category) == item)
        TakeOff(button);
    else
        PutOn(item);
    // Follows both branches and comes before the save, so its effect on the outfit is saved as
    // well.
    dress->AddBasic();
    m_CharacterManager->SaveCharacterDress(*m_CharacterControl);
    CheckSetselected();
    FinishCategory(item.category);
}

// Reached after taking something off as well as after putting it on: trying a category is enough.
void DressUIControl::FinishCategory(DressCategory category) {
    m_ProcessData.AddFinished(category);
    m_GameDress->SetCurSceneItemFinish(SceneItem(category));
}

void DressUIControl::TakeOff(DressItemButton& button) {
    const DressCategory category = button.Category();
    button.SetSelected(false);
    m_CharacterControl->Dress()->RemoveDress(category);
    if (DressData::EnableColor(category)) m_ColorBarShowSingal->Dispatch(false);
}

// The item is on the character before dressChange goes out, so listeners find the new outfit. The
// colour listeners get the item before the bar is told to slide in.
void DressUIControl::PutOn(const FNDressItemData& item) {
    const Ref<FNCharacterDress> dress = m_CharacterControl->Dress();
    Setselected(item);
    dress->AddDress(item);
    m_ColorInitSingal->Dispatch(item);
    PlayStar(item);
    dressChange->Dispatch(item.category);
    if (DressData::EnableColor(item.category)) m_ColorBarShowSingal->Dispatch(true);
    dress->AddDressEffect(item.category);
    FNSound::Play(GameAudioType::Character_Change_Dress);
    const Ref<SceneObject> object = dress->GetDressObject(item.category);
    // What follows is for bouquets alone; a step meant for other categories has to go above this
    // return.
    if (item.category != DressCategory::Bouquets || !object) return;
    if (const auto petals = object->GetComponentInChildren<ParticleSystem>()) petals->Play();
}

// Stars come once for an item: putting it on, taking it off and putting it on again adds to the
// progress bar the first time only.
void DressUIControl::PlayStar(const FNDressItemData& item) {
    if (InDressHistory(item)) return;
    m_DressHistory.push_back(item);
    m_ProcessBarAdd->Dispatch(
        m_GameDress->GetSceneStar(GameSceneID::Dress, SceneStarState::Released));
}

bool DressUIControl::InDressHistory(const FNDressItemData& item) const {
    return std::any_of(m_DressHistory.begin(), m_DressHistory.end(), [&](const auto& one) {
        // Hair colour is compared on its own, so the same item in another hair colour brings stars
        // again.
        return one == item && one.hairColor == item.hairColor;
    });
}

// The two tests are independent. A button that meets neither keeps its mark, so calls for several
// worn items can add up.
void DressUIControl::Setselected(const FNDressItemData& item) {
    for (const Ref<DressItemButton>& button : m_ButtonList) {
        if (!button) continue;
        if (button->ItemData() == item) button->SetSelected();
        if (button->ItemData().IsDiffType(item)) button->SetSelected(false);
    }
}

// With nothing of the category worn, no button is touched. That is why TakeOff clears the mark of
// its button itself.
void DressUIControl::CheckSetselected() {
    if (!m_CharacterControl) return;
    for (const FNDressItemData& item : m_CharacterControl->Dress()->GetDressData())
        if (item.category == m_DressCategory) Setselected(item);
}

float DressUIControl::GetFinishedScore() const {
    // The total comes from the scene's data rather than from the bar, so a category that got no
    // button still counts.
    const auto categories = DressData::Instance().GetSceneCategory(m_CurSceneType);
    return m_ProcessData.GetFinishedScore(static_cast<int>(categories.size()));
}

}  // namespace game
