#pragma once

#include <string>
#include <vector>

#include "core/document/DataElement.h"
#include "data/database/IGameDB.h"
#include "online/client/ServerRequest.h"
#include "online/sync/MergeRule.h"

namespace game {

// For a row of the configuration whose table has a name of its own at the server.
class IServerTable {
public:
    virtual ~IServerTable() = default;
    virtual std::string GetServerTableName() const = 0;
};

// Brings the game server's answers into the game database, and the changes made here into the form
// in which they are sent. An answer is stored as a whole or not at all, but a row that can't be
// stored is only logged and left out.
class SyncStore {
public:
    // What an answer changed, by the names that the sync signals carry.
    struct Changes {
        std::vector<std::string> configs, sharedTables, states;
    };

    explicit SyncStore(Ref<IGameDB> database) : _gameDB(std::move(database)) {}

    // None, with a message, for a text that is no JSON object.
    static std::optional<DataElement> Read(const std::string& text);
    // Ids are texts here; a server may also send numbers.
    static DataElement WithTextIds(const DataElement& value);

    // Who may send requests from here on; none when a login's answer doesn't say.
    static std::optional<PlayerAccess> ReadAccess(const DataElement& answer);
    // For a new player of the server, everything that is here is to be sent.
    bool StoreAccess(const PlayerAccess& player, bool isNew);

    // Before each question for data.
    void NoteFetch() { _knownSince = _gameDB->LoadSyncInfo("lastStateUpdate"); }
    // The answer to the question for data, from a server whose clock is so much ahead of the
    // device's, if it has told that. None when the database couldn't take it.
    std::optional<Changes> StoreData(const DataElement& answer,
                                     std::optional<Date::duration> serverAhead = {});
    std::optional<Changes> StoreConfigs(const DataElement& answer);
    // In place of everything that belongs to the player so far.
    std::optional<Changes> ReplacePlayer(const PlayerAccess& player, const DataElement& answer);
    // The answer to a push: from here on, what was sent is what both sides have.
    std::optional<Changes> StorePush(const DataElement& answer, Date::duration serverAhead);

    // Takes what changed here for a push: the body of the request.
    std::string TakeChanges();
    // Whether the player's data at the server is another one than here.
    bool IsBehind(const DataElement& answer) const;

    // A row of the configuration as it goes to the server, and the name of its table there.
    static std::string UploadText(const IConfigData& row);
    static std::string AdjustTableToServerTableName(const std::string& tableName,
                                                    const IConfigData& data);

private:
    void StoreConfigRows(const DataElement& tables, Changes& changes);
    void HandleSharedStateResponse(const DataElement& sharedItems, Changes& changes);
    void StoreStates(const DataElement& states, const MergeRule& rule, Changes& changes);
    void UpdateSyncInfo(const DataElement& responseObject);
    void StoreStamp(const DataElement& answer, const char* key);

    Ref<IGameDB> _gameDB;
    std::string _knownSince;    // the documents' stamp that the last fetch was asked with
    std::string _sentProgress;  // the highest one, as the last push told it
};

}  // namespace game
