#pragma once

#include <string>
#include <vector>

#include "core/collections/Tuple.h"

namespace game {

// What the player answered to a request for permissions.
struct PermissionRequestResult {
    // The names in the order of the request, each with whether it was granted. A name without an
    // answer was not.
    static PermissionRequestResult Create(const std::vector<std::string>& perms,
                                          const std::vector<bool>& isGranted);
    // The first answer for exactly that name; false for one that wasn't asked for.
    bool IsGranted(const std::string& permission) const;

    std::vector<Tuple<std::string, bool>> permissions;
};

}  // namespace game
