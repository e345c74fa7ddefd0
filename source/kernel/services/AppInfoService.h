#pragma once

#include "engine/device/Application.h"
#include "engine/object/Object.h"
#include "kernel/services/IAppInfo.h"

namespace game {

// The application's names as the device knows them.
class AppInfoService : public Object, public IAppInfo {
public:
    std::string ApplicationId() override { return Application::Facts().bundleId; }
    std::string BundleIdentifier() override { return Application::Facts().bundleId; }
    std::string BundleVersion() override { return Application::Facts().version; }
};

}  // namespace game
