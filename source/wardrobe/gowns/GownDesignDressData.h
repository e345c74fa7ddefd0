#pragma once

#include <string>

#include "game/data/FNDressItemData.h"

namespace game {

// A gown that the player has designed: its parts, its fabric and the number of its picture. A part
// that it lacks is an empty item.
class GownDesignDressData {
public:
    GownDesignDressData() = default;
    GownDesignDressData(FNDressItemData top, FNDressItemData bottom, FNDressItemData belt,
                        FNDressItemData corsage, FNDressItemData sleeve, int texture, int color,
                        int icon);
    // From its text form; false when the text is none, which leaves the gown as it was.
    static bool Parse(const std::string& json, GownDesignDressData& gown);

    std::string ToString() const;
    std::string GetIconPath() const;
    void DeleteIcon() const;

    // Two gowns of the same parts have different pictures, and are two.
    friend bool operator==(const GownDesignDressData&, const GownDesignDressData&) = default;

    FNDressItemData topItemData, bottomItemData, beltItemData, corsageItemData, sleeveItemData;
    int texID = 0;    // 1 to 3
    int colorID = 0;  // 1 to 4
    int iconIndex = 0;
};

}  // namespace game
