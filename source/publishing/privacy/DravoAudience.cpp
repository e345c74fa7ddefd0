/*
 * Reads age and audience mode from the Java service, with fixed answers when it gives none, and
 * sends the stored birth year once the SDK starts.
 */
#include "publishing/privacy/DravoAudience.h"

#include "engine/device/Console.h"
#include "publishing/privacy/BirthYear.h"

namespace game {

bool AndroidDravoAudience::Setup() {
    if (!_sm) Console::Error("AndroidDravoAudience has no service manager.");
    return !!_sm;
}

int AndroidDravoAudience::GetAge() {
    return GetEngineJavaObject() ? Ask<int>("getAge") : -1;
}

DravoAudienceMode AndroidDravoAudience::GetAudienceMode() {
    using enum DravoAudienceMode;
    constexpr std::pair<const char*, DravoAudienceMode> Names[] = {
        {"non-children", NON_CHILDREN},
        {"children", CHILDREN},
        {"mixed-non-children", MIXED_NON_CHILDREN},
        {"mixed-children", MIXED_CHILDREN},
        {"mixed", MIXED_UNKNOWN}};
    const auto mode = Ask<JavaObject>("getAudienceMode");
    if (!mode) return NON_CHILDREN;
    // The text must match a name exactly, in letter case too; an unknown one ends as NON_CHILDREN.
    const auto text = mode.Call<std::string>("toString");
    for (const auto& [name, value] : Names)
        if (text == name) return value;
    return NON_CHILDREN;
}

void DravoAudience::dravoStartedEvent() {
    DravoFacade::dravoStartedEvent();
    // Without a stored year nothing is sent, so the SDK isn't told a made-up one.
    if (const auto year = BirthYear::Get()) SetBirthYear(*year);
}

}  // namespace game
