/*
 * Reads and writes the rows of the database: the player's documents in the table "state",
 * configurations, and shared rows in tables of their own. Each method builds its statements and
 * hands them to Run, or to Together where several must hold as one, and most answers come from the
 * number of rows affected. The sync status written along says where a row stands: Outdated for
 * what was changed here, Updated for what came from the server, NoChange for notes that lie beside
 * the documents. Text that comes in from outside is checked to be a JSON object before it can
 * replace a row.
 */
#include "data/database/GameDB.h"

#include <algorithm>
#include <optional>

#include "core/document/JsonText.h"
#include "data/database/ChangeNotes.h"
#include "data/database/GameDBQuery.h"

namespace game {

// ---- the player's documents

StateReading GameDB::LoadState(IStateData& document) {
    const std::string name = document.GetStateName();
    const Query query{"SELECT state_data FROM state WHERE state_id = ?", {name}};
    LogQuery("GameDB Activating query: ", query);
    // An empty problem means that Run has already logged the cause.
    const auto fail = [&](StateReading reading, const std::string& problem) {
        if (!problem.empty()) Console::Write(LineKind::Exception, problem);
        Console::Error("GameDB failed loading state: " + name);
        return reading;
    };

    // Stays none when no row comes, which is different from a row with an empty text.
    std::optional<std::string> text;
    const bool isRead = Run(LineKind::Exception, [&] {
        Read(query, [&](auto& row) { text = row.getColumn(0).getString(); });
    });
    // The order matters: text is also none after a failed read, and that must not be taken for a
    // missing row unless the file itself is missing.
    if (!isRead) return fail(m_isMissing ? StateReading::Missing : StateReading::Failed, {});
    if (!text) return fail(StateReading::Missing, "There is no row for the state.");
    try {
        // An empty text is no JSON, so it is read as an object without members. Problems come back
        // as text or as an exception, and both make the document Unreadable.
        const std::string problems = FromJson(text->empty() ? "{}" : *text, document);
        return problems.empty() ? StateReading::Done : fail(StateReading::Unreadable, problems);
    } catch (const JsonTextError& error) {
        return fail(StateReading::Unreadable, error.what());
    }
}

namespace {

// Changes only a row that is there: an unknown id affects 0 rows. The values are bound in the
// order data, status, id.
constexpr auto UpdateStateText =
    "UPDATE state SET state_data = ?, state_sync = ? WHERE state_id = ?";

}  // namespace

// None when there is no such document, or nothing can be read now: it is saved all the same.
std::optional<std::string> GameDB::NoteChanges(const std::string& stateId, const std::string& data,
                                               Change change) {
    const std::string changed = ChangedId(stateId);
    std::optional<std::string> before;
    std::string notes, fresh;
    bool isClockBehind = false;
    try {
        // One SELECT fetches the document, its notes and its fresh values, in whatever order they
        // come, so each row is told by its id. Notes or fresh values without a row stay empty
        // texts.
        Read({"SELECT state_id, state_data FROM state WHERE state_id IN (?, ?, ?)",
              {stateId, changed, FreshId(stateId)}},
             [&](auto& row) {
                 const std::string id = row.getColumn(0).getString();
                 const std::string text = row.getColumn(1).getString();
                 if (id == stateId)
                     before = text;
                 else
                     (id == changed ? notes : fresh) = text;
             });
        // Before the first contact there is no time to compare with, and the clock counts as not
        // behind. It stands inside the try because the last contact is read from the database too.
        isClockBehind = IsClockBehind();
    } catch (const SQLite::Exception&) {
        return std::nullopt;
    }
    // WriteState then falls back to the plain UPDATE, which finds no row either and ends in false.
    // So a save never creates a document.
    if (!before) return std::nullopt;
    // Only a new change gets the present time; a correction is passed on without one.
    return ChangeNotes::Add(notes, {*before, fresh, data},
                            change == Change::New ? std::optional(Clock::Now()) : std::nullopt,
                            isClockBehind);
}

bool GameDB::WriteState(const std::string& stateId, const std::string& data, Change change) {
    int count = 0;
    Run(LineKind::Exception, [&] {
        // Must come before the write, as it compares the new data with the text still stored.
        const std::optional<std::string> notes = NoteChanges(stateId, data, change);
        // Both rows by a single statement: a kill leaves both or none.
        count = ExecuteQueryWithLockCheck(
            notes ? Query{"INSERT INTO state (state_id, state_data, state_sync) "
                          "VALUES (?, ?, ?), (?, ?, ?) ON CONFLICT (state_id) DO UPDATE "
                          "SET state_data = excluded.state_data, state_sync = excluded.state_sync",
                          {stateId, data, Number(SyncStatus::Outdated), ChangedId(stateId), *notes,
                           Number(SyncStatus::NoChange)}}
                  : Query{UpdateStateText, {data, Number(SyncStatus::Outdated), stateId}});
    });
    // With notes two rows are affected, without them one. 0 means an unknown id or a failed
    // statement.
    return count >= 1;
}

bool GameDB::UpdateState(const std::string& stateId, const std::string& data) {
    return WriteState(stateId, data, Change::New);
}

bool GameDB::CorrectState(const std::string& stateId, const std::string& data) {
    return WriteState(stateId, data, Change::Correction);
}

// Takes over what the server has: the row becomes Updated, not Outdated, and no change is noted,
// since nothing was changed here. An id without a row gives false.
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
    // If one of these statements fails, the transaction is rolled back and the old row has its
    // name again.
    return Together([&] {
        // The unreadable text is kept under another id, such as "abc.unreadable." and 16 random
        // hex digits for "abc", so that several can lie side by side. This has to come first:
        // SaveRow would overwrite the row if it still had the id. NoChange marks it as nothing to
        // send.
        Execute(
            {"UPDATE state SET state_sync = ?, state_id = state_id || '.unreadable.' || "
             "hex(randomblob(8)) WHERE state_id = ?",
             {Number(SyncStatus::NoChange), stateId}});
        SaveRow("state", stateId, data, SyncStatus::Outdated);
        // The server may have it whole, and is asked for it again. With nothing agreed its values
        // count.
        Execute({"DELETE FROM state WHERE state_id IN (?, ?)",
                 {AgreedId("state", stateId), SentId("state", stateId)}});
        SaveSyncInfo("lastStateUpdate", FirstStamp);
    });
}

bool GameDB::SetStateDataAsOutdated() {
    return Run(LineKind::Exception, [&] {
        // Touches only documents that are Updated. Notes and rows set aside are NoChange and stay
        // so, and shared tables are left alone. The result is true even if no row was Updated.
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
    // Refused before a connection is opened, so the row in place stays as it is.
    if (!IsJsonObject(configData)) return Refuse(configTable, configId);
    int count = 0;
    Run(LineKind::Exception, [&] {
        // The name may come from outside: it must not lead to the player's documents.
        if (!configTable.ends_with("_config") || !TableExists(configTable)) {
            Console::Warning("GameDB - Skipping save of non existing config table: " + configTable);
            return;
        }
        // The columns are named after the table: "shop_config" has "shop_config_id" and
        // "shop_config_data". Names can't be bound as values, so they are quoted into the text.
        const Table table(configTable);
        // The two statements bind the same values in opposite order. The INSERT runs only when the
        // UPDATE has affected no row.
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
    // The list holds the tables found at the start and those added by earlier calls.
    if (std::count(_listStateTables.begin(), _listStateTables.end(), tableName)) return false;
    Run(LineKind::Exception, [&] {
        // A table that isn't there would end every later look for outdated rows.
        if (!TableExists(tableName)) return;
        // Only a table that exists gets this far. One that is missing stays off the list, so a
        // later call looks for it again.
        _listStateTables.push_back(tableName);
        const Table table(tableName);
        // A push cut off by the end of the last run left its rows InProgress; they are to be sent
        // again, as SetupDbConnectionAndStatus does at the start.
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
    // SaveRow inserts a row that is new, so unlike a document a shared row needs no row
    // beforehand. The JSON is made inside Run, where an exception from it is logged as well.
    Run(LineKind::Error,
        [&] { count = SaveRow(shared.GetTableName(), shared.GetId(), ToJson(shared), status); });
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
        // The sync column is not written: a row that was Outdated stays so, and a new one gets
        // what the table gives by default.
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
    // False also when there was no row with this id.
    return count >= 1;
}

bool GameDB::ClearSharedStateData(const std::string& tableName) {
    // Here, unlike in DeleteSharedState, an empty table is a success, and a failure is logged as a
    // plain line.
    return Run(LineKind::Log, [&] {
        const int count = ExecuteQueryWithLockCheck({"DELETE FROM " + Quoted(tableName)});
        Console::Log(fmt::format("Clear shared table \"{}\" - {} rows", tableName, count));
    });
}

}  // namespace game
