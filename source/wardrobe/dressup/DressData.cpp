#include "wardrobe/dressup/DressData.h"

#include <algorithm>

#include "game/utilities/FNRandom.h"
#include "wardrobe/characters/FNCharacterDress.h"
#include "wardrobe/dressup/DressCategories.h"

namespace game {

using enum DressCategory;

const DressData& DressData::Instance() {
    static const DressData instance;
    return instance;
}

DressData::DressData()
    : m_DressCount{{DressType::Bridge,
                    {{Dress, 10},
                     {PlayerDesign, 0},
                     {Shoes, 8},
                     {Veil, 8},
                     {Gloves, 8},
                     {Jewelry, 8},
                     {Bouquets, 6}}},
                   {DressType::Bridgeroom, {{Hair, 7}, {Body, 4}, {Shoes, 4}, {Suit, 6}, {Tie, 8}}},
                   {DressType::Flowergirl,
                    {{Bottom, 6},
                     {Dress, 6},
                     {Shoes, 6},
                     {Stocking, 6},
                     {Top, 6},
                     {Earrings, 2},
                     {Glasses, 1},
                     {Necklace, 1},
                     {Bracelet, 1},
                     {Gloves, 1}}},
                   {DressType::GownDesign,
                    {{Top, 12}, {Bottom, 12}, {Sleeve, 8}, {Belt, 6}, {Corsage, 6}}}},
      m_DressCategoryDict{
          {DressType::Bridge, {Dress, PlayerDesign, Veil, Shoes, Jewelry, Gloves, Bouquets}},
          {DressType::Bridgeroom, {Hair, Body, Suit, Tie, Shoes}},
          {DressType::GownDesign, {Top, Bottom, Sleeve, Belt, Corsage}}} {
    const auto leaveOut = [&](DressType scene, DressCategory category,
                              std::initializer_list<int> items) {
        for (int item : items) m_IgnoreList.emplace_back(scene, category, item, 1);
    };
    leaveOut(DressType::Bridgeroom, Body, {3});
    leaveOut(DressType::Bridgeroom, Hair, {4});
    leaveOut(DressType::Bridge, Gloves, {6, 8});
    leaveOut(DressType::Bridge, Shoes, {2, 8});
    leaveOut(DressType::Bridge, Jewelry, {7, 8});
    leaveOut(DressType::Bridge, Veil, {6, 8});
}

const DressData::Counts& DressData::CountsOf(DressType scene) const {
    static const Counts none;
    const auto found = m_DressCount.find(scene);
    return found == m_DressCount.end() ? none : found->second;
}

int DressData::GetCount(DressType scene, DressCategory category) const {
    for (const auto& [one, count] : CountsOf(scene))
        if (one == category) return count;
    return 0;
}

std::vector<DressCategory> DressData::GetSceneCategory(DressType scene) const {
    const auto found = m_DressCategoryDict.find(scene);
    return found == m_DressCategoryDict.end() ? std::vector<DressCategory>() : found->second;
}

bool DressData::GetIgnoreEnable(const FNDressItemData& item) const {
    return std::any_of(m_IgnoreList.begin(), m_IgnoreList.end(), [&](const FNDressItemData& one) {
        return one.scene == item.scene && one.category == item.category &&
               one.itemIndex == item.itemIndex;
    });
}

bool DressData::EnableColor(DressCategory category) {
    return category != None && category != Tattoo;
}

DressData::Items DressData::GetBasicDressData(DressType type) {
    return FNCharacterDress::BasicItems(type);
}

std::vector<DressCategory> DressData::GetAcessory(DressType scene) const {
    std::vector<DressCategory> found;
    for (const auto& [category, count] : CountsOf(scene))
        if (DressCategories::IsAcessory(category)) found.push_back(category);
    return found;
}

int DressData::DrawItem(DressType scene, DressCategory category, int except) const {
    std::vector<int> items;
    for (int item = 1; item <= GetCount(scene, category); ++item)
        if (item != except) items.push_back(item);
    if (items.empty()) return 1;
    return items[static_cast<std::size_t>(FNRandom::Range(0, static_cast<int>(items.size())))];
}

DressData::Items DressData::DrawOutfit(DressType scene, const Items* different) const {
    const int hair = DrawItem(scene, Hair, 0);
    Items outfit = {{scene, Hair, hair, FNRandom::Range(1, 10)}};
    const bool hasDress = FNRandom::Range(0, 2) == 0;
    for (DressCategory category :
         hasDress ? std::vector{Shoes, Dress} : std::vector{Shoes, Top, Bottom}) {
        int except = different ? 1 : 0;
        if (different)
            for (const FNDressItemData& worn : *different)
                if (worn.category == category) except = worn.itemIndex;
        outfit.emplace_back(scene, category, DrawItem(scene, category, except), 1);
    }
    return outfit;
}

DressData::Items DressData::GetRandomDressData(DressType scene) const {
    return DrawOutfit(scene, nullptr);
}

DressData::Items DressData::GetRandomDressDataWithRemove(DressType scene,
                                                         const Items& outList) const {
    return DrawOutfit(scene, &outList);
}

std::vector<GameSceneID> DressData::GetDressSceneIDList() {
    return {GameSceneID::Dress_Designer,  GameSceneID::Dress_Leisure_A,
            GameSceneID::Dress_Leisure_B, GameSceneID::Dress_Nightclub,
            GameSceneID::Dress_Sports,    GameSceneID::Dress_Summer};
}

GameSceneID DressData::GetRandomDressScene() {
    const auto scenes = GetDressSceneIDList();
    return scenes[static_cast<std::size_t>(FNRandom::Range(0, static_cast<int>(scenes.size())))];
}

}  // namespace game
