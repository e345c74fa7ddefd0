/*
 * Loads the connection document and answers look-ups from the copy in _connConfig.
 */
#include "kernel/settings/ConfigurationService.h"

#include "engine/device/Guard.h"
#include "kernel/boot/GameApplication.h"

namespace game {

DataElement ConfigurationService::ReadConnection() {
    // Declared outside the guarded call, so a failed read still leaves a node to return.
    DataElement connection;
    Guarded("reading the connection's configuration",
            [&] { connection = GameApplication::GetConfiguration("connection"); });
    return connection;
}

std::string ConfigurationService::GetConfigParam(const std::string& key) const {
    return _connConfig.ContainsKey(key) ? _connConfig[key].ToString() : Missing;
}

}  // namespace game
