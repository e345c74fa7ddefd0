#pragma once

#include "beauty/spa/SpaDragButton.h"

namespace game {

// Sprays perfume for as long as it is held; a bar tells when that is enough.
class SpaPerfumeButton : public SpaDragButton {
public:
    void Describe(Fields& fields) override;
    void OnFrame() override;

protected:
    void BeginUse() override;
    void EndUse() override;

private:
    Ref<Image> m_Progress;
    Ref<SceneObject> m_Bar;  // shown with the progress in it
    Ref<Transform> m_ParticlePos;
    float m_Amount = 0;
};

}  // namespace game
