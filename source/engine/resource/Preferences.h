#pragma once

#include <filesystem>
#include <stdexcept>
#include <string>

namespace engine {

class PreferencesError : public std::runtime_error {
    using std::runtime_error::runtime_error;
};

// Small values that survive the application, by key: each a whole number, a decimal number or a
// text. Changes are written at the end of the frame without being asked. A value of another kind
// reads as missing.
class Preferences {
public:
    static int GetInt(const std::string& key, int missing = 0);
    static float GetFloat(const std::string& key, float missing = 0);
    static std::string GetString(const std::string& key, const std::string& missing = {});
    static void SetInt(const std::string& key, int value);
    static void SetFloat(const std::string& key, float value);
    static void SetString(const std::string& key, const std::string& value);

    static bool HasKey(const std::string& key);
    static void DeleteKey(const std::string& key);
    static void DeleteAll();
    // Writes now, so that not even a power cut takes it back; raises PreferencesError when that
    // fails.
    static void Save();

    // Reads the file, empty when there is none; a damaged one is set aside, with an error logged.
    static void Open(const std::filesystem::path& file);
    // The frame loop's step: writes what changed. After a failure, which is logged, it's tried
    // again with the next change and like everything Unsaved.
    static void SaveChanges();
};

}  // namespace engine
