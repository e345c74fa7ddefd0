/*
 * Takes the place of a notification service where none is to be shown: it counts as initialised
 * from the start, and the one thing it remembers is whether notifications are enabled.
 */
#pragma once

#include "kernel/services/NullServices.h"
#include "online/INotificationService.h"

namespace game {

// Says on the console what it was asked for, and shows nothing.
class NullNotificationService : public NullService, public INotificationService {
public:
    // True even before Initialize was called, so no order of calls has to be kept.
    bool IsInitialised() const override { return true; }
    bool Initialize() override;
    void PostNotification(const std::string&, const std::string&, int, const std::string&) override;
    void ScheduleNotification(Date, const std::string&, const std::string&, int,
                              const std::string&) override;
    void ScheduleNotificationRepeating(Date, int, const std::string&, const std::string&, int,
                                       const std::string&) override;
    bool NotificationsEnabled() const override { return notificationsEnabled; }
    void SetNotificationsEnabled(bool enabled) override { notificationsEnabled = enabled; }
    void CancelNotification(int id) override;
    void HideNotification(int id) override;
    void CancelAllNotifications() override;
    void HideAllNotifications() override;
    // Stays 0 whatever SetBadge was given.
    int GetBadge() override { return 0; }
    void SetBadge(int) override {}

private:
    // Only stored and handed back; the requests are logged even when it is false.
    bool notificationsEnabled = true;
};

}  // namespace game
