/*
 * Reads and changes the size, pivot and place of interface rectangles without keeping state. The
 * four corner setters go through SetCorner, which turns the wanted corner point into a pivot point
 * and hands that to SetLocalPosition. They use the size and pivot of the moment, so set those
 * first.
 */
#pragma once

#include "core/Namespace.h"
#include "engine/ui/RectTransform.h"

namespace game {

// Helpers for rectangles of the interface, in their own units.
class RectTransformExtensions {
public:
    static glm::vec2 GetSize(const RectTransform& r) { return r.GetSize(); }
    static float GetWidth(const RectTransform& r) { return r.GetSize().x; }
    static float GetHeight(const RectTransform& r) { return r.GetSize().y; }
    // Around the pivot.
    static void SetSize(RectTransform& r, const glm::vec2& newSize) { r.SetSize(newSize); }
    // SetSize takes both sides at once, so the height is read back and passed on.
    static void SetWidth(RectTransform& r, float width) { r.SetSize({width, GetHeight(r)}); }
    static void SetHeight(RectTransform& r, float height) { r.SetSize({GetWidth(r), height}); }
    static void SetDefaultScale(RectTransform& r) { r.SetLocalScale({1, 1, 1}); }
    static void SetPivotAndAnchors(RectTransform& r, const glm::vec2& v) {
        r.SetPivot(v);
        r.SetAnchorMin(v);
        r.SetAnchorMax(v);
    }
    static void SetPivotX(RectTransform& r, float x) { r.SetPivot({x, r.GetPivot().y}); }

    // Puts the pivot, or a corner, at a point of the parent; the depth stays.
    static void SetLocalPosition(RectTransform& r, const glm::vec2& p) {
        r.SetLocalPosition({p, r.GetLocalPosition().z});
    }
    static void SetLeftBottomPosition(RectTransform& r, const glm::vec2& p) {
        SetCorner(r, p, {0, 0});
    }
    static void SetLeftTopPosition(RectTransform& r, const glm::vec2& p) {
        SetCorner(r, p, {0, 1});
    }
    static void SetRightBottomPosition(RectTransform& r, const glm::vec2& p) {
        SetCorner(r, p, {1, 0});
    }
    static void SetRightTopPosition(RectTransform& r, const glm::vec2& p) {
        SetCorner(r, p, {1, 1});
    }

private:
    // The corner is a fraction of the size, with (1, 1) at the right top. With pivot (0.5, 0.5)
    // and size (100, 40), putting that corner at (200, 100) moves the pivot to (150, 80).
    static void SetCorner(RectTransform& r, const glm::vec2& p, const glm::vec2& corner) {
        SetLocalPosition(r, p + (r.GetPivot() - corner) * r.GetSize());
    }
};

}  // namespace game
