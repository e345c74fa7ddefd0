#pragma once

#include <map>
#include <string>
#include <vector>

#include "core/Namespace.h"
#include "engine/ioc/Signal.h"

namespace game {

// A notification as the device hands it back.
struct NotificationData {
    std::string title;
    std::string text;
    int id = 0;
    std::map<std::string, std::string> userData;
};

class NotificationClickedSignal : public Signal<NotificationData> {};
class NotificationsReceivedSignal : public Signal<std::vector<NotificationData>> {};

}  // namespace game
