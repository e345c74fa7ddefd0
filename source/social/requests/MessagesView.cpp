/*
 * Keeps a badge in step with what waits for the player. The number is counted afresh from the
 * event service and the request model at registration and whenever one of the two signals fires,
 * so the view stores no count that could go stale.
 */
#include "social/requests/MessagesView.h"

#include "engine/ioc/Injector.h"
#include "engine/ui/Text.h"

namespace game {

void MessagesView::Describe(Fields& fields) {
    MainView::Describe(fields);
    fields("newCounter", newCounter);
    fields("messagesType", messagesType);
    fields("newMessagesArrivedUI", newMessagesArrivedUI);
    fields("noNewMessagesUI", noNewMessagesUI);
}

void MessagesView::Inject(Injector& injector) {
    MainView::Inject(injector);
    injector(requestsStateModel);
    injector(requestReceivedSignal);
    injector(eventSystemService);
    injector(eventEndedSignal);
}

void MessagesView::OnRegister() {
    MainView::OnRegister();
    UpdateCounter();
}

void MessagesView::AddListeners() {
    requestReceivedSignal->AddListener(this, &MessagesView::OnRequests);
    eventEndedSignal->AddListener(this, &MessagesView::OnEventEnded);
}

int MessagesView::Count() const {
    using enum MessagesViewCounterType;
    int count = 0;
    // All passes both conditions: two ended events and three new requests make 5.
    if (messagesType == Events || messagesType == All)
        count += static_cast<int>(eventSystemService->GetEndedEvents().size());
    if (messagesType == Requests || messagesType == All)
        count += requestsStateModel->NewRequestsCount();
    return count;
}

void MessagesView::UpdateCounter() {
    const int count = Count();
    for (const auto& object : newMessagesArrivedUI) object->SetActive(count > 0);
    for (const auto& object : noNewMessagesUI) object->SetActive(count == 0);
    // At zero the text keeps its last number, as the objects for new messages have just been
    // switched off.
    if (count > 0) newCounter->SetText(std::to_string(count));
}

}  // namespace game
