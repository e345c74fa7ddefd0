#pragma once

#include "kernel/services/IModalityManager.h"
#include "online/AchievementsConfigModel.h"
#include "online/ISocialService.h"
#include "online/LeaderboardConfigModel.h"
#include "presentation/views/GameView.h"

namespace game {

// Starts the platform's game services, for players who are old enough, and asks once how old they
// are.
class FenuGcGpgsService : public GameView {
public:
    // Made when first asked for; lives as long as the game.
    static Ref<FenuGcGpgsService> Instance();

    void Inject(Injector& injector) override;

    // Asks for the age if it isn't known; then the game services may start.
    void ShowAgeGatePopup();
    bool AgeGateAgeSelected() const;
    void SetAgeGateAge(int age);
    bool IsGcGpgsAllowed() const;
    // Signs the player in, if that is allowed.
    void AuthenticateGcGpgs();
    bool IsGcGpgsReady() const { return socialService->IsAuthenticated(); }

    // The platform's own screens.
    void ShowLeaderboard();
    void ShowAchievements();
    // A name that the tables don't know reports nothing.
    void SetLeaderboardScoreByName(const std::string& name, int score);
    void SetLeaderboardScoreById(const std::string& id, int score);
    void SetAchievementProgressByName(const std::string& name, int progress);
    void SetAchievementProgressById(const std::string& id, int progress);

private:
    void onAuthenticateEvent(bool success);

    Ref<IModalityManager> modalityManager;
    Ref<ISocialService> socialService;
    Ref<LeaderboardConfigModel> leaderboardConfigModel;
    Ref<AchievementsConfigModel> achieveConfigModel;
    bool processingAgeGate = false;
};

}  // namespace game
