/*
 * ShowAgeGatePopup is the way in: with a stored age it goes straight to the game services,
 * otherwise it opens the picker and tries once that has closed. The age lives in the preferences,
 * where SetAgeGateAge puts it, and AuthenticateGcGpgs checks it before it starts anything.
 */
#include "wedding/title/FenuGcGpgsService.h"

#include "engine/ioc/Injector.h"
#include "engine/resource/Preferences.h"
#include "presentation/modals/AppModalHandle.h"

namespace game {
namespace {

constexpr const char* AgeKey = "GameAgeGateAgeKey";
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
}

void FenuGcGpgsService::AddListeners() {
    GameView::AddListeners();
    socialService->onAuthenticateEvent().Add(this, &FenuGcGpgsService::OnAuthenticate);
}

void FenuGcGpgsService::RemoveListeners() {
    socialService->onAuthenticateEvent().Remove(this, &FenuGcGpgsService::OnAuthenticate);
    GameView::RemoveListeners();
}

void FenuGcGpgsService::ShowAgeGatePopup() {
    if (AgeGateAgeSelected()) return AuthenticateGcGpgs();
    // A second call while the picker is open finds the flag set and adds no other picker.
    if (std::exchange(processingAgeGate, true)) return;
    const auto picker = std::make_shared<AppModalHandle>("GameAgeGatePopup");
    picker->CloseCompleteEvent().Add(this, [this](const ModalHandlePtr&) {
        // Runs even if the picker closed without an answer; then no age is stored, nothing starts,
        // and a later call asks again.
        AuthenticateGcGpgs();
        processingAgeGate = false;
    });
    modalityManager->Add(picker, true, false);
}

bool FenuGcGpgsService::AgeGateAgeSelected() const {
    return Preferences::HasKey(AgeKey);
}

void FenuGcGpgsService::SetAgeGateAge(int age) {
    Preferences::SetInt(AgeKey, age);
}

bool FenuGcGpgsService::IsGcGpgsAllowed() const {
    // Without a stored age the -1 refuses; 12 refuses too, and 13 is the first age allowed.
    return Preferences::GetInt(AgeKey, -1) > OldestWithoutServices;
}

void FenuGcGpgsService::AuthenticateGcGpgs() {
    if (!IsGcGpgsAllowed()) return;
    Console::Log("Initialize social service");
    Console::Log("SocialService.Init");
    socialService->Init();
}

void FenuGcGpgsService::OnAuthenticate(bool success) {
    Console::Log(std::string("onAuthenticateEvent ") + (success ? "True" : "False"));
}

}  // namespace game
