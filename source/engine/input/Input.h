#pragma once

#include <optional>
#include <string>
#include <vector>

#include <glm/vec2.hpp>

union SDL_Event;

namespace engine {

enum class TouchPhase { Began, Moved, Still, Ended, Cancelled };

// One finger on the screen, or the mouse with its button held. Places are in pixels from the lower
// left corner.
struct Touch {
    // The lowest number that was free when it came down.
    int finger = 0;
    TouchPhase phase = TouchPhase::Began;
    glm::vec2 position{0};
    glm::vec2 delta{0};  // since the last frame
    glm::vec2 start{0};
    // It only lies there, as a thumb does that holds the device: it had been still for a while when
    // another came down, or came down while another moved. It acts as soon as it moves.
    bool rests = false;

    bool IsOver() const { return phase == TouchPhase::Ended || phase == TouchPhase::Cancelled; }
};

// Android's back key counts as Escape.
enum class Key { Escape, Enter, Backspace, Delete, Left, Right, Up, Down, Home, End };

// What the player does with fingers, mouse and keys, frame by frame. A finger begins or ends at
// most once a frame, so that everybody sees the shortest tap; what came too early waits.
class Input {
public:
    // This frame's touches, in the order in which they came down. One that is over is listed for
    // one frame more.
    static const std::vector<Touch>& Touches();
    // Where the finger is whose doings are being told, else where the first one is, or was last;
    // the mouse also without its button.
    static glm::vec2 PointerPosition();
    static bool IsMultiTouch();
    // With it off, only one finger counts: the first that doesn't rest.
    static void SetMultiTouch(bool on);

    // Whether the key went down in this frame, and all that did.
    static bool IsPressed(Key key);
    static const std::vector<Key>& PressedKeys();
    // What was typed in this frame.
    static const std::string& TypedText();
    // How far the wheel was turned in this frame, up and to the right positive.
    static glm::vec2 Wheel();
    // Shows or hides the device's own keyboard.
    static void ShowKeyboard(bool show);

    // What happened, from the window or by hand. The device's number tells its fingers apart.
    static void PutDown(long long deviceFinger, const glm::vec2& position);
    static void Move(long long deviceFinger, const glm::vec2& position);
    static void Lift(long long deviceFinger);
    static void Press(Key key);
    static void Type(const std::string& text);
    static void Turn(const glm::vec2& steps);
    static void Read(const SDL_Event& event);
    // Ends all touches; their fingers do nothing more until they are lifted.
    static void CancelTouches();
    // While something else covers the game no finger reaches it, and those that come down meanwhile
    // never do.
    static void SetBlocked(bool blocked);
    // Whether a finger or the mouse is down, also one that doesn't count.
    static bool IsHeld();

    // The frame loop's step.
    static void BeginFrame();
    static void Reset();
};

// While it lives, that is where the pointer is: who hears what one of several fingers does and asks
// for the place gets that finger's.
class PointerAt {
public:
    explicit PointerAt(const glm::vec2& position);
    ~PointerAt();
    PointerAt(const PointerAt&) = delete;
    PointerAt& operator=(const PointerAt&) = delete;

private:
    std::optional<glm::vec2> m_before;
};

}  // namespace engine
