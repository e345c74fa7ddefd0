/*
 * Runs the button that sends a request to the friends in friendID. At registration the whole
 * object is hidden if no request is possible; otherwise the button shows whether one is pending. A
 * click sends through the requests manager and changes the button at once.
 */
#include "social/requests/SendRequestView.h"

#include "engine/ioc/Injector.h"
#include "engine/render/Sprite.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"

namespace game {

void SendRequestView::Describe(Fields& fields) {
    MainView::Describe(fields);
    fields("sendRequestButton", sendRequestButton);
    fields("requestSent", requestSent);
    fields("requestAvailable", requestAvailable);
    fields("requestType", requestType);
    fields("friendID", friendID);
}

void SendRequestView::Offer(Operations& operations) {
    MainView::Offer(operations);
    operations("OnClick", this, &SendRequestView::OnClick);
}

void SendRequestView::Inject(Injector& injector) {
    MainView::Inject(injector);
    injector(requestManager);
    injector(networkCheck);
    injector(socialService);
}

void SendRequestView::OnRegister() {
    MainView::OnRegister();
    // The test for an empty list must come first, because front() needs an element. Only the first
    // friend is compared with the player.
    const bool isPossible = !friendID.empty() && networkCheck->HasInternetConnection() &&
                            socialService->IsAuthenticated() &&
                            !requestManager->IsPlayerID(friendID.front());
    if (isPossible)
        Show(IsPending());
    else
        GetObject().SetActive(false);
}

void SendRequestView::Show(bool isPending) {
    sendRequestButton->SetInteractable(!isPending);
    if (const Ref<Image> image = sendRequestButton->GetComponent<Image>())
        image->SetSprite(isPending ? requestSent : requestAvailable);
}

void SendRequestView::OnClick() {
    // Asked again at the click, since a request may have become pending after the button was last
    // drawn.
    if (friendID.empty() || IsPending()) return;
    requestManager->SendRequest(friendID, requestType);
    Show(true);
    Console::Log("<b>RequestManagerView:</b> SendRequest fired!");
}

}  // namespace game
