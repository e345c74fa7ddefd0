#include "kernel/settings/VeskConstants.h"

#include "data/document/DataElement.h"
#include "kernel/boot/GameApplication.h"

namespace game {

std::string VeskConstants::StorageServer() {
    const DataElement server = GameApplication::GetConfiguration("connection")["storageServer"];
    return server.IsNull() ? "https://storage.invalid" : server.ToString();
}

}  // namespace game
