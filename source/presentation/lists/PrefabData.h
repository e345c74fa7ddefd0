#pragma once

#include <memory>
#include <string>

#include "engine/object/Fields.h"
#include "engine/object/Template.h"
#include "kernel/services/IAssetManager.h"

namespace game {

// A template for the items of a list: given itself, or by its path.
struct PrefabData {
    std::shared_ptr<Template> itemPrefab;
    std::string itemPrefabPath;

    void Describe(Fields& fields);
    // From the path, unless it is there already. A missing one is reported.
    void Load(IAssetManager& assetManager);
};

}  // namespace game
