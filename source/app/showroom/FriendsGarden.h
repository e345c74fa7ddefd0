#pragma once

#include "online/ISocialService.h"
#include "presentation/views/GameView.h"
#include "social/energy/EnergySystemService.h"
#include "social/events/EventViews.h"
#include "social/network/SocialMapView.h"
#include "social/rewards/RewardService.h"
#include "social/timers/TickerService.h"

namespace engine {
class Button;
class Image;
class Template;
}  // namespace engine

namespace game {

// Shows what the game can do with friends and live events, in one place: the level "Friends". It
// waits until the internet can be reached, and then shows on a board whatever event there is.
class FriendsGarden : public GameView {
public:
    void Describe(Fields& fields) override;
    void Offer(Operations& operations) override;
    void Inject(Injector& injector) override;
    void OnDestroy() override;

    void TakeGift();

protected:
    void OnRegister() override;

private:
    Routine Watch();
    void ShowEvent(EventDispatch state, const std::string& event);
    void ShowGift();
    Routine ShowFound(GameElementData found);
    void SignIn();

    Ref<EventSystemService> eventSystemService;
    Ref<RewardService> rewardService;
    Ref<TickerService> tickerService;
    Ref<ISocialService> socialService;
    Ref<NetworkCheck> networkCheck;

    Ref<SceneObject> views;  // what needs the internet
    Ref<SceneObject> board;
    std::shared_ptr<Template> eventCurrent, eventAvailable, noEvent, offline;
    Ref<Button> gift;
    Ref<Text> giftTimer;
    Ref<SceneObject> giftReady;
    Ref<Image> found;

    Ref<SceneObject> m_shownEvent;
    std::optional<EventDispatch> m_state;
    std::string m_event;  // the open one's id
    Owned<Object> m_stranger;
};

// Puts friends on the steps of a path.
class FriendsPath : public Component, public IMapImagesDisplayer {
public:
    void Describe(Fields& fields) override;
    void DisplayImageForLevel(int level, const std::shared_ptr<Texture>& image,
                              const std::string& friendId) override;

private:
    struct Person {
        std::string id;
        Ref<SceneObject> portrait;
        int level = 0;
    };

    std::vector<glm::vec2> steps;  // the places of the levels, from the first one on
    std::shared_ptr<Template> portrait;
    std::vector<Person> m_people;
};

// The player's event. Playing costs an energy; it brings points, and the player one step
// further.
class GardenEventView : public EventCurentView {
public:
    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;
    void Go() override;
    void ShowScore();

protected:
    void OnRegister() override;

private:
    Ref<EnergySystemService> energySystemService;
    Ref<EventStateModel> eventStateModel;
    Ref<ISyncService> syncService;
    Ref<Text> score;
};

}  // namespace game
