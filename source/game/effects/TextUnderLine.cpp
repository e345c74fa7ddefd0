/*
 * Builds an underline from underscores in a second text: it measures one, then sets as many as
 * come closest to the text's width. This happens once, in the first frame, so a later change of
 * the text doesn't alter the line.
 */
#include "game/effects/TextUnderLine.h"

#include "engine/ui/Text.h"

namespace game {

void TextUnderLine::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("underlineText", underlineText);
}

void TextUnderLine::OnFirstFrame() {
    const Ref<Text> originText = GetComponent<Text>();
    if (!originText || !underlineText) return;
    RectTransform& line = underlineText->GetRectTransform();
    line.SetAnchorMin({0, 0});
    line.SetAnchorMax({1, 1});
    line.SetSizeDelta({0, 0});
    line.SetAnchoredPosition({0, 0});
    underlineText->SetText("_");
    const float stroke = underlineText->GetNativeSize().x;
    // A text 47 wide and strokes of 10 give 4.7, rounded to 5. Very short texts still get one
    // stroke, through the std::max below.
    const float strokes = stroke > 0 ? std::nearbyint(originText->GetNativeSize().x / stroke) : 1;
    underlineText->SetText(std::string(static_cast<std::size_t>(std::max(strokes, 1.0f)), '_'));
}

}  // namespace game
