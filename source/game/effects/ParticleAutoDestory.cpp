/*
 * Asks the object's own particle system each frame and destroys the object once nothing in it is
 * alive; an object without one stays.
 */
#include "game/effects/ParticleAutoDestory.h"

#include "engine/render/ParticleSystem.h"

namespace game {

void ParticleAutoDestory::OnFrame() {
    const Ref<ParticleSystem> particles = GetComponent<ParticleSystem>();
    if (particles && !particles->IsAlive()) GetObject().Destroy();
}

}  // namespace game
