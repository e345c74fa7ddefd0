/*
 * Saves gowns with their pictures and checks what the next run finds after a restart, a power cut,
 * on a full disk or from damaged text. The rename, remove and fsync defined here take the place of
 * the system's for the whole program, so the game's own saving passes through them. They record
 * which changes a power cut could still undo, and refuse renames while the disk counts as full.
 * Start ends one run and begins another on the same folder. The switches for all this are globals
 * that outlive a test, so each test that sets one must set it back.
 */
#include <dlfcn.h>
#include <fmt/format.h>
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <sys/stat.h>
#include <unistd.h>

#include <filesystem>
#include <functional>
#include <map>
#include <optional>
#include <random>

#include <nlohmann/json.hpp>

#include "album/CharacterSnapshotControl.h"
#include "engine/Engine.h"
#include "engine/resource/Files.h"
#include "engine/resource/Preferences.h"
#include "engine/resource/Unsaved.h"
#include "engine/routine/FrameLoop.h"
#include "support/ConsoleLines.h"
#include "support/ContentFolder.h"
#include "wardrobe/gowns/GownDesignData.h"

namespace {

// A name that has changed since the names were last brought to the disk can stand for any of its
// earlier contents after a power cut, or for no file.
using Contents = std::optional<std::string>;
// For each name the earlier contents, oldest first; what it holds now isn't among them.
std::map<std::filesystem::path, std::vector<Contents>> unsafe;
std::function<void()> beforeChange;  // while the disk is watched

bool isDiskFull = false;

// The order counts: beforeChange must see the disk as it is before this change, and the old
// contents must be read before they are replaced.
void NoteChange(const char* name) {
    if (!beforeChange) return;
    beforeChange();
    unsafe[name].push_back(engine::Files::Read(name));
}

// Finds the next definition after this program's own. The first parameter is there only for its
// type, which gives the pointer the right signature.
template <class F>
F* Real(F*, const char* name) {
    return reinterpret_cast<F*>(dlsym(RTLD_NEXT, name));
}

}  // namespace

// These stand before the libraries' own.
int rename(const char* from, const char* to) noexcept {
    static const auto real = Real(&rename, "rename");
    // Comes before the note, as a rename that fails changes nothing. Removing still works on a
    // full disk.
    if (isDiskFull) return errno = ENOSPC, -1;
    NoteChange(to);
    return real(from, to);
}
int remove(const char* name) noexcept {
    static const auto real = Real(&remove, "remove");
    NoteChange(name);
    return real(name);
}
// Nothing is really synced, since the power cuts are only played. Syncing a folder makes the
// renames and removals so far lasting, so their earlier contents are forgotten; syncing a plain
// file has no effect on the record.
int fsync(int file) {
    struct stat facts {};
    if (fstat(file, &facts) == 0 && S_ISDIR(facts.st_mode)) unsafe.clear();
    return 0;
}

namespace game {
namespace {

using testing::ElementsAre;
using testing::IsSupersetOf;
using enum DressCategory;

constexpr const char* SaveKey = "growndesign_save";

FNDressItemData Part(DressCategory category, int number, int color = 1) {
    return {DressType::GownDesign, category, number, color};
}

class GownDesignDataTest : public testing::Test {
protected:
    GownDesignDataTest() { Start(); }
    ~GownDesignDataTest() override { GownDesignData::Reset(); }

    // A new run on the files that the one before has left, however it ended.
    void Start() {
        GownDesignData::Reset();
        m_engine.reset();
        EngineOptions options;
        options.facts.dataFolder = m_files.path;
        m_engine.emplace(options);
        console.emplace();
    }
    // Also writes the picture, each time it is called, even where a test needs the gown only for a
    // comparison or to delete it.
    static GownDesignDressData Gown(int icon) {
        const GownDesignDressData gown(Part(Top, 5), Part(Bottom, 3), {}, Part(Corsage, 303, 2),
                                       Part(Sleeve, 2), 2, 4, icon);
        Files::Write(std::filesystem::path(gown.GetIconPath()), "picture");
        return gown;
    }
    // A gown with nothing but its icon gives the path without writing a picture, as Gown would.
    static bool HasPicture(int icon) {
        return std::filesystem::exists(
            GownDesignDressData({}, {}, {}, {}, {}, 0, 0, icon).GetIconPath());
    }
    static std::vector<int> Icons() {
        std::vector<int> icons;
        for (const auto& gown : GownDesignData::Instance().dressDataList)
            icons.push_back(gown.iconIndex);
        return icons;
    }

    std::optional<ConsoleLines> console;

    // Declared before the engine, so it is destroyed after it.
    ContentFolder m_files;
    std::optional<Engine> m_engine;
};

TEST_F(GownDesignDataTest, KeepsTheLatestGownsWithTheirPictures) {
    // One more than fit: the eleventh pushes out the first, and its picture must go too.
    for (int icon = 1; icon <= 11; ++icon) GownDesignData::Instance().AddDesignData(Gown(icon));
    EXPECT_FALSE(HasPicture(1));
    GownDesignData::Instance().DeleteDesignData(Gown(7));
    EXPECT_FALSE(HasPicture(7));
    // Deleting a gown that was never saved must leave the others alone.
    GownDesignData::Instance().DeleteDesignData(Gown(99));
    // No frame has ended since.
    Start();
    EXPECT_THAT(Icons(), ElementsAre(11, 10, 9, 8, 6, 5, 4, 3, 2));
    // Stands before the next check, where Gown(11) writes its picture anew.
    for (const int icon : Icons()) EXPECT_TRUE(HasPicture(icon)) << icon;
    EXPECT_EQ(GownDesignData::Instance().dressDataList.front(), Gown(11));
    // In the text the color comes before the number, the other way round than in Part: number 303
    // in color 2 becomes "2|303". The belt left out is written as None.
    EXPECT_EQ(Gown(1500000000).ToString(),
              R"({"top":"GownDesign|Top|1|5|","bottom":"GownDesign|Bottom|1|3|",)"
              R"("belt":"Bridge|None|0|0|","corsage":"GownDesign|Corsage|2|303|",)"
              R"("sleeve":"GownDesign|Sleeve|1|2|","tex":"2","color":"4","icon":"1500000000"})");
}

// Whenever the power goes, a gown that was finished before is there, with its picture.
TEST_F(GownDesignDataTest, KeepsFinishedGownsThroughPowerCuts) {
    constexpr int Cuts = 60, MostSteps = 60;
    // Has a fixed seed, so each run of the test plays the same cuts; it lives outside the loop, so
    // they differ from one another.
    std::minstd_rand random;
    for (int cut = 0; cut < Cuts; ++cut) {
        SCOPED_TRACE(cut);
        GownDesignData::Reset();
        Preferences::DeleteAll();
        std::map<std::filesystem::path, Contents> left;  // what the disk has then
        std::vector<int> finished, expected;
        auto steps = random() % MostSteps;
        beforeChange = [&] {
            // With steps at 2, two changes pass and the power goes before the third. Being
            // unsigned, the counter then wraps round, so the later changes of this round don't cut
            // again.
            if (steps-- != 0) return;
            for (const auto& file : std::filesystem::directory_iterator(m_files.path))
                left[file.path()] = Files::Read(file.path());
            // Each unsynced name gets one of its possible contents. With two earlier ones the draw
            // is 0, 1 or 2: 0 and 1 bring back an earlier one, 2 keeps the present one.
            for (const auto& [name, earlier] : unsafe)
                if (const auto one = random() % (earlier.size() + 1); one < earlier.size())
                    left[name] = earlier[one];
            expected = finished;
        };
        // The game doesn't notice the cut and finishes its round; what the disk had at the cut is
        // put back below.
        for (int icon = 1; left.empty(); ++icon) {
            GownDesignData::Instance().AddDesignData(Gown(icon));
            // Taken only when AddDesignData has returned, so a gown still being saved at the cut
            // isn't demanded.
            finished = Icons();
            Preferences::SetInt("gold", icon);
            if (random() % 2) FrameLoop::Step(0.1, false);
        }
        // Watching ends before the engine does, and the files are put back only after that, so
        // nothing written at its end can replace them.
        beforeChange = nullptr;
        m_engine.reset();
        for (const auto& [name, contents] : left)
            contents ? Files::Write(name, *contents) : Files::Delete(name);
        Start();
        // The one that was about to come may have taken the oldest one's place.
        if (expected.size() == GownDesignData::MostGowns) expected.pop_back();
        // The gown being saved at the cut may have made it or not, so more than expected is fine.
        EXPECT_THAT(Icons(), IsSupersetOf(expected));
        for (const int icon : Icons()) EXPECT_TRUE(HasPicture(icon));
    }
}

TEST_F(GownDesignDataTest, AFullDiskCostsNoEarlierGown) {
    for (int icon = 1; icon <= 10; ++icon) GownDesignData::Instance().AddDesignData(Gown(icon));
    // Its picture took the last room.
    const GownDesignDressData gown = Gown(11);
    isDiskFull = true;
    EXPECT_FALSE(GownDesignData::Instance().AddDesignData(gown));
    // The new run begins while the disk is still full, and must get rid of the picture without a
    // gown even so.
    Start();
    isDiskFull = false;
    EXPECT_FALSE(HasPicture(11));
    EXPECT_EQ(Icons().size(), 10u);
    for (const int icon : Icons()) EXPECT_TRUE(HasPicture(icon)) << icon;
}

// Two pictures wait and only one can be saved. The gown must get the room, though the other was
// added first; otherwise the list would be empty at the end.
TEST_F(GownDesignDataTest, ADeletedGownMakesRoomForOneThatWaits) {
    GownDesignData::Instance().AddDesignData(Gown(1));
    const auto waits = [](const std::string& picture, auto&& save) {
        Unsaved::Add(picture, [=](const std::string&) {
            // There is room for a single picture.
            return !isDiskFull && save() && (isDiskFull = true);
        });
    };
    waits(CharacterSnapshotControl::WeddingBookSnapPath(GameSceneID::GownDesign),
          [] { return true; });
    const GownDesignDressData gown = Gown(2);
    waits(gown.GetIconPath(), [=] { return GownDesignData::Instance().AddDesignData(gown); });
    GownDesignData::Instance().DeleteDesignData(Gown(1));
    Start();
    isDiskFull = false;
    EXPECT_THAT(Icons(), ElementsAre(2));
}

TEST_F(GownDesignDataTest, SkipsOnlyWhatCantBeRead) {
    // Gowns are stored as an array of strings, each of which holds JSON of its own, so one can be
    // broken while the array stays readable.
    const auto saved = [](auto... elements) { return nlohmann::json::array({elements...}).dump(); };
    const std::string first = Gown(1).ToString(), last = Gown(2).ToString();
    const struct {
        std::string text;
        std::vector<int> icons;
        int complaints;
    } cases[] = {
        {saved(first, "{\"top\":", last), {1, 2}, 1},
        {saved(first, 5, nullptr, "{}", last), {1, 2}, 3},
        {saved(first, first.substr(0, first.size() - 3) + "x\"}"), {1}, 1},
        {"{}", {}, 0},
        {"[\"", {}, 0},
        {"", {}, 0},
    };
    for (const auto& one : cases) {
        SCOPED_TRACE(one.text);
        Preferences::SetString(SaveKey, one.text);
        Preferences::Save();
        Start();
        EXPECT_EQ(Icons(), one.icons);
        EXPECT_EQ(std::ssize(console->lines), one.complaints);
    }
}

}  // namespace
}  // namespace game
