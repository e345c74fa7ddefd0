/*
 * Pairs the requested names with the answers by their position, and looks an answer up by name.
 */
#include "kernel/services/PermissionRequestResult.h"

#include <algorithm>

namespace game {

PermissionRequestResult PermissionRequestResult::Create(const std::vector<std::string>& perms,
                                                        const std::vector<bool>& isGranted) {
    PermissionRequestResult result;
    // The names decide the length: names A and B with the single answer true give A granted and B
    // refused, while surplus answers are ignored.
    for (std::size_t i = 0; i < perms.size(); ++i)
        result.permissions.emplace_back(perms[i], i < isGranted.size() && isGranted[i]);
    return result;
}

bool PermissionRequestResult::IsGranted(const std::string& permission) const {
    const auto found =
        std::find_if(permissions.begin(), permissions.end(),
                     [&](const auto& answer) { return answer.Item1() == permission; });
    return found != permissions.end() && found->Item2();
}

}  // namespace game
