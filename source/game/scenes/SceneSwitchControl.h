#pragma once

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "game/scenes/GameSignals.h"
#include "kernel/services/ILocationManager.h"
#include "presentation/views/GameView.h"

namespace game {

class GameData;

// Carries one scene change: through the empty level, past an advert if there is one, into the new
// level. Touch is locked until it has come to its end, and it always comes there.
class SceneSwitchControl : public GameView {
public:
    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;
    void OnFirstFrame() override;
    void OnDestroy() override;

    static Ref<SceneSwitchControl> Create();
    void OnKeepTransition(bool value) { m_OnKeepTransition = value; }

protected:
    void AddListeners() override;

private:
    Routine Switch();
    Routine ShowInterstitial();
    // The new scene comes out from behind the cover.
    Routine Dissolve();
    void OnInterstitialAdResutl(LocationResult result);

    // The old scene's last picture, over which the cover grows.
    Ref<RawImage> m_OldScene;
    Ref<CanvasGroup> m_Cover;
    Ref<LocationClosedSignal> interstitialAdResultSignal;
    Ref<ILocationManager> locationManager;
    Ref<GameData> m_GameData;
    Ref<GameKeepTransitionSignal> m_KeepSignal;
    Ref<GameLoadLevelFinishedSignal> m_FishedSignal;
    bool mIsInterstitlaAdClosed = false;
    bool m_OnKeepTransition = false;
    bool m_finished = false;
};

}  // namespace game
