#include "game/guide/PromptBubbleController.h"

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
    m_ItemImage->SetNativeSize();
}

}  // namespace game
