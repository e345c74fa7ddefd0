/*
 * Reads the connection document afresh at each call, independent of what a ConfigurationService
 * loaded earlier.
 */
#include "kernel/settings/VeskConstants.h"

#include "core/document/DataElement.h"
#include "kernel/settings/ConfigurationService.h"

namespace game {

std::string VeskConstants::StorageServer() {
    const DataElement server = ConfigurationService::ReadConnection()["storageServer"];
    return server.IsNull() ? "https://storage.invalid" : server.ToString();
}

}  // namespace game
