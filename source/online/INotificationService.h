/*
 * Declares what the game can ask of the device's notifications: show one now, show one at a date,
 * or show one again and again. The id given when posting or scheduling is the same number that
 * cancelling and hiding take, so callers must keep it.
 */
#pragma once

#include <string>

#include "core/Namespace.h"
#include "engine/routine/Clock.h"

namespace game {

// Notifications that the device shows, now or later, each with an id.
class INotificationService {
public:
    virtual ~INotificationService() = default;
    virtual bool IsInitialised() const = 0;
    virtual bool Initialize() = 0;
    virtual void PostNotification(const std::string& title, const std::string& text, int id,
                                  const std::string& notificationProfile) = 0;
    virtual void ScheduleNotification(Date triggerDateTime, const std::string& title,
                                      const std::string& text, int id,
                                      const std::string& notificationProfile) = 0;
    // The first showing is at the given date, and the interval counts in seconds: 86400 asks for
    // one a day.
    virtual void ScheduleNotificationRepeating(Date firstTriggerDateTime, int intervalSeconds,
                                               const std::string& title, const std::string& text,
                                               int id, const std::string& notificationProfile) = 0;
    virtual bool NotificationsEnabled() const = 0;
    virtual void SetNotificationsEnabled(bool enabled) = 0;
    // Cancelling and hiding are separate requests, each with a form for one id and a form for all.
    virtual void CancelNotification(int id) = 0;
    virtual void HideNotification(int id) = 0;
    virtual void CancelAllNotifications() = 0;
    virtual void HideAllNotifications() = 0;
    // The number at the game's icon.
    virtual int GetBadge() = 0;
    virtual void SetBadge(int badgeNumber) = 0;
};

}  // namespace game
