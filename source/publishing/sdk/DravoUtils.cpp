/*
 * Gives the SDK's services what they need from the application: its activity and package data,
 * values in Java's forms, and shipped files. The reads through Java start from the current
 * activity and run in Guarded, so a failed step leaves the result empty. Shipped files go through
 * ReadShipped, which picks between the file system and a blocking fetch; the configuration,
 * copying and unpacking build on it. The player class, the identifier and the version stay in one
 * shared state after the first success, until Reset clears them.
 */
#include "publishing/sdk/DravoUtils.h"

#include <chrono>
#include <system_error>
#include <thread>

#include "core/utilities/StringExtensions.h"
#include "engine/device/Application.h"
#include "engine/device/Http.h"
#include "engine/java/Java.h"
#include "engine/resource/Files.h"
#include "engine/routine/Clock.h"

namespace game {
namespace {

namespace fs = std::filesystem;

constexpr const char* FileUtilsClass = "com.morvane.dravosdk.core.utils.DravoSDKFileUtils";
// Limits both the request itself and the loop that waits for it, so a caller is held up for about
// this long at worst.
constexpr double LongestFetch = 8;  // seconds

// An empty text or object means that it has not been read yet; there is no separate flag.
struct State {
    std::string _bundleVersion;
    JavaObject _enginePlayerJavaClass;
    std::string _bundleIdentifier;
};

// Made on first use, so it doesn't depend on the order in which static objects are set up.
State& The() {
    static State state;
    return state;
}

// A field of the package that the application is, such as its name.
std::string ReadPackage(const std::string& field) {
    std::string value;
    Guarded("reading the package through Java", [&] {
        const JavaObject activity = DravoUtils::CurrentActivity();
        if (!activity) return;
        const auto context = activity.Call<JavaObject>("getApplicationContext");
        const auto name = context.Call<std::string>("getPackageName");
        const auto packages = context.Call<JavaObject>("getPackageManager");
        // The 0 asks for no extra flags. The field is read as text, so it has to be a string field
        // of PackageInfo, as versionName is.
        value = packages.Call<JavaObject>("getPackageInfo", name, 0).Get<std::string>(field);
    });
    return value;
}

// The reference kept is a field of the shared state. A failed read leaves it empty, so the next
// call tries again and logs again; after a success Java is no longer asked.
const std::string& ReadPackageOnce(std::string& kept, const std::string& field,
                                   std::string_view name) {
    if (!kept.empty()) return kept;
    kept = ReadPackage(field);
    Console::Log(
        fmt::format("Engine native bundle {}{}", name, kept.empty() ? " NULL" : ": " + kept));
    return kept;
}

// Inside of a package the files are reached by address; the caller waits for them.
std::optional<std::string> Fetch(const std::string& address) {
    using Clock = std::chrono::steady_clock;
    Console::Log("trying to read file: " + address);
    HttpRequest request;
    request.url = address;
    request.timeout = LongestFetch;
    const auto call = Http::Send(std::move(request));
    // A steady clock keeps the limit right even if the device's time is changed meanwhile.
    const auto end = Clock::now() + std::chrono::duration<double>(LongestFetch);
    while (!call->IsDone() && Clock::now() < end) {
        // The calling thread is busy in this loop, so the loop itself has to drive the request;
        // the short sleep keeps it from taking a whole core.
        Http::Poll();
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    if (!call->IsOk()) return std::nullopt;
    return call->Body();
}

std::optional<std::string> ReadShipped(const std::string& relativePath) {
    const fs::path path = Application::Facts().shippedFolder / relativePath;
    const std::string text = path.string();
    if (text.find("jar:file") != std::string::npos || text.find("://") != std::string::npos)
        return Fetch(text);
    // With an error code the check doesn't throw: a path that can't be examined counts as a
    // missing file.
    std::error_code ignored;
    if (!fs::is_regular_file(path, ignored)) return std::nullopt;
    return Files::Read(path);
}

}  // namespace

// The player class is kept, but the activity is read anew on each call, because Android can
// replace it while the program runs.
JavaObject DravoUtils::CurrentActivity() {
    JavaObject& player = The()._enginePlayerJavaClass;
    if (!player) player = JavaObject::Class(Java::PlayerClass);
    JavaObject activity;
    if (player)
        Guarded("looking for the activity",
                [&] { activity = player.Get<JavaObject>("currentActivity"); });
    return activity;
}

std::string DravoUtils::BundleIdentifier() {
    return ReadPackageOnce(The()._bundleIdentifier, "packageName", "identifier");
}

std::string DravoUtils::bundleVersion() {
    return ReadPackageOnce(The()._bundleVersion, "versionName", "version");
}

void DravoUtils::NativeLog(std::string_view line) {
    std::string seconds = fmt::format("{:.1f}", Clock::RealTime());
    // Starts at the decimal point and steps left by three digits. "1234567.8" has its point at 7,
    // so commas go in at 4 and then at 1, giving "1,234,567.8". The test i > 3 prevents a leading
    // comma and keeps the unsigned index from wrapping.
    for (std::size_t i = seconds.size() - 2; i > 3; i -= 3) seconds.insert(i - 3, ",");
    Console::Log(fmt::format("{}:{}", seconds, line));
}

// Compares whole names, unlike IsAlike: "Npa" passes over PA and matches NPA, while a mere part of
// a name or an empty text gives UNKNOWN.
ConsentType DravoUtils::StringToConsentType(std::string_view text) {
    for (const ConsentType type :
         {ConsentType::PA, ConsentType::NPA, ConsentType::UA, ConsentType::NE})
        if (StringExtensions::ToLower(text) == StringExtensions::ToLower(EnumName(type)))
            return type;
    return ConsentType::UNKNOWN;
}

JavaObject DravoUtils::CreateJavaHashMapFromDictionary(const DravoTexts& texts) {
    const JavaObject map = JavaObject::New("java.util.HashMap");
    if (map)
        Guarded("filling a Java map", [&] {
            // With a repeated key the later value replaces the earlier one. If a put throws, the
            // map is returned with the entries made before it.
            for (const auto& [key, value] : texts)
                map.Call("put", JavaObject::New("java.lang.String", key),
                         JavaObject::New("java.lang.String", value));
        });
    return map;
}

JavaObject DravoUtils::CreateJavaJSONObjectFromDictionary(const AnalyticsParams& values) {
    return JavaObject::New("org.json.JSONObject", BuildJsonStringFromDict(values));
}

std::string DravoUtils::BuildJsonStringFromDict(const DravoTexts& texts) {
    std::string json = "{";
    for (const auto& [key, value] : texts) {
        // A length above 1 means that an entry already follows the brace, so no comma precedes the
        // first one and no texts give "{}".
        if (json.size() > 1) json += ",";
        json += fmt::format(R"("{}" : "{}")", key, value);
    }
    return json + "}";
}

std::string DravoUtils::BuildJsonStringFromDict(const AnalyticsParams& values) {
    DataElement object = DataElement::Object();
    for (const auto& [key, value] : values) object.Set(key, value);
    return object.ToString();
}

std::string DravoUtils::ReadDravoConfigFromFile() {
    const bool isApple = Application::Facts().platform == Platform::IOS;
    const std::string own = isApple ? "dravo_ios.json" : "dravo_google.json";
    if (!isApple)
        if (const auto asset = ReadAndroidAssetsFile(own)) {
            Console::Log("Read dravo_google.json directly from android assets folder !");
            return *asset;
        }
    std::vector<std::string> names = {own, "dravo_amazon.json", "dravo.json"};
    // Removes the Amazon name by its position, so it must stay second in the list.
    if (isApple) names.erase(names.begin() + 1);
    for (const std::string& name : names)
        if (const auto text = ReadStreamingAssetsFile(name)) return *text;
    // The test names come last, so they count when none of the regular files is there.
    if (const auto text =
            ReadStreamingAssetsFile(isApple ? "dravo_ios_.json" : "dravo_google_.json")) {
        Console::Warning("Dravo - You are using test json configuration file  !!");
        return *text;
    }
    Console::Error("No configuration file of the publishing SDK could be read.");
    return "{}";
}

std::optional<std::string> DravoUtils::ReadStreamingAssetsFile(const std::string& relativePath) {
    return ReadShipped(relativePath);
}

std::optional<std::string> DravoUtils::ReadAndroidAssetsFile(const std::string& relativePath) {
    std::optional<std::string> text;
    Guarded("reading " + relativePath + " from the package's assets", [&] {
        const JavaObject activity = CurrentActivity();
        if (!activity) return;
        const auto assets = activity.Call<JavaObject>("getAssets");
        if (!assets) return;
        // Android's open throws for a missing asset; Guarded ends the block there and the text
        // stays none.
        const auto stream = assets.Call<JavaObject>("open", relativePath);
        if (const JavaObject files = JavaObject::New(FileUtilsClass); stream && files)
            text = files.Call<std::optional<std::string>>("convertStreamToString", stream);
    });
    return text;
}

// The text serves as a plain container of bytes, so archives pass through it too. When reading
// fails, the destination is not touched.
bool DravoUtils::CopyStreamingAssetsFile(const std::string& relativePath,
                                         const fs::path& destinationFilePath) {
    const auto bytes = ReadShipped(relativePath);
    return bytes && Files::Write(destinationFilePath, *bytes);
}

bool DravoUtils::Unzip(const std::string& streamingAssetsZipFilePath,
                       const fs::path& destinationFolder) {
    // The unpacker takes a path, while the shipped archive may lie inside the package, so it is
    // first copied to a real file.
    const fs::path temporary = destinationFolder / "tmpmvdravo.zip";
    if (!CopyStreamingAssetsFile(streamingAssetsZipFilePath, temporary)) {
        Console::Error("Unzip:: Didn't read streaming assets zip file " +
                       streamingAssetsZipFilePath);
        return false;
    }
    // Already true off Android, where no unpacker is made and the copy alone decides the result.
    // On Android it stays false if the class is missing or a call throws.
    bool isUnpacked = Application::Facts().platform != Platform::Android;
    Guarded("unpacking an archive through the publishing SDK", [&] {
        const JavaObject unpacker =
            isUnpacked ? JavaObject()
                       : JavaObject::New("com.morvane.dravosdk.core.utils.ZipDecompress",
                                         temporary.string(), destinationFolder.string());
        if (!unpacker) return;
        unpacker.Call("setActivity", CurrentActivity());
        isUnpacked = unpacker.Call<bool>("unzip");
    });
    if (!isUnpacked)
        Console::Error(fmt::format("DravoUtils::Unzip file {} was not unzipped to {}",
                                   temporary.string(), destinationFolder.string()));
    // Reached after success and failure alike, so the copy doesn't stay among the unpacked files.
    Files::Delete(temporary);
    return isUnpacked;
}

void DravoUtils::MakeDir(const fs::path& path) {
    const JavaObject files = JavaObject::New(FileUtilsClass);
    if (files)
        Guarded("making a folder through Java", [&] { files.Call("makeDir", path.string()); });
}

void DravoUtils::DirectoryCopy(const fs::path& sourceDirName, const fs::path& destDirName,
                               bool copySubDirs) {
    // Checked before anything is created, so a wrong source leaves no empty destination behind.
    if (!fs::is_directory(sourceDirName))
        throw fs::filesystem_error(
            "Source directory does not exist or could not be found: " + sourceDirName.string(),
            std::make_error_code(std::errc::no_such_file_or_directory));
    fs::create_directories(destDirName);
    // With exactly none, copy takes the files directly in the folder and skips its subfolders.
    // Another flag without recursive, such as overwrite_existing, would make it copy nothing from
    // a folder.
    fs::copy(sourceDirName, destDirName,
             copySubDirs ? fs::copy_options::recursive : fs::copy_options::none);
}

// The folder from the application's facts comes first and Java is asked if that is empty. The path
// can still be empty, so callers must check it.
fs::path DravoUtils::temporaryCachePath() {
    fs::path path = Application::Facts().cacheFolder;
    if (path.empty() && Application::Facts().platform == Platform::Android)
        Guarded("looking for the cache folder through Java", [&] {
            if (const JavaObject activity = CurrentActivity())
                path =
                    activity.Call<JavaObject>("getCacheDir").Call<std::string>("getAbsolutePath");
        });
    return path;
}

fs::path DravoUtils::DravoRootPath() {
    return Application::Facts().shippedFolder / "dravo";
}

// Drops the player class as well, so the next use looks it up again.
void DravoUtils::Reset() {
    The() = State();
}

// Works both ways: "Banner" matches "banners" and the reverse. An empty text is contained in any
// name and so matches all of them.
bool DravoUtils::IsAlike(std::string_view name, std::string_view text) {
    const std::string a = StringExtensions::ToLower(name), b = StringExtensions::ToLower(text);
    return a.find(b) != std::string::npos || b.find(a) != std::string::npos;
}

}  // namespace game
