#pragma once

#include "kernel/services/ILocalNotificationServices.h"
#include "kernel/services/NullServices.h"

namespace game {

// Remembers what it was asked for, and reminds the player of nothing.
class NullNotifications : public NullService, public ILocalNotificationServices {
public:
    NotificationPtr Schedule(const std::string& title, const std::string& body,
                             const std::string& image, Date time) override {
        return m_pending.emplace_back(
            std::make_shared<LocalGameNotification>(title, body, image, time));
    }
    const std::vector<NotificationPtr>& Pending() const override { return m_pending; }

private:
    std::vector<NotificationPtr> m_pending;
};

}  // namespace game
