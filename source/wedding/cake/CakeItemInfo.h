#pragma once

#include <string>

#include "core/Namespace.h"
#include "engine/object/Transform.h"
#include "game/utilities/FNGridExtensions.h"

namespace game {

class CakeItemButton;

// The steps in which a cake is made. They don't follow each other in this order.
enum class CakeCategory {
    Null = 0,
    Shape = 1,
    Frosting = 2,
    Patten = 3,
    Ribbon = 4,
    Decoration3d = 5,
    Topper = 6
};

class CakeCategoryExtentions {
public:
    static CakeCategory GetNext(CakeCategory category);
    static CakeCategory GetPre(CakeCategory category);
    // Its place in the bar of steps; -1 leaves the bar empty.
    static int GetStepIndex(CakeCategory category);
    // Its number in events.
    static int GetFrurryStep(CakeCategory category);
    static std::string GetSpriteName(CakeCategory category, int index);
    static GridInfo GetGridInfo(CakeCategory category);
    // Whether its items can be carried to the cake.
    static bool GetDragEnable(CakeCategory) { return true; }
};

// Something that a step offers. Patterns count 100 for each design, and one for each colour of it.
class CakeItemInfo {
public:
    static constexpr int Eraser = 0;  // among the patterns

    CakeCategory category = CakeCategory::Null;
    int index = 0;

    std::string GetUIName() const;
    std::string GetSpriteName() const {
        return CakeCategoryExtentions::GetSpriteName(category, index);
    }
    static std::string GetShapeName(int index);
    static std::string GetTopperName(int index);
    static std::string GetDecorationName(int index);
    // Of a pattern in one of its colours.
    static std::string GetPattenMatName(int index) {
        return CakeCategoryExtentions::GetSpriteName(CakeCategory::Patten, index);
    }
    static std::string GetPattenTextureName(int design);
    static std::string GetPattenNormalName(int design);

    // An entry of the list that offers it.
    Ref<CakeItemButton> CreateButton(Transform& parent) const;
};

}  // namespace game
