/*
 * Connects the controls of the debug panel to the services behind them and keeps a copy of the
 * console's log for reading and mailing. Inject must have run before OnRegister, which fills the
 * fields and starts listening to the id field. From then on OnFrame rewrites the clock, the player
 * id and the visible log, while the offered operations answer the buttons. The debug services may
 * be absent, and what depends on them then does nothing; the player info and configuration
 * services are required.
 */
#include "presentation/debug/DebugPanel.h"

#include <fmt/format.h>

#include "core/utilities/StringExtensions.h"
#include "data/database/PlayerInfoService.h"
#include "data/models/GeneralParameterConfigModel.h"
#include "engine/device/Application.h"
#include "engine/device/Http.h"
#include "engine/ioc/Context.h"
#include "engine/ioc/Injector.h"
#include "engine/object/DateText.h"
#include "engine/object/Operations.h"
#include "engine/object/Template.h"
#include "engine/object/World.h"
#include "engine/resource/Resources.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"
#include "kernel/settings/ConfigurationService.h"
#include "kernel/signals/FrameworkSignals.h"
#include "presentation/debug/IDebugServices.h"
#include "presentation/debug/TestSuiteView.h"

namespace game {
namespace {

constexpr std::size_t LongestLog = 15000, ShortenedLog = 14000;
constexpr const char* SupportAddress = "support@sugarpaste.example";

}  // namespace

void DebugPanel::Describe(Fields& fields) {
    MainView::Describe(fields);
    fields("localTime", localTime);
    fields("serverAddress", serverAddress);
    fields("playerId", playerId);
    fields("playerIdToSwitch", playerIdToSwitch);
    fields("detailsView", detailsView);
    fields("fakeNoNetworkToggle", fakeNoNetworkToggle);
    fields("debugViewBackground", debugViewBackground);
    fields("scrollRect", scrollRect);
    fields("ClearLogBttn", ClearLogBttn);
    fields("SendEmailBttn", SendEmailBttn);
    fields("AdditionalDebugPanel", AdditionalDebugPanel);
}

void DebugPanel::Offer(Operations& operations) {
    MainView::Offer(operations);
    operations("OnSkipTime", this, &DebugPanel::OnSkipTime);
    operations("ToggleFakeNoConnection", this, &DebugPanel::ToggleFakeNoConnection);
    operations("ResetAchievements", this, &DebugPanel::ResetAchievements);
    operations("RestartApp", this, &DebugPanel::RestartApp);
    operations("OnTestLogging", this, &DebugPanel::OnTestLogging);
    operations("ClearLog", this, &DebugPanel::ClearLog);
    operations("ReportLog", this, &DebugPanel::ReportLog);
    operations("TransparencyToggle", this, &DebugPanel::TransparencyToggle);
    operations("ToggleAdditionalDebugPanel", this, &DebugPanel::ToggleAdditionalDebugPanel);
    operations("OnTestRequests", this, &DebugPanel::OnTestRequests);
    operations("OnTestEvents", this, &DebugPanel::OnTestEvents);
    operations("OnTestEnergy", this, &DebugPanel::OnTestEnergy);
    operations("OnTestTeams", this, &DebugPanel::OnTestTeams);
    operations("OnTestPublishing", this, &DebugPanel::OnTestPublishing);
    operations("OnTestSocial", this, &DebugPanel::OnTestSocial);
}

void DebugPanel::Inject(Injector& injector) {
    MainView::Inject(injector);
    injector(debugServices);
    injector(playerInfoService);
    injector(configurationService);
    injector(generalParameterConfigModel);
    injector(restartAppSignal);
}

void DebugPanel::OnRegister() {
    MainView::OnRegister();
    RefreshUI();
    playerIdToSwitch->Entered().Add(this, &DebugPanel::OnSubmitNewPlayerId);
    log = detailsView->GetComponentInChildren<Text>(true);
}

void DebugPanel::RefreshUI() {
    serverAddress->SetText("Server:" + configurationService->GetServerUrl());
    // SetOn can call ToggleFakeNoConnection back, which finds toggle and service equal and stops
    // there.
    if (debugServices) fakeNoNetworkToggle->SetOn(debugServices->IsFakingNoConnection());
}

void DebugPanel::OnFrame() {
    if (debugServices) {
        // In the year 1 as long as no server has told the time.
        const std::string now = DateText(debugServices->GetLocalTime());
        // Takes characters 0 to 9 for the day and 11 to 18 for the time, leaving out the separator
        // at 10. substr throws on a text shorter than 11 characters, so DateText has to deliver
        // the full form.
        localTime->SetText(now.substr(0, 10) + " " + now.substr(11, 8));
    }
    playerId->SetText(playerInfoService->PlayerId());
    // UpdateLogView only adds to _logData; the text is set here once a frame, however many lines
    // came.
    if (log && detailsView->IsActive()) log->SetText(_logData);
}

void DebugPanel::OnSkipTime(SkipTimeType skipTimeType) {
    // Indexed by SkipTimeType, so its values must be 0 for a day, 1 for an hour and 2 for a
    // minute: 86400, 3600 and 60 seconds. Any other value would read outside the array.
    constexpr std::chrono::seconds lengths[] = {std::chrono::hours(24), std::chrono::hours(1),
                                                std::chrono::minutes(1)};
    if (debugServices) debugServices->SkipTime(lengths[static_cast<int>(skipTimeType)]);
}

void DebugPanel::OnSubmitNewPlayerId(const std::string& newPlayerId) {
    // Leaving the field says so too, whatever was or wasn't typed.
    const std::string id = StringExtensions::Trim(newPlayerId);
    if (id.empty() || id == playerInfoService->PlayerId()) return;
    if (debugServices) debugServices->SwitchUser(id);
}

void DebugPanel::ToggleFakeNoConnection() {
    // The toggle also calls when it is only brought up to date.
    if (!debugServices || fakeNoNetworkToggle->IsOn() == debugServices->IsFakingNoConnection())
        return;
    // Here toggle and service differ, so turning the service's value round makes it match the
    // toggle.
    debugServices->SetFakeNoConnection(!debugServices->IsFakingNoConnection());
    RefreshUI();
}

void DebugPanel::ResetAchievements() {
    if (debugServices) debugServices->ResetAllAchievements();
}

void DebugPanel::RestartApp() {
    restartAppSignal->Dispatch();
}

void DebugPanel::OnTestLogging() {
    // The console is listened to only while the view is open. Lines written while it is closed are
    // not gathered, but what came before stays.
    const bool show = !detailsView->IsActive();
    detailsView->SetActive(show);
    if (show)
        Console::Written().Add(this, &DebugPanel::UpdateLogView);
    else
        Console::Written().Remove(this, &DebugPanel::UpdateLogView);
}

void DebugPanel::UpdateLogView(LineKind logType, const std::string& line) {
    if (logType == LineKind::Exception) return;
    if (_logData.size() > LongestLog) {
        // Bytes that continue a UTF-8 letter begin with the bits 10. If a letter spans bytes 13999
        // to 14001, the end steps back from 14000 to 13999 and the letter goes whole instead of
        // leaving half.
        std::size_t end = ShortenedLog;
        while ((_logData[end] & 0xC0) == 0x80) --end;  // in the middle of a letter
        _logData.resize(end);
    }
    _logData += line + "\n";
    if (scrollRect) scrollRect->SetVelocity({0, 80});
}

void DebugPanel::ReportLog() {
    const std::string recipient =
        generalParameterConfigModel->GetString("VESKAdminEmail", SupportAddress);
    const std::string subject = Application::Facts().name + " - Device log";
    const std::string body =
        "Please Enter your message here \n\n\n\n________\n\n Please Do Not Modify This\n\nModel: " +
        Application::Facts().deviceModel + "\n\nOS: " + Application::PlatformName() +
        "\n\nDevice log: \n\n------------------" + _logData + "\n\n------------------";
    // Names only the log's size: writing the log itself to the console could feed it back into
    // _logData.
    Console::Log(fmt::format("DebugPanel: Email sent to {} body: {} characters", recipient,
                             _logData.size()));
    // Escaping is needed because an ampersand or line break in the log could otherwise end or
    // damage the body parameter.
    Application::OpenUrl("mailto:" + recipient + "?subject=" + Http::Escape(subject) +
                         "&body=" + Http::Escape(body));
}

void DebugPanel::TransparencyToggle() {
    // While the background is clear, the buttons and the scroll area let go of the pointer, so
    // touches can reach what lies beneath. The next call restores them and alpha 1.
    transparency = !transparency;
    SendEmailBttn->SetInteractable(!transparency);
    ClearLogBttn->SetInteractable(!transparency);
    if (const Ref<Image> view = scrollRect->GetComponent<Image>())
        view->SetCatchesPointer(!transparency);
    debugViewBackground->SetColor(
        debugViewBackground->GetColor().WithAlpha(transparency ? 0.0f : 1.0f));
}

void DebugPanel::ToggleAdditionalDebugPanel() {
    if (AdditionalDebugPanel)
        AdditionalDebugPanel->SetActive(!AdditionalDebugPanel->IsActiveSelf());
}

void DebugPanel::LoadModalWithTestSuite(const char* suite) {
    const TypeFacts* type = Types::Find(suite);
    // The suite is looked up by name at run time, so an unknown one only brings a warning. The
    // type must be makeable and derive from TestSuite, or the cast below would be wrong.
    if (!type || !type->make || !type->Is(typeid(TestSuite)))
        return Console::Warning(fmt::format("There is no {} to show.", suite));
    Owned<TestSuite> made(static_cast<TestSuite*>(type->make()));
    // Made by hand, the suite gets its dependencies here, before its test cases are listed.
    Context::Root()->Inject(*made);
    LoadModal(std::move(made), "Debug/TestSuites/DebugTestSuite");
}

void DebugPanel::LoadModal(Owned<TestSuite> testSuite, const std::string& prefabPath) {
    const auto view = Resources::Load<Template>(prefabPath);
    if (!view) return Console::Warning("There is no template " + prefabPath + ".");
    // The new view becomes a sibling of this panel. Its template must carry a TestSuiteView, since
    // the result is used unchecked.
    const Ref<TestSuiteView> list =
        World::Instantiate(*view, GetTransform().GetParent()).GetComponent<TestSuiteView>();
    list->SetData(testSuite.get());
    list->LoadTestCaseViews();
    // Ownership passes last: moving the suite any earlier would leave get() above with null.
    list->Keep(std::move(testSuite));
}

}  // namespace game
