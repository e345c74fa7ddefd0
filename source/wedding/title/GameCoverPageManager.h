#pragma once

#include "characters/FNCharacterManager.h"
#include "characters/GestureSignals.h"
#include "engine/animation/Animation.h"
#include "game/scenes/FNSceneBase.h"
#include "publishing/shelf/AppShelfSignals.h"

namespace game {

// The title page: the first scene of a run. The couple plays there, and the start button leads to
// the map.
class GameCoverPageManager : public FNSceneBase {
public:
    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;

protected:
    void AddListeners() override;
    void PlayStart() override;
    void PlayEnd() override;
    bool OnBackButtonPress() override;

private:
    Routine KeepSignal(bool isFirstScene);
    void LoadCharacter();
    Ref<FNCharacterControl> Create(GameCharacterID id, const std::string& animator);
    void OnTap(TapGesture gesture);

    Ref<FNCharacterManager> m_CharacterManager;
    Ref<TapGestureSignal> m_TapSignal;
    Ref<GameKeepTransitionSignal> m_KeepSignal;
    Ref<ShowOrHideMoreAppsSignal> moreAppsSignal;
    Ref<SceneObject> mSceneTransition;
    Ref<Animation> m_StartBtnAnim;
    Ref<FNCharacterControl> m_bride, m_groom;
};

}  // namespace game
