/*
 * Declares two signals without data, by which a screen can be asked for, and two commands that
 * open those screens through the social service, so whoever asks needn't know that service.
 */
#pragma once

#include "core/Namespace.h"
#include "engine/ioc/Command.h"
#include "online/ISocialService.h"

// Open the platform's own screens.
namespace game {

class RequestShowLeaderboardSignal : public Signal<> {};
class RequestShowAchievementsSignal : public Signal<> {};

class ShowLeaderboardButtonCommand : public Command {
public:
    void Inject(Injector& injector) override;
    void Execute() override;

private:
    Ref<ISocialService> socialService;
};

class ShowAchievementsCommand : public Command {
public:
    void Inject(Injector& injector) override;
    void Execute() override;

private:
    Ref<ISocialService> socialService;
};

}  // namespace game
