/*
 * Fetches a template by its path when none is set yet, so repeated loads cost nothing once one has
 * succeeded.
 */
#include "presentation/lists/PrefabData.h"

#include "core/logging/CoreLogger.h"

namespace game {

void PrefabData::Describe(Fields& fields) {
    fields("itemPrefab", itemPrefab);
    fields("itemPrefabPath", itemPrefabPath);
}

void PrefabData::Load(IAssetManager& assetManager) {
    // Having neither template nor path is no error here; the list reports it when it has to make
    // an item.
    if (itemPrefab || itemPrefabPath.empty()) return;
    itemPrefab = assetManager.GetResource<Template>(itemPrefabPath);
    if (!itemPrefab)
        CoreLogger::LogError("GenericViewList", "LoadPrefab cannot find prefab " + itemPrefabPath);
}

}  // namespace game
