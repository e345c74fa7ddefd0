#pragma once

#include "core/Namespace.h"
#include "engine/object/Component.h"

namespace game {

// Shows and hides another object in turns.
class UIAutoActive : public Component {
public:
    void Describe(Fields& fields) override;
    void Offer(Operations& operations) override;
    void OnFirstFrame() override;
    void OnFrame() override;
    // Hidden, it stays so.
    void ShowEffect(bool show);

private:
    float timeDuration = 1, delayTime = 0;
    Ref<SceneObject> targetAnimObj;
    double timeRecord = 0;  // when it is due
    bool stopEffect = false;
};

}  // namespace game
