/*
 * Keeps the state of the running application in one object, made at the first use, and hands out
 * its facts, screen, events and wish to quit. SetWindow cuts the screen out of the window and
 * stores both. Quit only records the wish and its exit code, to be asked for through IsQuitting
 * and ExitCode. ReportFocus and ReportPause raise their events only on a change.
 */
#include "engine/device/Application.h"

#include <algorithm>
#include <cmath>

#include "engine/device/Console.h"
#include "engine/device/UrlOpener.h"
#include "engine/resource/Preferences.h"
#include "engine/resource/Unsaved.h"

namespace engine {
namespace {

struct State {
    ApplicationFacts facts;
    int frameRate = 30;
    int width = 1024, height = 768;
    glm::ivec2 window{1024, 768};
    float dpi = 0;
    bool quitting = false;
    int exitCode = 0;
    bool focused = true;
    bool paused = false;
    std::string openedUrl;
    Event<bool> focusChanged;
    Event<bool> pauseChanged;
    Event<> quittingEvent;
};

State& The() {
    static State state;
    return state;
}

}  // namespace

const ApplicationFacts& Application::Facts() {
    return The().facts;
}
void Application::SetFacts(ApplicationFacts facts) {
    The().facts = std::move(facts);
}
std::string Application::PlatformName() {
    return std::string(EnumName(The().facts.platform));
}

int Application::TargetFrameRate() {
    return The().frameRate;
}
void Application::SetTargetFrameRate(int framesPerSecond) {
    The().frameRate = framesPerSecond;
}

int Application::ScreenWidth() {
    return The().width;
}
int Application::ScreenHeight() {
    return The().height;
}
float Application::ScreenDpi() {
    return The().dpi;
}
float Application::Pixels(float centimetres) {
    // 2.54 centimetres are an inch; an unknown density counts as 96 dots per inch, so 2.54 give 96
    // pixels there.
    return centimetres / 2.54f * (The().dpi > 0 ? The().dpi : 96);
}
void Application::SetScreen(int width, int height, float dpi) {
    The().width = width;
    The().height = height;
    // As large as the screen, with no borders; SetWindow and Reset put the real window in after
    // this call.
    The().window = {width, height};
    The().dpi = dpi;
}
void Application::SetWindow(int width, int height, float dpi) {
    const auto share = [](int length, float factor) {
        return static_cast<int>(std::round(static_cast<float>(length) * factor));
    };
    // Too wide a window loses width, too narrow a one height: 3000 by 1000 gives 2400 by 1000, and
    // 1000 by 1000 gives 1000 by 750.
    SetScreen(std::min(width, share(height, WidestShape)),
              std::min(height, share(width, 1 / NarrowestShape)), dpi);
    The().window = {width, height};
}
glm::ivec2 Application::WindowSize() {
    return The().window;
}
glm::ivec2 Application::ScreenCorner() {
    // Half of what is left over: a screen 2400 wide in a window of 3000 begins at 300.
    return (The().window - glm::ivec2(The().width, The().height)) / 2;
}

void Application::Quit(int exitCode) {
    // The first call decides the exit code.
    if (The().quitting) return;
    The().quitting = true;
    The().exitCode = exitCode;
}
bool Application::IsQuitting() {
    return The().quitting;
}
int Application::ExitCode() {
    return The().exitCode;
}

void Application::OpenUrl(const std::string& url) {
    The().openedUrl = url;
    Console::Log("Opening " + url.substr(0, 200));  // a mail can be long
    UrlOpener::Open(url);
}
const std::string& Application::LastOpenedUrl() {
    return The().openedUrl;
}

Event<bool>& Application::FocusChanged() {
    return The().focusChanged;
}
Event<bool>& Application::PauseChanged() {
    return The().pauseChanged;
}
Event<>& Application::Quitting() {
    return The().quittingEvent;
}

void Application::ReportFocus(bool focused) {
    if (std::exchange(The().focused, focused) != focused) The().focusChanged.Invoke(focused);
}

void Application::ReportPause(bool paused) {
    // The new value is stored before the event goes out, so listeners that ask IsPaused already
    // see it.
    if (std::exchange(The().paused, paused) == paused) return;
    The().pauseChanged.Invoke(paused);
    // A paused application may be ended without another frame.
    if (!paused) return;
    // After the listeners, whose last changes can then be saved too.
    Preferences::SaveChanges();
    Unsaved::Retry();
}

bool Application::IsPaused() {
    return The().paused;
}

void Application::Reset() {
    // The screen belongs to the window, which may outlive an engine.
    const State old = std::exchange(The(), State());
    SetScreen(old.width, old.height, old.dpi);
    The().window = old.window;
}

}  // namespace engine
