#pragma once

#include <string>

#include "engine/object/Operations.h"
#include "presentation/views/GameView.h"
#include "social/accounts/SocialStateModel.h"
#include "social/events/EventSystemService.h"

namespace engine {
class InputField;
class RawImage;
class Text;
}  // namespace engine

// Screens of the open live event. Each takes it when it is created, and hides when there is none.
namespace game {

// The base of those that show the event's pictures and how long it lasts.
class EventPictureView : public MainView {
public:
    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;

protected:
    // Shows an asset of the event, as soon as it is there; until then, and without it, the image
    // stays as it is.
    void ShowAsset(const EventConfigData& event, std::size_t index, const Ref<RawImage>& target);
    void ShowTimeLeft(const std::string& eventId);

    Ref<EventSystemService> eventSystemService;
    Ref<RawImage> bannerImage;
    Ref<Text> eventCounter;

private:
    Routine SetBanner(AssetData asset, Ref<RawImage> target);
    Routine CountDown(std::string eventId);

    Ref<RemoteImageService> remoteImageService;
};

// An event that the player can join.
class EventAvailableView : public EventPictureView {
public:
    void Describe(Fields& fields) override;
    void Offer(Operations& operations) override;

    // For subclasses; here a name is asked for elsewhere.
    virtual void RegisterToEvent() {}

protected:
    void OnRegister() override;

    EventConfigData eventData;
    Ref<RawImage> prizeImage;
};

// The event in which the player takes part.
class EventCurentView : public EventPictureView {
public:
    void Offer(Operations& operations) override;

    // For subclasses that know how to play the event's levels.
    virtual void Go() {}

protected:
    void OnRegister() override;

    EventStateData _currentEventData;
    EventConfigData _availableEventData;
};

// Asks for the name under which the player takes part, and registers her.
class EventPlayerNameView : public MainView {
public:
    void Describe(Fields& fields) override;
    void Offer(Operations& operations) override;
    void Inject(Injector& injector) override;

    void OnClick();

protected:
    void OnRegister() override;

private:
    static bool IsAccepted(const std::string& name);

    Ref<EventSystemService> eventSystemService;
    Ref<NetworkCheck> networkCheck;
    Ref<SocialStateModel> socialStateModel;
    Ref<InputField> nameTextInput;
    EventConfigData _availableEventData;
};

// Tells in the log which of them a screen should show.
class EventExtendedView : public GameView {
public:
    void Offer(Operations& operations) override;
    void Inject(Injector& injector) override;

    void CheckEvents();

private:
    Ref<EventSystemService> eventSystemService;
};

}  // namespace game
