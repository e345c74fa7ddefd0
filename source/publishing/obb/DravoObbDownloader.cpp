/*
 * Decides from the SDK's configuration whether the game has an expansion file, and if so looks for
 * it, fetches it or asks for leave to read it. Download hands a promise to Run, which goes on to
 * Fetch when the file is missing and to the permission request when it is there. These are
 * routines on the event system's object that poll at intervals, so the game isn't blocked. The
 * configuration's answers and the running promise live in one shared state, which Reset clears.
 */
#include "publishing/obb/DravoObbDownloader.h"

#include <algorithm>
#include <fstream>

#include "core/document/DataElement.h"
#include "core/document/NumberText.h"
#include "core/utilities/StringExtensions.h"
#include "core/utilities/TextOf.h"
#include "engine/device/Console.h"
#include "engine/device/Http.h"
#include "engine/routine/Clock.h"
#include "publishing/obb/GooglePlayObbDownloader.h"
#include "publishing/permissions/AndroidPermissionsWrapper.h"
#include "publishing/sdk/DravoEventSystem.h"
#include "publishing/sdk/DravoUtils.h"

namespace game {
namespace {

constexpr const char* ReadPermission = "android.permission.READ_EXTERNAL_STORAGE";
constexpr double CheckEvery = 2;  // seconds
// With two seconds between checks, 600 checks wait about 20 minutes for the download, and 30
// checks about one minute for each step of the permission.
constexpr int MostDownloadChecks = 600, MostPermissionChecks = 30;
constexpr double LongestSizeRequest = 6;

// The optional answer tells "not read yet" from a plain no, and an empty address likewise means
// that it has to be read.
struct State {
    std::optional<bool> m_ShouldSplitBinaries;
    std::string m_RemoteAssetsUrl;
    std::optional<Promise<bool>> running;
};

State& The() {
    static State state;
    return state;
}

// Puts no separator after the prefix, so callers begin their text with a dot or a colon.
void Log(const std::string& text) {
    Console::Log("Morvane.Plugins.Dravo.DravoObbDownloader" + text);
}

// What the SDK's configuration says about files that come later; none while it can't be read.
std::optional<DataElement> ReadRemoteAssets() {
    const auto text = DravoObbDownloader::ReadDravoGoogleconfig();
    if (!text) return std::nullopt;
    // Stays null when parsing throws, so broken text ends in the same branch as valid text that is
    // no object.
    DataElement configuration = DataElement::Null();
    try {
        configuration = DataElement::Parse(*text);
    } catch (const DataError&) {  // like any other text that is no object
    }
    if (configuration.GetDataType() != DataType::Object) {
        Console::Error("Didn't manage to read dravo_google.json !!");
        return std::nullopt;
    }
    if (!configuration.ContainsKey("remoteAssets"))
        Console::Error("dravo_google.json does not contain remoteAssets key!!");
    return configuration["remoteAssets"];
}

// Who installed the game: the store, or somebody with a copy.
std::string ReadInstaller() {
    // Stays empty if the Java calls fail, which Fetch then takes as an install from outside the
    // store.
    std::string installer;
    Guarded("asking who installed the game", [&] {
        const JavaObject activity = DravoUtils::CurrentActivity();
        installer = activity.Call<JavaObject>("getPackageManager")
                        .Call<std::string>("getInstallerPackageName",
                                           activity.Call<std::string>("getPackageName"));
    });
    return installer;
}

bool IsReadingAllowed() {
    const auto permissions = AndroidPermissionsWrapper::Instance();
    // Without an instance of the wrapper the answer is no, so the waiting loops just check again.
    return permissions && permissions->CheckSelfPermission(ReadPermission);
}

}  // namespace

void DravoObbDownloader::Reset() {
    // Drops the remembered answers and the running promise together, so the next Download reads
    // the configuration afresh.
    The() = State();
    GooglePlayObbDownloadManager::Reset();
}

// ---- The configuration

std::optional<std::string> DravoObbDownloader::ReadDravoGoogleconfig() {
    return DravoUtils::ReadStreamingAssetsFile(dravoConfigFile);
}

bool DravoObbDownloader::ShouldSplitBinaries() {
    std::optional<bool>& answer = The().m_ShouldSplitBinaries;
    if (answer) return *answer;
    const auto assets = ReadRemoteAssets();
    // This no isn't remembered: a configuration that couldn't be read now is tried again at the
    // next call.
    if (!assets) return false;
    if (!assets->IsNull() && !assets->ContainsKey("mode"))
        Console::Error("dravo_google.json does not contain remoteAssets:mode key!!");
    // Case doesn't matter, so a mode of OBB gives true; another mode gives false, and either
    // answer is kept until Reset.
    answer = StringExtensions::ToLower((*assets)["mode"].ToString()) == "obb";
    return *answer;
}

std::string DravoObbDownloader::RemoteAssetUrlFromDravoConfig() {
    std::string& url = The().m_RemoteAssetsUrl;
    // Only a found address ends the reading; after a failure the next call tries again.
    if (!url.empty()) return url;
    const auto assets = ReadRemoteAssets();
    if (!assets || assets->IsNull()) return {};
    const DataElement value = (*assets)["url"];
    if (value.GetDataType() == DataType::String)
        url = value.ToString();
    else
        Console::Error("dravo_google.json does not contain remoteAssets:url key!!");
    return url;
}

// ---- The file

std::string DravoObbDownloader::GetMainObbFileName() {
    const auto downloader = GooglePlayObbDownloadManager::GetGooglePlayObbDownloader();
    return downloader ? downloader->GetMainOBBFileName() : "";
}

std::string DravoObbDownloader::GetMainOBBPath() {
    const auto downloader = GooglePlayObbDownloadManager::GetGooglePlayObbDownloader();
    return downloader ? downloader->GetMainOBBPath() : "";
}

Promise<bool> DravoObbDownloader::Download() {
    // Callers who come during a run share its promise. Once that is settled, a new call starts a
    // new run.
    if (The().running && !The().running->IsSettled()) return *The().running;
    const Promise<bool> result;
    const auto hub = DravoEventSystem::Instance();
    // Without a hub there is nothing to run the routine, so this too counts as nothing to
    // download.
    if (!ShouldSplitBinaries() || !hub) {
        Log(".Download no configuration to download OBB !");
        result.Resolve(false);
        return result;
    }
    // Stored before the routine starts, so that a call made while it runs finds this promise.
    The().running = result;
    hub->StartRoutine(Run(result));
    return result;
}

// Each way out must settle the promise, here or in Fetch: one left open would be handed to all
// later callers of Download, and no new run could start.
Routine DravoObbDownloader::Run(Promise<bool> result) {
    Log(".Download Start");
    const auto downloader = GooglePlayObbDownloadManager::GetGooglePlayObbDownloader();
    if (!downloader) {
        Log(": Use GooglePlayDownloader only on Android device!");
        result.Resolve(false);
        co_return;
    }
    const std::string folder = downloader->GetExpansionFilePath();
    if (folder.empty()) {
        Log(": External storage is not available!");
        result.Resolve(false);
        co_return;
    }
    const std::string file = downloader->GetMainOBBPath();
    // The path begins with the folder, so cutting the folder's length leaves a slash and the
    // file's name for the log.
    Log(": Main = ..." + (file.empty() ? " NOT AVAILABLE" : file.substr(folder.size())));
    if (file.empty()) {
        Routine fetching = Fetch(result);
        co_yield fetching;
        co_return;
    }
    Routine permission = RequestReadExternalStorageIfNeeded();
    co_yield permission;
    // False even if the permission was given, since the promise tells whether a file was fetched,
    // and here it was already on the device.
    result.Resolve(false);
}

Routine DravoObbDownloader::Fetch(Promise<bool> result) {
    // Needs a downloader to exist; Run has checked that before it comes here.
    IGooglePlayObbDownloader& downloader =
        *GooglePlayObbDownloadManager::GetGooglePlayObbDownloader();
    const std::string url = RemoteAssetUrlFromDravoConfig(), name = GetMainObbFileName();
    Log(":" + (url.empty() ? " remoteUrl in null" : url));
    Log(":" + (name.empty() ? " ObbFileName in null" : name));
    const std::string installer = ReadInstaller();
    Console::Log("IPIPIP engine android installer:" + installer);
    const bool isFromStore =
        installer == "com.android.vending" || installer == "com.google.android.feedback";
    // The test copy is set up only for installs from outside the store, and only when both parts
    // of its address are known. Otherwise the downloader keeps the values it has.
    if (!isFromStore && !url.empty() && !name.empty()) {
        downloader.SetTestObbFullUrl(url + "/" + name);
        Routine reading = ReadRemoteTestObbFileSize(
            downloader.TestObbFullUrl(),
            [&downloader](std::int64_t size) { downloader.SetTestObbFileSize(size); });
        // The size is set by the callback at the end of that routine, so it is in place before
        // FetchOBB hands it to the Java side.
        co_yield reading;
        Log(fmt::format(": OBB file size:{}", downloader.TestObbFileSize()));
    }
    // This doesn't wait for the download, and no result comes back from it; the loop below learns
    // of success by finding the file.
    downloader.FetchOBB();
    for (int check = 0; check < MostDownloadChecks; ++check) {
        // Tested before the first wait, so a file that is already there settles the promise
        // without delay.
        if (!downloader.GetMainOBBPath().empty()) {
            result.Resolve(true);
            co_return;
        }
        Console::Log("DravoObbDownloader: Waiting for obb expansion file !");
        co_yield RealSeconds(CheckEvery);
    }
    Console::Error("DravoObbDownloader: the expansion file didn't come. The game goes on.");
    result.Resolve(false);
}

Routine DravoObbDownloader::ReadRemoteTestObbFileSize(std::string url,
                                                      Handler<std::int64_t> callback) {
    HttpRequest request;
    // The size is expected in a small text file beside the copy: for main.obb it is
    // main.obb.size.txt.
    request.url = url + ".size.txt";
    request.timeout = LongestSizeRequest;
    Console::Log("trying to read url: " + request.url);
    const double begin = Clock::RealTime();
    const std::shared_ptr<HttpCall> call = Http::Send(std::move(request));
    co_yield call;
    // The callback is called after a failure as well, and then gets this -1, so the caller needs
    // no second way to hear of errors.
    std::int64_t size = -1;
    if (call->IsOk()) {
        size = ParseNumber<std::int64_t>(call->Body()).value_or(-1);
        // A body that can't be parsed has become -1 by now. The log takes its first 80 characters
        // at most, since the answer may be a whole page.
        if (size < 0)
            Console::Error("DravoObbDownloader: the obb size is no number: " +
                           call->Body().substr(0, 80));
    } else {
        // Lateness is judged by the time spent, measured against the same limit that the request
        // was given.
        const bool isLate = Clock::RealTime() - begin >= LongestSizeRequest;
        Console::Error(fmt::format(
            "DravoObbDownloader: {}Didnt manage to read obb size :{}", isLate ? "tomeout, " : "",
            call->Error().empty() ? std::to_string(call->Status()) : call->Error()));
    }
    callback(size);
}

// ---- Reading it

bool DravoObbDownloader::CanReadOBBFile() {
    const std::string path = GetMainOBBPath();
    if (path.empty()) {
        Console::Log("DravoObbDownloader: didn't find OBB file !");
        return false;
    }
    std::ifstream file(path, std::ios::binary);
    // Opening alone isn't taken as proof, so one byte is read too. An empty file therefore counts
    // as unreadable.
    const bool isOpen = file.is_open(), canRead = isOpen && file.get() != EOF;
    if (!isOpen)
        Console::Log("DravoObbDownloader: failed to open OBB as stream, got exception !");
    else if (!canRead)
        Console::Log("DravoObbDownloader: opened OBB as stream, but cannot read it !");
    Console::Log("DravoObbDownloader: Is OBB file can be read:" + TextOf(canRead));
    return canRead;
}

Routine DravoObbDownloader::RequestReadExternalStorageIfNeeded() {
    // A readable file needs no permission. If the permission is already there, asking again
    // couldn't help, even when the file can't be read.
    if (CanReadOBBFile() || IsReadingAllowed()) co_return;
    Routine request = RequestReadExternalStoragePermission();
    co_yield request;
}

Routine DravoObbDownloader::RequestReadExternalStoragePermission() {
    Console::Log(
        "DravoObbDownloader: Need READ_EXTERNAL_STORAGE persmission for reading OBB, requesting  "
        "!");
    // Returns without the player's answer, so the loop below asks for the state of the permission
    // until it is given or the checks run out.
    RequestReadExternalStoragePermissionInNewActivity(GooglePlayObbDownloader::PluginPackage);
    for (int check = 0; check < MostPermissionChecks && !IsReadingAllowed(); ++check) {
        Console::Log(
            "DravoObbDownloader: Waiting for android.permission.READ_EXTERNAL_STORAGE permission "
            "!");
        co_yield RealSeconds(CheckEvery);
    }
    if (!IsReadingAllowed()) co_return;  // the player doesn't want to
    if (CanReadOBBFile()) {
        Console::Log("DravoObbDownloader: Obb File can be read !");
        co_return;
    }
    Console::Log("DravoObbDownloader: Obb File CANNOT be read !");
    // The permission may be given before the file opens, so this waits up to another minute.
    // Together with the first loop that makes about two minutes at most.
    for (int check = 0; check < MostPermissionChecks && !CanReadOBBFile(); ++check) {
        Console::Log("DravoObbDownloader: Waiting for permission to read OBB file !");
        co_yield RealSeconds(CheckEvery);
    }
}

void DravoObbDownloader::RequestReadExternalStoragePermissionInNewActivity(
    const std::string& package) {
    const JavaObject activity = DravoUtils::CurrentActivity();
    // The caller isn't told of this or of a failed start; its loop simply runs out of checks.
    if (!activity) return Console::Log("DravoObbDownloader: activity is null !");
    try {
        GooglePlayObbDownloader::StartActivity(activity, package + ".UtilityActivity");
    } catch (const JavaError& error) {
        Console::Error(
            fmt::format("DravoObbDownloader: Exception occurred while attempting to start "
                        "DownloaderActivity - is the AndroidManifest.xml incorrect?\n{}",
                        error.what()));
    }
}

bool DravoObbDownloader::WasPermissionGranted(const std::string& permission,
                                              const std::vector<std::string>& permissions,
                                              const std::vector<bool>& isGranted) {
    const auto found = std::ranges::find(permissions, permission);
    const auto place = static_cast<std::size_t>(found - permissions.begin());
    // The two lists are matched by position: with permissions A and B and flags false and true, B
    // is at place 1 and gives true. If the flags are fewer, the missing one counts as refused
    // instead of being read past the end.
    return found != permissions.end() && place < isGranted.size() && isGranted[place];
}

}  // namespace game
