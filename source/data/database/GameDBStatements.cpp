#include "data/database/GameDB.h"

#include <SQLiteCpp/Savepoint.h>
#include <sqlite3.h>

#include <filesystem>

#include "data/database/DatabaseFiles.h"
#include "data/database/GameDBQuery.h"

namespace game {
namespace {

constexpr int MaxAttempts = 3;
// So many bytes of saves gather beside the file before they go into it. Every connection reads
// through them.
constexpr std::uintmax_t MostLogBytes = 400'000;

}  // namespace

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
    const bool isNew = m_isMissing && DatabaseFiles::Copy(dbStreamingAsset, dbPath);
    if (isNew) m_isMissing = false;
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
    if (isNew) UseLog();
}

void GameDB::UseLog() {
    // Without room for it, the file can be read all the same.
    if (_dbcon->tryExec("PRAGMA journal_mode = WAL") != SQLITE_OK)
        Console::Write(LineKind::Exception, _dbcon->getErrorMsg());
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

int GameDB::SaveRow(const std::string& tableName, const std::string& id, const std::string& data,
                    SyncStatus status) {
    const Table table(tableName);
    return ExecuteQueryWithLockCheck(
        {fmt::format("INSERT INTO {0} ({1}, {2}, {3}) VALUES (?, ?, ?) ON CONFLICT ({1}) "
                     "DO UPDATE SET {2} = excluded.{2}, {3} = excluded.{3}",
                     table.name, table.id, table.data, table.sync),
         {id, data, Number(status)}});
}

void GameDB::WriteNote(const std::string& note, const std::string& text) {
    SaveRow("state", note, text, SyncStatus::NoChange);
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

}  // namespace game
