#pragma once

#include "core/Namespace.h"
#include "engine/java/JavaObject.h"
#include "publishing/obb/IGooglePlayObbDownloader.h"

namespace game {

// Finds the expansion files on the device, and fetches them by a plug-in of the Java side.
class GooglePlayObbDownloader : public IGooglePlayObbDownloader {
public:
    // Of the plug-in that fetches the files.
    static constexpr const char* PluginPackage = "com.sugarpaste.expansion";

    std::string TestObbFullUrl() const override { return m_testObbFullUrl; }
    void SetTestObbFullUrl(const std::string& url) override { m_testObbFullUrl = url; }
    std::int64_t TestObbFileSize() const override { return m_testObbFileSize; }
    void SetTestObbFileSize(std::int64_t size) override { m_testObbFileSize = size; }
    std::string GetExpansionFilePath() override;
    std::string GetMainOBBPath() override { return FindFile("main"); }
    std::string GetPatchOBBPath() override { return FindFile("patch"); }
    std::string GetMainOBBFileName() override { return FileName("main"); }
    std::string GetPatchOBBFileName() override { return FileName("patch"); }
    void FetchOBB() override;

    // Opens an activity of the game's own over it, without a movement. Raises what Java throws.
    static void StartActivity(const JavaObject& activity, const std::string& className);

private:
    static constexpr const char* Environment_MediaMounted = "mounted";

    void ReadPackage();
    std::string FileName(const char* kind);
    std::string FindFile(const char* kind);

    std::string m_testObbFullUrl;
    std::int64_t m_testObbFileSize = 0;
    std::string m_ExpansionFilePath;
    std::string m_ObbPackage;
    int m_ObbVersion = 0;
};

// Gives the one downloader, on Android only.
class GooglePlayObbDownloadManager {
public:
    static bool IsDownloaderAvailable();
    // Null where there is none.
    static IGooglePlayObbDownloader* GetGooglePlayObbDownloader();
    // For a new run within one program.
    static void Reset();
};

}  // namespace game
