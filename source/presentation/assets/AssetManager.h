#pragma once

#include <map>
#include <optional>

#include "presentation/assets/BundleManager.h"

namespace game {

// Takes resources from an asset server. Its catalogue, asked for once at the start, says which
// bundle holds which of them. Whatever can't be had from there comes from the application itself.
class AssetManager : public BundleManager, public IAssetManager {
public:
    void Describe(Fields& fields) override;
    // Fetches the catalogue.
    TaskPtr GetInitializer(IServiceResolver& resolver) override;
    // True once the server has answered, or failed to.
    bool CatalogReady() const { return m_catalog.has_value(); }
    // Empty for what is in no bundle.
    std::string GetBundleName(const std::string& assetPath) const { return Find(assetPath).bundle; }
    std::string GetAssetName(const std::string& assetPath) const { return Find(assetPath).name; }

    using IAssetManager::GetResource;
    // From a bundle only if that is at hand.
    ResourcePtr GetResource(const std::string& path, std::type_index type,
                            bool isCascading) override;
    using IAssetManager::LoadResource;
    // A task that the caller starts; it downloads the bundle if need be.
    TaskPtrOf<ResourcePtr> LoadResource(const std::string& path, std::type_index type) override;
    void LoadResources(const std::vector<std::string>& resourceNames,
                       Handler<const Loaded&> handler) override;
    RoutineFactory GetBundleCacher(const std::vector<std::string>& bundleNames) override;
    RoutineFactory GetResourceCacher(const std::vector<std::string>& resourceNames) override;

    ServerAddress assetServerAddress{"127.0.0.1", 8000};
    // Seconds that the catalogue may take, and with it the start of the game.
    float catalogTimeout = 5;

private:
    class LoadFromBundleTask;
    struct Entry {
        std::string name;
        std::string bundle;
    };
    // By the path that callers ask for.
    using AssetCatalog = std::map<std::string, Entry>;

    Entry Find(const std::string& assetPath) const;
    Routine FetchCatalog();
    void ReadCatalog(const std::string& json);

    std::optional<AssetCatalog> m_catalog;
};

}  // namespace game
