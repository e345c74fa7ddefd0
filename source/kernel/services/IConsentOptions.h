#pragma once

#include "core/Namespace.h"

namespace game {

// What the settings show of the publishing SDK's consent service.
class IConsentOptions {
public:
    virtual ~IConsentOptions() = default;
    // Whether the SDK has privacy settings of its own, in the place of the terms and the policy.
    virtual bool ShouldShowPrivacyPolicyOption() const = 0;
    virtual void ShowPrivacySettings() = 0;
};

}  // namespace game
