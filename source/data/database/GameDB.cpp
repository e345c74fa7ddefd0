/*
 * Brings the player's database file into a usable state at the start and lets go of it at the end.
 * InitDB finds the shipped copy, compares its version with that of the file in place, and then
 * keeps, rebuilds, copies or makes an empty file. Only after that does it turn on the log and read
 * the table names, since both need a file to connect to. The two paths and m_isMissing, set here,
 * are what ConnectDB works from later.
 */
#include "data/database/GameDB.h"

#include <fmt/format.h>

#include <filesystem>

#include "core/document/DataElement.h"
#include "data/database/AssetUtils.h"
#include "data/database/DatabaseFiles.h"
#include "data/database/GameDBQuery.h"
#include "engine/device/Application.h"

namespace game {
namespace {

// With the error code, a path that can't be looked at doesn't throw: it counts as no database,
// like a missing file.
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

// A missing key counts as off, and so does a value that ToBool() refuses with a DataError: a
// broken setting doesn't stop the start.
bool IsSet(const DataElement& settings, const std::string& key) {
    try {
        return settings.ContainsKey(key) && settings[key].ToBool();
    } catch (const DataError& error) {
        Console::Error(fmt::format("GameDB - init failed: \"{}\": {}", key, error.what()));
        return false;
    }
}

}  // namespace

GameDB::GameDB() = default;
GameDB::~GameDB() {
    if (!dbPath.empty()) DatabaseFiles::Fold(dbPath);
}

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
        // A file that is no database is rebuilt, and so is an older one: local 3 with shipped 5,
        // but not 5 with 5 or 6 with 5. If there is no shipped copy, hasShipped stops the rebuild
        // below.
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
    // The disk is asked again, since the steps above may have changed what is there. On a first
    // start without a forced reset nothing has made the file yet.
    if (!std::filesystem::exists(dbPath, error)) {
        if (hasShipped && DatabaseFiles::Copy(dbStreamingAsset, dbPath)) {
            Console::Log("GameDB No local DB copy over the source db");
        } else {
            // The game still starts: models work on defaults and keep what the player does.
            Console::Error("GameDB.DownloadDefaultDB() - not supported.");
            // While this is true, ConnectDB tries the copy again for each connection, and
            // LoadState answers Missing instead of Failed when it can't read.
            m_isMissing = !DatabaseFiles::MakeEmpty(dbPath);
        }
    }
    Run(LineKind::Exception, [&] { UseLog(); });
    SetupDbConnectionAndStatus();
}

void GameDB::SetupDbConnectionAndStatus() {
    Console::Log("URI=file:" + dbPath + ";Timeout=1000;DefaultTimeout=1000");
    // RegisterAndInitSharedState later adds tables to this list, and answers false for those
    // already on it.
    _listStateTables = GetAllStateTableNames();
    // A push that the end of the last run cut off is sent again.
    SetSyncStatus(SyncStatus::InProgress, SyncStatus::Outdated);
}

void GameDB::Terminate() {
    Console::Log("GameDB.Terminate()");
    // Waits for an operation on another thread, whose connection would otherwise be closed under
    // it.
    const std::lock_guard lock(_dbAccessLock);
    DisconnectDB();
}

}  // namespace game
