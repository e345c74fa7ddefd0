/*
 * Answers each request with a line on the console and keeps no list of notifications, so there is
 * nothing for a later cancel or hide to find.
 */
#include "online/NullNotificationService.h"

#include "engine/device/Console.h"

namespace game {

// Reports success, so that a caller that depends on the result goes on as with a real service.
bool NullNotificationService::Initialize() {
    Console::Log("Init Notification Service");
    return true;
}

void NullNotificationService::PostNotification(const std::string&, const std::string&, int,
                                               const std::string&) {
    Console::Log("post Notification");
}

// The date is dropped and nothing is queued: the line appears at the time of the call, not at the
// trigger time.
void NullNotificationService::ScheduleNotification(Date, const std::string&, const std::string&,
                                                   int, const std::string&) {
    Console::Log("schedule Notification");
}

void NullNotificationService::ScheduleNotificationRepeating(Date, int, const std::string&,
                                                            const std::string&, int,
                                                            const std::string&) {
    Console::Log("schedule repeating Notification");
}

// The id is logged as given; one that was never posted is treated no differently.
void NullNotificationService::CancelNotification(int id) {
    Console::Log(fmt::format("cancel Notification id: {}", id));
}

void NullNotificationService::HideNotification(int id) {
    Console::Log(fmt::format("hide Notification id: {}", id));
}

void NullNotificationService::CancelAllNotifications() {
    Console::Log("cancel all Notifications");
}

void NullNotificationService::HideAllNotifications() {
    Console::Log("hide all Notifications");
}

}  // namespace game
