#pragma once

#include "kernel/ioc/GameCommand.h"

namespace game {

// Silences the game while something else sounds, or lets it be heard again, as a signal with a bool
// says. The output itself falls silent: voices and tools play apart from the sound manager's
// layers, and what the player has muted stays as it was.
class PauseGameMusicCommand : public GameCommand {
public:
    void Inject(Injector& injector) override;
    void Execute() override;

private:
    bool mute = false;
};

}  // namespace game
