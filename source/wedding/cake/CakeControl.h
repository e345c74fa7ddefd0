#pragma once

#include <map>
#include <memory>
#include <vector>

#include "characters/GestureSignals.h"
#include "engine/physics/Collider.h"
#include "engine/render/Renderer.h"
#include "engine/ui/Image.h"
#include "game/effects/FNRotate.h"
#include "game/lists/DragMoveType.h"
#include "painting/FenuMakeupPattern.h"
#include "presentation/views/GameView.h"
#include "wedding/cake/CakeSignals.h"

namespace game {

class Cake3DControl;
class CakeColorControl;
class CakeColorManager;
class CakeDecorationCollider;
class CakePattenControl;
class CakeRibbonControl;
class CakeRibbonTag;
class CakeRotateGuide;

// The wedding cake on its stand. In the kitchen the player makes it, turns it and looks at it from
// above; afterwards the ceremony has it.
class CakeControl : public GameView {
public:
    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;
    void OnFirstFrame() override;

    void SetItemInfo(CakeItemInfo iteminfo);
    // Another shape is a new cake: whatever was on the old one is gone.
    void SetShape(int index);
    void SetBaseTexture(int index);
    void SetTopper(int index);
    // The top can only be touched while this is on.
    void SetTopColliderEnable(bool enable);
    bool IsTouch() const;
    bool IsTouchTop() const;
    void SetAutoRotateEnable(bool enable);
    void RotateCake(const DragGesture& pDragGesture);

    // For the caller to start: prepares the cake and the view of it for a step.
    Routine SetCakeCategory(CakeCategory category);
    Routine MoveCamera(CakeCategory cur);

    void InitLayerTexture();
    std::shared_ptr<FenuMakeupPattern> GetPattenByLayer(int layer) const;
    // All of it in one colour.
    void SetColor(int index);
    void RandomFrostingBrush();
    void SetFrostingColor(int index);
    // It no longer answers to fingers.
    void RemoveDragEvent();
    // It can't be painted any more, and keeps how it looks.
    void CleanAsset();

    void EnableTouch(bool enable) { m_EnableTouch = enable; }
    // The box around all of it that is seen, with its plate but not the plate's foot.
    Bounds GetBounds() const;
    int ShapeIndex() const { return m_ShapeIndex; }
    int TopIndex() const { return m_TopIndex; }
    Ref<SceneObject> CakePiect() const { return m_CakePiece; }
    Ref<SceneObject> CakeDown() const { return m_CakeDown; }
    Ref<Cake3DControl> Cake3DContorl() const { return m_Cake3DControl; }
    Ref<CakePattenControl> PattenControl() const { return m_PattenControl; }
    Ref<CakeRibbonControl> RibbonControl() const { return m_RibbonControl; }
    std::shared_ptr<Texture> MaskTexture() const { return m_MaskTexture; }

    // The middle of every view of the cake; photos move there for a moment.
    static constexpr float CameraX = -0.1f;

protected:
    void AddListeners() override;

private:
    void LoadShape(int index);
    void InitCakeInfo();
    // Puts something on top of the cake.
    Ref<SceneObject> LoadOnTop(const std::string& name);
    void OnSceneDown(FingerGesture down);
    void OnSceneDrag(DragGesture pDragGesture);
    void OnSceneUp(FingerGesture up);
    bool IsHolding() const;
    void StartDrag(const DragGesture& gesture);
    void Drag(const DragGesture& gesture);
    void EndDrag();
    void TiltCamera(float way);
    void TakeRibbon();
    void LetGo();
    bool IsOverPanel(const glm::vec2& position) const;

    // How the camera sees the cake: as a whole, near enough to paint it, and still nearer.
    static constexpr glm::vec3 m_CameraNormalPos{CameraX, 1.24f, 1.81f};
    static constexpr glm::vec3 m_CameraFrostingPos{CameraX, 0.95f, 1.34f};
    static constexpr glm::vec3 m_Camera3DPos{CameraX, 0.77f, 1.1f};
    static constexpr glm::vec3 m_CameraNormalAngles{26.88f, 180, 0};
    static constexpr glm::vec3 m_CameraFrostingAngles = m_CameraNormalAngles;
    static constexpr glm::vec3 m_Camera3DAngles = m_CameraNormalAngles;

    Ref<DragGestureSignal> m_dragGestureSignal;
    Ref<DownEventSignal> m_DownEventSignal;
    Ref<UpEventSignal> m_UpEventSignal;
    Ref<engine::Collider> m_UICollider;
    Ref<FNRotate> m_CakeRotate;
    Ref<Transform> m_CameratRototate;
    Ref<SceneObject> m_CakeDown;
    Ref<Renderer> m_Base;
    std::vector<std::shared_ptr<Texture>> m_BaseTextureList;
    Ref<CakeRotateGuide> m_CakeRotateGuide, m_CameraRotateGuide;
    Ref<Image> m_RibbonIcon;
    int m_ShapeIndex = -1;
    Ref<SceneObject> m_CakeObject;
    int m_TopIndex = -1;
    Ref<SceneObject> m_TopperObject;
    Ref<CakePattenControl> m_PattenControl;
    bool m_RotateEnable = true;
    bool m_EnableTouch = true;
    Ref<game::CakeItemSingal> m_ItemSingal;
    Ref<engine::Collider> m_TopCollider;
    Ref<SceneObject> m_CakePiece;
    Ref<Cake3DControl> m_Cake3DControl;
    bool InitCakeShape = false;
    std::vector<Ref<CakeColorControl>> m_ColorControlList;
    Ref<CakeColorManager> m_ColorManager;
    Ref<CakeRibbonControl> m_RibbonControl;
    bool isUGUITouched = false;
    Ref<CakeDecorationCollider> m_DecorationCollider;
    int m_HoldingFinger = -1;
    Ref<CakeRibbonTag> m_RibbonTag;
    DragMoveType m_DragMoveType = DragMoveType::None;
    float m_MaxCameraAngle = 50, m_CurCameraAngle = 0;
    // By simple shape: where a tier takes cream.
    std::map<int, std::shared_ptr<FenuMakeupPattern>> m_LayerPatten;
    std::shared_ptr<Texture> m_MaskTexture;
    bool m_InitPattern = false;
    bool m_InMoveCamera = false;
};

}  // namespace game
