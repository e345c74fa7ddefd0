#pragma once

#include <fmt/format.h>
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "data/database/PlayerInfoService.h"
#include "online/Device.h"
#include "support/ContentFolder.h"
#include "support/GameServer.h"

namespace game {

// A game server, and two devices that take turns.
class SyncFixture : public testing::Test {
protected:
    using Trouble = GameServer::Trouble;
    using State = ModelSyncService::SyncLoopState;
    using Json = GameServer::Json;

    // The game's own settings stand behind these.
    std::string Settings(const std::string& more = "") const {
        return fmt::format(R"({{"server": "{}", "syncType": "Continuous"{}}})", server.Address(),
                           more);
    }
    // Ends the device that ran before.
    void StartDevice(const ContentFolder& folder) { StartDevice(folder, Settings()); }
    void StartDevice(const ContentFolder& folder, const std::string& settings) {
        device.reset();
        device = std::make_unique<Device>(folder.path, settings, addRooms);
    }
    static std::int64_t PlayerId() { return Device::Get<PlayerInfoService>()->NumericalPlayerId(); }
    static IGameDB& Database() { return *Device::Get<IGameDB>(); }

    GameServer server;
    ContentFolder first, second;
    std::unique_ptr<Device> device;
    std::function<void()> addRooms = [] {};  // above this one
};

}  // namespace game
