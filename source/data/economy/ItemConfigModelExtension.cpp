/*
 * Reads dress-up details that the catalogue keeps as text inside an item's first property, and
 * builds FenuAssetData from them. The parsing sits in GetGeniricPropertyDataExtension; the
 * single-field getters reach it through Read, and the list queries through Naming, which filters
 * rows that the model returned. GetFenuAssetDataById joins extension fields with the row's own
 * index, category and assets, and the category queries build on it. Nothing is cached here, so
 * each field read goes through the parsing again, which adds up in loops over many items.
 */
#include "data/economy/ItemConfigModelExtension.h"

#include "core/document/JsonText.h"
#include "core/utilities/ICollectionExtensions.h"

namespace game {
namespace {

using Extension = GeniricPropertyDataExtension;

// Fetches one extension field, chosen by a member pointer, and gives the fallback when the item
// has no readable extension. The fallback is T's empty value unless the caller passes another.
template <class T>
T Read(const ItemConfigModel& model, const std::string& itemId, T Extension::*member,
       T missing = T()) {
    const auto extension = ItemConfigModelExtension::GetGeniricPropertyDataExtension(model, itemId);
    // The dereference binds tighter than the member access, so this picks the member of the
    // contained extension.
    return extension ? *extension.*member : missing;
}

// Those of the items whose extension names the value.
std::vector<ItemConfigData> Naming(const ItemConfigModel& model, std::vector<ItemConfigData> items,
                                   std::string Extension::*member, const EnumKey& value) {
    // An item without an extension reads as an empty string here, so it drops out unless the
    // wanted name is empty too.
    std::erase_if(items, [&](const ItemConfigData& item) {
        return Read(model, item.id, member) != value.name;
    });
    return items;
}

AssetCategoryType CategoryNamed(const std::string& name) {
    if (name == "Spa_Towel") return AssetCategoryType::Spa_Towel;  // the second name of its number
    return ParseEnum<AssetCategoryType>(name).value_or(AssetCategoryType::None);
}

}  // namespace

std::optional<Extension> ItemConfigModelExtension::GetGeniricPropertyDataExtension(
    const ItemConfigModel& _this, const std::string& itemId) {
    const std::vector<GenericPropertyData> properties = _this.GetProperties(itemId);
    if (properties.empty()) return std::nullopt;
    try {
        // The text is stored in the id of the first property; later properties are not looked at.
        return Extension(properties.front().id);
    } catch (const JsonTextError& error) {
        // One such item must not spoil a list of all.
        Console::Warning("The first property of the item " + itemId +
                         " holds no extension: " + error.what());
        return std::nullopt;
    }
}

std::string ItemConfigModelExtension::GetOwnerPerson(const ItemConfigModel& _this,
                                                     const std::string& itemId) {
    return Read(_this, itemId, &Extension::person);
}

int ItemConfigModelExtension::GetVersion(const ItemConfigModel& _this, const std::string& itemId) {
    // The fallback of -1 lets a missing extension be told from a stored version 0.
    return Read(_this, itemId, &Extension::version, -1);
}

std::string ItemConfigModelExtension::GetBasicType(const ItemConfigModel& _this,
                                                   const std::string& itemId) {
    return Read(_this, itemId, &Extension::basicType);
}

std::string ItemConfigModelExtension::GetAssetColorType(const ItemConfigModel& _this,
                                                        const std::string& itemId) {
    return Read(_this, itemId, &Extension::colorType);
}

bool ItemConfigModelExtension::GetLockDefault(const ItemConfigModel& _this,
                                              const std::string& itemId) {
    return Read(_this, itemId, &Extension::lockDefault) != 0;
}

std::vector<std::string> ItemConfigModelExtension::GetAssetDataTags(const ItemConfigModel& _this,
                                                                    const std::string& itemId) {
    // Starts with one empty tag and opens another at each underscore, so red_silk gives red and
    // silk, and a__b gives an empty tag in the middle. An empty text gives a list with one empty
    // tag, not an empty list.
    std::vector<std::string> tags(1);
    for (const char letter : Read(_this, itemId, &Extension::tag)) {
        if (letter == '_')
            tags.emplace_back();
        else
            tags.back() += letter;
    }
    return tags;
}

std::string ItemConfigModelExtension::GetAssetScene(const ItemConfigModel& _this,
                                                    const std::string& itemId) {
    return Read(_this, itemId, &Extension::scene);
}

std::vector<AssetData> ItemConfigModelExtension::GetAssetDatas(const ItemConfigModel& _this,
                                                               const std::string& itemId,
                                                               DressAssetType assetType) {
    std::vector<AssetData> assets = _this.GetAssets(itemId);
    // Assets are told apart by their id, which must equal the enumerator's name, such as Model.
    // Renaming an enumerator of DressAssetType would therefore stop it from matching the
    // catalogue's data.
    std::erase_if(assets, [&](const AssetData& one) { return one.id != EnumName(assetType); });
    return assets;
}

std::vector<std::string> ItemConfigModelExtension::GetAssetDataPaths(const ItemConfigModel& _this,
                                                                     const std::string& itemId,
                                                                     DressAssetType assetType) {
    return ICollectionExtensions::Select(GetAssetDatas(_this, itemId, assetType),
                                         [](const AssetData& asset) { return asset.value; });
}

std::vector<ItemConfigData> ItemConfigModelExtension::GetItemsByBasicType(
    const ItemConfigModel& _this, const EnumKey& basicType) {
    return Naming(_this, _this.GetAllItems(), &Extension::basicType, basicType);
}

std::vector<ItemConfigData> ItemConfigModelExtension::GetItemsByPerson(const ItemConfigModel& _this,
                                                                       const EnumKey& personType) {
    // Starts from GetAllConfigs, not from the sorted GetAllItems, which is why the result isn't in
    // the order of the indexes.
    return Naming(_this, _this.GetAllConfigs(), &Extension::person, personType);
}

std::vector<ItemConfigData> ItemConfigModelExtension::GetItemsByPersonAndBasicType(
    const ItemConfigModel& _this, const EnumKey& personType, const EnumKey& basicType) {
    return Naming(_this, GetItemsByPerson(_this, personType), &Extension::basicType, basicType);
}

std::vector<ItemConfigData> ItemConfigModelExtension::GetItemsByCategoryAndScene(
    const ItemConfigModel& _this, const EnumKey& category, const EnumKey& scene) {
    return Naming(_this, _this.GetItemsByCategory(category), &Extension::scene, scene);
}

Owned<FenuAssetData> ItemConfigModelExtension::GetFenuAssetDataById(const ItemConfigModel& _this,
                                                                    const std::string& pId) {
    // An id without a row still gives an object, with version -1 and no paths. The character name,
    // the effect flag and the lists of loaded models, materials and icons keep the defaults of the
    // class.
    auto data = MakeOwned<FenuAssetData>();
    data->targetAssetId = pId;
    data->targetVersion = GetVersion(_this, pId);
    data->targetIndex = _this.GetIndex(pId);
    data->targetCategoryType = CategoryNamed(_this.GetCategory(pId));
    data->targetColorType =
        ParseEnum<AssetColorType>(GetAssetColorType(_this, pId)).value_or(AssetColorType::Default);
    data->lockDefault = GetLockDefault(_this, pId);
    data->targetSMRPaths = GetAssetDataPaths(_this, pId, DressAssetType::Model);
    data->targetMatPaths = GetAssetDataPaths(_this, pId, DressAssetType::Material);
    data->targetIconPaths = GetAssetDataPaths(_this, pId, DressAssetType::Icon);
    return data;
}

std::vector<Owned<FenuAssetData>> ItemConfigModelExtension::GetFenuAssetDatasByCategory(
    const ItemConfigModel& _this, const EnumKey& category) {
    return ICollectionExtensions::Select(
        _this.GetItemsByCategory(category),
        [&](const ItemConfigData& item) { return GetFenuAssetDataById(_this, item.id); });
}

Owned<FenuAssetData> ItemConfigModelExtension::GetBasicAssetDataByCategory(
    const ItemConfigModel& _this, const EnumKey& category) {
    // The items come sorted by index, so the match is the category's basic item with the lowest
    // index. Data is built for that one alone.
    for (const ItemConfigData& item : GetItemsByBasicType(_this, AssetBasicType::Basic))
        if (item.category == category.name) return GetFenuAssetDataById(_this, item.id);
    return nullptr;
}

Owned<FenuAssetData> ItemConfigModelExtension::GetBasicAssetDataByCategoryAndIndex(
    const ItemConfigModel& _this, const EnumKey& category) {
    // Builds the data of the whole category and moves the match out of the temporary list. A row's
    // index is 1 by default, so just rows that state 0 can match.
    for (Owned<FenuAssetData>& data : GetFenuAssetDatasByCategory(_this, category))
        if (data->targetIndex == 0) return std::move(data);
    return nullptr;
}

}  // namespace game
