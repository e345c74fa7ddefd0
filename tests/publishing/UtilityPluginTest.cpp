/*
 * Saves pictures and opens web pages through the utility class, once on a desktop, where the copy
 * lands in the user's picture folder, and once through a Java plugin that works, throws or is
 * missing. Failures must come back as false and not as exceptions.
 */
#include <cstdlib>

#include "engine/resource/Files.h"
#include "publishing/DeviceFixture.h"
#include "publishing/device/FenuCommonAndroid.h"

namespace game {
namespace {

class UtilityPluginTest : public DeviceTest {};

TEST_F(UtilityPluginTest, KeepsPicturesWhereTheDesktopHasThem) {
    options.facts.name = "Gown and Cake";
    Begin();
    const std::filesystem::path& home = files.path;
    files.Add("cake.png", "a picture");
    // The home folder becomes the test's own, and the variables go, so that only the notes written
    // below decide the place.
    setenv("HOME", home.c_str(), 1);
    unsetenv("XDG_PICTURES_DIR");
    unsetenv("XDG_CONFIG_HOME");
    const std::string disk = (home / "disk/photos").string();
    // In turn: a line behind # is skipped and $HOME filled in, also with letters beyond ASCII; a
    // full path is taken as it is; a value without its closing quote and an empty file both lead
    // to Pictures.
    const std::pair<std::string, std::filesystem::path> cases[] = {
        {"# XDG_PICTURES_DIR=\"/no\"\nXDG_PICTURES_DIR=\"$HOME/Изображения\"\n",
         home / "Изображения"},
        {"XDG_MUSIC_DIR=\"/m\"\nXDG_PICTURES_DIR=\"" + disk + "\"\n", disk},
        {"XDG_PICTURES_DIR=\"", home / "Pictures"},
        {"", home / "Pictures"},
    };
    for (const auto& [notes, folder] : cases) {
        const std::filesystem::path kept = folder / "Gown and Cake" / "cake.png";
        // The last two cases share a folder, so a copy left by the one would let the other pass.
        std::filesystem::remove(kept);
        Files::Write(home / ".config/user-dirs.dirs", notes);
        EXPECT_TRUE(FenuUtilityAndroid::SaveImageToGallery(home / "cake.png", "cake"));
        EXPECT_EQ(Files::Read(kept), "a picture") << notes;
    }
    EXPECT_FALSE(FenuUtilityAndroid::SaveImageToGallery(home / "none.png", "none"));
}

TEST_F(UtilityPluginTest, MayBeMissingOrFail) {
    device->Tell("FenuUtilityPlugin.saveImageToGallery",
                 [](const JavaValues&) -> JavaValue { throw JavaError("no room"); });
    EXPECT_FALSE(FenuUtilityAndroid::SaveImageToGallery("/cake.png", "cake"));
    device->Tell("FenuUtilityPlugin.saveImageToGallery", true);
    EXPECT_TRUE(FenuUtilityAndroid::SaveImageToGallery("/cake.png", "cake"));
    // The call that threw is recorded too, hence two.
    EXPECT_EQ(CountCalls("FenuUtilityPlugin.saveImageToGallery(/cake.png, cake)"), 2);
    EXPECT_TRUE(FenuUtilityAndroid::OpenWebView("https://example.com"));
    device->Lose("com.fenuvale.fenuutilityplugin.FenuUtilityPlugin");
    EXPECT_FALSE(FenuUtilityAndroid::SaveImageToGallery("/cake.png", "cake"));
    EXPECT_FALSE(FenuUtilityAndroid::OpenWebView("https://example.com"));
}

}  // namespace
}  // namespace game
