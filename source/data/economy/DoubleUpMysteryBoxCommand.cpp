/*
 * Sends the rewards of a mystery box through CollectGameElementsSignal again, leaving it to that
 * signal's command to hand them out.
 */
#include "data/economy/DoubleUpMysteryBoxCommand.h"

#include "engine/ioc/Injector.h"

namespace game {

void DoubleUpMysteryBoxCommand::Inject(Injector& injector) {
    GameCommand::Inject(injector);
    injector(mbData);
    injector(collectGameElementsSignal);
}

void DoubleUpMysteryBoxCommand::Execute() {
    Log(Tag(), "Doubling up mystery box prizes");
    collectGameElementsSignal->Dispatch(mbData.rewards);
}

}  // namespace game
