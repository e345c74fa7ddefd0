#pragma once

#include <concepts>
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "data/database/DocumentValues.h"
#include "data/database/SyncUpdates.h"
#include "data/models/IConfigData.h"
#include "data/models/ISharedData.h"
#include "data/models/IStateData.h"

namespace game {

// How the reading of a state document went.
enum class StateReading {
    Done,
    Missing,     // there is no row for it
    Unreadable,  // its text doesn't fit the document; what does fit has been read
    Failed,      // the database can't be read at this time
};

// What belongs to a player and to nobody else, by the names that the sync signals carry.
struct PlayerRows {
    std::vector<std::string> states;
    std::vector<std::string> sharedTables;
};

// The game database as models and services see it. Every operation is complete when it returns, and
// none raises an error: failures are logged and told by the result.
class IGameDB {
public:
    virtual ~IGameDB() = default;

    // Says what an empty document of that kind stands for.
    virtual void RegisterState(const IStateData& fresh) = 0;
    // The player's documents. Updating marks the row to be sent to the server, syncing marks it as
    // the server's; both give false when there is no such row.
    virtual StateReading LoadState(IStateData& document) = 0;
    virtual bool UpdateState(const std::string& stateId, const std::string& data) = 0;
    virtual bool SyncState(const std::string& stateId, const std::string& data) = 0;
    // Updates a document of which something was only put right: it counts as changed when it was.
    virtual bool CorrectState(const std::string& stateId, const std::string& data) = 0;
    // Updates a document whose stored text is missing or could not be read: makes the row if need
    // be, and keeps the old text in a row of its own.
    virtual bool ReplaceState(const std::string& stateId, const std::string& data) = 0;

    // Configuration tables. A row that is no JSON object makes its whole table read as empty.
    template <std::derived_from<IConfigData> T>
    std::vector<T> LoadConfig();
    // False for a table that the database lacks.
    virtual bool SaveConfig(const std::string& configTable, const std::string& configId,
                            const std::string& configData) = 0;
    virtual std::vector<std::string> GetAllConfigTableNames() = 0;

    // Shared-state tables. From its registration on, a table takes part in the sync operations;
    // true when it wasn't known before.
    virtual bool RegisterAndInitSharedState(const std::string& tableName) = 0;
    // Rows that can't be read are logged and left out.
    template <std::derived_from<ISharedData> T>
    std::vector<T> LoadSharedState();
    virtual bool UpdateSharedState(const ISharedData& shared) = 0;
    virtual bool SyncSharedState(const ISharedData& shared) = 0;
    // A row from the server; it keeps its sync status.
    virtual bool SaveSharedState(const std::string& shared, const std::string& sharedId,
                                 const std::string& sharedData) = 0;
    virtual bool DeleteSharedState(const ISharedData& shared) = 0;
    template <std::derived_from<ISharedData> T>
    bool ClearSharedStateData() {
        return ClearSharedStateData(T().GetTableName());
    }

    // Takes everything outdated for a push: the rows are in progress from here on.
    virtual SyncUpdates GetOutdatedData() = 0;
    // The same for documents only, added to the map; gives how many rows were taken.
    virtual int GetOutdatedData(std::map<std::string, std::string>& outdated) = 0;
    // In all documents and shared rows; gives how many rows the last table had.
    virtual int SetSyncStatus(SyncStatus oldStatus, SyncStatus newStatus) = 0;
    virtual bool SetStateDataAsOutdated() = 0;

    // Whether there is anything to send.
    virtual bool HasOutdatedData() = 0;
    // The last push has arrived: what it took is what both sides have.
    virtual bool ConfirmSent() = 0;
    // The server has answered, whose clock is so much ahead of the device's. A device's clock that
    // stands before that later on is behind: changes made then have no time that others can trust.
    virtual bool NoteContact(Date::duration serverAhead) = 0;
    // Joins the server's text with what is here.
    using Rule = std::function<std::string(const DocumentTexts& known, const std::string& server)>;
    // A document (table "state") or a shared row as the server has it now. Where the rule keeps
    // what is here, that goes out with the next push. Whether anything is different now.
    virtual bool MergeFromServer(const std::string& table, const std::string& id,
                                 const std::string& data, const Rule& rule) = 0;
    // For a player of whom the server has nothing yet: all that is here counts as changed.
    virtual bool OfferEverything() = 0;
    // Puts all that belongs to the player back to what came with the game, and names it.
    virtual PlayerRows StartOver() = 0;
    // Runs operations in one transaction: all of them are stored, or none. One that fails is logged
    // and costs only itself. False when nothing was stored.
    virtual bool Together(const std::function<void()>& operations) = 0;

    // The server's time before anything is known of a player.
    static constexpr const char* FirstStamp = "2015-01-01T12:00:00Z";
    // The bookkeeping of the sync, by key. A missing key reads as empty and can't be saved.
    virtual std::string LoadSyncInfo(const std::string& key) = 0;
    virtual bool SaveSyncInfo(const std::string& key, const std::string& value) = 0;

protected:
    // The JSON texts of a table's rows, in table order.
    virtual std::vector<std::string> LoadConfigTexts(const std::string& table) = 0;
    virtual std::vector<std::string> LoadSharedTexts(const std::string& table) = 0;
    virtual bool ClearSharedStateData(const std::string& table) = 0;
    // Read a row's text; a failure is logged.
    static bool ReadConfig(const std::string& text, IConfigData& row);
    static bool ReadShared(const std::string& text, ISharedData& row);
};

template <std::derived_from<IConfigData> T>
std::vector<T> IGameDB::LoadConfig() {
    std::vector<T> rows;
    for (const std::string& text : LoadConfigTexts(T().GetTableName()))
        if (!ReadConfig(text, rows.emplace_back())) return {};
    return rows;
}

template <std::derived_from<ISharedData> T>
std::vector<T> IGameDB::LoadSharedState() {
    std::vector<T> rows;
    for (const std::string& text : LoadSharedTexts(T().GetTableName()))
        if (!ReadShared(text, rows.emplace_back())) rows.pop_back();
    return rows;
}

}  // namespace game
