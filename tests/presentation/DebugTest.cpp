/*
 * Drives the developers' panel, the log viewer and the measuring tools with simulated taps and
 * frames, and reads the outcome back from texts, colors and fakes. DebugTest starts an engine,
 * fills a root context by hand and binds its own FakeServices there, so what the panel does shows
 * up in the fields of that object. The tests move time themselves by stepping frames, so a text is
 * read after the frames that refresh it. Other fakes, such as the store, are bound by the test
 * that needs them, before the object that asks for them is injected.
 */
#include <sstream>

#include "core/CoreTypes.h"
#include "data/database/PlayerInfoService.h"
#include "data/models/GeneralParameterConfigModel.h"
#include "engine/device/Application.h"
#include "engine/device/Window.h"
#include "engine/input/Input.h"
#include "engine/ioc/Context.h"
#include "engine/object/Template.h"
#include "engine/routine/Clock.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Text.h"
#include "kernel/KernelFixture.h"
#include "kernel/settings/ConfigurationService.h"
#include "kernel/settings/VeskSettingsData.h"
#include "kernel/signals/FrameworkSignals.h"
#include "presentation/PresentationTypes.h"
#include "presentation/debug/DebugCanvas.h"
#include "presentation/debug/DebugColors.h"
#include "presentation/debug/DebugLoadingView.h"
#include "presentation/debug/HUDFPS.h"
#include "presentation/debug/IDebugServices.h"
#include "presentation/debug/LatencyData.h"
#include "presentation/debug/StoreTestSuite.h"
#include "presentation/debug/TestSuiteView.h"
#include "support/Folders.h"
#include "support/Player.h"

namespace game {
namespace {

class FakeServices : public Object, public IDebugServices {
public:
    Date GetLocalTime() override { return time; }
    void SkipTime(std::chrono::seconds skipped) override { time += skipped; }
    bool IsFakingNoConnection() override { return isOffline; }
    void SetFakeNoConnection(bool fake) override { isOffline = fake; }
    // Appends instead of overwriting, so the text tells how often and in which order players were
    // switched: "57;" is exactly one switch.
    void SwitchUser(const std::string& playerId) override { switches += playerId + ";"; }
    void ResetAllAchievements() override {}

    // Value-initialised, so the clock starts at the epoch and the panel first shows 1970-01-01
    // 00:00:00.
    Date time{};
    // Starts as true so that a panel that wrote a default of its own while opening would be
    // noticed.
    bool isOffline = true;
    std::string switches;
};

// The checks that the panel's button "Energy" asks for.
class EnergyTestSuite : public TestSuite {
public:
    void OnInjected() override {
        // Makes a check with a fixed outcome. The inner function keeps a copy of the flag, because
        // it runs when a row is tapped, long after this call has returned.
        const auto report = [](bool good) {
            return [good](const Handler<const TestCaseResult&>& result) {
                result(TestCaseResult::CreateFromCondition(good, "", "broken"));
            };
        };
        AddTest(report(true), "Fill", "full");
        AddTest(report(false), "Drain", "empty");
        // The condition holds here, yet the row has to end up magenta with "no money": the two
        // extra arguments turn a passed check into a third kind of result.
        AddTest(report(true), "Buy", "costs", false, "no money");
    }
};

// Purchases give back empty promises; the one answer that a test steers is whether there is
// anything to buy.
class FakeStore : public Object, public IStoreManager {
public:
    Promise<BuyItemResult> BuyItem(const std::string&, CurrencyType) override { return {}; }
    Promise<BuyItemResult> BuyItemGroup(const std::string&) override { return {}; }
    bool AnyItemAvailableToBuy(CurrencyType) override { return isAny; }

    bool isAny = false;
};

class DebugTest : public KernelTest {
protected:
    DebugTest() {
        moreContent = {projectFolder + "/content/*", projectFolder + "/build/content"};
        StartEngine();
        Application::SetScreen(1366, 768, 0);
        AddCoreTypes();
        AddPresentationTypes();
        // Registered under its base as well, because the panel looks a suite up by name: the
        // button "Energy" leads to EnergyTestSuite.
        Types::Add<EnergyTestSuite, TestSuite>();
        InjectionBinder& binder =
            Context::Create<Context>(SceneObject::Create("context").GetTransform()).Injections();
        // Bound by address, so the panel and the tests share one object and a test can change the
        // clock behind the panel's back.
        binder.Bind<IDebugServices>().ToValue(&services);
        binder.Bind<PlayerInfoService>().ToSingleton();
        binder.Bind<ConfigurationService>().ToSingleton();
        binder.Bind<GeneralParameterConfigModel>().ToSingleton();
        binder.Bind<TaggedLogger>().ToSingleton();
        binder.Bind<DravoRestartAppSignal>().ToSingleton();
    }
    // The body of a destructor runs before the members go, so the engine ends while the bound
    // services still exist.
    ~DebugTest() override { engine.reset(); }

    // Two taps are needed: the first brings up the part with the frame rate, the second replaces
    // it with the panel. A third would close the panel again.
    void OpenPanel() {
        World::Instantiate(*Resources::Load<Template>("Debug/DebugCanvas")).Persist();
        Step(2);
        Player::Tap("Open");
        Player::Tap("Open");
    }
    // Takes the first Text at the path or below it. The object has to be found and has to have
    // one, as neither result is checked.
    static std::string TextIn(const std::string& path) {
        return World::Find(path)->GetComponentInChildren<Text>()->GetText();
    }

    FakeServices services;
};

// Two ways lead to the panel: a debug build with the setting switched on, or a server that equals
// serverDev and isn't empty. With "b" for both it is wanted although both flags are false, while
// the setting alone doesn't help a build that isn't for debugging.
TEST_F(DebugTest, IsForDevelopersOnly) {
    struct Case {
        bool isDebugBuild, isSwitchedOn;
        const char* connection;
        bool isWanted;
    };
    std::stringstream text;
    text << std::ifstream(projectFolder + "/content/kernel/Framework/Config/connection.json")
                .rdbuf();
    // The cases keep pointers into this string, so it has to outlive them unchanged.
    const std::string shipped = text.str();
    const Case cases[] = {
        {false, true, shipped.c_str(), false},
        {false, true, R"({"server": "a", "serverDev": "b"})", false},
        {false, false, R"({"server": "b", "serverDev": "b"})", true},
        {true, false, shipped.c_str(), false},
        {true, true, shipped.c_str(), true},
        // No server is nobody's.
        {false, false, "{}", false},
        {false, false, R"({"server": "", "serverDev": ""})", false},
    };
    for (const Case& one : cases) {
        engine.reset();
        GameApplication::Reset();
        WriteFile("LocalFramework/Config/connection.json", one.connection);
        // The game's folders hold a connection.json too, so they are left out of this start and
        // the one just written counts.
        moreContent.clear();
        StartEngine();
        ApplicationFacts facts = Application::Facts();
        facts.isDebugBuild = one.isDebugBuild;
        Application::SetFacts(facts);
        VeskSettingsData::Instance().SetIsDebugEnabled(one.isSwitchedOn);
        ConfigurationService configuration;
        configuration.Init();
        EXPECT_EQ(DebugCanvas::IsWanted(configuration), one.isWanted) << one.connection;
    }
}

TEST_F(DebugTest, ShowsAndChangesTheServerSide) {
    World::Instantiate(*Resources::Load<Template>("Debug/DebugCanvas")).Persist();
    Step(2);
    EXPECT_FALSE(World::Find("Panel"));
    Player::Tap("Open");  // the game's own part comes first
    EXPECT_TRUE(World::Find("FrameRate"));
    Player::Tap("Open");
    EXPECT_FALSE(World::Find("FrameRate"));
    Step(2);
    EXPECT_EQ(TextIn("Facts/Time"), "1970-01-01 00:00:00");
    EXPECT_TRUE(services.isOffline);  // opening changes nothing
    Player::Tap("NoNetwork");
    EXPECT_FALSE(services.isOffline);
    // A day and a minute are added to the epoch, which gives 1970-01-02 00:01:00.
    Player::Tap("Day");
    Player::Tap("Minute");
    EXPECT_EQ(TextIn("Facts/Time"), "1970-01-02 00:01:00");
    services.time =
        std::chrono::sys_days(std::chrono::year(1) / 1 / 1);  // before a server's answer
    // The time was changed without a tap, so a frame has to pass before the text follows. The year
    // 1 is to be padded to four digits.
    Step(1);
    EXPECT_EQ(TextIn("Facts/Time"), "0001-01-01 00:00:00");

    const Ref<InputField> field = World::Find("NewPlayerId")->GetComponent<InputField>();
    // Blank input and the player's present id cause no switch. Spaces around an id are cut off, so
    // " 57 " arrives as "57" in the call and in the field.
    for (const char* id : {"", " ", "0", " 57 "}) {  // the player is "0"
        field->SetText(id);
        Player::Tap("NewPlayerId");
        Player::Tap("SetPlayer");
    }
    EXPECT_EQ(services.switches, "57;");
    EXPECT_EQ(field->GetText(), "57");
    Player::Tap("Open");
    EXPECT_FALSE(World::Find("Panel"));
}

TEST_F(DebugTest, CapturesTheConsole) {
    OpenPanel();
    // The button starts and stops the capture. What was collected stays while it is stopped, so
    // "second" later follows the first line directly and "unseen" is missing.
    Player::Tap("Log");
    // Signs that a formatting function would replace have to come out unchanged.
    Console::Log("first <%s{0}>");
    Player::Tap("Log");
    Console::Log("unseen");
    Player::Tap("Log");
    Console::Log("second");
    Step(1);
    EXPECT_EQ(TextIn("Scroll/Log"), "first <%s{0}>\nsecond\n");

    // Forgets what was logged so far; otherwise the check with Saw below would find the "second"
    // from above.
    lines.clear();
    Player::Tap("Mail");
    const std::string url = Application::LastOpenedUrl();
    EXPECT_TRUE(url.starts_with("mailto:support@")) << url;
    // The log travels percent-encoded within the address: a space is %20 and a line break is %0A.
    EXPECT_NE(url.find("%20-%20Device%20log&body="), std::string::npos) << url;
    EXPECT_NE(url.find("second%0A"), std::string::npos) << url;
    EXPECT_FALSE(Saw("second"));  // the log isn't logged

    Player::Tap("Clear");
    // Longer than the panel keeps of a line: 14000 of the 15001 letters remain and the line break
    // is cut off with the rest, so "newest" follows without a gap.
    Console::Log(std::string(15001, 'x'));
    Console::Log("newest");
    Step(1);
    EXPECT_EQ(TextIn("Scroll/Log"), std::string(14000, 'x') + "newest\n");
}

TEST_F(DebugTest, RunsTheChecksOfAService) {
    OpenPanel();
    Player::Tap("Energy");
    Step(1);
    struct Case {
        const char* details;
        Color color;
    };
    const Case cases[] = {{"full", DebugColors::Green},
                          {"broken", DebugColors::Red},
                          {"no money", DebugColors::Magenta}};
    const std::vector<Transform*> rows = World::Find("Rows")->GetTransform().GetChildren();
    // Ends the test on a wrong count, since the loop would otherwise reach past the end of the
    // rows. Their order is that of the AddTest calls.
    ASSERT_EQ(rows.size(), 3u);
    for (std::size_t i = 0; i < 3; ++i) {
        Player::Tap(rows[i]->Find("Act")->GetObject());
        EXPECT_EQ(rows[i]->Find("Details")->GetComponent<Text>()->GetText(), cases[i].details);
        EXPECT_EQ(rows[i]->Find("Result")->GetComponent<Image>()->GetColor(), cases[i].color);
    }
    Player::Tap("Close");
    EXPECT_FALSE(World::Find("Rows"));
    Player::Tap("Teams");  // nobody has such checks
    EXPECT_TRUE(Saw("There is no TeamsTestSuite to show."));
}

TEST_F(DebugTest, AsksTheStoreWhetherItHasAnything) {
    FakeStore store;
    Context::Root()->Injections().Bind<IStoreManager>().ToValue(&store);
    StoreTestSuite suite;
    // Has to come after the binding of the store. The suite's single check is there once this
    // returns.
    Context::Root()->Inject(suite);
    ASSERT_EQ(suite.tests.size(), 1u);
    std::string answers;
    for (const bool isAny : {false, true}) {
        store.isAny = isAny;
        suite.tests[0]->Run(Handler<const TestCaseResult&>([&](const TestCaseResult& result) {
            answers += EnumText(result.Result) + result.Details + " ";
        }));
    }
    // The check passes no judgement: the result is Inconclusive both times, and the store's answer
    // stands in the details.
    EXPECT_EQ(answers, "InconclusiveFalse InconclusiveTrue ");
}

TEST_F(DebugTest, LeafsThroughThePagesOfTheLog) {
    SceneObject& canvas = World::Instantiate(*Resources::Load<Template>("Debug/GameDebugCanvas"));
    const Ref<DebugLoadingView> view = canvas.GetComponent<DebugLoadingView>();
    // A page takes one line more than this: "one" and "two" fill the first page, "three" and the
    // error the second, hence "2/2" below.
    view->maxLines = 1;
    // Lets 0.6 seconds pass before reading, so that the view has had time to show the newest
    // lines. Whatever uses it moves the clock too.
    const auto shown = [&] {
        Player::Wait(0.6f);
        return TextIn("Scroll/Log");
    };
    const auto has = [&](const std::string& part) {
        return shown().find(part) != std::string::npos;
    };
    Player::Wait(0.1f);
    EXPECT_FALSE(World::Find("Pager/Left"));
    for (const char* line : {"one", "two", "three"}) DebugLoadingView::SetText(line);
    Console::Error("0.5:Error:  bad");
    EXPECT_TRUE(has("three\n"));
    // The color begins at the first colon, so the time before it stays outside the tag.
    EXPECT_TRUE(has("<color=#FF0000>:Error:  bad</color>\n"));
    EXPECT_FALSE(has("two"));
    EXPECT_EQ(TextIn("Pager/Page"), "2/2");
    DebugLoadingView::SetExtraLoadingInfo("Cakes");
    // The seconds behind the info count from the moment it was set, not from the start of the
    // view.
    Player::Wait(1.1f);
    EXPECT_THAT(TextIn("Panel/Loading"), testing::StartsWith("Cakes 1."));

    Player::Tap("Pager/Left");
    DebugLoadingView::SetText("five");
    DebugLoadingView::SetText("six");
    EXPECT_TRUE(has("one\n"));  // stays there
    Player::Tap("Pager/Left");
    EXPECT_TRUE(has("one\n"));
    for (int i = 0; i < 100; ++i) DebugLoadingView::SetText("more");
    EXPECT_TRUE(has("more\n"));  // the pages of before have gone
    // More taps than there are pages: the surplus ones stay on the last page.
    for (int i = 0; i < 9; ++i) Player::Tap("Pager/Right");
    EXPECT_EQ(TextIn("Pager/Page"), "8/8");

    view->ResetDebug();
    DebugLoadingView::SetText("SEVEN");
    DebugLoadingView::SetText("eight");
    view->UpdateFilter("even");
    // SEVEN has to follow the first colon directly, with no color tag between. Were both missing,
    // npos and npos + 1 would still differ and the check would fail.
    EXPECT_EQ(shown().find("SEVEN"), shown().find(':') + 1);
    EXPECT_FALSE(has("eight"));
    // Now the filter marks the lines that match instead of hiding the others.
    view->ColorFilter = true;
    view->UpdateFilter("even");
    EXPECT_TRUE(has("SEVEN</color>\n"));
    EXPECT_TRUE(has("eight"));
}

TEST_F(DebugTest, MeasuresFramesAndDelays) {
    auto& hud = SceneObject::Create("hud").AddComponent<HUDFPS>();
    struct Case {
        double frame;
        const char* text;
        Color color;
    };
    for (const Case& one :
         {Case{1.0 / 30, "30.0", DebugColors::Green}, Case{1.0 / 16, "16.0", DebugColors::Yellow},
          Case{1.0 / 15, "15.0", DebugColors::Red}}) {
        // Forty frames, more than a second in each case, let the measured rate settle on the new
        // value.
        for (int i = 0; i < 40; ++i) FrameLoop::Step(one.frame);
        EXPECT_EQ(hud.sFPS, one.text);
        EXPECT_EQ(hud.color, one.color);
        // A frame that takes no time has no rate; the next case must still measure properly after
        // it.
        FrameLoop::Step(0);
    }
    const Window window({"test", 1366, 768, true});
    FrameLoop::Step(0.1);
    Input::PutDown(0, {40, 768 - 30});
    for (int i = 0; i <= 10; ++i) {
        Input::Move(0, {40 + 10 * i, 768 - 30});
        FrameLoop::Step(0.1);
    }
    // The pointer went from 40 to 140 and the box came along by about 100, from a left edge near
    // 10. The tolerance leaves room for a move of 10 that arrives a frame late.
    EXPECT_NEAR(hud.startRect.x, 110, 15);

    LatencyData latency;
    EXPECT_EQ(latency.CalcLatency(), 0);
    for (const int seconds : {2, 2, 2, 4}) {
        latency.StartSample();
        for (int i = 0; i < seconds; ++i) FrameLoop::Step(1);
        latency.EndSample();
    }
    EXPECT_FALSE(latency.IsFinished());
    // Half of the usual 2 seconds. With the sample of 4 the mean would be 2.5 and the result 1.25.
    EXPECT_DOUBLE_EQ(latency.CalcLatency(), 1);  // without the one that took far longer
}

}  // namespace
}  // namespace game
