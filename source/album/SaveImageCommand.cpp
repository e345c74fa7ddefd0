#include "album/SaveImageCommand.h"

#include <cstdlib>
#include <fstream>
#include <memory>

#include "engine/ioc/Injector.h"
#include "engine/resource/Files.h"
#include "game/texts/GameLocalization.h"
#include "game/utilities/FNLog.h"

namespace game {
namespace {

namespace fs = std::filesystem;

constexpr const char* FolderName = "Wedding Day";

// As the desktop has noted it: each language has its own name for that folder, and users move it.
fs::path FolderOfDesktop(const fs::path& home) {
    constexpr std::string_view Home = "$HOME", Entry = "XDG_PICTURES_DIR=\"";
    const char* settings = std::getenv("XDG_CONFIG_HOME");
    std::ifstream notes((settings && *settings ? fs::path(settings) : home / ".config") /
                        "user-dirs.dirs");
    for (std::string line; std::getline(notes, line);) {
        if (!line.starts_with(Entry)) continue;
        std::string folder = line.substr(Entry.size(), line.find('"', Entry.size()) - Entry.size());
        if (folder.starts_with(Home)) folder.replace(0, Home.size(), home.string());
        if (fs::path(folder).is_absolute()) return folder;
    }
    return home / "Pictures";
}

bool Save(const fs::path& file) {
    const fs::path folder = SaveImageCommand::PicturesFolder();
    if (folder.empty()) return false;
    const auto picture = Files::Read(file);
    return picture && Files::Write(folder / file.filename(), *picture);
}

}  // namespace

fs::path SaveImageCommand::PicturesFolder() {
    const char* given = std::getenv("XDG_PICTURES_DIR");
    if (given && fs::path(given).is_absolute()) return fs::path(given) / FolderName;
    const char* home = std::getenv("HOME");
    return home ? FolderOfDesktop(home) / FolderName : fs::path();
}

void SaveImageCommand::Inject(Injector& injector) {
    GameCommand::Inject(injector);
    injector(ImagePath);
    injector(endAction);
    injector(pluginManager);
}

void SaveImageCommand::Execute() {
    Retain();
    pluginManager->StartRoutine(SaveImage());
}

Routine SaveImageCommand::SaveImage() {
    const auto isAllowed = std::make_shared<bool>(false);
    Routine request = pluginManager->RequestPremission(
        GamePluginManager::PERMISSION_WRITE_EXTERNAL_STORAGE,
        GameLocalization::Get("txt_permission_rationale_save_to_gallery"),
        [isAllowed](bool isGranted) { *isAllowed = isGranted; });
    co_yield request;
    if (*isAllowed && Save(ImagePath))
        PhotoAlbumSaveImageSucceed();
    else
        PhotoAlbumSaveImageFailed(m_error);
    const bool isSaved = m_result == ProcessResult::ProcessSucceed;
    FNLog::ShowPopMsg(isSaved ? GameLocalization::Get("txt_prompt_info_share_photo_album_succeed")
                              : GameLocalization::Get("txt_prompt_info_share_photo_album_failed") +
                                    "\n" + m_error);
    std::error_code problem;
    fs::remove(ImagePath, problem);
    const Handler<bool> tell = endAction;
    Release();
    tell(isSaved);
}

void SaveImageCommand::PhotoAlbumSaveImageSucceed() {
    Console::Log("GamePluginManager->PhotoAlbumSaveImageSucceed. ");
    m_result = ProcessResult::ProcessSucceed;
}

void SaveImageCommand::PhotoAlbumSaveImageFailed(const std::string& error) {
    Console::Log("GamePluginManager->PhotoAlbumSaveImageFailed: " + error);
    m_error = error;
    m_result = ProcessResult::ProcessFailed;
}

}  // namespace game
