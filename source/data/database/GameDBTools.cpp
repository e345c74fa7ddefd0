/*
 * Holds the parts of the game database that serve tools: opening and versioning the local database
 * in the editor, raw access to state rows, deleting configurations and printing errors. The
 * editor-only operations assert that first. Work on the database goes through Run, so a failure
 * shows up as a result such as false, zero or an empty list. Both ways of deleting configurations
 * end in DeleteRows.
 */
#include "data/database/GameDB.h"

#include "core/logging/Debugger.h"
#include "core/tasks/ErrorText.h"
#include "data/database/GameDBQuery.h"
#include "engine/device/Application.h"
#include "engine/object/Types.h"

namespace game {

void GameDB::InitLocalDB() {
    Debugger::Assert(Application::Facts().isEditor, "Local db can only be used in Engine Editor");
    // The path has to be set before the setup call, which is given none. This opens the database
    // in the shipped folder itself, so changes land there.
    dbPath = Application::Facts().shippedFolder.string() + "/DB/" + _dbName;
    SetupDbConnectionAndStatus();
}

void GameDB::IncrementLocalDBVersion() {
    Debugger::Assert(Application::Facts().isEditor,
                     "Local db can only be incremented in Engine Editor");
    const bool done = Run(LineKind::Exception, [&] {
        // SQLite does the addition itself, so no version has to be read first.
        Execute({"UPDATE db_version SET db_version_version = db_version_version + 1"});
    });
    if (!done) Console::Log("GameDB IncrementLocalDBVersion - no db, assuming version 0.\n");
}

void GameDB::PrintException(const std::exception& error) {
    std::string inner = "none";
    try {
        // Throws only if the error carries another one inside; otherwise "none" stands. The text
        // has to be taken within the handler, while the inner error is the current one.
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
    // Reads the whole table without a condition, so the notes of the sync turn up among the
    // documents.
    const Query query{"SELECT state_id, state_data, state_sync FROM state"};
    std::vector<StateRawData> rows;
    Run(LineKind::Exception, [&] {
        Read(query, [&](auto& row) {
            // The reference holds only until the next emplace_back, which may move the rows, so
            // each one is filled within its own call.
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
        // The update looks for OriginalId and writes ID, which is how a row gets renamed: with
        // OriginalId "a" and ID "b", row a becomes b. The insert knows only the new id.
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
    // No column is needed here, so the name is quoted directly; SQL can't take it as a parameter.
    return DeleteRows(configTable, {"DELETE FROM " + Quoted(configTable)},
                      "GameDB Delete failed, table already empty");
}

// False covers a missing table, a failed query and a query that found nothing; the log tells them
// apart.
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
