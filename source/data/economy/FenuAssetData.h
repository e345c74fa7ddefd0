#pragma once

#include <memory>
#include <string>
#include <vector>

#include "data/economy/AssetCategoryType.h"
#include "engine/render/SkinnedMeshRenderer.h"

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
    // Ends the models and materials that were loaded for it; their paths stay.
    void CleanModelsAsset();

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
    // What was loaded from them, by whoever needed it.
    std::vector<Ref<SceneObject>> targetGameObjs;
    std::vector<Ref<SkinnedMeshRenderer>> targetSMRs;
    std::vector<std::shared_ptr<Material>> targetMats;
    std::vector<std::shared_ptr<Texture>> targetIcons;
};

}  // namespace game
