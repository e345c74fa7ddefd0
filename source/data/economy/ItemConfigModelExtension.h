#pragma once

#include <optional>
#include <string>
#include <vector>

#include "data/economy/FenuAssetData.h"
#include "data/economy/ItemConfigModel.h"
#include "data/models/GeniricPropertyDataExtension.h"

namespace game {

// The ids of a dress-up item's assets.
enum class DressAssetType { Icon = 0, Model = 1, Material = 2 };
enum class AssetBasicType { Basic = 0, Normal = 1 };

// Reads the dress-up part of the catalogue: what items carry in the extension text of their first
// property. An item without one reads as if its extension were empty, with version -1.
class ItemConfigModelExtension {
public:
    // None when the item has no property, or one that holds no such text.
    static std::optional<GeniricPropertyDataExtension> GetGeniricPropertyDataExtension(
        const ItemConfigModel& _this, const std::string& itemId);
    static std::string GetOwnerPerson(const ItemConfigModel& _this, const std::string& itemId);
    static int GetVersion(const ItemConfigModel& _this, const std::string& itemId);
    static std::string GetBasicType(const ItemConfigModel& _this, const std::string& itemId);
    static std::string GetAssetColorType(const ItemConfigModel& _this, const std::string& itemId);
    static bool GetLockDefault(const ItemConfigModel& _this, const std::string& itemId);
    static std::vector<std::string> GetAssetDataTags(const ItemConfigModel& _this,
                                                     const std::string& itemId);
    static std::string GetAssetScene(const ItemConfigModel& _this, const std::string& itemId);

    static std::vector<AssetData> GetAssetDatas(const ItemConfigModel& _this,
                                                const std::string& itemId,
                                                DressAssetType assetType);
    static std::vector<std::string> GetAssetDataPaths(const ItemConfigModel& _this,
                                                      const std::string& itemId,
                                                      DressAssetType assetType);

    static std::vector<ItemConfigData> GetItemsByBasicType(const ItemConfigModel& _this,
                                                           const EnumKey& basicType);
    // These two in the order of the table.
    static std::vector<ItemConfigData> GetItemsByPerson(const ItemConfigModel& _this,
                                                        const EnumKey& personType);
    static std::vector<ItemConfigData> GetItemsByPersonAndBasicType(const ItemConfigModel& _this,
                                                                    const EnumKey& personType,
                                                                    const EnumKey& basicType);
    static std::vector<ItemConfigData> GetItemsByCategoryAndScene(const ItemConfigModel& _this,
                                                                  const EnumKey& category,
                                                                  const EnumKey& scene);

    // A category or colour that there is not reads as none and the default.
    static Owned<FenuAssetData> GetFenuAssetDataById(const ItemConfigModel& _this,
                                                     const std::string& pId);
    static std::vector<Owned<FenuAssetData>> GetFenuAssetDatasByCategory(
        const ItemConfigModel& _this, const EnumKey& category);
    // The category's first item of the basic type; the one with index 0. None without one.
    static Owned<FenuAssetData> GetBasicAssetDataByCategory(const ItemConfigModel& _this,
                                                            const EnumKey& category);
    static Owned<FenuAssetData> GetBasicAssetDataByCategoryAndIndex(const ItemConfigModel& _this,
                                                                    const EnumKey& category);
};

}  // namespace game
