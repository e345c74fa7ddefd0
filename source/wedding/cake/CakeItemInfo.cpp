/*
 * Keeps what differs between the steps of cake making in one table, and builds sprite names,
 * resource names and list buttons from it. The functions that depend on a category look up its row
 * through Find, so order, layout and names of a step are changed in one place. CreateButton loads
 * the button named in the row and hands it the item.
 */
#include "wedding/cake/CakeItemInfo.h"

#include <fmt/format.h>

#include "engine/object/Enums.h"
#include "game/utilities/FNLoad.h"
#include "wedding/cake/CakeItemButton.h"

namespace game {
namespace {

// One row per category: its neighbours, its place in the bar, its event number, the layout of its
// list, and the names of its sprite and button.
struct Step {
    CakeCategory category, next, previous;
    int barIndex, eventNumber;
    int padding;
    glm::vec2 cell;
    float gap;
    const char* sprite;
    const char* button;
};

using enum CakeCategory;

// The rows stand in playing order, which differs from the enum: Topper (6) comes before
// Decoration3d (5). The next and previous entries have to agree between rows. Null leads to Shape,
// and Decoration3d leads back to Null.
constexpr Step Steps[] = {
    {Null, Shape, Null, -1, 1, 30, {160, 132}, 30, "", "cakedesign_button_item"},
    {Shape, Frosting, Null, -1, 1, 30, {160, 132}, 30, "shape", "cakedesign_button_shape"},
    {Frosting, Patten, Shape, 0, 2, 40, {146, 140}, 15, "frosting", "cakedesign_button_frosting"},
    {Patten,
     Ribbon,
     Frosting,
     1,
     3,
     30,
     {152, 90},
     22,
     "decoration_2d",
     "cakedesign_button_patten"},
    {Ribbon, Topper, Patten, 2, 4, 30, {146, 80}, 20, "ribbon", "cakedesign_button_ribbon"},
    {Topper, Decoration3d, Ribbon, 3, 5, 15, {160, 160}, 0, "topper", "cakedesign_button_topper"},
    {Decoration3d,
     Null,
     Topper,
     4,
     6,
     15,
     {160, 160},
     0,
     "decoration_3d",
     "cakedesign_button_decoration"},
};

const Step& Find(CakeCategory category) {
    for (const Step& step : Steps)
        if (step.category == category) return step;
    // The fallback for a category without a row is the Null row, so that one has to stay first in
    // the table.
    return Steps[0];
}

}  // namespace

CakeCategory CakeCategoryExtentions::GetNext(CakeCategory category) {
    return Find(category).next;
}

CakeCategory CakeCategoryExtentions::GetPre(CakeCategory category) {
    return Find(category).previous;
}

int CakeCategoryExtentions::GetStepIndex(CakeCategory category) {
    return Find(category).barIndex;
}

int CakeCategoryExtentions::GetFrurryStep(CakeCategory category) {
    return Find(category).eventNumber;
}

std::string CakeCategoryExtentions::GetSpriteName(CakeCategory category, int index) {
    if (category == Null) return "";
    const char* word = Find(category).sprite;
    if (category != Patten) return fmt::format("cakedesign_{}_{:03}", word, index);
    // A pattern's index is split into design and colour: 203 gives
    // "cakedesign_decoration_2d_002_003", while ribbon 5 gives "cakedesign_ribbon_005" above.
    return fmt::format("cakedesign_{}_{:03}_{:03}", word, index / 100, index % 100);
}

GridInfo CakeCategoryExtentions::GetGridInfo(CakeCategory category) {
    const Step& step = Find(category);
    return {{0, 0, step.padding, step.padding}, step.cell, {0, step.gap}};
}

std::string CakeItemInfo::GetUIName() const {
    return fmt::format("{}_{:03}", EnumName(category), index);
}

std::string CakeItemInfo::GetShapeName(int index) {
    return fmt::format("cake/cakedesign_cake_{:03}", index);
}

std::string CakeItemInfo::GetTopperName(int index) {
    return fmt::format("cake/cakedesign_decoration_topper_{:03}", index);
}

std::string CakeItemInfo::GetDecorationName(int index) {
    return fmt::format("cake/cakedesign_decoration_3d_{:03}", index);
}

// Takes a design, not an item index: for item 203 the caller passes 203 / 100 = 2, and gets
// "cakedesign_decoration_2d_002". The colours of a design share this texture.
std::string CakeItemInfo::GetPattenTextureName(int design) {
    return fmt::format("cakedesign_decoration_2d_{:03}", design);
}

std::string CakeItemInfo::GetPattenNormalName(int design) {
    return GetPattenTextureName(design) + "_nm";
}

Ref<CakeItemButton> CakeItemInfo::CreateButton(Transform& parent) const {
    const Ref<CakeItemButton> button = FNLoad::Load<CakeItemButton>(Find(category).button, &parent);
    // A button that couldn't be loaded is returned as null, so callers have to check the result.
    if (button) button->InitInfo(*this);
    return button;
}

}  // namespace game
