#pragma once

#include "core/tasks/ICoroutineFactory.h"
#include "kernel/services/IAssetManager.h"
#include "kernel/services/NullServices.h"

namespace game {

class DataElement;

// Loads what came with the game: from the framework's folders, or from everywhere.
class EngineAssetManager : public NullService, public IAssetManager {
public:
    // It runs its routines on the given factory.
    explicit EngineAssetManager(Ref<ICoroutineFactory> owner) : m_owner(std::move(owner)) {}

    // From the framework's folders first, if cascading, then from everywhere; none, with a warning,
    // when there is nothing of that type.
    static ResourcePtr LoadLocally(const std::string& name, std::type_index type, bool isCascading);

    using IAssetManager::GetResource;
    ResourcePtr GetResource(const std::string& name, std::type_index type,
                            bool isCascading) override {
        return LoadLocally(name, type, isCascading);
    }
    using IAssetManager::LoadResource;
    // The resource is there at once. A task that nobody starts starts by itself a frame later.
    TaskPtrOf<ResourcePtr> LoadResource(const std::string& path, std::type_index type) override;
    // The handler is called inside the call; what is missing has its name without a resource.
    void LoadResources(const std::vector<std::string>& resourceNames,
                       Handler<const Loaded&> handler) override;
    // There are no bundles here, so nothing is left to be brought into memory.
    RoutineFactory GetBundleCacher(const std::vector<std::string>& bundleNames) override;
    RoutineFactory GetResourceCacher(const std::vector<std::string>& resourceNames) override;

    // There is no server to ask: the handler is given none at once.
    static Routine LoadValue(std::string url, Handler<const DataElement&> handler);

private:
    Ref<ICoroutineFactory> m_owner;
};

}  // namespace game
