#pragma once

#include "engine/ioc/Command.h"
#include "online/ISocialService.h"
#include "social/accounts/SocialSync.h"

namespace game {

// Links the account of the platform's game services when the player is signed in there.
class SocialServiceAuthenticateCommand : public Command {
public:
    void Inject(Injector& injector) override;
    void Execute() override;

private:
    Ref<ISocialService> socialService;
    Ref<SocialSync> socialSync;
};

}  // namespace game
