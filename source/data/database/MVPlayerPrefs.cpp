/*
 * Forwards typed reads and writes to Preferences, picking the overload from the type of the
 * default or the value. There is no bool form underneath, so flags travel as whole numbers.
 * Nothing here keeps state of its own, and Save is the one call that handles an error.
 */
#include "data/database/MVPlayerPrefs.h"

#include "engine/device/Console.h"
#include "engine/resource/Preferences.h"

namespace game {

int MVPlayerPrefs::GetValue(const std::string& key, int defaultv) {
    return Preferences::GetInt(key, defaultv);
}
bool MVPlayerPrefs::GetValue(const std::string& key, bool defaultv) {
    // A missing flag with default true asks for 1, and 1 == 1 gives true. A stored number other
    // than 1, such as 2, reads as false.
    return Preferences::GetInt(key, defaultv ? 1 : 0) == 1;
}
float MVPlayerPrefs::GetValue(const std::string& key, float defaultv) {
    return Preferences::GetFloat(key, defaultv);
}
std::string MVPlayerPrefs::GetValue(const std::string& key, const std::string& defaultv) {
    return Preferences::GetString(key, defaultv);
}
// Without this overload a string literal would pick the bool one, since pointer to bool is a
// standard conversion and wins over building a std::string.
std::string MVPlayerPrefs::GetValue(const std::string& key, const char* defaultv) {
    return Preferences::GetString(key, defaultv);
}

void MVPlayerPrefs::SetValue(const std::string& key, int value) {
    Preferences::SetInt(key, value);
}
void MVPlayerPrefs::SetValue(const std::string& key, bool value) {
    Preferences::SetInt(key, value ? 1 : 0);
}
void MVPlayerPrefs::SetValue(const std::string& key, float value) {
    Preferences::SetFloat(key, value);
}
void MVPlayerPrefs::SetValue(const std::string& key, const std::string& value) {
    Preferences::SetString(key, value);
}
// Keeps literals from being stored as the flag 1, for the same reason as in GetValue.
void MVPlayerPrefs::SetValue(const std::string& key, const char* value) {
    Preferences::SetString(key, value);
}

bool MVPlayerPrefs::HasKey(const std::string& key) {
    return Preferences::HasKey(key);
}
void MVPlayerPrefs::DeleteKey(const std::string& key) {
    Preferences::DeleteKey(key);
}
void MVPlayerPrefs::DeleteAll() {
    Preferences::DeleteAll();
}

void MVPlayerPrefs::Save() {
    try {
        // Only a PreferencesError is held back here; another exception type would still reach the
        // caller.
        Preferences::Save();
    } catch (const PreferencesError& error) {
        Console::Log(error.what());
    }
}

}  // namespace game
