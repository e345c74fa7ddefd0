#pragma once

#include <glm/vec2.hpp>

#include "core/Namespace.h"
#include "engine/render/Camera.h"
#include "engine/render/ParticleSystem.h"

namespace game {

// The particles of the tools. They have a camera of their own, beside this component, so that they
// fly over the interface. Places are points of the screen.
class SpaParticleControl : public Component {
public:
    void Describe(Fields& fields) override;
    void OnFirstFrame() override;

    void ShowPimple(const glm::vec2& place);
    void ShowSteam(const glm::vec2& place);
    void HideSteam();
    void ShowPerfume(const glm::vec2& place);
    void HidePerfume();

private:
    void Place(ParticleSystem& particles, const glm::vec2& place, float depth) const;

    Ref<ParticleSystem> m_pimple, m_Steam, m_Perfume;
    Ref<Camera> m_Camera;
    bool InShowSteam = false;
};

}  // namespace game
