/*
 * Handles taps on the buttons that open the leaderboard and the achievements. The base class plays
 * the click, checks the connection and the sign-in, and leaves the last step to the derived
 * button, which dispatches a signal.
 */
#include "online/services/ServiceButtonViews.h"

#include "engine/device/Application.h"
#include "engine/ioc/Injector.h"
#include "engine/object/Operations.h"
#include "presentation/sound/SoundMapping.h"

namespace game {

void ServiceButtonView::Inject(Injector& injector) {
    MainView::Inject(injector);
    injector(networkCheck);
    injector(soundManager);
    injector(socialService);
}

void ServiceButtonView::Offer(Operations& operations) {
    MainView::Offer(operations);
    operations("OnClick", this, &ServiceButtonView::OnClick);
}

void ServiceButtonView::OnClick() {
    Console::Log(std::string(LogName()) + ".OnClick");
    soundManager->PlaySound(SoundMapping::Map()->GeneralButtonClick, SoundLayer::Main, false);
    // Ends the tap before the sign-in is looked at, so an offline player sees only this popup.
    if (!networkCheck->HasInternetConnection()) return networkCheck->ShowNoConnectionPopup();
    OnConnected();
    if (socialService->IsAuthenticated()) return RequestScreen();
    // The result isn't waited for here, so this tap opens no screen even if signing in succeeds.
    socialService->Authenticate();
    if (Application::Facts().platform == Platform::IOS) networkCheck->ShowNoSocialServicePopup();
}

void LeaderboardButtonView::Inject(Injector& injector) {
    ServiceButtonView::Inject(injector);
    injector(requestSignal);
}

void LeaderboardButtonView::RequestScreen() {
    Console::Log("LeaderBoardButton.IsAuthenticated");
    requestSignal->Dispatch();
}

void AchievementsButtonView::Inject(Injector& injector) {
    ServiceButtonView::Inject(injector);
    injector(requestSignal);
}

}  // namespace game
