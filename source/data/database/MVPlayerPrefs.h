#pragma once

#include <string>

#include "core/Namespace.h"

namespace game {

// Typed access to the small values that services keep outside the game database. The type of the
// default chooses the form; a bool is stored as the whole number 1 or 0.
class MVPlayerPrefs {
public:
    static int GetValue(const std::string& key, int defaultv);
    static bool GetValue(const std::string& key, bool defaultv);
    static float GetValue(const std::string& key, float defaultv);
    static std::string GetValue(const std::string& key, const std::string& defaultv);
    static std::string GetValue(const std::string& key, const char* defaultv);
    static void SetValue(const std::string& key, int value);
    static void SetValue(const std::string& key, bool value);
    static void SetValue(const std::string& key, float value);
    static void SetValue(const std::string& key, const std::string& value);
    static void SetValue(const std::string& key, const char* value);

    static bool HasKey(const std::string& key);
    static void DeleteKey(const std::string& key);
    static void DeleteAll();
    // Writes them to the disk now; a failure is logged and goes no further.
    static void Save();
};

}  // namespace game
