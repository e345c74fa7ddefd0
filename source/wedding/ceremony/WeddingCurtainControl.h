#pragma once

#include "engine/routine/Routine.h"
#include "engine/ui/Image.h"

namespace game {

using namespace engine;

// A white sheet over the whole scene that flashes whenever the ceremony goes on.
class WeddingCurtainControl : public Component {
public:
    void Describe(Fields& fields) override;
    void OnFirstFrame() override;

    // On the current scene's curtain, if it has one; also while the game's clock stands.
    static Routine Play();

private:
    Ref<Image> m_Curtain;
};

}  // namespace game
