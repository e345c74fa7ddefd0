/*
 * Drives the switches of a settings screen for sound, music and vibration. A click changes the
 * state held by the sound manager or the settings model, and UpdateLabel then reads it back
 * through IsOn; the view keeps no copy of it.
 */
#include "presentation/sound/ToggleButtonViews.h"

#include "data/models/SettingsStateModel.h"
#include "engine/ioc/Injector.h"
#include "engine/object/Fields.h"
#include "engine/object/Operations.h"
#include "engine/resource/Preferences.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "presentation/sound/SoundMapping.h"

namespace game {

void ToggleButtonView::Describe(Fields& fields) {
    MainView::Describe(fields);
    fields("_label", _label);
    fields("_OnIcon", _OnIcon);
    fields("_OffIcon", _OffIcon);
}

void ToggleButtonView::Offer(Operations& operations) {
    MainView::Offer(operations);
    operations("OnClick", this, &ToggleButtonView::OnClick);
}

void ToggleButtonView::Inject(Injector& injector) {
    MainView::Inject(injector);
    injector(soundManager);
}

void ToggleButtonView::UpdateLabel() {
    const bool isOn = IsOn();
    // With the caption "MUSIC" this reads "MUSIC ON" or "MUSIC OFF". The text and both icons are
    // optional.
    if (_label) _label->SetText(m_caption + (isOn ? " ON" : " OFF"));
    if (_OnIcon) _OnIcon->SetEnabled(isOn);
    if (_OffIcon) _OffIcon->SetEnabled(!isOn);
}

void ToggleButtonView::PlayClick(SoundLayer layer) {
    soundManager->PlaySound(SoundMapping::Map()->GeneralButtonClick, layer, false);
}

void LayerToggleButtonView::OnClick() {
    if (IsOn()) {
        soundManager->MuteSoundLayer(m_layer);
    } else {
        soundManager->UnMuteSoundLayer(m_layer);
        // Played after unmuting, because the click sounds on the very layer being switched.
        PlayClick(m_layer);
    }
    UpdateLabel();
}

// Whoever chooses music by itself doesn't want it back with all sound.
void MusicToggleButtonView::OnClick() {
    // The key goes whichever way the switch is about to turn.
    Preferences::DeleteKey(SoundManager::MusicFollowsKey);
    LayerToggleButtonView::OnClick();
}

void VibrationToggleButtonView::Inject(Injector& injector) {
    ToggleButtonView::Inject(injector);
    // The label is updated as soon as injection is done and reads this model through IsOn.
    injector(settingsStateModel);
}

bool VibrationToggleButtonView::IsOn() const {
    return settingsStateModel->VibrationOn();
}

void VibrationToggleButtonView::OnClick() {
    PlayClick(SoundLayer::Main);
    settingsStateModel->ToogleVibration();
    UpdateLabel();
}

}  // namespace game
