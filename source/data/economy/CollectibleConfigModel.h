#pragma once

#include <string>
#include <vector>

#include "data/models/AssetData.h"
#include "data/models/ConfigModel.h"
#include "data/models/GenericPropertyData.h"

namespace game {

// Something that players collect.
struct CollectibleConfigData : IConfigData {
    std::string id;
    std::string name;
    std::vector<AssetData> assets;
    std::vector<GenericPropertyData> properties;

    void Describe(Fields& fields) override;
    std::string GetTableName() const override { return "collectible_config"; }
    std::string GetId() const override { return id; }
    std::string ToLogString() const override;
};

// The collectibles. What is asked of an id that none has is empty.
class CollectibleConfigModel : public ConfigModel<CollectibleConfigData> {
public:
    std::string GetName(const std::string& id) const;
    std::vector<AssetData> GetAssets(const std::string& id) const;
    std::vector<GenericPropertyData> GetProperies(const std::string& id) const;
    // In the order of their ids.
    std::vector<CollectibleConfigData> GetAllCollectible() const;
};

}  // namespace game
