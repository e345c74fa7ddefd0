/*
 * Sets what the facade and its platform variants must both offer.
 */
#pragma once

#include "engine/object/Ref.h"
#include "publishing/sdk/IDravoService.h"

namespace game {

// The values are written out, so moving a line changes none of them.
enum class DravoAudienceMode {
    NON_CHILDREN = 0,
    CHILDREN = 1,
    MIXED_NON_CHILDREN = 2,
    MIXED_CHILDREN = 3,
    // Stands for the SDK's plain "mixed".
    MIXED_UNKNOWN = 4,
};

// Tells the SDK how old the player is.
class IDravoAudience : public IDravoService {
public:
    virtual Ref<IDravoAudience> GetImplementation() = 0;
    virtual bool Setup() = 0;
    virtual void SetBirthYear(int birthYear) = 0;
    virtual int GetAge() = 0;
    virtual DravoAudienceMode GetAudienceMode() = 0;
};

}  // namespace game
