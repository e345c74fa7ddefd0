/*
 * Hands a catalogue row's fields by name to a Fields object, and formats the same fields as text
 * for the log. A new member has to be added to both methods by hand, since nothing links them to
 * the struct.
 */
#include "data/economy/ItemConfigData.h"

#include "core/utilities/ICollectionExtensions.h"

namespace game {

void ItemConfigData::Describe(Fields& fields) {
    fields("id", id);
    fields("name", name);
    fields("quantity", quantity);
    fields("category", category);
    fields("index", index);
    fields("currencyKey", currencyKey);
    // Passed on through AsNumber, whereas the log text below uses EnumText.
    fields("itemType", AsNumber(itemType));
    fields("itemTypeKey", itemTypeKey);
    fields("costs", costs);
    fields("alternativeCosts", alternativeCosts);
    fields("restrictions", restrictions);
    fields("assets", assets);
    fields("properties", properties);
}

std::string ItemConfigData::ToLogString() const {
    using Lists = ICollectionExtensions;
    // Placeholders are filled by position, so the arguments must keep the order of the labels.
    return fmt::format(
        "ItemConfigData: Id: {}, Name: {}, Quantity: {}, Category: {}, Index: {}\n"
        "\tCurrencyKey: {}, ItemType: {}, ItemTypeKey: {}\n"
        "\tCosts: {},\n\tAlternativeCosts: {},\n\tRestrictions: {},\n"
        "\tAssets: {},\n\tProperties: {}",
        id, name, quantity, category, index, currencyKey, EnumText(itemType), itemTypeKey,
        Lists::ArrayString(costs), Lists::ArrayString(alternativeCosts),
        Lists::ArrayString(restrictions), Lists::ArrayString(assets),
        Lists::ArrayString(properties));
}

}  // namespace game
