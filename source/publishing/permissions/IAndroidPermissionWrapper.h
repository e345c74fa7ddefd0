#pragma once

#include <string>
#include <vector>

#include "engine/ioc/Promise.h"
#include "kernel/services/PermissionRequestResult.h"

namespace game {

// What the device calls the permissions that the game may ask for.
class VeskAndroidPermissions {
public:
    static constexpr const char* CAMERA = "android.permission.CAMERA";
    static constexpr const char* READ_EXTERNAL_STORAGE = "android.permission.READ_EXTERNAL_STORAGE";
    static constexpr const char* WRITE_EXTERNAL_STORAGE =
        "android.permission.WRITE_EXTERNAL_STORAGE";
};

// The device's permissions as a service.
class IAndroidPermissionWrapper {
public:
    virtual ~IAndroidPermissionWrapper() = default;
    virtual bool IsPermissionGranted(const std::string& permission) = 0;
    // Whether the game should explain first why it asks.
    virtual bool ShouldShowRequestPermissionRationale(const std::string& permission) = 0;
    virtual Promise<PermissionRequestResult> RequestPermissions(
        const std::vector<std::string>& permissions) = 0;
};

}  // namespace game
