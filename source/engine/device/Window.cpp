/*
 * Opens an SDL window with an OpenGL ES 3 context, passes its events on and shows finished
 * pictures. LoadDriver can run earlier to have the driver ready; the constructor then sets SDL's
 * attributes, opens the window, fits it into the screen, and only after that makes the context and
 * reports the size. Afterwards Poll turns SDL's events into calls to Application and Input, and
 * Present swaps the buffers. Whether the window is hidden is settled in the constructor and
 * decides about smoothing, fitting, density and the waiting in Present.
 */
#include "engine/device/Window.h"

#include <EGL/egl.h>
#include <EGL/eglext.h>
#include <GLES3/gl3.h>
#include <SDL.h>

#include <algorithm>
#include <stdexcept>
#include <string_view>
#include <utility>

#include "engine/device/Application.h"
#include "engine/device/ShaderCache.h"
#include "engine/input/Input.h"

namespace engine {

struct Window::Handles {
    SDL_Window* window = nullptr;
    SDL_GLContext context = nullptr;
    GLsync last = nullptr;  // reached when the last picture is drawn
};

namespace {

// Only counts up: a window opened after the first was closed gets 2, so a number remembered from
// the first context no longer matches.
std::uint32_t contextCount = 0;
bool hasContext = false;

// Adds SDL's last error to the message, so it has to follow the failing call before another SDL
// call can replace that error.
[[noreturn]] void Fail(const std::string& what) {
    throw std::runtime_error(what + ": " + SDL_GetError() +
                             ". The packages libegl-mesa0 and libgl1-mesa-dri bring a driver that "
                             "draws in software.");
}

// Whether anything names a screen for a window to be on.
bool HasDisplay() {
    return SDL_getenv("SDL_VIDEODRIVER") || SDL_getenv("DISPLAY") || SDL_getenv("WAYLAND_DISPLAY");
}

}  // namespace

std::unique_ptr<Prepared<bool>> Window::LoadDriver() {
    // On this thread and before Begin, since the driver looks at the environment and the index
    // while it loads on the other core.
    ShaderCache::Reserve();
    auto loading = std::make_unique<Prepared<bool>>([] {
        // The first device is the one that windows are drawn with. Where this isn't known, the
        // driver is loaded with the window.
        const auto findDevices =
            reinterpret_cast<PFNEGLQUERYDEVICESEXTPROC>(eglGetProcAddress("eglQueryDevicesEXT"));
        const auto getDisplay = reinterpret_cast<PFNEGLGETPLATFORMDISPLAYEXTPROC>(
            eglGetProcAddress("eglGetPlatformDisplayEXT"));
        EGLDeviceEXT device = nullptr;
        EGLint count = 0;
        // Checked from left to right: eglGetProcAddress may give null for a function that the EGL
        // library doesn't know, and then nothing is called through it. At most one device is asked
        // for.
        return findDevices && getDisplay && findDevices(1, &device, &count) && count > 0 &&
               eglInitialize(getDisplay(EGL_PLATFORM_DEVICE_EXT, device, nullptr), nullptr,
                             nullptr);
    });
    loading->Begin();
    return loading;
}

Window::Window(const WindowOptions& options)
    : m_hidden(options.hidden || !HasDisplay()), m_handles(std::make_unique<Handles>()) {
    // SDL chooses its video driver while it initialises, so the hint has to come first.
    if (m_hidden) SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) Fail("The window can't be opened");
    // Also where the screen can't be reached.
    m_hidden |= SDL_GetCurrentVideoDriver() == std::string_view("offscreen");
    // SDL reads these attributes when it creates the window and the context; set later, they would
    // change nothing about this one.
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 24);
    // Smooth edges, where somebody sees them: a driver that draws in software is slow at them.
    SDL_GL_SetAttribute(SDL_GL_MULTISAMPLEBUFFERS, m_hidden ? 0 : 1);
    SDL_GL_SetAttribute(SDL_GL_MULTISAMPLESAMPLES, m_hidden ? 0 : 4);
    // A closure, since it may run twice: the second time the sample attributes have changed and
    // all else is the same.
    const auto open = [&] {
        return SDL_CreateWindow(
            options.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, options.width,
            options.height,
            SDL_WINDOW_OPENGL | SDL_WINDOW_ALLOW_HIGHDPI | (m_hidden ? 0 : SDL_WINDOW_RESIZABLE));
    };
    m_handles->window = open();
    if (!m_handles->window) {  // the device has none
        SDL_GL_SetAttribute(SDL_GL_MULTISAMPLEBUFFERS, 0);
        SDL_GL_SetAttribute(SDL_GL_MULTISAMPLESAMPLES, 0);
        m_handles->window = open();
    }
    if (!m_handles->window) Fail("The window can't be opened");
    // Before there is a picture to draw into: the first ones would still have the old size.
    if (!m_hidden) FitIntoScreen();
    m_handles->context = SDL_GL_CreateContext(m_handles->window);
    if (!m_handles->context) Fail("OpenGL ES 3 can't be started");
    // Works on the current context, which SDL_GL_CreateContext has just set: from here on a swap
    // waits for the screen's refresh where the driver supports that.
    SDL_GL_SetSwapInterval(1);
    ++contextCount;
    hasContext = true;
    ReportSize();
}

// ContextNumber gives 0 from the first step on. Then context, window and video subsystem go in the
// reverse order of their making, as each needs the next.
Window::~Window() {
    hasContext = false;
    if (m_handles->context) SDL_GL_DeleteContext(m_handles->context);
    if (m_handles->window) SDL_DestroyWindow(m_handles->window);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

std::uint32_t Window::ContextNumber() {
    return hasContext ? contextCount : 0;
}

// With its frame, and beside the desktop's bars.
void Window::FitIntoScreen() const {
    SDL_Window* window = m_handles->window;
    SDL_PumpEvents();  // which tell how wide the frame is
    SDL_Rect room{};
    if (SDL_GetDisplayUsableBounds(SDL_GetWindowDisplayIndex(window), &room) != 0) return;
    int top = 0, left = 0, bottom = 0, right = 0, width = 0, height = 0;
    // Where SDL can't tell the frame's size it gives zeros, and the window is fitted as if it had
    // no frame.
    SDL_GetWindowBordersSize(window, &top, &left, &bottom, &right);
    SDL_GetWindowSize(window, &width, &height);
    // What is left for the inside of the window, which is what SDL's size and position mean. With
    // 1920 x 1040 usable at 0, 0 and a frame of 30 above and 1 on the other sides, this is 1918 x
    // 1009 at 1, 30; a window of 1366 x 768 keeps its size and goes to 277, 150.
    room = {room.x + left, room.y + top, room.w - left - right, room.h - top - bottom};
    width = std::min(width, room.w);
    height = std::min(height, room.h);
    SDL_SetWindowSize(window, width, height);
    SDL_SetWindowPosition(window, room.x + (room.w - width) / 2, room.y + (room.h - height) / 2);
}

void Window::ReportSize() const {
    int width = 0, height = 0;
    // In pixels, which can be more than the window's own units: on a display scaled by two, 1366 x
    // 768 gives 2732 x 1536.
    SDL_GL_GetDrawableSize(m_handles->window, &width, &height);
    float dpi = 0;
    // Only the horizontal density is asked for. 0 is passed on when it isn't known or the window
    // is hidden.
    if (m_hidden || SDL_GetDisplayDPI(SDL_GetWindowDisplayIndex(m_handles->window), nullptr, &dpi,
                                      nullptr) != 0)
        dpi = 0;
    Application::SetWindow(width, height, dpi);
}

void Window::Poll() {
    SDL_Event event;
    while (SDL_PollEvent(&event)) {
        switch (event.type) {
            case SDL_QUIT:
                Application::Quit();
                break;
            case SDL_APP_WILLENTERBACKGROUND:
                Application::ReportPause(true);
                break;
            case SDL_APP_DIDENTERFOREGROUND:
                Application::ReportPause(false);
                break;
            case SDL_WINDOWEVENT:
                switch (event.window.event) {
                    // Comes for the program's own changes of size too, unlike
                    // SDL_WINDOWEVENT_RESIZED.
                    case SDL_WINDOWEVENT_SIZE_CHANGED:
                        ReportSize();
                        break;
                    case SDL_WINDOWEVENT_FOCUS_GAINED:
                        Application::ReportFocus(true);
                        break;
                    case SDL_WINDOWEVENT_FOCUS_LOST:
                        Application::ReportFocus(false);
                        break;
                    case SDL_WINDOWEVENT_MINIMIZED:
                        Application::ReportPause(true);
                        break;
                    case SDL_WINDOWEVENT_RESTORED:
                        Application::ReportPause(false);
                        break;
                }
                break;
        }
        // Input gets every event, also those handled above, and after the application has heard of
        // them.
        Input::Read(event);
    }
}

void Window::ComeToFront() {
    if (SDL_GetWindowFlags(m_handles->window) & SDL_WINDOW_MINIMIZED)
        SDL_RestoreWindow(m_handles->window);
    SDL_RaiseWindow(m_handles->window);
}

void Window::Present() {
    SDL_GL_SwapWindow(m_handles->window);
    if (!m_hidden) return;
    // No screen holds the game back, and what it is ahead of the driver lies in memory: so it is
    // ahead by one picture.
    const GLsync drawn = glFenceSync(GL_SYNC_GPU_COMMANDS_COMPLETE, 0);
    // Each picture waits for the one before it: the first finds no fence and returns, the second
    // waits until the first is drawn, the third until the second is.
    const GLsync before = std::exchange(m_handles->last, drawn);
    if (!before) return;
    // The flush bit sends the waiting commands off first; a fence that never left the queue would
    // never be reached.
    glClientWaitSync(before, GL_SYNC_FLUSH_COMMANDS_BIT, GL_TIMEOUT_IGNORED);
    glDeleteSync(before);
}

}  // namespace engine
