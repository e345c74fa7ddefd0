/*
 * Passes the parents' choices on to the consent service, which is fetched through DravoMgr at each
 * call and not kept.
 */
#pragma once

#include "engine/object/Object.h"
#include "kernel/services/IConsentOptions.h"
#include "publishing/sdk/DravoMgr.h"

namespace game {

// What parents can set in the SDK; nothing without it.
class ConsentOptions : public Object, public IConsentOptions {
public:
    bool ShouldShowPrivacyPolicyOption() const override {
        // The false is the answer when there is no service, so the option isn't offered then.
        return AskDravo(&DravoMgr::GetConsentService, false, [](IDravoConsent& consent) {
            return consent.ShouldShowPrivacyPolicyOption();
        });
    }
    void ShowPrivacySettings() override {
        TellDravo(&DravoMgr::GetConsentService,
                  [](IDravoConsent& consent) { consent.ShowPrivacySettings(); });
    }
};

}  // namespace game
