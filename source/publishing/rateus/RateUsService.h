#pragma once

#include "engine/object/Object.h"
#include "kernel/services/IRateUsService.h"
#include "publishing/sdk/DravoMgr.h"

namespace game {

// Whether to ask for a rating, as the game asks it. Without the SDK nobody is asked.
class RateUsService : public Object, public IRateUsService {
public:
    bool SmallSatisfactionPointReached() override {
        return Ask([](IDravoRateUs& it) { return it.SmallSatisfactionPointReached(); });
    }
    bool LargeSatisfactionPointReached() override {
        return Ask([](IDravoRateUs& it) { return it.LargeSatisfactionPointReached(); });
    }
    bool ShouldShowRateUs() override {
        return serviceActive && Ask([](IDravoRateUs& it) { return it.ShouldShowRateUs(); });
    }
    void Show() override {
        Tell([](IDravoRateUs& it) { it.Show(false); });
    }
    void DialogResultEvent(RateUsDialogResult result, bool never) override {
        if (result == RateUsDialogResult::Rate) Show();
        if (never) Tell([](IDravoRateUs& it) { it.NeverShow(); });
    }
    void SetActive(bool active) override { serviceActive = active; }
    // Reading it uses up the points, like the question.
    bool NeverShow() { return !ShouldShowRateUs(); }

private:
    template <class F>
    static bool Ask(F&& ask) {
        return AskDravo(&DravoMgr::GetRateUs, false, std::forward<F>(ask));
    }
    template <class F>
    static void Tell(F&& tell) {
        TellDravo(&DravoMgr::GetRateUs, std::forward<F>(tell));
    }

    bool serviceActive = true;
};

}  // namespace game
