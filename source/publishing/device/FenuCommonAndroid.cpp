#include "publishing/device/FenuCommonAndroid.h"

#include "engine/device/Application.h"
#include "engine/java/JavaObject.h"

namespace game {
namespace {

// What the plug-in answers; the fallback on other platforms, and on a device where it fails.
template <class R, class... A>
R Ask(R fallback, const std::string& method, const A&... arguments) {
    if (Application::Facts().platform != Platform::Android) return fallback;
    Guarded("asking the common plug-in", [&] {
        const JavaObject type = JavaObject::Class("com.fenuvale.fenucommonplugin.FenuCommonPlugin");
        if (type) fallback = type.Call<JavaObject>("instance").Call<R>(method, arguments...);
    });
    return fallback;
}

}  // namespace

std::string FenuCommonAndroid::GetCurrentLanguage() {
    return Ask(std::string("en-US"), "getCurrentLanguage");
}

bool FenuCommonAndroid::IsAppInstalled(const std::string& packageName) {
    return Ask(false, "isAppInstalled", packageName);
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

}  // namespace game
