#pragma once

#include "kernel/ioc/GameCommand.h"

namespace game {

// Notes that requests have come.
class OnRequestReceivedCommand : public GameCommand {
public:
    void Execute() override { Log("Execute"); }
};

}  // namespace game
