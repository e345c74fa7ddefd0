#pragma once

#include <string>

#include "core/Namespace.h"

namespace game {

class VeskConstants {
public:
    // The base address of the store of remote images, without a slash at its end: the setting
    // "storageServer" of the configuration document "connection", else an address of no server.
    static std::string StorageServer();
};

}  // namespace game
