/*
 * Reports a click on its object to the analytics counter, under a group chosen by the current
 * scene. Clicks in scenes other than the map and the cover page pass without being counted.
 */
#include "game/analytics/MoreAppFlurry.h"

#include "engine/ioc/Injector.h"
#include "engine/object/Operations.h"
#include "game/analytics/FNFlurry.h"
#include "game/data/GameData.h"

namespace game {

void MoreAppFlurry::Inject(Injector& injector) {
    GameView::Inject(injector);
    injector(gameData);
}

void MoreAppFlurry::Offer(Operations& operations) {
    GameView::Offer(operations);
    operations("OnClick", this, &MoreAppFlurry::OnClick);
}

void MoreAppFlurry::OnClick() {
    const GameSceneID scene = gameData->CurSceneID();
    if (scene == GameSceneID::Map) FNFlurry::Count("Map", {"Clicks", "More_Apps"});
    if (scene == GameSceneID::CoverPage) FNFlurry::Count("Cover_Page", {"Clicks", "More_Apps"});
}

}  // namespace game
