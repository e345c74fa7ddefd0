/*
 * Knows what can be worn in each dressing scene: how many items a category has, in which order the
 * categories come and which items are left out. Items are numbered from 1 up to their count. From
 * this it builds the lists to choose from and draws whole outfits. The lists come from a generator
 * with a fixed seed and are the same each time, while outfits use FNRandom. The single instance is
 * filled by its constructor and is const from then on.
 */
#include "wardrobe/dressup/DressData.h"

#include <algorithm>
#include <numeric>
#include <random>

#include "characters/FNCharacterDress.h"
#include "game/utilities/FNRandom.h"
#include "wardrobe/dressup/DressCategories.h"

namespace game {
namespace {

// std::mt19937 gives the same numbers everywhere for the same seed. Another value would reorder
// the colours in the lists of all categories that have several.
constexpr std::uint32_t OrderSeed = 20;

// The colours from 1 on in another order.
std::vector<int> Shuffle(int colors, std::mt19937& generator) {
    std::vector<int> order(static_cast<std::size_t>(colors));
    std::iota(order.begin(), order.end(), 1);
    // By hand: the standard's own shuffle differs from device to device.
    for (std::size_t place = 0; place < order.size(); ++place)
        std::swap(order[place], order[place + generator() % (order.size() - place)]);
    return order;
}

}  // namespace

using enum DressCategory;

const DressData& DressData::Instance() {
    static const DressData instance;
    return instance;
}

// PlayerDesign is listed with 0, so it has its place on the bar but GetSortList gives nothing for
// it. Flowergirl has counts but no entry among the categories, so GetSceneCategory returns an
// empty list for her.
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
        // The colour 1 only fills the field: GetIgnoreEnable doesn't compare colours, so an entry
        // leaves the item out in all of them.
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
    // Static, because a reference to it is returned and has to outlive the call.
    static const Counts none;
    const auto found = m_DressCount.find(scene);
    return found == m_DressCount.end() ? none : found->second;
}

// 0 may mean an unknown scene, a category the scene doesn't have or one listed with 0.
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

// Gives each offered item once in each colour, in as many passes as there are colours. A bride's
// Veil has 8 items less numbers 6 and 8, in 4 colours: 24 entries, of which the first 6 are six
// different veils, each in the first colour of its own order.
DressData::Items DressData::GetSortList(DressType scene, DressCategory category) const {
    const int colors = DressCategories::GetColorCount(scene, category);
    std::vector<FNDressItemData> offered;
    std::vector<std::vector<int>> orders;
    std::mt19937 generator(OrderSeed);
    for (int index = 1; index <= GetCount(scene, category); ++index) {
        const FNDressItemData item(scene, category, index, 1);
        // Skipped before Shuffle draws any numbers. Leaving out one more item therefore also
        // changes the colour orders of those after it, where there are several colours.
        if (GetIgnoreEnable(item)) continue;
        offered.push_back(item);
        orders.push_back(Shuffle(colors, generator));
    }
    std::vector<FNDressItemData> list;
    for (std::size_t pass = 0; pass < static_cast<std::size_t>(colors); ++pass)
        for (std::size_t i = 0; i < offered.size(); ++i) {
            list.push_back(offered[i]);
            list.back().colorIndex = orders[i][pass];
        }
    return list;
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

// An except of 0 rules out nothing, as items begin at 1. When no item remains the answer is 1, so
// a scene without Hair, such as Flowergirl, gets hair 1.
int DressData::DrawItem(DressType scene, DressCategory category, int except) const {
    std::vector<int> items;
    for (int item = 1; item <= GetCount(scene, category); ++item)
        if (item != except) items.push_back(item);
    if (items.empty()) return 1;
    return items[static_cast<std::size_t>(FNRandom::Range(0, static_cast<int>(items.size())))];
}

// Hair and shoes are always drawn, then by even chance either a dress or a top and a bottom. Only
// hair gets a random colour, from 1 to 9; the rest come in colour 1.
DressData::Items DressData::DrawOutfit(DressType scene, const Items* different) const {
    const int hair = DrawItem(scene, Hair, 0);
    Items outfit = {{scene, Hair, hair, FNRandom::Range(1, 10)}};
    const bool hasDress = FNRandom::Range(0, 2) == 0;
    for (DressCategory category :
         hasDress ? std::vector{Shoes, Dress} : std::vector{Shoes, Top, Bottom}) {
        // Starts at 1 when there is an outfit to differ from, and stays there for a category it
        // lacks. If that outfit has Dress 4 and no Top, a flower girl's new dress is one of 1, 2,
        // 3, 5 and 6, and a new top one of 2 to 6.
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

// Shoes, dress, top and bottom avoid what outList holds; hair is drawn freely and may come out the
// same.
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
    // The upper bound is left out of the draw, so the size itself is never used as an index.
    return scenes[static_cast<std::size_t>(FNRandom::Range(0, static_cast<int>(scenes.size())))];
}

}  // namespace game
