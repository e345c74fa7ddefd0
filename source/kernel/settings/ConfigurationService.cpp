#include "kernel/settings/ConfigurationService.h"

#include "kernel/boot/GameApplication.h"

namespace game {

void ConfigurationService::Init() {
    _connConfig = GameApplication::GetConfiguration("connection");
}

std::string ConfigurationService::GetConfigParam(const std::string& key) const {
    return _connConfig.ContainsKey(key) ? _connConfig[key].ToString() : Missing;
}

}  // namespace game
