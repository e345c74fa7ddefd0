/*
 * Sizes the rectangle once, on the first frame, to the screen's proportions at the canvas height:
 * a 1920 by 1080 screen gives about 1365 by 768.
 */
#include "game/ui/SetRectTransformWidthByScreenWidth.h"

#include "engine/device/Application.h"
#include "engine/device/Console.h"
#include "engine/ui/Canvas.h"

namespace game {

void SetRectTransformWidthByScreenWidth::OnFirstFrame() {
    const auto width = static_cast<float>(Application::ScreenWidth());
    const auto height = static_cast<float>(Application::ScreenHeight());
    if (height == 0) return Console::Error("!!!!!!!!!!! tHeight = 0");
    if (const Ref<RectTransform> rect = GetComponent<RectTransform>())
        rect->SetSize({width / height * Canvas::Height, Canvas::Height});
}

}  // namespace game
