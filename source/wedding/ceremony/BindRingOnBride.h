#pragma once

#include "characters/FNCharacterManager.h"
#include "engine/animation/Animation.h"
#include "presentation/views/GameView.h"

namespace game {

// The ring that the groom puts on the bride's finger. Its animation leads it there with his hand;
// then it stays.
class BindRingOnBride : public GameView {
public:
    void Inject(Injector& injector) override;

protected:
    void AddListeners() override;

private:
    Routine BindRing();

    Ref<FNCharacterManager> mCharMgr;
    Ref<Animation> mAnim;  // its flight
};

}  // namespace game
