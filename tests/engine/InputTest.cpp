/*
 * Follows input from raw finger calls and SDL events up to recognised gestures. Input collects
 * what happens between frames and shows it when FrameLoop steps, so the tests put something in,
 * step, and read the touches or what listeners wrote down. The window tests push real SDL events
 * through Window::Poll and check how places in the window become places on the screen. The gesture
 * test plays a table of finger movements and compares the gestures told and the summed movement.
 */
#include "engine/input/Input.h"

#include <SDL.h>
#include <gtest/gtest.h>

#include <functional>

#include "engine/device/Application.h"
#include "engine/device/Window.h"
#include "engine/input/Gestures.h"
#include "engine/routine/Clock.h"
#include "engine/routine/FrameLoop.h"
#include "support/Player.h"
#include "support/Stage.h"

using namespace engine;

TEST(Input, ShowsEveryTouchFrameByFrame) {
    Stage stage;
    // Steps one frame, then lists each touch as its number and phase, such as "0Began ". Every
    // call therefore uses up a frame.
    const auto phases = [] {
        FrameLoop::Step(1.0 / 30);
        std::string all;
        for (const Touch& touch : Input::Touches())
            all += std::to_string(touch.finger) + std::string(EnumName(touch.phase)) + " ";
        return all;
    };
    // Everything that a quick finger does between two frames.
    Input::PutDown(7, {10, 10});
    // All four calls fall between two frames, but a touch shows one phase per frame. So the first
    // touch begins, then ends with its movement of 10, and only then the second begins.
    Input::Move(7, {20, 10});
    Input::Lift(7);
    Input::PutDown(7, {30, 10});
    EXPECT_EQ(phases(), "0Began ");
    EXPECT_EQ(phases(), "0Ended ");
    EXPECT_EQ(Input::Touches()[0].delta, glm::vec2(10, 0));
    EXPECT_EQ(phases(), "0Began ");
    EXPECT_EQ(phases(), "0Still ");

    Input::PutDown(8, {50, 50});
    EXPECT_EQ(phases(), "0Still 1Began ");
    // Touches beyond the first are cancelled. While finger 7 stays down, putting down 9 has no
    // effect, and neither does moving the cancelled 8.
    Input::SetMultiTouch(false);
    EXPECT_EQ(phases(), "0Still 1Cancelled ");
    Input::PutDown(9, {60, 60});
    Input::Move(8, {55, 50});
    EXPECT_EQ(phases(), "0Still ");
    Input::Lift(7);
    // Number 0 is still shown as ended in this frame, so the new touch gets 1.
    Input::PutDown(9, {60, 60});
    EXPECT_EQ(phases(), "0Ended 1Began ");
    EXPECT_EQ(phases(), "1Still ");
    // A thumb that only lies there doesn't keep the other hand from playing.
    FrameLoop::Step(1);
    Input::PutDown(10, {70, 60});
    // Finger 9 was cancelled when 10 came down, so its movement is no longer shown.
    Input::Move(9, {61, 60});
    EXPECT_EQ(phases(), "1Cancelled 0Began ");
    Application::ReportFocus(false);
    EXPECT_EQ(phases(), "0Cancelled ");
    EXPECT_EQ(phases(), "");
    // The pointer keeps the place of the last touch after all touches are gone.
    EXPECT_EQ(Input::PointerPosition(), glm::vec2(70, 60));

    // The mouse stays where it is when a button is let go that no longer counts.
    constexpr long long mouse = -1;
    Application::ReportFocus(true);
    Input::PutDown(mouse, {70, 70});
    EXPECT_EQ(phases(), "0Began ");
    Application::ReportFocus(false);
    EXPECT_EQ(phases(), "0Cancelled ");
    EXPECT_EQ(phases(), "");
    Input::Move(mouse, {80, 80});
    Input::Lift(mouse);
    EXPECT_EQ(phases(), "");
    EXPECT_EQ(Input::PointerPosition(), glm::vec2(80, 80));
}

TEST(Window, IsHiddenWhereItsScreenCantBeReached) {
    setenv("SDL_VIDEODRIVER", "x11,offscreen", 1);
    // With no display to reach, x11 fails and SDL falls back to the next driver in the list,
    // offscreen.
    for (const char* name : {"DISPLAY", "DBUS_SESSION_BUS_ADDRESS"}) setenv(name, "none", 1);
    EXPECT_TRUE(Window({"test"}).IsHidden());
}

TEST(Input, ReadsTheWindowsEvents) {
    Window window({"test", 1024, 768, true});
    Stage stage;
    // Takes one event the whole way: into SDL's queue, through the window into Input, and over a
    // frame, so that its effect can be read right afterwards.
    const auto send = [&](std::uint32_t type, const std::function<void(SDL_Event&)>& fill) {
        SDL_Event event{};
        event.type = type;
        fill(event);
        SDL_PushEvent(&event);
        window.Poll();
        FrameLoop::Step(1.0 / 30, false);
    };
    send(SDL_FINGERDOWN, [](SDL_Event& event) {
        event.tfinger.fingerId = 5;
        event.tfinger.x = 0.25f;
        event.tfinger.y = 0.25f;
    });
    ASSERT_EQ(Input::Touches().size(), 1u);
    // SDL gives fingers as shares of the window, counted from the top; Input counts pixels from
    // the bottom. So x is 0.25 * 1024 = 256 and y is 768 - 0.25 * 768 = 576.
    EXPECT_EQ(Input::Touches()[0].position, glm::vec2(256, 576));
    // The mouse event that stands for the same finger says nothing new.
    send(SDL_MOUSEBUTTONDOWN, [](SDL_Event& event) {
        event.button.which = SDL_TOUCH_MOUSEID;
        event.button.button = SDL_BUTTON_LEFT;
    });
    EXPECT_EQ(Input::Touches().size(), 1u);
    send(SDL_MOUSEBUTTONDOWN, [](SDL_Event& event) {
        event.button.button = SDL_BUTTON_LEFT;
        event.button.x = 100;
        event.button.y = 68;
    });
    ASSERT_EQ(Input::Touches().size(), 2u);
    // Mouse events come in pixels, again from the top: 768 - 68 = 700.
    EXPECT_EQ(Input::Touches()[1].position, glm::vec2(100, 700));

    // The screen lies in the middle of a window that is too high.
    Application::SetWindow(600, 900, 0);
    EXPECT_EQ(Application::ScreenHeight(), 450);
    send(SDL_MOUSEMOTION, [](SDL_Event& event) {
        event.motion.x = 300;
        event.motion.y = 450;
    });
    // A screen of 450 in a window of 900 leaves bars of 225 above and below. The mouse is 450
    // above the window's bottom, and 450 - 225 = 225 on the screen.
    EXPECT_EQ(Input::Touches()[1].position, glm::vec2(300, 225));
    // Clears both touches and lets go of the mouse button, so that the loop below starts with
    // none.
    Input::CancelTouches();
    FrameLoop::Step(1.0 / 30);
    send(SDL_MOUSEBUTTONUP, [](SDL_Event& event) { event.button.button = SDL_BUTTON_LEFT; });
    // 100 lies in the upper bar, which reaches down to 225, and must give no touch; 450 is the
    // middle of the screen and gives one.
    for (const int height : {100, 450}) {
        send(SDL_MOUSEBUTTONDOWN, [&](SDL_Event& event) {
            event.button.button = SDL_BUTTON_LEFT;
            event.button.x = 300;
            event.button.y = height;
        });
        EXPECT_EQ(Input::Touches().size(), height == 450) << "The bars aren't the screen.";
        send(SDL_MOUSEBUTTONUP, [](SDL_Event& event) { event.button.button = SDL_BUTTON_LEFT; });
    }

    // Tells whether Escape counts as pressed in the frame of this event. The back key stands for
    // Escape too, and a repeat from holding a key is no new press.
    const auto press = [&](SDL_Keycode key, bool isRepeated) {
        send(SDL_KEYDOWN, [&](SDL_Event& event) {
            event.key.keysym.sym = key;
            event.key.repeat = isRepeated;
        });
        return Input::IsPressed(Key::Escape);
    };
    EXPECT_TRUE(press(SDLK_AC_BACK, false));
    EXPECT_FALSE(press(SDLK_AC_BACK, true));
    EXPECT_TRUE(press(SDLK_ESCAPE, false));
    // A press lasts for one frame, even though no key was let go.
    FrameLoop::Step(1.0 / 30);
    EXPECT_FALSE(Input::IsPressed(Key::Escape));
}

namespace {

// Writes down what was recognised, with phases as +, . and -.
struct Watcher {
    Watcher() {
        Gestures::Tapped().Add([this](const TapGesture&) { told += "tap "; });
        Gestures::LongPressed().Add([this](const TapGesture&) { told += "long "; });
        Gestures::Dragged().Add([this](const DragGesture& drag) {
            EXPECT_EQ(Input::PointerPosition(), drag.position);
            Tell("drag", drag.phase, drag.delta);
        });
        Gestures::DraggedByTwo().Add(
            [this](const DragGesture& drag) { Tell("two", drag.phase, drag.delta); });
        Gestures::Pinched().Add([this](const PinchGesture& pinch) {
            // A pinch has a single number as its delta, which goes into x: spreading from 100 to
            // 250 gives {150, 0}.
            Tell("pinch", pinch.phase, {pinch.delta, 0});
        });
        Gestures::Swiped().Add([this](const SwipeGesture&) { told += "swipe "; });
        Gestures::FingerDown().Add([this](const FingerGesture&) { told += "down "; });
        Gestures::FingerUp().Add([this](const FingerGesture&) { told += "up "; });
    }
    // Phases between start and end add to the way but write nothing, so the text doesn't depend on
    // how many frames a movement takes.
    void Tell(const char* name, GesturePhase phase, const glm::vec2& delta) {
        if (phase == GesturePhase::Started) told += name + std::string(" ");
        if (phase == GesturePhase::Ended) told += "end ";
        way += delta;
    }

    std::string told;
    glm::vec2 way{0};  // all deltas together
};

}  // namespace

TEST(Gestures, AreRecognisedByWhatTheFingersDo) {
    Stage stage;
    Watcher watcher;
    const struct {
        const char* what;
        std::function<void()> play;
        const char* told;
        glm::vec2 way;
    } cases[] = {
        {"a tap", [] { Player::Tap(glm::vec2(500, 300)); }, "down tap up ", {0, 0}},
        {"a press", [] { Player::Hold(glm::vec2(500, 300), 1); }, "down long up ", {0, 0}},
        {"a drag",
         [] { Player::Drag(glm::vec2(500, 300), glm::vec2(400, 320)); },
         "down drag end up ",
         {-100, 20}},
        {"a swipe",
         [] { Player::Swipe(glm::vec2(500, 300), glm::vec2(300, 300)); },
         "down drag swipe end up ",
         {-200, 0}},
        {"fingers spread",
         [] { Player::Pinch(glm::vec2(500, 300), 100, 250); },
         "down down pinch end up up ",
         {150, 0}},
        {"two fingers together",
         [] {
             Player::PutDown(glm::vec2(500, 300), 0);
             Player::PutDown(glm::vec2(600, 300), 1);
             // Lets no frame pass by itself, unlike a movement by Player. Both fingers end 100
             // higher and as far apart as before, so this is a movement by two and no pinch.
             Input::Move(0, {500, 400});
             Player::MoveTo(glm::vec2(600, 400), 1);
             Player::Lift(0);
             Player::Lift(1);
         },
         "down down two end up up ",
         {0, 100}},
        {"a second finger ends a drag when it moves",
         [] {
             Player::PutDown(glm::vec2(500, 300), 0);
             Player::MoveTo(glm::vec2(540, 300), 0);
             Player::PutDown(glm::vec2(600, 300), 1);
             // The second finger is down but still, so the first goes on dragging and adds 20
             // upwards. Once the second moves, the drag ends, and its 40 don't count: the way
             // stays {40, 20}.
             Player::MoveTo(glm::vec2(540, 320), 0);
             Player::MoveTo(glm::vec2(640, 300), 1);
             Player::Lift(1);
             Player::Lift(0);
         },
         "down drag down end up up ",
         {40, 20}},
        {"a thumb rests on the glass while the other hand plays",
         [] {
             Player::PutDown(glm::vec2(100, 100), 0);
             // Long enough for a long press, after which the thumb no longer counts as one of two
             // fingers: the other hand can drag and tap as if alone.
             Player::Wait(1);
             Player::PutDown(glm::vec2(500, 300), 1);
             Player::MoveTo(glm::vec2(540, 300), 1);
             Player::Lift(1);
             Player::PutDown(glm::vec2(500, 300), 1);
             Player::Lift(1);
             Player::Lift(0);
         },
         "down long down drag end up down tap up up ",
         {40, 0}},
        {"the window loses focus in a drag",
         [] {
             Player::PutDown(glm::vec2(500, 300));
             Player::MoveTo(glm::vec2(540, 300));
             // Nobody lifts the finger here; losing focus alone has to end the drag and report the
             // finger as up.
             Application::ReportFocus(false);
             Player::Wait(0.1f);
         },
         "down drag end up ",
         {40, 0}},
    };
    Clock::SetTimeScale(0);  // fingers move while the game stands still
    for (const auto& one : cases) {
        // One watcher listens through all cases, so what the last one left must go first.
        watcher.told.clear();
        watcher.way = {0, 0};
        one.play();
        Player::Wait(0.1f);
        EXPECT_EQ(watcher.told, one.told) << one.what;
        EXPECT_NEAR(glm::distance(watcher.way, one.way), 0, 0.01) << one.what;
    }
}
