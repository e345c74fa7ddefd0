/*
 * Follows requests for locations from the game's manager to the pretended SDK and back. A test
 * calls Open() once the device and platform are as it wants them, makes requests, and plays the
 * SDK's part with Report(). Promises and signals write what they hear into one list of words, so
 * that the order between an answer, the music and the end of a location can be checked. Take()
 * empties the list, and each check thus covers only what came since the last one.
 */
#include "core/tasks/RoutineRunner.h"
#include "engine/ioc/Context.h"
#include "engine/routine/Clock.h"
#include "kernel/ioc/BaseContext.h"
#include "publishing/DeviceFixture.h"
#include "publishing/NullPublishingServices.h"
#include "publishing/locations/DravoLocationManagerProvider.h"
#include "publishing/locations/PopupHandle.h"

namespace game {
namespace {

using testing::Contains;
using testing::ElementsAre;

// Such a location silences the music and blocks touches. The one reported without attributes in
// the last test does neither, so no "quiet" or "loud" is told there.
constexpr const char* Covering = R"({"location": "sceneTransitions", "attributes": 3})";

// The game's side of the SDK's locations. The device has content for scene changes.
class LocationsTest : public DeviceTest {
protected:
    LocationsTest() {
        device->Tell("Locations.isLocationReady", std::int64_t{3});
        device->Tell("Locations.show", std::int64_t{3});
    }
    // Start() comes first, and only where the SDK is supported, since DravoMgr::Instance() throws
    // elsewhere. All bindings must stand before the manager is asked for, as it is built from
    // them. The signals are shared, so the listeners added here hear what the manager sends. Popup
    // handles alone aren't singletons: each request needs its own.
    void Open() {
        if (DravoMgr::IsSupported()) Start();
        Component& owner = SceneObject::Create("context").GetTransform();
        InjectionBinder& binder = Context::Create<Context>(owner).Injections();
        BindShared<PauseGameMusicSignal, LocationLoadedSignal, LocationShownSignal,
                   LocationClosedSignal>(binder);
        binder.Bind<ICrashTools>().To<NullDravoCrashTools>().ToSingleton();
        binder.Bind<IRoutineRunner>().To<RoutineRunner>().ToSingleton();
        binder.Bind<IPopupHandle>().To<PopupHandle>();
        binder.Bind<ILocationManager>().To<DravoLocationManagerProvider>().ToSingleton();
        locations = binder.GetInstance<ILocationManager>();
        binder.GetInstance<LocationClosedSignal>()->AddListener(
            [this](const LocationResult& result) { Tell("closed " + result.location->Name()); });
        binder.GetInstance<PauseGameMusicSignal>()->AddListener(
            [this](bool pause) { Tell(pause ? "quiet" : "loud"); });
    }
    void Tell(const std::string& text) { told.push_back(text); }
    std::vector<std::string> Take() { return std::exchange(told, {}); }
    // With several requests under way, message keeps the text of the one answered last.
    void Show(const std::string& who = "") {
        locations->Show(ApplicationLocation::SceneTransitions)
            .Then([this, who](const LocationResult& result) {
                Tell(who + (result.success ? "shown" : "failed"));
                message = result.message;
            });
    }

    Ref<ILocationManager> locations;
    std::vector<std::string> told;
    std::string message;
};

TEST_F(LocationsTest, AnswersEachRequestOnce) {
    Open();
    Show();
    EXPECT_THAT(device->Calls(), Contains("Locations.reportLocation(sceneTransitions)"));
    // The second begin changes nothing. The second end is passed on to the signals again, but the
    // request itself has had its answer, so "shown" stays the only one.
    Report("OnShown", Covering);
    Report("OnShown", Covering);
    Report("OnClosed", Covering);
    Report("OnClosed", Covering);
    EXPECT_THAT(Take(), ElementsAre("quiet", "shown", "loud", "closed sceneTransitions", "loud",
                                    "closed sceneTransitions"));

    // Two requests for a place that is still taken end each other before the SDK reports anything.
    // The music stays off until the SDK's own end arrives, which then finds nobody left to answer
    // and only brings "loud".
    Show("first ");
    Show("second ");
    EXPECT_THAT(Take(), ElementsAre("quiet", "first failed", "second failed"));
    EXPECT_NE(message.find("Terminate location [sceneTransitions]"), std::string::npos);
    Report("OnShownFailed", "{}");
    EXPECT_THAT(Take(), ElementsAre("loud"));
    EXPECT_TRUE(console->Have("already ended with other reason"));

    // The music stops before the SDK is asked to show, so a refusal has to bring it back. If
    // nothing is ready, the request fails earlier and the music is never touched.
    device->Tell("Locations.show", std::int64_t{0});
    Show();
    EXPECT_THAT(Take(), ElementsAre("quiet", "loud", "failed"));
    device->Tell("Locations.isLocationReady", std::int64_t{0});
    Show();
    EXPECT_THAT(Take(), ElementsAre("failed"));
}

// The player gets touch and music back, and whoever waits an answer.
TEST_F(LocationsTest, EndsWhatTheSdkDoesNotEnd) {
    Open();
    // An advert that began is given up after 120 seconds, one that never began after 10. Touches
    // are blocked only from the reported begin on.
    for (const bool isShown : {true, false}) {
        Show();
        if (isShown) Report("OnShown", Covering);
        EXPECT_EQ(Hub().AreTouchesBlocked(), isShown);
        const double start = Clock::RealTime();
        // The last word tells whether the request still hangs. Show() has already told "quiet" by
        // now, so the list isn't empty here.
        while (told.back() == "quiet" || told.back() == "shown") {
            ASSERT_LT(Clock::RealTime() - start, 130);
            FrameLoop::Step(1);
        }
        // Frames are a whole second long, so the end can't be met more exactly than this.
        EXPECT_NEAR(Clock::RealTime() - start, isShown ? 120 : 10, 2);
        EXPECT_FALSE(Hub().AreTouchesBlocked());
        if (isShown)
            EXPECT_THAT(Take(), ElementsAre("quiet", "shown", "loud", "closed sceneTransitions"));
        else
            EXPECT_THAT(Take(), ElementsAre("quiet", "loud", "failed"));
    }
}

TEST_F(LocationsTest, GoesOnWhenTheSdkThrows) {
    Open();
    const struct {
        const char* call;  // that fails from here on
        std::vector<std::string> told;
    } cases[] = {
        {"reportLocation", {"quiet", "shown", "loud", "closed sceneTransitions"}},
        {"isViewVisible", {"quiet", "shown", "loud", "closed sceneTransitions"}},
        {"show", {"quiet", "loud", "failed"}},
        {"isLocationReady", {"failed"}},
    };
    // The order matters, as failures pile up: the calls an advert can do without come first, and
    // after "show" none can appear any more.
    for (const auto& [call, expected] : cases) {
        device->Tell(std::string("Locations.") + call,
                     [](const JavaValues&) -> JavaValue { throw JavaError("broken"); });
        Show();
        // Four words mean that the advert does appear, and only then does the SDK have a begin and
        // an end to report.
        if (expected.size() == 4) {
            Report("OnShown", Covering);
            Report("OnClosed", Covering);
        }
        EXPECT_EQ(Take(), expected) << call;
    }
    // isViewVisible still throws since the second case, and counts as no.
    EXPECT_FALSE(locations->IsViewVisible());
}

// A desktop player has no SDK.
TEST_F(LocationsTest, HasNothingWithoutTheSdk) {
    // Begin() starts the engine again with the new platform; Open() then leaves out Start().
    options.facts.platform = Platform::Linux;
    Begin();
    EXPECT_THROW(DravoMgr::Instance(), std::runtime_error);
    Open();
    EXPECT_FALSE(locations->IsReady(ApplicationLocation::AppLoaded));
    EXPECT_FALSE(locations->IsViewVisible());
    Show();
    EXPECT_THAT(Take(), ElementsAre("failed"));
}

TEST_F(LocationsTest, WaitsForContentOnlySoLong) {
    Open();
    device->Tell("Locations.isLocationReady", std::int64_t{0});
    // Both callbacks are in place before the outcome is known, because Open() may fail, and close
    // the handle, before it returns.
    const auto open = [this](float timeout) {
        const Ref<IPopupHandle> handle = locations->Get(ApplicationLocation::AppLoaded);
        handle->Closed().AddListener([this](const LocationResult&) { Tell("over"); });
        handle->Open(
            [this](const LocationResult& result) { Tell(result.success ? "shown" : "failed"); },
            timeout);
        return handle;
    };
    // A negative timeout means no waiting at all. The handle still exists right after its end and
    // goes with the next frame, where the Ref turns empty.
    const Ref<IPopupHandle> first = open(-1);
    EXPECT_THAT(Take(), ElementsAre("failed", "over"));
    EXPECT_TRUE(first);

    Step(1);
    open(10);
    EXPECT_FALSE(first) << "Handles that have served must not pile up.";
    // Thirty frames make a second: after 270 the ten seconds aren't over, after 330 they are.
    Step(9 * 30);
    EXPECT_THAT(Take(), ElementsAre());
    Step(2 * 30);
    EXPECT_THAT(Take(), ElementsAre("failed", "over"));

    open(10);
    Step(30);
    // Content for another place doesn't end the wait.
    Report("OnLocationLoaded", R"({"location": "moreApps"})");
    EXPECT_THAT(Take(), ElementsAre());
    // The device must have its new answers before the report, which makes the waiting handle show
    // its location at once. AppLoaded goes by the name "sessionStart" at the SDK.
    for (const char* call : {"Locations.isLocationReady", "Locations.show"})
        device->Tell(call, std::int64_t{1});
    Report("OnLocationLoaded", R"({"location": "sessionStart"})");
    Report("OnShown", R"({"location": "sessionStart"})");
    EXPECT_THAT(Take(), ElementsAre("shown"));
    Report("OnClosed", R"({"location": "sessionStart"})");
    EXPECT_THAT(Take(), ElementsAre("closed sessionStart", "over"));

    // Whoever waits hears of an end once, also when the begin never came or the name is missing.
    for (const char* name : {R"({"location": "sessionStart"})", "{}"}) {
        // Content is ready by now, so this shows at once in spite of the negative timeout, and the
        // end follows without a begin.
        open(-1);
        Report("OnClosed", name);
        Report("OnClosed", name);
        EXPECT_EQ(std::ranges::count(told, "over"), 1) << name;
        Take();
    }
}

}  // namespace
}  // namespace game
