#include "data/database/DatabaseFiles.h"

#include <SQLiteCpp/SQLiteCpp.h>
#include <sqlite3.h>

#include <algorithm>
#include <filesystem>

#include "engine/device/Console.h"
#include "engine/resource/Files.h"

namespace game {
namespace {

constexpr int BusyTimeout = 1000;  // milliseconds

bool Exists(const std::string& path) {
    std::error_code error;
    return std::filesystem::exists(path, error);
}

// What is left beside a file would be played back into whatever takes the file's place.
void DeleteLogs(const std::string& path) {
    for (const char* log : {"-journal", "-wal", "-shm"})
        if (Exists(path + log)) Files::Delete(path + log);
}

void DeleteWork(const std::string& work) {
    DeleteLogs(work);
    if (Exists(work)) Files::Delete(work);
}

bool PutInPlace(const std::string& work, const std::string& target) {
    DeleteLogs(target);
    std::error_code error;
    std::filesystem::rename(work, target, error);
    if (error) Console::Error("GameDB - init failed:" + error.message());
    return !error;
}

bool IsDamage(const SQLite::Exception& error) {
    const int code = error.getErrorCode();
    // SQLITE_ERROR stands for a table that is missing.
    return code == SQLITE_NOTADB || code == SQLITE_CORRUPT || code == SQLITE_ERROR;
}

void ExecuteDBCommand(SQLite::Database& connection, const std::string& statement,
                      const std::string& value = {}) {
    Console::Log("GameDB - " + statement);
    SQLite::Statement command(connection, statement);
    if (command.getBindParameterCount() > 0) command.bind(1, value);
    command.exec();
}

// The rows of shared-state tables don't come along: they are the server's to bring again. What
// GameDB has noted of the old ones would let a new one, made before that, take the place of a
// better one there.
void ForgetSharedRows(SQLite::Database& connection) {
    connection.exec(
        "DELETE FROM state WHERE (state_id LIKE 'agreed:%' AND state_id NOT LIKE 'agreed:state:%')"
        " OR (state_id LIKE 'sent:%' AND state_id NOT LIKE 'sent:state:%')");
}

// So would a document that was on a damaged page: the shipped one, empty, stands in its place.
void ForgetLostDocuments(SQLite::Database& connection) {
    connection.exec(
        "DELETE FROM state WHERE state_id IN ("
        "SELECT 'agreed:state:' || state_id FROM state WHERE state_data = '{}' UNION ALL "
        "SELECT 'sent:state:' || state_id FROM state WHERE state_data = '{}')");
}

void CarryAllRows(SQLite::Database& connection) {
    SQLite::Transaction transaction(connection);
    // The columns by their names: else rows could be copied unread, whatever damage is in them. One
    // that has lost its name leaves the shipped one in its place.
    ExecuteDBCommand(connection,
                     "INSERT OR REPLACE INTO state SELECT state_id, state_data, state_sync "
                     "FROM test.state WHERE state_id <> ''");
    ForgetSharedRows(connection);
    transaction.commit();
}

// Rows that are written anew get ever higher numbers.
std::int64_t LastRow(SQLite::Database& damaged) {
    constexpr std::int64_t Unknown = 100'000, Most = 1'000'000;
    SQLite::Statement last(damaged, "SELECT MAX(rowid) FROM state");
    return last.tryExecuteStep() == SQLITE_ROW
               ? std::clamp(last.getColumn(0).getInt64(), Unknown, Most)
               : Unknown;
}

// Row by row, so that a damaged page costs only what lies on it. The damaged file is read through a
// connection of its own: its errors would spoil the transaction.
void CarryReadableRows(SQLite::Database& connection, const std::string& target) {
    SQLite::Database damaged(target, SQLite::OPEN_READWRITE, BusyTimeout);
    // Else a file that lacks its last pages, or the page of another table, isn't read at all.
    sqlite3_db_config(damaged.getHandle(), SQLITE_DBCONFIG_WRITABLE_SCHEMA, 1, nullptr);
    SQLite::Statement read(damaged,
                           "SELECT state_id, state_data, state_sync FROM state"
                           " WHERE rowid = ?");
    SQLite::Transaction transaction(connection);
    SQLite::Statement write(connection, "INSERT OR REPLACE INTO state VALUES (?, ?, ?)");
    int carried = 0;
    for (std::int64_t row = 1, last = LastRow(damaged); row <= last; ++row) {
        read.bind(1, row);
        if (read.tryExecuteStep() == SQLITE_ROW) {
            write.bind(1, read.getColumn(0).getString());
            write.bind(2, read.getColumn(1).getString());
            write.bind(3, read.getColumn(2).getInt());
            carried += write.exec();
            write.reset();
        }
        read.tryReset();
    }
    ForgetSharedRows(connection);
    ForgetLostDocuments(connection);
    transaction.commit();
    Console::Error("GameDB - the local database was damaged, rows saved from it: " +
                   std::to_string(carried));
}

// False when not even the table can be found.
bool TryReadableRows(SQLite::Database& connection, const std::string& damaged) {
    try {
        CarryReadableRows(connection, damaged);
        return true;
    } catch (const SQLite::Exception& error) {
        if (!IsDamage(error)) throw;
        Console::Error(std::string("GameDB - init failed:") + error.what());
        return false;
    }
}

// Copies a file whose list of tables is what can't be read, with that of a new database: the first
// tables lie in the same places in all of them.
bool CopyWithNewList(const std::string& damaged, const std::string& copy) {
    constexpr std::size_t ListSize = 4096, PageCount = 28;
    auto bytes = Files::Read(damaged);
    if (!bytes || bytes->size() <= ListSize || !DatabaseFiles::MakeEmpty(copy)) return false;
    const auto fresh = Files::Read(copy);
    if (!fresh || fresh->size() <= ListSize) return false;
    std::copy_n(fresh->begin(), ListSize, bytes->begin());
    // Without a number of pages the file's size counts.
    std::fill_n(bytes->begin() + PageCount, sizeof(std::uint32_t), '\0');
    return Files::WriteCopy(copy, *bytes);
}

// Whatever can't be read today may still be read by somebody who knows how.
void KeepDamaged(const std::string& path) {
    const std::string log = "-wal";
    DatabaseFiles::Copy(path, path + ".damaged");
    if (Exists(path + log)) DatabaseFiles::Copy(path + log, path + ".damaged" + log);
}

// Brings the target's rows into the work file. Raises an error when they can't be had now.
void CarryOver(const std::string& target, const std::string& work) {
    const bool isDamaged = DatabaseFiles::CheckDBVersion(target) == DatabaseFiles::NoDatabase;
    if (isDamaged) KeepDamaged(target);
    SQLite::Database connection(work, SQLite::OPEN_READWRITE, BusyTimeout);
    try {
        ExecuteDBCommand(connection, "ATTACH DATABASE ? AS 'test'", target);
        CarryAllRows(connection);
        if (isDamaged) ForgetLostDocuments(connection);
    } catch (const SQLite::Exception& error) {
        if (!IsDamage(error)) throw;
        Console::Error(std::string("GameDB - init failed:") + error.what());
        if (TryReadableRows(connection, target)) return;
        const std::string copy = target + ".listed";
        if (CopyWithNewList(target, copy)) TryReadableRows(connection, copy);
        DeleteWork(copy);
        return;
    }
    ExecuteDBCommand(connection, "DETACH DATABASE 'test'");
    // Nobody else had it: everything saved lies in the file itself, which can be replaced.
    if (Exists(target + "-wal"))
        throw SQLite::Exception("somebody else uses " + target, SQLITE_BUSY);
}

// How SQLite reaches the disk. It would bring a log's folder there with the first save of every
// connection; only a new log needs that.
const char* Disk() {
    static constexpr const char* Name = "game";
    static const bool isKnown = [] {
        static sqlite3_vfs* const real = sqlite3_vfs_find(nullptr);
        static sqlite3_vfs own = *real;
        own.zName = Name;
        own.xOpen = [](sqlite3_vfs*, const char* path, sqlite3_file* file, int flags, int* given) {
            std::error_code error;
            const bool hasLog = (flags & SQLITE_OPEN_WAL) != 0 &&
                                std::filesystem::file_size(path, error) > 0 && !error;
            return real->xOpen(real, path, file, hasLog ? flags & ~SQLITE_OPEN_CREATE : flags,
                               given);
        };
        return sqlite3_vfs_register(&own, 0) == SQLITE_OK;
    }();
    return isKnown ? Name : nullptr;
}

// Connections share an index of the log in a file of its own, which finds no place on a full disk.
// One that has the database to itself needs none, but it can't be had while anybody else reads.
bool LacksRoom(SQLite::Database& connection) {
    const int result = connection.tryExec("SELECT 1 FROM sqlite_master LIMIT 1") & 0xFF;
    return result == SQLITE_IOERR || result == SQLITE_CANTOPEN || result == SQLITE_FULL;
}

}  // namespace

int DatabaseFiles::CheckDBVersion(const std::string& path) {
    try {
        SQLite::Database connection(path, SQLite::OPEN_READWRITE, BusyTimeout);
        SQLite::Statement check(connection, "PRAGMA integrity_check(1)");
        if (check.executeStep() && check.getColumn(0).getString() != "ok")
            throw SQLite::Exception(check.getColumn(0).getString(), SQLITE_CORRUPT);
        // Without this table nothing that a player does could be kept.
        SQLite::Statement(connection, "SELECT state_id FROM state LIMIT 1").executeStep();
        SQLite::Statement version(connection, "SELECT db_version_version FROM db_version");
        return version.executeStep() ? std::max(NoDatabase, version.getColumn(0).getInt())
                                     : NoDatabase;
    } catch (const SQLite::Exception& error) {
        const bool damaged = IsDamage(error);
        Console::Log((damaged ? "GameDB CheckDBVersion - no db, assuming version 0.\n"
                              : "GameDB CheckDBVersion - the db can't be read now.\n") +
                     std::string(error.what()));
        return damaged ? NoDatabase : Unreachable;
    }
}

bool DatabaseFiles::Copy(const std::string& source, const std::string& target) {
    const auto bytes = Files::Read(source);
    if (!bytes) return false;
    DeleteLogs(target);
    return Files::Write(target, *bytes);
}

bool DatabaseFiles::TableCopyFlow(const std::string& source, const std::string& target,
                                  const std::string& work) {
    if (Exists(work)) Console::Log("GameDB - temp DB copy found - deleting");
    DeleteWork(work);
    if (!Copy(source, work)) return false;
    Console::Log("GameDB DB temp copy");
    if (Exists(target)) {
        try {
            CarryOver(target, work);
        } catch (const SQLite::Exception& error) {
            Console::Error(std::string("GameDB - init failed:") + error.what());
            DeleteWork(work);
            return false;
        }
        Console::Log("GameDB - Local DB copy exists - overriding");
    } else {
        Console::Log("GameDB - Local DB copy doesnt exist - copying over.");
    }
    if (PutInPlace(work, target)) return true;
    DeleteWork(work);
    return false;
}

bool DatabaseFiles::MakeEmpty(const std::string& target) {
    const std::string work = target + ".new";
    DeleteWork(work);
    try {
        SQLite::Database connection(work, SQLite::OPEN_READWRITE | SQLite::OPEN_CREATE);
        connection.exec(
            "BEGIN;"
            "CREATE TABLE db_version (db_version_version INTEGER);"
            "INSERT INTO db_version VALUES (0);"
            "CREATE TABLE state (state_id TEXT PRIMARY KEY, state_data TEXT, state_sync INTEGER);"
            "CREATE TABLE sync_info (sync_info_key TEXT PRIMARY KEY, sync_info_value TEXT);"
            "COMMIT");
    } catch (const SQLite::Exception& error) {
        Console::Error(std::string("GameDB - init failed:") + error.what());
        DeleteWork(work);
        return false;
    }
    return PutInPlace(work, target);
}

std::unique_ptr<SQLite::Database> DatabaseFiles::Connect(const std::string& path, int busyTimeout) {
    const auto open = [&] {
        return std::make_unique<SQLite::Database>(path, SQLite::OPEN_READWRITE, 0, Disk());
    };
    auto connection = open();
    if (LacksRoom(*connection)) {
        connection.reset();
        connection = open();
        connection->exec("PRAGMA locking_mode = EXCLUSIVE");
    }
    connection->setBusyTimeout(busyTimeout);
    return connection;
}

bool DatabaseFiles::Fold(const std::string& path) {
    try {
        SQLite::Database connection(path, SQLite::OPEN_READWRITE, BusyTimeout);
        SQLite::Statement(connection, "PRAGMA wal_checkpoint(TRUNCATE)").executeStep();
    } catch (const SQLite::Exception& error) {
        Console::Error(std::string("GameDB - the saves can't be brought into the db now: ") +
                       error.what());
        return false;
    }
    return !Exists(path + "-wal");
}

void DatabaseFiles::RepairLock(const std::string& path) {
    // While a journal lies beside the file, its pages are being written: a copy would be torn.
    if (Exists(path + "-journal")) return;
    const std::string side = path + "2";
    const auto read = [&] { return std::pair(Files::Read(path), Files::Read(path + "-wal")); };
    const auto bytes = read();
    const auto& [pages, log] = bytes;
    DeleteLogs(side);
    if (!pages || !Files::Write(side, *pages)) return;
    if (log && !Files::Write(side + "-wal", *log)) return;
    if (!Fold(side) || read() != bytes) return;
    // The old log leads to the same pages, should it stay.
    if (const auto whole = Files::Read(side); whole && Files::Write(path, *whole)) DeleteLogs(path);
}

}  // namespace game
