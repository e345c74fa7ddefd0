/*
 * Keeps the sync bookkeeping of the game database: which rows wait for a push, which are on their
 * way, and what text the server and this device last agreed on. The notes live in the state table
 * beside the documents, under ids with prefixes such as sent:, late:, agreed: and push:. A push
 * copies outdated rows to sent notes and marks the rows in progress; ConfirmSent then turns those
 * notes into agreed ones. MergeFromServer hands the notes to a rule that joins the server's text
 * with the local one. Steps that depend on each other run inside Together.
 */
#include "data/database/GameDB.h"

#include <optional>

#include "core/document/JsonText.h"
#include "core/logging/Masked.h"
#include "data/database/ChangeNotes.h"
#include "data/database/GameDBQuery.h"

namespace game {

// Without a note there is no contact, and NoteContact then reckons from the epoch.
std::optional<Date> GameDB::LastContact() {
    const auto note = ReadNote(ContactId);
    return note ? std::optional(ChangeNotes::Time(*note).date) : std::nullopt;
}

// The noted time may lie ahead of the device's clock, and then comes down only as far as the
// server's lead allows. With a last contact of 12:10, a clock at 12:00 and a server 4 minutes
// ahead, min gives 12:04, max leaves it, and 12:04 is stored. With no lead it would be 12:00.
bool GameDB::NoteContact(Date::duration serverAhead) {
    return Run(LineKind::Exception, [&] {
        const Date now = Clock::Now();
        const Date last = LastContact().value_or(Date());
        // A clock that is behind is still behind after a contact. What it isn't is one that was
        // ahead: no contact was later than it is now.
        const Date next = std::max(now, std::min(last, now + serverAhead));
        // Each note is a trip to the disk.
        if (next >= last && next - last < std::chrono::minutes(1)) return;
        WriteNote(ContactId, std::to_string(next.time_since_epoch().count()));
    });
}

// Copies each outdated row into a note whose id is the row's id behind the table's SentId prefix.
// This has to happen before the rows are marked in progress, since they are picked by their
// outdated status. The notes bear NoChange, so no push takes them for documents.
void GameDB::NoteSent(const std::string& tableName) {
    const Table table(tableName);
    Execute({fmt::format("{} SELECT ? || {}, {}, ? FROM {} WHERE {} = ?", WriteNotes, table.id,
                         table.data, table.name, table.sync),
             {SentId(tableName, ""), Number(SyncStatus::NoChange), Number(SyncStatus::Outdated)}});
}

// Before what was sent takes the place of what was agreed.
void GameDB::NotePush(const std::string& sent) {
    // The last one is the note that this one replaces.
    Execute({fmt::format(
                 "{} SELECT 'push' || substr(sent.state_id, 5), json_object("
                 "'since', coalesce(CASE WHEN abs(?1 - (last.state_data ->> 'time')) < ?2 "
                 "THEN last.state_data ->> 'since' END, ?1), 'time', ?1, "
                 "'before', json(agreed.state_data), 'sent', json(sent.state_data)), ?3 "
                 "FROM state AS sent JOIN state AS agreed "
                 "ON agreed.state_id = 'agreed' || substr(sent.state_id, 5) "
                 "LEFT JOIN state AS last ON last.state_id = 'push' || substr(sent.state_id, 5) "
                 "AND json_valid(last.state_data) WHERE sent.state_id LIKE ?4 "
                 "AND json_valid(agreed.state_data) AND json_valid(sent.state_data)",
                 WriteNotes),
             {Clock::Now().time_since_epoch().count(), Date::duration(PushPause).count(),
              Number(SyncStatus::NoChange), sent}});
}

// Late ids are compared as text here and in ReadSent, so they must sort in the order of their
// times.
void GameDB::NoteLate(const std::string& sent) {
    const Date now = Clock::Now();
    // Also what bears a time to come, from before the clock was set back.
    Execute({"DELETE FROM state WHERE state_id LIKE 'late:%' AND state_id NOT BETWEEN ? AND ?",
             {LateId(now - LateAfter), LateId(now + LateAfter)}});
    // SQLite counts characters from 1, so position 5 drops "sent" and keeps the colon: sent:X
    // becomes the late id followed by :X. A row that already has the new id gives way.
    Execute(
        {"UPDATE OR REPLACE state SET state_id = ? || substr(state_id, 5) "
         "WHERE state_id LIKE ?",
         {LateId(now), sent}});
}

std::vector<std::string> GameDB::ReadSent(const std::string& table, const std::string& id) {
    std::vector<std::string> texts;
    const std::string sent = SentId(table, id);
    const Date now = Clock::Now();
    // Finds the current sent note and the late ones for the same row. Late ids must all have one
    // length, because the length of LateId({}) tells where the row's part begins: if it were 20,
    // substr would start at 21 and yield :X, which is compared with the sent id from its colon on.
    Read({"SELECT state_data FROM state WHERE state_id = ? "
          "OR (state_id BETWEEN ? AND ? AND substr(state_id, ?) = ?)",
          {sent, LateId(now - LateAfter), LateId(now + LateAfter),
           static_cast<int>(LateId({}).size()) + 1, sent.substr(sent.find(':'))}},
         [&](auto& row) { texts.push_back(row.getColumn(0).getString()); });
    return texts;
}

// An empty result means that there is no such note, which differs from a note with an empty text.
std::optional<std::string> GameDB::ReadNote(const std::string& note) {
    std::optional<std::string> text;
    Read({"SELECT state_data FROM state WHERE state_id = ?", {note}},
         [&](auto& row) { text = row.getColumn(0).getString(); });
    return text;
}

// Whether the server has ever told this device of the player's rows.
bool GameDB::HasSyncedRows() {
    bool hasSynced = false;
    // FirstStamp is what StartOver writes, so a device that was put back counts as never synced.
    Read({"SELECT 1 FROM sync_info WHERE sync_info_key = 'lastSharedStateUpdate' "
          "AND sync_info_value NOT IN ('', ?)",
          {FirstStamp}},
         [&](auto&) { hasSynced = true; });
    return hasSynced;
}

// Kept, since documents come from the server also before anybody here asks for them.
void GameDB::RegisterState(const IStateData& fresh) {
    Run(LineKind::Exception, [&] {
        // A missing note compares unequal to the text and so gets written, while an equal one
        // costs no write. SQLite doesn't let synchronous be changed inside a transaction, hence
        // the test of m_isTogether below.
        const std::string note = FreshId(fresh.GetStateName()), text = ToJson(fresh);
        if (ReadNote(note) == text) return;
        // A note that is lost is made again at the next start.
        if (!m_isTogether) Execute({"PRAGMA synchronous = NORMAL"});
        WriteNote(note, text);
    });
}

// One hit per table is enough. A failed read leaves the result as it stood, so false can also mean
// that the database couldn't be read.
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

// Only rows still in progress become updated. One that was changed after the push was taken is
// outdated again and goes out with the next push.
bool GameDB::ConfirmSent() {
    return Together([&] {
        // Must come first, since it reads the agreed notes that are replaced next and the sent
        // ones that are then deleted. Pushes in close succession share one "since": with a
        // PushPause of 10, pushes at 100 and 105 both carry 100, while one at 120 starts anew with
        // 120.
        NotePush(SentId("state", "%"));
        Execute(
            {fmt::format("{} SELECT 'agreed' || substr(state_id, 5), state_data, state_sync "
                         "FROM state WHERE state_id LIKE 'sent:%'",
                         WriteNotes)});
        Execute({"DELETE FROM state WHERE state_id LIKE 'sent:%'"});
        SetSyncStatus(SyncStatus::InProgress, SyncStatus::Updated);
    });
}

bool GameDB::MergeFromServer(const std::string& tableName, const std::string& id,
                             const std::string& data, const Rule& rule) {
    if (!IsJsonObject(data)) return Refuse(tableName, id);
    // The name comes from outside.
    const bool isDocument = tableName == "state";
    // A table name can't be bound as a parameter and becomes part of the SQL text, so only "state"
    // and names with this ending get further.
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
        // A shared row that isn't here yet takes the server's text as it is, without asking the
        // rule.
        std::string merged = data;
        if (status) {
            // An updated row holds just what the server has, so its own text is the agreed one.
            // For any other status the row may have moved on, and only the note still tells.
            texts.agreed = *status == Number(SyncStatus::Updated)
                               ? texts.here
                               : ReadNote(AgreedId(tableName, id));
            texts.sent = ReadSent(tableName, id);
            if (isDocument) {
                texts.fresh = ReadNote(FreshId(id));
                texts.changed = ReadNote(ChangedId(id));
                texts.isClockBehind = IsClockBehind();
                texts.push = ReadNote(PushId(id));
            } else if (!texts.agreed && HasSyncedRows()) {
                texts.agreed = "{}";  // both knew then that there was no such row
            }
            merged = rule(texts, data);
        }
        // If the server sent {"a":1} and the rule made {"a":1,"b":2} of it, the row is outdated
        // and the next push brings b to the server.
        const SyncStatus next = DocumentValues::IsSameDocument(merged, data) ? SyncStatus::Updated
                                                                             : SyncStatus::Outdated;
        SaveRow(tableName, id, merged, next);
        const std::string sent = SentId(tableName, id);
        // The server's text being the sent one proves that the push arrived, even without a
        // confirmation. Otherwise the push may still be under way, so its text is kept as late.
        // NotePush needs both the sent note and the old agreed note, so it precedes the delete
        // here and the WriteNote below.
        if (DocumentValues::IsSameDocument(ReadNote(sent).value_or(""), data)) {
            if (isDocument) NotePush(sent);
            Execute({"DELETE FROM state WHERE state_id = ?", {sent}});  // it has arrived
        } else {
            NoteLate(sent);
        }
        WriteNote(AgreedId(tableName, id), data);
        hasChanged = !status || !DocumentValues::IsSameDocument(merged, texts.here);
    });
    // When the transaction wasn't stored, nothing is different here, whatever hasChanged says.
    return isDone && hasChanged;
}

bool GameDB::OfferEverything() {
    return Together([&] {
        Execute({"DELETE FROM state WHERE state_id LIKE 'sent:%' OR state_id LIKE 'agreed:%'"});
        // After formatting, the doubled braces are an empty object: against that as the agreed
        // text, each member of a document counts as changed. The status condition leaves out the
        // notes, which aren't documents.
        Execute(
            {fmt::format("{} SELECT ? || state_id, '{{}}', ? FROM state WHERE state_sync <> ?",
                         WriteNotes),
             {AgreedId("state", ""), Number(SyncStatus::NoChange), Number(SyncStatus::NoChange)}});
        SetSyncStatus(SyncStatus::Updated, SyncStatus::Outdated);
    });
}

PlayerRows GameDB::StartOver() {
    PlayerRows rows;
    const bool isDone = Together([&] {
        // Opened before anything is deleted: if the shipped database can't be opened, this throws
        // and the player's rows stay.
        SQLite::Database shipped(dbStreamingAsset, SQLite::OPEN_READONLY, BusyTimeout);
        const auto reset = [&](const std::string& tableName, const std::string& condition) {
            const Table table(tableName);
            Execute({fmt::format("DELETE FROM {} {}", table.name, condition)});
            // A table that the shipped database lacks simply stays empty.
            if (!shipped.tableExists(tableName)) return;
            SQLite::Statement row(
                shipped, fmt::format("SELECT {}, {} FROM {}", table.id, table.data, table.name));
            while (row.executeStep()) {
                const std::string id = row.getColumn(0).getString();
                const std::string text = row.getColumn(1).getString();
                SaveRow(tableName, id, text, SyncStatus::Updated);
                // Else a change to it would later yield to whatever the server gets meanwhile.
                WriteNote(AgreedId(tableName, id), text);
                if (tableName == "state") rows.states.push_back(id);
            }
        };
        // Clears the sync notes along with the documents. What stays is not bound to the player's
        // progress: texts set aside as unreadable, the registered fresh documents and the time of
        // the last contact.
        reset("state",
              "WHERE state_id NOT LIKE '%.unreadable.%' AND state_id NOT LIKE 'fresh:%' "
              "AND state_id <> 'contact'");
        // Asks the database for the tables instead of using _listStateTables, so that tables
        // nobody has registered yet are put back too.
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

// Has to run inside Together, so that the notes and the new status are stored as one.
int GameDB::TakeOutdatedStates(std::map<std::string, std::string>& outdated) {
    const Query query{"SELECT state_id, state_data FROM state WHERE state_sync = ?",
                      {Number(SyncStatus::Outdated)}};
    int count = 0;
    // Moves an unconfirmed push out of the way first, since NoteSent would write to the same sent
    // ids.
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
        // The documents come first because this call runs NoteLate, which must not meet sent notes
        // that this same push has written.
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
            // Tables with nothing to send don't appear in listStateData at all.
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
            // The count is overwritten in each round: 3 documents and then no rows in the last
            // shared table give 0.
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
        // A missing key is logged, yet the caller gets the same empty text as for an empty value.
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
        // There is no insert, so a key that isn't in the table changes no row and gives false.
        count = Execute(
            {"UPDATE sync_info SET sync_info_value = ? WHERE sync_info_key = ?", {value, key}});
    });
    return count >= 1;
}

}  // namespace game
