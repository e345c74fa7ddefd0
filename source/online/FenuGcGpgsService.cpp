/*
 * Puts an age check in front of the social service. ShowAgeGatePopup opens a popup when no age is
 * stored, and both its closing and an already stored age lead to AuthenticateGcGpgs, which goes on
 * to sign in only if IsGcGpgsAllowed agrees. Scores and progress given by name are turned into
 * platform ids through the config models before they are reported.
 */
#include "online/FenuGcGpgsService.h"

#include "engine/ioc/Injector.h"
#include "engine/resource/Preferences.h"
#include "presentation/modals/AppModalHandle.h"
#include "publishing/privacy/BirthYear.h"

namespace game {
namespace {

constexpr const char* ageGatePopupPath = "GameAgeGatePopup";
constexpr int OldestWithoutServices = 12;

}  // namespace

Ref<FenuGcGpgsService> FenuGcGpgsService::Instance() {
    static Ref<FenuGcGpgsService> instance;
    if (instance) return instance;
    SceneObject& object = SceneObject::Create("FenuGcGpgsService");
    object.Persist();
    return instance = &object.AddComponent<FenuGcGpgsService>();
}

void FenuGcGpgsService::Inject(Injector& injector) {
    GameView::Inject(injector);
    injector(modalityManager);
    injector(socialService);
    injector(leaderboardConfigModel);
    injector(achieveConfigModel);
}

void FenuGcGpgsService::ShowAgeGatePopup() {
    // Any stored age skips the popup, even one too low: with 10 stored, AuthenticateGcGpgs is
    // called and returns at once.
    if (AgeGateAgeSelected()) return AuthenticateGcGpgs();
    // Sets the flag and tests its old value in one step, so repeated calls while the popup is open
    // don't add another.
    if (std::exchange(processingAgeGate, true)) return;
    const auto ageGateModalHandle = std::make_shared<AppModalHandle>(ageGatePopupPath);
    ageGateModalHandle->CloseCompleteEvent().Add(this, [this](const ModalHandlePtr&) {
        // The age must be stored by the time the popup has closed; without one this does nothing,
        // and a later ShowAgeGatePopup asks again.
        AuthenticateGcGpgs();
        processingAgeGate = false;
    });
    modalityManager->Add(ageGateModalHandle, true, false);
}

bool FenuGcGpgsService::AgeGateAgeSelected() const {
    return Preferences::HasKey(BirthYear::ageGateAgeKey);
}

void FenuGcGpgsService::SetAgeGateAge(int age) {
    Preferences::SetInt(BirthYear::ageGateAgeKey, age);
}

bool FenuGcGpgsService::IsGcGpgsAllowed() const {
    // The bound itself is excluded: 12 is refused, 13 passes. With no age stored the default of -1
    // is refused too.
    return Preferences::GetInt(BirthYear::ageGateAgeKey, -1) > OldestWithoutServices;
}

void FenuGcGpgsService::AuthenticateGcGpgs() {
    if (!IsGcGpgsAllowed()) return;
    Console::Log("Initialize social service");
    // Each attempt logs its own result.
    socialService->onAuthenticateEvent().Add(this, &FenuGcGpgsService::onAuthenticateEvent);
    Console::Log("SocialService.Init");
    // Comes after the handler is added, so a result reported during Init itself is heard as well.
    socialService->Init();
}

void FenuGcGpgsService::onAuthenticateEvent(bool success) {
    // As an error, since the game holds back plain lines.
    Console::Error(std::string("onAuthenticateEvent ") + (success ? "True" : "False"));
}

void FenuGcGpgsService::ShowLeaderboard() {
    Console::Error("LeaderBoardButton.IsAuthenticated");
    socialService->ShowLeaderboard();
}

void FenuGcGpgsService::ShowAchievements() {
    Console::Error("AchievementButton.IsAuthenticated");
    socialService->ShowAchievements();
}

void FenuGcGpgsService::SetLeaderboardScoreByName(const std::string& name, int score) {
    if (const auto id = leaderboardConfigModel->GetLeaderboardId(name))
        SetLeaderboardScoreById(*id, score);
}

void FenuGcGpgsService::SetLeaderboardScoreById(const std::string& id, int score) {
    socialService->SetPlayerScore(id, score);
}

void FenuGcGpgsService::SetAchievementProgressByName(const std::string& name, int progress) {
    if (const auto id = achieveConfigModel->GetAchievementId(name))
        SetAchievementProgressById(*id, progress);
}

void FenuGcGpgsService::SetAchievementProgressById(const std::string& id, int progress) {
    socialService->ReportProgress(id, progress);
}

}  // namespace game
