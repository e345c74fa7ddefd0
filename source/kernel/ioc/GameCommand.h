#pragma once

#include <string>

#include "core/Namespace.h"
#include "engine/device/Console.h"
#include "engine/ioc/Command.h"

namespace game {

// The base of the framework's commands: writes to the console under its class's name.
class GameCommand : public Command {
public:
    void Inject(Injector& injector) override;

    const std::string& Tag() const { return ClassName(); }

protected:
    void Log(std::string_view message);
    void Log(std::string_view tag, std::string_view message);

    Ref<TaggedLogger> logger;
};

}  // namespace game
