#pragma once

#include "core/Namespace.h"
#include "engine/object/Component.h"
#include "engine/object/Event.h"
#include "engine/render/Bounds.h"
#include "engine/render/ParticleSystem.h"

namespace game {

// A stream of water, beside its particles: tells where it meets something, as one box a frame.
class FenuMakeupShowerhead : public Component {
public:
    void OnCreate() override;

    Ref<ParticleSystem> WaterParticle();
    bool ShowerIsRunning();
    void ShowerStart();
    void ShowerEnd();

    Event<const Bounds&> OnShowerCollision;

private:
    Ref<ParticleSystem> m_WaterParticle;
};

}  // namespace game
