#pragma once

#include <string>
#include <vector>

#include "core/Namespace.h"
#include "engine/ioc/Signal.h"

// Sent after the server's data has been stored, with the names of what it changed; a name may occur
// more than once. Models reload on them.
namespace game {

// Configuration tables.
class SyncConfigsSignal : public Signal<std::vector<std::string>> {};
// State documents.
class SyncStatesSignal : public Signal<std::vector<std::string>> {};
// Shared-state tables.
class SyncSharedStateSignal : public Signal<std::vector<std::string>> {};

}  // namespace game
