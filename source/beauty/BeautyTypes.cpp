/*
 * Registers what the spa, the makeup and the hair salon need before their scenes can use it.
 * AddBeautyTypes hands their classes to the Types registry, and AddBeautyBindings hands their
 * signals and the makeup data to the context bindings. Both are plain lists kept by hand, without
 * conditions or state of their own.
 */
#include "beauty/BeautyTypes.h"

#include "beauty/hairsalon/GameHairSalonScenceManager.h"
#include "beauty/hairsalon/HairSalonBacteriaCombView.h"
#include "beauty/hairsalon/HairSalonBug1View.h"
#include "beauty/hairsalon/HairSalonCombView.h"
#include "beauty/hairsalon/HairSalonDirerView.h"
#include "beauty/hairsalon/HairSalonDropWaterControl.h"
#include "beauty/hairsalon/HairSalonDyeView.h"
#include "beauty/hairsalon/HairSalonFindBugView.h"
#include "beauty/hairsalon/HairSalonMirrorController.h"
#include "beauty/hairsalon/HairSalonShampooView.h"
#include "beauty/hairsalon/HairSalonShowerView.h"
#include "beauty/makeup/GameMakeupController.h"
#include "beauty/makeup/MakeupSceneManager.h"
#include "beauty/makeup/MakeupUIControl.h"
#include "beauty/makeup/MakeupUIPaintDragTool.h"
#include "beauty/spa/SpaCleanserButton.h"
#include "beauty/spa/SpaConcealerButton.h"
#include "beauty/spa/SpaMaskControl.h"
#include "beauty/spa/SpaNosestripControl.h"
#include "beauty/spa/SpaParticleControl.h"
#include "beauty/spa/SpaPerfumeButton.h"
#include "beauty/spa/SpaPimpleButton.h"
#include "beauty/spa/SpaPlantControl.h"
#include "beauty/spa/SpaPouchButton.h"
#include "beauty/spa/SpaSceneManager.h"
#include "beauty/spa/SpaSteamButton.h"
#include "engine/object/Types.h"
#include "kernel/ioc/ContextBindings.h"

namespace game {
// A class gets into the registry through its line here; including its header isn't enough. Several
// classes share a header, so the includes and this list don't match one to one: MakeupControl and
// SpaGuide, for instance, have no include under their own names.
void AddBeautyTypes() {
    Types::Add<SpaSceneManager>();
    Types::Add<SpaCharacterControl>();
    Types::Add<SpaCategoryControl>();
    Types::Add<SpaCategoryButton>();
    Types::Add<SpaGuide>();
    Types::Add<SpaParticleControl>();
    Types::Add<GameSpaNozzleItemView>();
    Types::Add<SpaPlantControl>();
    Types::Add<SpaTrayView>();
    Types::Add<SpaMaskControl>();
    Types::Add<SpaPasteButton>();
    Types::Add<SpaNosestripControl>();
    Types::Add<SpaNosestripButton>();
    Types::Add<SpaCleanserButton>();
    Types::Add<SpaPimpleButton>();
    Types::Add<SpaPouchButton>();
    Types::Add<SpaConcealerButton>();
    Types::Add<SpaSteamButton>();
    Types::Add<SpaPerfumeButton>();
    // The list follows the folders of the includes: the spa's classes end above this line, and the
    // makeup's begin.
    Types::Add<GameMakeupController>();
    Types::Add<MakeupSceneManager>();
    Types::Add<MakeupControl>();
    Types::Add<MakeupUIControl>();
    Types::Add<MakeupCategoryButton>();
    Types::Add<MakeupItemButton>();
    Types::Add<MakeupUIPaintTool>();
    Types::Add<MakeupUIPaintDragTool>();
    Types::Add<MakeupUITip>();
    // From here to the end come the hair salon's classes, among them HairMoveAnimationControl,
    // whose name doesn't carry the usual prefix.
    Types::Add<GameHairSalonScenceManager>();
    Types::Add<HairSalonAllItemView>();
    Types::Add<HairSalonToggleGroup>();
    Types::Add<HairSalonToggleBtn>();
    Types::Add<HairSalonPaoWater>();
    Types::Add<HairSalonShampooView>();
    Types::Add<HairSalonShowerView>();
    Types::Add<HairSalonDirerView>();
    Types::Add<HairSalonDropWaterControl>();
    Types::Add<HairMoveAnimationControl>();
    Types::Add<HairSalonDyeWaterHideControl>();
    Types::Add<HairSalonMirrorController>();
    Types::Add<HairSalonBacteriaCombView>();
    Types::Add<HairSalonFindBugView>();
    Types::Add<HairSalonBug1View>();
    Types::Add<HairSalonDyeView>();
    Types::Add<HairSalonChangeColorLoadingControl>();
    Types::Add<HairSalonCombView>();
}

// The template arguments say which classes are bound, and the function passed in says how. A new
// signal therefore has to go into the call whose scope and binding function both suit it.
void AddBeautyBindings() {
    AddLocal<SpaCategorySignal, SpaNextSignal, SpaDoneSignal>(GameBindings::BindSceneSignal);
    // These are signals like the spa's above, but they are bound by BindCustomClass and not by
    // BindSceneSignal, so the name of a class doesn't tell which function it goes with.
    AddLocal<HairSalonSwitchAnimationSignal, HairSalonShowPaoSignal, HairSalonStepFinish,
             HairSalonToNextStepSignal, HairSalonClearWaterSignal, HairSalonToggleChangeSignal,
             HairSalonPlayCompletePSSignal, HairSalonAllCompleteSignal, HairSalonDyeAnimationSignal,
             HairSalonDyeWaterClearSignal, HairSalonBacteriaCombResetSignal>(
        GameBindings::BindCustomClass);
    // Makeup is the one area here that goes through AddShared, and its data is bound together with
    // the signals.
    AddShared<MakeupData, MakeupCategoryChangeSignal, MakeupCategoryItemChangeSignal,
              MakeupPaintSignal, MakeupPaintEndSignal>(GameBindings::BindCustomClass);
}

}  // namespace game
