#include "publishing/sdk/QuietDevice.h"

#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <sstream>

#include "engine/device/Application.h"
#include "engine/java/Java.h"
#include "engine/resource/Files.h"

namespace game {
namespace {

namespace fs = std::filesystem;

// What the Java side's own objects lead to.
constexpr std::pair<const char*, const char*> Things[] = {
    {"Player.currentActivity", "Activity"},
    {"Activity.getApplicationContext", "Context"},
    {"Context.getPackageManager", "Packages"},
    {"Packages.getPackageInfo", "Package"},
    {"FenuCommonPlugin.instance", "FenuCommonPlugin"},
    {"FenuUtilityPlugin.instance", "FenuUtilityPlugin"},
    {"ServiceManager.engineStart", "Sdk"},
    {"Sdk.getAppLifeCycleMgr", "LifeCycle"},
    {"LifeCycle.onResume", "ResumeState"},
    {"Sdk.getLocationMgr", "Locations"},
    {"Sdk.getBanners", "Banners"},
    {"Sdk.getRewardedAdsService", "RewardedAds"},
    {"Sdk.getNativeCampaign", "NativeCampaign"},
    {"Sdk.getAnalytics", "Analytics"},
    {"Sdk.getAppsFlyer", "AppsFlyer"},
    {"Sdk.getAudience", "Audience"},
    {"Sdk.getConsentInstructor", "Consent"},
    {"Sdk.getExtConfiguration", "Configuration"},
};

using Fact = std::string ApplicationFacts::*;
// Pairs a call with a member of the application's facts, not with its value, so that the text is
// looked up when the call comes.
constexpr std::pair<const char*, Fact> Facts[] = {
    {"Context.getPackageName", &ApplicationFacts::bundleId},
    {"Package.packageName", &ApplicationFacts::bundleId},
    {"Package.versionName", &ApplicationFacts::version},
    {"FenuCommonPlugin.getCurrentLanguage", &ApplicationFacts::language},
};

// As the desktop has noted it: each language has its own name for that folder, and users move it.
fs::path FolderOfDesktop(const fs::path& home) {
    // A line such as XDG_PICTURES_DIR="$HOME/Bilder" becomes /home/u/Bilder for the home /home/u.
    constexpr std::string_view Home = "$HOME", Entry = "XDG_PICTURES_DIR=\"";
    const char* settings = std::getenv("XDG_CONFIG_HOME");
    // A variable that is set but empty counts as unset. If the file can't be opened, the loop
    // below reads no line and the plain "Pictures" is the answer.
    std::ifstream notes((settings && *settings ? fs::path(settings) : home / ".config") /
                        "user-dirs.dirs");
    for (std::string line; std::getline(notes, line);) {
        if (!line.starts_with(Entry)) continue;
        // Without a closing quote the length becomes huge, and substr cuts it to the rest of the
        // line.
        std::string folder = line.substr(Entry.size(), line.find('"', Entry.size()) - Entry.size());
        if (folder.starts_with(Home)) folder.replace(0, Home.size(), home.string());
        // A relative path is passed over, and the search goes on with the next line.
        if (fs::path(folder).is_absolute()) return folder;
    }
    return home / "Pictures";
}

// Among the user's own pictures; empty for a user without a home.
fs::path PicturesFolder() {
    const std::string& name = Application::Facts().name;
    const char* given = std::getenv("XDG_PICTURES_DIR");
    // The environment wins over the desktop's notes, but only with an absolute path. In both cases
    // the pictures get a subfolder with the application's name.
    if (given && fs::path(given).is_absolute()) return fs::path(given) / name;
    const char* home = std::getenv("HOME");
    return home ? FolderOfDesktop(home) / name : fs::path();
}

// False when there is no folder to write to, when the file can't be read or when the write fails;
// the game gets this as the result of its call.
bool KeepPicture(const fs::path& file) {
    const fs::path folder = PicturesFolder();
    const auto picture = folder.empty() ? std::nullopt : Files::Read(file);
    return picture && Files::Write(folder / file.filename(), *picture);
}

}  // namespace

std::shared_ptr<StandInSide> MakeQuietDevice() {
    auto device = std::make_shared<StandInSide>();
    for (const auto& [call, thing] : Things) device->Tell(call, StandInSide::Thing(thing));
    for (const auto& [call, fact] : Facts)
        device->Tell(call, [fact](const JavaValues&) { return Application::Facts().*fact; });
    // Must agree with requestPermissions below, which grants each name it is asked for.
    device->Tell("AndroidPermissionsWrapper.checkSelfPermission", true);
    device->Tell("FenuUtilityPlugin.saveImageToGallery", [](const JavaValues& arguments) {
        return JavaValue(KeepPicture(std::get<std::string>(arguments.at(0))));
    });
    device->Tell("FenuUtilityPlugin.openWebView", [](const JavaValues& arguments) {
        Application::OpenUrl(std::get<std::string>(arguments.at(0)));
        return JavaValue();
    });
    // Shared by the three functions below, which outlive this one: the first writes the name, the
    // other two read it when they are called. So the game has to register its object before it
    // asks for permissions or reports that it is ready.
    const auto hub = std::make_shared<std::string>();
    device->Tell("EngineUtils.registerListeningObject", [hub](const JavaValues& arguments) {
        *hub = std::get<std::string>(arguments.at(0));
        return JavaValue();
    });
    device->Tell("AndroidPermissionsWrapper.requestPermissions",
                 [hub](const JavaValues& arguments) {
                     // The names come in one text, parted by semicolons: "A;B" is answered with
                     // "A;true;B;true;", and an empty text with an empty one.
                     std::istringstream names(std::get<std::string>(arguments.at(0)));
                     std::string answer;
                     for (std::string name; std::getline(names, name, ';');)
                         answer += name + ";true;";
                     Java::SendMessage(*hub, "OnPermissionsRequestResult", answer);
                     return JavaValue();
                 });
    device->Tell("LifeCycle.appIsReady", [hub](const JavaValues&) {
        Java::SendMessage(*hub, "OnDravoReady");
        return JavaValue();
    });
    return device;
}

}  // namespace game
