#pragma once

#include "publishing/sdk/IDravoService.h"

namespace game {

// What the player agreed to, as the SDK names it.
enum class ConsentType { PA = 0, NPA = 1, UA = 2, NE = 3, UNKNOWN = 4 };

// The player's consent to adverts.
class IDravoConsent : public IDravoService {
public:
    virtual ConsentType GetConsent() = 0;
    virtual void SetConsent(ConsentType consentType) = 0;
    virtual void ForgetUser() = 0;
    virtual bool ShouldShowPrivacyPolicyOption() = 0;
    virtual void ShowPrivacySettings() = 0;
};

}  // namespace game
