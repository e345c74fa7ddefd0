/*
 * Turns permission requests into promises. A request that went out waits in m_requests until the
 * event of the shared AndroidPermissionsWrapper brings an answer, which OnAnswer matches to it by
 * permission name. Without that wrapper the questions answer false and a request is resolved at
 * once with no grants.
 */
#include "publishing/permissions/DravoAndroidPermissionsWrapper.h"

#include <algorithm>

#include "core/utilities/ICollectionExtensions.h"
#include "engine/ioc/Injector.h"
#include "publishing/permissions/AndroidPermissionsWrapper.h"

namespace game {

void DravoAndroidPermissionsWrapper::Inject(Injector& injector) {
    injector(logger);
}

bool DravoAndroidPermissionsWrapper::IsPermissionGranted(const std::string& permission) {
    logger->Log(Tag, "IsPermissionGranted :" + permission);
    const auto device = AndroidPermissionsWrapper::Instance();
    return device && device->CheckSelfPermission(permission);
}

bool DravoAndroidPermissionsWrapper::ShouldShowRequestPermissionRationale(
    const std::string& permission) {
    logger->Log(Tag, "ShouldShowRequestPermissionRationale :" + permission);
    const auto device = AndroidPermissionsWrapper::Instance();
    return device && device->ShouldShowRequestPermissionRationale(permission);
}

Promise<PermissionRequestResult> DravoAndroidPermissionsWrapper::RequestPermissions(
    const std::vector<std::string>& permissions) {
    logger->Log(Tag, "RequestPermissions: " + ICollectionExtensions::ArrayString(permissions));
    const Promise<PermissionRequestResult> answer;
    const auto device = AndroidPermissionsWrapper::Instance();
    if (device) {
        auto& answered = device->OnRequestPermissionsResultEvent;
        // Removing before adding keeps it at one subscription, however many requests are made. It
        // is done for each request because the instance may be a new one after a Reset.
        answered.Remove(this, &DravoAndroidPermissionsWrapper::OnAnswer);
        answered.Add(this, &DravoAndroidPermissionsWrapper::OnAnswer);
    }
    // Only a request that was really sent is kept, since no event would ever resolve another.
    if (device && device->RequestPermissions(permissions))
        m_requests.push_back({permissions, answer});
    else
        answer.Resolve(PermissionRequestResult::Create(permissions, {}));
    return answer;
}

// Every answer comes to everybody who has asked. An empty one means that the player was not asked.
void DravoAndroidPermissionsWrapper::OnAnswer(const std::vector<std::string>& names,
                                              const std::vector<bool>& granted) {
    // One common name is enough: a request for A and B is answered by a message that names only B.
    const auto isAnswered = [&](const Request& request) {
        return names.empty() ||
               std::find_first_of(request.permissions.begin(), request.permissions.end(),
                                  names.begin(), names.end()) != request.permissions.end();
    };
    const auto first = std::stable_partition(m_requests.begin(), m_requests.end(),
                                             [&](const Request& it) { return !isAnswered(it); });
    // The answered ones are copied out and erased before the first is resolved, so that a handler
    // which asks again can add to m_requests without disturbing the loop.
    const std::vector<Request> answered(first, m_requests.end());
    m_requests.erase(first, m_requests.end());
    for (const Request& request : answered)
        request.answer.Resolve(PermissionRequestResult::Create(names, granted));
}

}  // namespace game
