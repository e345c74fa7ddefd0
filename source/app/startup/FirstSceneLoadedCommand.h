#pragma once

#include <string>

#include "kernel/ioc/GameCommand.h"
#include "kernel/services/IAppInfo.h"
#include "kernel/services/IModalityManager.h"
#include "publishing/analytics/AnalyticsService.h"

namespace game {

// Reports how long the game took from its start to its first scene. From here on it says when
// something can't be saved: a grown-up should know before a child has worked for an hour.
class FirstSceneLoadedCommand : public GameCommand {
public:
    // What reports tell devices apart by.
    enum class PlatformType { IOS_MOBILE, IOS_TABLET, ANDROID, ANDROID_MOBILE, ANDROID_TABLET };
    static constexpr PlatformType Platform = PlatformType::ANDROID;

    void Inject(Injector& injector) override;
    void Execute() override;

private:
    void ReportLoadingTime();

    std::string sceneName;
    Ref<AnalyticsService> analyticsService;
    Ref<IAppInfo> appInfoService;
    Ref<IGeneralDialogService> dialogs;
};

}  // namespace game
