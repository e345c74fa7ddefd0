#pragma once

#include "core/Namespace.h"
#include "engine/object/Component.h"

namespace game {

// Shows the canvas of its object through the interface's camera.
class CanvasCameraManager : public Component {
public:
    void OnFirstFrame() override;
};

}  // namespace game
