/*
 * Lays four boxes around a rectangular opening, each stretched from the opening's edge to the
 * window's. In a window of 1000 by 600, a centred opening of 200 by 100 gives an upper box of 1000
 * by 250 around (0, 175).
 */
#include "game/guide/FNGuideArea.h"

#include "game/utilities/FNTool.h"

namespace game {

void FNGuideArea::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("Collider_Up", Collider_Up);
    fields("Collider_Down", Collider_Down);
    fields("Collider_Left", Collider_Left);
    fields("Collider_Right", Collider_Right);
}

void FNGuideArea::SetArea(const glm::vec2& center, const glm::vec2& size) {
    const glm::vec2 window = FNTool::GetWindowSize(), half = window / 2.0f;
    // From the window's middle.
    const glm::vec2 low = center - size / 2.0f, high = center + size / 2.0f;
    const auto cover = [](const Ref<BoxCollider>& box, const glm::vec2& from, const glm::vec2& to) {
        if (!box) return;
        box->SetSize(glm::vec3(to - from, 1));
        box->SetCenter(glm::vec3((from + to) / 2.0f, 0));
    };
    cover(Collider_Up, {-half.x, high.y}, half);
    cover(Collider_Down, -half, {half.x, low.y});
    // The side boxes take the full height, so they overlap the upper and lower ones at the
    // corners.
    cover(Collider_Left, -half, {low.x, half.y});
    cover(Collider_Right, {high.x, -half.y}, half);
}

}  // namespace game
