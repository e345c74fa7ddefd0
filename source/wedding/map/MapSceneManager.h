#pragma once

#include <memory>
#include <vector>

#include "album/WeddingBookPopup.h"
#include "characters/FNCharacterManager.h"
#include "engine/object/Template.h"
#include "engine/ui/Image.h"
#include "game/scenes/FNSceneBase.h"
#include "kernel/services/IRateUsService.h"
#include "wedding/map/MapHouseButton.h"

namespace game {

// The town between the activity scenes. A new player is led through three of its houses in a fixed
// order; afterwards all are open. The map comes closer to a house that is entered, and draws back
// from the one that was left.
class MapSceneManager : public FNSceneBase {
public:
    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;
    void OnFirstFrame() override;

protected:
    void AddListeners() override;
    void InitButton(FNButton& button) override;
    void OnLoadingFinished() override;
    void PlayEnd() override;
    void OnButtonClick(FNButton& button) override;

private:
    Routine SnapShotWeddingBookIcon();
    Routine EnterMapAnim();
    Routine EnterSceneAnim(Ref<MapHouseButton> house);
    Routine ShowPopup();
    Routine BringWalkers();

    void SetUIEnable(bool enable);
    void InitMapUiState();
    void OnHouseButtonClick(MapHouseButton& house);
    void ShowWeddingBook();
    void WeddingBookClose(GameSceneID sceneId);
    void FirstGuideProcress();
    glm::vec3 GetTargetPosition(const MapHouseButton& house) const;
    Ref<MapHouseButton> FindHouse(GameSceneID scene) const;
    // The one that a new player is led to; None once all three have been entered.
    GameSceneID NextGuidedScene() const;
    // Moves the map layer, and gives the seconds that it takes.
    float ZoomTo(const glm::vec3& position, float scale);

    Ref<FNCharacterManager> m_CharacterManager;
    Ref<WeddingBookPopupCloseSignal> WeddingBookSingnal;
    Ref<IRateUsService> m_rateUs;
    float mAnimTime = 0.8f;
    float mAnimScals = 1.8f;
    Ref<Transform> mMapParent;
    Ref<Image> m_FaceMorphIcon;
    Ref<SceneObject> m_MoreApp, m_TopLeft, m_TopRight, m_BottomLeft;
    Ref<SceneObject> m_FirstProcessMask;
    std::vector<Ref<MapHouseButton>> mHouseButtons;
    Ref<MapHouseButton> mLastHouseButton;
    Ref<Transform> mGownDesige, mGroomDress;
    // Of the walkers: read with the level, and here when they come.
    std::vector<std::shared_ptr<Template>> m_WalkerModels;
    bool mFirstSetp1Finish = false, mFirstSetp2Finish = false, mFirstSetp3Finish = false;
};

}  // namespace game
