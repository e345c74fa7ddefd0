/*
 * Leaves a breadcrumb with the current level's name when the object is destroyed, before handing
 * on to GameView.
 */
#include "presentation/debug/OnSceneUnloadCrashTools.h"

#include "engine/ioc/Injector.h"
#include "engine/object/Levels.h"

namespace game {

void OnSceneUnloadCrashTools::Inject(Injector& injector) {
    GameView::Inject(injector);
    injector(crashTools);
}

void OnSceneUnloadCrashTools::OnDestroy() {
    if (crashTools) crashTools->AddBreadCrumb("On scene closing: " + Levels::CurrentName());
    GameView::OnDestroy();
}

}  // namespace game
