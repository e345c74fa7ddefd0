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

// The maker's utility plug-in on Android; elsewhere nothing happens.
class FenuUtilityAndroid {
public:
    // Hands a picture's file over to the player's own pictures. False when it didn't work.
    static bool SaveImageToGallery(const std::string& file, const std::string& title);
    // Shows a page over the game, which goes on below it. False when it can't.
    static bool OpenWebView(const std::string& url);
};

}  // namespace game
