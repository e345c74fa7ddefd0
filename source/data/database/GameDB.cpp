#include "data/database/GameDB.h"

#include <SQLiteCpp/SQLiteCpp.h>
#include <SQLiteCpp/Savepoint.h>
#include <fmt/format.h>
#include <sqlite3.h>

#include <algorithm>
#include <filesystem>
#include <optional>
#include <variant>

#include "core/document/DataElement.h"
#include "core/document/JsonText.h"
#include "core/logging/Debugger.h"
#include "core/logging/Masked.h"
#include "core/tasks/ErrorText.h"
#include "data/database/AssetUtils.h"
#include "data/database/DatabaseFiles.h"
#include "engine/device/Application.h"
#include "engine/object/Types.h"
#include "engine/routine/Clock.h"

namespace game {
namespace {

constexpr int BusyTimeout = 1000;  // milliseconds
constexpr int MaxAttempts = 3;
// So many bytes of saves gather beside the file before they go into it. Every connection reads
// through them.
constexpr std::uintmax_t MostLogBytes = 400'000;

// A name as an SQL identifier, whatever is in it.
std::string Quoted(const std::string& name) {
    std::string quoted = "\"";
    for (const char c : name) quoted += c == '"' ? std::string("\"\"") : std::string(1, c);
    return quoted + '"';
}

// The quoted names of a table and its columns.
struct Table {
    explicit Table(const std::string& table)
        : name(Quoted(table)),
          id(Quoted(table + "_id")),
          data(Quoted(table + "_data")),
          sync(Quoted(table + "_sync")) {}
    std::string name, id, data, sync;
};

int Number(SyncStatus status) {
    return static_cast<int>(status);
}

// What comes from outside must not take the place of a document or row that can be read.
bool IsJsonObject(const std::string& text) {
    try {
        return DataElement::Parse(text).GetDataType() == DataType::Object;
    } catch (const DataError&) {
        return false;
    }
}

// What the sync must know of the documents lies beside them: rows of the table "state" too, since
// only this one outlives a new version of the database. What both sides last had:
std::string AgreedId(const std::string& table, const std::string& id) {
    return "agreed:" + table + ":" + id;
}
// What was sent last and has no answer yet. Once another push is made or the server asked, it
// becomes "late:TIME:table:id": it may still arrive.
std::string SentId(const std::string& table, const std::string& id) {
    return "sent:" + table + ":" + id;
}
constexpr auto LateAfter = std::chrono::minutes(10);  // nothing arrives any more
std::string LateId(Date date) {
    return fmt::format("late:{:020}", date.time_since_epoch().count());
}
// When the values of a document were changed here.
std::string ChangedId(const std::string& state) {
    return "changed:state:" + state;
}
// What a new document of its kind holds.
std::string FreshId(const std::string& state) {
    return "fresh:state:" + state;
}

bool Refuse(const std::string& table, const std::string& id) {
    Console::Error(fmt::format("GameDB - Refused data that is no JSON object: {} {}", table, id));
    return false;
}

int FindShippedVersion(const std::string& path) {
    std::error_code error;
    if (!std::filesystem::is_regular_file(path, error)) {
        Console::Log("GameDB Not found streaing asset:" + path);
        return DatabaseFiles::NoDatabase;
    }
    const int version = DatabaseFiles::CheckDBVersion(path);
    Console::Log(fmt::format("GameDB Found streaming asset: {} version={}", path, version));
    return version;
}

bool IsSet(const DataElement& settings, const std::string& key) {
    try {
        return settings.ContainsKey(key) && settings[key].ToBool();
    } catch (const DataError& error) {
        Console::Error(fmt::format("GameDB - init failed: \"{}\": {}", key, error.what()));
        return false;
    }
}

}  // namespace

// A statement with its bound values.
struct GameDB::Query {
    std::string text;
    std::vector<std::variant<int, std::string>> values = {};

    SQLite::Statement On(SQLite::Database& connection) const {
        SQLite::Statement statement(connection, text);
        int place = 0;
        for (const auto& value : values)
            std::visit([&](const auto& plain) { statement.bind(++place, plain); }, value);
        return statement;
    }
};

GameDB::GameDB() = default;
GameDB::~GameDB() {
    if (!dbPath.empty()) DatabaseFiles::Fold(dbPath);
}

// ---- start-up

std::string GameDB::FindShippedCopy() const {
    const ApplicationFacts& facts = Application::Facts();
    const std::string shipped = facts.shippedFolder.string() + "/DB/" + _dbName;
    if (facts.platform != Platform::Android) return shipped;
    // A file inside an application package can't be opened as a database.
    const std::string extraction = facts.dataFolder.string() + "/DB/AndroidTemp/" + _dbName;
    if (AssetUtils::CopyStreamingAssetsFile(std::string("DB/") + _dbName, extraction)) {
        Console::Log("GameDB Android: Copied DB from streaming assets to temp folder:" +
                     extraction);
        return extraction;
    }
    Console::Log("GameDB Android: Faield to copy streaing asset to temp folde:" + shipped);
    return shipped;
}

void GameDB::InitDB(const DataElement& settings) {
    const std::string dbFolder = Application::Facts().dataFolder.string() + "/DB/";
    dbPath = dbFolder + _dbName;
    std::error_code error;
    std::filesystem::create_directories(dbFolder, error);
    dbStreamingAsset = FindShippedCopy();

    const int shipped = FindShippedVersion(dbStreamingAsset);
    bool rebuild = false;
    if (std::filesystem::exists(dbPath, error)) {
        const int local = DatabaseFiles::CheckDBVersion(dbPath);
        Console::Log(fmt::format("GameDB Found db: {} vesion ={}", dbPath, local));
        rebuild = local == DatabaseFiles::NoDatabase || (local >= 1 && local < shipped);
    } else {
        Console::Log("GameDB Not found db:" + dbPath);
    }
    if (IsSet(settings, _configKeyForceReset)) {
        Console::Log("GameDB Forcing database reset by local config setting");
        rebuild = true;
    }
    _debugQueries = IsSet(settings, _configKeyDebugQueries);

    // Without a copy that can be read there is nothing better than the file in place.
    const bool hasShipped = shipped != DatabaseFiles::NoDatabase;
    if (rebuild && hasShipped) {
        Console::Log(
            "GameDB Found newer version of database in assest, storing current state and updating "
            "new configs");
        const std::string work = dbFolder + "tempDBCopy.db";
        if (DatabaseFiles::TableCopyFlow(dbStreamingAsset, dbPath, work))
            Console::Log(fmt::format("GameDB - DB UPDATE DONE to Version {}", shipped));
    }
    if (!std::filesystem::exists(dbPath, error)) {
        if (hasShipped && DatabaseFiles::Seed(dbStreamingAsset, dbPath)) {
            Console::Log("GameDB No local DB copy over the source db");
        } else {
            // The game still starts: models work on defaults and keep what the player does.
            Console::Error("GameDB.DownloadDefaultDB() - not supported.");
            m_isMissing = !DatabaseFiles::MakeEmpty(dbPath);
        }
    }
    Run(LineKind::Exception, [&] { Read({"PRAGMA journal_mode = WAL"}, [](auto&) {}); });
    SetupDbConnectionAndStatus();
}

void GameDB::InitLocalDB() {
    Debugger::Assert(Application::Facts().isEditor, "Local db can only be used in Engine Editor");
    dbPath = Application::Facts().shippedFolder.string() + "/DB/" + _dbName;
    SetupDbConnectionAndStatus();
}

void GameDB::SetupDbConnectionAndStatus() {
    Console::Log("URI=file:" + dbPath + ";Timeout=1000;DefaultTimeout=1000");
    _listStateTables = GetAllStateTableNames();
    // A push that the end of the last run cut off is sent again.
    SetSyncStatus(SyncStatus::InProgress, SyncStatus::Outdated);
}

void GameDB::IncrementLocalDBVersion() {
    Debugger::Assert(Application::Facts().isEditor,
                     "Local db can only be incremented in Engine Editor");
    const bool done = Run(LineKind::Exception, [&] {
        Execute({"UPDATE db_version SET db_version_version = db_version_version + 1"});
    });
    if (!done) Console::Log("GameDB IncrementLocalDBVersion - no db, assuming version 0.\n");
}

void GameDB::Terminate() {
    Console::Log("GameDB.Terminate()");
    const std::lock_guard lock(_dbAccessLock);
    DisconnectDB();
}

// ---- connection and statements

bool GameDB::Run(LineKind failure, const std::function<void()>& operation) {
    const std::lock_guard lock(_dbAccessLock);
    bool done = false;
    try {
        if (!m_isTogether) ConnectDB();
        // A full disk ends a transaction, and what came after would be stored without the rest.
        if (m_isTogether && sqlite3_get_autocommit(_dbcon->getHandle()))
            throw std::runtime_error("GameDB - the transaction has ended too early.");
        operation();
        done = true;
    } catch (const std::exception& error) {
        Console::Write(failure, error.what());
    }
    if (!m_isTogether) DisconnectDB();
    return done;
}

bool GameDB::Together(const std::function<void()>& operations) {
    const std::lock_guard lock(_dbAccessLock);
    if (m_isTogether)
        return Run(LineKind::Exception, [&] {
            SQLite::Savepoint part(*_dbcon, "part");
            operations();
            part.release();
        });
    const bool isStored = Run(LineKind::Exception, [&] {
        // With the write lock from the beginning, no statement finds the file locked.
        SQLite::Transaction transaction(*_dbcon, SQLite::TransactionBehavior::IMMEDIATE);
        m_isTogether = true;
        operations();
        transaction.commit();
    });
    m_isTogether = false;
    DisconnectDB();
    return isStored;
}

void GameDB::ConnectDB() {
    if (m_isMissing) m_isMissing = !DatabaseFiles::Seed(dbStreamingAsset, dbPath);
    _dbcon = DatabaseFiles::Connect(dbPath, BusyTimeout);
    // A column that a table lacks is an error, not a text.
    sqlite3* connection = _dbcon->getHandle();
    sqlite3_db_config(connection, SQLITE_DBCONFIG_DQS_DML, 0, nullptr);
    // A save is brought to the disk at once, by a single trip: it stays in the log until the log is
    // full. Then the connection brings all of them into the file when it closes, and a new log
    // begins. SQLite's own way would need a connection that stays open.
    std::error_code error;
    const auto log = std::filesystem::file_size(dbPath + "-wal", error);
    const bool isFull = !error && log > MostLogBytes;
    sqlite3_db_config(connection, SQLITE_DBCONFIG_NO_CKPT_ON_CLOSE, !isFull, nullptr);
    sqlite3_wal_autocheckpoint(connection, 0);
}

void GameDB::DisconnectDB() {
    _dbcon.reset();
}

int GameDB::Execute(const Query& query) {
    return query.On(*_dbcon).exec();
}

int GameDB::ExecuteQueryWithLockCheck(const Query& query) {
    int count = 0;
    for (int attempt = 1;; ++attempt) {
        if (attempt > MaxAttempts) {
            Console::Log("GameDB Failed to perform query 3 times. Canceling query.\n");
            break;
        }
        try {
            count = Execute(query);
            break;
        } catch (const SQLite::Exception& error) {
            if (m_isTogether) throw;
            const std::string message = std::string(error.what()) + "\n" + query.text;
            Console::Error("GameDB Query failed with message: " + message);
            DisconnectDB();
            if (error.getErrorCode() == SQLITE_BUSY || error.getErrorCode() == SQLITE_LOCKED) {
                Console::Log(fmt::format(
                    "GameDB Query failed due locked database, attempting to fix #{}", attempt));
                DatabaseFiles::RepairLock(dbPath);
            } else {
                Console::Error("GameDB Query failed due error (not fixed): " + message);
            }
            ConnectDB();
        }
    }
    LogQuery(fmt::format("GameDB Activated query (affected {} rows):\n", count), query);
    return count;
}

void GameDB::Read(const Query& query, const std::function<void(SQLite::Statement& row)>& onRow) {
    SQLite::Statement statement = query.On(*_dbcon);
    while (statement.executeStep()) onRow(statement);
}

void GameDB::LogQuery(const std::string& line, const Query& query) const {
    if (_debugQueries) Console::Log(line + query.text);
}

int GameDB::UpdateOrInsert(const Query& update, const Query& insert) {
    const int updated = ExecuteQueryWithLockCheck(update);
    if (updated > 0) return updated;
    if (_debugQueries) Console::Log("GameDB Update failed (new id), inserting new row");
    return ExecuteQueryWithLockCheck(insert);
}

// ---- tables

bool GameDB::TableExists(const std::string& tableName) {
    bool exists = false;
    Read({fmt::format("SELECT name FROM {} WHERE type = 'table' AND name = ?", _sqliteSystemTable),
          {tableName}},
         [&](auto&) { exists = true; });
    return exists;
}

std::vector<std::string> GameDB::GetAllTableNamesWithPostfix(const std::string& postfix) {
    std::vector<std::string> names;
    Read({fmt::format("SELECT tbl_name FROM {} WHERE type = 'table' AND tbl_name LIKE ?",
                      _sqliteSystemTable),
          {"%" + postfix}},
         [&](auto& row) { names.push_back(row.getColumn(0).getString()); });
    return names;
}

std::vector<std::string> GameDB::GetAllConfigTableNames() {
    std::vector<std::string> names;
    Run(LineKind::Exception, [&] { names = GetAllTableNamesWithPostfix("_config"); });
    return names;
}

std::vector<std::string> GameDB::GetAllStateTableNames() {
    std::vector<std::string> names;
    Run(LineKind::Exception, [&] { names = GetAllTableNamesWithPostfix("_state"); });
    return names;
}

std::vector<std::string> GameDB::LoadTexts(const std::string& tableName, const std::string& what) {
    const Table table(tableName);
    const Query query{fmt::format("SELECT {} FROM {}", table.data, table.name)};
    std::vector<std::string> texts;
    Run(LineKind::Exception, [&] {
        Read(query, [&](auto& row) { texts.push_back(row.getColumn(0).getString()); });
        LogQuery(fmt::format("GameDB {} (got {} records): ", what, texts.size()), query);
    });
    return texts;
}

// ---- the player's documents

StateReading GameDB::LoadState(IStateData& document) {
    const std::string name = document.GetStateName();
    const Query query{"SELECT state_data FROM state WHERE state_id = ?", {name}};
    LogQuery("GameDB Activating query: ", query);
    const auto fail = [&](StateReading reading, const std::string& problem) {
        if (!problem.empty()) Console::Write(LineKind::Exception, problem);
        Console::Error("GameDB failed loading state: " + name);
        return reading;
    };

    std::optional<std::string> text;
    const bool isRead = Run(LineKind::Exception, [&] {
        Read(query, [&](auto& row) { text = row.getColumn(0).getString(); });
    });
    if (!isRead) return fail(m_isMissing ? StateReading::Missing : StateReading::Failed, {});
    if (!text) return fail(StateReading::Missing, "There is no row for the state.");
    try {
        const std::string problems = FromJson(text->empty() ? "{}" : *text, document);
        return problems.empty() ? StateReading::Done : fail(StateReading::Unreadable, problems);
    } catch (const JsonTextError& error) {
        return fail(StateReading::Unreadable, error.what());
    }
}

namespace {

constexpr auto UpdateStateText =
    "UPDATE state SET state_data = ?, state_sync = ? WHERE state_id = ?";

}  // namespace

// None when there is no such document, or nothing can be read now: it is saved all the same.
std::optional<std::string> GameDB::NoteChanges(const std::string& stateId,
                                               const std::string& data) {
    const std::string changed = ChangedId(stateId), fresh = FreshId(stateId);
    std::map<std::string, DocumentValue> known;
    try {
        Read({"SELECT state_id, state_data FROM state WHERE state_id IN (?, ?, ?)",
              {stateId, changed, fresh}},
             [&](auto& row) {
                 known[row.getColumn(0).getString()] =
                     DocumentValues::Parse(row.getColumn(1).getString());
             });
    } catch (const SQLite::Exception&) {
        return std::nullopt;
    }
    if (!known.contains(stateId)) return std::nullopt;
    DocumentValue& before = known[stateId];
    if (before && known[fresh]) before->Merge(*known[fresh]);
    const DocumentValue notes =
        DocumentValues::NoteChanges(before, DocumentValues::Parse(data), known[changed],
                                    Clock::Now().time_since_epoch().count());
    return notes ? notes->ToString() : "{}";
}

bool GameDB::UpdateState(const std::string& stateId, const std::string& data) {
    int count = 0;
    Run(LineKind::Exception, [&] {
        const std::optional<std::string> notes = NoteChanges(stateId, data);
        // Both rows by a single statement: a kill leaves both or none.
        count = ExecuteQueryWithLockCheck(
            notes ? Query{"INSERT INTO state (state_id, state_data, state_sync) "
                          "VALUES (?, ?, ?), (?, ?, ?) ON CONFLICT (state_id) DO UPDATE "
                          "SET state_data = excluded.state_data, state_sync = excluded.state_sync",
                          {stateId, data, Number(SyncStatus::Outdated), ChangedId(stateId), *notes,
                           Number(SyncStatus::NoChange)}}
                  : Query{UpdateStateText, {data, Number(SyncStatus::Outdated), stateId}});
    });
    return count >= 1;
}

bool GameDB::SyncState(const std::string& stateId, const std::string& data) {
    if (!IsJsonObject(data)) return Refuse("state", stateId);
    int count = 0;
    Run(LineKind::Exception, [&] {
        count = ExecuteQueryWithLockCheck(
            {UpdateStateText, {data, Number(SyncStatus::Updated), stateId}});
    });
    return count >= 1;
}

bool GameDB::ReplaceState(const std::string& stateId, const std::string& data) {
    return Together([&] {
        Execute(
            {"UPDATE state SET state_sync = ?, state_id = state_id || '.unreadable.' || "
             "hex(randomblob(8)) WHERE state_id = ?",
             {Number(SyncStatus::NoChange), stateId}});
        Execute({"INSERT INTO state (state_id, state_data, state_sync) VALUES (?, ?, ?)",
                 {stateId, data, Number(SyncStatus::Outdated)}});
        // The server may have it whole, and is asked for it again. With nothing agreed its values
        // count.
        Execute({"DELETE FROM state WHERE state_id IN (?, ?)",
                 {AgreedId("state", stateId), SentId("state", stateId)}});
        SaveSyncInfo("lastStateUpdate", FirstStamp);
    });
}

bool GameDB::SetStateDataAsOutdated() {
    return Run(LineKind::Exception, [&] {
        ExecuteQueryWithLockCheck({"UPDATE state SET state_sync = ? WHERE state_sync = ?",
                                   {Number(SyncStatus::Outdated), Number(SyncStatus::Updated)}});
        Console::Log("GameDB - set all updated states as outdated to force sync of all states");
    });
}

// ---- configuration tables

std::vector<std::string> GameDB::LoadConfigTexts(const std::string& table) {
    return LoadTexts(table, "LoadConfig");
}

bool GameDB::SaveConfig(const std::string& configTable, const std::string& configId,
                        const std::string& configData) {
    if (!IsJsonObject(configData)) return Refuse(configTable, configId);
    int count = 0;
    Run(LineKind::Exception, [&] {
        // The name may come from outside: it must not lead to the player's documents.
        if (!configTable.ends_with("_config") || !TableExists(configTable)) {
            Console::Warning("GameDB - Skipping save of non existing config table: " + configTable);
            return;
        }
        const Table table(configTable);
        count = UpdateOrInsert(
            {fmt::format("UPDATE {} SET {} = ? WHERE {} = ?", table.name, table.data, table.id),
             {configData, configId}},
            {fmt::format("INSERT INTO {} ({}, {}) VALUES (?, ?)", table.name, table.id, table.data),
             {configId, configData}});
    });
    return count >= 1;
}

// ---- shared-state tables

bool GameDB::RegisterAndInitSharedState(const std::string& tableName) {
    if (std::count(_listStateTables.begin(), _listStateTables.end(), tableName)) return false;
    Run(LineKind::Exception, [&] {
        // A table that isn't there would end every later look for outdated rows.
        if (!TableExists(tableName)) return;
        _listStateTables.push_back(tableName);
        const Table table(tableName);
        ExecuteQueryWithLockCheck(
            {fmt::format("UPDATE {0} SET {1} = ? WHERE {1} = ?", table.name, table.sync),
             {Number(SyncStatus::Outdated), Number(SyncStatus::InProgress)}});
    });
    return true;
}

std::vector<std::string> GameDB::LoadSharedTexts(const std::string& table) {
    return LoadTexts(table, "LoadSharedState");
}

bool GameDB::WriteShared(const ISharedData& shared, SyncStatus status) {
    int count = 0;
    Run(LineKind::Error, [&] {
        const Table table(shared.GetTableName());
        const std::string id = shared.GetId();
        bool exists = false;
        Read({fmt::format("SELECT {0} FROM {1} WHERE {0} = ?", table.id, table.name), {id}},
             [&](auto&) { exists = true; });
        const std::string text = exists
                                     ? fmt::format("UPDATE {} SET {} = ?, {} = ? WHERE {} = ?",
                                                   table.name, table.data, table.sync, table.id)
                                     : fmt::format("INSERT INTO {} ({}, {}, {}) VALUES (?, ?, ?)",
                                                   table.name, table.data, table.sync, table.id);
        count = ExecuteQueryWithLockCheck({text, {ToJson(shared), Number(status), id}});
    });
    return count >= 1;
}

bool GameDB::UpdateSharedState(const ISharedData& shared) {
    return WriteShared(shared, SyncStatus::Outdated);
}

bool GameDB::SyncSharedState(const ISharedData& shared) {
    return WriteShared(shared, SyncStatus::Updated);
}

bool GameDB::SaveSharedState(const std::string& shared, const std::string& sharedId,
                             const std::string& sharedData) {
    if (!IsJsonObject(sharedData)) return Refuse(shared, sharedId);
    // The name comes from outside: it must not lead to the player's documents.
    if (!shared.ends_with("_state")) {
        Console::Warning("GameDB - Skipping save of non existing state table: " + shared);
        return false;
    }
    int count = 0;
    Run(LineKind::Exception, [&] {
        const Table table(shared);
        count = UpdateOrInsert(
            {fmt::format("UPDATE {} SET {} = ? WHERE {} = ?", table.name, table.data, table.id),
             {sharedData, sharedId}},
            {fmt::format("INSERT INTO {} ({}, {}) VALUES (?, ?)", table.name, table.id, table.data),
             {sharedId, sharedData}});
    });
    return count >= 1;
}

bool GameDB::DeleteSharedState(const ISharedData& shared) {
    int count = 0;
    Run(LineKind::Error, [&] {
        const Table table(shared.GetTableName());
        count = ExecuteQueryWithLockCheck(
            {fmt::format("DELETE FROM {} WHERE {} = ?", table.name, table.id), {shared.GetId()}});
    });
    return count >= 1;
}

bool GameDB::ClearSharedStateData(const std::string& tableName) {
    return Run(LineKind::Log, [&] {
        const int count = ExecuteQueryWithLockCheck({"DELETE FROM " + Quoted(tableName)});
        Console::Log(fmt::format("Clear shared table \"{}\" - {} rows", tableName, count));
    });
}

// ---- sync

namespace {

constexpr auto WriteNote = "INSERT OR REPLACE INTO state (state_id, state_data, state_sync) ";

}  // namespace

void GameDB::NoteSent(const std::string& tableName) {
    const Table table(tableName);
    Execute({fmt::format("{} SELECT ? || {}, {}, ? FROM {} WHERE {} = ?", WriteNote, table.id,
                         table.data, table.name, table.sync),
             {SentId(tableName, ""), Number(SyncStatus::NoChange), Number(SyncStatus::Outdated)}});
}

void GameDB::NoteLate(const std::string& sent) {
    const Date now = Clock::Now();
    Execute({"DELETE FROM state WHERE state_id LIKE 'late:%' AND state_id < ?",
             {LateId(now - LateAfter)}});
    Execute(
        {"UPDATE OR REPLACE state SET state_id = ? || substr(state_id, 5) "
         "WHERE state_id LIKE ?",
         {LateId(now), sent}});
}

std::vector<std::string> GameDB::ReadSent(const std::string& table, const std::string& id) {
    std::vector<std::string> texts;
    const std::string sent = SentId(table, id);
    Read({"SELECT state_data FROM state WHERE state_id = ? "
          "OR (state_id LIKE 'late:%' AND substr(state_id, ?) = ?)",
          {sent, static_cast<int>(LateId({}).size()) + 1, sent.substr(sent.find(':'))}},
         [&](auto& row) { texts.push_back(row.getColumn(0).getString()); });
    return texts;
}

std::optional<std::string> GameDB::ReadNote(const std::string& note) {
    std::optional<std::string> text;
    Read({"SELECT state_data FROM state WHERE state_id = ?", {note}},
         [&](auto& row) { text = row.getColumn(0).getString(); });
    return text;
}

// Whether the server has ever told this device of the player's rows.
bool GameDB::HasSyncedRows() {
    bool hasSynced = false;
    Read({"SELECT 1 FROM sync_info WHERE sync_info_key = 'lastSharedStateUpdate' "
          "AND sync_info_value NOT IN ('', ?)",
          {FirstStamp}},
         [&](auto&) { hasSynced = true; });
    return hasSynced;
}

// Kept, since documents come from the server also before anybody here asks for them.
void GameDB::RegisterState(const IStateData& fresh) {
    Run(LineKind::Exception, [&] {
        const std::string note = FreshId(fresh.GetStateName()), text = ToJson(fresh);
        if (ReadNote(note) == text) return;
        // A note that is lost is made again at the next start.
        DatabaseFiles::LeaveToNextSave(*_dbcon, dbPath);
        Execute({fmt::format("{} VALUES (?, ?, ?)", WriteNote),
                 {note, text, Number(SyncStatus::NoChange)}});
    });
}

bool GameDB::HasOutdatedData() {
    bool hasAny = false;
    Run(LineKind::Exception, [&] {
        std::vector<std::string> tables = _listStateTables;
        tables.push_back("state");
        for (const std::string& tableName : tables) {
            const Table table(tableName);
            Read({fmt::format("SELECT 1 FROM {} WHERE {} = ? LIMIT 1", table.name, table.sync),
                  {Number(SyncStatus::Outdated)}},
                 [&](auto&) { hasAny = true; });
        }
    });
    return hasAny;
}

bool GameDB::ConfirmSent() {
    return Together([&] {
        Execute(
            {fmt::format("{} SELECT 'agreed' || substr(state_id, 5), state_data, state_sync "
                         "FROM state WHERE state_id LIKE 'sent:%'",
                         WriteNote)});
        Execute({"DELETE FROM state WHERE state_id LIKE 'sent:%'"});
        SetSyncStatus(SyncStatus::InProgress, SyncStatus::Updated);
    });
}

bool GameDB::MergeFromServer(const std::string& tableName, const std::string& id,
                             const std::string& data, const Rule& rule) {
    if (!IsJsonObject(data)) return Refuse(tableName, id);
    // The name comes from outside.
    const bool isDocument = tableName == "state";
    if (!isDocument && !tableName.ends_with("_state")) {
        Console::Warning("GameDB - Skipping save of non existing state table: " + tableName);
        return false;
    }
    const Table table(tableName);
    // Whoever hears of it reads everything again: that is for what is different here now.
    bool hasChanged = false;
    const bool isDone = Together([&] {
        DocumentTexts texts;
        texts.name = isDocument ? id : tableName;
        std::optional<int> status;
        Read({fmt::format("SELECT {}, {} FROM {} WHERE {} = ?", table.data, table.sync, table.name,
                          table.id),
              {id}},
             [&](auto& row) {
                 texts.here = row.getColumn(0).getString();
                 status = row.getColumn(1).getInt();
             });
        // Nobody would read a document without a row, and some rows aren't the server's.
        if (isDocument &&
            status.value_or(Number(SyncStatus::NoChange)) == Number(SyncStatus::NoChange)) {
            Console::Warning("GameDB - Skipping an unknown document of the server: " + id);
            return;
        }
        std::string merged = data;
        if (status) {
            texts.agreed = *status == Number(SyncStatus::Updated)
                               ? texts.here
                               : ReadNote(AgreedId(tableName, id));
            texts.sent = ReadSent(tableName, id);
            if (isDocument) {
                texts.fresh = ReadNote(FreshId(id));
                texts.changed = ReadNote(ChangedId(id));
            } else if (!texts.agreed && HasSyncedRows()) {
                texts.agreed = "{}";  // both knew then that there was no such row
            }
            merged = rule(texts, data);
        }
        const SyncStatus next = DocumentValues::IsSameDocument(merged, data) ? SyncStatus::Updated
                                                                             : SyncStatus::Outdated;
        UpdateOrInsert({fmt::format("UPDATE {} SET {} = ?, {} = ? WHERE {} = ?", table.name,
                                    table.data, table.sync, table.id),
                        {merged, Number(next), id}},
                       {fmt::format("INSERT INTO {} ({}, {}, {}) VALUES (?, ?, ?)", table.name,
                                    table.data, table.sync, table.id),
                        {merged, Number(next), id}});
        Execute({fmt::format("{} VALUES (?, ?, ?)", WriteNote),
                 {AgreedId(tableName, id), data, Number(SyncStatus::NoChange)}});
        const std::string sent = SentId(tableName, id);
        if (DocumentValues::IsSameDocument(ReadNote(sent).value_or(""), data))
            Execute({"DELETE FROM state WHERE state_id = ?", {sent}});  // it has arrived
        else
            NoteLate(sent);
        hasChanged = !status || !DocumentValues::IsSameDocument(merged, texts.here);
    });
    return isDone && hasChanged;
}

bool GameDB::OfferEverything() {
    return Together([&] {
        Execute({"DELETE FROM state WHERE state_id LIKE 'sent:%' OR state_id LIKE 'agreed:%'"});
        Execute(
            {fmt::format("{} SELECT ? || state_id, '{{}}', ? FROM state WHERE state_sync <> ?",
                         WriteNote),
             {AgreedId("state", ""), Number(SyncStatus::NoChange), Number(SyncStatus::NoChange)}});
        SetSyncStatus(SyncStatus::Updated, SyncStatus::Outdated);
    });
}

PlayerRows GameDB::StartOver() {
    PlayerRows rows;
    const bool isDone = Together([&] {
        SQLite::Database shipped(dbStreamingAsset, SQLite::OPEN_READONLY, BusyTimeout);
        const auto reset = [&](const std::string& tableName, const std::string& condition) {
            const Table table(tableName);
            Execute({fmt::format("DELETE FROM {} {}", table.name, condition)});
            if (!shipped.tableExists(tableName)) return;
            SQLite::Statement row(
                shipped, fmt::format("SELECT {}, {} FROM {}", table.id, table.data, table.name));
            while (row.executeStep()) {
                const std::string id = row.getColumn(0).getString();
                const std::string text = row.getColumn(1).getString();
                Execute({fmt::format("INSERT INTO {} ({}, {}, {}) VALUES (?, ?, ?)", table.name,
                                     table.id, table.data, table.sync),
                         {id, text, Number(SyncStatus::Updated)}});
                // Else a change to it would later yield to whatever the server gets meanwhile.
                Execute({fmt::format("{} VALUES (?, ?, ?)", WriteNote),
                         {AgreedId(tableName, id), text, Number(SyncStatus::NoChange)}});
                if (tableName == "state") rows.states.push_back(id);
            }
        };
        reset("state", "WHERE state_id NOT LIKE '%.unreadable.%' AND state_id NOT LIKE 'fresh:%'");
        rows.sharedTables = GetAllTableNamesWithPostfix("_state");
        for (const std::string& table : rows.sharedTables) reset(table, "");
        for (const auto& [key, value] :
             std::map<std::string, std::string>{{"token", ""},
                                                {"createdDate", ""},
                                                {"maxProgress", "0"},
                                                {"lastStateUpdate", FirstStamp},
                                                {"lastSharedStateUpdate", FirstStamp}})
            SaveSyncInfo(key, value);
    });
    return isDone ? rows : PlayerRows();
}

int GameDB::TakeOutdatedStates(std::map<std::string, std::string>& outdated) {
    const Query query{"SELECT state_id, state_data FROM state WHERE state_sync = ?",
                      {Number(SyncStatus::Outdated)}};
    int count = 0;
    NoteLate();
    Read(query, [&](auto& row) {
        const std::string id = row.getColumn(0).getString();
        const std::string data = row.getColumn(1).getString();
        if (_debugQueries)
            Console::Log(Masked("GameDB Syncing state to server: state=" + id + " data=" + data));
        outdated[id] = data;
        ++count;
    });
    LogQuery(fmt::format("GameDB GetOutdatedData (got {}state records): ", count), query);
    if (count == 0) return 0;
    NoteSent("state");
    return ExecuteQueryWithLockCheck(
        {"UPDATE state SET state_sync = ? WHERE state_sync = ?",
         {Number(SyncStatus::InProgress), Number(SyncStatus::Outdated)}});
}

int GameDB::GetOutdatedData(std::map<std::string, std::string>& outdated) {
    int count = 0;
    Together([&] { count = TakeOutdatedStates(outdated); });
    return count;
}

SyncUpdates GameDB::GetOutdatedData() {
    SyncUpdates updates;
    Together([&] {
        TakeOutdatedStates(updates.playerData);
        for (const std::string& tableName : _listStateTables) {
            const Table table(tableName);
            const Query query{fmt::format("SELECT {}, {} FROM {} WHERE {} = ?", table.id,
                                          table.data, table.name, table.sync),
                              {Number(SyncStatus::Outdated)}};
            std::vector<std::string> rows;
            Read(query, [&](auto& row) {
                rows.push_back(row.getColumn(1).getString());
                Console::Log(Masked("GameDB Syncing shared to server: id=" +
                                    row.getColumn(0).getString() + " data=" + rows.back()));
            });
            LogQuery(fmt::format("GameDB GetOutdatedData (got {}shared records): ", rows.size()),
                     query);
            if (rows.empty()) continue;
            NoteSent(tableName);
            ExecuteQueryWithLockCheck(
                {fmt::format("UPDATE {0} SET {1} = ? WHERE {1} = ?", table.name, table.sync),
                 {Number(SyncStatus::InProgress), Number(SyncStatus::Outdated)}});
            updates.listStateData[tableName] = std::move(rows);
        }
    });
    return updates;
}

int GameDB::SetSyncStatus(SyncStatus oldStatus, SyncStatus newStatus) {
    int count = 0;
    Run(LineKind::Exception, [&] {
        std::vector<std::string> tables{"state"};
        tables.insert(tables.end(), _listStateTables.begin(), _listStateTables.end());
        for (const std::string& tableName : tables) {
            const Table table(tableName);
            count = ExecuteQueryWithLockCheck(
                {fmt::format("UPDATE {0} SET {1} = ? WHERE {1} = ?", table.name, table.sync),
                 {Number(newStatus), Number(oldStatus)}});
        }
    });
    return count;
}

std::string GameDB::LoadSyncInfo(const std::string& key) {
    const Query query{"SELECT sync_info_value FROM sync_info WHERE sync_info_key = ?", {key}};
    LogQuery("GameDB Activating query: ", query);
    std::optional<std::string> value;
    Run(LineKind::Exception, [&] {
        Read(query, [&](auto& row) { value = row.getColumn(0).getString(); });
        if (!value) Console::Error("Missing key in sync_info table :" + key);
    });
    // The token is a secret.
    if (_debugQueries && key != "token")
        Console::Log(
            fmt::format("GameDB Loaded sync info: \"{}\"=\"{}\"", key, value.value_or("")));
    return value.value_or("");
}

bool GameDB::SaveSyncInfo(const std::string& key, const std::string& value) {
    int count = 0;
    Run(LineKind::Exception, [&] {
        count = Execute(
            {"UPDATE sync_info SET sync_info_value = ? WHERE sync_info_key = ?", {value, key}});
    });
    return count >= 1;
}

// ---- development tools

void GameDB::PrintException(const std::exception& error) {
    std::string inner = "none";
    try {
        std::rethrow_if_nested(error);
    } catch (...) {
        inner = CurrentErrorText().message;
    }
    const auto* database = dynamic_cast<const SQLite::Exception*>(&error);
    Console::Log("Caught exception: " + ShortName(typeid(error)));
    Console::Log(std::string("Message: ") + error.what());
    Console::Log("InnerException: " + inner);
    Console::Log(std::string("Source: ") + (database ? "SQLite" : "game"));
    Console::Log("Data: " + (database ? fmt::format("code {}", database->getExtendedErrorCode())
                                      : std::string("none")));
    Console::Log("StackTrace: not recorded");
}

std::vector<StateRawData> GameDB::LoadStateRawData() {
    const Query query{"SELECT state_id, state_data, state_sync FROM state"};
    std::vector<StateRawData> rows;
    Run(LineKind::Exception, [&] {
        Read(query, [&](auto& row) {
            StateRawData& one = rows.emplace_back(row.getColumn(0).getString());
            one.RawData = row.getColumn(1).getString();
            one.Sync = static_cast<SyncStatus>(row.getColumn(2).getInt());
        });
        LogQuery(fmt::format("GameDB LoadConfig (got {} records): ", rows.size()), query);
    });
    return rows;
}

bool GameDB::SaveStateRawData(const std::string& stateTable, const StateRawData& stateRawData) {
    int count = 0;
    Run(LineKind::Exception, [&] {
        if (!TableExists(stateTable)) {
            Console::Warning("GameDB - Skipping save of non existing state table: " + stateTable);
            return;
        }
        const Table table(stateTable);
        count =
            UpdateOrInsert({fmt::format("UPDATE {} SET {} = ?, {} = ?, {} = ? WHERE {} = ?",
                                        table.name, table.id, table.data, table.sync, table.id),
                            {stateRawData.ID, stateRawData.RawData, Number(stateRawData.Sync),
                             stateRawData.OriginalId}},
                           {fmt::format("INSERT INTO {} ({}, {}, {}) VALUES (?, ?, ?)", table.name,
                                        table.id, table.data, table.sync),
                            {stateRawData.ID, stateRawData.RawData, Number(stateRawData.Sync)}});
    });
    return count >= 1;
}

bool GameDB::DeleteConfig(const std::string& configTable, const std::string& configId) {
    Debugger::Assert(Application::Facts().isEditor,
                     "DeleteConfig can only be used in Engine Editor");
    const Table table(configTable);
    return DeleteRows(
        configTable, {fmt::format("DELETE FROM {} WHERE {} = ?", table.name, table.id), {configId}},
        fmt::format("GameDB Delete failed ({}), config already deleted or did not exist",
                    configId));
}

bool GameDB::DeleteAllConfigs(const std::string& configTable) {
    Debugger::Assert(Application::Facts().isEditor,
                     "DeleteAllConfigs can only be used in Engine Editor");
    return DeleteRows(configTable, {"DELETE FROM " + Quoted(configTable)},
                      "GameDB Delete failed, table already empty");
}

bool GameDB::DeleteRows(const std::string& tableName, const Query& query,
                        const std::string& noneDeleted) {
    int count = 0;
    Run(LineKind::Exception, [&] {
        if (!TableExists(tableName)) {
            Console::Warning("GameDB - Skipping delete from non existing config table: " +
                             tableName);
            return;
        }
        count = ExecuteQueryWithLockCheck(query);
        if (count == 0) Console::Log(noneDeleted);
    });
    return count >= 1;
}

}  // namespace game
