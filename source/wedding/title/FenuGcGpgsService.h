#pragma once

#include "kernel/services/IModalityManager.h"
#include "online/ISocialService.h"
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

protected:
    void AddListeners() override;
    void RemoveListeners() override;

private:
    void AuthenticateGcGpgs();
    void OnAuthenticate(bool success);

    Ref<IModalityManager> modalityManager;
    Ref<ISocialService> socialService;
    bool processingAgeGate = false;
};

}  // namespace game
