/*
 * Turns the server's answers into database writes, and what changed here into request bodies. A
 * fetch is NoteFetch, the request, then StoreData; a push is TakeChanges, the request, then
 * StorePush. Two members carry state from question to answer: _knownSince decides whether the
 * documents' new stamp may be kept, and _sentProgress whether the answered progress may replace
 * the stored one, so each pair has to run in that order. Rows are stored inside Together while
 * Guarded confines a failure to its own row, and Changes collects the names to announce.
 */
#include "online/sync/SyncStore.h"

#include <cctype>
#include <charconv>

#include "core/document/JsonText.h"
#include "core/document/NumberText.h"
#include "core/utilities/Base64.h"
#include "engine/object/DateText.h"
#include "online/client/ConnectionHandler.h"
#include "online/sync/SyncKeys.h"
#include "online/sync/SyncLog.h"

namespace game {
namespace {

// A row may travel as the Base64 text of its JSON under "data", beside an id at most.
bool IsBlobData(const DataElement& jsonData) {
    // Up to three members count: {"id":"7","data":"e30="} is an envelope, while a row of four
    // members is plain even if one of them is called "data".
    return jsonData.GetDataType() == DataType::Object && jsonData.Count() <= 3 &&
           jsonData.ContainsKey("data");
}

// The text of a row as it is stored. Raises DataError for a blob that is none.
std::string PostReceive(const DataElement& jsonData) {
    if (!IsBlobData(jsonData)) return jsonData.ToString();
    const auto text = Base64::Decode(jsonData["data"].ToString());
    // Both users of this function run it under Guarded, so a bad blob costs its own row and not
    // the whole answer.
    if (!text) throw DataError("the row is no Base64 text");
    return *text;
}

// The same row as it goes to the server.
DataElement PreSend(const DataElement& jsonData, bool isBlob) {
    if (!isBlob) return jsonData;
    // The envelope has no id yet; UploadText sets it on the outside for both forms.
    DataElement envelope = DataElement::Object();
    envelope.Set("data", Base64::Encode(jsonData.ToString()));
    return envelope;
}

// Hands over the rows of each table; one that fails is logged and left out.
template <class F>
void EachRow(const DataElement& tables, const char* line, F&& store) {
    for (const auto& [table, rows] : tables.GetDataPairs()) {
        SyncLog::Log(line + table);
        for (const DataElement& row : rows.GetItems())
            Guarded("storing a row of " + table + " from the server", [&] {
                // Read from the row as it travelled, so for a blob the id beside "data" counts,
                // not one inside the decoded text.
                const std::string id = row["id"].ToString();
                if (id.empty()) throw DataError("it has no id");
                store(table, id, row);
            });
    }
}

void LogSaving(const char* what, const std::string& table, const std::string& id,
               const std::string& text) {
    SyncLog::Log(fmt::format("Saving {}: table={} id={} data={}", what, table, id,
                             StringExtensions::SSubstring(text, 200)));
}

}  // namespace

std::optional<DataElement> SyncStore::Read(const std::string& text) {
    // Stays for text that parses but is something else, such as "[1]"; a parse error replaces it.
    std::string problem = "it is no object";
    try {
        DataElement document = DataElement::Parse(text);
        if (document.GetDataType() == DataType::Object) return document;
    } catch (const DataError& error) {
        problem = error.what();
    }
    SyncLog::Warning("What should be a JSON object can't be read: " + Masked(problem));
    return std::nullopt;
}

// Rebuilds the value recursively. {"id":5,"ownerId":7,"count":3} becomes
// {"id":"5","ownerId":"7","count":3}. The ending is case-sensitive, and bare numbers in an array
// stay numbers.
DataElement SyncStore::WithTextIds(const DataElement& value) {
    if (value.GetDataType() == DataType::Array) {
        DataElement list = DataElement::Array();
        for (const DataElement& item : value.GetItems())
            list.Insert(list.Count(), WithTextIds(item));
        return list;
    }
    if (value.GetDataType() != DataType::Object) return value;
    DataElement object = DataElement::Object();
    for (const auto& [name, member] : value.GetDataPairs()) {
        const bool isNumberedId =
            member.GetDataType() == DataType::Number && (name == "id" || name.ends_with("Id"));
        object.Set(name, isNumberedId ? DataElement(member.ToString()) : WithTextIds(member));
    }
    return object;
}

// ---- answers

std::optional<PlayerAccess> SyncStore::ReadAccess(const DataElement& answer) {
    // The whole text must be a positive 64-bit integer: "12a" leaves a rest, "0" and "-3" fail the
    // range, and a number that is too long sets the error. Writing the number back also normalizes
    // it, "007" to "7".
    const std::string text = answer[keyPlayerId].ToString();
    std::int64_t id = 0;
    const char* end = text.data() + text.size();
    const auto [rest, error] = std::from_chars(text.data(), end, id);
    if (error != std::errc() || rest != end || id <= 0) return std::nullopt;
    return PlayerAccess{std::to_string(id), answer[keyToken].ToString()};
}

// Id and token are saved together, so that requests never pair one player's id with another's
// token.
bool SyncStore::StoreAccess(const PlayerAccess& player, bool isNew) {
    return _gameDB->Together([&] {
        if (isNew) _gameDB->OfferEverything();
        _gameDB->SaveSyncInfo(keyPlayerId, player.id);
        _gameDB->SaveSyncInfo(keyToken, player.token);
    });
}

std::optional<SyncStore::Changes> SyncStore::StoreData(const DataElement& answer,
                                                       std::optional<Date::duration> serverAhead) {
    Changes changes;
    // Moves the server's time onto the device's clock: 12:00:30 from a server that is 30 seconds
    // ahead becomes 12:00:00 here. With an unknown offset nothing is subtracted, and the rule is
    // told so by its second argument.
    std::optional<Date> changedThere = ParseDate(answer[keyLastStateUpdate].ToString());
    if (changedThere) *changedThere -= serverAhead.value_or(Date::duration(0));
    const MergeRule rule(changedThere, serverAhead.has_value());
    // Stamps belong in the same step as the data they describe. Were they saved on their own and
    // the data failed, the next fetch would ask only for what is newer.
    const bool isStored = _gameDB->Together([&] {
        StoreConfigRows(answer[keyGameData], changes);
        HandleSharedStateResponse(answer[keySharedStateData], changes);
        HandleSharedStateResponse(answer[keyListStateData], changes);
        StoreStates(answer[keyPlayerData], rule, changes);
        UpdateSyncInfo(answer);
    });
    return isStored ? std::optional(std::move(changes)) : std::nullopt;
}

// Leaves the stamps alone, so a later ordinary fetch still asks from where it stood.
std::optional<SyncStore::Changes> SyncStore::StoreConfigs(const DataElement& answer) {
    Changes changes;
    const bool isStored = _gameDB->Together([&] { StoreConfigRows(answer[keyGameData], changes); });
    return isStored ? std::optional(std::move(changes)) : std::nullopt;
}

std::optional<SyncStore::Changes> SyncStore::ReplacePlayer(const PlayerAccess& player,
                                                           const DataElement& answer) {
    Changes changes;
    const bool isStored = _gameDB->Together([&] {
        // Must come first: what follows writes the new player's access and data over the cleared
        // state. If it returns no documents, the throw gives up the whole replacement.
        const PlayerRows shipped = _gameDB->StartOver();
        if (shipped.states.empty()) throw DataError("The present player's data can't be replaced.");
        StoreAccess(player, false);
        // Takes the documents' stamp as StartOver left it. With the former player's stamp still in
        // _knownSince, UpdateSyncInfo could refuse the new one.
        NoteFetch();
        changes = StoreData(answer).value_or(Changes());
        // These lists take the place of what StoreData collected, so documents that the answer
        // doesn't mention are announced as well; configs stays as StoreData filled it.
        changes.states = shipped.states;
        changes.sharedTables = shipped.sharedTables;
    });
    return isStored ? std::optional(std::move(changes)) : std::nullopt;
}

std::optional<SyncStore::Changes> SyncStore::StorePush(const DataElement& answer,
                                                       Date::duration serverAhead) {
    Changes changes;
    const bool isStored = _gameDB->Together([&] {
        // Precedes the merge below, so that what was sent already counts as common to both sides
        // when the answer's rows are compared.
        _gameDB->ConfirmSent();
        _gameDB->NoteContact(serverAhead);
        HandleSharedStateResponse(answer[keyListStateData], changes);
        // The other stamps stay those of the last fetch. Between that and the push another device
        // may have sent something, which would never be asked for.
        StoreStamp(answer, keyPlayerCreateDate);
        // Without a number only the lambda ends, and everything above stays stored. Unlike after a
        // fetch, a lower number is accepted: if 12 was sent and 12 is still stored, an answer of
        // 10 is saved; if 13 was reached meanwhile, 13 stays.
        const auto progress = ParseInt(answer[keyMaxProgress].ToString());
        if (!progress) return;
        SyncLog::Log(fmt::format("Got MaxProgress:{}", *progress));
        // What was reached since then isn't known there yet.
        if (_gameDB->LoadSyncInfo(keyMaxProgress) == _sentProgress)
            _gameDB->SaveSyncInfo(keyMaxProgress, std::to_string(*progress));
    });
    return isStored ? std::optional(std::move(changes)) : std::nullopt;
}

void SyncStore::StoreConfigRows(const DataElement& tables, Changes& changes) {
    EachRow(tables, "Got config updates for config: ",
            [&](const std::string& table, const std::string& id, const DataElement& row) {
                const std::string text = PostReceive(row);
                LogSaving("config", table, id, text);
                // One entry per changed row, so a table with three changed rows is named three
                // times.
                if (_gameDB->SaveConfig(table, id, text)) changes.configs.push_back(table);
            });
}

void SyncStore::HandleSharedStateResponse(const DataElement& sharedItems, Changes& changes) {
    // Collects the tables up to the first null before storing any. With a, then b as null, then c,
    // only a is handled.
    DataElement present = DataElement::Object();
    for (const auto& [table, rows] : sharedItems.GetDataPairs()) {
        if (rows.IsNull()) break;  // the server has nothing to say from here on
        present.Set(table, rows);
    }
    EachRow(present, "Got sharedItem updates for sharedItem: ",
            [&](const std::string& table, const std::string& id, const DataElement& row) {
                // Unlike configuration rows, these may be personal: the id is left out of the log
                // and the text is masked.
                LogSaving("sharedItem", table, "***", Masked(row.ToString()));
                if (_gameDB->MergeFromServer(table, id, WithTextIds(row).ToString(), MergeRule()))
                    changes.sharedTables.push_back(table);
            });
}

void SyncStore::StoreStates(const DataElement& states, const MergeRule& rule, Changes& changes) {
    for (const auto& [stateId, document] : states.GetDataPairs())
        Guarded("storing " + stateId + " from the server", [&] {
            const std::string text = PostReceive(document);
            // An empty document, plain or decoded from a blob, neither touches the one here nor
            // gets announced.
            if (text == "{}") return;
            if (_gameDB->MergeFromServer("state", stateId, text, rule))
                changes.states.push_back(stateId);
        });
}

void SyncStore::UpdateSyncInfo(const DataElement& responseObject) {
    // The documents' stamp is kept only if the stored one is still what NoteFetch saw; the other
    // three have no such condition.
    for (const char* key :
         {keyLastStateUpdate, keyLastConfigUpdate, keyLastSharedStateUpdate, keyPlayerCreateDate})
        // A document that was replaced meanwhile has asked for everything anew.
        if (key != keyLastStateUpdate || _gameDB->LoadSyncInfo(key) == _knownSince)
            StoreStamp(responseObject, key);
    const auto progress = ParseInt(responseObject[keyMaxProgress].ToString());
    if (!progress) return;
    SyncLog::Log(fmt::format("ModelSync - got MaxProgress:{}", *progress));
    // Progress from a fetch can only rise: with 12 stored, 10 is ignored and 15 saved. No readable
    // stored number counts as 0.
    if (*progress > ParseInt(_gameDB->LoadSyncInfo(keyMaxProgress)).value_or(0))
        _gameDB->SaveSyncInfo(keyMaxProgress, std::to_string(*progress));
    else
        SyncLog::Log("ModelSync - got a lower remote maxProgress, ignoring it");
}

// A stamp goes back to the server with every request: one that is no date would spoil them all.
void SyncStore::StoreStamp(const DataElement& answer, const char* key) {
    // A stamp that the answer leaves out keeps its old value.
    if (!answer.ContainsKey(key)) return;
    const std::string stamp = answer[key].ToString();
    if (!ParseDate(stamp))
        return SyncLog::Warning(fmt::format("{} is no date: {}", key, SyncLog::Cut(stamp)));
    SyncLog::Log(fmt::format("Got {}:{}", key, stamp));
    // Saved exactly as received, because IsBehind compares the texts and not the times.
    _gameDB->SaveSyncInfo(key, stamp);
}

// ---- changes

std::string SyncStore::TakeChanges() {
    // Noted before the request leaves, so that StorePush can tell whether progress was made while
    // it was under way.
    _sentProgress = _gameDB->LoadSyncInfo(keyMaxProgress);
    const SyncUpdates updates = _gameDB->GetOutdatedData();
    DataElement body = DataElement::Object(), states = DataElement::Object();
    // A text that Read rejects is logged and skipped, so one broken document doesn't stop the
    // others from being sent.
    for (const auto& [id, text] : updates.playerData)
        if (const auto document = Read(text)) states.Set(id, *document);
    body.Set(keyPlayerData, states);
    DataElement tables = DataElement::Object();
    for (const auto& [table, rows] : updates.listStateData) {
        DataElement list = DataElement::Array();
        for (const std::string& text : rows)
            if (const auto row = Read(text)) list.Add(*row);
        tables.Set(table, list);
    }
    // Playerdata is in the body even when empty, but the list tables only when there are some.
    if (tables.Count() > 0) body.Set(keyListStateData, tables);
    return body.ToString();
}

bool SyncStore::IsBehind(const DataElement& answer) const {
    // Any difference counts, also an older stamp at the server; a stamp missing from the answer
    // says nothing. The configuration's stamp isn't considered.
    for (const char* key : {keyLastStateUpdate, keyLastSharedStateUpdate})
        if (answer.ContainsKey(key) && answer[key].ToString() != _gameDB->LoadSyncInfo(key))
            return true;
    return false;
}

// ---- upload

std::string SyncStore::UploadText(const IConfigData& row) {
    const std::string text = WriteJson([&](Fields& fields) {
        const_cast<IConfigData&>(row).Describe(fields);  // writing changes nothing
    });
    DataElement sent = PreSend(DataElement::Parse(text), row.IsBlob());
    // Set after PreSend so that a blob has its id outside the encoded text too, where it can be
    // read without decoding.
    sent.Set("id", row.GetId());
    DataElement list = DataElement::Array();
    list.Add(sent);
    return list.ToString();
}

std::string SyncStore::AdjustTableToServerTableName(const std::string& tableName,
                                                    const IConfigData& data) {
    // A table's own server name is returned untouched, without the capital letter that the derived
    // names get.
    if (const auto* own = dynamic_cast<const IServerTable*>(&data))
        return own->GetServerTableName();
    std::string name;
    // For "item_level_config", "_l" becomes "L" and "_config" is dropped, which gives "itemLevel"
    // and finally "ItemLevel". An underscore before a digit or another capital stays.
    for (std::size_t at = 0; at < tableName.size(); ++at) {
        const std::string_view rest = std::string_view(tableName).substr(at);
        const bool isWordBegin =
            rest.size() > 1 && rest[0] == '_' && rest[1] >= 'a' && rest[1] <= 'z';
        // Has to be tested before the word begin, since "_c" would match that as well. It applies
        // anywhere in the name; 6 plus the loop's own step skips all seven characters.
        if (rest.starts_with("_config") || rest.starts_with("_Config"))
            at += 6;
        else
            name += isWordBegin ? static_cast<char>(std::toupper(tableName[++at])) : rest[0];
    }
    // Also reached by a name that consists of "_config" alone.
    if (name.empty()) throw DataError("Error - empty or null input as table name");
    return ConnectionHandler::FirstCharToUpper(name);
}

}  // namespace game
