#include "publishing/ads/DravoBannersService.h"

#include <filesystem>

#include "engine/device/Application.h"
#include "publishing/sdk/DravoUtils.h"

namespace game {

namespace fs = std::filesystem;

bool AndroidDravoBannersService::Setup() {
    DravoBannersUtils::CopyHouseAdsDirToMvdravoFolder();
    const JavaObject delegate =
        JavaObject::New("com.morvane.dravosdk.engine.EngineBannersDelegate");
    if (!delegate) Console::Log("com.morvane.dravosdk.engine.EngineBannersDelegate NULL");
    const JavaObject activity = DravoUtils::CurrentActivity();
    if (!activity || !activity.Call<JavaObject>("getApplicationContext"))
        Console::Log("Null Java activity Application Context !");
    // The layout is the SDK's own.
    _sm->JavaClass().Call("setBannersDelegateAndLayout", nullptr, delegate);
    return true;
}

// Unpacked aside and renamed: what was broken off in the middle is done again at the next start.
void DravoBannersUtils::CopyHouseAdsDirToMvdravoFolder() {
    const fs::path folder = DravoUtils::temporaryCachePath() / "mvdravo";
    const fs::path target = folder / "houseAds", work = folder / "unpacking";
    try {
        // None came with this game. (Inside of a package files can't be looked for.)
        const fs::path& shipped = Application::Facts().shippedFolder;
        if (fs::is_directory(shipped) && !fs::exists(shipped / "mvdravo/houseAds.zip")) return;
        if (fs::exists(target)) return;
        fs::remove_all(work);
        DravoUtils::MakeDir(work);
        const fs::path unpacked = work / "houseAds";
        // There may be none in it, or the device can't do it.
        if (!DravoUtils::Unzip("mvdravo/houseAds.zip", work) || !fs::exists(unpacked)) return;
        if (fs::exists(unpacked / "houseAds.json_google"))
            fs::copy_file(unpacked / "houseAds.json_google", unpacked / "houseAds.json",
                          fs::copy_options::overwrite_existing);
        fs::rename(unpacked, target);
        fs::remove_all(work);
    } catch (const std::exception& error) {
        Console::Write(LineKind::Exception, error.what());
        Console::Error("Didn't manage to move houseAds to destination folder.");
    }
}

}  // namespace game
