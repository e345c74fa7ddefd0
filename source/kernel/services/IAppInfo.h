#pragma once

#include <string>

#include "core/Namespace.h"

namespace game {

// What the application is called, by whom.
class IAppInfo {
public:
    virtual ~IAppInfo() = default;
    virtual std::string ApplicationId() = 0;
    virtual std::string BundleIdentifier() = 0;
    virtual std::string BundleVersion() = 0;
};

}  // namespace game
