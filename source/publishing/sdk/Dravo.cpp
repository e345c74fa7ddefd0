/*
 * Gives a game one component through which it reaches the SDK's services. OnCreate starts the SDK,
 * subscribes to the hub and then reports that the game is ready. Calls go out through Ask, which
 * logs a missing service and answers false; results come back as events of the hub. Completion
 * delegates wait by location name, and one result delegate waits for the rewarded video. A
 * delegate is taken out before it is called, so that it runs once and may ask for the next show
 * from within.
 */
#include "publishing/sdk/Dravo.h"

#include <functional>
#include <utility>

#include "publishing/sdk/DravoEventSystem.h"
#include "publishing/sdk/DravoMgr.h"

namespace game {
namespace {

constexpr const char* SessionStart = "sessionStart";

// A service of the SDK, and what is said when there is none.
template <class Service>
struct Source {
    // A getter and not a service, so these constants need no running SDK and each call fetches the
    // service anew.
    Ref<Service> (DravoMgr::*get)();
    const char* missing;
};

constexpr Source<IDravoRewardedAds> RewardedAds{
    &DravoMgr::GetRewardedAdsService, "rewarded ads service does not exist. Will return false"};
constexpr Source<IDravoLocationManagerService> Locations{
    &DravoMgr::GetLocationManagerService, "location mgr service does not exist. Will return false"};
constexpr Source<IDravoAnalytics> Analytics{
    &DravoMgr::GetAnalyticsService, "analyitcs service does not exist. Will not send event."};
constexpr Source<IDravoRateUs> RateUs{&DravoMgr::GetRateUs, "rate us service does not exist."};
constexpr Source<IDravoSocial> Social{&DravoMgr::GetSocial, "social service does not exist."};
constexpr Source<IDravoShare> Share{&DravoMgr::GetShare, "share service does not exist."};
constexpr Source<IDravoBanners> Banners{&DravoMgr::GetBannersService,
                                        "banners service does not exist."};

// Its answer; false when it gives none.
template <class Service, class F>
bool Ask(const Source<Service>& source, std::string_view operation, F&& ask) {
    // An answer of false can come from the service itself or from its absence. This flag is set
    // only when a service was reached, so only the absence is logged.
    bool isThere = false;
    const bool answer = AskDravo(source.get, false, [&](Service& service) {
        isThere = true;
        // An operation without a result still has to give a bool here; the comma runs it and then
        // answers false.
        if constexpr (std::is_void_v<std::invoke_result_t<F, Service&>>)
            return std::invoke(ask, service), false;
        else
            return std::invoke(ask, service);
    });
    if (!isThere)
        Console::Error(fmt::format("Dravo: {} called although {}", operation, source.missing));
    return answer;
}

}  // namespace

Ref<IDravo> Dravo::Instance() {
    return instance;
}

void Dravo::OnCreate() {
    // A second component removes its own object and leaves the first one, with its waiting
    // delegates, in charge.
    if (instance) return GetObject().Destroy();
    GetObject().Persist();
    instance = this;
    // False from the outset, so a start that doesn't get to its end counts as failed and nothing
    // is subscribed.
    bool isSetUp = false;
    Guarded("starting the publishing SDK", [&] { isSetUp = DravoMgr::Instance()->Setup(); });
    if (!isSetUp) return Console::Error("Dravo failed to initialize.");
    // Has to come before AppIsReady, which may raise onDravoReady straight away; without a
    // subscription the session start would be missed.
    Subscribe();
    Ask(Social, "Init", &IDravoSocial::Init);
    TellDravo(&DravoMgr::GetAppLifecycleManager,
              [](IDravoAppLifeCycleManager& lifeCycle) { lifeCycle.AppIsReady(); });
}

void Dravo::Subscribe() {
    const auto hub = DravoEventSystem::Instance();
    if (!hub) return;
    hub->onDravoReady.Add(this, &Dravo::ShowSessionStart);
    hub->onResumeEvent.Add(this, &Dravo::OnResumed);
    hub->pauseGameMusicEvent.Add(
        this, [this](bool pause) { (pause ? OnMuteSound : OnUnmuteSound).Invoke(); });
    // The second chance for the session start: when it wasn't ready at onDravoReady, it is shown
    // as soon as it has loaded.
    hub->onLocationLoadedEvent.Add(this, [this](const std::string& name, std::int64_t) {
        if (name == SessionStart) ShowSessionStart();
    });
    // What fails to show after all is over, too.
    const auto close = [this](const std::string& name, std::int64_t) { OnClosed(name); };
    hub->onClosedEvent.Add(this, close);
    hub->onShownFailedEvent.Add(this, close);
    hub->onRewardedAdDidClosedWithResultEvent.Add(this, &Dravo::OnRewardedVideoClosed);
    hub->onRewardedAdIsReadyEvent.Add(this,
                                      [this] { OnRewardedVideoAvailabilityChanged.Invoke(true); });
    hub->onRewardedAdIsNotReadyEvent.Add(
        this, [this] { OnRewardedVideoAvailabilityChanged.Invoke(false); });
    hub->onSocialAuthenticate.Add(this, [this](bool success) {
        (success ? OnGameServicesLoginSucceeded : OnGameServicesLoginFailed).Invoke();
    });
}

void Dravo::OnResumed(AppLifeCycleResumeState state) {
    Guarded("telling the publishing SDK that the game is ready",
            [] { DravoMgr::Instance()->AppIsReady(); });
    // A plain resume raises neither of these events.
    if (state == AppLifeCycleResumeState::ALCRS_NEW_SESSION) OnNewSession.Invoke();
    if (state == AppLifeCycleResumeState::ALCRS_RESTART_APP) OnRestartGame.Invoke();
}

// ---- Full-screen content

void Dravo::ShowSessionStart() {
    ShowLocation(SessionStart, nullptr);
}

bool Dravo::ShowInterstitial(InterstitialLocation interstitialLocation,
                             Handler<> completionDelegate) {
    return ShowLocation(DravoLocationComponent::GetLocationName(interstitialLocation),
                        std::move(completionDelegate));
}

// True means that the show has begun and the delegate waits for its end. On false the new delegate
// has already been called, whether the location wasn't ready or failed to show.
bool Dravo::ShowLocation(const std::string& name, Handler<> completionDelegate) {
    const bool isReady = Ask(Locations, "ShowLocation", [&](IDravoLocationManagerService& it) {
        it.ReportLocation(name);
        return it.IsLocationReady(name);
    });
    if (!isReady) {
        completionDelegate();
        return false;
    }
    // Goes out before the show is tried. If it then fails with no older show of that name,
    // OnClosed sends the matching OnSessionStartHidden.
    if (name == SessionStart) OnSessionStartShown.Invoke();
    auto& waiting = mLocationManagerCompletionDelegates;
    // Taken out whole, so that it can be put back if the new show fails. The new delegate must be
    // in place before Show, which may report the end within the call.
    const auto older = waiting.extract(name);
    waiting[name] = std::move(completionDelegate);
    const bool isShown = Ask(Locations, "ShowLocation",
                             [&](IDravoLocationManagerService& it) { return it.Show(name) != 0; });
    if (isShown) return true;
    Console::Error("Dravo: ShowLocation for " + name + " failed.");
    if (older) {
        // That one is still on the screen, and its caller waits for its end.
        std::swap(waiting[name], older.mapped());
        // After the swap this is the new caller's delegate, told at once that its show is over.
        // The older one waits on under the name.
        older.mapped()();
    } else {
        OnClosed(name);
    }
    return false;
}

void Dravo::OnClosed(const std::string& name) {
    if (name == SessionStart) OnSessionStartHidden.Invoke();
    // Extracted before the call: the delegate may show the same location again, and its new entry
    // must not be removed with the old one.
    if (const auto waiting = mLocationManagerCompletionDelegates.extract(name)) waiting.mapped()();
}

// ---- Rewarded videos

bool Dravo::IsRewardedVideoAvailable() {
    return Ask(RewardedAds, "IsRewardedVideoAvailable", &IDravoRewardedAds::IsAdReady);
}

// Only one delegate can wait. If A waits and B's request is accepted, A hears false and B waits.
// If B is refused, B hears false and A goes back to its place.
void Dravo::ShowRewardedVideo(Handler<bool> resultDelegate) {
    if (!Ask(RewardedAds, "ShowRewardedVideo", &IDravoRewardedAds::IsAdReady))
        return resultDelegate(false);
    // In place before the SDK is asked, which may answer within the call.
    Handler<bool> older = std::exchange(mRewardedVideoResultDelegate, std::move(resultDelegate));
    // In debug mode test buttons may stand in for a video that the SDK doesn't have.
    const bool isAccepted = Ask(RewardedAds, "ShowRewardedVideo", [](IDravoRewardedAds& it) {
        return it.ShowAd() || it.IsAdPlaying();
    });
    // The video pays one of them.
    (isAccepted ? older : std::exchange(mRewardedVideoResultDelegate, older))(false);
}

void Dravo::OnRewardedVideoClosed(bool rewarded) {
    // Emptied first, so the delegate may ask for another video, and a second report doesn't pay it
    // again.
    std::exchange(mRewardedVideoResultDelegate, nullptr)(rewarded);
}

// ---- The other services

void Dravo::LogEvent(const std::string& eventName, const AnalyticsParams& eventParameters,
                     std::int64_t analyticsAgents) {
    Ask(Analytics, "LogEvent", [&](IDravoAnalytics& it) {
        // The last argument marks a timed event: false here, true in LogTimedEvent, which also
        // chooses the targets itself.
        it.LogEvent(analyticsAgents, eventName, eventParameters, false);
    });
}

void Dravo::LogTimedEvent(const std::string& eventName, const AnalyticsParams& eventParameters) {
    Ask(Analytics, "LogTimedEvent", [&](IDravoAnalytics& it) {
        it.LogEvent(AnalyticsTargets::ANALYTICS_DRAVO_INTERNAL_TARGETS, eventName, eventParameters,
                    true);
    });
}

void Dravo::EndTimedEvent(const std::string& eventName, const AnalyticsParams& eventParameters) {
    Ask(Analytics, "EndTimedEvent",
        [&](IDravoAnalytics& it) { it.EndLogEvent(eventName, eventParameters); });
}

void Dravo::ShowRateUs() {
    Ask(RateUs, "ShowRateUs", [](IDravoRateUs& it) { it.Show(true); });
}

bool Dravo::IsLoggedInGameServices() {
    return Ask(Social, "IsLoggedInGameServices", &IDravoSocial::IsAuthenticated);
}

void Dravo::LoginGameServices() {
    Ask(Social, "LoginGameServices", &IDravoSocial::Authenticate);
}

void Dravo::LogoutGameServices() {
    Ask(Social, "LogoutGameServices", [this](IDravoSocial& it) {
        it.SignOut();
        // Inside the operation, so it is raised only after a service has signed out, not when
        // there is none.
        OnGameServicesLogout.Invoke();
    });
}

void Dravo::ShowLeaderboard() {
    Ask(Social, "ShowLeaderboard", &IDravoSocial::ShowLeaderboard);
}

void Dravo::ReportScore(const std::string& leaderboardId, std::int64_t score) {
    Ask(Social, "ReportScore", [&](IDravoSocial& it) { it.SetPlayerScore(leaderboardId, score); });
}

void Dravo::ShareScreenshot() {
    Ask(Share, "ShareScreenshot", &IDravoShare::ShareScreenshot);
}

void Dravo::ShareImage(const std::string& pathToImage) {
    Ask(Share, "ShareImage", [&](IDravoShare& it) { it.ShareImage(pathToImage); });
}

void Dravo::ShareVideo(const std::string& pathToVideo) {
    Ask(Share, "ShareVideo", [&](IDravoShare& it) { it.ShareVideo(pathToVideo); });
}

void Dravo::ShareAppLink() {
    Ask(Share, "ShareAppLink", &IDravoShare::ShareAppLink);
}

void Dravo::ShowBanners() {
    Ask(Banners, "ShowBanners", &IDravoBanners::Show);
}

void Dravo::HideBanners() {
    Ask(Banners, "HideBanners", &IDravoBanners::Hide);
}

std::string Dravo::GetGLDData() {
    // Asks without the wrapper above, so a missing service gives an empty text and no error in the
    // log.
    return AskDravo(&DravoMgr::GetGameLevelDataService, std::string(),
                    [](IDravoGameLevelData& it) { return it.GetGLDData(); });
}

}  // namespace game
