#include "publishing/device/FenuCommonAndroid.h"

#include "engine/device/Application.h"
#include "engine/java/JavaObject.h"

namespace game {
namespace {

constexpr const char* Common = "com.fenuvale.fenucommonplugin.FenuCommonPlugin";
constexpr const char* Utility = "com.fenuvale.fenuutilityplugin.FenuUtilityPlugin";

// What a plug-in answers; the fallback on other platforms, and on a device where it fails.
template <class R, class... A>
R Ask(const char* plugin, R fallback, const std::string& method, const A&... arguments) {
    if (Application::Facts().platform != Platform::Android) return fallback;
    Guarded("asking the device for " + method, [&] {
        const JavaObject type = JavaObject::Class(plugin);
        if (type) fallback = type.Call<JavaObject>("instance").Call<R>(method, arguments...);
    });
    return fallback;
}

}  // namespace

std::string FenuCommonAndroid::GetCurrentLanguage() {
    return Ask(Common, std::string("en-US"), "getCurrentLanguage");
}

bool FenuCommonAndroid::IsAppInstalled(const std::string& packageName) {
    return Ask(Common, false, "isAppInstalled", packageName);
}

Event<>& FenuCommonAndroid::shareContentSucceeded() {
    static Event<> event;
    return event;
}
Event<>& FenuCommonAndroid::shareContentCancelled() {
    static Event<> event;
    return event;
}
Event<const std::string&>& FenuCommonAndroid::shareContentFailed() {
    static Event<const std::string&> event;
    return event;
}

bool FenuUtilityAndroid::SaveImageToGallery(const std::string& file, const std::string& title) {
    return Ask(Utility, false, "saveImageToGallery", file, title);
}

void FenuUtilityAndroid::OpenWebView(const std::string& url) {
    Ask(Utility, false, "openWebView", url);
}

}  // namespace game
