#include <fcntl.h>
#include <fmt/format.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <cstdlib>
#include <filesystem>
#include <vector>

#include "start/Shown.h"

namespace {

struct Cost {
    double passed = 1e9;  // milliseconds from a program's start to its picture
    double worked = 1e9;  // how long it kept the processor's cores busy, its end included
};

Cost Run(std::vector<std::string> arguments) {
    int shown[2];
    if (pipe(shown) != 0) std::exit(1);
    const auto begin = std::chrono::steady_clock::now();
    const pid_t child = fork();
    if (child == 0) {
        // Only this end may stay open, since its closing is the news.
        const int told = fcntl(shown[1], F_DUPFD, ShownFile + 1);
        close(shown[0]);
        close(shown[1]);
        dup2(told, ShownFile);
        close(told);
        // What the programs say would lie between the results.
        const int nowhere = open("/dev/null", O_WRONLY);
        dup2(nowhere, STDOUT_FILENO);
        dup2(nowhere, STDERR_FILENO);
        std::vector<char*> texts;
        for (std::string& argument : arguments) texts.push_back(argument.data());
        texts.push_back(nullptr);
        execv(texts[0], texts.data());
        _exit(127);
    }
    close(shown[1]);
    char nothing = 0;
    const bool isTold = read(shown[0], &nothing, 1) == 0;
    const std::chrono::duration<double, std::milli> passed =
        std::chrono::steady_clock::now() - begin;
    close(shown[0]);
    int status = 0;
    rusage use{};
    wait4(child, &status, 0, &use);
    if (!isTold || status != 0) {
        fmt::print(stderr, "{} failed\n", arguments[0]);
        std::exit(1);
    }
    const auto milliseconds = [](const timeval& time) {
        return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_usec) / 1e3;
    };
    return {passed.count(), milliseconds(use.ru_utime) + milliseconds(use.ru_stime)};
}

// The quickest of several counts: the others were held up by the machine's other work.
void Take(Cost& best, const Cost& one) {
    best = {std::min(best.passed, one.passed), std::min(best.worked, one.worked)};
}

}  // namespace

// From the start of the game to its first frame in an empty level, and to that of the level that it
// opens with, beside the least that any program with a window needs.
int main() {
    const bool hasDisplay = std::getenv("DISPLAY") || std::getenv("WAYLAND_DISPLAY");
    if (!hasDisplay) setenv("SDL_VIDEODRIVER", "offscreen", 1);
    const std::string data =
        std::filesystem::temp_directory_path() / ("bench-start" + std::to_string(getpid()));
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    setenv("GLIBC_TUNABLES", "glibc.malloc.hugetlb=1", 0);  // as ./play does
    setenv("XDG_DATA_HOME", data.c_str(), 1);
    setenv("XDG_CACHE_HOME", data.c_str(), 1);
    Cost bare, game, whole;
    for (int i = 0; i < 15; ++i) {
        Take(bare, Run({BUILD_FOLDER "/bench/bare_window"}));
        Take(game, Run({BUILD_FOLDER "/bench/whole_start", "Empty"}));
        Take(whole, Run({BUILD_FOLDER "/bench/whole_start"}));
    }
    const auto print = [](const char* name, const Cost& cost, const std::string& bound) {
        fmt::print("{:30} {:6.1f} ms, {:6.1f} ms of them at work{}\n", name, cost.passed,
                   cost.worked, bound);
    };
    print("bare window", bare, "");
    print("first frame of an empty level", game, "");
    print("above the bare window", {game.passed - bare.passed, game.worked - bare.worked},
          fmt::format("; at most {} ms", hasDisplay ? 50 : 100));
    print("first frame of the opening one", whole, "");
    print("above the bare window", {whole.passed - bare.passed, whole.worked - bare.worked},
          "; at most 200 ms");
    std::filesystem::remove_all(data);
}
