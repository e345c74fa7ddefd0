/*
 * Waits, shows a drop, lets it fall and hides it again, over and over until its object is switched
 * off.
 */
#include "beauty/hairsalon/HairSalonDropWaterControl.h"

#include "engine/routine/Clock.h"
#include "engine/tween/Tween.h"

namespace game {

void HairSalonDropWaterControl::OnCreate() {
    img = GetComponent<Image>();
    img->SetColor(Color(1, 1, 1, 0));
}

void HairSalonDropWaterControl::OnFrame() {
    if (running) return;
    // The wait begins when the last fall has ended: with hzTime 2 and a fall of 0.3 s, drops start
    // about 2.3 s apart.
    hasTime += Clock::FrameTime();
    if (hasTime < hzTime) return;
    running = true;
    img->GetRectTransform().SetAnchoredPosition(glm::vec2(0));
    img->SetColor(Color::White);
    Tweens::MoveLocal(GetObject(), {0, -300, 0}, 0.3f)
        .OnComplete(Handler<>(this, &HairSalonDropWaterControl::EndFall));
}

void HairSalonDropWaterControl::EndFall() {
    img->SetColor(Color(1, 1, 1, 0));
    hasTime = 0;
    running = false;
}

void HairSalonDropWaterControl::OnDisable() {
    // The fall is cancelled first, so that it doesn't go on with an object that is being
    // destroyed.
    Tweens::Cancel(GetObject());
    GetObject().Destroy();
}

}  // namespace game
