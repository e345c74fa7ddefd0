#pragma once

#include <string>

#include "core/Namespace.h"

namespace game {

// Short texts that a crash report shows: what the game did just before.
class ICrashTools {
public:
    virtual ~ICrashTools() = default;
    virtual void AddBreadCrumb(const std::string& crumb) = 0;
    virtual void ClearAllBreadCrumbs() = 0;
};

}  // namespace game
