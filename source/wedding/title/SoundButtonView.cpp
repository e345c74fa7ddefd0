/*
 * The button mirrors the game's sound setting: it takes it over on the first frame, compares on
 * later ones, and a click writes the button's new state back to FNSound.
 */
#include "wedding/title/SoundButtonView.h"

#include "game/analytics/FNFlurry.h"
#include "game/audio/FNSound.h"

namespace game {

void SoundButtonView::OnFirstFrame() {
    FNToggleButton::OnFirstFrame();
    SetOn(FNSound::GetSoundEnable());
}

void SoundButtonView::OnFrame() {
    if (isOn != FNSound::GetSoundEnable()) SetOn(!isOn);
}

void SoundButtonView::OnButtonClick() {
    FNToggleButton::OnButtonClick();
    FNSound::SetSoundEnable(isOn);
    // Counted by what was on before.
    FNFlurry::Count("Cover_Page", {"Clicks", isOn ? "Sound_Off" : "Sound_On"});
}

}  // namespace game
