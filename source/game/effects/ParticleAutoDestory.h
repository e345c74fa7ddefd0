#pragma once

#include "core/Namespace.h"
#include "engine/object/Component.h"

namespace game {

// Ends the object when its particles are gone.
class ParticleAutoDestory : public Component {
public:
    void OnFrame() override;
};

}  // namespace game
