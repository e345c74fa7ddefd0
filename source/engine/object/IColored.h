#pragma once

#include "engine/object/Color.h"

namespace engine {

// A component whose picture has one colour that can be changed: what a colour tween works on.
class IColored {
public:
    virtual ~IColored() = default;
    virtual Color GetColor() const = 0;
    virtual void SetColor(const Color& color) = 0;
};

}  // namespace engine
