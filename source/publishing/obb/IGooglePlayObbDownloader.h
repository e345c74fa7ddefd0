#pragma once

#include <cstdint>
#include <string>

namespace game {

// Knows the expansion files that the store delivers beside the application. What isn't there is an
// empty text.
class IGooglePlayObbDownloader {
public:
    virtual ~IGooglePlayObbDownloader() = default;
    // A copy for devices that didn't get the game from the store.
    virtual std::string TestObbFullUrl() const = 0;
    virtual void SetTestObbFullUrl(const std::string& url) = 0;
    virtual std::int64_t TestObbFileSize() const = 0;
    virtual void SetTestObbFileSize(std::int64_t size) = 0;
    // The folder; empty while the device's storage is away.
    virtual std::string GetExpansionFilePath() = 0;
    virtual std::string GetMainOBBPath() = 0;
    virtual std::string GetPatchOBBPath() = 0;
    virtual std::string GetMainOBBFileName() = 0;
    virtual std::string GetPatchOBBFileName() = 0;
    // Opens the store's downloader over the game.
    virtual void FetchOBB() = 0;
};

}  // namespace game
