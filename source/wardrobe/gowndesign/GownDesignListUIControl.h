/*
 * Holds the state that the studio's lists share while the gown is put together step by step.
 * Signals and taps change the step or category first, and one routine at a time then fills the
 * scroll that fits them. The handlers for items, corsages and fabrics change the dress, and the
 * collections kept here remember what was already rewarded, ticked or counted.
 */
#pragma once

#include <memory>
#include <set>
#include <string>
#include <vector>

#include "characters/FNCharacterManager.h"
#include "engine/render/Material.h"
#include "game/lists/FNScrollControl.h"
#include "game/scenes/GameSignals.h"
#include "presentation/views/GameView.h"
#include "wardrobe/dressup/DressSignals.h"
#include "wardrobe/gowndesign/GownDesignCategoryButton.h"
#include "wardrobe/gowndesign/GownDesignFabricButton.h"
#include "wardrobe/gowndesign/GownDesignItemButton.h"
#include "wardrobe/gowns/GownDesignSignals.h"

namespace game {

// The studio's lists. What is tapped in them is on the bride at once.
class GownDesignListUIControl : public GameView {
public:
    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;
    void OnFirstFrame() override;

protected:
    void AddListeners() override;

private:
    void stepChangeUI(GownDesignStepType step);
    void OnCategoryClick(GownDesignCategoryButton& tab);
    void Refresh();
    Routine UpdateList();
    void LoadItemList();
    void LoadCorsageList();
    void FinishList();
    void InitFabric();

    void OnItemClick(GownDesignItemButton& button);
    void PutOn(const FNDressItemData& item);
    void FinishCategory(DressCategory category);
    void WaitForHint();
    Routine ShowMissing();
    void TakePose(const FNDressItemData& item);
    void OnCorsageClick(GownDesignItemButton& button);
    void ReloadCorsage();
    void OnFabricClick(GownDesignFabricButton& button);
    void WearFabrics();
    void UpdateMat();

    void CheckSetselected();
    void PlayStar(const FNDressItemData& item);
    void RandomAnim();
    void CountWorn(const char* firstFlow, const char* later);
    Ref<FNCharacterDress> Dress() const;

    Ref<FNScrollControl> m_CategoryScroll, m_ItemScroll;
    // The single list: fabrics, corsages and belts.
    Ref<FNScrollControl> m_EmbroideryScroll;

    Ref<FNCharacterManager> m_CharacterManager;
    Ref<GameData> m_GameData;
    Ref<DressColorInitSignal> m_ColorInitSignal;
    Ref<DressColorBarShowSignal> m_ColorBarShowSignal;
    Ref<DressSceneChangeDress> dressChange;
    Ref<ProcessBarAddSignal> m_ProcessBarAdd;
    Ref<GownDesignStepUIControlSignal> m_StepSignal;
    Ref<GownDesignStepFinishSignal> m_StepFinishSignal;
    Ref<GownDesignAnimSignal> m_AnimSignal;

    static constexpr DressType m_CurSceneType = DressType::GownDesign;
    // The category whose list is shown, the tab that was chosen last, and the list's own scroll.
    DressCategory m_DressCategory = DressCategory::None;
    DressCategory lastSelectedCategory = DressCategory::Top;
    GownDesignStepType curStep = GownDesignStepType::None;
    // Set by UpdateList from the step and category; null until that has run once.
    Ref<FNScrollControl> curScroll;
    // The running change of lists, and the wait before the hand points at a missing top or bottom.
    RoutineHandle m_Update, m_Hint;

    // Of this visit.
    std::vector<FNDressItemData> m_DressHistory;
    // The categories of which something was put on; Top and Bottom together finish the shape step.
    std::set<DressCategory> m_FinishCategoryList;
    // Names of events already counted after the first flow; during it nothing is entered.
    std::set<std::string> m_Counted;

    std::vector<Ref<GownDesignItemButton>> m_ButtonList;  // also those of corsages
    std::vector<Ref<GownDesignCategoryButton>> m_CategoryBtnList;
    Ref<GownDesignCategoryButton> m_SelectedCategory;
    // An itemIndex of 0 means none. The last two digits belong to the bottom and are renewed by
    // ReloadCorsage.
    FNDressItemData m_Corsage;  // the chosen one
    // Kept between taps, as RandomAnim may choose it again.
    AnimationPtr curAnimData;

    // Both are 0 until a fabric is tapped; fabrics and colours count from 1.
    int curTexIndex = 0, curColorIndex = 0;
    Ref<GownDesignFabricButton> m_SelectedFabric;
    // The bride wears the models that take fabrics.
    bool hasDressed = false;
    // Taken from the models that WearFabrics put on last; UpdateMat repaints them.
    std::shared_ptr<Material> topMat;
    std::vector<std::shared_ptr<Material>> bottomMat;
};

}  // namespace game
