/*
 * Hands out resources at once behind an interface made for waiting. Single and batch requests both
 * end in LoadLocally, by way of GetResource, and pass false for cascading, so they skip the
 * framework's own lookup. LoadResource wraps the finished result in a task, while LoadResources
 * calls its handler before it returns.
 */
#include "presentation/assets/EngineAssetManager.h"

#include "core/document/DataElement.h"
#include "core/logging/CoreLogger.h"
#include "core/tasks/EnumerableAction.h"
#include "engine/resource/Resources.h"
#include "kernel/boot/GameApplication.h"
#include "presentation/assets/ResourceLoader.h"

namespace game {

ResourcePtr EngineAssetManager::LoadLocally(const std::string& name, std::type_index type,
                                            bool isCascading) {
    // The base type stands for no particular wish, so the untyped lookups are used.
    const bool isAny = type == typeid(Resource);
    ResourcePtr found;
    if (isCascading)
        found = isAny ? GameApplication::LoadFrameworkResource(name)
                      : GameApplication::LoadFrameworkResource(name, type);
    if (!found) found = isAny ? Resources::LoadAny(name) : Resources::Load(name, type);
    if (!found)
        CoreLogger::LogWarning("EngineResourceManager",
                               "resource " + name + " not found in framework paths!");
    return found;
}

TaskPtrOf<ResourcePtr> EngineAssetManager::LoadResource(const std::string& path,
                                                        std::type_index type) {
    const auto loader = std::make_shared<ResourceLoader>(path, GetResource(path, type, false));
    // The lambda's copy of the pointer keeps the loader alive until the coroutine has it, even if
    // the caller drops the returned task.
    const RoutineFactory starter = [loader] { return ResourceLoader::StartLater(loader); };
    m_owner->StartCoroutine(starter);
    return loader;
}

void EngineAssetManager::LoadResources(const std::vector<std::string>& resourceNames,
                                       Handler<const Loaded&> handler) {
    Loaded loaded;
    // A name listed twice is looked up twice but fills one entry.
    for (const std::string& name : resourceNames)
        loaded[name] = GetResource(name, typeid(Resource), false);
    handler(loaded);
}

RoutineFactory EngineAssetManager::GetBundleCacher(const std::vector<std::string>&) {
    return [] { return EnumerableAction::NullAction(); };
}

RoutineFactory EngineAssetManager::GetResourceCacher(const std::vector<std::string>&) {
    return [] { return EnumerableAction::NullAction(); };
}

Routine EngineAssetManager::LoadValue(std::string, Handler<const DataElement&> handler) {
    handler(DataElement::Null());
    co_return;
}

}  // namespace game
