#pragma once

#include "beauty/spa/SpaDragButton.h"
#include "engine/render/ParticleSystem.h"

namespace game {

// Rubs the spots on the cheeks away.
class SpaConcealerButton : public SpaDragButton {
public:
    void Describe(Fields& fields) override;
    void OnFirstFrame() override;

protected:
    void OnButtonPress(bool press) override;
    void BeginUse() override;
    void Use() override;
    void EndUse() override;

private:
    void CheckPoints(const glm::vec2& place);

    Ref<ParticleSystem> m_Particle;
    bool m_Finished = false;
    bool m_DragFinished = false;  // before this drag
};

}  // namespace game
