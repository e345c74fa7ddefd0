/*
 * Plays taps, drags, keys and typing on controls of the interface and checks what they report and
 * where they leave things. A test puts objects on a Stage, acts through Player, Input or the
 * control itself, and compares counts, texts or positions. Steps within a test build on one
 * another: the state that one expectation leaves is where the next begins, so moving a step
 * changes what the later ones mean. Layout and typed text get a short wait before they are looked
 * at.
 */
#include <SDL_keyboard.h>
#include <gtest/gtest.h>

#include "engine/device/Application.h"
#include "engine/input/Input.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/GridLayout.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"
#include "support/Player.h"
#include "support/Stage.h"

using namespace engine;

namespace {

// The Image comes along because it is what the pointer hits; a control alone would give a tap
// nothing to land on.
template <class T>
T& AddControl(const Stage& stage, const std::string& name, const Rect& place,
              SceneObject* parent = nullptr) {
    SceneObject& object = stage.Add(name, place, parent);
    object.AddComponent<Image>();
    return object.AddComponent<T>();
}

RectTransform& RectOf(const Component& component) {
    return dynamic_cast<RectTransform&>(component.GetTransform());
}

}  // namespace

TEST(Button, ReactsWhileItMay) {
    Stage stage;
    auto& button = AddControl<Button>(stage, "button", {0, 0, 100, 100});
    int clicks = 0;
    button.Clicked().Add([&] { ++clicks; });
    const auto countAfter = [&](const std::function<void()>& change) {
        // Counting starts after the change, so a click that the change itself caused would not be
        // taken for the tap's.
        change();
        clicks = 0;
        Player::Tap("button");
        return clicks;
    };
    auto& group = stage.Canvas().GetObject().AddComponent<CanvasGroup>();
    EXPECT_EQ(countAfter([] {}), 1);
    EXPECT_EQ(countAfter([&] { button.SetInteractable(false); }), 0);
    EXPECT_EQ(countAfter([&] { button.SetInteractable(true); }), 1);
    // The button itself may react again by now, so this zero comes from the group on the canvas.
    EXPECT_EQ(countAfter([&] { group.SetInteractable(false); }), 0);
    EXPECT_EQ(countAfter([&] { group.SetInteractable(true); }), 1);
    EXPECT_EQ(countAfter([&] { button.SetEnabled(false); }), 0);
}

TEST(Toggle, OneOfAGroupIsOn) {
    Stage stage;
    auto& group = stage.Canvas().GetObject().AddComponent<ToggleGroup>();
    std::string told;
    std::vector<Toggle*> toggles;
    for (const char* name : {"a", "b", "c"}) {
        auto& toggle =
            AddControl<Toggle>(stage, name, {static_cast<float>(toggles.size()) * 100, 0, 80, 80});
        toggle.SetGroup(&group);
        // The name is captured by value because the handler outlives the loop variable. A message
        // is the sign, the toggle, then whichever one the group calls on.
        toggle.Changed().Add([&, name](bool on) {
            told += (on ? "+" : "-") + std::string(name);
            // Whoever hears of it finds the new state.
            told += group.GetOn() ? group.GetOn()->GetName() : "";
        });
        toggles.push_back(&toggle);
    }
    const auto tap = [&](const char* name) {
        Player::Tap(name);
        return std::exchange(told, "");
    };
    EXPECT_EQ(tap("a"), "+aa");
    // Reads as -a then b, +b then b: the old one is told first, and the group already names b by
    // then.
    EXPECT_EQ(tap("b"), "-ab+bb");
    EXPECT_EQ(tap("b"), "");
    group.SetAllowSwitchOff(true);
    // With nothing on, GetOn gives null and no name follows the sign.
    EXPECT_EQ(tap("b"), "-b");
    toggles[2]->SetOn(true);
    group.SwitchAllOff();
    EXPECT_EQ(told, "+cc-c");

    // Changed while they are hidden.
    toggles[0]->SetOn(true);
    group.GetObject().SetActive(false);
    toggles[1]->SetOn(true);
    group.GetObject().SetActive(true);
    EXPECT_FALSE(toggles[0]->IsOn());
    toggles[1]->SetGroup(nullptr);
    toggles[2]->SetOn(true);
    // Toggle b was on when it left, so it comes back on, and c gives way to it: the one that joins
    // wins.
    toggles[1]->SetGroup(&group);
    EXPECT_FALSE(toggles[2]->IsOn());
}

TEST(GridLayout, PutsCellsIntoRows) {
    Stage stage;
    SceneObject& list = stage.Add("list", {0, 0, 350, 400});
    auto& grid = list.AddComponent<GridLayout>();
    std::vector<SceneObject*> cells;
    for (int i = 0; i < 5; ++i) cells.push_back(&stage.Add("cell", {0, 0, 10, 10}, &list));
    cells[1]->SetActive(false);
    grid.SetSpacing({10, 20});
    // The fourth number is the room at the top, the first that at the left. With cells of 100 by
    // 100, whatever size they had before, the first centre is at -175 + 5 + 50 = -120 and 200 - 15
    // - 50 = 135.
    grid.SetPadding({5, 0, 5, 15});
    const auto placeOf = [&](int cell) {
        Player::Wait(0.01f);
        return glm::vec2(cells[static_cast<std::size_t>(cell)]->GetTransform().GetLocalPosition());
    };
    // Three fit beside each other; the hidden one takes no cell.
    EXPECT_EQ(placeOf(0), glm::vec2(-120, 135));
    EXPECT_EQ(placeOf(3), glm::vec2(100, 135));
    EXPECT_EQ(placeOf(4), glm::vec2(-120, 15));
    EXPECT_EQ(RectOf(grid).GetSize(), glm::vec2(350, 400));
    // Three columns need 5 + 300 + 20 + 5 = 330, two rows 15 + 200 + 20 = 235. Without a limit the
    // four shown cells stand in one row: 10 + 400 + 30 = 440 by 115.
    EXPECT_EQ(grid.GetNeededSize(350), glm::vec2(330, 235));
    EXPECT_EQ(grid.GetNeededSize(std::nullopt), glm::vec2(440, 115));

    // A cell that was moved stays there until something changes.
    cells[0]->GetTransform().SetLocalPosition({0, 0, 0});
    EXPECT_EQ(placeOf(0), glm::vec2(0, 0));
    cells[4]->GetTransform().SetSiblingIndex(0);
    EXPECT_EQ(placeOf(4), glm::vec2(-120, 135));
    EXPECT_EQ(placeOf(0), glm::vec2(-10, 135));

    // Switched off, it leaves everything alone.
    grid.SetEnabled(false);
    cells[1]->SetActive(true);
    cells[0]->GetTransform().SetLocalPosition({0, 0, 0});
    EXPECT_EQ(placeOf(0), glm::vec2(0, 0));
    grid.SetEnabled(true);
    EXPECT_EQ(placeOf(0), glm::vec2(-10, 135));

    grid.SetConstraint(GridConstraint::Rows, 1);
    grid.SetAlignment(Alignment::Middle);
    // Five cells take 540, so the first centre is at -220 and cell 0, second in order, at -110.
    // The top padding leaves -200 to 185, whose middle is -7.5.
    EXPECT_EQ(placeOf(0), glm::vec2(-110, -7.5f));
}

TEST(ScrollView, FollowsTheFingerAndRunsOut) {
    Stage stage;
    auto& view = AddControl<ScrollView>(stage, "view", {0, 0, 200, 300});
    SceneObject& content = stage.Add("content", {0, 0, 200, 900}, &view.GetObject());
    RectTransform& rect = dynamic_cast<RectTransform&>(content.GetTransform());
    view.SetContent(&rect);
    view.SetVerticalPosition(1);
    // At 1 the upper edges meet, which puts the content (900 - 300) / 2 = 300 below the middle.
    EXPECT_FLOAT_EQ(rect.GetLocalPosition().y, -300);
    EXPECT_FLOAT_EQ(view.GetPosition().y, 1);

    // As far as the finger goes once it drags, and no further after a rest.
    Player::PutDown("view");
    Player::MoveTo(glm::vec2(512, 404));
    // The first 20 pixels start the drag; just these 100 move the content, from -300 to -200.
    Player::MoveTo(glm::vec2(512, 504));
    Player::Wait(0.05f);
    Player::Lift();
    Player::Wait(1);
    EXPECT_NEAR(rect.GetLocalPosition().y, -200, 0.01);
    EXPECT_FLOAT_EQ(rect.GetLocalPosition().x, 0);
    // Thrown, it runs on, and stops at its end.
    Player::Swipe("view", glm::vec2(512, 464), 0.1f);
    const float atRelease = rect.GetLocalPosition().y;
    Player::Wait(0.2f);
    EXPECT_GT(rect.GetLocalPosition().y, atRelease + 20);
    // Pulled beyond the edge, it follows only a little, and springs back.
    view.SetVerticalPosition(1);
    Player::PutDown("view");
    Player::MoveTo(glm::vec2(512, 364));
    Player::MoveTo(glm::vec2(512, 164));
    EXPECT_LT(rect.GetLocalPosition().y, -310);
    EXPECT_GT(rect.GetLocalPosition().y, -400);
    Player::Lift();
    Player::Wait(1);
    EXPECT_NEAR(rect.GetLocalPosition().y, -300, 0.1);

    // A second finger takes over from where it is.
    Player::PutDown(glm::vec2(512, 284));
    Player::MoveTo(glm::vec2(512, 334));
    Player::PutDown(glm::vec2(512, 434), 1);
    Player::MoveTo(glm::vec2(512, 484), 1);
    const float atTakeover = rect.GetLocalPosition().y;
    Player::MoveTo(glm::vec2(512, 335));
    EXPECT_NEAR(rect.GetLocalPosition().y, atTakeover, 0.1);
    Player::Lift();
    Player::MoveTo(glm::vec2(512, 494), 1);
    EXPECT_NEAR(rect.GetLocalPosition().y, atTakeover + 10, 0.1);
    Player::Lift(1);
    view.SetVerticalPosition(1);

    // Others may pass on drags that they have received; switched off, it takes none.
    PointerEvent event;
    view.OnBeginDrag(event);
    event.position = {0, 50};
    view.OnDrag(event);
    EXPECT_GT(rect.GetLocalPosition().y, -300);
    view.SetEnabled(false);
    const float before = rect.GetLocalPosition().y;
    view.OnBeginDrag(event);
    event.position = {0, 90};
    view.OnDrag(event);
    EXPECT_FLOAT_EQ(rect.GetLocalPosition().y, before);
}

TEST(InputField, TakesWhatIsTyped) {
    Stage stage;
    auto& field = AddControl<InputField>(stage, "field", {0, 0, 300, 60});
    std::string told;
    field.Entered().Add([&](const std::string& text) { told += text + "!"; });
    const auto press = [](std::initializer_list<Key> keys) {
        for (const Key key : keys) Input::Press(key);
        Player::Wait(0.01f);
    };
    Input::Type("not yet");
    press({});
    Player::Tap("field");
    Input::Type("Müller");
    press({});
    // Delete takes the whole ü, though it is two bytes in UTF-8, and Backspace the e before the r.
    // The caret stays between l and r, where the next letter goes in.
    press({Key::Home, Key::Right, Key::Delete, Key::End, Key::Left, Key::Backspace});
    EXPECT_EQ(field.GetText(), "Mllr");
    Input::Type("日");
    press({});
    EXPECT_EQ(field.GetText(), "Mll日r");
    EXPECT_EQ(told, "");
    press({Key::Enter});
    EXPECT_EQ(told, "Mll日r!");
    // Enter has ended the input, so this goes nowhere.
    Input::Type("over");
    press({});
    EXPECT_EQ(field.GetText(), "Mll日r");

    // Hidden in the middle of it, it takes the device's keyboard along.
    for (const bool destroyed : {false, true}) {
        Player::Tap("field");
        EXPECT_TRUE(SDL_IsTextInputActive());
        if (destroyed)
            field.GetObject().DestroyNow();
        else
            field.GetObject().SetActive(false);
        EXPECT_FALSE(SDL_IsTextInputActive());
        if (!destroyed) field.GetObject().SetActive(true);
    }
    EXPECT_EQ(told, "Mll日r!");
}
