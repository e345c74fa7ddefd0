#pragma once

#include "core/Namespace.h"
#include "engine/ioc/Command.h"

namespace game {

// The game reminds nobody of anything: the request is taken, and that is all.
class RequestGeneralLocalNotificationCommand : public Command {
public:
    void Execute() override {
        Retain();
        Release();
    }
};

}  // namespace game
