#pragma once

#include <nlohmann/json_fwd.hpp>

#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/object/Event.h"
#include "publishing/locations/LocationShows.h"
#include "publishing/sdk/AbsentServices.h"
#include "publishing/sdk/DravoSingleton.h"
#include "publishing/sdk/IDravoAppLifeCycleManager.h"

namespace engine {
class AudioClip;
}

namespace game {

class IDravoAnalytics;

enum class ConsentFormType { NONE = 0, ANY = 1, NO_PURCHASE = 2 };

// Everything that the publishing SDK reports comes in here, as a message to the scene object
// "DravoEventSystem", and goes on as an event. While the SDK's content covers the game, the hub
// also keeps the game's music and touch off, and gives them back when the SDK forgets to. A
// location that ends is told by its own name, too, whatever the report names.
class DravoEventSystem : public DravoSingleton<DravoEventSystem> {
public:
    // Who can hold the game's music.
    static constexpr const char* MUSIC_PAUSE_CALLER_LOC_MGR = "locMgr";
    static constexpr const char* MUSIC_PAUSE_CALLER_SPLASH = "splash";
    static constexpr const char* MUSIC_PAUSE_CALLER_REWARDED_ADS = "rewardedAds";

    using LocationEvent = Event<const std::string&, std::int64_t>;  // its attributes
    using KeysEvent = Event<const std::vector<std::string>&>;

    Event<AppLifeCycleResumeState> onResumeEvent;
    Event<> onDravoReady;
    Event<> onConfigurationReady;
    Event<> OnGLDReady;
    Event<> onConfigurationLoaded;
    Event<> onConfigurationLoadedEvent;  // of the locations
    Event<> onStartAnimationEndedEvent;
    LocationEvent onLocationLoadedEvent;
    Event<const std::string&, const std::string&> onLocationFailedEvent;  // with the error's text
    LocationEvent onShownEvent;
    LocationEvent onShownFailedEvent;
    LocationEvent onClosedEvent;
    Event<bool> pauseGameMusicEvent;
    Event<> onRewardedAdIsReadyEvent;
    Event<> onRewardedAdIsNotReadyEvent;
    Event<> onRewardedAdWillShowEvent;
    Event<bool> onRewardedAdDidClosedWithResultEvent;  // whether it was watched to its reward
    Event<> onBannerShownEvent;
    Event<> onBannerHiddenEvent;
    Event<> onBannerWillDisplayEvent;
    Event<> onBannerCloseEvent;
    Event<> onBannerFailedEvent;
    Event<> onBannerConfigurationUpdateEvent;
    Event<> onSplashAdded;
    Event<> onSplashRemoved;
    Event<ConsentFormType> OnRemoteConsentModeReadyEvent;
    Event<const std::vector<std::string>&, CDPReason> OnCDPStoreChangeEvent;
    KeysEvent OnCDPUpdateEvent;
    Event<const std::vector<std::string>&, const std::vector<bool>&>
        OnRequestPermissionsResultEvent;
    // The parameters are a JSON object or none.
    Event<const std::string&, const nlohmann::ordered_json*> OnRequestEngagementCompleteEvent;
    Event<const std::shared_ptr<AudioClip>&> onPlaySoundEvent;
    Event<bool> OnBlockTouchesEvent;
    Event<bool> onBlockTouches;
    Event<bool> onSocialAuthenticate;
    Event<> onSocialSignOut;
    // Gives the player's score, when somebody has set it.
    std::function<int()> OnGetPlayerScore;

    // Makes sure that there is a hub.
    void Init() {}
    const std::string& Name() const { return GetName(); }
    void SetAnalyticsDelegate(Ref<IDravoAnalytics> analytics) { _analytics = std::move(analytics); }
    // Somebody's content is asked for, or doesn't come. The music stops for content that plays its
    // own, and goes on when nobody holds it any more.
    void PauseGameMusicEventNotification(std::int64_t attributes, bool pause,
                                         const std::string& caller);
    // The SDK is asked to show a location: false if it was asked for already. And it has refused.
    bool ExpectShowOf(const std::string& location, std::int64_t attributes) {
        return _shows.Expect(location, attributes);
    }
    void WithdrawShowOf(const std::string& location) { _shows.Withdraw(location); }
    bool AreTouchesBlocked() const { return _touchesBlocked; }
    void NotifyOnSocialAuthenticate(bool result) { onSocialAuthenticate.Invoke(result); }
    void CallSocialSignOutEvent() { onSocialSignOut.Invoke(); }
    // -1 when nobody knows.
    int CallGetPlayerScore() const { return OnGetPlayerScore ? OnGetPlayerScore() : -1; }

    // From the SDK's own threads: the name of the scene, as JSON, when somebody has set who knows
    // it.
    static void SetonGetSceneName(std::function<std::string()> provider);
    static std::optional<std::string> OnGetSceneName();
    // Runs the handler of a message that the SDK sent past the engine; false when there is none.
    // Some can be reached through the engine only.
    bool HandleDirectly(const std::string& message, const std::string& value);

    // Calls that come straight from the native side, on any thread. Who has registered for a
    // message gets it in the place of the hub.
    static void DravoEventCallbackFromNative(std::optional<std::string> message,
                                             std::optional<std::string> param);
    static std::optional<std::string> DravoEventCallbackFromNativeWithReturn(
        const std::string& methodName, const std::string& message);
    static void RegisterNativeCallback(const std::string& message,
                                       const Handler<const std::string&>& callback);
    static void UnregisterNativeCallback(const std::string& message,
                                         const Handler<const std::string&>& callback);
    static void RegisterNativeCallbacksAfterDravoInitialization();
    // Tells the Java side the hub's name.
    static void RegisterSendDirectMessageToEngineCallback();

    void Offer(Operations& operations) override;
    void OnFrame() override;
    void OnDestroy() override;
    // For a new run within one program.
    static void Reset();

private:
    struct LocationMessage {
        std::string location = "ErrorLocation";
        std::int64_t attributes = 0;
    };

    void OnDravoReady() { onDravoReady.Invoke(); }
    void OnConfigurationReady();
    void OnConfigurationLoaded() { onConfigurationLoaded.Invoke(); }
    void OnLocMgrConfigurationLoaded();
    void OnStartAnimationEnded() { onStartAnimationEndedEvent.Invoke(); }
    void OnLocationLoaded(const std::string& json);
    void OnLocationFailed(const std::string& json);
    void OnShown(const std::string& json);
    void OnShownFailed(const std::string& json);
    void OnClosed(const std::string& json);
    void OnRewardedAdIsReady() { onRewardedAdIsReadyEvent.Invoke(); }
    void OnRewardedAdIsNotReady() { onRewardedAdIsNotReadyEvent.Invoke(); }
    void OnRewardedAdWillShow();
    void OnRewardedAdDidClose();
    void OnRewardedAdShouldReward();
    void OnRewardedAdShouldNotReward();
    void OnBannerShown() { onBannerShownEvent.Invoke(); }
    void OnBannerHidden() { onBannerHiddenEvent.Invoke(); }
    void OnBannerWillDisplay() { onBannerWillDisplayEvent.Invoke(); }
    void OnBannerClose() { onBannerCloseEvent.Invoke(); }
    void OnBannerConfigurationUpdate() { onBannerConfigurationUpdateEvent.Invoke(); }
    void OnBannerFailed();
    void OnSplashAdded();
    void OnSplashRemoved();
    // Something else covers the game, such as the developers' test buttons.
    void BlockTouches() { Cover("test", true); }
    void UnblockTouches() { Cover("test", false); }
    void OnRemoteConsentModeReady(const std::string& json);
    void OnCDPStoreChange(const std::string& json);
    void OnCDPUpdate(const std::string& json);
    void OnPermissionsRequestResult(const std::string& text);
    void OnRequestEngagementComplete(const std::string& json);
    void OnPlaySound(const std::string& path);
    void OnResumeEvent(AppLifeCycleResumeState state);
    void OnPaused();
    void OnResumed();
    void OnStart();
    void OnStop();
    void OnNativeAndroidStart();
    void OnNativeAndroidStop();
    void OnNativeAndroidResume();
    void OnNativeAndroidDestroy();
    void OnNativeAndroidBackPressed();
    void ApplicationDidEnterBackground();
    void ApplicationDidBecomeActive();
    void ApplicationWillResignActive();
    void DidFinishLaunchingWithOptions();
    void ApplicationWillEnterForeground();
    void ApplicationDidFinishLaunching();
    void WillFinishLaunchingWithOptions();

    std::optional<LocationMessage> ReadLocation(const std::string& handler,
                                                const std::string& json) const;
    void EndShow(const LocationMessage& message, bool wasShown);
    void Announce(const LocationShows::Show& ended) const;
    void EndForgottenShows(const LocationShows::Shows& shows);
    void EndForgottenCovers(double passed);
    void EndForgottenVideo();
    void Cover(const std::string& what, bool covers);
    void UpdateTouch();
    // Those who hold the music keep it off until the last of them lets go.
    void HoldMusic(std::int64_t attributes, bool pause, const std::string& caller);
    void SendRewardedResult();
    Routine RaiseResume(AppLifeCycleResumeState state);
    Routine LoadSound(std::string path);

    // Who hears of a native message in the hub's place.
    static inline std::map<std::string, std::vector<Handler<const std::string&>>> _nativeEventsDict;

    Ref<IDravoAnalytics> _analytics;
    std::map<std::string, bool> _musicPauseDic;
    bool _musicPaused = false;
    LocationShows _shows;
    // What else covers the game, with the seconds until it counts as over.
    std::map<std::string, double> _covers;
    bool _touchesBlocked = false;
    // The two halves of a rewarded video's end, which come in any order.
    bool rwClosed = false;
    bool rwGotResult = false;
    bool rewardedResult = false;
    bool rwDidShow = false;
    double _videoLeft = 0;       // seconds until it counts as over; 0 without a video
    double _olderVideoLeft = 0;  // the same before the last request
    std::string _appShelfAudioClipSourcePath;
    std::shared_ptr<AudioClip> _ac;
};

}  // namespace game
