/*
 * Plays the general click sound and dispatches the settings request when the button calls OnClick,
 * which Offer makes known by name.
 */
#include "presentation/buttons/OpenSettingsButtonView.h"

#include "engine/ioc/Injector.h"
#include "presentation/sound/SoundMapping.h"

namespace game {

void OpenSettingsButtonView::Inject(Injector& injector) {
    MainView::Inject(injector);
    injector(openSettingsSignal);
    injector(soundManager);
}

void OpenSettingsButtonView::Offer(Operations& operations) {
    operations("OnClick", this, &OpenSettingsButtonView::OnClick);
}

void OpenSettingsButtonView::OnClick() {
    // Sound and request are checked apart, so a missing sound manager doesn't keep the settings
    // shut.
    if (soundManager)
        soundManager->PlaySound(SoundMapping::Map()->GeneralButtonClick, SoundLayer::Main, false);
    if (openSettingsSignal) openSettingsSignal->Dispatch();
}

}  // namespace game
