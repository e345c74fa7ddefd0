#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "core/Namespace.h"
#include "engine/ioc/Promise.h"
#include "engine/object/Handler.h"
#include "engine/routine/Routine.h"

namespace game {

// Sees to it that the expansion file is there and can be read, when the SDK's configuration says
// that the game comes in two parts. The game runs on meanwhile; whatever the store or the player
// refuses, it waits for a limited time only.
class DravoObbDownloader {
public:
    // True when the file had to be fetched and has come; false when there was nothing to fetch, or
    // it didn't come.
    static Promise<bool> Download();
    static bool ShouldSplitBinaries();
    // These are empty when there is none.
    static std::string RemoteAssetUrlFromDravoConfig();
    static std::string GetMainObbFileName();
    static std::string GetMainOBBPath();
    // Of the copy for tests, from the file that lies beside it; -1 when that can't be read.
    static Routine ReadRemoteTestObbFileSize(std::string url, Handler<std::int64_t> callback);
    static bool CanReadOBBFile();
    static Routine RequestReadExternalStorageIfNeeded();
    static Routine RequestReadExternalStoragePermission();
    static void RequestReadExternalStoragePermissionInNewActivity(const std::string& package);
    static std::optional<std::string> ReadDravoGoogleconfig();
    // The flag at the place of that permission; false for one that isn't among them.
    static bool WasPermissionGranted(const std::string& permission,
                                     const std::vector<std::string>& permissions,
                                     const std::vector<bool>& isGranted);
    // For a new run within one program.
    static void Reset();

private:
    static constexpr const char* dravoConfigFile = "dravo_google.json";

    static Routine Run(Promise<bool> result);
    static Routine Fetch(Promise<bool> result);
};

}  // namespace game
