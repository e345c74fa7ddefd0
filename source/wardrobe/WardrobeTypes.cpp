#include "wardrobe/WardrobeTypes.h"

#include "data/economy/FenuAssetData.h"
#include "kernel/ioc/ContextBindings.h"
#include "wardrobe/characters/FNCharacterManager.h"
#include "wardrobe/characters/FenuFingerGestureController.h"
#include "wardrobe/characters/FenuUICategoryData.h"

namespace game {
namespace {

void BindAssetData(BaseContext& context, IGameApplication&) {
    context.Injections().Bind<FenuAssetData>().CrossContext();
    context.Injections().Bind<FenuUICategoryData>().CrossContext();
}

}  // namespace

void AddWardrobeTypes() {
    Types::Add<FNCharacterControl>();
    Types::Add<FNCharacterDress>();
    Types::Add<FNCharacterBody>();
    Types::Add<FNCharacterBoneControl>();
    Types::Add<FNCharacterAnimation>();
    Types::Add<FNCharacterTouch>();
    Types::Add<GameShadow>();
    Types::Add<FNCharacterManager, IMainCharacter>();
    Types::Add<FenuFingerGestureController>();
}

void AddWardrobeBindings() {
    ContextBindings::Add(GameBindings::CustomClass, BindAssetData);
    AddShared<TapGestureSignal, DragGestureSignal, PinchGestureSignal, SwipeGestureSignal,
              TwoFingerDragGestureSignal, EnableFingerGestureSignal, DownEventSignal,
              UpEventSignal>(GameBindings::CustomClass);
}

}  // namespace game
