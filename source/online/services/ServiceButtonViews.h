#pragma once

#include "online/ISocialService.h"
#include "online/NetworkCheck.h"
#include "online/services/ShowServicesCommands.h"
#include "presentation/sound/SoundManager.h"
#include "presentation/views/GameView.h"

namespace game {

// The base of the buttons that open a screen of the platform's game services. A player who isn't
// signed in is asked to do that first, and taps once more.
class ServiceButtonView : public MainView {
public:
    void Inject(Injector& injector) override;
    void Offer(Operations& operations) override;

    void OnClick();

protected:
    virtual const char* LogName() const = 0;
    virtual void OnConnected() {}
    virtual void RequestScreen() = 0;

private:
    Ref<NetworkCheck> networkCheck;
    Ref<SoundManager> soundManager;
    Ref<ISocialService> socialService;
};

class LeaderboardButtonView : public ServiceButtonView {
public:
    void Inject(Injector& injector) override;

protected:
    const char* LogName() const override { return "LeaderBoardButton"; }
    void OnConnected() override { Console::Log("PassedConnectionCheck"); }
    void RequestScreen() override;

private:
    Ref<RequestShowLeaderboardSignal> requestSignal;
};

class AchievementsButtonView : public ServiceButtonView {
public:
    void Inject(Injector& injector) override;

protected:
    const char* LogName() const override { return "AchievementsButton"; }
    void RequestScreen() override { requestSignal->Dispatch(); }

private:
    Ref<RequestShowAchievementsSignal> requestSignal;
};

}  // namespace game
