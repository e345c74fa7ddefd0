/*
 * Describes a scheduled notification as a read-only object behind a shared pointer, and the
 * service that creates and lists such objects. Schedule takes the same four values that the
 * notification later reports.
 */
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/routine/Clock.h"
#include "kernel/services/IService.h"

namespace game {

// A notification that the device shows at a later time.
class ILocalGameNotifiation {
public:
    virtual ~ILocalGameNotifiation() = default;
    virtual const std::string& Title() const = 0;
    virtual const std::string& Body() const = 0;
    virtual const std::string& Image() const = 0;
    virtual Date Time() const = 0;
};
using NotificationPtr = std::shared_ptr<ILocalGameNotifiation>;

// Holds its own copies of the texts and has no setters, so the values stay as constructed. The
// text getters return references that last only as long as the notification.
class LocalGameNotification : public ILocalGameNotifiation {
public:
    LocalGameNotification(std::string title, std::string body, std::string image, Date time)
        : _title(std::move(title)), _body(std::move(body)), _image(std::move(image)), _time(time) {}

    const std::string& Title() const override { return _title; }
    const std::string& Body() const override { return _body; }
    const std::string& Image() const override { return _image; }
    Date Time() const override { return _time; }

private:
    std::string _title, _body, _image;
    Date _time;
};

class ILocalNotificationServices : public virtual IService {
public:
    // Pending hands out a reference, not a copy: take a copy before looping if the loop may
    // schedule more.
    virtual NotificationPtr Schedule(const std::string& title, const std::string& body,
                                     const std::string& image, Date time) = 0;
    // In the order in which they were scheduled.
    virtual const std::vector<NotificationPtr>& Pending() const = 0;
};

}  // namespace game
