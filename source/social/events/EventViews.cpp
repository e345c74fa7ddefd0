/*
 * Fills the views of the open live event from EventSystemService. In OnRegister a view first runs
 * the base's part, then asks the service for the event and keeps a copy, so an event that opens
 * later is not picked up by it. The picture views then hand over to routines of their base class,
 * which load images and renew the counter. EventExtendedView keeps no event and asks the service
 * anew in CheckEvents.
 */
#include "social/events/EventViews.h"

#include "engine/ioc/Injector.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Text.h"
#include "engine/ui/Utf8.h"

namespace game {

// ---- pictures

void EventPictureView::Describe(Fields& fields) {
    MainView::Describe(fields);
    fields("bannerImage", bannerImage);
    fields("eventCounter", eventCounter);
}

void EventPictureView::Inject(Injector& injector) {
    MainView::Inject(injector);
    injector(eventSystemService);
    injector(remoteImageService);
}

// An index beyond the event's assets starts nothing: with a single asset, index 0 is shown and
// index 1 leaves its image alone.
void EventPictureView::ShowAsset(const EventConfigData& event, std::size_t index,
                                 const Ref<RawImage>& target) {
    if (target && index < event.assets.size()) StartRoutine(SetBanner(event.assets[index], target));
}

// Both parameters are taken by value because the routine goes on after ShowAsset has returned;
// references could dangle by then.
Routine EventPictureView::SetBanner(AssetData asset, Ref<RawImage> target) {
    const std::shared_ptr<RemoteImage> image = remoteImageService->LoadRemoteImage(asset);
    co_yield image;
    // Tested after the wait, since loading may have brought no picture and the target was last
    // checked before it.
    if (image->Picture() && target) target->SetTexture(image->Picture());
}

void EventPictureView::ShowTimeLeft(const std::string& eventId) {
    // CountDown uses the counter without a check of its own, so a view without one must not start
    // it.
    if (eventCounter) StartRoutine(CountDown(eventId));
}

Routine EventPictureView::CountDown(std::string eventId) {
    // The loop has no exit: after the event's end it goes on setting the empty text once a second.
    while (true) {
        eventCounter->SetText(eventSystemService->TimeUntilEventEndsFormatted(
            eventId, "event_days_left", "event_time_left"));
        co_yield Seconds(1);
    }
}

// ---- an event to join

void EventAvailableView::Describe(Fields& fields) {
    EventPictureView::Describe(fields);
    fields("prizeImage", prizeImage);
}

void EventAvailableView::Offer(Operations& operations) {
    EventPictureView::Offer(operations);
    operations("RegisterToEvent", this, &EventAvailableView::RegisterToEvent);
}

void EventAvailableView::OnRegister() {
    EventPictureView::OnRegister();
    const std::vector<EventConfigData> open = eventSystemService->GetAvailableEvents();
    if (open.empty()) return GetObject().SetActive(false);
    eventData = open.front();
    ShowAsset(eventData, 0, bannerImage);
    ShowAsset(eventData, 1, prizeImage);
    ShowTimeLeft(eventData.id);
}

// ---- the player's event

void EventCurentView::Offer(Operations& operations) {
    EventPictureView::Offer(operations);
    operations("Go", this, &EventCurentView::Go);
}

void EventCurentView::OnRegister() {
    EventPictureView::OnRegister();
    // A copy, because the service fills its own list anew with every call.
    const std::vector<EventStateData> current = eventSystemService->GetCurrentEvents();
    const std::vector<EventConfigData> open = eventSystemService->GetAvailableEvents();
    // Both are needed: the state tells of the player's part, the configuration has the pictures
    // and the id for the countdown.
    if (current.empty() || open.empty()) return GetObject().SetActive(false);
    _currentEventData = current.front();
    _availableEventData = open.front();
    ShowAsset(_availableEventData, 0, bannerImage);
    ShowTimeLeft(_availableEventData.id);
}

// ---- the player's name

void EventPlayerNameView::Describe(Fields& fields) {
    MainView::Describe(fields);
    fields("nameTextInput", nameTextInput);
}

void EventPlayerNameView::Offer(Operations& operations) {
    MainView::Offer(operations);
    operations("OnClick", this, &EventPlayerNameView::OnClick);
}

void EventPlayerNameView::Inject(Injector& injector) {
    MainView::Inject(injector);
    injector(eventSystemService);
    injector(networkCheck);
    injector(socialStateModel);
}

void EventPlayerNameView::OnRegister() {
    MainView::OnRegister();
    const std::vector<EventConfigData> open = eventSystemService->GetAvailableEvents();
    if (open.empty()) return GetObject().SetActive(false);
    _availableEventData = open.front();
}

bool EventPlayerNameView::IsAccepted(const std::string& name) {
    // The limit counts what ToLetters yields, not the bytes of the text: 99 pass, 100 do not.
    return !name.empty() && name != " " && ToLetters(name).size() < 100;
}

void EventPlayerNameView::OnClick() {
    const std::string name = nameTextInput->GetText();
    if (!networkCheck->HasInternetConnection() || !IsAccepted(name)) return;
    // The name is set before the registration is asked for, so that it is already in the model
    // when the request is made.
    socialStateModel->SetPlayerName(name);
    eventSystemService->RegisterToEvent(_availableEventData.id);
}

// ---- which one

void EventExtendedView::Offer(Operations& operations) {
    GameView::Offer(operations);
    operations("CheckEvents", this, &EventExtendedView::CheckEvents);
}

void EventExtendedView::Inject(Injector& injector) {
    GameView::Inject(injector);
    injector(eventSystemService);
}

void EventExtendedView::CheckEvents() {
    // The order follows the numbers of EventDispatch, which serve as the index: noEvents is 3 and
    // picks "No Events Available". A new value there needs a text here.
    constexpr const char* texts[] = {"No Internet Available", "Show Current Available",
                                     "Show Available events", "No Events Available",
                                     "Request to server failed"};
    const auto state = static_cast<std::size_t>(eventSystemService->CheckEventState());
    Console::Warning(std::string("EventExtendedView ") + texts[state]);
}

}  // namespace game
