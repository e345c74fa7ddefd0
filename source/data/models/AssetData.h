#pragma once

#include <string>

#include "core/Namespace.h"
#include "engine/object/Fields.h"

namespace game {

// What an asset's value is: the address of a picture, the name of a template, a text, or the name
// of a picture in the game server's storage.
enum class AssetType { Image = 0, Prefab = 1, String = 2, ServerImage = 3 };

// An asset that a row or document refers to.
struct AssetData {
    std::string id;
    AssetType assetType = AssetType::Image;
    std::string value;

    void Describe(Fields& fields);
    std::string ToString() const;
};

}  // namespace game
