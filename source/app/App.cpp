#include "app/App.h"

#include <fmt/format.h>
#include <unistd.h>

#include <cerrno>
#include <cstdlib>
#include <cstring>

#include "album/AlbumTypes.h"
#include "app/AppBindings.h"
#include "app/PlainServices.h"
#include "app/showroom/Showroom.h"
#include "beauty/BeautyTypes.h"
#include "characters/CharacterTypes.h"
#include "core/CoreTypes.h"
#include "data/DataTypes.h"
#include "engine/device/Console.h"
#include "game/GameTypes.h"
#include "game/texts/GameLanguage.h"
#include "game/texts/GameLocalization.h"
#include "kernel/KernelTypes.h"
#include "kernel/ioc/ContextBindings.h"
#include "kernel/settings/VeskSettingsData.h"
#include "online/OnlineTypes.h"
#include "painting/PaintingTypes.h"
#include "presentation/PresentationTypes.h"
#include "publishing/PublishingTypes.h"
#include "publishing/sdk/DravoMgr.h"
#include "publishing/sdk/QuietDevice.h"
#include "social/SocialTypes.h"
#include "wardrobe/WardrobeTypes.h"
#include "wedding/WeddingTypes.h"

namespace game {
namespace {

namespace fs = std::filesystem;

constexpr const char* FolderName = "wedding-day";

// A relative path counts as none, as the XDG rules want it.
fs::path UserFolder(const char* variable, const char* belowHome) {
    const char* given = std::getenv(variable);
    if (given && fs::path(given).is_absolute()) return fs::path(given) / FolderName;
    const char* home = std::getenv("HOME");
    return fs::path(home ? home : "/") / belowHome / FolderName;
}

bool CanWrite(const fs::path& folder) {
    std::error_code error;
    fs::create_directories(folder, error);
    if (error) errno = error.value();
    return !error && access(folder.c_str(), W_OK) == 0;
}

// The game needs a place for its files even where the user's own can't be written.
fs::path Writable(const fs::path& folder, const char* variable) {
    if (CanWrite(folder)) return folder;
    const std::string reason = std::strerror(errno);
    std::string spare = (fs::temp_directory_path() / "wedding-day-XXXXXX").string();
    if (!mkdtemp(spare.data())) spare = folder.string();
    Console::Error(fmt::format(
        "{} can't be written ({}), so nothing will be remembered there after this game. Make it "
        "writable, or name another folder in {}.",
        folder.string(), reason, variable));
    return spare;
}

}  // namespace

EngineOptions App::Options(const fs::path& project) {
    EngineOptions options;
    options.contentFolders = {project / "content/*", project / "build/content"};
    options.facts.shippedFolder = project / "build/content";
    options.facts.dataFolder =
        Writable(UserFolder("XDG_DATA_HOME", ".local/share"), "XDG_DATA_HOME");
    options.facts.cacheFolder = Writable(UserFolder("XDG_CACHE_HOME", ".cache"), "XDG_CACHE_HOME");
    options.nativeSide = MakeQuietDevice();
#ifdef DEBUG_BUILD
    options.facts.isDebugBuild = true;
#endif
    return options;
}

void App::EnterRooms() {
    GameApplication::Reset();
    VeskSettingsData::Reset();
    DravoMgr::Reset();
    ContextBindings::Reset();

    AddCoreTypes();
    AddKernelTypes();
    AddDataTypes();
    AddPresentationTypes();
    AddGameTypes();
    AddPublishingTypes();
    AddOnlineTypes();
    AddSocialTypes();
    AddCharacterTypes();
    AddPaintingTypes();
    AddAlbumTypes();
    AddWardrobeTypes();
    AddBeautyTypes();
    AddWeddingTypes();
    Types::Add<Showroom>();

    AddKernelBindings();
    AddDataBindings();
    AddPresentationBindings();
    AddGameBindings();
    AddPublishingBindings();
    AddOnlineBindings();
    AddSocialBindings();
    AddCharacterBindings();
    AddPaintingBindings();
    AddAlbumBindings();
    AddWardrobeBindings();
    AddBeautyBindings();
    AddWeddingBindings();
    AddAppBindings();
    GameApplication::SetDefaults(std::make_shared<PlainServices>());
}

std::shared_ptr<LevelLoad> App::Start(const std::string& level) {
    EnterRooms();
    // The device's language, whatever was spoken here before.
    GameLocalization::localizationHasBeenSet(true);
    GameLocalization::language(GameLanguages::GetTextName(GameLanguages::OfDevice()));
    return Levels::Load(level);
}

}  // namespace game
