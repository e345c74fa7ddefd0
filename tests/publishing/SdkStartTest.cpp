/*
 * Checks how the SDK's configuration is found and read, and how the SDK starts with a native side,
 * with a failing one and with none. The device's answers are set before the start, and results are
 * read from return values, hub events, recorded calls and the console.
 */
#include "publishing/DeviceFixture.h"
#include "publishing/sdk/DravoUtils.h"

namespace game {
namespace {

class SdkStartTest : public DeviceTest {};

TEST_F(SdkStartTest, ReadsTheFirstConfigurationThatThereIs) {
    EXPECT_EQ(DravoUtils::ReadDravoConfigFromFile(), "{}");
    // The names run from the weakest to the strongest. Each file holds its own name and the
    // earlier ones stay, so every round shows that the new file wins over those before it; another
    // order would fail.
    for (const std::string name :
         {"dravo_google_.json", "dravo.json", "dravo_amazon.json", "dravo_google.json"}) {
        files.Add("shipped/" + name, name);
        EXPECT_EQ(DravoUtils::ReadDravoConfigFromFile(), name);
    }
    // Each answer hands out the object that the next call is made on: activity, assets, stream,
    // text. The package then wins over all the shipped files.
    device->Tell("Activity.getAssets", StandInSide::Thing("Assets"));
    device->Tell("Assets.open", StandInSide::Thing("Stream"));
    device->Tell("DravoSDKFileUtils.convertStreamToString", "from the package");
    EXPECT_EQ(DravoUtils::ReadDravoConfigFromFile(), "from the package");

    // Values are not converted: the text "true" is no bool and 5.0 is no whole number, so both
    // give the caller's default. So does a path that leads through a list.
    const DravoLocalConfig config(
        R"({"a": {"yes": true, "text": "true", "five": 5, "point": 5.0, "list": [1]}})");
    EXPECT_TRUE(config.GetBool({"a", "yes"}, false));
    EXPECT_FALSE(config.GetBool({"a", "text"}, false));
    EXPECT_EQ(config.GetLong({"a", "five"}, 1), 5);
    EXPECT_EQ(config.GetLong({"a", "point"}, 1), 1);
    EXPECT_EQ(config.GetLong({"a", "list", "five"}, 1), 1);
    EXPECT_TRUE(config.GetArray({"a", "list"}));
}

// The SDK gets the whole configuration; the console shows none of its keys.
TEST_F(SdkStartTest, StartsTheNativeSideOnce) {
    const std::string json = R"({"network": {"apiKey": "abc123", "name": "ads"}})";
    // The ordinal 2 stands for ALCRS_NEW_SESSION. The event for it waits for the next frame, which
    // is why resumed is still empty after Setup and filled after Step.
    device->Tell("ResumeState.ordinal", std::int32_t{2});
    std::string resumed;
    Hub().onResumeEvent.Add([&](AppLifeCycleResumeState state) { resumed += EnumText(state); });
    EXPECT_TRUE(DravoMgr::Instance()->Setup(json));
    EXPECT_EQ(CountCalls("ServiceManager.engineStart(" + json +
                         ", Activity, null, EngineStartupDelegate)"),
              1);
    EXPECT_FALSE(console->Have("abc123"));
    EXPECT_TRUE(console->Have("ads"));
    EXPECT_EQ(resumed, "");
    Step();
    EXPECT_EQ(resumed, "ALCRS_NEW_SESSION");
    EXPECT_TRUE(DravoMgr::Instance()->Setup(json));
    EXPECT_FALSE(DravoMgr::Instance()->GetShare());
    EXPECT_TRUE(console->Have("Could not initiate DravoShare !"));
}

TEST_F(SdkStartTest, GoesOnWithoutTheNativeSide) {
    // An empty value in place of an answer makes the start fail, yet the life cycle manager must
    // exist and give a plain resume.
    device->Tell("ServiceManager.engineStart", JavaValue());
    EXPECT_FALSE(Start());
    const auto lifeCycle = DravoMgr::Instance()->GetAppLifecycleManager();
    ASSERT_TRUE(lifeCycle);
    EXPECT_EQ(lifeCycle->OnResume(), AppLifeCycleResumeState::ALCRS_RESUME);
    EXPECT_FALSE(DravoMgr::Instance()->OnBackPressed());
    EXPECT_TRUE(Start());  // says nothing of the first time
}

// The developers' tools have no device: the wrapper plays it.
TEST_F(SdkStartTest, TellsSessionsApartInTheEditor) {
    // The options have to be changed before Begin, which sets up the engine with them.
    options.facts.isEditor = true;
    options.nativeSide = nullptr;
    Begin();
    int ready = 0;
    Hub().onDravoReady.Add([&ready] { ++ready; });
    EXPECT_TRUE(Start());
    DravoMgr::Instance()->AppIsReady();
    EXPECT_EQ(ready, 1);
    const auto lifeCycle = DravoMgr::Instance()->GetAppLifecycleManager();
    using enum AppLifeCycleResumeState;
    for (const auto& [seconds, state] :
         {std::pair(10, ALCRS_RESUME), {400, ALCRS_NEW_SESSION}, {3600, ALCRS_RESTART_APP}}) {
        // The time away is the step between OnPaused and OnResume, so the pause must come first.
        // The three lengths fall into three different states: 10 seconds resume, 400 open a new
        // session, 3600 restart.
        lifeCycle->OnPaused();
        FrameLoop::Step(seconds);
        EXPECT_EQ(lifeCycle->OnResume(), state) << seconds;
    }
}

}  // namespace
}  // namespace game
