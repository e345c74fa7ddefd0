#include "app/startup/FirstSceneLoadedCommand.h"

#include "engine/ioc/Injector.h"
#include "engine/routine/Clock.h"
#include "kernel/utilities/ApplicationExtensions.h"

namespace game {

void FirstSceneLoadedCommand::Inject(Injector& injector) {
    GameCommand::Inject(injector);
    injector(sceneName);
    injector(analyticsService);
    injector(appInfoService);
}

void FirstSceneLoadedCommand::Execute() {
    Log("FirstSceneLoadedCommand - Scene name :" + sceneName);
    if (!ApplicationExtensions::IsStandalone()) ReportLoadingTime();
}

void FirstSceneLoadedCommand::ReportLoadingTime() {
    const int seconds = static_cast<int>(Clock::RealTime());
    Log(Tag(), fmt::format("ReportLoadingTime - {}s", seconds));
    analyticsService->LogEvent(AnalyticsTargets::ANALYTICS_TARGET_DELTA_DNA, "loadingTime",
                               {{"clientVersion", appInfoService->BundleVersion()},
                                {"loadingTime", seconds},
                                {"platform", "ANDROID"}},
                               false);
}

}  // namespace game
