/*
 * Checks how typed resources are looked up and how saved preferences survive trouble, working on
 * real files in a ContentFolder. Options turns such a folder into engine settings, and each test
 * builds an Engine from them before it calls the static Resources or Preferences functions.
 * FrameLoop::Step is what finishes a deferred load and writes changed preferences. The kill test
 * forks children that share just the data folder with the parent, so whatever the parent reads
 * back has come from disk.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <csignal>

#include <fcntl.h>
#include <sys/syscall.h>
#include <sys/wait.h>
#include <unistd.h>

#include "engine/Engine.h"
#include "engine/object/Template.h"
#include "engine/resource/Files.h"
#include "engine/resource/Preferences.h"
#include "engine/resource/Resources.h"
#include "engine/routine/FrameLoop.h"
#include "support/ConsoleLines.h"
#include "support/ContentFolder.h"

using namespace engine;

// The test program's own rename: it can end the process just before a file takes its place.
static bool killAtRename = false;
extern "C" int rename(const char* from, const char* to) noexcept {
    if (killAtRename) raise(SIGKILL);
    // Goes straight to the kernel, since calling rename by name would enter this function again.
    // With flags 0 an existing target is replaced, as with the ordinary rename.
    return static_cast<int>(syscall(SYS_renameat2, AT_FDCWD, from, AT_FDCWD, to, 0));
}

namespace {

EngineOptions Options(const ContentFolder& content, const std::filesystem::path& data = {}) {
    EngineOptions options;
    // The order matters: both folders hold shared.txt, and the one in "first" wins.
    options.contentFolders = {content.path / "first", content.path / "second"};
    options.facts.dataFolder = data;
    return options;
}

}  // namespace

TEST(Resources, AreFoundByPathAndType) {
    ContentFolder content;
    content.Add("first/Cake.v1.5.txt", "text")
        .Add("first/Cake.v1.5.template.json", "{}")
        .Add("first/shared.txt", "first")
        .Add("second/shared.txt", "second")
        .Add("second/Lists/b.csv", "b")
        .Add("second/Lists/Deep/a.txt", "a");
    Engine engine(Options(content));

    auto text = Resources::Load<TextResource>("Cake.v1.5");
    EXPECT_EQ(text->GetText(), "text");
    EXPECT_EQ(text->GetName(), "Cake.v1.5");
    EXPECT_TRUE(Resources::Load<Template>("Cake.v1.5"));
    EXPECT_TRUE(dynamic_cast<Template*>(Resources::LoadAny("Cake.v1.5").get()));
    EXPECT_EQ(Resources::Load<TextResource>("shared")->GetText(), "first");
    // Wrong case, a name cut at one of its dots, an empty path, a way out of the folder and a path
    // with its extension: none may match.
    for (const char* path : {"cake.v1.5", "Cake.v1", "Cake", "", "../first/shared", "shared.txt"})
        EXPECT_FALSE(Resources::Load<TextResource>(path)) << path;
    EXPECT_FALSE(Resources::Load<Template>("shared"));
    // Subfolders are included and the result is sorted by path: upper-case "D" comes before
    // lower-case "b".
    EXPECT_THAT(Resources::List("Lists/", typeid(TextResource)),
                testing::ElementsAre("Lists/Deep/a", "Lists/b"));

    // The cache lets go of what nobody uses; unloading one harms no user.
    const std::weak_ptr<Resource> unused = Resources::Load<TextResource>("shared");
    Resources::ReleaseUnused();
    EXPECT_TRUE(unused.expired());
    // The same object comes back because text still holds it, so ReleaseUnused left it in the
    // cache.
    EXPECT_EQ(Resources::Load<TextResource>("Cake.v1.5"), text);
    Resources::Unload(text);
    EXPECT_NE(Resources::Load<TextResource>("Cake.v1.5"), text);
    EXPECT_EQ(text->GetText(), "text");

    const auto load = Resources::LoadLater("shared", typeid(TextResource));
    EXPECT_FALSE(load->IsDone());
    FrameLoop::Step(0.1);
    EXPECT_TRUE(load->IsDone() && load->Result());
}

TEST(Preferences, SurviveAKillInTheMiddleOfWriting) {
    const ContentFolder folder;
    // Runs the steps in a child process with an engine of its own and returns the raw wait status:
    // 0 for a clean exit, otherwise to be taken apart with WTERMSIG.
    const auto play = [&](auto&& steps) {
        const pid_t child = fork();
        if (child == 0) {
            Engine engine(Options(folder, folder.path));
            steps();
            // Leaves without destructors or exit handlers, so only a write made during the steps
            // can have reached the file.
            _exit(0);
        }
        int status = 0;
        waitpid(child, &status, 0);
        return status;
    };
    // Written at the end of the frame without being asked.
    EXPECT_EQ(play([] {
                  Preferences::SetInt("TimesLaunched", 1);
                  Preferences::SetFloat("share", 0.1f);
                  Preferences::SetString("name", "Ana \xc3\xa9 \xff");
                  FrameLoop::Step(0.1);
              }),
              0);
    EXPECT_EQ(WTERMSIG(play([] {
                  Preferences::SetInt("TimesLaunched", 2);
                  // Set in the child's copy of memory; the parent's flag stays false.
                  killAtRename = true;
                  FrameLoop::Step(0.1);
              })),
              SIGKILL);
    Engine engine(Options(folder, folder.path));
    // Still 1: the child died before the file holding 2 could take the old one's place.
    EXPECT_EQ(Preferences::GetInt("TimesLaunched"), 1);
    EXPECT_EQ(Preferences::GetFloat("share"), 0.1f);
    // The comparison stops before \xff, which is not valid UTF-8, and leaves open what that byte
    // turns into.
    EXPECT_TRUE(Preferences::GetString("name").starts_with("Ana \xc3\xa9 "));
    // Another kind reads as missing.
    EXPECT_EQ(Preferences::GetInt("share", 7), 7);
    EXPECT_EQ(Preferences::GetString("TimesLaunched", "x"), "x");
    Preferences::DeleteKey("share");
    EXPECT_FALSE(Preferences::HasKey("share"));
}

TEST(Preferences, GoOnWithoutTheirFile) {
    ContentFolder folder;
    for (const std::string& damage :
         {std::string(), std::string(100000, '[') + std::string(100000, ']'),
          std::string("1e999")}) {
        // Empty damage leaves the object unclosed; the others are closed but nest 100000 lists
        // deep or exceed the range of a double.
        folder.Add("preferences.json",
                   "{\"TimesLaunched\": " + damage + (damage.empty() ? "" : "}"));
        Engine engine(Options(folder, folder.path));
        EXPECT_FALSE(Preferences::HasKey("TimesLaunched"));
        EXPECT_TRUE(Files::Read(folder.path / "preferences.json.damaged"));
    }
    // One that can't be read is no empty one: it must not be written over.
    std::filesystem::remove(folder.path / "preferences.json.damaged");
    // A directory under the file's name can't be read as a file, whatever the user's rights.
    std::filesystem::create_directory(folder.path / "preferences.json");
    {
        Engine engine(Options(folder, folder.path));
        EXPECT_TRUE(std::filesystem::is_directory(folder.path / "preferences.json.damaged"));
    }
    // A folder that can't be written: said once, not at every frame.
    Engine engine(Options(folder, "/proc/nowhere"));
    ConsoleLines console;
    Preferences::SetInt("a", 1);
    for (int i = 0; i < 3; ++i) FrameLoop::Step(0.1);
    EXPECT_EQ(console.lines.size(), 1u) << console.Text();
    EXPECT_TRUE(console.Have("/proc/nowhere/preferences.json"));
    EXPECT_EQ(Preferences::GetInt("a"), 1);
    // An explicit Save throws, while the write at the end of a frame only reports to the console.
    EXPECT_THROW(Preferences::Save(), PreferencesError);
}
