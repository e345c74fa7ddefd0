/*
 * Works out where the store puts the expansion files, from the storage folder, the package name
 * and the version code, and starts the Java plug-in that fetches them. Package data and folder are
 * read once and kept, while the state of the storage and the presence of a file are checked at
 * each question. The manager creates the downloader on first use and owns it.
 */
#include "publishing/obb/GooglePlayObbDownloader.h"

#include <filesystem>
#include <memory>

#include "engine/device/Console.h"
#include "publishing/sdk/DravoUtils.h"

namespace game {
namespace {

constexpr int WithoutMovement = 0x10000;

std::unique_ptr<GooglePlayObbDownloader>& TheDownloader() {
    static std::unique_ptr<GooglePlayObbDownloader> downloader;
    return downloader;
}

// The bridge reads fields only; Java itself can write them.
JavaObject StaticField(const std::string& className, const std::string& field) {
    return JavaObject::Class("java.lang.Class")
        .Call<JavaObject>("forName", className)
        .Call<JavaObject>("getField", field);
}

}  // namespace

std::string GooglePlayObbDownloader::GetExpansionFilePath() {
    bool isMounted = false;
    Guarded("looking for the device's storage", [&] {
        const JavaObject environment = JavaObject::Class("android.os.Environment");
        // Asked each time, since storage can go away while the game runs. The folder is then
        // cleared below and put together again when the storage is back.
        isMounted =
            environment.Call<std::string>("getExternalStorageState") == Environment_MediaMounted;
        if (!isMounted || !m_ExpansionFilePath.empty()) return;
        ReadPackage();
        m_ExpansionFilePath =
            fmt::format("{0}/{1}/{2}",
                        environment.Call<JavaObject>("getExternalStorageDirectory")
                            .Call<std::string>("getPath"),
                        "Android/obb", m_ObbPackage);
    });
    if (!isMounted) m_ExpansionFilePath.clear();
    return m_ExpansionFilePath;
}

void GooglePlayObbDownloader::ReadPackage() {
    // Version 0 stands for "not read yet"; after a successful reading the Java calls are spared.
    if (m_ObbVersion != 0) return;
    const JavaObject activity = DravoUtils::CurrentActivity();
    m_ObbPackage = activity.Call<std::string>("getPackageName");
    m_ObbVersion = activity.Call<JavaObject>("getPackageManager")
                       .Call<JavaObject>("getPackageInfo", m_ObbPackage, 0)
                       .Get<int>("versionCode");
}

std::string GooglePlayObbDownloader::FileName(const char* kind) {
    Guarded("reading the package through Java", [this] { ReadPackage(); });
    if (m_ObbPackage.empty()) return {};
    // Version 12 of com.example.game has the main file main.12.com.example.game.obb. The name must
    // match exactly, or FindFile won't see the file.
    return fmt::format("{0}.{1}.{2}.obb", kind, m_ObbVersion, m_ObbPackage);
}

std::string GooglePlayObbDownloader::FindFile(const char* kind) {
    const std::string folder = GetExpansionFilePath();
    if (folder.empty()) return {};
    const std::string path = folder + "/" + FileName(kind);
    std::error_code ignored;
    // With the error code the test doesn't throw: a file that is missing or can't be examined
    // gives an empty path.
    return std::filesystem::is_regular_file(path, ignored) ? path : "";
}

void GooglePlayObbDownloader::StartActivity(const JavaObject& activity,
                                            const std::string& className) {
    const JavaObject intent =
        JavaObject::New("android.content.Intent", activity, JavaObject::Class(className));
    intent.Call("addFlags", WithoutMovement);
    // Tells the opened activity the class name of the game's own activity.
    intent.Call("putExtra", "engineplayer.Activity",
                activity.Call<JavaObject>("getClass").Call<std::string>("getName"));
    activity.Call("startActivity", intent);
}

void GooglePlayObbDownloader::FetchOBB() {
    const std::string package = PluginPackage;
    Guarded("setting the downloader up", [&] {
        const std::string service = package + ".TestDownloaderService";
        // These are static fields, so the object passed to set is null. They are written before
        // the activity starts, so that the service can find them when it runs.
        StaticField(service, "TEST_OBB_FULL_URL").Call("set", nullptr, m_testObbFullUrl);
        StaticField(service, "TEST_OBB_FILE_SIZE").Call("setLong", nullptr, m_testObbFileSize);
        Console::Log(fmt::format("Using Obb: {}, size:{}", m_testObbFullUrl, m_testObbFileSize));
    });
    try {
        // StartActivity lets Java's errors through, so they are caught here and end in the log;
        // the caller of FetchOBB sees no difference.
        StartActivity(DravoUtils::CurrentActivity(), package + ".DownloaderActivity");
    } catch (const JavaError& error) {
        Console::Error(
            fmt::format("GooglePlayObbDownloader: Exception occurred while attempting to start "
                        "DownloaderActivity - is the AndroidManifest.xml incorrect?\n{}",
                        error.what()));
    }
}

bool GooglePlayObbDownloadManager::IsDownloaderAvailable() {
    return !!JavaObject::Class("android.os.Build");
}

IGooglePlayObbDownloader* GooglePlayObbDownloadManager::GetGooglePlayObbDownloader() {
    auto& downloader = TheDownloader();
    if (!downloader && IsDownloaderAvailable())
        downloader = std::make_unique<GooglePlayObbDownloader>();
    // The manager keeps ownership, and the pointer is valid until Reset.
    return downloader.get();
}

void GooglePlayObbDownloadManager::Reset() {
    TheDownloader().reset();
}

}  // namespace game
