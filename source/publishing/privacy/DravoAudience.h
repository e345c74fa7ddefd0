/*
 * Puts one audience service in front of three variants. DravoAudience forwards its calls to the
 * variant that MakeVariant chose, and at the SDK's start it also sends the birth year. The Android
 * variant asks a Java service, while the other two drop the birth year and answer with constants.
 */
#pragma once

#include "publishing/privacy/IDravoAudience.h"
#include "publishing/sdk/DravoVariants.h"

namespace game {

class AndroidDravoAudience : public AndroidDravoService<IDravoAudience> {
public:
    explicit AndroidDravoAudience(const Ref<IDravoServiceManager>& manager)
        : AndroidDravoService(manager, "getAudience") {}

    Ref<IDravoAudience> GetImplementation() override { return this; }
    bool Setup() override;
    void SetBirthYear(int birthYear) override { Ask("setBirthYear", birthYear); }
    // -1 and NON_CHILDREN while the SDK doesn't tell.
    int GetAge() override;
    DravoAudienceMode GetAudienceMode() override;
};

// Setup succeeds although there is nothing behind it, and the age is 19 whatever birth year was
// set.
class IphoneDravoAudience : public Object, public IDravoAudience {
public:
    void dravoStartedEvent() override {}
    Ref<IDravoAudience> GetImplementation() override { return this; }
    bool Setup() override { return true; }
    void SetBirthYear(int) override {}
    int GetAge() override { return 19; }
    DravoAudienceMode GetAudienceMode() override { return DravoAudienceMode::MIXED_UNKNOWN; }
};

// Differs from its base only in the answers, which change together: an age of 0 goes with
// CHILDREN.
class EngineDravoAudience : public IphoneDravoAudience {
public:
    int GetAge() override { return 0; }
    DravoAudienceMode GetAudienceMode() override { return DravoAudienceMode::CHILDREN; }
};

// Tells the SDK of the player's age, on the platform that the game runs on.
class DravoAudience : public DravoFacade<IDravoAudience> {
public:
    explicit DravoAudience(const Ref<IDravoServiceManager>& manager)
        : DravoFacade(MakeVariant<AndroidDravoAudience, IphoneDravoAudience, EngineDravoAudience>(
              manager, "DravoAudience")) {}

    // What was chosen before the SDK was there reaches it now.
    void dravoStartedEvent() override;
    // Hands out the variant itself, so a start event sent to that one doesn't bring the stored
    // birth year along.
    Ref<IDravoAudience> GetImplementation() override { return _impl; }
    bool Setup() override { return _impl->Setup(); }
    void SetBirthYear(int birthYear) override { _impl->SetBirthYear(birthYear); }
    int GetAge() override { return _impl->GetAge(); }
    DravoAudienceMode GetAudienceMode() override { return _impl->GetAudienceMode(); }
};

}  // namespace game
