#pragma once

#include "core/Namespace.h"
#include "engine/object/Component.h"

namespace game {

// Makes its rectangle as large as the screen, 768 units high.
class SetRectTransformWidthByScreenWidth : public Component {
public:
    void OnFirstFrame() override;
};

}  // namespace game
