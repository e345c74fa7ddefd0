#pragma once

#include <exception>
#include <functional>
#include <memory>
#include <mutex>
#include <string>
#include <vector>

#include "data/database/IGameDB.h"
#include "data/database/StateRawData.h"
#include "engine/device/Console.h"

namespace SQLite {
class Database;
class Statement;
}  // namespace SQLite

namespace game {

class DataElement;

// The game database on the device: one SQLite file, which every operation opens and closes for
// itself. It is seeded from the copy that comes with the game, and made anew from it when that copy
// is newer, keeping the player's documents. GameDB.cpp opens it; GameDBStatements, GameDBDocuments,
// GameDBSync and GameDBTools have the rest.
class GameDB : public Object, public IGameDB {
public:
    GameDB();
    ~GameDB() override;

    // Opens the player's database, whatever state it is in. Of the settings, the configuration
    // section "database", it reads "forceReset" and "debugQueries".
    void InitDB(const DataElement& settings);
    // For development tools: works on the shipped copy in place.
    void InitLocalDB();
    void IncrementLocalDBVersion();
    void Terminate();

    void RegisterState(const IStateData& fresh) override;
    StateReading LoadState(IStateData& document) override;
    bool UpdateState(const std::string& stateId, const std::string& data) override;
    bool SyncState(const std::string& stateId, const std::string& data) override;
    bool CorrectState(const std::string& stateId, const std::string& data) override;
    bool ReplaceState(const std::string& stateId, const std::string& data) override;

    bool SaveConfig(const std::string& configTable, const std::string& configId,
                    const std::string& configData) override;
    std::vector<std::string> GetAllConfigTableNames() override;

    bool RegisterAndInitSharedState(const std::string& tableName) override;
    bool UpdateSharedState(const ISharedData& shared) override;
    bool SyncSharedState(const ISharedData& shared) override;
    bool SaveSharedState(const std::string& shared, const std::string& sharedId,
                         const std::string& sharedData) override;
    bool DeleteSharedState(const ISharedData& shared) override;
    using IGameDB::ClearSharedStateData;

    SyncUpdates GetOutdatedData() override;
    int GetOutdatedData(std::map<std::string, std::string>& outdated) override;
    int SetSyncStatus(SyncStatus oldStatus, SyncStatus newStatus) override;
    bool SetStateDataAsOutdated() override;

    bool HasOutdatedData() override;
    bool ConfirmSent() override;
    bool NoteContact(Date::duration serverAhead) override;
    bool MergeFromServer(const std::string& table, const std::string& id, const std::string& data,
                         const Rule& rule) override;
    bool OfferEverything() override;
    PlayerRows StartOver() override;
    bool Together(const std::function<void()>& operations) override;

    std::string LoadSyncInfo(const std::string& key) override;
    bool SaveSyncInfo(const std::string& key, const std::string& value) override;

    // For development tools.
    std::vector<StateRawData> LoadStateRawData();
    bool SaveStateRawData(const std::string& stateTable, const StateRawData& stateRawData);
    bool DeleteConfig(const std::string& configTable, const std::string& configId);
    bool DeleteAllConfigs(const std::string& configTable);
    bool DeleteStateRawData(const std::string& stateTable, const std::string& stateId) {
        return DeleteConfig(stateTable, stateId);
    }
    bool DeleteAllStateRawDatas(const std::string& stateTable) {
        return DeleteAllConfigs(stateTable);
    }
    std::vector<std::string> GetAllStateTableNames();
    // Writes all that is known of an error to the console.
    static void PrintException(const std::exception& error);

protected:
    std::vector<std::string> LoadConfigTexts(const std::string& table) override;
    std::vector<std::string> LoadSharedTexts(const std::string& table) override;
    bool ClearSharedStateData(const std::string& table) override;

private:
    struct Query;

    static constexpr const char* _dbName = "game.db";
    static constexpr const char* _configKeyForceReset = "forceReset";
    static constexpr const char* _configKeyDebugQueries = "debugQueries";
    static constexpr const char* _sqliteSystemTable = "sqlite_master";

    std::string FindShippedCopy() const;
    void SetupDbConnectionAndStatus();

    // Runs one operation: under the lock, on a connection of its own. False when it failed, which
    // is logged as a line of that kind.
    bool Run(LineKind failure, const std::function<void()>& operation);
    void ConnectDB();
    // From now on saves go into a log beside the file first.
    void UseLog();
    void DisconnectDB();
    // The rest works on the operation's connection.
    int Execute(const Query& query);
    int ExecuteQueryWithLockCheck(const Query& query);
    void Read(const Query& query, const std::function<void(SQLite::Statement& row)>& onRow);
    bool TableExists(const std::string& tableName);
    int UpdateOrInsert(const Query& update, const Query& insert);
    // A document or shared row, whole, whether there is one yet or not.
    int SaveRow(const std::string& table, const std::string& id, const std::string& data,
                SyncStatus status);
    // What the server never sees.
    void WriteNote(const std::string& note, const std::string& text);
    bool DeleteRows(const std::string& tableName, const Query& query,
                    const std::string& noneDeleted);
    bool WriteShared(const ISharedData& shared, SyncStatus status);
    enum class Change { New, Correction };
    bool WriteState(const std::string& stateId, const std::string& data, Change change);
    std::optional<std::string> NoteChanges(const std::string& stateId, const std::string& data,
                                           Change change);
    // None before the first one.
    std::optional<Date> LastContact();
    bool IsClockBehind() { return Clock::Now() < LastContact(); }
    void NoteSent(const std::string& table);
    void NotePush(const std::string& sent);
    void NoteLate(const std::string& sent = "sent:%");
    std::optional<std::string> ReadNote(const std::string& note);
    std::vector<std::string> ReadSent(const std::string& table, const std::string& id);
    bool HasSyncedRows();
    int TakeOutdatedStates(std::map<std::string, std::string>& outdated);
    std::vector<std::string> GetAllTableNamesWithPostfix(const std::string& postfix);
    std::vector<std::string> LoadTexts(const std::string& table, const std::string& what);
    void LogQuery(const std::string& line, const Query& query) const;

    std::recursive_mutex _dbAccessLock;
    std::unique_ptr<SQLite::Database> _dbcon;  // of the operation in progress
    std::vector<std::string> _listStateTables;
    std::string dbPath;
    std::string dbStreamingAsset;
    bool m_isTogether = false;  // operations share one connection and transaction
    bool m_isMissing = false;   // the disk had no room for the file yet
    bool _debugQueries = false;
};

}  // namespace game
