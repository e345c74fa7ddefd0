#include <gtest/gtest.h>

#include <random>

#include "driver/Driver.h"
#include "engine/device/Application.h"
#include "engine/device/Console.h"
#include "engine/input/Input.h"
#include "engine/object/Levels.h"
#include "game/scenes/GameMainController.h"

using namespace game;

namespace {

// By four hands, which can play at the same time.
constexpr int Touches = 20000 / 4;
constexpr int TouchesInARound = 1000;

// A child's hand: taps, strokes and fingers that lie around, anywhere on the screen.
class Hand {
public:
    Hand(Driver& driver, unsigned seed) : m_driver(driver), m_random(seed) {}

    void Touch() {
        const int finger = Pick(8) == 0 ? 1 : 0;
        Input::PutDown(finger, Place());
        m_driver.Step(Pick(3));
        for (int moves = Pick(4) == 0 ? Pick(8) : 0; moves > 0; --moves) {
            Input::Move(finger, Place());
            m_driver.Step();
        }
        if (Pick(50) == 0) return;  // This one lies there until the next comes down.
        Input::Lift(finger);
        m_driver.Step(1 + Pick(2));
    }

private:
    int Pick(int count) { return std::uniform_int_distribution(0, count - 1)(m_random); }
    glm::vec2 Place() {
        return {Pick(Application::ScreenWidth()), Pick(Application::ScreenHeight())};
    }

    Driver& m_driver;
    std::mt19937 m_random;
};

bool CanTouch() {
    const Ref<GameMainController> controller = GameMainController::Instance();
    return controller && controller->GetTouchEnable() && !GameMainController::CurrentSwitch();
}

// With the back key alone, as somebody does who wants to get out.
bool FindsHome(Driver& driver) {
    for (int presses = 0; presses < 20; ++presses) {
        if (Levels::CurrentName() == "CoverPage") return true;
        Input::Press(Key::Escape);
        driver.Step(30);
        if (!driver.Until(CanTouch)) return false;
    }
    return false;
}

class AnyFinger : public testing::TestWithParam<unsigned> {};
INSTANTIATE_TEST_SUITE_P(Hands, AnyFinger, testing::Range(1u, 5u));

}  // namespace

TEST_P(AnyFinger, FindsNoWayToBreakTheGame) {
    Driver driver;
    ASSERT_TRUE(driver.Until(CanTouch));
    Hand hand(driver, GetParam());
    for (int done = 0; done < Touches; done += TouchesInARound) {
        for (int i = 0; i < TouchesInARound; ++i) hand.Touch();
        Input::CancelTouches();
        const std::string level = Levels::CurrentName();
        ASSERT_TRUE(driver.Until(CanTouch)) << "Touch is lost in " << level << " after " << done;
        ASSERT_TRUE(FindsHome(driver)) << "There is no way back from " << level;
    }
    EXPECT_EQ(Console::Count(LineKind::Exception) + Console::Count(LineKind::Critical), 0)
        << driver.Console().Text();
}
