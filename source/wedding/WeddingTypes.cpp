/*
 * Registers the component types of the title, map, cake, cover shoot and ceremony scenes, and
 * binds the signals that the cake, cover shoot and venue classes use. The two public functions are
 * independent of each other: one only adds types, the other first clears state that outlives a run
 * and then binds. Several registered types have no header of their own name and come with the
 * header of a related class.
 */
#include "wedding/WeddingTypes.h"

#include "engine/object/Types.h"
#include "kernel/ioc/ContextBindings.h"
#include "wedding/cake/Cake3DControl.h"
#include "wedding/cake/CakeColorManager.h"
#include "wedding/cake/CakeControl.h"
#include "wedding/cake/CakeData.h"
#include "wedding/cake/CakeDecorationButton.h"
#include "wedding/cake/CakeDecorationCollider.h"
#include "wedding/cake/CakeFrostingButton.h"
#include "wedding/cake/CakePattenButtom.h"
#include "wedding/cake/CakePattenControl.h"
#include "wedding/cake/CakeRibbonButton.h"
#include "wedding/cake/CakeRibbonControl.h"
#include "wedding/cake/CakeRotateGuide.h"
#include "wedding/cake/CakeShotControl.h"
#include "wedding/cake/CakeTags.h"
#include "wedding/cake/CakeUIControl.h"
#include "wedding/cake/CakeWholeButtons.h"
#include "wedding/cake/CakedesignSceneManager.h"
#include "wedding/ceremony/ArrowGuide.h"
#include "wedding/ceremony/BindRingOnBride.h"
#include "wedding/ceremony/FlowerGirlScreenControl.h"
#include "wedding/ceremony/GuestLookAtBride.h"
#include "wedding/ceremony/SelectRingScreenControl.h"
#include "wedding/ceremony/VenueMaskMove.h"
#include "wedding/ceremony/VenueScreenControl.h"
#include "wedding/ceremony/WeddingBindCake.h"
#include "wedding/ceremony/WeddingCeremonySceneManager.h"
#include "wedding/ceremony/WeddingCurtainControl.h"
#include "wedding/ceremony/WeddingMainCameraControl.h"
#include "wedding/ceremony/WeddingShotScreenControl.h"
#include "wedding/covershoot/CSCameraControl.h"
#include "wedding/covershoot/CSCoverControl.h"
#include "wedding/covershoot/CSResultPopup.h"
#include "wedding/covershoot/CSStartPopup.h"
#include "wedding/covershoot/CSTalkControl.h"
#include "wedding/covershoot/CoverShootPhotoView.h"
#include "wedding/covershoot/GameCoverShootSceneManager.h"
#include "wedding/map/CarController.h"
#include "wedding/map/DailyGiftPopupView.h"
#include "wedding/map/MapGiftButton.h"
#include "wedding/map/MapSceneManager.h"
#include "wedding/map/MapScenery.h"
#include "wedding/map/NPCController.h"
#include "wedding/map/RateUsPopupView.h"
#include "wedding/title/GameAgeGateManagerView.h"
#include "wedding/title/GameCoverPageManager.h"
#include "wedding/title/SoundButtonView.h"

namespace game {
namespace {

// Reached only through AddWeddingTypes(), which calls it between the cake's types and those of the
// ceremony.
void AddCoverShootTypes() {
    Types::Add<GameCoverShootSceneManager>();
    Types::Add<CoverShootPhotoView>();
    Types::Add<CSCameraControl>();
    Types::Add<CSCameraMoveTag>();
    Types::Add<CSCoverControl>();
    Types::Add<CSTalkControl>();
    Types::Add<CSStartPopup>();
    Types::Add<CSStartItem>();
    Types::Add<CSResultPopup>();
    Types::Add<CSResultItem>();
}

}  // namespace

// A new component needs its line here and its header above, since the template is given the class
// itself. Small helpers such as tags, items and buttons are listed one by one beside the views
// they belong to; adding a view doesn't add its helpers.
void AddWeddingTypes() {
    Types::Add<GameCoverPageManager>();
    Types::Add<SoundButtonView>();
    Types::Add<GameAgeGateManagerView>();
    Types::Add<GameAgeGateDragView>();
    Types::Add<MapSceneManager>();
    Types::Add<MapHouseButton>();
    Types::Add<DailyGiftPopupView>();
    Types::Add<RateUsPopupView>();
    Types::Add<MapGiftButton>();
    Types::Add<MapGiftAutoRotation>();
    Types::Add<NPCController>();
    Types::Add<CarController>();
    Types::Add<CarPosition>();
    Types::Add<SeaAnimation>();
    Types::Add<ShipAnimation>();
    Types::Add<TreesAnimation>();
    Types::Add<CakedesignSceneManager>();
    Types::Add<CakeUIControl>();
    Types::Add<CakeControl>();
    Types::Add<CakeRotateGuide>();
    Types::Add<CakeColorManager>();
    Types::Add<CakeColorControl>();
    Types::Add<CakePattenControl>();
    Types::Add<CakePattenItem>();
    Types::Add<CakeRibbonTag>();
    Types::Add<Cake3DControl>();
    Types::Add<CakeTopTag>();
    Types::Add<CakePiectTag>();
    Types::Add<CakePattenPointTag>();
    Types::Add<CakeItemButton>();
    Types::Add<CakeShapeButton>();
    Types::Add<CakeTopperButton>();
    Types::Add<CakeFrostingButton>();
    Types::Add<CakePattenButtom>();
    Types::Add<CakeRibbonButton>();
    Types::Add<CakeDecorationButton>();
    Types::Add<CakeShotControl>();
    AddCoverShootTypes();
    Types::Add<WeddingCeremonySceneManager>();
    Types::Add<WeddingCurtainControl>();
    Types::Add<WeddingMainCameraControl>();
    Types::Add<GuestLookAtBride>();
    Types::Add<BindRingOnBride>();
    Types::Add<ArrowGuide>();
    Types::Add<WeddingBindCake>();
    Types::Add<WeddingNextScreenButton>();
    Types::Add<VenueCategoryButton>();
    Types::Add<VenueItemButton>();
    Types::Add<VenueMaskMove>();
    Types::Add<VenueScreenControl>();
    Types::Add<FlowerGirlDressItemButton>();
    Types::Add<FlowerGirlScreenControl>();
    Types::Add<UpdateFlowerGirlHair>();
    Types::Add<RingItemButton>();
    Types::Add<SelectRingScreenControl>();
    Types::Add<WeddingShotScreenControl>();
}

// Resets before binding, so that a second run within one program starts from the same state as the
// first.
void AddWeddingBindings() {
    // What an earlier run in this program left behind.
    CakeData::Reset();
    // A static member keeps its value for as long as the program lives, so a true from the run
    // before would still stand here.
    DailyGiftPopupView::canGoMain = false;

    // One call binds a whole list of signal types with the same binder. These four belong to the
    // cake; CakeColorControl, for one, listens to CakeColorSingal and CakeColorEndSingal, so a
    // signal left out of this list would lack its binding when a view asks the injector for it.
    AddLocal<CakeItemSingal, CakeColorSingal, CakeColorEndSingal, CakeTopperConfirmSingal>(
        GameBindings::BindSceneSignal);
    // The cover shoot's signals take the same binder as the cake's, but in a call of their own.
    AddLocal<CSCoverShowSingal, CSStartSelectedSingal, CSRestartSingal>(
        GameBindings::BindSceneSignal);
    // The venue's signals go through BindCustomClass instead of BindSceneSignal; a new signal has
    // to be put in the list whose binder it needs.
    AddLocal<VenueCategoryClickSignal, VenueItemClickSignal>(GameBindings::BindCustomClass);
}

}  // namespace game
