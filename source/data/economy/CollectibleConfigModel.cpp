/*
 * Maps a collectible's fields to their keys and looks single collectibles up by id. The getters
 * share one path, FindConfig and then MemberOf, which returns a copy of the member or an empty
 * value when there is no row.
 */
#include "data/economy/CollectibleConfigModel.h"

#include "core/utilities/ICollectionExtensions.h"
#include "data/economy/ConfigRows.h"

namespace game {

void CollectibleConfigData::Describe(Fields& fields) {
    fields("id", id);
    fields("name", name);
    fields("assets", assets);
    fields("properties", properties);
}

std::string CollectibleConfigData::ToLogString() const {
    return fmt::format("CollectibleConfigData: Id:{}, Name: {}, Assets: {}, Properties:{}", id,
                       name, ICollectionExtensions::ArrayString(assets),
                       ICollectionExtensions::ArrayString(properties));
}

std::string CollectibleConfigModel::GetName(const std::string& id) const {
    return MemberOf(FindConfig(id), &CollectibleConfigData::name);
}

std::vector<AssetData> CollectibleConfigModel::GetAssets(const std::string& id) const {
    return MemberOf(FindConfig(id), &CollectibleConfigData::assets);
}

std::vector<GenericPropertyData> CollectibleConfigModel::GetProperies(const std::string& id) const {
    return MemberOf(FindConfig(id), &CollectibleConfigData::properties);
}

std::vector<CollectibleConfigData> CollectibleConfigModel::GetAllCollectible() const {
    // Ids are compared as text, so "10" comes before "9". The sort works on a copy and leaves
    // _configs as it is.
    return SortedBy(_configs, &CollectibleConfigData::id);
}

}  // namespace game
