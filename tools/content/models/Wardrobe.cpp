/*
 * Joins the four item lists into one catalogue, built at the first call and kept for later ones.
 */
#include "Wardrobe.h"

namespace models {

const std::vector<Item>& Wardrobe() {
    static const std::vector<Item> all = [] {
        std::vector<Item> items;
        for (const auto& list : {BrideItems(), GroomItems(), GirlItems(), DesignItems()})
            items.insert(items.end(), list.begin(), list.end());
        return items;
    }();
    return all;
}

}  // namespace models
