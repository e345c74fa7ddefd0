#pragma once

#include "kernel/ioc/GameCommand.h"
#include "presentation/sound/SoundManager.h"

namespace game {

// Mutes the game, or lets it sound again, as a signal with a bool says. None is bound to it.
class PauseGameMusicCommand : public GameCommand {
public:
    void Inject(Injector& injector) override;
    void Execute() override;

private:
    Ref<SoundManager> soundManager;
    bool mute = false;
};

}  // namespace game
