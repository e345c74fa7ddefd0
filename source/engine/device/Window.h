#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "engine/device/Prepared.h"

namespace engine {

struct WindowOptions {
    std::string title;
    // Less where the screen has no room for it.
    int width = 1366;
    int height = 768;
    // Draws in software into memory, for machines without a display.
    bool hidden = false;
};

// The application's window with its drawing context. Without a display it is hidden, and everything
// else works the same. One at a time.
class Window {
public:
    // Lets another core load the drawing driver, since that takes most of opening a window. What
    // comes before the first window then costs no time. Whoever keeps what it gives can't end
    // before that is done: the driver must not be taken away while it is being loaded.
    [[nodiscard]] static std::unique_ptr<Prepared<bool>> LoadDriver();

    // Raises std::runtime_error with a sentence that says what is missing.
    explicit Window(const WindowOptions& options);
    ~Window();
    Window(const Window&) = delete;
    Window& operator=(const Window&) = delete;

    bool IsHidden() const { return m_hidden; }
    // Tells the application and the input what has happened to the window.
    void Poll();
    // Another number for each window's drawing context; 0 while there is none.
    static std::uint32_t ContextNumber();
    // Before all other windows, also from the task bar.
    void ComeToFront();
    // Shows what was drawn.
    void Present();

private:
    void FitIntoScreen() const;
    void ReportSize() const;

    bool m_hidden;
    struct Handles;
    std::unique_ptr<Handles> m_handles;
};

}  // namespace engine
