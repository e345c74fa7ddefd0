/*
 * Holds short, separate checks of the kernel's helpers: log tags, permissions, named locations,
 * null services, settings, platform checks and a factory that finds classes by name. Those that
 * need neither content nor console are plain tests, and the others use the fixture and start an
 * engine. Locations, settings and registered types are static, so these tests compare against a
 * count taken before or reset what they have changed.
 */
#include "engine/device/Application.h"
#include "kernel/KernelFixture.h"
#include "kernel/services/NullServices.h"
#include "kernel/services/PermissionRequestResult.h"
#include "kernel/services/ReflectiveFactory.h"
#include "kernel/settings/VeskSettingsData.h"
#include "kernel/utilities/ApplicationExtensions.h"
#include "kernel/utilities/StringLoggingExtensions.h"

namespace game {
namespace {

TEST(SmallServices, DecorateLogTags) {
    using Text = StringLoggingExtensions;
    // The inner call is wrapped by the outer one, so the tag applied last stands outside.
    EXPECT_EQ(Text::Bold(Text::Colored("ModelSync", Colors::teal)),
              "<b><color=teal>ModelSync</color></b>");
    EXPECT_EQ(Text::Colored("x", "#FF8FB8"), "<color=#FF8FB8>x</color>");
    EXPECT_EQ(Text::Italics(Text::Sized("x", 14)), "<i><size=14>x</size></i>");
}

TEST(SmallServices, TellWhichPermissionsWereGranted) {
    // Names and answers are paired by position. The second "a" is refused, but the first grant
    // stays, and a name without an answer counts as refused.
    const auto result =
        PermissionRequestResult::Create({"a", "b", "a", "unanswered"}, {true, false, false});
    EXPECT_TRUE(result.IsGranted("a"));
    for (const char* name : {"b", "A", "unanswered", "never asked for"})
        EXPECT_FALSE(result.IsGranted(name)) << name;
}

TEST(SmallServices, KnowEachLocationByItsExactName) {
    using Location = ApplicationLocation;
    EXPECT_EQ(Location::AppLoaded.Name(), "sessionStart");
    EXPECT_EQ(Location::Terminated.Name(), "SessionEnded");
    EXPECT_EQ(&Location::NameToEvent("sceneTransitions"), &Location::SceneTransitions);
    // Taken just before the lookup, because the list is static and may have grown already. The
    // unknown name adds one entry, and asking for it again finds that same entry.
    const std::size_t known = Location::Events().size();
    const Location& other = Location::NameToEvent("SceneTransitions");
    EXPECT_NE(&other, &Location::SceneTransitions);
    EXPECT_EQ(&other, &Location::NameToEvent("SceneTransitions"));
    EXPECT_EQ(Location::Events().size(), known + 1);
}

TEST_F(KernelTest, NullServicesPromiseNothing) {
    StartEngine();
    const auto locations = MakeOwned<NullLocations>();
    const Ref<IPopupHandle> popup = locations->Get(ApplicationLocation::MoreApps);
    EXPECT_FALSE(popup->IsReady());
    EXPECT_FALSE(popup->Location());
    // Two calls give two different events, so nobody can meet another's handlers there.
    EXPECT_NE(&popup->Closed(), &popup->Closed());
    // The callback must not run at all: a null popup reports no result.
    popup->Open([](const LocationResult&) { FAIL(); }, 1);
    EXPECT_TRUE(Saw("NullPopupHandle.Open"));
    const Promise<LocationResult> shown = locations->Show(ApplicationLocation::MoreApps);
    // Different places share one promise, and it is never settled, so whoever waits for it goes on
    // waiting.
    EXPECT_EQ(shown, locations->Show(ApplicationLocation::GameOver));
    EXPECT_FALSE(shown.IsSettled());

    NullModalityManager modals;
    EXPECT_TRUE(modals.IsModalPresent());
    EXPECT_EQ(modals.ModalName(), "NullModal");
    EXPECT_TRUE(NullRealtimeService().IsMaster());
}

TEST_F(KernelTest, ReadsTheFrameworksSwitches) {
    // Without a file both switches are on, a file changes only what it names, and one that cannot
    // be parsed counts as none.
    const struct {
        const char* text;
        bool isConnectionEnabled, isDebugEnabled;
    } cases[] = {
        {nullptr, true, true},
        {R"({"_isDebugEnabled": false})", true, false},
        {R"({"_isConnectionEnabled": false)", true, true},  // cut off
    };
    for (const auto& [text, isConnectionEnabled, isDebugEnabled] : cases) {
        SCOPED_TRACE(text ? text : "none");
        // The case without a file has to be the first, since a file once written stays for the
        // rest of the loop.
        if (text) WriteFile("VeskSettingsData.json", text);
        StartEngine();
        // The settings are kept after the first access, so without this the second case would
        // still see the values of the first.
        VeskSettingsData::Reset();
        VeskSettingsData& settings = VeskSettingsData::Instance();
        EXPECT_EQ(settings.IsConnectionEnabled(), isConnectionEnabled);
        EXPECT_EQ(settings.IsDebugEnabled(), isDebugEnabled);
        EXPECT_FALSE(settings.IsShowingSessionStartInEditor());
        EXPECT_EQ(&settings, &VeskSettingsData::Instance());
        engine.reset();
    }
    VeskSettingsData::Reset();
}

TEST_F(KernelTest, TellsDesktopPlayersFromDevices) {
    StartEngine();
    for (const auto& [platform, isStandalone] :
         {std::pair(Platform::Android, false), std::pair(Platform::Windows, true),
          std::pair(Platform::MacOS, true)}) {
        // Changes a copy of the current facts, so that everything but the platform stays as the
        // engine set it.
        ApplicationFacts facts = Application::Facts();
        facts.platform = platform;
        Application::SetFacts(facts);
        EXPECT_EQ(ApplicationExtensions::IsStandalone(), isStandalone) << EnumText(platform);
    }
}

class ICook {
public:
    virtual ~ICook() = default;
    virtual void Cook() = 0;
};
class Baker : public Object, public ICook {
public:
    void Cook() override {}
};
class CookingRobot : public Component, public ICook {
public:
    void Cook() override {}
};

TEST_F(KernelTest, FindsProvidersByTheNamesOfTheirClasses) {
    StartEngine();
    // Registered together with the interface, which is how the factory can find classes that
    // implement it.
    Types::Add<CookingRobot, ICook>();
    Types::Add<Baker, ICook>();
    using Cooks = ReflectiveFactory<ICook>;
    EXPECT_TRUE(Cooks::CreateProvider("Baker"));
    // A component belongs on a scene object and cannot be made on its own, so only the plain Baker
    // can be created by name.
    EXPECT_FALSE(Cooks::CreateProvider("CookingRobot"));
    SceneObject& kitchen = SceneObject::Create("kitchen");
    // The object has no cook yet, so the factory makes a Baker. Once a robot is attached, that
    // component is taken instead.
    EXPECT_TRUE(Cooks::FindProvider(kitchen).As<Baker>());
    const Ref<CookingRobot> robot = &kitchen.AddComponent<CookingRobot>();
    EXPECT_EQ(Cooks::FindProvider(kitchen), robot);
}

}  // namespace
}  // namespace game
