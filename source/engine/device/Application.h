#pragma once

#include <filesystem>
#include <string>

#include <glm/vec2.hpp>

#include "engine/object/Enums.h"
#include "engine/object/Event.h"

namespace engine {

enum class Platform { Android, IOS, Linux, Windows, MacOS };

// Facts about the running application that a start sets once.
struct ApplicationFacts {
    std::string name, company, bundleId;
    std::string version = "1.0.0";
    // The game is written for Android and presents itself so unless told otherwise.
    Platform platform = Platform::Android;
    bool isDebugBuild = false;
    // Set by development tools that run parts of the game.
    bool isEditor = false;
    std::string language = "English";
    std::string deviceModel = "Desktop";
    // Where the player's data stays, what may be deleted at any time, and what came with the game.
    std::filesystem::path dataFolder;
    std::filesystem::path cacheFolder;
    std::filesystem::path shippedFolder;
};

// The running application: its facts, its events, its end.
class Application {
public:
    static const ApplicationFacts& Facts();
    static void SetFacts(ApplicationFacts facts);
    // "Android", "IOS", "Linux", ...: also the folder of a platform's own resources.
    static std::string PlatformName();

    static int TargetFrameRate();
    static void SetTargetFrameRate(int framesPerSecond);

    // The screen in pixels; dots per inch are 0 where the device doesn't report them. It is the
    // window, or the largest part in its middle whose shape lies between the two: everything can
    // rely on that, and the rest stays black.
    static constexpr float NarrowestShape = 4.0f / 3, WidestShape = 2.4f;
    static int ScreenWidth();
    static int ScreenHeight();
    static float ScreenDpi();
    // How many pixels that is on this screen.
    static float Pixels(float centimetres);
    static void SetWindow(int width, int height, float dpi);
    static glm::ivec2 WindowSize();
    // Of the screen's lower left corner in the window.
    static glm::ivec2 ScreenCorner();
    // Of that shape, whichever it is.
    static void SetScreen(int width, int height, float dpi);

    // Ends the application after this frame.
    static void Quit(int exitCode = 0);
    static bool IsQuitting();
    static int ExitCode();
    // Opens a page or a store in whatever the device has for it.
    static void OpenUrl(const std::string& url);
    // What OpenUrl was last asked for.
    static const std::string& LastOpenedUrl();

    static Event<bool>& FocusChanged();
    static Event<bool>& PauseChanged();
    // Goes out once, while everything still stands.
    static Event<>& Quitting();

    // The window tells the application; tests do it in its place.
    static void ReportFocus(bool focused);
    static void ReportPause(bool paused);
    static bool IsPaused();
    static void Reset();
};

}  // namespace engine
