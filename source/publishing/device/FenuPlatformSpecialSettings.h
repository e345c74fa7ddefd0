#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "core/Namespace.h"
#include "engine/device/Application.h"
#include "engine/object/Handler.h"
#include "engine/resource/Resources.h"
#include "engine/routine/Routine.h"

namespace game {

enum class FenuPlatform { Unknown = 0, iOS = 1, Amazon = 2, GooglePlay = 3, WP8 = 4 };
enum class FenuLanguage {
    English = 0,
    ChineseSimplified = 1,
    Japanese = 2,
    Korean = 3,
    ChineseTraditional = 4,
};

// Facts of the store and the device that this build is for.
class FenuPlatformSpecialSettings {
public:
    static constexpr FenuPlatform Platform = FenuPlatform::GooglePlay;
    static constexpr const char* UUID = "Android";
    static constexpr bool IsVideoSupported = false;
    static constexpr bool IsLowEndDevice = false;
    static constexpr bool IsLowResolutionDevice = false;
    static constexpr bool CameraDeviceIsAvailable = true;
    static constexpr const char* LocalPathProtocalHeader = "file://";
    static constexpr const char* DefaultImageFormat = "png";
    static constexpr const char* LowEndDeviceAssetSuffix = "_1x";
    static constexpr const char* HightEndDeviceAssetSuffix = "_4x";

    // What the maker's other games speak. They know fewer languages than this one, and simplified
    // Chinese by its exact code only.
    static FenuLanguage Language();
    static bool IsIOS5();
    static bool IsHighEndDevice() { return Application::ScreenHeight() > 1024; }
    static bool IsHighResolutionDevice() { return IsHighEndDevice(); }
    static std::string EmbeddedPathProtocalHeader();
    static std::string AssetEmbeddedRootUrl();
    static std::string DeviceAssetSuffix() {
        return IsHighEndDevice() ? HightEndDeviceAssetSuffix : "";
    }
    // The variant for this device, else the plain resource.
    template <class T>
    static std::shared_ptr<T> LoadResourceMatchDevice(const std::string& name) {
        const auto fitting = Resources::Load<T>(name + DeviceAssetSuffix());
        return fitting ? fitting : Resources::Load<T>(name);
    }

    // A page of the store; empty for no package.
    static std::string AppStoreUrl(const std::string& package, std::int64_t appId);
    static std::string AppStoreDeepUrl(const std::string&, std::int64_t) { return {}; }
    // Expansion files are none of this build's business on Android.
    static Routine DownloadExpansion(Handler<bool> callback);
};

}  // namespace game
