#include "presentation/PresentationTypes.h"

#include "kernel/ioc/ContextBindings.h"
#include "presentation/modals/BackButtonService.h"
#include "presentation/scenes/SceneManagerEvents.h"

namespace game {

void AddPresentationTypes() {
    Types::Add<BackButtonService, IBackButtonService>();
}

void AddPresentationBindings() {
    AddShared<SceneManagerEvents>(MainBindings::SceneManager);
}

}  // namespace game
