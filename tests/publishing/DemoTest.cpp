/*
 * Loads the publishing demo level in a window on the desktop and works it with mouse clicks, to
 * show that debug buttons can take the place of real adverts. Most results are read from the lines
 * the demo scripts write to the console, the rest from the hub's touch lock and the debug
 * components themselves. The steps share one level and build on each other, so each advert is
 * closed before the next click on the level.
 */
#include "engine/device/Window.h"
#include "engine/input/Input.h"
#include "engine/object/Levels.h"
#include "engine/ui/Image.h"
#include "publishing/DeviceFixture.h"
#include "publishing/ads/DravoBannersDebug.h"
#include "publishing/locations/DravoLocationComponent.h"
#include "publishing/locations/DravoLocationDebugButtons.h"
#include "support/Eventually.h"
#include "support/Folders.h"
#include "support/Player.h"

namespace game {
namespace {

// The developers' level in their desktop editor, clicked through with the mouse.
class DemoTest : public DeviceTest {
protected:
    DemoTest() {
        options.facts.isEditor = true;
        options.facts.platform = Platform::Linux;
        options.contentFolders = {projectFolder + "/content/*", projectFolder + "/build/content"};
        options.facts.shippedFolder = projectFolder + "/build/content";
        // Replaces the Android engine that the base constructor made; the window and the level
        // come after it, as they belong to the new one.
        Begin();
        window.emplace(WindowOptions{"test", 1366, 768, true});
        Levels::Load("PublishingDemo");
        Draw(5);
    }
    static void Draw(int frames) {
        while (frames-- > 0) FrameLoop::Step(1.0 / 30);
    }
    // Frames pass after the move, the press and the lift, so that each is seen as a separate step
    // and not merged into one.
    static void Click(const glm::vec2& pixel) {
        constexpr long long Mouse = -1;
        Input::Move(Mouse, pixel);
        Draw(2);
        Input::PutDown(Mouse, pixel);
        Draw(2);
        Input::Lift(Mouse);
        Draw(2);
    }
    static void Click(const char* button) { Click(Player::Place(button).pixel); }

    // Being a member of the derived class, it is destroyed before the engine in the base.
    std::optional<Window> window;
};

TEST_F(DemoTest, TestButtonsStandInForAdverts) {
    EXPECT_TRUE(console->Have("AnalyticsDemo - Dravo Setup success!"));
    Click("ShowBanners");
    EXPECT_TRUE(console->Have("BannersDemo - OnBannerShown"));
    // One over everything, which ends when it is pressed.
    Click("Show");
    EXPECT_TRUE(Hub().AreTouchesBlocked());
    Click("onShouldShowClick");
    EXPECT_FALSE(console->Have("onShouldShowClick"));
    EXPECT_FALSE(Hub().AreTouchesBlocked());
    EXPECT_TRUE(console->Have("LocationMgrDemo - OnClosed moreApps 2"));
    // The banners come back also after two at once.
    for (int i = 0; i < 2; ++i) DravoLocationDebugButtons::Instance()->Show("retry");
    // Both calls hide the banners, yet a single Close has to bring them back.
    EXPECT_FALSE(DravoBannersDebug::Instance()->IsActive());
    DravoLocationDebugButtons::Instance()->Close();
    EXPECT_TRUE(DravoBannersDebug::Instance()->IsActive());

    // Also before its own first frame.
    auto& start = SceneObject::Create("Start").AddComponent<DravoLocationComponent>();
    start.Show();
    Draw(2);
    EXPECT_TRUE(console->Have("LocationMgrDemo - OnShown sessionStart 2"));
    DravoLocationDebugButtons::Instance()->Close();

    Click("ShowAd");
    EXPECT_TRUE(Hub().AreTouchesBlocked());
    // These places hold for a window 768 high: 768 - 80 is 688 and 768 - 130 is 638. Another
    // window size or button layout needs new numbers.
    Click({150, 768 - 80});   // Should Reward
    Click({170, 768 - 130});  // Close
    EXPECT_TRUE(console->Have("DemoRewardedAds - OnRewardedAdDidClosedWithResult True"));
    EXPECT_FALSE(Hub().AreTouchesBlocked());

    Click("ShowCampaign");
    const auto film = World::Find("Film")->GetComponent<RawImage>();
    // The picture may arrive some time after the click, so the check is repeated until there is a
    // texture.
    EXPECT_TRUE(Eventually([&] { return !!film->GetTexture(); }));
}

}  // namespace
}  // namespace game
