#pragma once

#include <optional>
#include <string>

#include "core/Namespace.h"
#include "engine/java/JavaProxy.h"

namespace game {

// What the SDK calls on its own threads, and waits for. Its messages go to the hub before the next
// frame; only the scene's name is answered at once.
class EngineSyncDelegate : public JavaProxy {
public:
    EngineSyncDelegate() : JavaProxy("com.morvane.dravosdk.services.EngineSyncDelegate") {}

    JavaValue Call(const std::string& method, const JavaValues& arguments) override;

    // A message without a name does nothing.
    static void sendSyncMessage(const std::optional<std::string>& methodName,
                                const std::string& message);
    static std::optional<std::string> sendSyncMessageWithReturn(
        const std::optional<std::string>& methodName, const std::string& message);
};

}  // namespace game
