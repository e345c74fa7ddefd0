/*
 * Makes the character components known to the type registry and adds the bindings that characters
 * need. The data bindings aren't made at once: BindAssetData is handed to ContextBindings and does
 * its work when it is called with a context.
 */
#include "characters/CharacterTypes.h"

#include "characters/FNCharacterManager.h"
#include "characters/FenuDressConfigMapping.h"
#include "characters/FenuFingerGestureController.h"
#include "characters/FenuUICategoryData.h"
#include "characters/materials/FenuSolmereMaterialReader.h"
#include "data/economy/FenuAssetData.h"
#include "engine/object/Types.h"
#include "kernel/ioc/ContextBindings.h"

namespace game {
namespace {

void BindAssetData(BaseContext& context, IGameApplication&) {
    context.Injections().Bind<FenuAssetData>().CrossContext();
    context.Injections().Bind<FenuUICategoryData>().CrossContext();
}

}  // namespace

void AddCharacterTypes() {
    Types::Add<FNCharacterControl>();
    Types::Add<FNCharacterDress>();
    Types::Add<FNCharacterBody>();
    Types::Add<FNCharacterBoneControl>();
    Types::Add<FNCharacterAnimation>();
    Types::Add<FNCharacterTouch>();
    Types::Add<GameShadow>();
    // Added together with its interface, unlike the other components here, which are added under
    // their own type alone.
    Types::Add<FNCharacterManager, IMainCharacter>();
    Types::Add<FenuFingerGestureController>();
    Types::Add<FenuAssetsConfigScript>();
    Types::Add<FenuSolmereMaterialReader>();
}

void AddCharacterBindings() {
    ContextBindings::Add(GameBindings::BindCustomClass, BindAssetData);
    // Scenes get their gesture signals by injection, as SpaSceneManager does with
    // DragGestureSignal, so a signal that is to be injected needs its binding.
    AddShared<TapGestureSignal, DragGestureSignal, PinchGestureSignal, SwipeGestureSignal,
              TwoFingerDragGestureSignal, EnableFingerGestureSignal, DownEventSignal,
              UpEventSignal>(GameBindings::BindCustomClass);
}

}  // namespace game
