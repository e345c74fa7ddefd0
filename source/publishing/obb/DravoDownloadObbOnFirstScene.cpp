/*
 * Holds the first level until the download of the expansion file settles, with either outcome, and
 * then loads the next level by name unless the field turns that off.
 */
#include "publishing/obb/DravoDownloadObbOnFirstScene.h"

#include <algorithm>

#include "engine/device/Console.h"
#include "engine/object/Levels.h"
#include "engine/object/Template.h"
#include "engine/resource/Resources.h"
#include "publishing/obb/DravoObbDownloader.h"

namespace game {

void DravoDownloadObbOnFirstScene::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("ShouldMoveToSecondScene", ShouldMoveToSecondScene);
}

void DravoDownloadObbOnFirstScene::OnCreate() {
    // Also without the file: what the game has must do then.
    DravoObbDownloader::Download().Then(this, [this](bool) { MoveOn(); });
}

void DravoDownloadObbOnFirstScene::MoveOn() {
    if (!ShouldMoveToSecondScene) return;
    const std::string folder = "Levels/";
    const auto levels = Resources::List(folder, typeid(Template));
    // Finds the first name greater than the current one, which needs a sorted list: with Levels/A,
    // Levels/B and Levels/C, level B leads to Levels/C, loaded as C.
    const auto next = std::ranges::upper_bound(levels, folder + Levels::CurrentName());
    if (next == levels.end()) return Console::Error("There is no level after this one.");
    Levels::Load(next->substr(folder.size()));
}

}  // namespace game
