#pragma once

#include "beauty/spa/SpaDragButton.h"

namespace game {

// Steams the face: a bar fills as long as the steam reaches it.
class SpaSteamButton : public SpaDragButton {
public:
    void Describe(Fields& fields) override;
    void OnFrame() override;

protected:
    void BeginUse() override;
    void Use() override;
    void EndUse() override;

private:
    std::shared_ptr<Sprite> m_Spirte_Normal, m_Spirte_Drag;
    Ref<Image> m_IconImage;
    Ref<Image> m_Progress;
    Ref<SceneObject> m_Bar;  // shown with the progress in it
    Ref<Transform> m_ParticlePos;
    float m_Amount = 0;
};

}  // namespace game
