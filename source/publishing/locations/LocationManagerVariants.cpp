/*
 * Registers the Java delegates on Android, and lets the debug button stand in for the SDK's
 * content in the editor.
 */
#include "publishing/locations/LocationManagerVariants.h"

#include "publishing/locations/DravoLocationDebugButtons.h"

namespace game {

// The web view's delegate is tried after the first one succeeds; if either fails, so does the
// setup.
bool AndroidDravoLocationManagerService::Setup() {
    return RegisterDravoDelegate(*_sm, "com.morvane.dravosdk.engine.EngineLocationMgrDelegate",
                                 "setLocationMgrDelegate") &&
           RegisterDravoDelegate(*_sm, "com.morvane.dravosdk.engine.EngineWebViewDelegate",
                                 "setWebViewDelegate");
}

std::int64_t EngineEditorDravoLocationManagerService::Show(const std::string& location) {
    if (const auto overlay = DravoLocationDebugButtons::Instance()) overlay->Show(location);
    // Not 0, so callers take it as shown, even when there is no button to show.
    return LocationAttributes::PlaysMusic;
}

bool EngineEditorDravoLocationManagerService::IsViewVisible() {
    const auto overlay = DravoLocationDebugButtons::Instance();
    return overlay && overlay->IsVisible();
}

}  // namespace game
