/*
 * Starts the built game and the setup script as separate processes and checks their exit codes and
 * what they print. Play runs a command line in a shell, so settings written before the program's
 * name become its environment. Temporary folders stand in for the player's own, and the offscreen
 * and dummy drivers let the game run without a screen or sound. A number of frames makes a started
 * game end by itself.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <sys/stat.h>
#include <sys/wait.h>

#include <array>
#include <cstdio>

#include "app/OnlyGame.h"
#include "support/ContentFolder.h"
#include "support/Folders.h"

namespace {

struct Result {
    int code;
    std::string said;
};

// Errors are joined to the normal output, so one text holds both. The pipe is read to its end
// before pclose, which then waits for the program and gives its exit code.
Result Play(const std::string& command) {
    std::FILE* pipe = popen((command + " 2>&1").c_str(), "r");
    Result result{-1, ""};
    std::array<char, 4096> part;
    while (const std::size_t size = std::fread(part.data(), 1, part.size(), pipe))
        result.said.append(part.data(), size);
    result.code = WEXITSTATUS(pclose(pipe));
    return result;
}

}  // namespace

// Whatever is wrong around the game: a sentence that says what to do, and no crash.
TEST(Program, SaysWhatIsWrong) {
    const ContentFolder folder;
    // Data and cache go to the temporary folder, away from the files of whoever runs the tests.
    // The space at the end separates it from the next setting.
    const std::string home =
        "XDG_DATA_HOME=" + folder.path.string() + " XDG_CACHE_HOME=" + folder.path.string() + " ";
    // A wrong option ends with 2, a failure in starting or writing with 1. A data folder that
    // can't be written is only reported, and the game still ends with 0.
    const struct {
        const char *around, *options;
        int code;
        const char* says;
    } cases[] = {
        {"", "--help", 0, "usage: "},
        {"", "--dance", 2, "There is no option --dance."},
        {"", "--frames", 2, "--frames needs a value."},
        {"", "--frames 3x", 2, "--frames needs a number above 0."},
        {"", "--platform Toaster", 2, "There is no platform Toaster."},
        {"", "--frames 3 --level Nowhere", 2, "There is no level Nowhere. There are: Boot "},
        {"", "--frames 30 --level Spa", 0, "FirstSceneLoadedCommand - Scene name :Spa"},
        {"", "--frames 5 --editor --level PublishingDemo", 0,
         "AnalyticsDemo - Dravo Setup success!"},
        {"", "--frames 1 --level Empty --shot /proc/no.png", 1, "/proc/no.png can't be written"},
        {"SDL_VIDEODRIVER=none", "--frames 3", 1, "The packages libegl-mesa0 and libgl1-mesa-dri"},
        {"XDG_DATA_HOME=/proc/none", "--frames 3 --level Empty", 0,
         "Make it writable, or name another folder in XDG_DATA_HOME."},
    };
    for (const auto& one : cases) {
        // The case's own settings come after the general ones, because the later of two values for
        // the same name counts. So SDL_VIDEODRIVER=none replaces offscreen.
        const Result result = Play(home + "SDL_VIDEODRIVER=offscreen SDL_AUDIODRIVER=dummy " +
                                   one.around + " " + buildFolder + "/wedding_game " + one.options);
        EXPECT_EQ(result.code, one.code) << one.around << one.options << "\n" << result.said;
        EXPECT_THAT(result.said, testing::HasSubstr(one.says)) << one.around << one.options;
    }
}

// Two at once would write over each other's files. Whoever plays is called instead.
TEST(Program, PlaysOnceOnTheSameFiles) {
    const ContentFolder folder;
    const std::string start = "XDG_DATA_HOME=" + folder.path.string() +
                              " XDG_CACHE_HOME=" + folder.path.string() +
                              " SDL_VIDEODRIVER=offscreen SDL_AUDIODRIVER=dummy " + buildFolder +
                              "/wedding_game --frames 3 --level Empty";
    // The lock is taken here before any game has run, so its folder has to be made first.
    std::filesystem::create_directories(folder.path / "wedding-day");
    {
        // The test itself plays the part of the open game. The second start must give up with 1
        // and leave a call, which wasn't there before and is there afterwards.
        const game::OnlyGame first(folder.path / "wedding-day");
        EXPECT_TRUE(first.IsFirst());
        EXPECT_FALSE(game::OnlyGame::TakeCall());
        const Result second = Play(start);
        EXPECT_EQ(second.code, 1);
        EXPECT_THAT(second.said, testing::HasSubstr("The game is open already"));
        EXPECT_TRUE(game::OnlyGame::TakeCall());
    }
    // The end of the block has let go of the folder, so the same command now runs through.
    EXPECT_EQ(Play(start).code, 0);
}

// A game that can't keep its files keeps them nowhere else either, also when it was killed. And a
// full disk can't end it by the drawing driver's index, which has no holes.
TEST(Program, LeavesNothingThatNobodyNeeds) {
    ContentFolder folder;
    // Looks like the leftover of a killed game, in the folder that TMPDIR names below.
    folder.Add("wedding-day-spare-killed/preferences.json", "{}");
    const Result result = Play("TMPDIR=" + folder.path.string() +
                               " XDG_DATA_HOME=/proc/none XDG_CACHE_HOME=" + folder.path.string() +
                               "/cache SDL_VIDEODRIVER=offscreen SDL_AUDIODRIVER=dummy " +
                               buildFolder + "/wedding_game --frames 3 --level Empty");
    EXPECT_EQ(result.code, 0) << result.said;
    // Both the planted folder and whatever this run used in place of its data folder must be gone.
    for (const auto& entry : std::filesystem::directory_iterator(folder.path))
        EXPECT_EQ(entry.path().filename(), "cache");
    struct stat index {};
    ASSERT_EQ(stat((folder.path / "cache/mesa_shader_cache/index").c_str(), &index), 0);
    // Blocks are counted in units of 512 bytes. A file of 1000000 bytes without holes takes at
    // least 1954 of them, while one with holes takes less than its size.
    EXPECT_GE(index.st_blocks * 512, index.st_size);
}

TEST(Program, NamesThePackagesThatItCantInstall) {
    ContentFolder tools;
    // No package is there, and none can be had.
    for (const char* name : {"dpkg-query", "apt-get", "sudo"}) {
        tools.Add(name, "#!/bin/sh\nexit 1\n");
        // A file that may not be executed would be passed over in the search, and the real tool
        // would run.
        std::filesystem::permissions(tools.path / name, std::filesystem::perms::owner_all);
    }
    const Result result = Play("PATH=" + tools.path.string() + ":$PATH " + projectFolder +
                               "/tools/setup release all");
    EXPECT_EQ(result.code, 1);
    EXPECT_THAT(
        result.said,
        testing::HasSubstr(
            "apt-get update; apt-get install --no-install-recommends build-essential cmake"));
}
