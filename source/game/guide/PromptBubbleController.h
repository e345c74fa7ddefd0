#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/PointerEvent.h"
#include "presentation/views/GameView.h"

namespace game {

// A bubble with the picture of something that the player may do next.
class PromptBubbleController : public GameView, public IPointerClickHandler {
public:
    void Describe(Fields& fields) override;
    void OnFirstFrame() override;
    void OnPointerClick(const PointerEvent& event) override;
    void SetSprite(std::shared_ptr<Sprite> sprite);

    Handler<> onClick;

private:
    Ref<SceneObject> m_Parent;
    Ref<Image> m_ItemImage;
};

}  // namespace game
