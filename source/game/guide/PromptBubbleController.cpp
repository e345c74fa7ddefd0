/*
 * Fits the picture of an item into the bubble and answers a tap with the button sound, then
 * onClick.
 */
#include "game/guide/PromptBubbleController.h"

#include <algorithm>

#include "engine/ui/Canvas.h"
#include "game/audio/FNSound.h"
#include "game/scenes/GameMainController.h"

namespace game {

void PromptBubbleController::Describe(Fields& fields) {
    GameView::Describe(fields);
    fields("m_Parent", m_Parent);
    fields("m_ItemImage", m_ItemImage);
}

void PromptBubbleController::OnFirstFrame() {
    GameView::OnFirstFrame();
    const Ref<Canvas> canvas = m_Parent ? m_Parent->GetComponentInChildren<Canvas>() : nullptr;
    if (canvas) canvas->SetCamera(GameMainController::UICamera());
}

void PromptBubbleController::OnPointerClick(const PointerEvent&) {
    FNSound::Play(GameAudioType::Button_Normal);
    onClick();
}

void PromptBubbleController::SetSprite(std::shared_ptr<Sprite> sprite) {
    if (!m_ItemImage) return;
    m_ItemImage->SetSprite(std::move(sprite));
    // The native size has to be set first, because the scale below is worked out from the size of
    // the new sprite.
    m_ItemImage->SetNativeSize();
    // A large picture has to fit into the bubble, too.
    constexpr float Room = 115;
    RectTransform& place = m_ItemImage->GetRectTransform();
    const glm::vec2 size = place.GetSize();
    // A picture of 230 by 100 is scaled by 115 / 230 = 0.5; one of 80 by 60 keeps scale 1. The
    // 1.0f in the max prevents a division by zero.
    place.SetLocalScale(glm::vec3(std::min(1.0f, Room / std::max({size.x, size.y, 1.0f}))));
}

}  // namespace game
