/*
 * Learns from a server's catalogue which bundle holds a resource, and loads it from there or else
 * from the application itself. The task from GetInitializer fills m_catalog, and the lookups go
 * through Find, which gives empty names until then. GetResource answers at once from bundles in
 * memory, while LoadResource gives a task that waits for the catalogue and has the bundle
 * downloaded if needed. LoadResources starts one such task per name, and the cachers bring in
 * bundles ahead of time. Bundles are requested here as version 0.
 */
#include "presentation/assets/AssetManager.h"

#include <fmt/format.h>

#include <algorithm>

#include "core/document/DataElement.h"
#include "core/logging/ModuleLog.h"
#include "core/tasks/EnumerableAction.h"
#include "engine/device/Http.h"
#include "engine/object/Fields.h"
#include "engine/routine/Clock.h"
#include "presentation/assets/EngineAssetManager.h"

namespace game {
namespace {

const ModuleLog Log(LoggerModules::AssetManager);

// Turns unreadable text into a null element, so that ReadCatalog can treat it like any JSON that
// isn't an array.
DataElement ParseOrNone(const std::string& json) {
    try {
        return DataElement::Parse(json);
    } catch (const DataError&) {
        return DataElement::Null();
    }
}

}  // namespace

// Loads one resource from its bundle, else from the application itself.
class AssetManager::LoadFromBundleTask : public CoroutineTaskOf<ResourcePtr> {
public:
    LoadFromBundleTask(AssetManager& manager, std::string path, std::type_index type)
        : m_manager(&manager), m_path(std::move(path)), m_type(type) {
        // The action lives within the task.
        Init(&manager, EnumerableAction::Create([this] { return Load(); },
                                                EnumerableAction::UnknownIterations,
                                                "LoadFromBundle:" + m_path));
    }
    // The number of steps isn't known beforehand, so progress jumps from 0 to 1 when the task is
    // done.
    float Progress() const override { return TaskStateExtensions::IsDone(State()) ? 1.0f : 0.0f; }

private:
    // Tries the bundle first and falls through to the local copy however that fails: no catalogue
    // entry, no bundle, or no such asset in it. m_result stays null until an attempt succeeds, and
    // the later steps go by that.
    Routine Load() {
        while (!m_manager->CatalogReady()) co_yield NextFrame;
        const std::string bundleName = m_manager->GetBundleName(m_path);
        // The download is a routine of its own, and its handler writes here. Sharing the slot
        // keeps it valid for the handler even if this routine is gone by then.
        const auto bundle = std::make_shared<BundlePtr>();
        if (bundleName.empty()) {
            Log.Warning("unable to find asset bundle for asset {0}", m_path);
        } else {
            const RoutineHandle download = m_manager->GetBundle(
                bundleName, [bundle](BundlePtr received) { *bundle = std::move(received); }, 0);
            while (download.IsRunning()) co_yield Ended(download);
            if (!*bundle)
                Log.Warning("unable to load bundle {0} for asset {1} - will try to load locally",
                            bundleName, m_path);
        }
        if (*bundle) {
            const std::string assetName = m_manager->GetAssetName(m_path);
            Log.Info("requesting load of asset {0} from bundle {1} - waiting...", assetName,
                     bundleName);
            co_yield NextFrame;
            m_result = (*bundle)->LoadAsset(assetName, m_type);
            if (m_result)
                Log.Info("finished loading asset {0}", m_path);
            else
                Log.Warning(
                    "failed to retrieve asset {0} from bundle {1} - will try to load locally",
                    m_path, bundleName);
        }
        if (!m_result) {
            co_yield NextFrame;
            m_result = EngineAssetManager::LoadLocally(m_path, m_type, false);
        }
        // When neither place had the resource, no result is announced.
        if (m_result) InvokeResultSet();
    }

    Ref<AssetManager> m_manager;
    std::string m_path;
    std::type_index m_type;
};

void AssetManager::Describe(Fields& fields) {
    BundleManager::Describe(fields);
    fields("assetServerAddress", assetServerAddress);
    fields("catalogTimeout", catalogTimeout);
}

TaskPtr AssetManager::GetInitializer(IServiceResolver& resolver) {
    const Ref<AssetManager> self = this;
    return resolver.TaskFactory()->FromEnumerableAction([self] { return self->FetchCatalog(); });
}

// Has to reach ReadCatalog after success and failure alike, because loader tasks wait until
// CatalogReady is true. The timeout of the request limits that wait.
Routine AssetManager::FetchCatalog() {
    HttpRequest request;
    request.url = fmt::format("http://{0}/api/assetcatalogs", assetServerAddress.ToString());
    request.timeout = catalogTimeout;
    Log.Info("url {0} requested", request.url);
    const std::shared_ptr<HttpCall> call = Http::Send(std::move(request));
    while (!call->IsDone()) {
        co_yield call;
        Http::Poll();  // the kernel may start all at once, without frames
    }
    if (!call->IsOk()) Log.Warning("failed to retrieve url - {0}", ErrorOf(*call));
    ReadCatalog(call->IsOk() ? call->Body() : "");
}

// The empty catalogue is set before anything is parsed, so the early returns leave CatalogReady
// true as well. Only the first element of the array is read. There, a bundle with path "ui/popups"
// that has an asset with path "Popups/settings" and name "settings" gives the key
// "Popups/settings" with the entry {"settings", "ui/popups"}. If an asset path occurs twice, the
// later entry replaces the earlier one.
void AssetManager::ReadCatalog(const std::string& json) {
    m_catalog.emplace();
    const DataElement document = ParseOrNone(json);
    if (document.GetDataType() != DataType::Array) {
        Log.Warning("response is not a json array - no catalog will be available");
        return;
    }
    Log.Info("received catalog: {0}", document.ToString());
    if (document.Count() == 0) return;
    for (const DataElement& bundle : document[0]["assetbundle_set"].GetItems())
        for (const DataElement& asset : bundle["asset_set"].GetItems())
            (*m_catalog)[asset["path"].ToString()] = {asset["name"].ToString(),
                                                      bundle["path"].ToString()};
}

// A catalogue that hasn't come yet and a path that isn't in it look the same to callers: both give
// empty strings.
AssetManager::Entry AssetManager::Find(const std::string& assetPath) const {
    if (!m_catalog) return {};
    const auto found = m_catalog->find(assetPath);
    return found == m_catalog->end() ? Entry() : found->second;
}

// Searches the bundles in memory but not those stored on disk, and starts no download. Before the
// catalogue is there, this amounts to a local load.
ResourcePtr AssetManager::GetResource(const std::string& path, std::type_index type,
                                      bool isCascading) {
    const double start = Clock::RealTime();
    const std::string bundleName = GetBundleName(path);
    const BundlePtr bundle = bundleName.empty() ? nullptr : GetBundle(bundleName, 0);
    ResourcePtr found = bundle ? bundle->LoadAsset(GetAssetName(path), type) : nullptr;
    if (found) {
        Log.Debug("resource {0} requested immediately, loaded from bundle {1} in {2} seconds", path,
                  bundleName, Clock::RealTime() - start);
        return found;
    }
    // Reached when the path is in no bundle, when its bundle isn't in memory, and when the bundle
    // lacks the asset in the wanted type.
    found = EngineAssetManager::LoadLocally(path, type, isCascading);
    Log.Debug("unable to obtain bundle {0} from cache; loading {1} locally in {2} seconds",
              bundleName, path, Clock::RealTime() - start);
    return found;
}

TaskPtrOf<ResourcePtr> AssetManager::LoadResource(const std::string& path, std::type_index type) {
    Log.Debug("resource {0} requested - adding a loader task from bundle", path);
    return std::make_shared<LoadFromBundleTask>(*this, path, type);
}

// The handler is called once, after the last task has ended, and finds null under each name whose
// task failed. The empty list is answered up front, since no task would ever count it down.
// Duplicates count in missing: for {"a", "a"} it starts at 2, two tasks run, and loaded ends up
// with one key.
void AssetManager::LoadResources(const std::vector<std::string>& resourceNames,
                                 Handler<const Loaded&> handler) {
    if (resourceNames.empty()) return handler({});
    struct Collection {
        Loaded loaded;
        std::size_t missing;
        Handler<const Loaded&> handler;
    };
    const auto collection =
        std::make_shared<Collection>(Collection{{}, resourceNames.size(), std::move(handler)});
    for (const std::string& name : resourceNames) {
        const TaskPtrOf<ResourcePtr> task = LoadResource(name, typeid(Resource));
        // The ending handler is given to the task itself, so a strong pointer in it could keep the
        // task alive through its own handler.
        const std::weak_ptr<ITaskOf<ResourcePtr>> loader = task;
        task->Start(
            [=](TaskEnding ending) {
                collection->loaded[name] =
                    TaskEndingExtensions::IsOk(ending) ? loader.lock()->Result() : nullptr;
                if (--collection->missing == 0) collection->handler(collection->loaded);
            },
            -1);
    }
}

RoutineFactory AssetManager::GetBundleCacher(const std::vector<std::string>& bundleNames) {
    const Ref<AssetManager> self = this;
    std::vector<RoutineFactory> steps;
    // GetResourceCacher passes on an empty name for resources that are in no bundle; there is
    // nothing to download for it.
    for (const std::string& name : bundleNames)
        if (!name.empty())
            steps.push_back([self, name] { return self->DownloadAndCache(name, nullptr, 0); });
    return EnumerableAction::Serialize(std::move(steps));
}

// Bundles are looked up now and not when the factory runs, so the catalogue has to be there before
// this call. Each bundle is taken once, in the order of first mention: with a and c in bundle X
// and b in bundle Y, the list {a, b, c} gives X, then Y.
RoutineFactory AssetManager::GetResourceCacher(const std::vector<std::string>& resourceNames) {
    std::vector<std::string> bundleNames;
    for (const std::string& name : resourceNames) {
        const std::string bundle = GetBundleName(name);
        if (std::find(bundleNames.begin(), bundleNames.end(), bundle) == bundleNames.end())
            bundleNames.push_back(bundle);
    }
    return GetBundleCacher(bundleNames);
}

}  // namespace game
