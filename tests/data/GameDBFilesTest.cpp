/*
 * Checks which database a start ends up with and whether documents survive damage, full disks,
 * locks and killed processes. The tests bring the files into some state, call Start, and then read
 * the file through a connection of their own. Replacements for pwrite64, fsync and fdatasync stand
 * between SQLite and the system and share a few globals, by which a test refuses growth or counts
 * the waits for the disk. These globals outlive a test, so one that sets isDiskFull has to clear
 * it, and counters are zeroed before counting. Kills and foreign locks need a second process,
 * which the tests fork.
 */
#include <dlfcn.h>
#include <httplib.h>
#include <sys/resource.h>
#include <sys/stat.h>
#include <sys/wait.h>

#include <chrono>
#include <csignal>
#include <thread>

#include "data/DataFixture.h"
#include "data/KilledProcess.h"
#include "data/database/DatabaseFiles.h"
#include "data/economy/CurrencyStateModel.h"
#include "data/models/SettingsStateModel.h"
#include "support/FullDisk.h"

namespace {

// What SQLite has written and not yet brought to the disk.
bool isUnsafe = false;
bool isDiskFull = false;  // no file can grow
int tripsToDisk = 0;
int namesBrought = 0;  // how many of them were for a folder

// Syncing a folder is what makes the names of new files in it lasting, so those trips are counted
// separately as well. The bool adds 1 for a folder and 0 for anything else.
void CountTrip(int file) {
    struct stat facts {};
    namesBrought += fstat(file, &facts) == 0 && S_ISDIR(facts.st_mode);
    ++tripsToDisk;
}

// The first parameter only lends its type. RTLD_NEXT looks in the libraries that come after this
// program; a plain lookup would find the replacement itself, which would then call itself without
// end.
template <class F>
F* Real(F*, const char* name) {
    return reinterpret_cast<F*>(dlsym(RTLD_NEXT, name));
}

}  // namespace

// These stand before the libraries' own.
ssize_t pwrite64(int file, const void* bytes, size_t count, off64_t place) {
    static const auto real = Real(&pwrite64, "pwrite64");
    struct stat facts {};
    // Only a write past the present end of the file is refused, as when no block is free: 100
    // bytes at 4000 in a file of 4096 would end at 4100 and fail, while the same bytes at 3000 go
    // through.
    if (isDiskFull && fstat(file, &facts) == 0 && place + off64_t(count) > facts.st_size) {
        errno = ENOSPC;
        return -1;
    }
    isUnsafe = true;
    return real(file, bytes, count, place);
}
int fsync(int file) {
    static const auto real = Real(&fsync, "fsync");
    CountTrip(file);
    // There is one flag for all files, so a sync of any of them clears it.
    isUnsafe = false;
    return real(file);
}
int fdatasync(int file) {
    static const auto real = Real(&fdatasync, "fdatasync");
    CountTrip(file);
    isUnsafe = false;
    return real(file);
}

namespace game {
namespace {

using GameDBFiles = DataFixture;

constexpr auto Wedding = R"({"SaveStr":"a wedding"})";

TEST_F(GameDBFiles, StartsFromTheRightFile) {
    // A rebuild needs a shipped file, and then either no local file, a lower local version or a
    // forceReset of true. Null and an empty list force nothing. Without a shipped file the local
    // one stays, even if a reset is asked for.
    const struct {
        int local;  // -1: none
        int shipped;
        const char* settings;
        bool rebuilt;
    } cases[] = {
        {-1, 3, "{}", true},
        {3, 3, "{}", false},
        {4, 3, R"({"forceReset":null})", false},
        {2, 3, "{}", true},
        {0, 3, "{}", true},
        {3, 3, R"({"forceReset":true})", true},
        {-1, 3, R"({"forceReset":true})", true},
        {3, 3, R"({"forceReset":[]})", false},
        {0, -1, "{}", false},
        {3, -1, R"({"forceReset":true})", false},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(testing::Message() << c.local << " " << c.shipped << " " << c.settings);
        std::filesystem::remove_all(folder / "player");
        std::filesystem::remove(ShippedPath());
        if (c.shipped >= 0) SetVersion(ShippedPath(), c.shipped);
        if (c.local >= 0) {
            std::filesystem::create_directories(folder / "player/DB");
            SetVersion(LocalPath(), c.local);
            SQLite::Database local(LocalPath(), SQLite::OPEN_READWRITE);
            // Traces by which a rebuild can be recognised: a changed document, one that the script
            // doesn't know, a note of an agreement, a document that is gone, and a token. The
            // connection closes with this block, before the start.
            local.exec(
                "UPDATE state SET state_data = '{\"SaveStr\":\"a wedding\"}', state_sync = 1"
                " WHERE state_id = 'GameRecordState';"
                "INSERT INTO state VALUES ('oldState', '{}', 2);"
                "INSERT INTO state VALUES ('agreed:state:settingsState', '{}', 0);"
                "DELETE FROM state WHERE state_id = 'teamState';"
                "UPDATE sync_info SET sync_info_value = 'secret' WHERE sync_info_key = 'token'");
        }
        const auto db = Start(c.settings);
        // The token isn't carried over, so it tells whether the file was made anew.
        EXPECT_EQ(db->LoadSyncInfo("token"), c.rebuilt ? "" : "secret");
        EXPECT_EQ(Ask(LocalPath(), "SELECT db_version_version FROM db_version"),
                  std::to_string(c.rebuilt ? c.shipped : c.local));
        // Without a local file there was nothing to carry over.
        if (c.local < 0) continue;
        EXPECT_EQ(StateText(LocalPath(), "GameRecordState"), Wedding);
        // The sync value 2 of oldState becomes 1, with or without a rebuild.
        EXPECT_EQ(Ask(LocalPath(),
                      "SELECT group_concat(state_sync) FROM state WHERE state_id IN "
                      "('GameRecordState', 'oldState')"),
                  "1,1");
        // A rebuild brings back the document that the shipped file has; otherwise it stays away.
        EXPECT_EQ(StateText(LocalPath(), "teamState"), c.rebuilt ? "{}" : "none");
        // What both sides had agreed on holds, also of an empty document.
        EXPECT_TRUE(c.local == 0 || StateText(LocalPath(), "agreed:state:settingsState") == "{}");
        EXPECT_FALSE(std::filesystem::exists(folder / "player/DB/tempDBCopy.db"));
    }
}

// There the shipped files lie inside the application's package, which only addresses lead into.
TEST_F(GameDBFiles, TakesTheShippedCopyOutOfAPackage) {
    httplib::Server package;
    package.set_mount_point("/", folder / "shipped");
    package.set_keep_alive_max_count(1);
    // The system picks a free port, so tests side by side don't collide. It is bound before the
    // thread starts, because the address goes into the facts below.
    const int port = package.bind_to_any_port("127.0.0.1");
    std::thread serving([&] { package.listen_after_bind(); });
    ApplicationFacts facts = Application::Facts();
    facts.platform = Platform::Android;
    facts.shippedFolder = "http://127.0.0.1:" + std::to_string(port);
    Application::SetFacts(facts);
    Start();
    package.stop();
    // A thread that hasn't been joined ends the program when it is destroyed. The join can return
    // because the server was stopped just before.
    serving.join();
    EXPECT_EQ(LinesWith("GameDB Android: Copied DB from streaming assets to temp folder:"), 1);
    EXPECT_EQ(StateText(LocalPath(), "GameRecordState"), "{}");
    // Nobody answers at the address any more, so this start has to go on with the local file. The
    // log lines are matched letter for letter, with their spelling.
    Start()->UpdateState("GameRecordState", Wedding);
    EXPECT_EQ(LinesWith("GameDB Android: Faield to copy streaing asset to temp folde:http"), 1);
    EXPECT_EQ(StateText(LocalPath(), "GameRecordState"), Wedding);
}

// Whatever a start finds, it ends with a database that keeps what the player does.
TEST_F(GameDBFiles, StartsWithoutAnyUsableFile) {
    // The text lacks the header of an SQLite file, so it can't be opened as a database.
    const auto garbage = std::string(5000, 'x');
    for (const bool hasGarbage : {false, true}) {
        std::filesystem::remove_all(folder / "player");
        std::filesystem::remove(ShippedPath());
        if (hasGarbage) Files::Write(ShippedPath(), garbage);
        const auto db = Start();
        EXPECT_TRUE(db->ReplaceState("GameRecordState", Wedding));
        EXPECT_EQ(StateText(LocalPath(), "GameRecordState"), Wedding);
    }
    EXPECT_GT(LinesWith("Error: GameDB.DownloadDefaultDB() - not supported."), 0);
    // Once there is a copy to start from, it is used, and the player's rows go with it.
    std::filesystem::remove(ShippedPath());
    // The file was just removed, so this makes it anew from the script.
    SetVersion(ShippedPath(), 1);
    Start();
    EXPECT_EQ(StateText(LocalPath(), "GameRecordState"), Wedding);
    // The shipped copy also brings the documents that the makeshift database may have lacked.
    EXPECT_EQ(StateText(LocalPath(), "settingsState"), "{}");
}

TEST_F(GameDBFiles, SavesWhatIsLeftOfADamagedFile) {
    Start();
    {
        // The block closes this connection before the file is read as bytes, so that the rows are
        // in the file and not in a log beside it.
        SQLite::Database local(LocalPath(), SQLite::OPEN_READWRITE);
        local.exec("BEGIN");
        // After years of notes, new rows have high numbers.
        for (int i = 50'000; i < 50'200; ++i)
            local.exec(
                fmt::format("INSERT INTO state (rowid, state_id, state_data, state_sync)"
                            " VALUES ({0}, 's{0}', '{1}', 0)",
                            i, std::string(500, 'a')));
        local.exec("COMMIT");
    }
    std::string bytes = Files::Read(LocalPath()).value();
    // Rounds down to the number of the page with the last of these texts: place 10000 lies on page
    // 2, which begins at 8192. That page is then overwritten as a whole.
    const auto page = bytes.rfind(std::string(500, 'a')) / 4096;
    std::fill_n(bytes.begin() + static_cast<long>(page * 4096), 4096, '\xee');
    Files::Write(LocalPath(), bytes);

    Start();
    const int left = std::stoi(Ask(LocalPath(), "SELECT COUNT(*) FROM state"));
    // At most 8 texts of 500 characters fit on a page of 4096 bytes, so of the 200 rows at least
    // 192 must be left.
    EXPECT_GT(left, 190);
    EXPECT_EQ(Ask(LocalPath(), "PRAGMA quick_check"), "ok");
    // The damaged file is kept beside the new one, byte for byte.
    EXPECT_EQ(Files::Read(LocalPath() + ".damaged"), bytes);

    // Without its last pages, as after a copy that was broken off.
    std::filesystem::remove(LocalPath() + ".damaged");
    bytes = Files::Read(LocalPath()).value();
    Files::Write(LocalPath(), std::string_view(bytes).substr(0, bytes.size() - 2 * 4096));
    Start();
    EXPECT_GT(std::stoi(Ask(LocalPath(), "SELECT COUNT(*) FROM state")), 150);
    // Without the table alone.
    SQLite::Database(LocalPath(), SQLite::OPEN_READWRITE).exec("DROP TABLE state");
    // The file itself is whole here, so the start has to notice that the table is gone.
    EXPECT_TRUE(Start()->UpdateState("GameRecordState", Wedding));

    // Of these there is nothing left to save.
    for (const std::string& rest : {std::string(5000, 'x'), std::string(), bytes.substr(0, 4096)}) {
        SCOPED_TRACE(rest.size());
        // In turn no database at all, an empty file, and a first page without the others.
        Files::Write(LocalPath(), rest);
        EXPECT_TRUE(Start()->UpdateState("GameRecordState", Wedding));
        EXPECT_EQ(Files::Read(LocalPath() + ".damaged"), rest);
    }
}

TEST_F(GameDBFiles, ADamagedSectorCostsWhatLiesOnIt) {
    constexpr std::size_t Sector = 512, Page = 4096, Head = 8;  // of a row
    // Each document holds its own id, so a text that a repair puts under another id shows up. They
    // are short, so that many share a page.
    const auto textOf = [](const std::string& id) {
        return fmt::format(R"({{"SaveStr":"{}{}"}})", id, std::string(141, 'a'));
    };
    std::map<std::string, std::size_t> places;
    {
        const auto db = Start();
        for (const StateRawData& row : db->LoadStateRawData())
            if (db->UpdateState(row.ID, textOf(row.ID))) places[row.ID] = 0;
    }
    // The bytes below come from the database file alone, so what lies in the log beside it has to
    // be brought in first.
    ASSERT_TRUE(DatabaseFiles::Fold(LocalPath()));
    const std::string whole = Files::Read(LocalPath()).value();
    // In a row the text follows directly after the id. Looking for both together finds the row
    // itself and not the entry in the index, which has no text.
    for (auto& [id, place] : places) place = whole.find(id + textOf(id));

    for (std::size_t sector = 0; sector < whole.size(); sector += Sector) {
        // Rounds down to the start of the page: sector 4608 lies on the page at 4096.
        const std::size_t page = sector / Page * Page;
        // Other pages hold other tables.
        if (page > 0 && whole.substr(page, Page).find("GameRecordState") == whole.npos) continue;
        SCOPED_TRACE(sector);
        std::string bytes = whole;
        std::fill_n(bytes.begin() + static_cast<long>(sector), Sector, '\0');
        // The whole folder goes, so that no log and no damaged copy from the last round takes
        // part.
        std::filesystem::remove_all(folder / "player/DB");
        Files::Write(LocalPath(), bytes);
        const auto db = Start();
        for (const auto& [id, place] : places) {
            const std::string text = StateText(LocalPath(), id);
            // A whole document is right wherever the damage lies; only a changed one needs a
            // reason below.
            if (text == textOf(id)) continue;
            const std::size_t end = place + id.size() + textOf(id).size();
            // The row begins 8 bytes before its id. With a sector from 4096 to 4608, a row whose
            // id is at 4610 begins at 4602 and is hit too.
            const bool isHit = place < sector + Sector + Head && end > sector;
            // A page begins with the list of its rows.
            const bool isUnlisted = sector % Page == 0 && place / Page == sector / Page;
            EXPECT_TRUE(isHit || isUnlisted) << id;
            // A document that can't be saved is replaced and not left out, so later saves find its
            // row.
            EXPECT_NE(text, "none") << id;
            EXPECT_EQ(Files::Read(LocalPath() + ".damaged"), bytes);
        }
        // Every document must take a save after the repair, whether or not it was hit.
        for (const auto& [id, place] : places) {
            EXPECT_TRUE(db->UpdateState(id, Wedding)) << id;
            EXPECT_EQ(StateText(LocalPath(), id), Wedding) << id;
        }
    }
}

// Saves find their document by an index, which names it once more, without its text.
TEST_F(GameDBFiles, ADamagedIndexKeepsNothingFromBeingSaved) {
    const std::string id = "GameRecordState";
    Start()->UpdateState(id, Wedding);
    ASSERT_TRUE(DatabaseFiles::Fold(LocalPath()));
    std::string bytes = Files::Read(LocalPath()).value();
    // The last mention of the id is changed. The row keeps its name and text, as the check below
    // shows, but a search by the index would no longer find it.
    bytes.at(bytes.rfind(id)) = 'X';
    Files::Write(LocalPath(), bytes);
    const auto db = Start();
    EXPECT_EQ(StateText(LocalPath(), id), Wedding);
    EXPECT_TRUE(db->UpdateState(id, "{}"));
}

// The server's copy must not yield to the empty document that takes the place of one on that page:
// nobody knows any more what was agreed.
TEST_F(GameDBFiles, ADamagedDocumentComesBackFromTheServer) {
    DocumentTexts told;
    // Keeps what the merge was told, for the checks below, and decides for the server's text.
    const auto rule = [&](const DocumentTexts& known, const std::string& server) {
        told = known;
        return server;
    };
    // On a page of its own, or among others.
    for (const std::size_t length : {20'000, 200}) {
        SCOPED_TRACE(length);
        std::filesystem::remove_all(folder / "player");
        const std::string there = R"({"SaveStr":")" + std::string(length, 'a') + "\"}";
        // With nothing of the player's in the way, the rule takes the server's text, and this is
        // then what both sides agreed on.
        Start()->MergeFromServer("state", "GameRecordState", there, rule);
        DatabaseFiles::Fold(LocalPath());
        std::string bytes = Files::Read(LocalPath()).value();
        if (length > 4096) {
            const auto page = bytes.find(std::string(4000, 'a')) / 4096;
            std::fill_n(bytes.begin() + static_cast<long>(page * 4096), 4096, '\xee');
        } else {
            // Begins 8 bytes before the id, at the head of the row, and clears the head, the id
            // and part of the text.
            const auto row = bytes.rfind("GameRecordState" + there) - 8;
            std::fill_n(bytes.begin() + static_cast<long>(row), length, '\0');
        }
        Files::Write(LocalPath(), bytes);

        const auto db = Start();
        EXPECT_EQ(StateText(LocalPath(), "GameRecordState"), "{}");
        db->UpdateState("GameRecordState", Wedding);
        db->MergeFromServer("state", "GameRecordState", there, rule);
        EXPECT_EQ(told.here, Wedding);
        // No agreement at all, which is different from having agreed on an empty document: then
        // the server's text would look like the only news.
        EXPECT_EQ(told.agreed, std::nullopt);
    }
}

// The list of the tables lies on the first page and near the end; documents lie between them.
TEST_F(GameDBFiles, FindsDocumentsWithoutTheListOfTables) {
    Start()->UpdateState("GameRecordState", Wedding);
    const std::string whole = Files::Read(LocalPath()).value();
    // The first rest lacks the later pages, the second the first page, which also holds the header
    // of the file.
    for (const std::string& rest :
         {whole.substr(0, whole.size() / 2), std::string(4096, '\0') + whole.substr(4096)}) {
        SCOPED_TRACE(rest.size());
        Files::Write(LocalPath(), rest);
        Start();
        EXPECT_EQ(StateText(LocalPath(), "GameRecordState"), Wedding);
        // The file that the search makes beside the database has to be gone again.
        EXPECT_FALSE(std::filesystem::exists(LocalPath() + ".listed"));
    }
}

TEST_F(GameDBFiles, KeepsTheOldFileWhenTheDiskIsFull) {
    Start()->UpdateState("GameRecordState", Wedding);
    SetVersion(ShippedPath(), 2);
    rlimit old{};
    getrlimit(RLIMIT_FSIZE, &old);
    // A write beyond the limit sends this signal, which would end the process. If it is ignored,
    // the write fails with an error, much as on a full disk.
    const auto oldHandler = std::signal(SIGXFSZ, SIG_IGN);
    // Only the soft limit is lowered; the hard one stays, so the old value can be set again.
    const rlimit full{20000, old.rlim_max};
    setrlimit(RLIMIT_FSIZE, &full);
    const auto db = Start();
    const bool saved = db->UpdateState("GameRecordState", std::string(1000000, 'x'));
    // Lifted before anything is checked, since the checks open the files for writing and the
    // test's own output may go to a file.
    setrlimit(RLIMIT_FSIZE, &old);
    std::signal(SIGXFSZ, oldHandler);
    EXPECT_FALSE(saved);
    EXPECT_EQ(StateText(LocalPath(), "GameRecordState"), Wedding);
    // The upgrade to version 2 found no room, so the old file stays in place, and the next start
    // with room makes up for it.
    EXPECT_EQ(Ask(LocalPath(), "SELECT db_version_version FROM db_version"), "1");
    Start();
    EXPECT_EQ(Ask(LocalPath(), "SELECT db_version_version FROM db_version"), "2");
    EXPECT_EQ(StateText(LocalPath(), "GameRecordState"), Wedding);
}

TEST_F(GameDBFiles, ReadsOnAFullDisk) {
    Owned<GameDB> db;
    // Reads through the open database and not with Ask, so that it checks what the game itself
    // gets to see.
    const auto stored = [&] {
        for (const StateRawData& row : db->LoadStateRawData())
            if (row.ID == "GameRecordState") return row.RawData;
        return std::string("none");
    };
    // There is just room for the first copy, and none for what is written beside it.
    isDiskFull = true;
    for (const bool isThereAtStart : {false, true}) {
        SCOPED_TRACE(isThereAtStart);
        std::filesystem::remove_all(folder / "player");
        {
            // Lives to the end of the block, so only the start runs under it, and only in the
            // first round. The growth of files through pwrite64 is refused in both.
            const auto noRoom = isThereAtStart ? nullptr : std::make_unique<FullDisk>();
            db = Start();
        }
        EXPECT_EQ(stored(), "{}");
    }
    EXPECT_FALSE(db->UpdateState("GameRecordState", Wedding));
    isDiskFull = false;
    // The same open database saves again once there is room; no new start is needed.
    EXPECT_TRUE(db->UpdateState("GameRecordState", Wedding));
    db = Start();
    isDiskFull = true;
    // The first round uses the database that was opened while there was room, the second the one
    // that was started on the full disk.
    for (const char* when : {"in the middle of a game", "at the next start"}) {
        SCOPED_TRACE(when);
        EXPECT_EQ(stored(), Wedding);
        EXPECT_FALSE(db->UpdateState("GameRecordState", "{}"));
        EXPECT_EQ(stored(), Wedding);
        // Closed first, because the assignment alone would open the new one while the old one is
        // still there.
        db.reset();
        db = Start();
    }
    isDiskFull = false;
    EXPECT_TRUE(db->UpdateState("GameRecordState", "{}"));
    EXPECT_EQ(stored(), "{}");
}

// Holds a lock on a database in another process while it lives.
class LockedDatabase {
public:
    // Returns only when the child has run the statements: the child sends one byte after them, and
    // the read waits for it.
    LockedDatabase(const std::string& path, const std::string& statements) {
        int ready[2];
        if (pipe(ready) != 0) throw std::runtime_error("no pipe");
        m_child = fork();
        if (m_child == 0) {
            SQLite::Database file(path, SQLite::OPEN_READWRITE);
            file.exec(statements);
            // Stays in the transaction, with its locks, until the destructor kills it.
            if (write(ready[1], "x", 1) == 1) pause();
            // Leaves without running the exit handlers that the child has inherited from the test
            // program.
            _exit(0);
        }
        char sign = 0;
        if (read(ready[0], &sign, 1) != 1) throw std::runtime_error("no answer");
        close(ready[0]);
        close(ready[1]);
    }
    ~LockedDatabase() {
        // A killed process rolls nothing back and leaves its files as after a crash. The wait
        // makes sure that it and its locks are gone before the test goes on.
        kill(m_child, SIGKILL);
        waitpid(m_child, nullptr, 0);
    }

private:
    pid_t m_child;
};

TEST_F(GameDBFiles, SavesWhileSomebodyHoldsALock) {
    // An exclusive lock calls for one repair, while a reader doesn't hinder a save at all. With a
    // cache of one page SQLite must write changed pages out before the commit, so the third case
    // leaves unfinished work in the files.
    const struct {
        const char* statements;
        int repairs;
    } cases[] = {
        {"BEGIN EXCLUSIVE", 1},
        {"BEGIN; SELECT * FROM state", 0},
        // Half of what it writes is on the disk already.
        {"PRAGMA cache_size = 1; BEGIN EXCLUSIVE; UPDATE state SET state_data = zeroblob(99999)",
         1},
    };
    const auto db = Start();
    // A witness that a repair keeps the documents that aren't being saved.
    db->UpdateState("data_gold", R"({"m_gold":7})");
    for (const auto& c : cases) {
        SCOPED_TRACE(c.statements);
        lines->clear();
        // Takes the text back first, so that finding it later proves the save under the lock.
        db->UpdateState("GameRecordState", "{}");
        {
            // The lock isn't released before the block ends, so merely waiting for it would never
            // get the save through.
            const LockedDatabase other(LocalPath(), c.statements);
            const auto begin = std::chrono::steady_clock::now();
            EXPECT_TRUE(db->UpdateState("GameRecordState", Wedding));
            EXPECT_LT(std::chrono::steady_clock::now() - begin, std::chrono::seconds(5));
        }
        EXPECT_EQ(LinesWith("GameDB Query failed due locked database, attempting to fix #"),
                  c.repairs);
        EXPECT_EQ(StateText(LocalPath(), "GameRecordState"), Wedding);
        EXPECT_EQ(StateText(LocalPath(), "data_gold"), R"({"m_gold":7})");
    }
    // A start meanwhile waits, and then leaves the file as it is.
    SetVersion(ShippedPath(), 2);
    {
        const LockedDatabase other(LocalPath(), "BEGIN EXCLUSIVE");
        Start();
    }
    EXPECT_EQ(StateText(LocalPath(), "data_gold"), R"({"m_gold":7})");
    EXPECT_EQ(Ask(LocalPath(), "SELECT db_version_version FROM db_version"), "1");
}

TEST_F(GameDBFiles, SurvivesAKillAtEveryFileStep) {
    const std::filesystem::path player = folder / "player", before = folder / "before";
    // Repeats the action from the same files and ends it at file step 1, then 2 and so on, with a
    // check after each, until a run gets through without a kill. That last run is checked too.
    const auto killEverywhere = [&](const char* what, const std::function<void()>& action,
                                    const std::function<void()>& check) {
        int step = 1;
        for (bool killed = true; killed; ++step) {
            SCOPED_TRACE(testing::Message() << what << ", step " << step);
            std::filesystem::remove_all(player);
            // During the first start this folder doesn't exist yet, so each step begins with
            // nothing.
            if (std::filesystem::exists(before))
                std::filesystem::copy(before, player, std::filesystem::copy_options::recursive);
            killed = IsKilledAtFileStep(step, action);
            check();
        }
        // After n kills the step stands at n + 2, so at least four kills must have happened;
        // otherwise the test would prove little.
        EXPECT_GT(step, 5) << what;
    };

    killEverywhere(
        "first start", [&] { Start(); },
        [&] {
            const auto db = Start();
            EXPECT_TRUE(db->UpdateState("GameRecordState", Wedding));
            EXPECT_EQ(Ask(LocalPath(), "PRAGMA integrity_check"), "ok");
        });

    // The files of the last run, already with the player's text, are what all later actions begin
    // with.
    std::filesystem::copy(player, before, std::filesystem::copy_options::recursive);
    const auto expectWedding = [&] {
        const auto db = Start();
        EXPECT_EQ(StateText(LocalPath(), "GameRecordState"), Wedding);
        // Notes such as changed:state:... have a colon in their id and are left out. The remaining
        // rows must be as many as the shipped file has, none lost and none twice.
        const std::string count = "SELECT COUNT(*) FROM state WHERE state_id NOT LIKE '%:%'";
        EXPECT_EQ(Ask(LocalPath(), count), Ask(ShippedPath(), count));
        EXPECT_EQ(Ask(LocalPath(), "PRAGMA integrity_check"), "ok");
    };
    SetVersion(ShippedPath(), 2);
    killEverywhere(
        "upgrade", [&] { Start(); }, expectWedding);
    // The last run wasn't killed, so the upgrade is complete.
    EXPECT_EQ(Ask(LocalPath(), "SELECT db_version_version FROM db_version"), "2");

    killEverywhere(
        "lock repair", [&] { DatabaseFiles::RepairLock(LocalPath()); }, expectWedding);

    const auto db = Start();
    // When it was changed is saved with it.
    const std::string times = "changed:state:GameRecordState";
    const std::string earlier = StateText(LocalPath(), times);
    killEverywhere(
        "save", [&] { db->UpdateState("GameRecordState", R"({"SaveStr":"another"})"); },
        [&] {
            const std::string text = StateText(LocalPath(), "GameRecordState");
            EXPECT_TRUE(text == Wedding || text == R"({"SaveStr":"another"})") << text;
            // Text and time must both be old or both be new; a kill between the two must not show.
            EXPECT_EQ(text == Wedding, StateText(LocalPath(), times) == earlier);
        });
}

// What was reported as saved is there afterwards, whenever the process ends.
TEST_F(GameDBFiles, KeepsEveryReportedSaveThroughKills) {
    Start();
    int stored = 0;
    for (int round = 0; round < 25; ++round) {
        SCOPED_TRACE(round);
        int reports[2];
        ASSERT_EQ(pipe(reports), 0);
        const pid_t child = fork();
        if (child == 0) {
            // The child opens a database of its own and never returns into the test: it saves and
            // reports until it is killed, or exits at the first failure. A number is sent only
            // after its save was reported as done.
            const auto db = MakeOwned<GameDB>();
            db->InitDB({});
            for (int number = stored + 1;; ++number)
                if (!db->UpdateState("GameRecordState", std::to_string(number)) ||
                    write(reports[1], &number, sizeof(number)) != sizeof(number))
                    _exit(1);
        }
        // As long as the parent held this end open, reading would wait for ever after the child's
        // death instead of meeting the end.
        close(reports[1]);
        int reported = stored, number = 0;
        const auto read = [&] {
            const bool isThere = ::read(reports[0], &number, sizeof(number)) == sizeof(number);
            if (isThere) reported = number;
            return isThere;
        };
        // Waits for one to seven reports, so that the kill comes after a different number of
        // saves.
        for (int i = 0; i <= round % 7; ++i) EXPECT_TRUE(read());
        // Right after a save, or anywhere in one of the next.
        std::this_thread::sleep_for(std::chrono::microseconds(round * 97 % 1000));
        kill(child, SIGKILL);
        // Reports that were sent before the kill still lie in the pipe and count as well.
        while (read()) {
        }
        close(reports[0]);
        waitpid(child, nullptr, 0);
        stored = std::stoi(StateText(LocalPath(), "GameRecordState"));
        // If 12 was the last report, the file must hold 12, or 13 if the kill came between a save
        // and its report.
        EXPECT_GE(stored, reported);
        EXPECT_LE(stored, reported + 1);
    }
}

// A save waits for the disk, nearly always once.
TEST_F(GameDBFiles, SavesAreOnTheDiskWhenTheyAreReported) {
    constexpr int Saves = 300;
    const auto db = Start();
    // The first save may have to begin the log, which costs additional trips, so counting starts
    // after it.
    db->UpdateState("GameRecordState", "{}");
    tripsToDisk = 0;
    for (int i = 0; i < Saves; ++i) {
        EXPECT_TRUE(db->UpdateState("GameRecordState", std::to_string(i)));
        EXPECT_FALSE(isUnsafe) << i;
    }
    // At least one trip for each of the 300 saves, and at most 360 in all.
    EXPECT_GE(tripsToDisk, Saves);
    // Now and then what has gathered goes into the database itself.
    EXPECT_LE(tripsToDisk, Saves * 1.2);
    // The log would grow with every save if its content were never brought into the database.
    EXPECT_LT(std::filesystem::file_size(LocalPath() + "-wal"), 500'000);
}

TEST_F(GameDBFiles, NotesOfAStartReachTheDiskWithTheNextSave) {
    const auto db = Start();
    tripsToDisk = namesBrought = 0;
    // Registering writes notes without waiting for the disk each time: two notes and a save take
    // three trips together.
    db->RegisterState(SettingsStateData());
    db->RegisterState(CurrencyStateData());
    EXPECT_TRUE(db->UpdateState("GameRecordState", Wedding));
    // Nothing written before is still pending, so the save has brought the notes to the disk along
    // with itself.
    EXPECT_FALSE(isUnsafe);
    // The log is a new file, so its name in the folder has to be brought to the disk once.
    EXPECT_EQ(namesBrought, 1);
    EXPECT_EQ(tripsToDisk, 3);  // the first note begins a log
    EXPECT_NE(StateText(LocalPath(), "fresh:state:" + SettingsStateData().GetStateName()), "none");
}

}  // namespace
}  // namespace game
