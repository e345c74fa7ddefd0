#include "publishing/sdk/DravoVersionsMgr.h"

#include "engine/device/Console.h"
#include "publishing/sdk/DravoUtils.h"
#include "publishing/sdk/SdkJson.h"

namespace game {

bool DravoVersionsMgr::IsPackageExist(const std::string& name) {
    const std::string ending = ".enginepackage";
    return DravoUtils::ReadStreamingAssetsFile(
               "dravo/versions/" + name.substr(0, name.find(ending)) + ending + ".version.txt")
        .has_value();
}

std::string DravoVersionsMgr::preProcessConfigJsonAccordingToInstalledPkgs(
    const std::string& configJson) {
    constexpr std::pair<const char*, bool (*)()> Sections[] = {
        {"appsFlyer", IsAppsFlyerInstalled},
        {"referrals", IsGoogleAnalyticsInstalled},
        {"runtimeConfig", IsGLDInstalled},
        {"locationMgr", IsMonetizationInstalled},
        {"splash", IsSplashInstalled},
        {"gameLevelData", IsGLDInstalled},
        {"banners", IsBannersInstalled},
        {"crashMonitoringTool", IsCrashMonitoringToolInstalled},
    };
    auto json = ReadSdkObject(configJson);
    if (!json) return configJson;
    for (const auto& [key, isInstalled] : Sections) {
        const auto section = json->find(key);
        if (section == json->end() || !section->is_object() || !section->contains("enabled") ||
            (*section)["enabled"] != "yes" || isInstalled())
            continue;
        (*section)["enabled"] = "no";
        Console::Warning(fmt::format("Changed {} to no in json, cause its not installed !", key));
    }
    return json->dump();
}

}  // namespace game
