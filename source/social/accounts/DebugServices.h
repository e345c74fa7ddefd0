/*
 * Passes the debug panel's calls on to the services that do the work. It keeps no state of its
 * own, so a change made here is seen by everyone who shares those services. Inject has to run
 * before any other call.
 */
#pragma once

#include "online/ISocialService.h"
#include "online/NetworkCheck.h"
#include "online/clock/ServerTime.h"
#include "presentation/debug/IDebugServices.h"
#include "social/accounts/SocialSync.h"

namespace game {

// The server's side of the debug panel.
class DebugServices : public Object, public IDebugServices {
public:
    void Inject(Injector& injector) override;

    Date GetLocalTime() override { return serverTime->GetLocalTime(); }
    void SkipTime(std::chrono::seconds time) override {
        // Skips add up: two of an hour each put the time two hours ahead.
        serverTime->SetSkipTimeForDebug(serverTime->SkipTimeForDebug() + time);
    }
    bool IsFakingNoConnection() override { return networkCheck->IsFakingNoConnection(); }
    void SetFakeNoConnection(bool fake) override { networkCheck->SetFakeNoConnection(fake); }
    void SwitchUser(const std::string& playerId) override { socialSync->SwitchUser(playerId); }
    void ResetAllAchievements() override { socialService->ResetAllAchievements(); }

private:
    Ref<ServerTime> serverTime;
    Ref<NetworkCheck> networkCheck;
    Ref<SocialSync> socialSync;
    Ref<ISocialService> socialService;
};

}  // namespace game
