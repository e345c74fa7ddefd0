#pragma once

#include "kernel/ioc/GameCommand.h"
#include "presentation/sound/SoundManager.h"

namespace game {

// Silences the game while something else sounds, or lets it be heard again, as a signal with a bool
// says.
class PauseGameMusicCommand : public GameCommand {
public:
    void Inject(Injector& injector) override;
    void Execute() override;

private:
    Ref<SoundManager> soundManager;
    bool mute = false;
};

}  // namespace game
