#pragma once

#include "presentation/views/GameView.h"

namespace game {

// The present at the end of a scene. It leads back to the map by itself.
class SceneSendGift : public GameView {
public:
    void OnEnable() override;

    static Ref<SceneSendGift> Create();

private:
    Routine Leave();
};

}  // namespace game
