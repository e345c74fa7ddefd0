/*
 * Reaches two Android plug-ins through Java and turns their answers into plain values. The calls
 * go through Ask, which fetches the plug-in's instance and comes back empty when there is no
 * answer, and each caller then picks its own fallback. The three share events stand apart from
 * this.
 */
#include "publishing/device/FenuCommonAndroid.h"

#include <optional>

#include "engine/device/Application.h"
#include "engine/java/JavaObject.h"

namespace game {
namespace {

constexpr const char* Common = "com.fenuvale.fenucommonplugin.FenuCommonPlugin";
constexpr const char* Utility = "com.fenuvale.fenuutilityplugin.FenuUtilityPlugin";

// What a plug-in answers; none on other platforms, and on a device where it fails.
template <class R, class... A>
std::optional<R> Ask(const char* plugin, const std::string& method, const A&... arguments) {
    std::optional<R> answer;
    if (Application::Facts().platform != Platform::Android) return answer;
    Guarded("asking the device for " + method, [&] {
        const JavaObject type = JavaObject::Class(plugin);
        if (type) answer = type.Call<JavaObject>("instance").Call<R>(method, arguments...);
    });
    return answer;
}

}  // namespace

// Without an answer the caller still gets a usable code, never an empty string.
std::string FenuCommonAndroid::GetCurrentLanguage() {
    return Ask<std::string>(Common, "getCurrentLanguage").value_or("en-US");
}

bool FenuCommonAndroid::IsAppInstalled(const std::string& packageName) {
    return Ask<bool>(Common, "isAppInstalled", packageName).value_or(false);
}

// The event is created on first use and shared from then on, so adding and removing a handler
// reach the same object.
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
    return Ask<bool>(Utility, "saveImageToGallery", file, title).value_or(false);
}

// Success means that the call got through, whatever value was read from it.
bool FenuUtilityAndroid::OpenWebView(const std::string& url) {
    // It answers nothing, which reads as false.
    return Ask<bool>(Utility, "openWebView", url).has_value();
}

}  // namespace game
