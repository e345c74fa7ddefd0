/*
 * Lets the game start without a server: it reads the configured kind of sync, warns unless that is
 * Off, and resolves the promise in either case.
 */
#include "online/ModelSyncService.h"

#include <fmt/format.h>
#include <strings.h>

#include "engine/device/Console.h"
#include "engine/object/Enums.h"
#include "kernel/settings/ConfigurationService.h"

namespace game {

// The name is compared without regard to case, so "off" gives Off. A missing key gives Continuous
// silently, while an unknown word such as "sometimes" is logged as an error and gives OnDemand.
ModelSyncService::SyncType ModelSyncService::ReadSyncType() {
    const DataElement configured = ConfigurationService::ReadConnection()["syncType"];
    if (configured.IsNull()) return SyncType::Continuous;
    const std::string text = configured.ToString();
    std::optional<SyncType> type;
    EachEnumValue<SyncType>([&](SyncType value, std::string_view name) {
        if (strcasecmp(text.c_str(), std::string(name).c_str()) == 0) type = value;
    });
    if (!type)
        Console::Error(fmt::format(
            "Wrong configuraton in connection config file, the syncType key is not of the type "
            "SyncType \n Message received:there is no \"{}\"",
            text));
    return type.value_or(SyncType::OnDemand);
}

Promise<> ModelSyncService::TryConnectToServer() {
    if (ReadSyncType() != SyncType::Off)
        Console::Warning("ModelSync: this game knows no server; it goes on with its own data.");
    // Resolved whatever the setting says, since whoever waits for this promise would otherwise
    // never go on.
    m_connected.Resolve();
    return m_connected;
}

}  // namespace game
