#pragma once

#include "engine/device/Console.h"
#include "publishing/permissions/IAndroidPermissionWrapper.h"

namespace game {

// Asks the publishing SDK for the device's permissions. What the device can't be asked for counts
// as refused.
class DravoAndroidPermissionsWrapper : public Object, public IAndroidPermissionWrapper {
public:
    static constexpr const char* Tag = "DravoAndroidPermissionsWrapper";

    void Inject(Injector& injector) override;

    bool IsPermissionGranted(const std::string& permission) override;
    bool ShouldShowRequestPermissionRationale(const std::string& permission) override;
    Promise<PermissionRequestResult> RequestPermissions(
        const std::vector<std::string>& permissions) override;

private:
    struct Request {
        std::vector<std::string> permissions;
        Promise<PermissionRequestResult> answer;
    };
    void OnAnswer(const std::vector<std::string>& names, const std::vector<bool>& granted);

    Ref<TaggedLogger> logger;
    std::vector<Request> m_requests;
};

}  // namespace game
