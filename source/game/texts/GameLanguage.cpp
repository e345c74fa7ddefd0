/*
 * Maps what the device calls its language to the game's own list, and that to the name of a text.
 * Both steps fall back to English, so a caller gets an answer for whatever the device says.
 */
#include "game/texts/GameLanguage.h"

#include <utility>

#include "core/Namespace.h"
#include "engine/device/Application.h"

namespace game {

GameLanguage GameLanguages::Parse(std::string_view device) {
    using enum GameLanguage;
    // Case counts: "ja_JP" is found by "ja", but "Japanese" needs an entry of its own.
    constexpr std::pair<std::string_view, GameLanguage> Beginnings[] = {
        {"zh_CN", ChineseSimplified},
        {"zh_SG", ChineseSimplified},
        {"ja", Japanese},
        {"ko", Korean},
        {"zh_TW", ChineseTraditional},
        {"zh_HK", ChineseTraditional},
        {"ru", Russia},
        {"Chinese", ChineseSimplified},
        {"Japanese", Japanese},
        {"Korean", Korean},
        {"Russian", Russia},
    };
    // The first match wins, so a longer beginning would have to stand before a shorter one that it
    // starts with.
    for (const auto& [beginning, language] : Beginnings)
        if (device.starts_with(beginning)) return language;
    return English;
}

GameLanguage GameLanguages::OfDevice() {
    return Parse(Application::Facts().language);
}

const char* GameLanguages::GetTextName(GameLanguage language) {
    switch (language) {
        case GameLanguage::ChineseSimplified:
            return "language_zh_hans";
        case GameLanguage::Japanese:
            return "language_ja";
        case GameLanguage::Korean:
            return "language_ko";
        case GameLanguage::ChineseTraditional:
            return "language_zh_hant";
        case GameLanguage::Russia:
            return "language_ru";
        // English lands here, and so would a language added without a case.
        default:
            return "language_en";
    }
}

}  // namespace game
