/*
 * Holds up the scene's start until a list of resources is loaded. OnFirstFrame requests them, and
 * the handler stores the result and sets done; until then GetResource finds nothing.
 */
#include "presentation/scenes/AssetPreloader.h"

#include "engine/resource/Resources.h"
#include "kernel/boot/GameApplication.h"

namespace game {

void AssetPreloader::Describe(Fields& fields) {
    SceneEntry::Describe(fields);
    fields("resourceNames", resourceNames);
}

void AssetPreloader::OnFirstFrame() {
    GameApplication::Instance()->AssetManager()->LoadResources(
        resourceNames,
        Handler<const IAssetManager::Loaded&>(this, [this](const IAssetManager::Loaded& loaded) {
            m_resources = loaded;
            done = true;
        }));
}

ResourcePtr AssetPreloader::GetResource(const std::string& name, std::type_index type, bool) {
    const auto found = m_resources.find(name);
    if (found == m_resources.end() || !found->second) return nullptr;
    const Resource& resource = *found->second;
    // The type must match exactly: asking by a base class of the stored resource gives null.
    return type == typeid(resource) ? found->second : nullptr;
}

}  // namespace game
