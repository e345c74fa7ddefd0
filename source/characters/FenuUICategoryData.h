#pragma once

#include <string>
#include <vector>

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

#include "data/economy/AssetCategoryType.h"
#include "engine/object/Object.h"
#include "game/ids/GameSceneID.h"

namespace game {

// How a scene shows one category of the catalogue: its list, and where camera and character stand.
class FenuUICategoryData : public Object {
public:
    GameSceneID targetSceneId = GameSceneID::None;
    std::string categoryName, categoryTemplateName, itemTemplateName;
    std::vector<AssetCategoryType> assetCategoryTypes;
    glm::vec2 itemGrideCellVec{0};
    glm::vec2 itemGrideSpace{0, 20};
    glm::vec3 cameraPos{0}, characterPos{0};
    bool canChangeColor = false;
};

}  // namespace game
