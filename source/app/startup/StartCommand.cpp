/*
 * Marks the game as started, makes the main controller from its template and hangs it under the
 * kernel's transform. The controller and the parts found among its children are then bound in the
 * root context, so that other code can have them injected.
 */
#include "app/startup/StartCommand.h"

#include "beauty/makeup/GameMakeupController.h"
#include "characters/FNCharacterManager.h"
#include "engine/device/Application.h"
#include "engine/device/Console.h"
#include "engine/ioc/Context.h"
#include "engine/ioc/Injector.h"
#include "engine/object/Template.h"
#include "engine/object/World.h"
#include "game/scenes/GameMainController.h"
#include "kernel/boot/GameApplication.h"
#include "kernel/ioc/BaseContext.h"
#include "presentation/modals/BackButtonService.h"
#include "publishing/device/GamePluginManager.h"

namespace game {

void StartCommand::Inject(Injector& injector) {
    injector(gameStateModel);
}

void StartCommand::Execute() {
    gameStateModel->StartGame();
    const auto source = Resources::Load<Template>("LocalFramework/GameMainController");
    if (!source) {
        // Every scene of the game works through it.
        Console::Error("The game can't start: there is no LocalFramework/GameMainController.");
        Application::Quit(1);
        // Quit is only asked for here; the return keeps the code below from using the missing
        // template.
        return;
    }
    SceneObject& controller = World::Instantiate(*source);
    controller.GetTransform().SetParent(&GameApplication::Instance()->Transform());
    InjectionBinder& injections = Context::Root()->Injections();
    BindValue(injections, controller.GetComponent<GameMainController>());
    const auto characters = controller.GetComponentInChildren<FNCharacterManager>();
    BindValue(injections, characters);
    // The same instance under a second key: whoever asks for IMainCharacter gets the object that
    // is bound as FNCharacterManager.
    BindValue<IMainCharacter>(injections, characters);
    BindValue(injections, controller.GetComponentInChildren<GameMakeupController>());
    BindValue(injections, controller.GetComponentInChildren<GamePluginManager>());
    // This one isn't looked for in the controller, because InitCommand adds it to the game root's
    // object. It must have done so before this search.
    BindValue(injections, World::FindComponent<BackButtonService>());
}

}  // namespace game
