#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/tasks/TaskFactory.h"
#include "kernel/services/ServerLoggerProvider.h"
#include "presentation/assets/BundleStore.h"

namespace engine {
class HttpCall;
}

namespace game {

// Brings bundles from a server by name and version, unless the device has stored them already, and
// keeps a few of them at hand. Of too many, the one that is asked for least often goes.
class BundleManager : public TaskFactory {
public:
    void Describe(Fields& fields) override;
    void OnCreate() override;

    std::string GetBundleUrl(const std::string& bundleName) const;
    // What is at hand in exactly that version, at once.
    BundlePtr GetBundle(const std::string& bundleName, int version);
    // The handler is given the bundle, or none when it can't be had. Others can wait for the
    // routine.
    RoutineHandle GetBundle(const std::string& bundleName, Handler<BundlePtr> handler, int version);
    Routine DownloadAndCache(std::string bundleName, Handler<BundlePtr> handler, int version);
    // Lets go of one bundle, if there are more than the setting allows.
    void CollectGarbage();

    int memoryCachedBundles = 3;
    ServerAddress bundleServerAddress{"127.0.0.1", 8080};
    // Without it every bundle is downloaded anew.
    bool maintainBundleCache = true;
    // Seconds for one download.
    float bundleTimeout = 30;

protected:
    // What went wrong, for a request that was no success.
    static std::string ErrorOf(const HttpCall& request);

private:
    struct LoadedBundle {
        std::string name;
        BundlePtr bundle;
        int version = 0;
        double lastRequest = 0, initialRequest = 0;  // of game time
        int numRequests = 1;

        double Age() const;
        // Requests a second.
        double RequestFrequency() const;
    };

    LoadedBundle* Find(const std::string& bundleName);
    void Hold(const std::string& bundleName, BundlePtr bundle, int version);

    std::vector<LoadedBundle> m_bundles;  // in the order in which they came
    std::unique_ptr<BundleStore> m_store;
};

}  // namespace game
