#pragma once

#include <memory>
#include <string>

#include "core/Namespace.h"
#include "engine/object/Fields.h"
#include "engine/object/Template.h"

namespace game {

// A setting that names a template, or the path to load it from.
struct PrefabData {
    std::shared_ptr<Template> itemPrefab;
    std::string itemPrefabPath;

    void Describe(Fields& fields) {
        fields("itemPrefab", itemPrefab);
        fields("itemPrefabPath", itemPrefabPath);
    }
};

}  // namespace game
