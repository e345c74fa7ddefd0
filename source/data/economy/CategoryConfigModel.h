#pragma once

#include <string>
#include <vector>

#include "data/economy/GameElementData.h"
#include "data/models/AssetData.h"
#include "data/models/ConfigModel.h"
#include "data/models/GenericPropertyData.h"

namespace game {

// A category of the catalogue's items.
struct CategoryConfigData : IConfigData {
    std::string id;
    std::string name;
    std::vector<GameElementData> restrictions;
    std::vector<AssetData> assets;
    std::vector<GenericPropertyData> properties;
    int index = 0;

    void Describe(Fields& fields) override;
    std::string GetTableName() const override { return "category_config"; }
    std::string GetId() const override { return id; }
    std::string ToLogString() const override;
};

// The categories. What is asked of an id that no category has is empty.
class CategoryConfigModel : public ConfigModel<CategoryConfigData> {
public:
    std::string GetName(const std::string& id) const;
    int GetIndex(const std::string& id) const;
    std::vector<GameElementData> GetRestrictions(const std::string& id) const;
    std::vector<AssetData> GetAssets(const std::string& id) const;
    // In the order of their indexes.
    std::vector<CategoryConfigData> GetAllCategories() const;
};

}  // namespace game
