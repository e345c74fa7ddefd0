/*
 * Passes an injected bool to the audio output: Inject has to fill mute before Execute runs, then
 * true silences the output and false lets it sound again.
 */
#include "presentation/sound/PauseGameMusicCommand.h"

#include "engine/audio/AudioOutput.h"
#include "engine/ioc/Injector.h"

namespace game {

void PauseGameMusicCommand::Inject(Injector& injector) {
    GameCommand::Inject(injector);
    injector(mute);
}

void PauseGameMusicCommand::Execute() {
    Log("PauseGameMusicCommand executed!");
    Log(mute ? "PauseGameMusicCommand - Attempting to mute game sounds"
             : "PauseGameMusicCommand - Attempting to unmute game sounds");
    AudioOutput::SetSilent(mute);
}

}  // namespace game
