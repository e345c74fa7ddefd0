#include "wedding/WeddingTypes.h"

#include "engine/object/Types.h"
#include "kernel/ioc/ContextBindings.h"
#include "wedding/album/WeddingBookPopup.h"
#include "wedding/album/WeddingScoreData.h"
#include "wedding/album/WeddingScorePopup.h"
#include "wedding/map/DailyGiftPopupView.h"
#include "wedding/map/MapGiftButton.h"
#include "wedding/map/MapSceneManager.h"
#include "wedding/map/RateUsPopupView.h"
#include "wedding/map/VisitScene.h"
#include "wedding/title/GameCoverPageManager.h"
#include "wedding/title/SoundButtonView.h"

namespace game {

void AddWeddingTypes() {
    Types::Add<GameCoverPageManager>();
    Types::Add<SoundButtonView>();
    Types::Add<MapSceneManager>();
    Types::Add<MapHouseButton>();
    Types::Add<DailyGiftPopupView>();
    Types::Add<RateUsPopupView>();
    Types::Add<MapGiftButton>();
    Types::Add<MapGiftAutoRotation>();
    Types::Add<VisitScene>();
    Types::Add<WeddingBookPopup>();
    Types::Add<WeddingScorePopup>();
    Types::Add<WeddingSocreProcressCtrl>();
}

void AddWeddingBindings() {
    // What an earlier run in this program left behind.
    WeddingScoreData::Reset();
    WeddingBookPopup::HadSceneFinished = false;

    AddLocal<WeddingBookPopupCloseSignal>(GameBindings::CustomClass);
}

}  // namespace game
