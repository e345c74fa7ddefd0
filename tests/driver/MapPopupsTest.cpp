/*
 * Opens the popups of the map by name or by touch and checks what they report, where they move and
 * how dark the ground behind them is. The fixture stops at the cover page, where popups can be
 * shown already; tests that need the town call EnterMap. Many checks depend on the number of
 * frames stepped since the last tap, as they look at a popup in the middle of its movement.
 */
#include <gtest/gtest.h>

#include <glm/geometric.hpp>

#include "driver/Driver.h"
#include "engine/device/Application.h"
#include "engine/object/Levels.h"
#include "engine/object/World.h"
#include "engine/ui/Image.h"
#include "game/data/GameData.h"
#include "game/record/GameRecordStateModel.h"
#include "game/scenes/GameMainController.h"
#include "game/utilities/FNLoad.h"
#include "game/utilities/GameServices.h"
#include "kernel/ioc/ContextBindings.h"
#include "kernel/services/IRateUsService.h"
#include "presentation/sound/SoundManager.h"
#include "support/Player.h"
#include "wedding/map/MapGiftButton.h"

using namespace engine;
using namespace game;

namespace {

// Takes the place of the rating service and writes down the answers it is given.
class RateUsRecorder : public Object, public IRateUsService {
public:
    bool SmallSatisfactionPointReached() override { return false; }
    bool LargeSatisfactionPointReached() override { return false; }
    bool ShouldShowRateUs() override { return false; }
    void Show() override {}
    void DialogResultEvent(RateUsDialogResult result, bool never) override {
        // Appended, not assigned, so that an answer given twice reads as "CloseClose" and fails.
        told += std::string(EnumName(result)) + (never ? ", never again" : "");
    }
    void SetActive(bool) override {}

    std::string told;
};

class MapPopups : public testing::Test {
protected:
    MapPopups() {
        driver.Until([] { return Levels::CurrentName() == "CoverPage"; });
        driver.Step(30);
    }
    void Open(const std::string& popup) {
        GameMainController::Instance()->ShowPopup(popup);
        driver.Step(30);
    }

    // Past the guided first steps.
    void EnterMap() {
        // These are set before the map is entered, so that it finds them done when it starts.
        for (const char* key : {"InvitationCardShown", "first_guide_step_001_finished",
                                "first_guide_step_002_finished", "first_guide_step_003_finished"})
            GameMainController::Record()->SetData(key, true);
        ASSERT_TRUE(driver.Enters(GameSceneID::Map));
    }

    Driver driver;
};

float MaskAlpha() {
    return Driver::Find("DialogCanvas/Mask").GetComponent<Image>()->GetColor().a;
}

}  // namespace

TEST_F(MapPopups, TellWhatTheParentThinksOfRatings) {
    const Owned<RateUsRecorder> service = MakeOwned<RateUsRecorder>();
    ReBind<IRateUsService>(FindGameContext()->Injections()).ToValue(service.get()).CrossContext();
    const struct {
        std::vector<std::string> taps;
        const char* told;
    } cases[] = {
        {{"Close"}, "Close"},
        {{"Never", "Close"}, "Close, never again"},
        {{"Never", "Never", "Close"}, "Close"},
        {{"Sure", "Sure", "Close"}, "Rate, never again"},
    };
    for (const auto& one : cases) {
        // The same recorder serves all the cases, so the last answer has to go first.
        service->told.clear();
        Open("RateUsPopup");
        for (const std::string& button : one.taps) Player::Tap("RateUsPopup/Window/" + button);
        driver.Step(30);
        EXPECT_EQ(service->told, one.told);
        EXPECT_FALSE(GameMainController::Instance()->isPopupShowing());
    }
}

// A device without a store has no page to open. The question comes on the map, after some scenes.
TEST_F(MapPopups, LeaveTheMapToTheChildAfterTheHeart) {
    // Notes three scenes without playing them, before the map is entered. The popup then has to
    // come up by itself, as nothing here opens it.
    for (const GameSceneID scene : {GameSceneID::Spa, GameSceneID::MakeUp, GameSceneID::GownDesign})
        GameData::Instance().AddRateusSceneList(scene);
    EnterMap();
    ASSERT_TRUE(driver.Until([] { return !!World::Find("RateUsPopup/Window/Sure"); }));
    driver.Step(30);
    Player::Tap("RateUsPopup/Window/Sure");
    driver.Step(30);
    EXPECT_FALSE(GameMainController::Instance()->isPopupShowing());
    EXPECT_FALSE(driver.Console().Have("Opening http"));
    // The scene opens only if nothing invisible is left over the town that catches the tap.
    Player::Tap("Spa/Touch");
    EXPECT_TRUE(driver.Arrives("Spa"));
}

TEST_F(MapPopups, BringTheAlbumOutOfItsButtonAndBack) {
    EnterMap();
    // Measured before the popup opens. The check below calls the popup near when its middle is
    // within a tenth of the screen's width of this place.
    const glm::vec2 button = Player::Place("TopRight/Album").pixel;
    const auto isAtButton = [&] {
        const auto width = static_cast<float>(Application::ScreenWidth());
        return glm::distance(Player::Place("WeddingBookPopup").pixel, button) < width / 10;
    };
    Player::Tap("TopRight/Album");
    driver.Step(2);
    EXPECT_TRUE(isAtButton());
    // Seven frames after the tap the album is still on its way, and a page tapped now must not be
    // taken.
    driver.Step(5);
    Player::Tap("WeddingBookPopup/Book/Spa/Picture");
    driver.Step(30);
    ASSERT_TRUE(World::Find("WeddingBookPopup")) << "A page was chosen on its way.";
    EXPECT_FALSE(isAtButton());
    Player::Tap("WeddingBookPopup/Book/Spa/Picture");
    // Long enough for the album to be back at its button, and checked before the change of scene.
    driver.Step(12);
    EXPECT_TRUE(isAtButton());
    EXPECT_TRUE(driver.Arrives("Spa"));
}

TEST_F(MapPopups, OpenAGiftOnceAndDarkenTheGroundAgain) {
    // Gives the darkness behind fully opened settings and closes them again. The sound is asked
    // for right after the tap, before any frame could let it run out.
    const auto settingsGround = [&] {
        Player::Tap("Settings");
        driver.Step(30);
        const float alpha = MaskAlpha();
        Player::Tap("SettingsModal/Window/Close");
        EXPECT_TRUE(FindGameService<SoundManager>()->IsClipPlaying("Sounds/1.01", SoundLayer::Main))
            << "It closes silently.";
        driver.Step(30);
        return alpha;
    };
    // Measured before any gift was opened, as the measure for all that follows.
    const float usual = settingsGround();
    FNLoad::LoadSceneObject("UI/Map/Gift", &GameMainController::Canvas_UI()->GetTransform(), true);
    driver.Step(30);
    Player::Tap("Gift/Box");
    driver.Step(90);
    EXPECT_EQ(settingsGround(), usual);

    Open("RateUsPopup");
    // This gift lies inside a popup, so its opening meets a ground that is dark already. The
    // holder is kept to see later that it was switched off.
    const Ref<SceneObject> holder =
        FNLoad::LoadSceneObject("UI/Map/Gift", &Driver::Find("RateUsPopup").GetTransform(), true);
    SceneObject& box = Driver::Find("Gift/Box");
    const Ref<MapGiftButton> gift = box.GetComponent<MapGiftButton>();
    driver.Step(30);
    Player::Tap(box);
    driver.Step(15);
    EXPECT_EQ(MaskAlpha(), 0);
    // The second tap falls into the opening that the first began. It must neither start it anew
    // nor stop it: 50 frames later the gift is gone.
    Player::Tap(box);
    driver.Step(20);
    EXPECT_TRUE(gift->isClicked());
    EXPECT_TRUE(World::Find("Gift/Open")) << "It bursts with the lid shut.";
    driver.Step(30);
    EXPECT_FALSE(holder->IsActive());
    // The gift cleared the ground completely, and the next popup must bring back the full
    // darkness.
    Open("DailyGiftCard");
    EXPECT_EQ(MaskAlpha(), usual);
}
