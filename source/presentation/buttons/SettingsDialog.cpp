/*
 * Chooses between two legal links and one entry for privacy settings by asking the consent
 * service. UpdateView makes the choice when listeners are added and once more when the ready
 * signal arrives, because the service may be unknown until then.
 */
#include "presentation/buttons/SettingsDialog.h"

#include "engine/ioc/Context.h"
#include "engine/ioc/Injector.h"

namespace game {

void SettingsDialog::Describe(Fields& fields) {
    MainView::Describe(fields);
    fields("TermsOfUse", TermsOfUse);
    fields("PrivacyPlolicy", PrivacyPlolicy);
    fields("PrivacySettings", PrivacySettings);
}

void SettingsDialog::Offer(Operations& operations) {
    operations("OnPrivacySettingsClicked", this, &SettingsDialog::OnPrivacySettingsClicked);
}

void SettingsDialog::Inject(Injector& injector) {
    MainView::Inject(injector);
    injector(consentService);
    injector(dravoReadySignal);
}

void SettingsDialog::AddListeners() {
    MainView::AddListeners();
    UpdateView();
    if (dravoReadySignal) dravoReadySignal->AddListener(this, &SettingsDialog::OnDravoReady);
}

void SettingsDialog::OnDravoReady() {
    // One signal is enough: the listener goes before anything else, so a later one changes nothing
    // here.
    dravoReadySignal->RemoveListener(this, &SettingsDialog::OnDravoReady);
    // The SDK may have brought its service only now.
    if (!consentService)
        consentService = Context::Root()->Injections().GetInstance<IConsentOptions>();
    UpdateView();
}

void SettingsDialog::UpdateView() {
    if (!consentService) return;
    // True shows PrivacySettings and hides the other two; false does the reverse.
    const bool hasOwnSettings = consentService->ShouldShowPrivacyPolicyOption();
    if (PrivacySettings) PrivacySettings->SetActive(hasOwnSettings);
    if (TermsOfUse) TermsOfUse->SetActive(!hasOwnSettings);
    if (PrivacyPlolicy) PrivacyPlolicy->SetActive(!hasOwnSettings);
}

void SettingsDialog::OnPrivacySettingsClicked() {
    if (consentService) consentService->ShowPrivacySettings();
}

}  // namespace game
