#pragma once

#include <string>

#include "core/Namespace.h"
#include "engine/object/Event.h"

namespace game {

// The maker's common plug-in on Android.
class FenuCommonAndroid {
public:
    // The device's code for its language, such as "zh_CN"; "en-US" elsewhere.
    static std::string GetCurrentLanguage();
    static bool IsAppInstalled(const std::string& packageName);

    // Nobody raises these.
    static Event<>& shareContentSucceeded();
    static Event<>& shareContentCancelled();
    static Event<const std::string&>& shareContentFailed();
};

}  // namespace game
