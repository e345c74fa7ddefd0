/*
 * Asks a Java object of the SDK about permissions and turns its text replies into an event. The
 * single instance is kept only once its Java object exists, so the methods that call Java can
 * count on it. The two questions are answered by their return value, whereas a request only
 * reports whether it went out. Its answer comes in through OnRequestPermissionsResult, is parsed
 * there and goes on to the event's listeners.
 */
#include "publishing/permissions/AndroidPermissionsWrapper.h"

#include <sstream>

#include "core/document/NumberText.h"
#include "engine/device/Console.h"
#include "publishing/sdk/DravoUtils.h"

namespace game {
namespace {

Owned<AndroidPermissionsWrapper>& TheInstance() {
    static Owned<AndroidPermissionsWrapper> instance;
    return instance;
}

}  // namespace

PermissionAnswers PermissionAnswers::Parse(const std::string& message) {
    PermissionAnswers answers;
    std::istringstream stream(message + ';');  // so that an empty last flag is one as well
    // "A;true;B;" gives A granted and B refused, since B's flag is there but empty. In "A;true;B"
    // the flag can't be read at all and B is dropped. An empty message gives two empty lists.
    for (std::string name, flag;
         std::getline(stream, name, ';') && std::getline(stream, flag, ';');) {
        answers.permissions.push_back(name);
        answers.granted.push_back(ParseBool(flag).value_or(false));
    }
    return answers;
}

Ref<AndroidPermissionsWrapper> AndroidPermissionsWrapper::Instance() {
    Owned<AndroidPermissionsWrapper>& instance = TheInstance();
    if (instance) return instance.get();
    auto made = MakeOwned<AndroidPermissionsWrapper>();
    if (made->createJavaObject()) instance = std::move(made);
    return instance.get();
}

void AndroidPermissionsWrapper::Reset() {
    // The listeners of the event go with the instance, so they have to be added again to the next
    // one.
    TheInstance().reset();
}

bool AndroidPermissionsWrapper::createJavaObject() {
    const JavaObject activity = DravoUtils::CurrentActivity();
    if (!activity) {
        Console::Error("failed to get activity java object.");
        return false;
    }
    const JavaObject delegate =
        JavaObject::New("com.morvane.dravosdk.engine.EngineAndroidPermissionsDelegate");
    if (!delegate) {
        Console::Error("failed to create delegate java object.");
        return false;
    }
    _androidJavaObject =
        JavaObject::New("com.morvane.dravosdk.core.utils.permissions.AndroidPermissionsWrapper",
                        activity, delegate);
    if (!_androidJavaObject) Console::Error("was not able to initiate java object.");
    return !!_androidJavaObject;
}

bool AndroidPermissionsWrapper::Ask(const std::string& method, const std::string& permission) {
    // Stays false until Java has returned an answer, so a call that is cut short counts as a no.
    bool answer = false;
    Guarded("asking for a permission",
            [&] { answer = _androidJavaObject.Call<bool>(method, permission); });
    return answer;
}

bool AndroidPermissionsWrapper::CheckSelfPermission(const std::string& permission) {
    return Ask("checkSelfPermission", permission);
}

bool AndroidPermissionsWrapper::ShouldShowRequestPermissionRationale(
    const std::string& permission) {
    return Ask("shouldShowRequestPermissionRationale", permission);
}

bool AndroidPermissionsWrapper::RequestPermissions(const std::vector<std::string>& permissions) {
    if (permissions.empty()) {
        Console::Error("java object is not initiated.");
        return false;
    }
    bool isAsked = false;
    Guarded("requesting permissions", [&] {
        _androidJavaObject.Call("requestPermissions",
                                fmt::format("{}", fmt::join(permissions, ";")));
        // Reached only when the Java call has come back without throwing.
        isAsked = true;
    });
    return isAsked;
}

void AndroidPermissionsWrapper::OnRequestPermissionsResult(const std::string& message) {
    const PermissionAnswers answers = PermissionAnswers::Parse(message);
    PassOnRequestPermissionsResult(answers.permissions, answers.granted);
}

}  // namespace game
