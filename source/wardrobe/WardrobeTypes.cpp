#include "wardrobe/WardrobeTypes.h"

#include "kernel/ioc/ContextBindings.h"
#include "wardrobe/characters/FNCharacterManager.h"
#include "wardrobe/characters/FenuFingerGestureController.h"

namespace game {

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
    AddShared<TapGestureSignal, DragGestureSignal, PinchGestureSignal, SwipeGestureSignal,
              TwoFingerDragGestureSignal, EnableFingerGestureSignal, DownEventSignal,
              UpEventSignal>(GameBindings::CustomClass);
}

}  // namespace game
