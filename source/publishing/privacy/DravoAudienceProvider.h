#pragma once

#include "engine/object/Object.h"
#include "publishing/sdk/DravoMgr.h"

namespace game {

// How old the player is, as the game asks and tells.
class IAudience {
public:
    virtual ~IAudience() = default;
    virtual void SetBirthYear(int birthYear) = 0;
    virtual int GetAge() = 0;
    virtual DravoAudienceMode GetAudienceMode() = 0;
};

// Without the SDK it answers like one that doesn't know.
class DravoAudienceProvider : public Object, public IAudience {
public:
    void SetBirthYear(int birthYear) override {
        Ask(false, [birthYear](IDravoAudience& audience) {
            audience.SetBirthYear(birthYear);
            return true;
        });
    }
    int GetAge() override {
        return Ask(-1, [](IDravoAudience& audience) { return audience.GetAge(); });
    }
    DravoAudienceMode GetAudienceMode() override {
        return Ask(DravoAudienceMode::NON_CHILDREN,
                   [](IDravoAudience& audience) { return audience.GetAudienceMode(); });
    }

private:
    template <class R, class F>
    static R Ask(R fallback, F&& ask) {
        return AskDravo(&DravoMgr::GetAudience, fallback, std::forward<F>(ask));
    }
};

}  // namespace game
