#pragma once

#include "engine/ioc/Command.h"
#include "engine/object/Operations.h"
#include "engine/ui/Toggle.h"
#include "kernel/services/IModalityManager.h"
#include "kernel/services/IRateUsService.h"
#include "presentation/views/GameView.h"
#include "publishing/rateus/RateUsStateModel.h"

namespace game {

// The stock dialog that asks for a rating. Its buttons call these operations.
class RateUsView : public MainView {
public:
    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;
    void Offer(Operations& operations) override;
    void OnFirstFrame() override;

    void OnCloseClicked() { Answer(RateUsDialogResult::Close); }
    void OnLaterClicked() { Answer(RateUsDialogResult::Later); }
    // Who has rated isn't asked again.
    void OnRateClicked() { rateUsService->DialogResultEvent(RateUsDialogResult::Rate, true); }

private:
    void Answer(RateUsDialogResult result) {
        rateUsService->DialogResultEvent(result, NeverShowToggle && NeverShowToggle->IsOn());
    }

    Ref<IRateUsService> rateUsService;
    Ref<RateUsStateModel> rateUsModel;
    Ref<Toggle> NeverShowToggle;
};

// Opens that dialog when it is time to ask.
class ShowRateUsCommand : public Command {
public:
    void Inject(Injector& injector) override;
    void Execute() override;

private:
    Ref<IModalityManager> modalityManager;
    Ref<IRateUsService> rateUsService;
};

}  // namespace game
