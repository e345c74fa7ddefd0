/*
 * Describe passes an asset's type on as its number, whereas ToString prints it as text for a
 * reader.
 */
#include "data/models/AssetData.h"

#include <fmt/format.h>

namespace game {

void AssetData::Describe(Fields& fields) {
    fields("id", id);
    fields("assetType", AsNumber(assetType));
    fields("value", value);
}

std::string AssetData::ToString() const {
    return fmt::format("[AssetData: Id={}, Type={}, Value={}]", id, EnumText(assetType), value);
}

}  // namespace game
