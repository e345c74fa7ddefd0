#pragma once

#include "engine/object/Component.h"
#include "online/NullNotifications.h"

namespace game {

// The local notifications as a component that a kernel's object may carry. The device shows none.
class EngineNotifications : public Component, public ILocalNotificationServices {
public:
    TaskPtr GetInitializer(IServiceResolver& resolver) override {
        return _null.GetInitializer(resolver);
    }
    NotificationPtr Schedule(const std::string& title, const std::string& body,
                             const std::string& image, Date time) override {
        return _null.Schedule(title, body, image, time);
    }
    const std::vector<NotificationPtr>& Pending() const override { return _null.Pending(); }

private:
    NullNotifications _null;
};

}  // namespace game
