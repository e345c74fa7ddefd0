#pragma once

#include <map>
#include <memory>

#include "characters/FNCharacterManager.h"
#include "characters/GestureSignals.h"
#include "engine/ui/Image.h"
#include "game/data/SceneProcessData.h"
#include "game/scenes/FNSceneBase.h"
#include "wedding/covershoot/CoverShootSignals.h"

namespace game {

class CSAnimationData;
class CSCameraControl;
class CSTalkControl;
class CoverShootPhotoView;

// The shoot for the cover of a magazine: the player chooses a design, takes three photos of the
// couple, and keeps the best of them.
class GameCoverShootSceneManager : public FNSceneBase {
public:
    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;

    // That of the running scene.
    static inline Ref<GameCoverShootSceneManager> Instance;

    // The photo in that frame, and its temporary file.
    std::shared_ptr<Sprite> GetPhotoSprite(CoverPhotoID id) const;
    std::string GetPhotoPath(CoverPhotoID id) const;

protected:
    void AddListeners() override;
    void PlayStart() override;
    void OnLoadingFinished() override;
    void PlayEnd() override;
    void OnButtonClick(FNButton& button) override;
    void OnPopupClosed(const std::string& popupkey) override;

private:
    void InitBride();
    void InitGroom();
    void OnTap(TapGesture gesture);
    void OfferCovers();
    void SetPhotoCover(CoverPhotoID id);
    Routine ShowButton();
    Routine PhotoShot();
    Routine Flash();
    void PrepareNextShot();
    Ref<CoverShootPhotoView> GetNextShootView() const;
    void RestartScene();
    void DeleteTempFile();

    Ref<CSRestartSingal> m_RestartSingal;
    Ref<CSStartSelectedSingal> m_SelectedSingal;
    Ref<TapGestureSignal> m_TapSignal;
    Ref<FNCharacterManager> m_CharacterManager;

    Ref<CSTalkControl> m_Talk;
    Ref<Image> m_Camera_White;        // the flash
    Ref<SceneObject> m_CameraEffect;  // the viewfinder
    Ref<SceneObject> m_ShotButton;

    Ref<FNCharacterControl> m_bride, m_groom;
    std::map<CoverPhotoID, Ref<CoverShootPhotoView>> m_ShotViewDict;
    Ref<CoverShootPhotoView> m_CurShootView;  // of the last photo
    Ref<CSCameraControl> m_CameraControl;
    std::shared_ptr<CSAnimationData> m_AniData;
    bool m_IsCoverChosen = false;
    SceneProcessDataOf<CoverPhotoID> m_SceneProcessData;
};

}  // namespace game
