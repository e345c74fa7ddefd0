#pragma once

#include <string>
#include <vector>

#include "core/Namespace.h"
#include "engine/java/JavaObject.h"
#include "engine/object/Event.h"

namespace game {

// What the player answered, each permission with its own flag.
struct PermissionAnswers {
    // From "name;flag;name;flag": a flag that is no truth in any letter case counts as false, and a
    // name without a flag is left out.
    static PermissionAnswers Parse(const std::string& message);

    std::vector<std::string> permissions;
    std::vector<bool> granted;
};

// The device's permissions, which the player grants while the game runs.
class AndroidPermissionsWrapper : public Object {
public:
    // None while the device has no Java object for it; the next use tries again.
    static Ref<AndroidPermissionsWrapper> Instance();
    static void Reset();

    bool CheckSelfPermission(const std::string& permission);
    // Whether the game should explain first why it asks.
    bool ShouldShowRequestPermissionRationale(const std::string& permission);
    // The answer comes as an event, whoever asked; none comes when this is false.
    bool RequestPermissions(const std::vector<std::string>& permissions);

    void PassOnRequestPermissionsResult(const std::vector<std::string>& permissions,
                                        const std::vector<bool>& granted) {
        OnRequestPermissionsResultEvent.Invoke(permissions, granted);
    }
    void OnRequestPermissionsResult(const std::string& message);

    Event<const std::vector<std::string>&, const std::vector<bool>&>
        OnRequestPermissionsResultEvent;

private:
    bool createJavaObject();
    bool Ask(const std::string& method, const std::string& permission);

    JavaObject _androidJavaObject;
};

}  // namespace game
