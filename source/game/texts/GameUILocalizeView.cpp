/*
 * Replaces the text or picture on its own object with what GameLocalization gives for its key, at
 * the first frame and each time it is enabled after that.
 */
#include "game/texts/GameUILocalizeView.h"

#include "engine/render/Sprite.h"
#include "engine/resource/Resources.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/texts/GameLocalization.h"

namespace game {

void GameUILocalizeView::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("key", key);
}

void GameUILocalizeView::OnEnable() {
    if (mStarted) OnLocalize();
}

void GameUILocalizeView::OnFirstFrame() {
    mStarted = true;
    OnLocalize();
}

void GameUILocalizeView::OnLocalize() {
    const Ref<Text> text = GetComponent<Text>();
    // The text is kept as the key before it is overwritten; otherwise a later call would look up
    // the translation.
    if (key.empty() && text) key = text->GetText();
    if (!key.empty()) SetValue(GameLocalization::Get(key));
}

void GameUILocalizeView::SetValue(const std::string& value) {
    if (value.empty()) return;
    if (const Ref<Text> text = GetComponent<Text>()) text->SetText(value);
    const Ref<Image> image = GetComponent<Image>();
    // The value serves as a resource name here. If no sprite is found, the image keeps what it
    // had.
    const auto sprite = image ? Resources::Load<Sprite>(value) : nullptr;
    if (!sprite) return;
    image->SetSprite(sprite);
    image->SetNativeSize();
}

}  // namespace game
