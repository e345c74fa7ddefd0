/*
 * Maps a category row's fields to their keys and answers questions about single categories by id.
 * Each getter looks the row up with FindConfig and lets MemberOf copy one member out, so callers
 * get values of their own and an unknown id needs no check here.
 */
#include "data/economy/CategoryConfigModel.h"

#include "core/utilities/ICollectionExtensions.h"
#include "data/economy/ConfigRows.h"

namespace game {

void CategoryConfigData::Describe(Fields& fields) {
    fields("id", id);
    fields("name", name);
    fields("restrictions", restrictions);
    fields("assets", assets);
    fields("properties", properties);
    fields("index", index);
}

std::string CategoryConfigData::ToLogString() const {
    using Lists = ICollectionExtensions;
    return fmt::format(
        "CategoryConfigData: Id: {}, Name: {}, \n\tIndex: {}\n\tRestrictions: {},\n"
        "\tAssets: {},\n\tProperties: {}",
        id, name, index, Lists::ArrayString(restrictions), Lists::ArrayString(assets),
        Lists::ArrayString(properties));
}

std::string CategoryConfigModel::GetName(const std::string& id) const {
    return MemberOf(FindConfig(id), &CategoryConfigData::name);
}

int CategoryConfigModel::GetIndex(const std::string& id) const {
    // An unknown id gives 0, which can't be told from a category whose index is 0.
    return MemberOf(FindConfig(id), &CategoryConfigData::index);
}

std::vector<GameElementData> CategoryConfigModel::GetRestrictions(const std::string& id) const {
    return MemberOf(FindConfig(id), &CategoryConfigData::restrictions);
}

std::vector<AssetData> CategoryConfigModel::GetAssets(const std::string& id) const {
    return MemberOf(FindConfig(id), &CategoryConfigData::assets);
}

std::vector<CategoryConfigData> CategoryConfigModel::GetAllCategories() const {
    // SortedBy takes the rows by value, so _configs keeps its own order. Categories with equal
    // indexes stay in the order they have there.
    return SortedBy(_configs, &CategoryConfigData::index);
}

}  // namespace game
