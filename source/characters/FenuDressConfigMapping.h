#pragma once

#include <string>
#include <vector>

#include "data/economy/AssetCategoryType.h"
#include "engine/object/Component.h"

namespace game {

// What may be worn in which scene, from a JSON text: FromJson(text, mapping).
class FenuDressConfigMapping {
public:
    struct DressProperties {
        std::string scene;
        int index = 0;
        std::string tags;

        void Describe(Fields& fields) {
            fields("scene", scene);
            fields("index", index);
            fields("tags", tags);
        }
    };
    // How many pieces an outfit has that is drawn by chance.
    struct RandomDressProperties {
        std::string scene;
        int count = 0;

        void Describe(Fields& fields) {
            fields("scene", scene);
            fields("count", count);
        }
    };

    void Describe(Fields& fields) {
        fields("dresses", dresses);
        fields("dressTags", dressTags);
        fields("randomDresses", randomDresses);
        fields("dressDiscolorNumber", dressDiscolorNumber);
        fields("category", category);
        fields("dressScene", dressScene);
    }

    std::vector<DressProperties> dresses;
    std::string dressTags;
    std::vector<RandomDressProperties> randomDresses;
    int dressDiscolorNumber = 0;  // colours of each piece
    AssetCategoryType category = AssetCategoryType::None;
    std::string dressScene;
};

// Marks the object of a level that the settings of its assets belong to.
class FenuAssetsConfigScript : public Component {};

}  // namespace game
