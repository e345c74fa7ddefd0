#pragma once

#include <string>
#include <vector>

#include "engine/object/Operations.h"
#include "online/ISocialService.h"
#include "online/NetworkCheck.h"
#include "presentation/views/GameView.h"
#include "social/requests/RequestsManager.h"

namespace engine {
class Button;
class Sprite;
}  // namespace engine

namespace game {

// A button that sends a request to a friend, and afterwards shows that it was sent. It hides
// without internet, without a player who is signed in, and from the player herself.
class SendRequestView : public MainView {
public:
    void Describe(Fields& fields) override;
    void Offer(Operations& operations) override;
    void Inject(Injector& injector) override;

    void OnClick();

protected:
    void OnRegister() override;

private:
    bool IsPending() const { return requestManager->IsPending(friendID.front(), requestType); }
    void Show(bool isPending);

    Ref<RequestsManager> requestManager;
    Ref<NetworkCheck> networkCheck;
    Ref<ISocialService> socialService;
    Ref<Button> sendRequestButton;
    std::shared_ptr<Sprite> requestSent, requestAvailable;
    RequestStateData::RequestType requestType = RequestStateData::RequestType::invite;
    std::vector<std::string> friendID;  // on the game server
};

}  // namespace game
