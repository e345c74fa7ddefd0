/*
 * Passes messages to the injected logger; until one has been injected, both forms of Log silently
 * drop the message.
 */
#include "kernel/ioc/GameCommand.h"

#include "engine/ioc/Injector.h"

namespace game {

void GameCommand::Inject(Injector& injector) {
    injector(logger);
}

void GameCommand::Log(std::string_view message) {
    if (logger) logger->Log(message);
}

void GameCommand::Log(std::string_view tag, std::string_view message) {
    if (logger) logger->Log(tag, message);
}

}  // namespace game
