#include "publishing/device/FenuPlatformSpecialSettings.h"

#include <fmt/format.h>
#include <sys/utsname.h>

#include "publishing/device/FenuCommonAndroid.h"

namespace game {
namespace {

using DevicePlatform = engine::Platform;

DevicePlatform Running() {
    return Application::Facts().platform;
}

}  // namespace

FenuLanguage FenuPlatformSpecialSettings::Language() {
    using enum FenuLanguage;
    const bool isAndroid = Running() == DevicePlatform::Android;
    const std::string code =
        isAndroid ? FenuCommonAndroid::GetCurrentLanguage() : Application::Facts().language;
    if (code == "zh_CN" || (!isAndroid && code.starts_with("Chinese"))) return ChineseSimplified;
    constexpr std::pair<std::string_view, FenuLanguage> Beginnings[] = {
        {"ja", Japanese},
        {"ko", Korean},
        {"zh_TW", ChineseTraditional},
        {"zh_HK", ChineseTraditional},
        {"Japanese", Japanese},
        {"Korean", Korean},
    };
    for (const auto& [beginning, language] : Beginnings)
        if (code.starts_with(beginning)) return language;
    return English;
}

bool FenuPlatformSpecialSettings::IsIOS5() {
    utsname names{};
    uname(&names);
    std::string system = fmt::format("{} {}", names.sysname, names.release);
    const std::string_view prefix = "iPhone OS ";
    if (const std::size_t place = system.find(prefix); place != std::string::npos)
        system.erase(place, prefix.size());
    return system.starts_with('5');
}

std::string FenuPlatformSpecialSettings::EmbeddedPathProtocalHeader() {
    const bool isDesktop =
        Running() == DevicePlatform::MacOS || Running() == DevicePlatform::Windows;
    const bool isEditor = Application::Facts().isEditor && isDesktop;
    return isEditor || Running() == DevicePlatform::IOS ? "file://" : "";
}

std::string FenuPlatformSpecialSettings::AssetEmbeddedRootUrl() {
    return EmbeddedPathProtocalHeader() + Application::Facts().shippedFolder.string() + "/";
}

std::string FenuPlatformSpecialSettings::AppStoreUrl(const std::string& package, std::int64_t) {
    if (package.empty()) return {};
    return "https://play.google.com/store/apps/details?id=" + package;
}

Routine FenuPlatformSpecialSettings::DownloadExpansion(Handler<bool> callback) {
    co_yield NextFrame;
    callback(Running() != DevicePlatform::Android);
}

}  // namespace game
