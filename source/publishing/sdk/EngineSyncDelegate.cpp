/*
 * Takes calls from the SDK's Java side and passes them to the event hub on the main thread. Call
 * unpacks a name and a message and chooses the operation by the method's name. The calling thread
 * gets its answer without waiting for the hub, so the hub's result is just logged.
 */
#include "publishing/sdk/EngineSyncDelegate.h"

#include "engine/device/MainThread.h"
#include "publishing/sdk/DravoEventSystem.h"

namespace game {
namespace {

// A missing argument and one that isn't text both give none.
std::optional<std::string> TextAt(const JavaValues& arguments, std::size_t index) {
    const auto* text =
        index < arguments.size() ? std::get_if<std::string>(&arguments[index]) : nullptr;
    return text ? std::optional(*text) : std::nullopt;
}

void LogCall(std::string_view operation, const std::optional<std::string>& methodName,
             const std::string& message) {
    Console::Log(fmt::format("EngineSyncDelegate::{} - {} - {}", operation, methodName.value_or(""),
                             message));
}

}  // namespace

JavaValue EngineSyncDelegate::Call(const std::string& method, const JavaValues& arguments) {
    const auto name = TextAt(arguments, 0);
    const std::string message = TextAt(arguments, 1).value_or("");
    if (method == "sendSyncMessage") sendSyncMessage(name, message);
    // sendSyncMessage and unknown methods leave here with an empty value.
    if (method != "sendSyncMessageWithReturn") return {};
    const auto answer = sendSyncMessageWithReturn(name, message);
    return answer ? JavaValue(*answer) : JavaValue();
}

void EngineSyncDelegate::sendSyncMessage(const std::optional<std::string>& methodName,
                                         const std::string& message) {
    // Captures copies, since the arguments may be gone by the time this runs. The hub is looked up
    // then, not now, and may be absent.
    MainThread::Do([=] {
        LogCall("sendSyncMessage", methodName, message);
        const Ref<DravoEventSystem> hub = DravoEventSystem::Instance();
        if (methodName && hub) hub->HandleDirectly(*methodName, message);
    });
}

std::optional<std::string> EngineSyncDelegate::sendSyncMessageWithReturn(
    const std::optional<std::string>& methodName, const std::string& message) {
    // A missing name compares as unequal, so it takes the ordinary path and is logged there.
    const bool isSceneName = methodName == "OnGetSceneName";
    MainThread::Do([=] {
        LogCall("sendSyncMessageWithReturn", methodName, message);
        if (isSceneName) return;
        const std::string name = "EngineSyncDelegate::sendSyncMessageWithReturn - ";
        if (!methodName) return Console::Log(name + "methodName is null.");
        const Ref<DravoEventSystem> hub = DravoEventSystem::Instance();
        // Those that there are give no text.
        const bool isHandled = hub && hub->HandleDirectly(*methodName, message);
        Console::Log(name + (isHandled ? "return object is not of type string or null."
                                       : "method info is null."));
    });
    // Runs on the calling thread, so OnGetSceneName must not rely on being on the main one.
    return isSceneName ? DravoEventSystem::OnGetSceneName() : std::nullopt;
}

}  // namespace game
