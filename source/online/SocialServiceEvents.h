#pragma once

#include <string>

#include "engine/ioc/Signal.h"
#include "online/ISocialService.h"

namespace game {

// With whether the sign-in went well, and the player's id on the platform.
class SocialServiceAuthenticateSignal : public Signal<bool, std::string> {};

// Passes the first sign-in to the platform's game services on to the game.
class SocialServiceEvents : public Object {
public:
    void Inject(Injector& injector) override;
    void OnInjected() override { Init(); }
    void Init();

private:
    void OnAuthenticate(bool result);

    Ref<SocialServiceAuthenticateSignal> authenticateSignal;
    Ref<ISocialService> socialService;
};

}  // namespace game
