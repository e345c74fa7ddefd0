#include "engine/input/Input.h"

#include <SDL.h>

#include <algorithm>
#include <optional>
#include <set>
#include <utility>

#include <glm/geometric.hpp>

#include "engine/device/Application.h"
#include "engine/routine/Clock.h"

namespace engine {
namespace {

constexpr long long MouseFinger = -1;
// A finger rests that has been still for so many seconds, not far from where it came down; in
// centimetres. Who carries something and waits is farther away.
constexpr double RestTime = 0.8;
constexpr float RestDistance = 1;
constexpr float Stillness = 0.2f;

struct Happening {
    enum class Kind { Down, Move, Up } kind;
    long long device;
    glm::vec2 position;
};

// What else is known of a touch.
struct Source {
    long long device;
    // Since when it has been about there.
    glm::vec2 place;
    double since;
};

struct State {
    std::vector<Happening> waiting;
    std::vector<Touch> touches;
    std::vector<Source> sources;  // beside the touches
    glm::vec2 pointer{0};
    std::optional<glm::vec2> toldPointer;
    bool multiTouch = true;
    bool cancel = false;
    bool blocked = false;
    std::set<long long> held;  // by the device's numbers, whether they count or not
    std::vector<Key> waitingKeys, keys;
    std::string waitingText, text;
    glm::vec2 waitingWheel{0}, wheel{0};
};

State& The() {
    static State state;
    return state;
}

constexpr std::size_t None = static_cast<std::size_t>(-1);

std::size_t FindTouch(long long device) {
    const std::vector<Source>& sources = The().sources;
    for (std::size_t i = 0; i < sources.size(); ++i)
        if (sources[i].device == device) return i;
    return None;
}

template <class F>
bool AnyActing(F&& fits) {
    const auto& touches = The().touches;
    return std::any_of(touches.begin(), touches.end(), [&](const Touch& touch) {
        return !touch.IsOver() && !touch.rests && fits(touch);
    });
}

bool IsNear(const glm::vec2& a, const glm::vec2& b, float centimetres) {
    return glm::distance(a, b) <= Application::Pixels(centimetres);
}

// When a finger begins to act.
void FindResting() {
    State& state = The();
    for (std::size_t i = 0; i < state.touches.size(); ++i)
        if (Clock::RealTime() - state.sources[i].since > RestTime &&
            IsNear(state.touches[i].position, state.touches[i].start, RestDistance))
            state.touches[i].rests = true;
}

int FreeNumber() {
    int number = 0;
    const auto isTaken = [&](const Touch& touch) { return touch.finger == number; };
    while (std::any_of(The().touches.begin(), The().touches.end(), isTaken)) ++number;
    return number;
}

// Drops what ended in the last frame; the others stand still until something is heard of them.
void AgeTouches() {
    State& state = The();
    for (std::size_t i = state.touches.size(); i-- > 0;) {
        Touch& touch = state.touches[i];
        if (touch.IsOver()) {
            state.touches.erase(state.touches.begin() + static_cast<std::ptrdiff_t>(i));
            state.sources.erase(state.sources.begin() + static_cast<std::ptrdiff_t>(i));
            continue;
        }
        touch.phase = TouchPhase::Still;
        touch.delta = {0, 0};
    }
}

// All but the first few.
void CancelTouchesFrom(int remaining) {
    for (Touch& touch : The().touches)
        if (!touch.IsOver() && remaining-- <= 0) touch.phase = TouchPhase::Cancelled;
}

// The bars beside it, in a window of another shape, take no touches: behind them lies what scenes
// have put out of sight.
bool IsOnScreen(const glm::vec2& place) {
    return place.x >= 0 && place.y >= 0 &&
           place.x <= static_cast<float>(Application::ScreenWidth()) &&
           place.y <= static_cast<float>(Application::ScreenHeight());
}

void PutTouchDown(const Happening& happening) {
    if (!IsOnScreen(happening.position)) return;
    State& state = The();
    FindResting();
    if (!state.multiTouch) {
        if (AnyActing([](const Touch&) { return true; })) return;
        CancelTouchesFrom(0);
    }
    const bool rests = AnyActing(
        [](const Touch& touch) { return !IsNear(touch.position, touch.start, Stillness); });
    state.touches.push_back(
        {FreeNumber(), TouchPhase::Began, happening.position, {0, 0}, happening.position, rests});
    state.sources.push_back({happening.device, happening.position, Clock::RealTime()});
}

void Apply(const Happening& happening) {
    State& state = The();
    const std::size_t index = FindTouch(happening.device);
    if (happening.kind == Happening::Kind::Down) {
        if (index == None) PutTouchDown(happening);
        return;
    }
    // It came down while it didn't count, or another finger has just taken its place.
    if (index == None || state.touches[index].IsOver()) return;
    Touch& touch = state.touches[index];
    if (happening.kind == Happening::Kind::Up) {
        touch.phase = TouchPhase::Ended;
        return;
    }
    touch.delta += happening.position - touch.position;
    touch.position = happening.position;
    if (touch.delta != glm::vec2(0)) touch.phase = TouchPhase::Moved;
    Source& source = state.sources[index];
    if (IsNear(touch.position, source.place, Stillness)) return;
    source.place = touch.position;
    source.since = Clock::RealTime();
    if (std::exchange(touch.rests, false)) FindResting();
}

// What happened to one finger after it began or ended waits for the next frame.
void ApplyWaiting() {
    State& state = The();
    std::vector<Happening> later;
    std::vector<long long> done;
    for (const Happening& happening : std::exchange(state.waiting, {})) {
        if (std::find(done.begin(), done.end(), happening.device) != done.end()) {
            later.push_back(happening);
            continue;
        }
        Apply(happening);
        if (happening.kind != Happening::Kind::Move) done.push_back(happening.device);
    }
    state.waiting = std::move(later);
}

// In shares of the window, from its upper left corner.
glm::vec2 FromWindow(const glm::vec2& place) {
    return glm::vec2(place.x, 1 - place.y) * glm::vec2(Application::WindowSize()) -
           glm::vec2(Application::ScreenCorner());
}

glm::vec2 FromMouse(std::uint32_t windowId, int x, int y) {
    // Windows count in points, which may be larger than pixels.
    glm::ivec2 size(0);
    if (SDL_Window* window = SDL_GetWindowFromID(windowId))
        SDL_GetWindowSize(window, &size.x, &size.y);
    if (size.x <= 0 || size.y <= 0) size = Application::WindowSize();
    return FromWindow(glm::vec2(x, y) / glm::vec2(size));
}

glm::vec2 FromFinger(const SDL_TouchFingerEvent& finger) {
    return FromWindow({finger.x, finger.y});
}

void ReadKey(const SDL_KeyboardEvent& event) {
    static const std::pair<SDL_Keycode, Key> keys[] = {
        {SDLK_ESCAPE, Key::Escape},  {SDLK_AC_BACK, Key::Escape},      {SDLK_RETURN, Key::Enter},
        {SDLK_KP_ENTER, Key::Enter}, {SDLK_BACKSPACE, Key::Backspace}, {SDLK_DELETE, Key::Delete},
        {SDLK_LEFT, Key::Left},      {SDLK_RIGHT, Key::Right},         {SDLK_UP, Key::Up},
        {SDLK_DOWN, Key::Down},      {SDLK_HOME, Key::Home},           {SDLK_END, Key::End}};
    for (const auto& [code, key] : keys)
        if (code == event.keysym.sym && !(event.repeat && key == Key::Escape)) Input::Press(key);
}

}  // namespace

const std::vector<Touch>& Input::Touches() {
    return The().touches;
}
glm::vec2 Input::PointerPosition() {
    return The().toldPointer.value_or(The().pointer);
}
bool Input::IsMultiTouch() {
    return The().multiTouch;
}
void Input::SetMultiTouch(bool on) {
    The().multiTouch = on;
}

bool Input::IsPressed(Key key) {
    return std::find(The().keys.begin(), The().keys.end(), key) != The().keys.end();
}
const std::vector<Key>& Input::PressedKeys() {
    return The().keys;
}
const std::string& Input::TypedText() {
    return The().text;
}
glm::vec2 Input::Wheel() {
    return The().wheel;
}

void Input::ShowKeyboard(bool show) {
    if (show)
        SDL_StartTextInput();
    else
        SDL_StopTextInput();
}

void Input::PutDown(long long deviceFinger, const glm::vec2& position) {
    The().held.insert(deviceFinger);
    The().waiting.push_back({Happening::Kind::Down, deviceFinger, position});
}
void Input::Move(long long deviceFinger, const glm::vec2& position) {
    The().waiting.push_back({Happening::Kind::Move, deviceFinger, position});
}
void Input::Lift(long long deviceFinger) {
    The().held.erase(deviceFinger);
    The().waiting.push_back({Happening::Kind::Up, deviceFinger, {0, 0}});
}
void Input::Press(Key key) {
    The().waitingKeys.push_back(key);
}
void Input::Type(const std::string& text) {
    The().waitingText += text;
}
void Input::Turn(const glm::vec2& steps) {
    The().waitingWheel += steps;
}
void Input::CancelTouches() {
    The().cancel = true;
}
void Input::SetBlocked(bool blocked) {
    // Also what is waiting at the end of the block belongs to what covered the game.
    CancelTouches();
    The().blocked = blocked;
}
bool Input::IsHeld() {
    return !The().held.empty();
}

void Input::Read(const SDL_Event& event) {
    // Some devices report the mouse as a finger too, and fingers as a mouse.
    const bool isFinger = event.type >= SDL_FINGERDOWN && event.type <= SDL_FINGERMOTION;
    if (isFinger && event.tfinger.touchId == SDL_MOUSE_TOUCHID) return;
    switch (event.type) {
        case SDL_FINGERDOWN:
            return PutDown(event.tfinger.fingerId, FromFinger(event.tfinger));
        case SDL_FINGERMOTION:
            return Move(event.tfinger.fingerId, FromFinger(event.tfinger));
        case SDL_FINGERUP:
            Move(event.tfinger.fingerId, FromFinger(event.tfinger));
            return Lift(event.tfinger.fingerId);
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP: {
            if (event.button.which == SDL_TOUCH_MOUSEID || event.button.button != SDL_BUTTON_LEFT)
                return;
            const glm::vec2 place =
                FromMouse(event.button.windowID, event.button.x, event.button.y);
            if (event.type == SDL_MOUSEBUTTONDOWN) return PutDown(MouseFinger, place);
            Move(MouseFinger, place);
            return Lift(MouseFinger);
        }
        case SDL_MOUSEMOTION:
            if (event.motion.which != SDL_TOUCH_MOUSEID)
                Move(MouseFinger, FromMouse(event.motion.windowID, event.motion.x, event.motion.y));
            return;
        case SDL_MOUSEWHEEL:
            return Turn({event.wheel.preciseX, event.wheel.preciseY});
        case SDL_KEYDOWN:
            return ReadKey(event.key);
        case SDL_TEXTINPUT:
            return Type(event.text.text);
    }
}

void Input::BeginFrame() {
    State& state = The();
    AgeTouches();
    for (const Happening& happening : state.waiting)
        // A button that is let go says no place.
        if (happening.device == MouseFinger && happening.kind != Happening::Kind::Up)
            state.pointer = happening.position;
    if (std::exchange(state.cancel, false) || state.blocked) {
        // What has been heard since belongs to the fingers that no longer count.
        state.waiting.clear();
        state.waitingWheel = {0, 0};
        CancelTouchesFrom(0);
    }
    ApplyWaiting();
    if (!state.multiTouch) CancelTouchesFrom(1);
    if (!state.touches.empty()) state.pointer = state.touches.front().position;
    state.keys = std::exchange(state.waitingKeys, {});
    state.text = std::exchange(state.waitingText, {});
    state.wheel = std::exchange(state.waitingWheel, {0, 0});
}

PointerAt::PointerAt(const glm::vec2& position)
    : m_before(std::exchange(The().toldPointer, position)) {}
PointerAt::~PointerAt() {
    The().toldPointer = m_before;
}

void Input::Reset() {
    The() = State();
}

}  // namespace engine
