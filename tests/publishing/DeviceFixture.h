#pragma once

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <memory>
#include <optional>
#include <string>

#include "engine/Engine.h"
#include "engine/java/Java.h"
#include "engine/routine/FrameLoop.h"
#include "publishing/PublishingTypes.h"
#include "publishing/sdk/DravoEventSystem.h"
#include "publishing/sdk/DravoMgr.h"
#include "publishing/sdk/QuietDevice.h"
#include "support/ConsoleLines.h"
#include "support/ContentFolder.h"

namespace game {

// The publishing SDK's wrapper on a device that the test scripts, without the rest of the game:
//
//   device->Tell("Banners.isActive", true);   // what the SDK's Java side answers, before or after
//   Start();                                  // the wrapper's set-up
//   Report("onBannerShown");                  // what the SDK reports, as on a device
//   EXPECT_THAT(device->Calls(), testing::Contains("Banners.show()"));
class DeviceTest : public testing::Test {
protected:
    explicit DeviceTest(Platform platform = Platform::Android) {
        options.facts.platform = platform;
        options.facts.shippedFolder = files.path / "shipped";
        options.facts.cacheFolder = files.path / "cache";
        options.nativeSide = device;
        Begin();
    }
    // Anew, with changed options.
    void Begin() {
        console.reset();
        engine.reset();
        engine.emplace(options);
        console.emplace();
        DravoMgr::Reset();
        AddPublishingTypes();
    }
    static bool Start() { return DravoMgr::Instance()->Setup(); }
    static DravoEventSystem& Hub() { return *DravoEventSystem::Instance(); }
    static void Step(int frames = 1) {
        while (frames-- > 0) FrameLoop::Step(1.0 / 30);
    }
    static void Report(const std::string& message, const std::string& value = {}) {
        Java::SendMessage("DravoEventSystem", message, value);
        Step();
    }
    int CountCalls(const std::string& call) const {
        return static_cast<int>(std::count(device->Calls().begin(), device->Calls().end(), call));
    }

    ContentFolder files;
    std::shared_ptr<StandInSide> device = MakeQuietDevice();
    EngineOptions options;
    std::optional<Engine> engine;
    std::optional<ConsoleLines> console;
};

}  // namespace game
