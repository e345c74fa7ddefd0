/*
 * Answers questions about the language, paths and store page that depend on the platform the game
 * runs on. Language asks the Android plug-in on Android and the game's own language detection
 * elsewhere. The path functions build on each other: the root address is the scheme, the shipped
 * folder and a closing slash.
 */
#include "publishing/device/FenuPlatformSpecialSettings.h"

#include <fmt/format.h>
#include <sys/utsname.h>

#include "game/texts/GameLanguage.h"
#include "publishing/device/FenuCommonAndroid.h"

namespace game {
namespace {

using DevicePlatform = engine::Platform;

DevicePlatform Running() {
    return Application::Facts().platform;
}

FenuLanguage LanguageOfDesktop() {
    switch (GameLanguages::OfDevice()) {
        case GameLanguage::ChineseSimplified:
        case GameLanguage::ChineseTraditional:
            return FenuLanguage::ChineseSimplified;
        case GameLanguage::Japanese:
            return FenuLanguage::Japanese;
        case GameLanguage::Korean:
            return FenuLanguage::Korean;
        default:
            return FenuLanguage::English;
    }
}

}  // namespace

// The exact code is tested first, then the beginnings, so "ja_JP" gives Japanese and "zh_HK"
// traditional Chinese. A code that matches nothing, such as the plug-in's fallback "en-US", ends
// as English.
FenuLanguage FenuPlatformSpecialSettings::Language() {
    using enum FenuLanguage;
    if (Running() != DevicePlatform::Android) return LanguageOfDesktop();
    const std::string code = FenuCommonAndroid::GetCurrentLanguage();
    if (code == "zh_CN") return ChineseSimplified;
    constexpr std::pair<std::string_view, FenuLanguage> Beginnings[] = {
        {"ja", Japanese},
        {"ko", Korean},
        {"zh_TW", ChineseTraditional},
        {"zh_HK", ChineseTraditional},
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
    // Being in the editor counts only on a desktop system; an Android platform gets no scheme even
    // there.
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

// The callback comes a frame later, not within the first step, and gets true on every platform but
// Android.
Routine FenuPlatformSpecialSettings::DownloadExpansion(Handler<bool> callback) {
    co_yield NextFrame;
    callback(Running() != DevicePlatform::Android);
}

}  // namespace game
