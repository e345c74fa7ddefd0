#pragma once

#include <optional>
#include <string>

#include "engine/ioc/Signal.h"
#include "kernel/ioc/GameCommand.h"
#include "publishing/device/GamePluginManager.h"

namespace game {

// Hands a picture's file over to the user's own pictures, if the player allows it; then the file is
// gone. The player is told whether it was saved, and so is the sender.
class SaveImageSignal : public Signal<std::string, Handler<bool>> {
public:
    // The same with a copy, for what is still needed. Without a picture, or without room for it,
    // the player is told that it can't be saved.
    void DispatchCopy(const std::string& name, const std::optional<std::string>& picture,
                      Handler<bool> done);
};

class SaveImageCommand : public GameCommand {
public:
    enum class ProcessResult { None = 0, ProcessSucceed = 1, ProcessFailed = 2 };

    void Inject(Injector& injector) override;
    void Execute() override;

    // How it went. The player is told of an error that has a text.
    void PhotoAlbumSaveImageSucceed();
    void PhotoAlbumSaveImageFailed(const std::string& error);

private:
    Routine SaveImage();

    Ref<GamePluginManager> pluginManager;
    std::string ImagePath;
    Handler<bool> endAction;
    ProcessResult m_result = ProcessResult::None;
    std::string m_error;
};

}  // namespace game
