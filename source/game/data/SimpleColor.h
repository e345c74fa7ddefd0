/*
 * Carries a colour between stored documents and the engine: the four channels are copied unchanged
 * both ways, without scaling or clamping, and Describe gives each its name in the document.
 */
#pragma once

#include "core/Namespace.h"
#include "engine/object/Color.h"
#include "engine/object/Fields.h"

namespace game {

// A colour as stored documents hold it.
struct SimpleColor {
    Color ToEngineColor() const { return {r, g, b, a}; }
    static Color GetEngineColor(const SimpleColor& color) { return color.ToEngineColor(); }
    static SimpleColor GetSimpleColor(const Color& color) {
        return {color.r, color.g, color.b, color.a};
    }
    void Describe(Fields& fields) {
        fields("r", r);
        fields("g", g);
        fields("b", b);
        fields("a", a);
    }

    float r = 0, g = 0, b = 0, a = 0;
};

}  // namespace game
