/*
 * Ties the rating dialog to its service. The view offers its button handlers by name, and each
 * handler reports an answer to the service. The command opens the dialog as a modal, but only when
 * the service says that it is time to ask.
 */
#include "publishing/rateus/RateUsView.h"

#include "core/logging/CoreLogger.h"
#include "engine/ioc/Injector.h"
#include "engine/object/DateText.h"
#include "engine/routine/Clock.h"
#include "presentation/modals/AppModalHandle.h"

namespace game {

void RateUsView::Describe(Fields& fields) {
    MainView::Describe(fields);
    fields("NeverShowToggle", NeverShowToggle);
}

void RateUsView::Inject(Injector& injector) {
    MainView::Inject(injector);
    injector(rateUsService);
    injector(rateUsModel);
}

void RateUsView::Offer(Operations& operations) {
    MainView::Offer(operations);
    operations("OnCloseClicked", this, &RateUsView::OnCloseClicked);
    operations("OnLaterClicked", this, &RateUsView::OnLaterClicked);
    operations("OnRateClicked", this, &RateUsView::OnRateClicked);
}

void RateUsView::OnFirstFrame() {
    MainView::OnFirstFrame();
    // Recorded on the first frame, so the date is that of a dialog that came up, not of a request
    // for one.
    rateUsModel->SetLastDisplayed(DateText(Clock::Now()));
}

void ShowRateUsCommand::Inject(Injector& injector) {
    injector(modalityManager);
    injector(rateUsService);
}

void ShowRateUsCommand::Execute() {
    CoreLogger::LogDebug("ShowRateUsCommand", "Execute");
    if (rateUsService->ShouldShowRateUs())
        modalityManager->Add(std::make_shared<AppModalHandle>("GamePopups/RateUsModal"), true,
                             false);
}

}  // namespace game
