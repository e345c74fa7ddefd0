#pragma once

#include <string>

#include "game/data/FNDressItemData.h"
#include "game/utilities/FNGridExtensions.h"

namespace game {

// What the dressing scenes know of the categories: their colours, their pictures and their lists.
class DressCategories : public DressCategoryTypeExtensions {
public:
    // How many colours each item comes in.
    static int GetColorCount(DressType scene, DressCategory category);
    static bool IsAcessory(DressCategory category);
    static float GetRate(DressCategory category);
    // The category's picture on the bar, by itself and while it is chosen; "null" for none.
    static std::string GetSpriteName_Normal(DressCategory category, DressType scene);
    static std::string GetSpriteName_Selected(DressCategory category, DressType scene);
    // How its items are laid out.
    static GridInfo GetGridInfo(DressCategory category);
};

}  // namespace game
