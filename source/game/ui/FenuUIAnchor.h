#pragma once

#include "engine/object/Component.h"

namespace game {

enum class UIAnchorPos {
    TopLeft = 1,
    Top = 2,
    TopRight = 3,
    MiddleLeft = 4,
    Middle = 5,
    MiddleRight = 6,
    BottomLeft = 7,
    Bottom = 8,
    BottomRight = 9,
};

// Notes at which place of the screen its object belongs.
class FenuUIAnchor : public Component {
public:
    void Describe(Fields& fields) override {
        Component::Describe(fields);
        fields("anchorPos", anchorPos);
    }

    UIAnchorPos anchorPos = UIAnchorPos::Middle;
};

}  // namespace game
