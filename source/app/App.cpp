/*
 * Prepares and starts the game in two stages. Options picks the data and cache folders, falls back
 * to a spare copy where they can't be written, and fills in the facts for the engine. Start then
 * works inside the engine's life: it registers types and bindings through EnterRooms, checks the
 * level's name and asks for the first level. A scene isn't loaded directly; the boot level is
 * loaded, and the initializer is told to open the scene instead. The flag isDataKept carries the
 * outcome of Options over to IsDataKept.
 */
#include "app/App.h"

#include <fmt/format.h>
#include <unistd.h>

#include <cerrno>
#include <cstdlib>
#include <cstring>
#include <stdexcept>

#include "album/AlbumTypes.h"
#include "app/AppBindings.h"
#include "app/PlainServices.h"
#include "app/SpareFolder.h"
#include "app/showroom/FriendsGarden.h"
#include "app/showroom/Showroom.h"
#include "beauty/BeautyTypes.h"
#include "characters/CharacterTypes.h"
#include "core/CoreTypes.h"
#include "data/DataTypes.h"
#include "engine/device/Application.h"
#include "engine/device/Console.h"
#include "engine/object/Template.h"
#include "engine/resource/Files.h"
#include "engine/resource/Preferences.h"
#include "engine/resource/ResourceFiles.h"
#include "game/GameTypes.h"
#include "game/analytics/FNBehavior.h"
#include "game/data/GameData.h"
#include "game/ids/GameSceneID.h"
#include "game/record/GameRecordStateModel.h"
#include "game/texts/GameLanguage.h"
#include "game/texts/GameLocalization.h"
#include "game/utilities/PlayerKey.h"
#include "kernel/KernelTypes.h"
#include "kernel/boot/GameApplication.h"
#include "kernel/boot/GameInitializer.h"
#include "kernel/ioc/ContextBindings.h"
#include "kernel/settings/VeskSettingsData.h"
#include "online/OnlineTypes.h"
#include "painting/PaintingTypes.h"
#include "presentation/PresentationTypes.h"
#include "publishing/PublishingTypes.h"
#include "publishing/privacy/BirthYear.h"
#include "publishing/sdk/DravoMgr.h"
#include "publishing/sdk/QuietDevice.h"
#include "social/SocialTypes.h"
#include "wardrobe/WardrobeTypes.h"
#include "wedding/WeddingTypes.h"

namespace game {
namespace {

namespace fs = std::filesystem;

constexpr const char* FolderName = "wedding-day";
constexpr const char* ScenesFolderName = "wedding-day-scenes";

// What needs the whole game around it.
bool IsScene(const std::string& level) {
    return GameSceneIDExtensions::GetSceneID(level) != GameSceneID::None;
}

// A relative path counts as none, as the XDG rules want it.
fs::path UserFolder(const char* variable, const char* belowHome, const char* name) {
    const char* given = std::getenv(variable);
    if (given && fs::path(given).is_absolute()) return fs::path(given) / name;
    const char* home = std::getenv("HOME");
    return fs::path(home ? home : "/") / belowHome / name;
}

// Set anew by each call of Options.
bool isDataKept = true;

// Makes the folder if needed and leaves the reason for a failure in errno, where Writable picks it
// up. create_directories reports through its own error code, so that is copied over; access sets
// errno by itself.
bool CanWrite(const fs::path& folder) {
    std::error_code error;
    fs::create_directories(folder, error);
    if (error) errno = error.value();
    return !error && access(folder.c_str(), W_OK) == 0;
}

// Puts a copy that can be written in the place of each file that can't: somebody may have copied
// the game's files from a read-only disk.
void MakeFilesWritable(const fs::path& folder) {
    std::error_code ignored;
    for (const auto& entry : fs::recursive_directory_iterator(folder, ignored)) {
        const fs::path& file = entry.path();
        // Files that can be written are passed over, so their contents aren't read and written
        // again at each start.
        if (!entry.is_regular_file(ignored) || access(file.c_str(), W_OK) == 0) continue;
        const auto bytes = Files::Read(file);
        if (bytes) Files::Write(file, *bytes);
    }
}

// The game needs a place for its files even where the user's own can't be written. It begins there
// with a copy of what can be read.
fs::path Writable(const fs::path& folder, const char* variable) {
    if (CanWrite(folder)) return folder;
    // Kept as text at once, since the system calls made for the spare folder may overwrite errno.
    const std::string reason = std::strerror(errno);
    const auto spare = SpareFolder::Make();
    if (!spare) return folder;
    std::error_code ignored;
    // A folder that doesn't exist gives an empty loop, and the spare one then begins empty.
    for (const auto& entry : fs::recursive_directory_iterator(
             folder, fs::directory_options::skip_permission_denied, ignored)) {
        // The path below the folder is kept: folder/a/b becomes spare/a/b. The iterator names a
        // folder before what lies in it, so the target folder is made before its files are
        // written.
        const fs::path copy = *spare / fs::relative(entry.path(), folder, ignored);
        if (entry.is_directory(ignored))
            fs::create_directories(copy, ignored);
        else if (const auto bytes = Files::Read(entry.path()))
            Files::Write(copy, *bytes);
    }
    Console::Error(fmt::format(
        "{} can't be written ({}), so nothing will be remembered there after this game. Make it "
        "writable, or name another folder in {}.",
        folder.string(), reason, variable));
    return *spare;
}

// Collects the other names on the way, so that the error can list them: Levels/Spa goes in as Spa.
void CheckThatThereIs(const std::string& level) {
    const std::string folder = "Levels/";
    std::string all;
    for (const auto& [path, files] : ResourceFiles::All()) {
        if (path == folder + level) return;
        if (path.starts_with(folder)) all += " " + path.substr(folder.size());
    }
    throw std::invalid_argument(fmt::format("There is no level {}. There are:{}.", level, all));
}

// The title page would ask for the age, and the map would lead from one first step to the next.
void FinishFirstSteps() {
    // An age that is stored already stays as it is.
    if (!Preferences::HasKey(BirthYear::ageGateAgeKey))
        Preferences::SetInt(BirthYear::ageGateAgeKey, 6);
    FNBehavior::SetFirstFlowFinished(true);
    const Ref<GameRecordStateModel> record = GameData::Instance().recordStateModel;
    for (const char* step :
         {PlayerKey::First_Guide_Step_001_Finished, PlayerKey::First_Guide_Step_002_Finished,
          PlayerKey::First_Guide_Step_003_Finished})
        record->SetData(step, true);
}

}  // namespace

EngineOptions App::Options(const fs::path& project, const std::string& level) {
    // FinishFirstSteps writes into the saved data, so a scene started alone gets a folder of its
    // own and the player's real progress stays untouched.
    const char* name = IsScene(level) ? ScenesFolderName : FolderName;
    EngineOptions options;
    options.contentFolders = {project / "content/*", project / "build/content"};
    options.facts.name = "Wedding Day";
    options.facts.company = "Sugar Paste";
    options.facts.bundleId = "com.sugarpaste.weddingday";
    options.facts.shippedFolder = project / "build/content";
    const fs::path data = UserFolder("XDG_DATA_HOME", ".local/share", name);
    options.facts.dataFolder = Writable(data, "XDG_DATA_HOME");
    // Writable gives the same path back unless it moved to a spare folder. The cache folder has no
    // say in this.
    isDataKept = options.facts.dataFolder == data;
    // Comes after Writable, so that it works on the folder really in use, be it the user's or the
    // spare one.
    MakeFilesWritable(options.facts.dataFolder);
    options.facts.cacheFolder =
        Writable(UserFolder("XDG_CACHE_HOME", ".cache", name), "XDG_CACHE_HOME");
    options.nativeSide = MakeQuietDevice();
#ifdef DEBUG_BUILD
    options.facts.isDebugBuild = true;
#endif
    return options;
}

bool App::IsDataKept() {
    return isDataKept;
}

// Can be repeated within one program: the kernel, the settings, DravoMgr and the bindings are
// reset before anything is added. Types come before the search for files, and the bindings after
// both. A new room with types and bindings needs a line in each of the two lists.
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
    Types::Add<FriendsGarden>();
    Types::Add<FriendsPath>();
    Types::Add<GardenEventView>();
    // From here on every kind of file is known.
    ResourceFiles::FindAhead();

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
    // Goes first, because it resets VeskSettingsData, and the debug setting made below has to come
    // after that.
    EnterRooms();
    // Before the kernel decides on the debug panel.
    if (Application::Facts().isEditor) VeskSettingsData::Instance().SetIsDebugEnabled(true);
    // Checked before any loading is asked for, so a wrong name ends the start here with the list
    // of levels.
    if (level != FirstLevel) CheckThatThereIs(level);
    if (IsScene(level)) {
        GameInitializer::OpenInstead(level);
        // Put off until InitDone, since it writes to the record model that GameData holds.
        GameApplication::InitDone().Add([] { FinishFirstSteps(); });
    }
    // A scene such as Spa goes by way of Boot, where the kernel starts; another level is loaded
    // directly.
    const std::string first = IsScene(level) ? FirstLevel : level;
    // The kernel starts without it, too, but into a title page that does nothing.
    const std::string& kernel = GameApplication::s_applicationResourceName;
    // Asked just for Boot: a level that is loaded directly goes ahead without this template.
    if (first == FirstLevel && !GameApplication::LoadFrameworkResource<Template>(kernel))
        throw std::runtime_error("its template " + kernel + " is missing or broken.");
    // The device's language, whatever was spoken here before.
    GameLocalization::localizationHasBeenSet(true);
    GameLocalization::language(GameLanguages::GetTextName(GameLanguages::OfDevice()));
    Levels::PrepareNow(first);
    // Handed back so that the caller can ask it later whether the loading has failed.
    return Levels::Load(first);
}

}  // namespace game
