#pragma once

#include "engine/object/Operations.h"
#include "presentation/modals/ModalSignals.h"
#include "presentation/sound/SoundManager.h"
#include "presentation/views/GameView.h"

namespace game {

// The settings button: clicks, and asks for the settings.
class OpenSettingsButtonView : public MainView {
public:
    void Inject(Injector& injector) override;
    void Offer(Operations& operations) override;

    void OnClick();

private:
    Ref<RequestOpenSettingsSignal> openSettingsSignal;
    Ref<SoundManager> soundManager;
};

}  // namespace game
