/*
 * Starts and stops the particle system found beside it, and turns each report of collision points
 * into one box for the listeners.
 */
#include "painting/FenuMakeupShowerhead.h"

namespace game {

void FenuMakeupShowerhead::OnCreate() {
    const Ref<ParticleSystem> water = WaterParticle();
    if (!water) return;
    // Set up only here, so the particle system has to be there when OnCreate runs.
    water->Collided().Add(this, [this](SceneObject&, const std::vector<glm::vec3>& points) {
        Bounds box;
        for (const glm::vec3& point : points) box.Add(point);
        OnShowerCollision.Invoke(box);
    });
}

Ref<ParticleSystem> FenuMakeupShowerhead::WaterParticle() {
    // Kept once found; until then each call looks again.
    if (!m_WaterParticle) m_WaterParticle = GetComponent<ParticleSystem>();
    return m_WaterParticle;
}

bool FenuMakeupShowerhead::ShowerIsRunning() {
    return WaterParticle() && m_WaterParticle->IsAlive();
}

void FenuMakeupShowerhead::ShowerStart() {
    if (WaterParticle()) m_WaterParticle->Play();
}

void FenuMakeupShowerhead::ShowerEnd() {
    if (WaterParticle()) m_WaterParticle->Stop();
}

}  // namespace game
