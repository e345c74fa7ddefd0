/*
 * Counts the finished items among its children once, in Init, and shows their share as text and as
 * the fill of an image. The images of unfinished items are switched off.
 */
#include "game/popups/GameCheckPopupView.h"

#include <fmt/format.h>

#include "game/data/GameData.h"
#include "game/popups/GameCheckListItem.h"

namespace game {

void GameCheckPopupView::Describe(Fields& fields) {
    FNPopupView::Describe(fields);
    fields("ProcressText", ProcressText);
    fields("ProcressImage", ProcressImage);
}

void GameCheckPopupView::Init() {
    FNPopupView::Init();
    const auto items = GetComponentsInChildren<GameCheckListItem>();
    // Keeps a count of zero away from the divisions below.
    if (items.empty()) return;
    int finished = 0;
    for (const Ref<GameCheckListItem>& item : items) {
        if (GameData::Instance().GetCurSceneItemFinish(item->ItemID))
            ++finished;
        else if (const Ref<Image> image = item->GetComponent<Image>())
            image->SetEnabled(false);
    }
    // Adding count - 1 rounds the text up: 1 of 8 gives (100 + 7) / 8 = 13 percent, while the
    // image gets 0.125.
    const int count = static_cast<int>(items.size());
    if (ProcressImage)
        ProcressImage->SetFillAmount(static_cast<float>(finished) / static_cast<float>(count));
    // Whole numbers: a sum of shares would round 100 up to 101.
    if (ProcressText)
        ProcressText->SetText(fmt::format("{}%", (100 * finished + count - 1) / count));
}

}  // namespace game
