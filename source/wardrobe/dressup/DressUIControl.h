#pragma once

#include <map>
#include <memory>
#include <vector>

#include "characters/FNCharacterManager.h"
#include "game/lists/FNScrollControl.h"
#include "game/scenes/GameSignals.h"
#include "presentation/views/GameView.h"
#include "wardrobe/dressup/DressCategoryButton.h"
#include "wardrobe/dressup/DressItemButton.h"
#include "wardrobe/dressup/DressPlayerItemButton.h"
#include "wardrobe/dressup/DressSignals.h"

namespace game {

// The panel of the dressing scenes: a bar of categories, and the list of what there is to wear in
// the chosen one. A tap puts an item on or takes it off, and the outfit is kept at once.
class DressUIControl : public GameView {
public:
    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;

    void SetCharacter(Ref<FNCharacterControl> character) { m_CharacterControl = character; }
    // Fills the bar and opens the first list.
    void InitCategory(DressType sceneType);
    // Opens another list, whatever is chosen on the bar.
    void SetCategory(DressCategory category);
    // The share of the categories that the player has worked on in this visit.
    float GetFinishedScore() const;
    // Shows the player's own gowns anew.
    void ReloadGownUI();

protected:
    void AddListeners() override;

private:
    void OnDressChange(DressCategory category);
    void OnCategoryClick(DressCategoryButton& button);
    Routine UpdateList();
    void LoadItemList();
    void CreateItemButton(const FNDressItemData& item);

    void OnItemClick(DressItemButton& button);
    // Something of it was tried.
    void FinishCategory(DressCategory category);
    void PutOn(const FNDressItemData& item);
    void TakeOff(DressItemButton& button);
    void Setselected(const FNDressItemData& item);
    void CheckSetselected();
    void PlayStar(const FNDressItemData& item);
    bool InDressHistory(const FNDressItemData& item) const;

    // The player's own gowns, in DressPlayerGowns.cpp: their pictures, their list, and how the
    // bride puts one on.
    void PreLoadIconSpr();
    std::shared_ptr<Sprite> GetGownSprite(int iconIndex) const;
    void LoadPlayerItemList();
    Ref<DressPlayerItemButton> CreatePlayerItemButton(const GownDesignDressData& gown, int place,
                                                      const std::shared_ptr<Sprite>& picture);
    void OnDesignItemClick(DressPlayerItemButton& button);
    void MarkGown(DressPlayerItemButton& button);
    void WearGown(const GownDesignDressData& gown);

    DressCategory m_DressCategory = DressCategory::None;
    Ref<DressCategoryButton> m_SelectedCategory;
    // What has brought its stars already.
    std::vector<FNDressItemData> m_DressHistory;
    Ref<FNScrollControl> m_CategoryScroll, m_ItemScroll;
    Ref<FNCharacterManager> m_CharacterManager;
    Ref<GameData> m_GameDress;
    Ref<DressColorInitSignal> m_ColorInitSingal;
    Ref<DressColorBarShowSignal> m_ColorBarShowSingal;
    Ref<DressSceneChangeDress> dressChange;
    Ref<DressSceneCategoryBtnClick> dressCategoryClick;
    Ref<ProcessBarAddSignal> m_ProcessBarAdd;
    std::vector<Ref<DressItemButton>> m_ButtonList;
    std::map<int, std::shared_ptr<Sprite>> PlayerDesignSpr;  // by the gown's picture number
    Ref<DressPlayerItemButton> m_SelectedPlayerButton;
    DressType m_CurSceneType = DressType::Bridge;
    Ref<FNCharacterControl> m_CharacterControl;
    SceneProcessDataOf<DressCategory> m_ProcessData;
    RoutineHandle m_update;
};

}  // namespace game
