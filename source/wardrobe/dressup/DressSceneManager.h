#pragma once

#include <memory>

#include "characters/FNCharacterManager.h"
#include "characters/GestureSignals.h"
#include "engine/physics/Collider.h"
#include "game/scenes/FNSceneBase.h"
#include "wardrobe/dressup/DressSignals.h"

namespace game {

class DressBrideAnimationData;
class DressUIControl;

// The scenes in which the bride and the groom are dressed. A finger turns them or moves the camera
// up and down, two fingers zoom, and the camera looks at what the open list is about.
class DressSceneManager : public FNSceneBase {
public:
    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;

protected:
    void AddListeners() override;
    void PlayStart() override;
    void PlayEnd() override;
    void OnButtonClick(FNButton& button) override;

private:
    bool IsGroom() const { return m_SceneType == DressType::Bridgeroom; }
    void InitCharacter();
    void InitGroom();
    void InitBride();
    void InitCamera();

    void OnSceneDrag(DragGesture gesture);
    void OnScenePinch(PinchGesture gesture);
    bool IsOnPanel(const glm::vec2& point) const;
    void ShowGown(bool show);
    void ShrinkShadow(float share);
    void DragCamera(float deltaY);
    // The end of the zoom for the list that is shown.
    glm::vec3 GetNearPos() const;
    void ResetCameraDir();
    void CheckCameraPosY();

    void OnCategoryBtnClick(DressCategory category);
    void ResetCameraAndCharaceter(DressCategory category);
    void OnDressChange(DressCategory category);
    void OnBrideChangeDress(DressCategory category);
    void PlayClip(const AnimationPtr& clip);
    void PlayRandomAnim(const AnimationPtr& clip);

    Ref<DragGestureSignal> dragGestureSignal;
    Ref<PinchGestureSignal> pinchGestureSignal;
    Ref<DressSceneChangeDress> dressChange;
    Ref<DressSceneCategoryBtnClick> dressCategoryClick;
    Ref<FNCharacterManager> m_CharacterManager;
    DressType m_SceneType = DressType::Bridge;
    Ref<SceneObject> m_NextSceneButton;
    // A finger that comes down on it belongs to the panel.
    Ref<engine::Collider> m_UICollider;

    // Where the camera zooms between, and where it looks at what a list is about.
    static constexpr glm::vec3 m_CameraFarPos{0.241f, 1.497f, 0.67f};
    static constexpr glm::vec3 m_CameraNearPos{0.34f, 1.66f, -1.12f};
    static constexpr glm::vec3 m_Camera_Pos_Shoes{0.409f, 0.44f, -1.08f};
    static constexpr glm::vec3 m_Camera_Pos_Acessory{0.55f, 1.55f, -1.08f};
    static constexpr glm::vec3 m_Camera_Pos_Bottom{0.55f, 1.025f, -1.08f};
    static constexpr glm::vec3 m_Camera_Pos_Tie{0.34f, 1.55f, -1.12f};

    Ref<Transform> m_MainCamera;
    glm::vec3 m_CameraMoveDir{0};  // from the near end of the zoom to the far one
    glm::vec3 m_CameraOriginPos{0}, m_CameraOriginAngles{0};
    DressCategory m_CurCategory = DressCategory::None;
    GameSceneID m_SceneID = GameSceneID::None;  // that of the score
    // Shows that the character can be turned, until it was.
    Ref<SceneObject> m_GuideRotate;
    Ref<DressUIControl> m_DressUIControl;
    Ref<FNCharacterControl> m_CharacterControl;
    Ref<FNCharacterAnimation> mAnimCtrl;
    std::shared_ptr<DressBrideAnimationData> aniData;
    // Also until the beginning of a gesture is heard: one that came while touch was locked moves
    // nothing.
    bool isUGUITouched = true;
    bool m_IsDragRotating = false;
    bool m_ShowsGown = true;
};

}  // namespace game
