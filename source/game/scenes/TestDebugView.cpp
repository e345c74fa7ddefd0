/*
 * Gets the debug view its references, offers its click operation by name and writes each load
 * status that it is given to the console as a warning.
 */
#include "game/scenes/TestDebugView.h"

#include "engine/ioc/Injector.h"
#include "engine/object/Operations.h"
#include "game/scenes/GameMainController.h"
#include "presentation/sound/SoundManager.h"

namespace game {

void TestDebugView::Inject(Injector& injector) {
    GameView::Inject(injector);
    injector(m_MainController);
    injector(m_SoundManager);
}

void TestDebugView::Offer(Operations& operations) {
    GameView::Offer(operations);
    operations("OnClick", this, &TestDebugView::OnClick);
}

void TestDebugView::OnSceneLoadFinished(const std::string& location, const std::string& status) {
    // For "Map" and "done" the message reads "Map === done".
    Console::Warning(location + " === " + status);
}

}  // namespace game
