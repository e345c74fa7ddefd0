#pragma once

#include <string>
#include <vector>

#include "core/Namespace.h"
#include "engine/object/Color.h"

namespace game {

// The catalogue that an item belongs to.
enum class DressType { Bridge = 0, Bridgeroom = 1, Flowergirl = 2, GownDesign = 3 };

enum class DressCategory {
    None = 0,
    Dress = 1,
    Top = 2,
    Bottom = 3,
    Shoes = 4,
    Stocking = 5,
    Glasses = 6,
    Necklace = 7,
    Swimwear = 8,
    Bracelet = 9,
    Earrings = 10,
    Gloves = 11,
    Belt = 12,
    Tattoo = 13,
    Acessory = 14,
    Hair = 15,
    Crown = 16,
    Jewelry = 17,
    Sleeve = 18,
    Veil = 19,
    Tie = 20,
    Suit = 21,
    Body = 22,
    Corsage = 23,
    Bouquets = 24,
    PlayerDesign = 25,
};

class DressCategoryTypeExtensions {
public:
    // What stands for it in the names of resources.
    static std::string GetWord(DressType type);
    static std::string GetWord(DressCategory category);
    // The categories that an item of this one takes off when it is put on, its own first.
    static std::vector<DressCategory> GetSlotList(DressCategory category);
};

// One thing to wear: which item of which category, in which colour. Number 0 is no item.
class FNDressItemData {
public:
    FNDressItemData() = default;
    FNDressItemData(DressType scene, DressCategory category, int itemIndex, int colorIndex)
        : scene(scene), category(category), colorIndex(colorIndex), itemIndex(itemIndex) {}
    // From its text form; false when the text is none, which leaves the item as it was.
    static bool Parse(const std::string& text, FNDressItemData& item);
    // The catalogue and the hair colour stay.
    void Init(DressCategory category, int itemIndex, int colorIndex);

    // The model; and that of a designed part in one of its fabrics.
    std::string GetTemplatesPath() const;
    std::string GetTemplatesPath(int texIndex, int color) const;
    std::string GetDressIconPath() const;
    std::string GetDressIconImage() const { return GetDressIconPath(); }
    std::string GetDressItemName() const;
    std::string GetFlurryKey() const;
    std::string ToString() const;

    // The same item or another one of the same catalogue and category.
    bool IsDiffType(const FNDressItemData& other) const;
    // The hair's colour takes no part.
    friend bool operator==(const FNDressItemData& a, const FNDressItemData& b) {
        return a.scene == b.scene && a.category == b.category && a.colorIndex == b.colorIndex &&
               a.itemIndex == b.itemIndex;
    }

    DressType scene = DressType::Bridge;
    DressCategory category = DressCategory::None;
    int colorIndex = 0;  // from 1
    int itemIndex = 0;   // from 1
    // For hair: its dye; none while it is clear.
    Color hairColor{180 / 255.0f, 120 / 255.0f, 0, 0};
};

}  // namespace game
