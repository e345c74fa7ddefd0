/*
 * Changes one setting in the document that StateModel holds and passes on the result of its Save.
 * The whole document is written each time, not just the changed member.
 */
#include "data/models/SettingsStateModel.h"

#include "core/utilities/ICollectionExtensions.h"

namespace game {

void SettingsStateData::Describe(Fields& fields) {
    fields("sound", sound);
    fields("music", music);
    fields("vibration", vibration);
    fields("language", language);
    fields("properties", properties);
}

std::string SettingsStateData::ToLogString() const {
    return fmt::format("SettingsStateData: Sound:{}, Music:{}, Vibration:{}, Properties:{}",
                       TextOf(sound), TextOf(music), TextOf(vibration),
                       ICollectionExtensions::ArrayString(properties));
}

// After false the flipped value is still in _data, so a second call would flip it back instead of
// repeating the save; SaveWaiting does that.
bool SettingsStateModel::ToggleSound() {
    _data.sound = !_data.sound;
    return Save();
}

bool SettingsStateModel::ToggleMusic() {
    _data.music = !_data.music;
    return Save();
}

bool SettingsStateModel::ToogleVibration() {
    _data.vibration = !_data.vibration;
    return Save();
}

bool SettingsStateModel::SetLanguage(const std::string& newLang) {
    _data.language = newLang;
    return Save();
}

}  // namespace game
