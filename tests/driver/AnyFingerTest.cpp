#include <gtest/gtest.h>

#include <random>

#include "characters/FNCharacterManager.h"
#include "driver/Driver.h"
#include "engine/device/Application.h"
#include "engine/device/Console.h"
#include "engine/input/Input.h"
#include "engine/object/Levels.h"
#include "engine/object/World.h"
#include "engine/routine/Clock.h"
#include "engine/ui/Canvas.h"
#include "game/scenes/GameMainController.h"
#include "game/ui/FNButton.h"
#include "game/ui/FNDragButton.h"
#include "presentation/modals/AppModalView.h"
#include "support/Player.h"

using namespace engine;
using namespace game;

namespace {

// By four hands, which can play at the same time.
constexpr int Touches = 10000 / 4;
constexpr int TouchesInARound = 500;

// A child's hands: one taps, also twice, and strokes, mostly where there is something to touch. The
// thumb of the other one lies on the glass for a while, and now and then presses the back key.
class Hand {
public:
    Hand(Driver& driver, unsigned seed) : m_driver(driver), m_random(seed) {}

    void Touch() {
        if (Pick(100) == 0) return PressBack();
        if (Pick(50) == 0) MoveThumb();
        const glm::vec2 place = Place();
        for (int taps = Pick(4) == 0 ? 2 : 1; taps > 0; --taps) {
            Input::PutDown(Finger, place);
            m_driver.Step(Pick(3));
            for (int moves = Pick(3) == 0 ? Pick(8) : 0; moves > 0; --moves) {
                Input::Move(Finger, Place());
                m_driver.Step(1 + Pick(2));
            }
            Input::Lift(Finger);
            m_driver.Step(1 + Pick(2));
        }
        // Somebody who looks at what happens.
        if (Pick(10) == 0) m_driver.Step(Pick(90));
    }

private:
    static constexpr int Finger = 0, Thumb = 1;

    void PressBack() {
        Input::Press(Key::Escape);
        m_driver.Step();
        // On the title page that ends the game.
        if (Application::IsQuitting()) m_driver.Restart();
    }

    void MoveThumb() {
        Input::Lift(Thumb);
        if (Pick(2) == 0) Input::PutDown(Thumb, Anywhere());
        m_driver.Step(Pick(40));
    }

    int Pick(int count) { return std::uniform_int_distribution(0, count - 1)(m_random); }
    glm::vec2 Anywhere() {
        return {Pick(Application::ScreenWidth()), Pick(Application::ScreenHeight())};
    }
    glm::vec2 Place() {
        std::vector<Ref<SceneObject>> objects;
        // Whoever leaves at once sees little.
        for (const auto& button : World::FindComponents<FNButton>())
            if (button->ButtonID() != GameButtonID::Scene_Back || Pick(30) == 0)
                objects.push_back(&button->GetObject());
        for (const auto& tool : World::FindComponents<FNDragButton>())
            objects.push_back(&tool->GetObject());
        if (objects.empty() || Pick(4) == 0) return Anywhere();
        const SceneObject& object =
            *objects[static_cast<std::size_t>(Pick(static_cast<int>(objects.size())))];
        const Ref<Canvas> canvas = object.GetComponentInParent<Canvas>();
        return canvas && canvas->GetCamera() ? Player::Place(object).pixel : Anywhere();
    }

    Driver& m_driver;
    std::mt19937 m_random;
};

// With the back key alone, as somebody does who wants to get out.
bool FindsHome(Driver& driver) {
    for (int presses = 0; presses < 20; ++presses) {
        if (Levels::CurrentName() == "CoverPage") return true;
        Input::Press(Key::Escape);
        driver.Step(30);
        if (!driver.Until(Driver::CanTouch)) return false;
    }
    return false;
}

// What lies over the scene.
std::string OpenPopups() {
    std::string names;
    for (const auto& popup : World::FindComponents<AppModalView>()) names += popup->GetName() + " ";
    return names;
}

// Scenes change things for themselves, and have to put them right whenever they are left.
void ExpectAllAsBefore() {
    EXPECT_TRUE(Input::IsMultiTouch());
    EXPECT_EQ(Clock::TimeScale(), 1);
    EXPECT_FALSE(FNDragButton::m_CurDrag);
    const Ref<FNCharacterControl> bride = World::FindComponent<FNCharacterManager>()->MainCharacter;
    ASSERT_TRUE(bride);
    for (const FNDressItemData& item : bride->Dress()->GetDressData()) {
        const Ref<SceneObject> object = bride->Dress()->GetDressObject(item.category);
        EXPECT_TRUE(!object || object->IsActiveSelf())
            << "Nobody sees her " << EnumName(item.category);
    }
}

class AnyFinger : public testing::TestWithParam<unsigned> {};
INSTANTIATE_TEST_SUITE_P(Hands, AnyFinger, testing::Range(1u, 5u));

}  // namespace

TEST_P(AnyFinger, FindsNoWayToBreakTheGame) {
    const int widths[] = {1024, 1366, 1664, 1843};
    Application::SetScreen(widths[GetParam() % 4], 768, 0);
    Driver driver;
    ASSERT_TRUE(driver.Until(Driver::CanTouch));
    Hand hand(driver, GetParam());
    for (int done = 0; done < Touches; done += TouchesInARound) {
        for (int i = 0; i < TouchesInARound; ++i) hand.Touch();
        Input::CancelTouches();
        const std::string level = Levels::CurrentName();
        ASSERT_TRUE(driver.Until(Driver::CanTouch))
            << "Touch is lost in " << level << " after " << done;
        EXPECT_EQ(GameMainController::SceneStaus(), SceneStatus::Play)
            << "Lists and tools are dead in " << level << " after " << done;
        ASSERT_TRUE(FindsHome(driver)) << "There is no way back from " << level << " after " << done
                                       << "; open: " << OpenPopups();
        ExpectAllAsBefore();
    }
    EXPECT_EQ(Console::Count(LineKind::Exception) + Console::Count(LineKind::Critical), 0)
        << driver.Console().Text();
}
