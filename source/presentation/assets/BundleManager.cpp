/*
 * Gets bundles by name and version from three places in turn: the list in memory, the store on
 * disk and the server. DownloadAndCache walks this path and ends by giving its handler the bundle
 * or null. The GetBundle that takes a handler starts it as a routine, while the other one looks
 * only in memory. What comes from the store or the server goes through Hold, which keeps one entry
 * per name and calls CollectGarbage before it adds another. OnCreate has to run before the first
 * download, as it makes the store.
 */
#include "presentation/assets/BundleManager.h"

#include <fmt/format.h>

#include <algorithm>

#include "core/logging/CoreLogger.h"
#include "engine/device/Application.h"
#include "engine/device/Http.h"
#include "engine/object/Fields.h"
#include "engine/routine/Clock.h"

namespace game {
namespace {

constexpr const char* LogModule = "BundleManager";

}  // namespace

double BundleManager::LoadedBundle::Age() const {
    return Clock::Time() - initialRequest;
}

// An entry of age 0 counts as asked for infinitely often. This avoids a division by zero and keeps
// a bundle that has just come from being the first to go. Otherwise 6 requests in 30 seconds give
// 0.2.
double BundleManager::LoadedBundle::RequestFrequency() const {
    return Age() > 0 ? numRequests / Age() : std::numeric_limits<double>::infinity();
}

void BundleManager::Describe(Fields& fields) {
    TaskFactory::Describe(fields);
    fields("memoryCachedBundles", memoryCachedBundles);
    fields("bundleServerAddress", bundleServerAddress);
    fields("maintainBundleCache", maintainBundleCache);
    fields("bundleTimeout", bundleTimeout);
}

void BundleManager::OnCreate() {
    TaskFactory::OnCreate();
    m_store = std::make_unique<BundleStore>(Application::Facts().cacheFolder / "Bundles");
}

std::string BundleManager::GetBundleUrl(const std::string& bundleName) const {
    std::string path;
    // Slashes stay, to keep the folders in the address; the other characters are escaped one by
    // one.
    for (const char c : bundleName) path += c == '/' ? "/" : Http::Escape({&c, 1});
    return fmt::format("http://{0}/{1}.engine3d", bundleServerAddress.ToString(), path);
}

// Without an error text the status of the answer has to tell what went wrong.
std::string BundleManager::ErrorOf(const HttpCall& request) {
    return request.Error().empty() ? fmt::format("the server answered {}", request.Status())
                                   : request.Error();
}

// The pointer leads into m_bundles, so it is good only until an entry is added or erased.
BundleManager::LoadedBundle* BundleManager::Find(const std::string& bundleName) {
    const auto found =
        std::find_if(m_bundles.begin(), m_bundles.end(),
                     [&](const LoadedBundle& held) { return held.name == bundleName; });
    return found == m_bundles.end() ? nullptr : &*found;
}

// A hit counts as a request, which makes CollectGarbage less likely to pick this bundle. Another
// version is a miss and leaves the entry as it is.
BundlePtr BundleManager::GetBundle(const std::string& bundleName, int version) {
    LoadedBundle* held = Find(bundleName);
    if (!held || held->version != version) return nullptr;
    held->lastRequest = Clock::Time();
    ++held->numRequests;
    return held->bundle;
}

RoutineHandle BundleManager::GetBundle(const std::string& bundleName, Handler<BundlePtr> handler,
                                       int version) {
    return StartRoutine(DownloadAndCache(bundleName, std::move(handler), version));
}

// The name comes by value because the routine can go on after the caller's string is gone.
Routine BundleManager::DownloadAndCache(std::string bundleName, Handler<BundlePtr> handler,
                                        int version) {
    if (const BundlePtr held = GetBundle(bundleName, version)) {
        handler(held);
        co_return;
    }
    // Has to come before the search in the store, which could otherwise find a copy that should
    // have gone.
    if (!maintainBundleCache) m_store->Clear();
    const std::string url = GetBundleUrl(bundleName);
    CoreLogger::LogInfo(LogModule, fmt::format("for bundle {0}, full url is {1}", bundleName, url));
    BundlePtr bundle = m_store->Find(url, version);
    // Holds for a download that went well but whose bytes couldn't be unpacked; a failed request
    // replaces it.
    std::string error = "it is no bundle";
    if (!bundle) {
        HttpRequest request;
        request.url = url;
        request.timeout = bundleTimeout;
        const std::shared_ptr<HttpCall> download = Http::Send(std::move(request));
        while (!download->IsDone()) co_yield download;
        if (download->IsOk())
            bundle = m_store->Add(url, version, download->Body());
        else
            error = ErrorOf(*download);
    }
    if (bundle) {
        CoreLogger::LogDebug(
            LogModule, fmt::format("successfully retrieved bundle {0} from {1}", bundleName, url));
        Hold(bundleName, bundle, version);
    } else {
        CoreLogger::LogWarning(GetName(),
                               fmt::format("unable to retrieve bundle {0}:{1}", url, error));
    }
    handler(bundle);
}

// Looks for the name again, because another routine may have added it while this one waited for
// its download. A replaced entry keeps its place, times and request count. Whoever still uses the
// old bundle keeps it alive through their own pointer.
void BundleManager::Hold(const std::string& bundleName, BundlePtr bundle, int version) {
    if (LoadedBundle* held = Find(bundleName)) {
        if (held->version != version)
            CoreLogger::LogDebug(
                LogModule, fmt::format("New version ({0}) of bundle {1} retrieved - unloading old "
                                       "version ({2}) and caching new one",
                                       version, bundleName, held->version));
        held->bundle = std::move(bundle);
        held->version = version;
        return;
    }
    CollectGarbage();
    CoreLogger::LogDebug(LogModule,
                         fmt::format("caching version {0} of bundle {1}", version, bundleName));
    m_bundles.push_back({bundleName, std::move(bundle), version, Clock::Time(), Clock::Time()});
}

void BundleManager::CollectGarbage() {
    // Taking at least 0 makes a negative setting act like 0, and it means that min_element below
    // gets a list with something in it. With a setting of 3 and 4 bundles held, one goes.
    if (static_cast<int>(m_bundles.size()) <= std::max(memoryCachedBundles, 0)) return;
    const auto rarest = std::min_element(m_bundles.begin(), m_bundles.end(),
                                         [](const LoadedBundle& a, const LoadedBundle& b) {
                                             return a.RequestFrequency() < b.RequestFrequency();
                                         });
    // If even the rarest has no age yet, the others have none either, and nothing is let go.
    if (rarest->Age() <= 0) return;
    CoreLogger::LogDebug(LogModule, fmt::format("letting go of bundle {0}, last requested {1:.0f} "
                                                "seconds ago",
                                                rarest->name, Clock::Time() - rarest->lastRequest));
    m_bundles.erase(rarest);
}

}  // namespace game
