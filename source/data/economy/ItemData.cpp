/*
 * Names an item's members for a Fields visitor and writes them as one line of text, with the
 * properties as a list and the in-use flag as text.
 */
#include "data/economy/ItemData.h"

#include "core/utilities/ICollectionExtensions.h"

namespace game {

void ItemData::Describe(Fields& fields) {
    fields("itemConfigId", itemConfigId);
    fields("quantity", quantity);
    fields("category", category);
    fields("inUse", inUse);
    fields("properties", properties);
}

std::string ItemData::ToString() const {
    return fmt::format(
        "[ItemData: ItemConfigId={}, Quantity={}, Catergory={}, InUse={}, Properties={}]",
        itemConfigId, quantity, category, TextOf(inUse),
        ICollectionExtensions::ArrayString(properties));
}

}  // namespace game
