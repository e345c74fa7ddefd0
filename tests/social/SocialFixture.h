#pragma once

#include <string>
#include <utility>
#include <vector>

#include "data/models/SyncSignals.h"
#include "engine/object/DateText.h"
#include "online/NetworkCheck.h"
#include "online/SyncFixture.h"
#include "presentation/scenes/SceneManagerEvents.h"
#include "social/SocialTypes.h"
#include "social/network/NullSocialNetworkProvider.h"

namespace game {

// A player's device with the shipped tables. Nothing is asked of the game server unless a test
// starts the device with its address.
class SocialFixture : public SyncFixture {
protected:
    static constexpr const char* Offline = R"({"server": "", "syncType": "Off"})";

    SocialFixture() {
        // In memory, where there is such a folder: models save with every change.
        std::error_code ignored;
        std::filesystem::create_directories(m_memory, ignored);
        std::filesystem::create_directories(first.path / "data");
        if (!ignored) std::filesystem::create_directory_symlink(m_memory, first.path / "data/DB");
        Clock::SetNow(*ParseDate("2026-12-24T12:00:00Z"));
        Clock::SetZoneOffset({});
        Start();
    }
    ~SocialFixture() override {
        device.reset();
        std::error_code ignored;
        std::filesystem::remove_all(m_memory, ignored);
    }

    // Starts the game anew, with what the player has, so much later by the device's clock.
    void Start(const std::string& settings = Offline, std::chrono::seconds closedFor = {}) {
        const Date date = Clock::Now() + closedFor;
        const std::chrono::minutes zone = Clock::ZoneOffset();
        device.reset();
        device = std::make_unique<Device>(first.path, settings, [] {
            AddSocialTypes();
            AddSocialBindings();
            // As in a game without a social network's provider.
            ContextBindings::Add(MainBindings::BindSocialNetworkService,
                                 [](BaseContext& context, IGameApplication&) {
                                     context.Injections()
                                         .Bind<ISocialNetworkService>()
                                         .To<NullSocialNetworkProvider>()
                                         .ToSingleton()
                                         .CrossContext();
                                 });
        });
        Clock::SetNow(date);
        Clock::SetZoneOffset(zone);
        Get<SceneManagerEvents>();  // tells of the game's end
    }
    template <class T>
    static Ref<T> Get() {
        return Device::Get<T>();
    }

    // Starts it anew where the internet can be reached.
    void StartOnline(const std::string& settings = Offline) {
        SetRows(
            "general_parameter_config",
            {{"NetworkCheckUrl", R"("type":"string","value":")" + server.Address() + "version\""}});
        Start(settings);
        ASSERT_TRUE(Device::Until([] { return Get<NetworkCheck>()->HasInternetConnection(); }));
    }

    // Rows of which the text gives the members beside the id.
    static void SetRows(const std::string& table,
                        const std::vector<std::pair<std::string, std::string>>& rows) {
        for (const auto& [id, members] : rows)
            ASSERT_TRUE(
                Database().SaveConfig(table, id, R"({"id":")" + id + "\"," + members + "}"));
        Get<SyncConfigsSignal>()->Dispatch({table});
    }
    // Lets time pass in one frame.
    static void Pass(std::chrono::milliseconds time) {
        FrameLoop::Step(static_cast<double>(time.count()) / 1000, false);
    }
    static void SetClock(const std::string& time) { Get<ServerTime>()->Set(time); }

private:
    const std::filesystem::path m_memory = "/dev/shm/social-test-" + std::to_string(getpid());
};

}  // namespace game
