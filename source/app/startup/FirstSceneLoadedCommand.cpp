/*
 * Runs once the first scene is there: it logs the scene, reports the loading time unless the game
 * runs standalone, and warns if data isn't kept. It also leaves a handler behind that opens a
 * dialog whenever Unsaved reports something later.
 */
#include "app/startup/FirstSceneLoadedCommand.h"

#include "app/App.h"
#include "engine/ioc/Injector.h"
#include "engine/resource/Unsaved.h"
#include "engine/routine/Clock.h"
#include "game/texts/GameLocalization.h"
#include "kernel/utilities/ApplicationExtensions.h"
#include "presentation/modals/GeneralDialogData.h"

namespace game {
namespace {

// Takes the key of a text, not the text itself. The OK button has an empty action and there is no
// close button, so the dialog informs without offering a choice.
void Tell(IGeneralDialogService& dialogs, const std::string& message) {
    GeneralDialogData data;
    data.title = GameLocalization::Get("txt_prompt_title_info");
    data.message = GameLocalization::Get(message);
    data.hasCloseButton = false;
    data.buttons = {
        std::make_shared<DialogButtonData>(GameLocalization::Get("txt_prompt_button_ok"), [] {})};
    dialogs.Show(data, false, false, false);
}

}  // namespace

void FirstSceneLoadedCommand::Inject(Injector& injector) {
    GameCommand::Inject(injector);
    injector(sceneName);
    injector(analyticsService);
    injector(appInfoService);
    injector(dialogs);
}

void FirstSceneLoadedCommand::Execute() {
    Log("FirstSceneLoadedCommand - Scene name :" + sceneName);
    if (!ApplicationExtensions::IsStandalone()) ReportLoadingTime();
    if (!App::IsDataKept()) Tell(*dialogs, "txt_prompt_cant_save");
    // The handler holds the dialog service and not this command, so it doesn't depend on how long
    // the command lives.
    Unsaved::Appeared().Add([service = dialogs] {
        if (service) Tell(*service, "txt_prompt_no_room");
    });
}

void FirstSceneLoadedCommand::ReportLoadingTime() {
    // Whole seconds, cut off and not rounded: 7.9 is reported as 7.
    const int seconds = static_cast<int>(Clock::RealTime());
    Log(Tag(), fmt::format("ReportLoadingTime - {}s", seconds));
    analyticsService->LogEvent(AnalyticsTargets::ANALYTICS_TARGET_DELTA_DNA, "loadingTime",
                               {{"clientVersion", appInfoService->BundleVersion()},
                                {"loadingTime", seconds},
                                {"platform", EnumText(Platform)}},
                               false);
}

}  // namespace game
