#pragma once

#include "core/Namespace.h"
#include "engine/object/Component.h"
#include "presentation/debug/FrameRate.h"

namespace engine {
class Text;
}

namespace game {

// Shows the frames a second in the text on its object.
class FpsCounterTxt : public Component {
public:
    void Describe(Fields& fields) override;
    void OnCreate() override;
    void OnFrame() override;

    // In seconds.
    float fpsUpdateInterval = 0.5f;

private:
    Ref<Text> _fpsTxt;
    FrameRate m_rate;
    float _timeleft = 0;
};

}  // namespace game
