/*
 * Tells the engine which component types the game has and tells the contexts what to bind.
 * AddGameTypes runs through seven lists of types, grouped roughly by use. AddGameBindings first
 * clears the static state of five classes and then registers models, signals and commands, each
 * under a GameBindings stage. Plain types go through AddLocal, while bindings that need more than
 * that have a function of their own, handed to ContextBindings::Add.
 */
#include "game/GameTypes.h"

#include "game/analytics/FNBehavior.h"
#include "game/analytics/MoreAppFlurry.h"
#include "game/audio/AnimatorSoundEvent.h"
#include "game/audio/FNSound.h"
#include "game/data/GameData.h"
#include "game/effects/AnimationAutoDestory.h"
#include "game/effects/DestroySelf.h"
#include "game/effects/FNRotate.h"
#include "game/effects/FenuSkinnedMeshEffect.h"
#include "game/effects/ParticleAutoDestory.h"
#include "game/effects/RandomChangeMashColor.h"
#include "game/effects/SpriteAnimaton.h"
#include "game/effects/TextUnderLine.h"
#include "game/effects/TweenAlpha.h"
#include "game/effects/TweenPosition.h"
#include "game/effects/TweenScale.h"
#include "game/effects/UIAutoActive.h"
#include "game/effects/UIAutoTransform.h"
#include "game/gold/ButtonStateControl.h"
#include "game/gold/FlyNumberControl.h"
#include "game/gold/GoldPrefabSound.h"
#include "game/gold/SceneGoldPlayControl.h"
#include "game/gold/UnEnoughGoldPopup.h"
#include "game/guide/FNGuideManager.h"
#include "game/guide/GuideCircle.h"
#include "game/guide/PromptBubbleController.h"
#include "game/guide/PromptBubbleManager.h"
#include "game/lists/FNScrollControl.h"
#include "game/lists/FNScrollDragButton.h"
#include "game/popups/FNTestButton.h"
#include "game/popups/FNTestPopup.h"
#include "game/popups/FenuUIPopupView.h"
#include "game/popups/GameCheckListItem.h"
#include "game/popups/GameCheckPopupView.h"
#include "game/popups/GameShowRateUsCommand.h"
#include "game/progress/GameJumpScore.h"
#include "game/progress/GameProcessBarManager.h"
#include "game/progress/SceneNextButton.h"
#include "game/progress/SceneSendGift.h"
#include "game/progress/SceneStepControl.h"
#include "game/record/GameGoldModel.h"
#include "game/record/GameRecordStateModel.h"
#include "game/scenes/FNSceneBase.h"
#include "game/scenes/GameMainController.h"
#include "game/scenes/GameSignal.h"
#include "game/scenes/GameUISplashScreen.h"
#include "game/scenes/SceneSwitchControl.h"
#include "game/scenes/ScreenMaskControl.h"
#include "game/scenes/TestDebugView.h"
#include "game/texts/GameLocalization.h"
#include "game/texts/GameLogoUILocalize.h"
#include "game/texts/GameUILocalizeView.h"
#include "game/ui/CanvasCameraManager.h"
#include "game/ui/CircularProgressBar.h"
#include "game/ui/EventTriggerListener.h"
#include "game/ui/FNDragButtonTest.h"
#include "game/ui/FenuNameButtonView.h"
#include "game/ui/FenuUIAnchor.h"
#include "game/ui/GameItemBaseDragButton.h"
#include "game/ui/GameUIButtonView.h"
#include "game/ui/SceneRightMenu.h"
#include "game/ui/SetRectTransformWidthByScreenWidth.h"
#include "game/ui/UGUIEventListener.h"
#include "kernel/ioc/ContextBindings.h"

namespace game {
namespace {

// FNBehavior and MoreAppFlurry stand here too, although their headers lie with the analytics.
// FNBehavior does its counting from OnCreate on, so it has to exist as a component before its
// static calls have a record to work with.
void AddSceneTypes() {
    Types::Add<GameMainController>();
    Types::Add<ScreenMaskControl>();
    Types::Add<SceneSwitchControl>();
    Types::Add<FNSceneBase>();
    Types::Add<GameSignal>();
    Types::Add<GameUISplashScreen>();
    Types::Add<TestDebugView>();
    Types::Add<FNBehavior>();
    Types::Add<MoreAppFlurry>();
}

// FNPopupView has no include under its own name above; it comes along with another header. The
// same holds for several types in the other lists, such as FNDragButton, FNButton and
// GameMoveStar, so an include that seems unused may still be needed.
void AddPopupTypes() {
    Types::Add<FNPopupView>();
    Types::Add<FenuUIPopupView>();
    Types::Add<GameCheckListItem>();
    Types::Add<GameCheckPopupView>();
    Types::Add<FNTestButton>();
    Types::Add<FNTestPopup>();
}

// Holds the scrolling types as well as the dragging ones, with the test button among them.
void AddDragTypes() {
    Types::Add<FNDragButton>();
    Types::Add<FNDragButtonTest>();
    Types::Add<GameDragAnimationData>();
    Types::Add<GameDragItemBase>();
    Types::Add<GameItemBaseDragButton>();
    Types::Add<GameItemIDColliderObject>();
    Types::Add<FNScrollControl>();
    Types::Add<FNScrollDragRoot>();
    Types::Add<FNScrollDragButton>();
}

// The effects that end by destroying something, such as DestroySelf and ParticleAutoDestory,
// aren't here but at the end of AddWidgetTypes.
void AddEffectTypes() {
    Types::Add<TweenAlpha>();
    Types::Add<TweenScale>();
    Types::Add<TweenPosition>();
    Types::Add<UIAutoTransform>();
    Types::Add<UIAutoActive>();
    Types::Add<SpriteAnimaton>();
    Types::Add<RandomChangeMashColor>();
    Types::Add<TextUnderLine>();
    Types::Add<FNRotate>();
    Types::Add<FenuSkinnedMeshEffect>();
    Types::Add<DressItemParticleEffect>();
}

// UnEnoughGoldPopup is listed here with the other gold types and not in AddPopupTypes. No type
// stands in two of the lists; look through all of them before adding one.
void AddControlTypes() {
    Types::Add<FenuNameButtonView>();
    Types::Add<GameUIButtonView>();
    Types::Add<FNButton>();
    Types::Add<FNToggleButton>();
    Types::Add<FNItemButton>();
    Types::Add<SceneGoldPlayControl>();
    Types::Add<FlyNumberControl>();
    Types::Add<GoldPrefabSound>();
    Types::Add<UnEnoughGoldPopup>();
    Types::Add<ButtonStateControl>();
}

void AddProgressTypes() {
    Types::Add<GameProcessBarManager>();
    Types::Add<GameMoveStar>();
    Types::Add<GameJumpScore>();
    Types::Add<SceneSendGift>();
    Types::Add<SceneNextButton>();
    Types::Add<NextButtonShowControl>();
    Types::Add<SceneStepControl>();
}

// Takes what fits none of the other lists: guides, localized views, listeners, layout helpers and
// the components that remove themselves.
void AddWidgetTypes() {
    Types::Add<FNGuideManager>();
    Types::Add<FNGuideArea>();
    Types::Add<PromptBubbleManager>();
    Types::Add<GameUILocalizeView>();
    Types::Add<GameLogoUILocalize>();
    Types::Add<EventTriggerListener>();
    Types::Add<UGUIEventListener>();
    Types::Add<FenuUIAnchor>();
    Types::Add<SceneRightMenu>();
    Types::Add<GuideCircle>();
    Types::Add<CircularProgressBar>();
    Types::Add<PromptBubbleController>();
    Types::Add<CanvasCameraManager>();
    Types::Add<SetRectTransformWidthByScreenWidth>();
    Types::Add<AnimatorSoundEvent>();
    Types::Add<DestroySelf>();
    Types::Add<AnimationAutoDestory>();
    Types::Add<ParticleAutoDestory>();
}

// Binds the one existing GameData object as a value, so whoever has it injected shares it with
// those who call Instance. The instance is asked for when this function runs and not when it is
// registered, which is after the Reset in AddGameBindings. The second parameter is unused here,
// but all three functions of this kind have the same form, as ContextBindings::Add takes them.
void BindGameData(BaseContext& context, IGameApplication&) {
    context.Injections().Bind<GameData>().ToValue(&GameData::Instance());
}

// The signal is bound twice over: for injection, so that others can get hold of it, and to the
// command that answers it. With the first alone the signal would have no command here.
void BindRateUs(BaseContext& context, IGameApplication&) {
    BindLocal<GameShowRateUsSignal>(context.Injections());
    context.Commands().Bind<GameShowRateUsSignal>().To<GameShowRateUsCommand>();
}

// Each of the two signals has its own command, so pressing and letting go are answered separately.
// Both belong in this one function, as a further touch signal needs its injection and its command
// too.
void BindTouchAnimations(BaseContext& context, IGameApplication&) {
    BindLocal<GameUITouchDownAnimationSignal, GameUITouchUpAnimationSignal>(context.Injections());
    context.Commands().Bind<GameUITouchDownAnimationSignal>().To<GameUITouchDownAnimationCommand>();
    context.Commands().Bind<GameUITouchUpAnimationSignal>().To<GameUITouchUpAnimationCommand>();
}

}  // namespace

// A new list does nothing until it is called from here.
void AddGameTypes() {
    AddSceneTypes();
    AddPopupTypes();
    AddControlTypes();
    AddDragTypes();
    AddEffectTypes();
    AddProgressTypes();
    AddWidgetTypes();
}

void AddGameBindings() {
    // What an earlier run in this program left behind.
    GameData::Reset();
    // These classes keep their state in statics, which outlive a run. FNBehavior, for one, would
    // go on holding the view and the record of the former run. The resets stand before the
    // bindings, so that what is bound below starts from cleared state.
    FNSound::Reset();
    FNBehavior::Reset();
    GameMainController::Reset();
    GameLocalization::Reset();

    // FNBehavior has a GameRecordStateModel injected and reads its counts from there, so it relies
    // on this binding.
    AddLocal<GameRecordStateModel, GameGoldModel>(GameBindings::BindStateModels);
    ContextBindings::Add(GameBindings::BindCustomDatas, BindGameData);
    AddLocal<GameLoadLevelFinishedSignal, SceneStatusChangedSingal, GameKeepTransitionSignal>(
        GameBindings::BindCustomDatas);
    // BindCustomClass is named in four calls and BindSceneSignal in three, so a stage is made up
    // of several entries. When moving a type, look at the stage it is given and not just at its
    // neighbours.
    AddLocal<ShowUISplashScreenSignal, HideUISplashScreenSignal>(GameBindings::BindCustomClass);
    ContextBindings::Add(GameBindings::BindCustomClass, BindRateUs);
    AddLocal<ShowPromptBubbleSignal, SceneStepSingal>(GameBindings::BindSceneSignal);
    AddLocal<ShowOrHideToolTipSignal>(GameBindings::BindCustomClass);
    ContextBindings::Add(GameBindings::BindCustomClass, BindTouchAnimations);
    // These and the next ones are signals without a command in this function; they are only made
    // available for injection.
    AddLocal<GameItemFinishSignal, GameCommonNameButtonSignal, HandleCommonNameButtonSignal>(
        GameBindings::BindSceneSignal);
    AddLocal<ProcessBarAddSignal, SceneProcessSaveSignal, FNPopupViewCloseSignal,
             OnPopupClosedSingnal, NextButtonEnableSingal, NextButtonStateSingal>(
        GameBindings::BindSceneSignal);
}

}  // namespace game
