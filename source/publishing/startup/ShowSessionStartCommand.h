#pragma once

#include "core/tasks/IRoutineRunner.h"
#include "data/models/GeneralParameterConfigModel.h"
#include "kernel/ioc/GameCommand.h"
#include "kernel/services/ILocationManager.h"
#include "publishing/ads/BannerSignals.h"

namespace game {

// Shows what the publishing side has for the start of a session, and asks for banners afterwards,
// however that went.
class ShowSessionStartCommand : public GameCommand {
public:
    void Inject(Injector& injector) override;
    void Execute() override;

private:
    // Seconds that the SDK may take to show what has loaded.
    static constexpr float AnswerTime = 5;

    Routine GiveUp(float timeOut);
    void OnLocationResult(LocationResult result);
    void OnLocationClosed(LocationResult result);

    Ref<GeneralParameterConfigModel> generalParamtersConfigModel;
    Ref<ILocationManager> locationManager;
    Ref<RequestBannersSignal> requestBannersSignal;
    Ref<IRoutineRunner> routineRunner;
    Ref<IPopupHandle> popupHandle;
    bool m_hasResult = false;
};

}  // namespace game
