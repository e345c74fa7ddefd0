/*
 * Copies a picture into the device's gallery and reports the outcome. The signal carries a path
 * and a handler; the command takes both by injection and starts a routine that asks for the
 * permission, saves, shows a message, deletes the file and at last calls the handler. DispatchCopy
 * first writes a copy to the cache folder, so that the deletion doesn't touch the original.
 */
#include "album/SaveImageCommand.h"

#include <fmt/format.h>

#include <filesystem>
#include <memory>

#include "engine/device/Application.h"
#include "engine/ioc/Injector.h"
#include "engine/resource/Files.h"
#include "game/texts/GameLocalization.h"
#include "game/utilities/FNLog.h"
#include "game/utilities/FNTool.h"
#include "publishing/device/FenuCommonAndroid.h"

namespace game {

void SaveImageSignal::DispatchCopy(const std::string& name,
                                   const std::optional<std::string>& picture, Handler<bool> done) {
    const auto copy = Application::Facts().cacheFolder /
                      fmt::format("wedding_{}_{}.png", name, FNTool::GetTime());
    if (picture) Files::Write(copy, *picture);
    Dispatch(copy.string(), done);
}

void SaveImageCommand::Inject(Injector& injector) {
    GameCommand::Inject(injector);
    injector(ImagePath);
    injector(endAction);
    injector(pluginManager);
}

void SaveImageCommand::Execute() {
    // Pairs with Release at the end of SaveImage, as the routine still uses the members after
    // Execute has returned.
    Retain();
    pluginManager->StartRoutine(SaveImage());
}

Routine SaveImageCommand::SaveImage() {
    // Shared with the callback, so the flag exists for as long as either the callback or the
    // routine holds it.
    const auto isAllowed = std::make_shared<bool>(false);
    Routine request = pluginManager->RequestPremission(
        GamePluginManager::PERMISSION_WRITE_EXTERNAL_STORAGE,
        GameLocalization::Get("txt_permission_rationale_save_to_gallery"),
        [isAllowed](bool isGranted) { *isAllowed = isGranted; });
    co_yield request;
    const std::string title = std::filesystem::path(ImagePath).stem().string();
    if (*isAllowed && FenuUtilityAndroid::SaveImageToGallery(ImagePath, title))
        PhotoAlbumSaveImageSucceed();
    else
        PhotoAlbumSaveImageFailed(m_error);
    const bool isSaved = m_result == ProcessResult::ProcessSucceed;
    FNLog::ShowPopMsg(isSaved ? GameLocalization::Get("txt_prompt_info_share_photo_album_succeed")
                              : GameLocalization::Get("txt_prompt_info_share_photo_album_failed") +
                                    "\n" + m_error);
    std::error_code problem;
    // Happens whether it was saved or not; with the error code, a file that is missing doesn't
    // throw.
    std::filesystem::remove(ImagePath, problem);
    // Copied first, because the command's members can't be relied on after Release.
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
