#pragma once

#include "kernel/services/IAssetManager.h"
#include "presentation/scenes/SceneExit.h"

namespace game {

// Loads named resources before the scene counts as started, and serves them.
class AssetPreloader : public SceneEntry, public IResourceLibrary {
public:
    void Describe(Fields& fields) override;
    void OnFirstFrame() override;

    using IResourceLibrary::GetResource;
    ResourcePtr GetResource(const std::string& name, std::type_index type,
                            bool isCascading) override;

    std::vector<std::string> resourceNames;

private:
    IAssetManager::Loaded m_resources;
};

}  // namespace game
