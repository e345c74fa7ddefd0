/*
 * Runs the asset manager against a small HTTP server on the loopback address, started anew for
 * each test. The server gives out a catalogue, which maps resource paths to bundles, and the
 * bundles themselves. Local files lie under the same paths with other texts, so the text that
 * comes back tells where a resource was taken from. A test that wants other answers changes
 * catalog or bundles before the manager asks for them. The last two tests use the bundle store and
 * the local manager directly.
 */
#include "presentation/assets/AssetManager.h"

#include <httplib.h>

#include <atomic>
#include <future>
#include <thread>

#include "engine/device/Application.h"
#include "kernel/KernelFixture.h"
#include "kernel/services/ServiceResolver.h"
#include "presentation/assets/EngineAssetManager.h"
#include "support/Eventually.h"

namespace game {
namespace {

std::string TextOf(const ResourcePtr& resource) {
    // A null resource and one of another type both read as "none", since dynamic_cast gives null
    // for either.
    const auto* text = dynamic_cast<const TextResource*>(resource.get());
    return text ? text->GetText() : "none";
}

// A bundle with one file.
std::string Bundle(const std::string& name, const std::string& text) {
    // One line of JSON with the size in bytes, then the bare content. For x.txt holding "a" that
    // is {"files": [{"name": "x.txt", "size": 1}]}, a newline and the a.
    return fmt::format(R"({{"files": [{{"name": "{}", "size": {}}}]}})", name, text.size()) + "\n" +
           text;
}

constexpr const char* Catalog = R"([{"assetbundle_set": [
    {"path": "ui", "asset_set": [{"path": "Popups/Settings", "name": "settings"}]},
    {"path": "more/ui", "asset_set": [{"path": "Popups/Map", "name": "map"}]}]}])";

class AssetManagerTest : public KernelTest {
protected:
    AssetManagerTest() {
        WriteFile("Popups/Settings.txt", "local settings");
        WriteFile("Popups/Map.txt", "local map");
        WriteFile("LocalFramework/Popups/Map.txt", "framework map");
        StartEngine();
        ApplicationFacts facts = Application::Facts();
        facts.cacheFolder = facts.dataFolder / "cache";
        Application::SetFacts(facts);

        catalog = Catalog;
        bundles = {{"ui", Bundle("settings.txt", "served settings")},
                   {"more/ui", Bundle("map.txt", "served map")}};
        server.Get("/api/assetcatalogs", [this](const auto&, httplib::Response& response) {
            // Holds the request until the test ends. A promise gives out its future only once, so
            // no more than one request per test can wait like this.
            if (isSilent) testEnds.get_future().wait();
            response.set_content(catalog, "application/json");
        });
        server.Get(R"(/(.+)\.engine3d)", [this](const auto& request, httplib::Response& response) {
            ++downloads;
            const auto found = bundles.find(request.matches[1]);
            if (found == bundles.end())
                response.status = 404;
            else
                response.set_content(found->second, "application/octet-stream");
        });
        server.set_keep_alive_max_count(1);  // else the end waits for idle connections
        port = server.bind_to_any_port("127.0.0.1");
        serving = std::thread([this] { server.listen_after_bind(); });
        while (!server.is_running()) std::this_thread::yield();
    }
    ~AssetManagerTest() override {
        // Lets go of a waiting catalogue request first, or joining the server thread would wait
        // for it forever.
        testEnds.set_value();
        StopServer();
    }
    void StopServer() {
        if (!serving.joinable()) return;
        server.stop();
        serving.join();
    }

    AssetManager& NewManager() {
        AssetManager& manager = SceneObject::Create("assets").AddComponent<AssetManager>();
        manager.assetServerAddress.port = manager.bundleServerAddress.port = port;
        return manager;
    }
    // The manager's own start, to its end.
    AssetManager& StartedManager() {
        AssetManager& manager = NewManager();
        manager.catalogTimeout = isSilent ? 0.1f : 5;
        resolver = MakeOwned<ServiceResolver>(Ref<ITaskFactory>(&manager), 0);
        const TaskPtr start = manager.GetInitializer(*resolver)->Start(-1);
        EXPECT_TRUE(Eventually([&] { return TaskStateExtensions::IsDone(start->State()); }));
        // Holds after a failed fetch as well: the tests with a silent, stopped or misleading
        // server come through here too, so ready means that the attempt is over.
        EXPECT_TRUE(manager.CatalogReady());
        return manager;
    }
    std::string Load(AssetManager& manager, const std::string& path) {
        const auto task = manager.LoadResource<TextResource>(path);
        task->Start(-1);
        EXPECT_TRUE(Eventually([&] { return TaskStateExtensions::IsDone(task->State()); }));
        return TextOf(task->Result());
    }
    // What the manager has at hand.
    static bool Holds(AssetManager& manager, const std::string& bundle, int version = 0) {
        // This overload only looks and gives null for a bundle that is not in memory; the one with
        // three arguments, used in Fetch, starts a download.
        return manager.GetBundle(bundle, version) != nullptr;
    }
    void Fetch(AssetManager& manager, const std::string& bundle, int version = 0) {
        const RoutineHandle download = manager.GetBundle(bundle, nullptr, version);
        EXPECT_TRUE(Eventually([&] { return !download.IsRunning(); }));
    }

    httplib::Server server;
    std::thread serving;
    int port = 0;
    std::string catalog;
    std::map<std::string, std::string> bundles;
    std::atomic<bool> isSilent = false;
    std::atomic<int> downloads = 0;
    std::promise<void> testEnds;
    Owned<ServiceResolver> resolver;
};

TEST_F(AssetManagerTest, TakesResourcesFromTheServersBundles) {
    AssetManager& manager = NewManager();
    const auto early = manager.LoadResource<TextResource>("Popups/Settings");
    early->Start(-1);
    Step(5);
    EXPECT_FALSE(TaskStateExtensions::IsDone(early->State()));  // waits for the catalogue

    AssetManager& started = StartedManager();
    EXPECT_EQ(started.GetBundleName("Popups/Map"), "more/ui");
    EXPECT_EQ(started.GetAssetName("Popups/Map") + started.GetAssetName("Unknown"), "map");
    // GetResource answers at once from what is at hand: the local file at first, the served text
    // after Load has brought in the bundle.
    EXPECT_EQ(TextOf(started.GetResource<TextResource>("Popups/Settings")), "local settings");
    EXPECT_EQ(Load(started, "Popups/Settings"), "served settings");
    EXPECT_EQ(TextOf(started.GetResource<TextResource>("Popups/Settings")), "served settings");

    int calls = 0;
    std::string texts;
    // One call brings all the results, the failed one included. They come ordered by name, not as
    // requested.
    started.LoadResources({"Popups/Settings", "LocalFramework/Popups/Map", "Nowhere"},
                          [&](const IAssetManager::Loaded& loaded) {
                              ++calls;
                              for (const auto& [name, resource] : loaded)
                                  texts += TextOf(resource) + "; ";
                          });
    EXPECT_TRUE(Eventually([&] { return calls > 0; }));
    // An empty list is answered within the call; a result that is not empty would add 100 and
    // spoil the count.
    started.LoadResources(
        {}, [&](const IAssetManager::Loaded& loaded) { calls += loaded.empty() ? 1 : 100; });
    EXPECT_EQ(calls, 2);
    EXPECT_EQ(texts, "framework map; none; served settings; ");

    Routine cacher =
        started.GetResourceCacher({"Popups/Settings", "Nowhere", "Popups/Map", "Popups/Map"})();
    EXPECT_TRUE(Eventually([&] { return !cacher.Step(); }));
    // One for ui in Load and one for more/ui here; the repeated path and the missing one add none.
    EXPECT_EQ(downloads, 2);
}

// The server may go away at any time. What the device has stored stays.
TEST_F(AssetManagerTest, DoesWithoutTheServer) {
    EXPECT_EQ(Load(StartedManager(), "Popups/Settings"), "served settings");
    AssetManager& manager = StartedManager();
    StopServer();
    // Comes from the device, where the first manager's download was stored, so the count stays at
    // 1.
    EXPECT_EQ(Load(manager, "Popups/Settings"), "served settings");
    EXPECT_EQ(downloads, 1);
    EXPECT_EQ(Load(manager, "Popups/Map"), "local map");
    // Without a catalogue a new manager cannot tell which bundle holds the path, so the stored one
    // does not help.
    EXPECT_EQ(Load(StartedManager(), "Popups/Settings"), "local settings");
    EXPECT_TRUE(Saw("failed to retrieve url - "));
}

TEST_F(AssetManagerTest, IsNotHeldUpByASilentServer) {
    isSilent = true;
    EXPECT_EQ(Load(StartedManager(), "Popups/Settings"), "local settings");
}

TEST_F(AssetManagerTest, BelievesNoLies) {
    const auto settingsIn = [](const std::string& bundle, const std::string& name) {
        return fmt::format(R"([{{"assetbundle_set": [{{"path": "{}", "asset_set":
            [{{"path": "Popups/Settings", "name": "{}"}}]}}]}}])",
                           bundle, name);
    };
    WriteFile("data/secret.txt", "secret");
    const std::string good = Bundle("settings.txt", "served settings");
    std::string many = R"({"files": [{"name": "settings.txt", "size": 0})";
    for (int i = 0; i < 20000; ++i) many += fmt::format(R"(, {{"name": "{}.txt", "size": 0}})", i);
    // Each pair is a catalogue and the answer for the bundle ui. The first eight go wrong in the
    // catalogue, the others in the bundle, and all must end with the local text. The sizes have to
    // match the content exactly: one byte missing or four too many spoil the bundle.
    const std::pair<std::string, std::string> lies[] = {
        {"{}", good},
        {"[", good},
        {"", good},
        {"[]", good},
        {R"([{"assetbundle_set": 5}])", good},
        {settingsIn("missing", "settings"), good},
        {settingsIn("ui", "other"), good},
        {settingsIn("ui", "../../../secret"), good},
        {Catalog, ""},
        {Catalog, "<html>Please log in</html>\n"},
        {Catalog, good.substr(0, good.size() - 1)},
        {Catalog, good + "more"},
        {Catalog, R"({"files": [{"name": "settings.txt", "size": -1}]})"
                  "\n"},
        {Catalog, R"({"files": [{"name": "settings.txt"}]})"
                  "\n"},
        {Catalog, many + "]}\n"},
        {Catalog, Bundle("../settings.txt", "served settings")},
        {Catalog, Bundle("/tmp/settings.txt", "served settings")},
    };
    for (const auto& [catalogue, bundle] : lies) {
        catalog = catalogue;
        bundles["ui"] = bundle;
        AssetManager& manager = StartedManager();
        // The rounds share the name ui and the cache folder, so a bundle kept from one could
        // answer for the next.
        manager.maintainBundleCache = false;
        EXPECT_EQ(Load(manager, "Popups/Settings"), "local settings") << catalogue << bundle;
        manager.GetObject().DestroyNow();
    }
}

TEST_F(AssetManagerTest, KeepsAFewBundlesAtHand) {
    AssetManager& manager = NewManager();
    for (const char* name : {"a", "b", "c", "d", "e"}) bundles[name] = Bundle("x.txt", name);
    manager.memoryCachedBundles = -1;  // like 0: the next one takes its place
    for (const char* name : {"c", "a"}) Fetch(manager, name);
    EXPECT_TRUE(Holds(manager, "a"));
    EXPECT_FALSE(Holds(manager, "c"));
    // The limit counts the bundles kept beside the newest: with 3, the four bundles a, c, d and e
    // are held in the end.
    manager.memoryCachedBundles = 3;
    for (const char* name : {"a", "b", "c", "d"}) Fetch(manager, name);
    // Holds asks for the bundle and so counts as a use, which leaves b as the one to give up for
    // e.
    for (int i = 0; i < 100; ++i)
        for (const char* name : {"a", "c", "d"}) EXPECT_TRUE(Holds(manager, name));
    Fetch(manager, "e");
    EXPECT_FALSE(Holds(manager, "b"));  // nobody asked for it again
    for (const char* name : {"a", "c", "d", "e"}) EXPECT_TRUE(Holds(manager, name));

    // One at a time, in the version that came last; also when two downloads run side by side.
    Fetch(manager, "a", 1);
    EXPECT_TRUE(Holds(manager, "a", 1));
    EXPECT_FALSE(Holds(manager, "a", 0));
    const int before = downloads;
    // Not waited for, so the next Fetch runs beside it. The two are not merged and both reach the
    // server; the third needs no download.
    manager.GetBundle("b", nullptr, 3);
    Fetch(manager, "b", 3);
    Fetch(manager, "b", 3);
    EXPECT_EQ(downloads, before + 2);
    EXPECT_TRUE(Holds(manager, "b", 3));
}

TEST_F(AssetManagerTest, StoresOnlySoMuch) {
    BundleStore store(Application::Facts().cacheFolder / "Small", 12);
    const std::string eightBytes = Bundle("x.txt", "12345678");
    const BundlePtr inUse = store.Add("a", 0, eightBytes);
    store.Add("b", 0, eightBytes);
    // Two texts of 8 bytes make 16, over the limit of 12, so c drives out b.
    store.Add("c", 0, eightBytes);
    // A bundle that was handed out stays readable after later ones went over the limit.
    EXPECT_EQ(TextOf(inUse->LoadAsset("x", typeid(TextResource))), "12345678");
    EXPECT_FALSE(store.Find("b", 0));
    EXPECT_TRUE(store.Find("c", 0));
}

TEST_F(AssetManagerTest, LoadsLocallyWithinTheCall) {
    CoroutineFactory& host = SceneObject::Create("host").AddComponent<CoroutineFactory>();
    const Owned<EngineAssetManager> manager =
        MakeOwned<EngineAssetManager>(Ref<ICoroutineFactory>(&host));
    EXPECT_EQ(TextOf(manager->GetResource<TextResource>("Popups/Map", true)), "framework map");
    EXPECT_EQ(TextOf(manager->GetResource<TextResource>("Popups/Map")), "local map");
    EXPECT_FALSE(manager->GetResource<TextResource>("Nowhere"));
    EXPECT_TRUE(Saw("resource Nowhere not found in framework paths!"));

    int ends = 0, results = 0;
    const auto count = [&](const ResourcePtr&) { ++results; };
    const auto started = manager->LoadResource<TextResource>("Popups/Map");
    started->ResultSet().Add(count);
    // Runs to its end inside Start, so no Step is needed. A bad ending would add 100 instead of 1.
    started->Start([&](TaskEnding ending) { ends += TaskEndingExtensions::IsOk(ending) ? 1 : 100; },
                   -1);
    EXPECT_EQ(ends, 1);
    // Neither started nor kept by the test, yet it runs during the steps below: results is still 1
    // right after this line and 2 later.
    manager->LoadResource<TextResource>("Popups/Map")->ResultSet().Add(count);
    EXPECT_EQ(results, 1);
    Step(3);
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(results, 2);  // the one that nobody started went off by itself
}

}  // namespace
}  // namespace game
