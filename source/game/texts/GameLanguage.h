#pragma once

#include <string_view>

namespace game {

// The languages that the game speaks.
enum class GameLanguage {
    English = 0,
    ChineseSimplified = 1,
    Japanese = 2,
    Korean = 3,
    ChineseTraditional = 4,
    Russia = 5,
};

class GameLanguages {
public:
    // From a device's code ("zh_CN") or the name of its language ("Chinese"); English for others.
    static GameLanguage Parse(std::string_view device);
    // As the device says.
    static GameLanguage OfDevice();
    // What GameLocalization calls it.
    static const char* GetTextName(GameLanguage language);
};

}  // namespace game
