#pragma once

#include "data/economy/EconomySignals.h"
#include "kernel/ioc/GameCommand.h"

namespace game {

// Gives the player the rewards of an opened mystery box once more.
class DoubleUpMysteryBoxCommand : public GameCommand {
public:
    void Inject(Injector& injector) override;
    void Execute() override;

private:
    MysteryBoxData mbData;
    Ref<CollectGameElementsSignal> collectGameElementsSignal;
};

}  // namespace game
