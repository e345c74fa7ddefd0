/*
 * Runs the friends' garden with its event board, its gift and the path of portraits. FriendsGarden
 * asks the services twice a second in Watch, changes the event view when state or event differ,
 * and refreshes gift and score on each pass. FriendsPath keeps one portrait for each friend and
 * spreads out those who share a step. GardenEventView trades energy for points and moves the
 * player on along the path. Where nobody is signed in, the garden binds a Stranger as the social
 * service and puts the former one back when it goes.
 */
#include "app/showroom/FriendsGarden.h"

#include <algorithm>

#include "engine/ioc/Context.h"
#include "engine/ioc/Injector.h"
#include "engine/object/Template.h"
#include "engine/object/World.h"
#include "engine/resource/Resources.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Text.h"
#include "online/NullSocialProvider.h"

namespace game {
namespace {

constexpr const char* Gifts = "gifts";
constexpr int PointsOfAGame = 10;
constexpr float PortraitWidth = 100;

// Where the platform has no game services, she is signed in all the same.
class Stranger : public NullSocialProvider {
public:
    bool IsAuthenticated() const override { return true; }
};

// An item gets the gift whatever its key is. Otherwise the key decides, and one that is neither
// energy nor hard gets the coin.
const char* SignOf(const GameElementData& element) {
    if (element.type == GameElementType::Item) return "UI/Common/icon_gift";
    if (element.key == EnumName(CurrenciesType::energy)) return "UI/Common/icon_heart";
    return element.key == EnumName(CurrenciesType::hard) ? "UI/Common/icon_gem"
                                                         : "UI/Common/icon_coin";
}

}  // namespace

// ---- the garden

void FriendsGarden::Describe(Fields& fields) {
    GameView::Describe(fields);
    fields("views", views);
    fields("board", board);
    fields("eventCurrent", eventCurrent);
    fields("eventAvailable", eventAvailable);
    fields("noEvent", noEvent);
    fields("offline", offline);
    fields("gift", gift);
    fields("giftTimer", giftTimer);
    fields("giftReady", giftReady);
    fields("found", found);
}

void FriendsGarden::Offer(Operations& operations) {
    GameView::Offer(operations);
    operations("TakeGift", this, &FriendsGarden::TakeGift);
}

void FriendsGarden::Inject(Injector& injector) {
    GameView::Inject(injector);
    injector(eventSystemService);
    injector(rewardService);
    injector(tickerService);
    injector(socialService);
    injector(networkCheck);
}

void FriendsGarden::OnRegister() {
    GameView::OnRegister();
    networkCheck->Init();  // the game server may have named the address to ask
    if (!socialService->IsAuthenticated()) SignIn();
    StartRoutine(Watch());
}

// Changes what is bound from now on. The garden's own socialService still refers to the former
// service, which OnDestroy needs to bring the binding back.
void FriendsGarden::SignIn() {
    m_stranger = MakeOwned<Stranger>();
    Context::Root()->Injections().Bind<ISocialService>().ToValue(m_stranger.get()).CrossContext();
}

void FriendsGarden::OnDestroy() {
    // The binding refers to m_stranger, which this garden owns, so the former service has to be
    // bound again before the garden is gone. Without a Stranger there is nothing to put back, and
    // without a root context there is nowhere to put it.
    if (m_stranger && socialService && Context::Root())
        Context::Root()
            ->Injections()
            .Bind<ISocialService>()
            .ToValue(socialService.As<Object>())
            .CrossContext();
    GameView::OnDestroy();
}

Routine FriendsGarden::Watch() {
    while (true) {
        const EventDispatch state = eventSystemService->CheckEventState();
        const auto open = eventSystemService->GetAvailableEvents();
        // An empty name means that no event is open; of several, the first one counts.
        const std::string event = open.empty() ? "" : open.front().id;
        // One event may follow the other at once.
        if (state != m_state || event != m_event) ShowEvent(state, event);
        // Both may have changed on another device.
        ShowGift();
        // ShowEvent is what sets m_shownEvent, so the first pass has to go through it. A view
        // without a GardenEventView has no score to refresh and is passed over.
        if (const auto current = m_shownEvent->GetComponent<GardenEventView>())
            current->ShowScore();
        co_yield Seconds(0.5);
    }
}

void FriendsGarden::ShowEvent(EventDispatch state, const std::string& event) {
    m_state = state;
    m_event = event;
    const Ref<SocialMapView> map = views->GetComponentInChildren<SocialMapView>(true);
    // Asked before SetActive below, which changes the answer: it is about the time before this
    // call.
    const bool isBack = !views->IsActive() && map->IsRegistered();
    views->SetActive(state != EventDispatch::noInternet);
    // Pictures that were on their way were lost with the line.
    if (isBack && views->IsActive()) map->ShowImagesOnMap();
    // The view is replaced by a fresh instance, not altered, so nothing of the former event stays
    // in it.
    if (m_shownEvent) m_shownEvent->Destroy();
    const auto& shown = state == EventDispatch::showCurrent     ? eventCurrent
                        : state == EventDispatch::showAvailable ? eventAvailable
                        : state == EventDispatch::noInternet    ? offline
                                                                : noEvent;
    m_shownEvent = &World::Instantiate(*shown, &board->GetTransform());
}

void FriendsGarden::ShowGift() {
    // By another device's clock it may have been taken in a moment still to come: then it gives
    // nothing yet, though no timer runs.
    const bool isWaiting = !rewardService->VerifyDelayPassed(Gifts);
    // With a call every half second, the timer may be started just when it hasn't expired and
    // isn't running already.
    if (!tickerService->RewardTimerExpired() &&
        !tickerService->IsTimerRunning(TickerService::RewardTimerID))
        tickerService->StartRewardTimer();
    // Button, sign and timer text all follow the same flag, so they agree with one another.
    gift->SetInteractable(!isWaiting);
    giftReady->SetActive(!isWaiting);
    giftTimer->SetText(isWaiting ? tickerService->TimerCounter(TickerService::RewardTimerID) : "");
}

void FriendsGarden::TakeGift() {
    for (const GameElementData& element : rewardService->CollectReward(Gifts))
        StartRoutine(ShowFound(element));
    // Shows the new wait at once rather than on the next pass of Watch.
    ShowGift();
}

// Takes the element by value, so that the routine has a copy of its own, however long the list in
// TakeGift lives.
Routine FriendsGarden::ShowFound(GameElementData element) {
    found->SetSprite(Resources::Load<Sprite>(SignOf(element)));
    found->GetComponentInChildren<Text>(true)->SetText("+" + std::to_string(element.value));
    found->GetObject().SetActive(true);
    co_yield Seconds(2);
    found->GetObject().SetActive(false);
}

// ---- the path

void FriendsPath::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("steps", steps);
    fields("portrait", portrait);
}

// Each picture that arrives lays out all the people anew, since one more on a step can move the
// others closer together.
void FriendsPath::DisplayImageForLevel(int level, const std::shared_ptr<Texture>& image,
                                       const std::string& friendId) {
    // Whoever is there already may have gone on, or have a new picture.
    auto person = std::ranges::find(m_people, friendId, &Person::id);
    if (person == m_people.end())
        person = m_people.insert(
            person, {friendId, &World::Instantiate(*portrait, &GetTransform()), level});
    // Pictures can arrive in another order than they were asked for.
    person->level = std::max(person->level, level);
    person->portrait->GetComponentInChildren<RawImage>()->SetTexture(image);
    // Friends on one step stand side by side, closer where there are too many for the path.
    const auto stepOf = [&](const Person& one) {
        // Levels count from 1 and steps from 0, and whoever is past the end stands on the last
        // step: with 10 steps, level 1 gives 0 and level 12 gives 9. This needs a level of at
        // least 1 and a path of at least one step.
        return std::min(static_cast<std::size_t>(one.level), steps.size()) - 1;
    };
    // The first list counts the people on each step, the second those already placed there.
    std::vector<float> all(steps.size()), before(steps.size());
    for (const Person& one : m_people) ++all[stepOf(one)];
    // The furthest x, from the middle of the path, at which a whole portrait still fits in.
    const float edge = GetComponent<RectTransform>()->GetSize().x / 2 - PortraitWidth / 2;
    for (const Person& one : m_people) {
        const std::size_t step = stepOf(one);
        const float room = edge - steps[step].x;
        // Neighbours stand half a portrait apart at most. With a room of 120, two people get
        // min(50, 120) = 50, while four get 120 / 3 = 40, which puts the last one right at the
        // edge. The lower limit of 1 keeps a single person from causing a division by 0.
        const float gap = std::min(PortraitWidth / 2, room / std::max(all[step] - 1, 1.0f));
        // The first one stands on the step itself, and each further one a gap to the right of the
        // one before.
        one.portrait->GetComponent<RectTransform>()->SetAnchoredPosition(
            steps[step] + glm::vec2(gap * before[step]++, 0));
    }
}

// ---- the player's event

void GardenEventView::Describe(Fields& fields) {
    EventCurentView::Describe(fields);
    fields("score", score);
}

void GardenEventView::Inject(Injector& injector) {
    EventCurentView::Inject(injector);
    injector(energySystemService);
    injector(eventStateModel);
    injector(syncService);
}

void GardenEventView::OnRegister() {
    EventCurentView::OnRegister();
    ShowScore();
}

void GardenEventView::ShowScore() {
    score->SetText(std::to_string(eventStateModel->GetEventScore(_currentEventData.id)));
}

// One game costs 1 energy and brings 10 points, so a score of 20 becomes 30. With no energy left,
// neither score nor progress changes.
void GardenEventView::Go() {
    if (energySystemService->IsEnergyEmpty()) return;
    energySystemService->ConsumeEnergy(1);
    const std::string& event = _currentEventData.id;
    eventSystemService->UpdateEventScore(event,
                                         eventStateModel->GetEventScore(event) + PointsOfAGame);
    // Watch would show the new score within half a second; this does it at once.
    ShowScore();
    // And she goes on to the next step of the path.
    syncService->ReportMaxProgress(syncService->GetMaxProgress() + 1);
    // Has the map show its pictures again after the step. Where there is no map, the progress has
    // been reported all the same.
    if (const Ref<SocialMapView> map = World::FindComponent<SocialMapView>())
        map->ShowImagesOnMap();
}

}  // namespace game
