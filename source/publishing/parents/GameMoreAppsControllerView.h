#pragma once

#include "engine/object/Operations.h"
#include "game/data/GameData.h"
#include "kernel/services/ILocationManager.h"
#include "presentation/views/GameView.h"
#include "publishing/shelf/AppShelfSignals.h"

namespace game {

// The button to the maker's other games: slides in once the publishing SDK has some to show, and
// out when the scene ends.
class GameMoreAppsControllerView : public GameView {
public:
    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;
    void Offer(Operations& operations) override;
    void OnFirstFrame() override;
    void OnFrame() override;

    void OnClick();

protected:
    void AddListeners() override;

private:
    void OnMoreAppsButtonShowOrHide(bool show);

    Ref<ShowOrHideMoreAppsSignal> moreAppsSignal;
    Ref<RequestAppShelfSignal> requestAppShelfSignal;
    Ref<ILocationManager> locationManager;
    Ref<GameData> gameData;
    glm::vec3 showPosVec{-61, 50, 0};
    glm::vec3 hidePosVec{-61, -110, 0};
    bool hideIfNotReady = true;  // still to be shown
    bool mIsNeedShow = true;
    double checkTime = 0;
    Ref<Transform> mTargetTransform;
};

}  // namespace game
