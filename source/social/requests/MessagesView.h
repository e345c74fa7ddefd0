/*
 * A view that switches between two groups of objects, depending on whether anything waits, and
 * writes the number into a text. The chosen type decides which sources count, while both signals
 * lead to a recount whatever the type.
 */
#pragma once

#include <vector>

#include "presentation/views/GameView.h"
#include "social/events/EventSystemService.h"
#include "social/requests/RequestStateModel.h"

namespace engine {
class Text;
}

namespace game {

enum class MessagesViewCounterType { Events = 0, Requests = 1, All = 2 };

// A badge that counts what waits for the player: live events that have ended, new requests.
class MessagesView : public MainView {
public:
    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;

protected:
    void OnRegister() override;
    void AddListeners() override;

private:
    int Count() const;
    void UpdateCounter();
    // The list that comes with the signal isn't used, since the badge may have to count ended
    // events as well.
    void OnRequests(const std::vector<RequestStateData>&) { UpdateCounter(); }
    void OnEventEnded(const std::string&) { UpdateCounter(); }

    Ref<RequestStateModel> requestsStateModel;
    Ref<RequestReceivedSignal> requestReceivedSignal;
    Ref<EventSystemService> eventSystemService;
    Ref<EventEndedSignal> eventEndedSignal;
    Ref<Text> newCounter;
    MessagesViewCounterType messagesType = MessagesViewCounterType::Events;
    std::vector<Ref<SceneObject>> newMessagesArrivedUI, noNewMessagesUI;
};

}  // namespace game
