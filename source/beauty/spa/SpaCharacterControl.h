#pragma once

#include <memory>

#include "beauty/spa/SpaCategory.h"
#include "beauty/spa/SpaGuide.h"
#include "characters/FNCharacterControl.h"
#include "engine/physics/MeshCollider.h"
#include "engine/render/SkinnedMeshRenderer.h"
#include "painting/FenuMakeupPaintKit.h"
#include "presentation/views/GameView.h"

namespace game {

// The bride of the spa: wrapped in a towel, with a face that can be painted on. Layers on the face
// itself show what is to be treated; foam and cream lie on a second texture over it.
class SpaCharacterControl : public GameView {
public:
    void Describe(Fields& fields) override;
    void OnDestroy() override;

    // Builds her, and covers her face with all that is to be treated.
    void Init();

    const Ref<FNCharacterControl>& Character() const { return m_CharacterControl; }
    FenuMakeupPaintKit& MainPaintKit() const { return *m_MainPaintKit; }
    FenuMakeupPaintKit& DetailPaintKit() const { return *m_DetailPaintKit; }
    const Ref<MeshCollider>& HeadCollider() const { return m_HeadCollider; }

    // Prepare the paint for the tools of a step.
    void InitCleaner();
    void InitPimple();
    void InitPouch();
    void InitConcealer();
    // Clears the layer of a step from the face. Another step's tools may be at work meanwhile.
    void EraseTextures(SpaCategory category);

    void SetEyeOpenEnable(bool enable);
    void FaceToCamera();
    void Play(const AnimationPtr& clip);
    void PlayFaceEffect();
    bool IsTouchFace(const glm::vec2& screenPoint) const;

    void ShowPimpleGuide(SpaCategory category);
    void HidePimpleGuide();
    void ShowPouchGuide();
    void HidePouchGuide();
    // A finger shows how something is brought to her face from that place of the interface.
    void ShowWay(const glm::vec3& from) const;
    static void HideWay();

private:
    void BuildCharacter();
    void BuildPaintKits();
    void PaintPimples();
    void PaintLayers();
    void SetEraser(int layer, float size);

    Ref<FNCharacterControl> m_CharacterControl;
    Ref<SkinnedMeshRenderer> m_head;
    Ref<SpaGuide> m_PimpleGuide, m_PouchGuide;
    Owned<FenuMakeupPaintKit> m_MainPaintKit, m_DetailPaintKit;
    Ref<MeshCollider> m_HeadCollider;
    std::shared_ptr<FenuMakeupBrush> m_RoundBrush;
    bool IsEyeOpen = true;
};

}  // namespace game
