#pragma once

#include <map>
#include <utility>
#include <vector>

#include "game/data/FNDressItemData.h"
#include "game/ids/GameSceneID.h"

namespace game {

// The catalogue of everything that can be worn: how many items there are, which are offered, and in
// which order.
class DressData {
public:
    using Items = std::vector<FNDressItemData>;

    static const DressData& Instance();

    // Items count from 1 to this; 0 for a category that the catalogue lacks.
    int GetCount(DressType scene, DressCategory category) const;
    // In the order of the scene's bar; empty for a catalogue that no scene offers.
    std::vector<DressCategory> GetSceneCategory(DressType scene) const;
    // Whether the item is left out of the lists, in all its colours.
    bool GetIgnoreEnable(const FNDressItemData& item) const;
    // Whether its colours are offered.
    static bool EnableColor(DressCategory category);
    // Each item once in every colour: all items in one of their colours, then all in another one.
    // The order is the same at every visit.
    Items GetSortList(DressType scene, DressCategory category) const;
    // What is worn where nothing was chosen.
    static Items GetBasicDressData(DressType type);
    std::vector<DressCategory> GetAcessory(DressType scene) const;

    // An outfit for somebody who passes by; the second one differs from another outfit, where the
    // catalogue has enough for that.
    Items GetRandomDressData(DressType scene) const;
    Items GetRandomDressDataWithRemove(DressType scene, const Items& outList) const;

    static std::vector<GameSceneID> GetDressSceneIDList();
    static GameSceneID GetRandomDressScene();

    // For other scenes than these: whom they dress, and whether the player comes from the shop.
    inline static DressType CurDressScene = DressType::Bridge;
    inline static bool EnterPersonalShop = false;

private:
    using Counts = std::vector<std::pair<DressCategory, int>>;

    DressData();
    const Counts& CountsOf(DressType scene) const;
    // Item 1 where no other is left.
    int DrawItem(DressType scene, DressCategory category, int except) const;
    Items DrawOutfit(DressType scene, const Items* different) const;

    std::map<DressType, Counts> m_DressCount;
    std::map<DressType, std::vector<DressCategory>> m_DressCategoryDict;
    Items m_IgnoreList;
};

}  // namespace game
