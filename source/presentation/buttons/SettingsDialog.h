#pragma once

#include "engine/object/Operations.h"
#include "kernel/services/IConsentOptions.h"
#include "kernel/signals/FrameworkSignals.h"
#include "presentation/views/GameView.h"

namespace game {

// The links for parents in the settings: the terms and the privacy policy, or the publishing SDK's
// own privacy settings where it has some. Without the SDK they stay as the file has them.
class SettingsDialog : public MainView {
public:
    void Describe(Fields& fields) override;
    void Offer(Operations& operations) override;
    void Inject(Injector& injector) override;

    void OnPrivacySettingsClicked();

    Ref<SceneObject> TermsOfUse;
    Ref<SceneObject> PrivacyPlolicy;
    Ref<SceneObject> PrivacySettings;

protected:
    void AddListeners() override;

private:
    void OnDravoReady();
    void UpdateView();

    Ref<IConsentOptions> consentService;
    Ref<DravoSessionStartSignal> dravoReadySignal;
};

}  // namespace game
