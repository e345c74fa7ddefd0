/*
 * Carries the player's consent between the game and the SDK. The Android variant calls the Java
 * service by method name and exchanges the consent as text, while the other two ignore changes and
 * answer with constants. DravoConsent forwards to the chosen variant, except for the privacy
 * option, which it decides itself from the consent.
 */
#pragma once

#include "publishing/privacy/IDravoConsent.h"
#include "publishing/sdk/DravoUtils.h"
#include "publishing/sdk/DravoVariants.h"

namespace game {

class AndroidDravoConsent : public AndroidDravoService<IDravoConsent> {
public:
    explicit AndroidDravoConsent(const Ref<IDravoServiceManager>& manager)
        : AndroidDravoService(manager, "getConsentInstructor") {}

    void dravoStartedEvent() override {}
    ConsentType GetConsent() override {
        return DravoUtils::StringToConsentType(Ask<std::string>("getConsentStr"));
    }
    // Sent as text, the counterpart of the string that GetConsent reads.
    void SetConsent(ConsentType consentType) override { Ask("setConsent", EnumText(consentType)); }
    void ForgetUser() override { Ask("forgetUser"); }
    // The facade answers by the consent.
    bool ShouldShowPrivacyPolicyOption() override { return false; }
    void ShowPrivacySettings() override { Ask("showPrivacySettings"); }
};

class IphoneDravoConsent : public Object, public IDravoConsent {
public:
    void dravoStartedEvent() override {}
    ConsentType GetConsent() override { return ConsentType::UNKNOWN; }
    void SetConsent(ConsentType) override {}
    void ForgetUser() override {}
    bool ShouldShowPrivacyPolicyOption() override { return false; }
    void ShowPrivacySettings() override {}
};

// Only the consent differs from the base: with PA the facade offers the privacy option, with the
// base's UNKNOWN it doesn't.
class EngineDravoConsent : public IphoneDravoConsent {
public:
    ConsentType GetConsent() override { return ConsentType::PA; }
};

// The player's consent, on the platform that the game runs on.
class DravoConsent : public DravoFacade<IDravoConsent> {
public:
    explicit DravoConsent(const Ref<IDravoServiceManager>& manager)
        : DravoFacade(MakeVariant<AndroidDravoConsent, IphoneDravoConsent, EngineDravoConsent>(
              manager, "DravoConsent")) {}

    // The start event ends here and isn't forwarded to the variant.
    void dravoStartedEvent() override {}
    ConsentType GetConsent() override { return _impl->GetConsent(); }
    void SetConsent(ConsentType consentType) override { _impl->SetConsent(consentType); }
    void ForgetUser() override { _impl->ForgetUser(); }
    bool ShouldShowPrivacyPolicyOption() override {
        // UA, NE and UNKNOWN give false. The variant's own answer to this question isn't used.
        const ConsentType consent = GetConsent();
        return consent == ConsentType::PA || consent == ConsentType::NPA;
    }
    void ShowPrivacySettings() override { _impl->ShowPrivacySettings(); }
};

}  // namespace game
