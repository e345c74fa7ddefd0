#pragma once

#include <string>
#include <vector>

#include "data/economy/AssetCategoryType.h"
#include "engine/object/Object.h"

namespace game {

enum class AssetColorType {
    Default = 0,
    Color_Red = 1,
    Color_Blue = 2,
    Color_Green = 3,
    Color_Yellow = 4,
    Color_Purple = 5,
};

// What characters are told of one dress-up asset of the catalogue.
class FenuAssetData : public Object {
public:
    std::string targetAssetId;
    AssetCategoryType targetCategoryType = AssetCategoryType::None;
    int targetVersion = 0;
    int targetIndex = 0;
    AssetColorType targetColorType = AssetColorType::Default;
    bool lockDefault = false;
    bool showEffect = true;
    std::string targetCharacterName;

    // Resource paths.
    std::vector<std::string> targetSMRPaths;  // of models
    std::vector<std::string> targetMatPaths;
    std::vector<std::string> targetIconPaths;
};

}  // namespace game
