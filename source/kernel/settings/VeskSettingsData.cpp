/*
 * Holds the single settings object, filled from its JSON resource on first use. Instance creates
 * it with the defaults and lets a JsonReader go over the fields that Describe names; problems are
 * reported to the console. Reset drops the object, so the next Instance call loads again.
 */
#include "kernel/settings/VeskSettingsData.h"

#include "core/logging/CoreLogger.h"
#include "engine/device/Console.h"
#include "engine/object/JsonFields.h"
#include "engine/resource/Resources.h"

namespace game {
namespace {

std::unique_ptr<VeskSettingsData> instance;

}  // namespace

VeskSettingsData& VeskSettingsData::Instance() {
    if (instance) return *instance;
    // Stored before the resource is looked up, so a missing resource leaves the defaults in force.
    instance = std::make_unique<VeskSettingsData>();
    if (const auto text = Resources::Load<TextResource>("VeskSettingsData")) {
        const Json json = ParseJson(text->GetText());
        JsonReader reader(json, [](const std::string& field, std::string_view problem) {
            Console::Error(fmt::format("VeskSettingsData: {}: {}", field, problem));
        });
        reader.Read(*instance);
    }
    return *instance;
}

void VeskSettingsData::Reset() {
    // References obtained from Instance end here, and values changed through setters are lost.
    instance.reset();
}

void VeskSettingsData::Describe(Fields& fields) {
    fields("_isConnectionEnabled", _isConnectionEnabled);
    fields("_socialScoreRefreshCoolDownEnabled", _socialScoreRefreshCoolDownEnabled);
    fields("_isDebugEnabled", _isDebugEnabled);
    fields("_isRewardSystemEnabled", _isRewardSystemEnabled);
    fields("_isEventSystemEnabled", _isEventSystemEnabled);
    fields("_isCoreLoggerEnabled", _isCoreLoggerEnabled);
    fields("_isShowingSessionStartInEditor", _isShowingSessionStartInEditor);
}

void VeskSettingsData::SetIsCoreLoggerEnabled(bool value) {
    _isCoreLoggerEnabled = value;
    // Describe touches the field alone; this line passes the value on to the logger.
    CoreLogger::Enabled = value;
}

std::string VeskSettingsData::ToString() const {
    return std::string("isConnectionEnabled:") + (_isConnectionEnabled ? "True" : "False");
}

}  // namespace game
