#include "beauty/BeautyTypes.h"

#include "beauty/makeup/GameMakeupController.h"
#include "beauty/makeup/MakeupSceneManager.h"
#include "beauty/makeup/MakeupUIControl.h"
#include "beauty/paint/FenuMakeupPaintKit.h"
#include "beauty/paint/FenuMakeupShowerhead.h"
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
#include "kernel/ioc/ContextBindings.h"

namespace game {
namespace {

void BindPaintKit(BaseContext& context, IGameApplication&) {
    context.Injections().Bind<FenuMakeupPaintKit>().CrossContext();
}

}  // namespace

void AddBeautyTypes() {
    Types::Add<FenuMakeupShowerhead>();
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
    Types::Add<GameMakeupController>();
    Types::Add<MakeupSceneManager>();
    Types::Add<MakeupControl>();
    Types::Add<MakeupUIControl>();
    Types::Add<MakeupCategoryButton>();
    Types::Add<MakeupItemButton>();
    Types::Add<MakeupUIPaintTool>();
    Types::Add<MakeupUITip>();
}

void AddBeautyBindings() {
    ContextBindings::Add(GameBindings::CustomClass, BindPaintKit);
    AddLocal<SpaCategorySignal, SpaNextSignal>(GameBindings::SceneSignal);
    AddShared<MakeupData, MakeupCategoryChangeSignal, MakeupCategoryItemChangeSignal,
              MakeupPaintSignal, MakeupPaintEndSignal>(GameBindings::CustomClass);
}

}  // namespace game
