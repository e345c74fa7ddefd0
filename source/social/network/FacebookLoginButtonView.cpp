/*
 * Passes a click on to the social network's login, and hides or disables the button afterwards.
 * OnRegister sets the first look through RefreshUI, while OnLogin goes straight to
 * UpdateUIAfterLogin. Login is skipped only when the network's account matches the one in the
 * social state.
 */
#include "social/network/FacebookLoginButtonView.h"

#include "core/utilities/TextOf.h"
#include "engine/ioc/Injector.h"
#include "engine/ui/Button.h"

namespace game {

void FacebookLoginButtonView::Describe(Fields& fields) {
    MainView::Describe(fields);
    fields("HideAfterLogin", HideAfterLogin);
    fields("DisableAfterLogin", DisableAfterLogin);
}

void FacebookLoginButtonView::Offer(Operations& operations) {
    MainView::Offer(operations);
    operations("Login", this, &FacebookLoginButtonView::Login);
    operations("RefreshUI", this, &FacebookLoginButtonView::RefreshUI);
}

void FacebookLoginButtonView::Inject(Injector& injector) {
    MainView::Inject(injector);
    injector(socialNetwork);
    injector(socialStateModel);
}

void FacebookLoginButtonView::OnRegister() {
    MainView::OnRegister();
    RefreshUI();
}

void FacebookLoginButtonView::RefreshUI() {
    if (_isLoggedIn)
        UpdateUIAfterLogin();
    else
        UpdateUIBeforeLogin();
}

// Hiding wins when both options are set; with neither, the button stays as it is. Disabling needs
// a Button on the same object.
void FacebookLoginButtonView::UpdateUIAfterLogin() {
    if (HideAfterLogin)
        GetObject().SetActive(false);
    else if (DisableAfterLogin)
        GetComponent<Button>()->SetInteractable(false);
}

bool FacebookLoginButtonView::IsLoggedInAndVerified() const {
    const bool isLoggedIn = socialNetwork->IsLoggedIn();
    // Who it is stays out of the log.
    Console::Log("socialNetwork.IsLoggedIn? " + TextOf(isLoggedIn) + ", user id: ***");
    Console::Log("socialStateModel.GetState().facebookId? ***");
    // The ids are compared only while logged in. Another account there counts as not verified, so
    // Login asks the network again.
    return isLoggedIn && socialStateModel->GetFacebookId() == socialNetwork->UserId();
}

void FacebookLoginButtonView::Login() {
    if (IsLoggedInAndVerified())
        Console::Log("already logged in");
    else
        socialNetwork->Login();
}

}  // namespace game
