#pragma once

#include <string>
#include <vector>

#include "data/models/GenericPropertyData.h"
#include "data/models/StateModel.h"

namespace game {

// The user's settings, as stored.
struct SettingsStateData : IStateData {
    bool sound = true;
    bool music = true;
    bool vibration = true;
    std::string language;
    std::vector<GenericPropertyData> properties;

    void Describe(Fields& fields) override;
    std::string GetStateName() const override { return "settingsState"; }
    std::string ToLogString() const override;
};

// The user's settings. Every change is saved at once; when that fails it stays in memory, and the
// result is false.
class SettingsStateModel : public StateModel<SettingsStateData> {
public:
    bool SoundOn() const { return _data.sound; }
    bool ToggleSound();
    bool MusicOn() const { return _data.music; }
    bool ToggleMusic();
    bool VibrationOn() const { return _data.vibration; }
    bool ToogleVibration();
    const std::string& Language() const { return _data.language; }
    bool SetLanguage(const std::string& newLang);
};

}  // namespace game
