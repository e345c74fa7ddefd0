#pragma once

#include <memory>

#include "core/Namespace.h"
#include "engine/audio/AudioClip.h"
#include "engine/ioc/View.h"

// Hear the clicks of the button beside them, or of its event trigger, and leave them silent: the
// game's buttons bring their own sounds.
namespace game {

class ButtonClickBasicSound : public Component {
public:
    void Describe(Fields& fields) override;
    void OnCreate() override;
    void OnClickButton() {}

    std::shared_ptr<AudioClip> sound;
};

// The same for buttons that take part in injection.
class ButtonClickSound : public View {
public:
    void OnCreate() override;
    void OnClickButton() {}
};

}  // namespace game
