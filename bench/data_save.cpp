// One change of the player's documents, saved as the game does it, beside the same update done with
// the plain SQLite interface. The game's may take at most twice as long.
#include <SQLiteCpp/SQLiteCpp.h>
#include <benchmark/benchmark.h>
#include <fmt/format.h>
#include <sqlite3.h>
#include <unistd.h>

#include <filesystem>

#include "core/document/DataElement.h"
#include "core/document/JsonText.h"
#include "data/database/GameDB.h"
#include "engine/Engine.h"
#include "engine/resource/Files.h"
#include "game/record/GameRecordData.h"

namespace game {
namespace {

// A device after the first start.
class Device {
public:
    // The process's number in the folder's name keeps two runs at the same time apart. The steps
    // build on each other: the database file is filled first, then the engine starts with this
    // folder as its data folder, and GameDB comes last.
    Device()
        : m_folder(std::filesystem::temp_directory_path() / ("save" + std::to_string(getpid()))) {
        std::filesystem::create_directories(m_folder / "DB");
        // This connection is a temporary that closes at the end of the statement, before the game
        // opens the file. Between BEGIN and COMMIT the whole script is one transaction, not one
        // for each statement.
        SQLite::Database(Path(), SQLite::OPEN_READWRITE | SQLite::OPEN_CREATE)
            .exec("BEGIN;" + Files::Read(PROJECT_FOLDER "/content/data/Database/game.sql").value() +
                  "COMMIT");
        EngineOptions options;
        options.facts.dataFolder = m_folder;
        m_engine = std::make_unique<Engine>(options);
        Console::Allow(LineKind::Log, false);
        db = MakeOwned<GameDB>();
        db->InitDB({});
    }
    // Left to themselves, the members would go in reverse order, the engine before db. The resets
    // turn that round, and the folder goes once nothing above uses it.
    ~Device() {
        db.reset();
        m_engine.reset();
        std::filesystem::remove_all(m_folder);
    }
    std::string Path() const { return m_folder / "DB/game.db"; }

    Owned<GameDB> db;

private:
    std::filesystem::path m_folder;
    std::unique_ptr<Engine> m_engine;
};

// The record of a whole wedding: what everybody wears, and what every scene keeps.
std::string MakeRecord(const char* dress) {
    DataElement outfits = DataElement::Array();
    for (const char* wearer : {"Bridge", "Groom", "FlowerGirl", "Bridesmaid"}) {
        DataElement worn = DataElement::Array(), outfit = DataElement::Object();
        for (const char* category : {"Hair", "Shoes", "Veil", "Gloves", "Necklace", "Bouquet"})
            worn.Add(fmt::format("{}|{}|1|7|RGBA(0.706, 0.471, 0.000, 0.000)", wearer, category));
        // Each wearer gets the same dress, for example "Groom|Dress|1|12345|".
        worn.Add(fmt::format("{}|Dress|1|{}|", wearer, dress));
        outfit.Set("ID", wearer);
        outfit.Set("data", worn);
        outfits.Add(outfit);
    }
    DataElement bag = DataElement::Object();
    for (int i = 0; i < 60; ++i) bag.Set(fmt::format("Scene_{}_Finish_Status", i), i);
    // The outfits go into the bag as one text, and the bag goes into the record as one text again,
    // so the document holds text within text.
    bag.Set("dress_save", outfits.ToString());
    GameRecordData record;
    record.SaveStr = bag.ToString();
    return ToJson(record);
}

// With another dress each time.
std::string Document(int number) {
    static const std::string record = MakeRecord("12345");
    std::string document = record;
    // Only the first "12345" is replaced, and in a fresh copy, so the next call finds it again.
    // Number 7 becomes "00007", which keeps the document's length the same up to 99999.
    document.replace(document.find("12345"), 5, fmt::format("{:05}", number));
    return document;
}

// The number grows with each pass, so no two saves in a row write the same text.
void SaveState(benchmark::State& state) {
    Device device;
    int number = 0;
    for (auto _ : state)
        if (!device.db->UpdateState("GameRecordState", Document(++number)))
            state.SkipWithError("not saved");
    state.SetLabel("at most twice as long as the next");
}

// Opening, preparing and closing belong to each pass and are timed with the update. The game's own
// connection is let go first, because SQLite can leave WAL mode only when no other connection has
// the file open.
void SaveWithPlainSqlite(benchmark::State& state) {
    Device device;
    device.db.reset();
    // The form in which SQLite makes its files.
    SQLite::Database(device.Path(), SQLite::OPEN_READWRITE).exec("PRAGMA journal_mode = DELETE");
    int number = 0;
    for (auto _ : state) {
        const std::string data = Document(++number);
        sqlite3* connection = nullptr;
        sqlite3_open_v2(device.Path().c_str(), &connection, SQLITE_OPEN_READWRITE, nullptr);
        sqlite3_stmt* update = nullptr;
        sqlite3_prepare_v2(connection,
                           "UPDATE state SET state_data = ?, state_sync = 1 WHERE state_id = ?", -1,
                           &update, nullptr);
        // SQLITE_STATIC means that SQLite keeps the pointer and makes no copy, so data has to live
        // until the statement is finalized.
        sqlite3_bind_text(update, 1, data.data(), static_cast<int>(data.size()), SQLITE_STATIC);
        sqlite3_bind_text(update, 2, "GameRecordState", -1, SQLITE_STATIC);
        if (sqlite3_step(update) != SQLITE_DONE) state.SkipWithError("not saved");
        // The statement goes before the connection, as sqlite3_close refuses while a statement is
        // left.
        sqlite3_finalize(update);
        sqlite3_close(connection);
    }
}

// Real time takes in the waits for the disk, which processor time would leave out.
BENCHMARK(SaveState)->Unit(benchmark::kMicrosecond)->UseRealTime();
BENCHMARK(SaveWithPlainSqlite)->Unit(benchmark::kMicrosecond)->UseRealTime();

}  // namespace
}  // namespace game

BENCHMARK_MAIN();
