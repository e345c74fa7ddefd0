#include "presentation/sound/PauseGameMusicCommand.h"

#include "engine/ioc/Injector.h"

namespace game {

void PauseGameMusicCommand::Inject(Injector& injector) {
    GameCommand::Inject(injector);
    injector(soundManager);
    injector(mute);
}

void PauseGameMusicCommand::Execute() {
    Log("PauseGameMusicCommand executed!");
    if (mute) {
        Log("PauseGameMusicCommand - Attempting to mute game sounds");
        soundManager->MuteAllLayers();
    } else {
        Log("PauseGameMusicCommand - Attempting to unmute game sounds");
        soundManager->UnMuteAllLayers(true);
    }
}

}  // namespace game
