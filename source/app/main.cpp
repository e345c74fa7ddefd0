/*
 * Runs the game from the command line. main turns the arguments into Wishes and exceptions into
 * exit codes; Play sets up the options, the claim on the data folder, the engine and the window in
 * that order, and PlayFrames drives the loop. With --frames the game advances in equal steps
 * without waiting; otherwise it keeps to the frame rate until it quits. The exit code is 2 for a
 * wrong argument and 1 for a failure, unless the game sets one itself.
 */
#include <SDL.h>
#include <fmt/format.h>

#include <charconv>
#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <exception>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <thread>
#include <vector>

#include "app/App.h"
#include "app/OnlyGame.h"
#include "core/logging/EngineLoggerProvider.h"
#include "engine/device/Application.h"
#include "engine/device/MainThread.h"
#include "engine/device/UrlOpener.h"
#include "engine/device/Window.h"
#include "engine/render/Painter.h"
#include "engine/render/Texture.h"
#include "engine/resource/Files.h"
#include "engine/routine/FrameLoop.h"

using namespace game;

namespace {

constexpr const char* Usage =
    "usage: wedding_game [options]\n"
    "  --frames N       play N frames of equal length, as fast as they go, then end\n"
    "  --shot FILE      write the last frame as a PNG picture\n"
    "  --level NAME     start with this level instead of the game's first one: a scene, such as "
    "Spa,\n"
    "                   for a player who has finished the first steps, with files of its own. A "
    "wrong\n"
    "                   name gives the list of all\n"
    "  --platform NAME  what the game takes this device for: Android (unless told otherwise),\n"
    "                   IOS, Linux, Windows, MacOS\n"
    "  --editor         run as the developers' desktop editor: the debug panel is there, and test\n"
    "                   buttons stand in for adverts; see also --level PublishingDemo\n"
    "  --help           show this\n";

struct Wishes {
    int frames = 0;  // 0 for as long as the player likes
    std::string shot;
    std::string level = App::FirstLevel;
    std::optional<Platform> platform;
    bool editor = false;
    bool help = false;
};

// Raises std::invalid_argument for what it doesn't understand.
Wishes ReadArguments(const std::vector<std::string_view>& arguments) {
    Wishes wishes;
    for (std::size_t i = 0; i < arguments.size(); ++i) {
        const std::string_view name = arguments[i];
        if (name == "--help" || name == "--editor") {
            (name == "--help" ? wishes.help : wishes.editor) = true;
            continue;
        }
        const bool isKnown =
            name == "--frames" || name == "--shot" || name == "--level" || name == "--platform";
        if (!isKnown) throw std::invalid_argument(fmt::format("There is no option {}.", name));
        // Steps on to the value, so that the loop doesn't take it for an option: with --shot
        // a.png, a.png is used up here.
        if (++i == arguments.size())
            throw std::invalid_argument(fmt::format("{} needs a value.", name));
        const std::string_view value = arguments[i];
        // When an option is given twice, the later value replaces the earlier one.
        if (name == "--shot") wishes.shot = value;
        if (name == "--level") wishes.level = value;
        if (name == "--frames") {
            const char* end = value.data() + value.size();
            // from_chars stops at the first character that doesn't belong to the number: 30x
            // leaves rest before end and is refused, as are 0 and -5.
            const auto [rest, error] = std::from_chars(value.data(), end, wishes.frames);
            if (error != std::errc() || rest != end || wishes.frames < 1)
                throw std::invalid_argument("--frames needs a number above 0.");
        }
        if (name == "--platform") {
            const auto platform = ParseEnum<Platform>(value);
            if (!platform)
                throw std::invalid_argument(fmt::format("There is no platform {}.", value));
            wishes.platform = platform;
        }
    }
    return wishes;
}

void SaveShot(const std::string& file) {
    const auto picture = Painter::TakeScreenPicture();
    if (!picture || !Files::Write(std::filesystem::absolute(file), picture->EncodePng()))
        throw std::runtime_error(fmt::format("the picture {} can't be written.", file));
}

// Holds the loop back to the game's frame rate.
class Pace {
public:
    void Wait() {
        using namespace std::chrono;
        // Counting on from the last due time takes the frame's own work into account: at 60 frames
        // a second the step is 16.7 ms, so 5 ms of work leave 11.7 ms to sleep. The lower limit of
        // 1 keeps the division away from 0.
        m_next += duration_cast<steady_clock::duration>(
            duration<double>(1.0 / std::max(Application::TargetFrameRate(), 1)));
        // After a long frame it starts anew instead of hurrying.
        m_next = std::max(m_next, steady_clock::now());
        std::this_thread::sleep_until(m_next);
    }

private:
    std::chrono::steady_clock::time_point m_next = std::chrono::steady_clock::now();
};

// Each turn takes the input first, then the game's step, then the picture. The loop ends with the
// last frame asked for or when the game quits.
void PlayFrames(Window& window, const LevelLoad& firstLevel, const Wishes& wishes) {
    Pace pace;
    for (int frame = 1;; ++frame) {
        window.Poll();
        if (OnlyGame::TakeCall()) window.ComeToFront();
        // A run with --frames doesn't rest, since its frames would otherwise pass with nothing
        // played.
        const bool isResting = wishes.frames == 0 && Application::IsPaused();
        // Game time moves by the same amount however long a frame takes: by 1/60 s at 60 frames a
        // second.
        if (wishes.frames > 0)
            FrameLoop::Step(1.0 / Application::TargetFrameRate());
        else if (!isResting)
            FrameLoop::Run();
        else  // the device may have to say how the pause goes on
            MainThread::RunWaiting();
        // Asked on each turn, because the loading may still be going on when the loop begins.
        if (firstLevel.HasFailed())
            throw std::runtime_error("its first level, " + wishes.level + ", can't be loaded.");
        // Frames count from 1, so with wishes.frames at 0 the first half doesn't hold and the loop
        // ends by quitting alone.
        const bool isLast = frame == wishes.frames || Application::IsQuitting();
        // When the game quits before its frames are up, the picture is still written, of the frame
        // it ended on.
        if (isLast && !wishes.shot.empty()) SaveShot(wishes.shot);
        if (!isResting) window.Present();
        if (isLast) return;
        if (wishes.frames == 0) pace.Wait();
    }
}

// Such as "zh_CN"; empty when the device doesn't tell.
std::string DeviceLanguage() {
    // On a desktop the first one that is set holds.
    for (const char* name : {"LC_ALL", "LC_MESSAGES", "LANG"})
        if (const char* value = std::getenv(name); value && *value)
            return std::string(value, std::strcspn(value, ".@"));  // "zh_CN.UTF-8"
    // SDL hands over the list as one block, which the pointer frees on each way out.
    const std::unique_ptr<SDL_Locale, decltype(&SDL_free)> first(SDL_GetPreferredLocales(),
                                                                 SDL_free);
    // No list at all, or a first entry without a language, counts as not told.
    if (!first || !first->language) return {};
    return fmt::format("{}_{}", first->language, first->country ? first->country : "");
}

int Play(const Wishes& wishes) {
    // SDL may give no path; the current folder is then taken as the program's place.
    const std::unique_ptr<char, void (*)(void*)> base(SDL_GetBasePath(), SDL_free);
    // The program lies in build/PRESET.
    EngineOptions options =
        App::Options(std::filesystem::path(base ? base.get() : ".") / "../..", wishes.level);
    // A platform that was asked for wins over the editor's Linux; with neither, it is Android.
    options.facts.platform =
        wishes.platform.value_or(wishes.editor ? Platform::Linux : Platform::Android);
    if (wishes.editor) options.facts.isEditor = options.facts.isDebugBuild = true;
    options.facts.language = DeviceLanguage();

    // Taken before the engine starts and, being declared earlier, given back after the engine has
    // gone.
    const OnlyGame onlyGame(options.facts.dataFolder);
    if (!onlyGame.IsFirst()) {
        std::puts("The game is open already: one at a time plays on the same files.");
        // For a run with --frames this is a failure, as no frame was played. A player just finds
        // the other game asked to come to the front.
        return wishes.frames > 0 ? 1 : 0;
    }
    const auto driver = Window::LoadDriver();
    // Opened when everything else is ready. It goes last, too.
    std::optional<Window> opened;
    // Copied first, since the options are moved into the engine on the next line.
    const std::string name = options.facts.name;
    const Engine engine(std::move(options));
    const auto firstLevel = App::Start(wishes.level);
    FrameLoop::Step(0, false);  // the kernel needs no window either
    Window& window = opened.emplace(WindowOptions{name});
    if (window.IsHidden() && wishes.frames == 0)
        std::puts(
            "There is no display, so the game plays on unseen until you stop it (Ctrl+C). For a "
            "picture of it: --frames 300 --shot FILE");
    // Only where somebody sees it: a test must not open pages.
    if (!window.IsHidden() && wishes.frames == 0)
        UrlOpener::Set([](const std::string& url) { SDL_OpenURL(url.c_str()); });
    PlayFrames(window, *firstLevel, wishes);
    // The game's own exit code goes first; without one, critical messages in the log still make
    // the run count as failed.
    if (Application::ExitCode() != 0) return Application::ExitCode();
    return EngineLoggerProvider::CriticalCount() > 0 ? 1 : 0;
}

}  // namespace

int main(int count, char** arguments) {
    try {
        // The first argument is the program's own name. The rest is read in full before help is
        // looked at, so --help beside an unknown option ends in the error.
        const Wishes wishes = ReadArguments({arguments + 1, arguments + count});
        if (!wishes.help) return Play(wishes);
        std::fputs(Usage, stdout);
        return 0;
    } catch (const std::invalid_argument& error) {
        // A wrong level name ends here, too, since App::Start raises the same type from within
        // Play. This catch has to stand first, because std::invalid_argument is also a
        // std::exception.
        std::fprintf(stderr, "%s\n%s", error.what(), Usage);
        return 2;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "The game can't go on: %s\n", error.what());
        return 1;
    }
}
