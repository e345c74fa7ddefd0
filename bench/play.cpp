// What a child would feel on a cheap phone: waits, silence, memory, trips to the disk. The game is
// played in processes of their own, and each figure is the least of several runs, since what else
// the machine does only adds to it. With names as arguments only these parts are played, and with
// --once each only once. It fails when a count is above its bound.
#include <SDL.h>
#include <dlfcn.h>
#include <fmt/format.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <atomic>
#include <cstdlib>
#include <ctime>
#include <fstream>
#include <new>
#include <optional>

#include "driver/Driver.h"
#include "engine/device/Console.h"
#include "engine/device/Window.h"
#include "engine/object/Levels.h"
#include "engine/object/World.h"
#include "engine/render/Painter.h"
#include "engine/routine/Clock.h"
#include "engine/routine/FrameLoop.h"
#include "game/scenes/GameMainController.h"
#include "game/scenes/SceneSwitchControl.h"
#include "support/Player.h"
#include "wedding/ceremony/WeddingCeremonySceneManager.h"

using namespace engine;
using namespace game;

namespace {

// Atomic, because memory can be asked for and files synced on any thread. Both count from the
// start of the process; the parts take differences where they want a shorter stretch.
std::atomic<int> allocations = 0, diskTrips = 0;
// The longest time for which the sound device was held back from taking its next samples.
std::atomic<double> longestSilence = 0;

// In milliseconds: 2 seconds and 500,000,000 nanoseconds give 2500. The monotonic clock tells how
// long something took, the thread's clock how long this thread was really at work.
double Now(clockid_t clock) {
    timespec time{};
    clock_gettime(clock, &time);
    return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) / 1e6;
}

// The second number in statm is the count of pages present in memory. With pages of 4096 bytes,
// 25,000 of them are 102.4 MB, a MB being a million bytes.
double Megabytes() {
    long all = 0, present = 0;
    std::ifstream("/proc/self/statm") >> all >> present;
    return static_cast<double>(present * sysconf(_SC_PAGESIZE)) / 1e6;
}

// The text is also the key by which main finds the bound. It travels through a pipe as one line,
// so it may hold no tab and at most 99 characters.
struct Result {
    std::string what;
    double value;
};
using Results = std::vector<Result>;

// The game with its pictures, or without a window to show them in.
class Game {
public:
    explicit Game(bool hasWindow = true) {
        if (hasWindow) m_window.emplace(WindowOptions{"play", 1366, 768, true});
        m_driver.emplace();
        // Its steps would lie between the results.
        Console::Allow(LineKind::Log, false);
    }

    // Without drawing the game still moves on by a thirtieth of a second, but nothing is
    // presented.
    void Frame(bool draw = true) {
        if (m_window) m_window->Poll();
        FrameLoop::Step(1.0 / 30, draw);
        if (m_window && draw) m_window->Present();
    }
    void Frames(int count) {
        while (count-- > 0) Frame();
    }
    // Waits at most 900 frames, 30 seconds of the game's time, until the level has the right name
    // and no switch is under way. The exception isn't caught in this program: it ends the part's
    // process, and Ask sees that in the status.
    void Arrive(const std::string& level) {
        for (int i = 0; i < 900; ++i) {
            if (Levels::CurrentName() == level && !GameMainController::CurrentSwitch()) return;
            Frame();
        }
        throw std::runtime_error("It doesn't come to " + level);
    }
    void Enter(GameSceneID scene) {
        GameMainController::EnterScene(scene);
        Arrive(GameSceneIDExtensions::GetSceneName(scene));
    }

private:
    // The window is declared first, so the driver is destroyed before it.
    std::optional<Window> m_window;
    std::optional<Driver> m_driver;
};

// What frames cost: the most triangles, and the time of an ordinary one and of the longest.
class Frames {
public:
    explicit Frames(Game& game) : m_game(game) {}

    // Only the last frame of each group is drawn and timed. Play(100, 5) moves the game on by 500
    // frames and keeps 100 times.
    void Play(int count, int drawEvery = 1) {
        for (int i = 0; i < count; ++i) {
            for (int k = 1; k < drawEvery; ++k) m_game.Frame(false);
            const double begin = Now(CLOCK_MONOTONIC);
            m_game.Frame();
            m_times.push_back(Now(CLOCK_MONOTONIC) - begin);
            m_triangles = std::max(m_triangles, Painter::LastCounts().triangles);
        }
    }
    double Triangles() const { return m_triangles; }
    // The middle one of the sorted times, so a few slow frames don't change it. Play has to come
    // first, since without any times there is no middle.
    double Ordinary() {
        std::sort(m_times.begin(), m_times.end());
        return m_times[m_times.size() / 2];
    }

private:
    Game& m_game;
    std::vector<double> m_times;
    int m_triangles = 0;
};

Results PlayTitle() {
    Game game;
    game.Arrive("CoverPage");
    // Read before anything else is played, so it holds the trips from the process's start until
    // the title is there.
    Results results{{"trips to the disk at the first start", static_cast<double>(diskTrips)}};
    game.Frames(60);
    Frames frames(game);
    // The sixty frames before this let the title settle. The list of times grows within the count
    // as well, but by doubling: 100 entries take about 8 allocations, less than 0.1 a frame.
    const int before = allocations;
    frames.Play(100);
    results.push_back({"allocations in a frame of the title", (allocations - before) / 100.0});
    results.push_back({"triangles of the title", frames.Triangles()});
    results.push_back({"memory at the title, with the driver, MB", Megabytes()});
    return results;
}

// Without a window there is no driver either: what is left are the program, what it knows, and its
// pictures, unpacked.
Results PlayWithoutWindow() {
    Game game(false);
    game.Arrive("CoverPage");
    game.Frames(160);
    return {{"memory at the title, the game's own, MB", Megabytes()}};
}

Results PlayMap() {
    Game game;
    game.Arrive("CoverPage");
    longestSilence = 0;
    double longest = 0;
    // Not Enter, which would play the frames of the switch itself; here they are to be measured
    // one by one.
    GameMainController::EnterScene(GameSceneID::Map);
    for (int i = 0; i < 150; ++i) {
        // The thread's own clock leaves out the time in which other programs had the core, and
        // also any time this thread spends waiting.
        const double begin = Now(CLOCK_THREAD_CPUTIME_ID);
        game.Frame();
        longest = std::max(longest, Now(CLOCK_THREAD_CPUTIME_ID) - begin);
    }
    Results results{{"longest frame when entering the map, ms", longest},
                    {"sound held back meanwhile, ms", longestSilence}};
    // Makes sure that the switch is over, so that the frames below are the map's.
    game.Arrive("Map");
    Frames frames(game);
    frames.Play(100, 5);
    results.push_back({"triangles of the map", frames.Triangles()});
    results.push_back({"frame of the map, ms", frames.Ordinary()});
    return results;
}

Results PlayDress() {
    Game game;
    game.Arrive("CoverPage");
    game.Enter(GameSceneID::Dress_Bride);
    game.Frames(60);
    // The allocations are read right after the tap, the trips to the disk only after sixty more
    // frames, so that a save which follows the tap by some frames is counted too.
    const int trips = diskTrips, before = allocations;
    Player::Tap(
        Driver::Find("DressPanel/Items/Grid").GetTransform().GetChildren().at(1)->GetObject());
    const int atTap = allocations - before;
    game.Frames(60);
    return {{"allocations at a tap on a dress", static_cast<double>(atTap)},
            {"trips to the disk for it", static_cast<double>(diskTrips - trips)}};
}

Results PlayFilm() {
    Game game;
    game.Arrive("CoverPage");
    game.Enter(GameSceneID::WeddingCeremony);
    const auto wedding = World::FindComponent<WeddingCeremonySceneManager>();
    Frames frames(game);
    // What comes between the player's steps is the film; every tenth picture is drawn.
    const auto until = [&](WeddingState state, const char* object) {
        for (int i = 0; i < 400 && wedding->SceneState() < state; ++i) frames.Play(1, 10);
        for (int i = 0; i < 900 && !World::Find(object); ++i) game.Frame(false);
        Player::Wait(1.2f);
    };
    until(WeddingState::a_VenueDesign, "Canvas_Venue");
    for (const char* ornament : {"Arches_003/Cell", "b_AislePetals", "AislePetals_001/Cell",
                                 "c_AisleDecors", "AisleDecors_001/Cell"}) {
        Player::Tap(ornament);
        Player::Wait(0.3f);
    }
    Player::Tap("Canvas_Venue/Root/Next");
    until(WeddingState::b_FlowerGirlDU, "Canvas_FollowGirl");
    Player::Tap("Dress2");
    Player::Tap("Canvas_FollowGirl/Root/Next");
    until(WeddingState::d_RingSelect, "ring_001");
    Player::Tap("Ring3");
    Player::Tap("Canvas_SelectRing/Root/Next");
    until(WeddingState::f_CurCake, "CutGuides");
    for (const char* guide : {"CutGuides/Left/End", "CutGuides/Right/End"}) {
        // The guide is dragged once the time scale is 0, when the film stands still for the
        // player.
        for (int i = 0; i < 900 && Clock::TimeScale() != 0; ++i) game.Frame(false);
        Player::Drag("Canvas_UI", guide);
    }
    for (int i = 0; i < 400 && wedding->SceneState() < WeddingState::h_Scoring; ++i)
        frames.Play(1, 10);
    return {{"triangles of the film", frames.Triangles()},
            {"frame of the film, ms", frames.Ordinary()}};
}

Results PlayRounds() {
    Game game;
    game.Arrive("CoverPage");
    longestSilence = 0;
    // Each round ends at the title, so the memory is read there, with whatever the other scenes
    // have left behind.
    for (int round = 0; round < 2; ++round)
        for (const GameSceneID scene :
             {GameSceneID::Map, GameSceneID::GownDesign, GameSceneID::Dress_Bride,
              GameSceneID::Dress_Groom, GameSceneID::FaceMorph, GameSceneID::HairSalon,
              GameSceneID::MakeUp, GameSceneID::Spa, GameSceneID::CoverShoot,
              GameSceneID::Cakedesign, GameSceneID::WeddingCeremony, GameSceneID::CoverPage}) {
            game.Enter(scene);
            game.Frames(30);
        }
    return {{"memory after two rounds through the scenes, MB", Megabytes()},
            {"sound held back in these rounds, ms", longestSilence}};
}

// The program itself, as fast as it goes.
Results PlayHidden() {
    const pid_t child = fork();
    if (child == 0) {
        execl(BUILD_FOLDER "/wedding_game", "wedding_game", "--frames", "600", nullptr);
        _exit(127);
    }
    int status = 0;
    rusage use{};
    // wait4 gives the use of this one child. Its ru_maxrss is the peak in units of 1024 bytes:
    // 200,000 are 204.8 MB. If the program can't be started, the 127 above makes the status other
    // than 0.
    wait4(child, &status, 0, &use);
    if (status != 0) throw std::runtime_error("the game doesn't start");
    return {{"memory of a hidden window, MB", static_cast<double>(use.ru_maxrss) * 1024 / 1e6}};
}

// The names are those that the command line takes, and the parts are played in this order.
const struct {
    const char* name;
    Results (*play)();
} parts[] = {{"title", PlayTitle},  {"own", PlayWithoutWindow}, {"map", PlayMap},
             {"dress", PlayDress},  {"film", PlayFilm},         {"rounds", PlayRounds},
             {"hidden", PlayHidden}};

// A bound belongs to the result with exactly the same text. A result without one, such as the
// memory with the driver, is printed and can't fail.
const struct {
    const char* what;
    double most;
} bounds[] = {
    {"trips to the disk at the first start", 10},
    {"allocations in a frame of the title", 5},
    {"triangles of the title", 60000},
    // 150 MB less the 77 that bare_window takes where the driver draws in software.
    {"memory at the title, the game's own, MB", 73},
    {"longest frame when entering the map, ms", 33},
    {"sound held back meanwhile, ms", 5},
    {"triangles of the map", 60000},
    {"frame of the map, ms", 33},
    {"allocations at a tap on a dress", 4000},
    {"trips to the disk for it", 1},
    {"triangles of the film", 60000},
    {"frame of the film, ms", 33},
    {"memory after two rounds through the scenes, MB", 300},
    {"sound held back in these rounds, ms", 5},
    {"memory of a hidden window, MB", 300},
};

// These are the same on every machine; times and memory aren't.
bool IsCount(std::string_view what) {
    // So "triangles of the map" can make the program fail, while "frame of the map, ms" is only
    // marked when it is too much.
    return !what.ends_with(", ms") && !what.ends_with(", MB");
}

// Plays a part, and tells its results to who asked for it.
void Tell(const char* name, int file) {
    for (const auto& part : parts) {
        // Through string_view the characters are compared, not the pointers.
        if (part.name != std::string_view(name)) continue;
        for (const Result& result : part.play())
            dprintf(file, "%s\t%f\n", result.what.c_str(), result.value);
    }
}

// Plays a part in a process of its own.
Results Ask(const char* name) {
    int ends[2];
    if (pipe(ends) != 0) std::exit(1);
    const pid_t child = fork();
    if (child == 0) {
        close(ends[0]);
        // The pipe's end stays open through execl under the same number, so the number is all that
        // the new program needs to be told.
        const std::string file = std::to_string(ends[1]);
        // What the game says would lie between the results.
        if (!std::freopen("/dev/null", "w", stdout)) _exit(1);
        // Starts this same program afresh, so that its counters and its memory begin at nothing.
        // The four arguments are what main recognises.
        execl("/proc/self/exe", "play", "--tell", name, file.c_str(), nullptr);
        _exit(127);
    }
    // As long as this process held the writing end too, reading would never come to an end.
    close(ends[1]);
    Results results;
    FILE* told = fdopen(ends[0], "r");
    char what[100];
    // At most 99 characters and the closing zero fit into what. The loop stops when the child has
    // closed its end, or at a line of another form.
    for (double value = 0; std::fscanf(told, "%99[^\t]\t%lf\n", what, &value) == 2;)
        results.push_back({what, value});
    std::fclose(told);
    int status = 0;
    // Only after reading everything: a child with more to tell than the pipe holds would otherwise
    // wait for this process, and this one for it.
    waitpid(child, &status, 0);
    if (status != 0) std::exit(1);
    return results;
}

}  // namespace

// These stand before the libraries' own.
void* operator new(std::size_t size) {
    // The standard new[] comes through here as well, but direct calls of malloc aren't counted.
    ++allocations;
    if (void* memory = std::malloc(size)) return memory;
    throw std::bad_alloc();
}
// Memory from the operator above is malloc's, so it has to go back with free.
void operator delete(void* memory) noexcept {
    std::free(memory);
}
void operator delete(void* memory, std::size_t) noexcept {
    std::free(memory);
}

// RTLD_NEXT finds the next function of that name after this program's own, which is the library's.
// The first argument only gives the type; its value isn't used.
template <class F>
F* Real(F*, const char* name) {
    return reinterpret_cast<F*>(dlsym(RTLD_NEXT, name));
}
// Counts the call and passes it on. The library's function is looked up once, at the first call.
int fsync(int file) {
    static const auto real = Real(&fsync, "fsync");
    ++diskTrips;
    return real(file);
}
int fdatasync(int file) {
    static const auto real = Real(&fdatasync, "fdatasync");
    ++diskTrips;
    return real(file);
}

namespace {
// One pair for each thread, since the lock can be taken again by the thread that holds it. Only
// the outermost lock and unlock are timed.
thread_local int lockDepth = 0;
thread_local double lockedSince = 0;
}  // namespace
void SDL_LockAudioDevice(SDL_AudioDeviceID device) {
    static const auto real = Real(&SDL_LockAudioDevice, "SDL_LockAudioDevice");
    real(device);
    // The clock starts when the lock is held, so waiting for it isn't counted.
    if (lockDepth++ == 0) lockedSince = Now(CLOCK_THREAD_CPUTIME_ID);
}
void SDL_UnlockAudioDevice(SDL_AudioDeviceID device) {
    static const auto real = Real(&SDL_UnlockAudioDevice, "SDL_UnlockAudioDevice");
    // Measured before the lock is really given back, so the new maximum is written while the
    // device is still held.
    if (--lockDepth == 0)
        longestSilence =
            std::max(longestSilence.load(), Now(CLOCK_THREAD_CPUTIME_ID) - lockedSince);
    real(device);
}

int main(int count, char** arguments) {
    // This is the process that Ask started: it plays one part, writes to the pipe and is done.
    if (count == 4 && arguments[1] == std::string_view("--tell")) {
        Tell(arguments[2], std::atoi(arguments[3]));
        return 0;
    }
    // Set before any part starts, so the children inherit both. The 1 replaces a value that is
    // already there; the 0 leaves it alone.
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    setenv("GLIBC_TUNABLES", "glibc.malloc.hugetlb=1", 0);  // as ./play does
    std::vector<std::string> chosen(arguments + 1, arguments + count);
    // erase takes the option out of the names and tells how many it removed, so what is left in
    // chosen are names of parts.
    const int runs = std::erase(chosen, "--once") > 0 ? 1 : 3;
    std::string tooMuch;
    for (const auto& part : parts) {
        if (!chosen.empty() && !std::count(chosen.begin(), chosen.end(), part.name)) continue;
        // The runs are compared place by place, so a part has to give the same results in the same
        // order each time. The least is taken for each result by itself, perhaps from different
        // runs.
        Results least = Ask(part.name);
        for (int i = 1; i < runs; ++i) {
            const Results more = Ask(part.name);
            for (std::size_t k = 0; k < least.size(); ++k)
                least[k].value = std::min(least[k].value, more[k].value);
        }
        for (const Result& result : least) {
            const auto bound =
                std::find_if(std::begin(bounds), std::end(bounds),
                             [&](const auto& one) { return one.what == result.what; });
            const bool hasBound = bound != std::end(bounds);
            const bool fits = !hasBound || result.value <= bound->most;
            fmt::print("{:48} {:10.1f}{}{}\n", result.what, result.value,
                       hasBound ? fmt::format("; at most {}", bound->most) : "",
                       fits ? "" : " - TOO MUCH");
            // Text left in the buffer would be copied into the next child by fork, and be written
            // a second time when the child reopens its output.
            std::fflush(stdout);
            if (!fits && IsCount(result.what)) tooMuch += "\n    " + result.what;
        }
    }
    // Times and memory above their bounds don't count here, so the status is 1 only for counts.
    if (tooMuch.empty()) return 0;
    fmt::print("Too much on every machine:{}\n", tooMuch);
    return 1;
}
