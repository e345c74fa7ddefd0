#pragma once

#include "engine/object/Object.h"
#include "kernel/services/IAppInfo.h"
#include "publishing/sdk/DravoMgr.h"
#include "publishing/sdk/DravoSerializedData.h"

namespace game {

// The application's names as the device knows them, and the version that was built.
class AppInfoService : public Object, public IAppInfo {
public:
    std::string ApplicationId() override { return DravoMgr::BundleIdentifier(); }
    std::string BundleIdentifier() override { return DravoMgr::BundleIdentifier(); }
    std::string BundleVersion() override {
        const auto build = DravoSerializedData::Instance();
        return build ? build->bundleVersion : "";
    }
};

}  // namespace game
