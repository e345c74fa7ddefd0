/*
 * Checks that one device code leads to two independent answers, the game's language and the
 * shelf's, which may differ. Each row sets platform and code, and only then starts the engine with
 * Begin(), so both are looked up under the new facts.
 */
#include "game/texts/GameLanguage.h"
#include "publishing/DeviceFixture.h"
#include "publishing/device/FenuPlatformSpecialSettings.h"

namespace game {
namespace {

class LanguageTest : public DeviceTest {};

// The shelf of the maker's games knows fewer languages than this game, and takes the device's code
// more strictly.
TEST_F(LanguageTest, IsTheGamesOwnBesideTheShelfs) {
    // "zh_CN_#Hans" shows the difference: the game still finds simplified Chinese, while the shelf
    // falls back to English. The platform counts as well: on Linux the shelf answers "zh_TW" with
    // simplified Chinese, though it knows the traditional one on Android.
    const struct {
        Platform platform;
        const char* device;
        GameLanguage game;
        FenuLanguage shelf;
    } cases[] = {
        {Platform::Android, "zh_CN", GameLanguage::ChineseSimplified,
         FenuLanguage::ChineseSimplified},
        {Platform::Android, "zh_CN_#Hans", GameLanguage::ChineseSimplified, FenuLanguage::English},
        {Platform::Android, "zh_HK", GameLanguage::ChineseTraditional,
         FenuLanguage::ChineseTraditional},
        {Platform::Android, "ru_RU", GameLanguage::Russia, FenuLanguage::English},
        {Platform::Android, "pt_BR", GameLanguage::English, FenuLanguage::English},
        {Platform::Linux, "zh_TW", GameLanguage::ChineseTraditional,
         FenuLanguage::ChineseSimplified},
        {Platform::Linux, "ko_KR", GameLanguage::Korean, FenuLanguage::Korean},
    };
    for (const auto& [platform, device, game, shelf] : cases) {
        options.facts.platform = platform;
        options.facts.language = device;
        Begin();
        EXPECT_EQ(GameLanguages::OfDevice(), game) << device;
        EXPECT_EQ(FenuPlatformSpecialSettings::Language(), shelf) << device;
    }
}

}  // namespace
}  // namespace game
