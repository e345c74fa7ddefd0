#pragma once

#include <string>

#include "core/Namespace.h"
#include "engine/device/Console.h"
#include "presentation/views/GameView.h"

namespace engine {
class Button;
class Image;
class InputField;
class ScrollView;
class Text;
class Toggle;
}  // namespace engine

namespace game {

class ConfigurationService;
class DravoRestartAppSignal;
class GeneralParameterConfigModel;
class IDebugServices;
class PlayerInfoService;
class TestSuite;

// The developer's window into a running build: the player, the server and its clock, what the
// console writes, and checks of the services.
class DebugPanel : public MainView {
public:
    enum class SkipTimeType { Day = 0, Hour = 1, Minute = 2 };

    void Describe(Fields& fields) override;
    void Offer(Operations& operations) override;
    void Inject(Injector& injector) override;
    void OnFrame() override;

    void RefreshUI();
    void OnSkipTime(SkipTimeType skipTimeType);
    void OnSubmitNewPlayerId(const std::string& newPlayerId);
    void ToggleFakeNoConnection();
    void ResetAchievements();
    void RestartApp();

    // Shows or hides the log, which is kept only while it is shown.
    void OnTestLogging();
    void ClearLog() { _logData.clear(); }
    // Opens a mail to the maker with the log in it.
    void ReportLog();
    // Lets the game be seen, and touched, behind the log.
    void TransparencyToggle();

    void ToggleAdditionalDebugPanel();
    void OnTestRequests() { LoadModalWithTestSuite("RequestsTestSuite"); }
    void OnTestEvents() { LoadModalWithTestSuite("EventsTestSuite"); }
    void OnTestEnergy() { LoadModalWithTestSuite("EnergyTestSuite"); }
    void OnTestTeams() { LoadModalWithTestSuite("TeamsTestSuite"); }
    void OnTestPublishing() { LoadModalWithTestSuite("PublishingTestSuite"); }
    void OnTestSocial() { LoadModalWithTestSuite("SocialTestSuite"); }

protected:
    void OnRegister() override;

private:
    void UpdateLogView(LineKind logType, const std::string& line);
    // Shows the checks of the suite with that class name over the panel.
    void LoadModalWithTestSuite(const char* suite);
    void LoadModal(Owned<TestSuite> testSuite, const std::string& prefabPath);

    Ref<IDebugServices> debugServices;
    Ref<PlayerInfoService> playerInfoService;
    Ref<ConfigurationService> configurationService;
    Ref<GeneralParameterConfigModel> generalParameterConfigModel;
    Ref<DravoRestartAppSignal> restartAppSignal;

    Ref<Text> localTime, serverAddress, playerId, log;
    Ref<InputField> playerIdToSwitch;
    Ref<SceneObject> detailsView, AdditionalDebugPanel;
    Ref<Toggle> fakeNoNetworkToggle;
    Ref<Image> debugViewBackground;
    Ref<ScrollView> scrollRect;
    Ref<Button> ClearLogBttn, SendEmailBttn;

    std::string _logData;
    bool transparency = false;
};

}  // namespace game
