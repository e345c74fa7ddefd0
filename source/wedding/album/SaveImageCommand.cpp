/*
 * Copies a picture into the user's pictures folder, deletes the source file and reports the
 * outcome. The source goes even when the copy failed, and before endAction runs, so the handler
 * can't read it any more.
 */
#include "wedding/album/SaveImageCommand.h"

#include <cstdlib>
#include <filesystem>

#include "engine/ioc/Injector.h"
#include "engine/resource/Files.h"

namespace game {
namespace {

namespace fs = std::filesystem;

constexpr const char* FolderName = "Wedding Day";

// Empty for a user without a home.
fs::path PicturesFolder() {
    // A relative path is ignored in favour of the home folder: HOME=/home/a gives
    // /home/a/Pictures/Wedding Day.
    const char* given = std::getenv("XDG_PICTURES_DIR");
    if (given && fs::path(given).is_absolute()) return fs::path(given) / FolderName;
    const char* home = std::getenv("HOME");
    return home ? fs::path(home) / "Pictures" / FolderName : fs::path();
}

bool Save(const fs::path& file) {
    const fs::path folder = PicturesFolder();
    if (folder.empty()) return false;
    const auto picture = Files::Read(file);
    return picture && Files::Write(folder / file.filename(), *picture);
}

}  // namespace

void SaveImageCommand::Inject(Injector& injector) {
    GameCommand::Inject(injector);
    injector(ImagePath);
    injector(endAction);
}

void SaveImageCommand::Execute() {
    const bool isSaved = Save(ImagePath);
    std::error_code problem;
    fs::remove(ImagePath, problem);
    endAction(isSaved);
}

}  // namespace game
