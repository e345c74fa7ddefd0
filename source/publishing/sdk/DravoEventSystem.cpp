/*
 * Takes the SDK's messages by name, reads their JSON and raises typed events for the game. Calls
 * from the native side move to the main thread, where registered callbacks come first and the
 * operations listed in Offer second. Shows and covers over the game are kept in _shows and
 * _covers, which decide whether touches are blocked; the music is held per caller. A rewarded
 * video reports its outcome once it has both closed and got a result. OnFrame counts down time
 * limits and ends what the SDK never ended, so that touch and music come back.
 */
#include "publishing/sdk/DravoEventSystem.h"

#include <algorithm>
#include <limits>
#include <mutex>
#include <sstream>
#include <string_view>

#include "core/document/NumberText.h"
#include "core/utilities/TextOf.h"
#include "engine/audio/AudioClip.h"
#include "engine/device/MainThread.h"
#include "engine/input/Input.h"
#include "engine/object/Operations.h"
#include "engine/resource/Files.h"
#include "engine/routine/Clock.h"
#include "kernel/services/ILocationManager.h"
#include "publishing/permissions/AndroidPermissionsWrapper.h"
#include "publishing/sdk/DravoMgr.h"
#include "publishing/sdk/SdkJson.h"

namespace game {
namespace {

// The name may be asked for on a thread of the SDK while the game sets the provider on its own, so
// the function is touched only under this lock.
struct SceneNameProvider {
    std::mutex lock;
    std::function<std::string()> onGetSceneName;
};

SceneNameProvider& TheSceneNameProvider() {
    static SceneNameProvider& provider =
        *new SceneNameProvider();  // the SDK's threads may outlive us
    return provider;
}

void DebugLine(const std::string& text) {
    if (DravoMgr::IsSupported() && DravoMgr::Instance()->DebugMode())
        Console::Log("DravoEventSystem : EngineLocationMgrDelegate::" + text);
}

Ref<IDravoAppLifeCycleManager> LifeCycle() {
    // Null where the SDK isn't supported; the handlers that use it then do nothing.
    return DravoMgr::IsSupported() ? DravoMgr::Instance()->GetAppLifecycleManager() : nullptr;
}

std::vector<std::string> Split(const std::string& text) {
    std::vector<std::string> parts;
    std::istringstream stream(text);
    // "a;b;" gives a and b, "a;;b" has an empty part in the middle, and an empty text gives no
    // parts at all.
    for (std::string part; std::getline(stream, part, ';');) parts.push_back(part);
    return parts;
}

void WarnOfForgotten(const std::string& what) {
    Console::Warning(fmt::format("The publishing SDK forgets {}: the game goes on without.", what));
}

// A text of a message; the fallback for one that it lacks, and nothing for what is no text.
std::string TextIn(const SdkJson& json, const char* key, const std::string& fallback = {}) {
    const auto found = json.find(key);
    if (found == json.end()) return fallback;
    return found->is_string() ? found->get<std::string>() : std::string();
}

}  // namespace

// The names are those the SDK sends, so their uneven capitals matter. The engine's messages and
// HandleDirectly both use this list. The names onResumed and OnResumeEvent are two different
// messages: the first makes the hub ask for the state, the second brings it along.
void DravoEventSystem::Offer(Operations& operations) {
    using Hub = DravoEventSystem;
    DravoSingleton::Offer(operations);
    const auto offer = [&](std::string_view name, auto operation) {
        operations(name, this, operation);
    };
    offer("OnDravoReady", &Hub::OnDravoReady);
    offer("OnConfigurationReady", &Hub::OnConfigurationReady);
    offer("OnConfigurationLoaded", &Hub::OnConfigurationLoaded);
    offer("OnLocMgrConfigurationLoaded", &Hub::OnLocMgrConfigurationLoaded);
    offer("onStartAnimationEnded", &Hub::OnStartAnimationEnded);
    offer("OnLocationLoaded", &Hub::OnLocationLoaded);
    offer("OnLocationFailed", &Hub::OnLocationFailed);
    offer("OnShown", &Hub::OnShown);
    offer("OnShownFailed", &Hub::OnShownFailed);
    offer("OnClosed", &Hub::OnClosed);
    offer("OnRewardedAdIsReady", &Hub::OnRewardedAdIsReady);
    offer("OnRewardedAdIsNotReady", &Hub::OnRewardedAdIsNotReady);
    offer("OnRewardedAdWillShow", &Hub::OnRewardedAdWillShow);
    offer("OnRewardedAdDidClose", &Hub::OnRewardedAdDidClose);
    offer("OnRewardedAdShouldReward", &Hub::OnRewardedAdShouldReward);
    offer("OnRewardedAdShouldNotReward", &Hub::OnRewardedAdShouldNotReward);
    offer("onBannerShown", &Hub::OnBannerShown);
    offer("onBannerHidden", &Hub::OnBannerHidden);
    offer("onBannerWillDisplay", &Hub::OnBannerWillDisplay);
    offer("onBannerClose", &Hub::OnBannerClose);
    offer("onBannerFailed", &Hub::OnBannerFailed);
    offer("onBannerConfigurationUpdate", &Hub::OnBannerConfigurationUpdate);
    offer("OnSplashAdded", &Hub::OnSplashAdded);
    offer("OnSplashRemoved", &Hub::OnSplashRemoved);
    offer("BlockTouches", &Hub::BlockTouches);
    offer("UnblockTouches", &Hub::UnblockTouches);
    offer("OnRemoteConsentModeReady", &Hub::OnRemoteConsentModeReady);
    offer("OnCDPStoreChange", &Hub::OnCDPStoreChange);
    offer("OnCDPUpdate", &Hub::OnCDPUpdate);
    offer("OnPermissionsRequestResult", &Hub::OnPermissionsRequestResult);
    offer("OnRequestEngagementComplete", &Hub::OnRequestEngagementComplete);
    offer("onPlaySound", &Hub::OnPlaySound);
    offer("OnResumeEvent", &Hub::OnResumeEvent);
    offer("onPaused", &Hub::OnPaused);
    offer("onResumed", &Hub::OnResumed);
    offer("onStart", &Hub::OnStart);
    offer("onStop", &Hub::OnStop);
    offer("OnNativeAndroidStart", &Hub::OnNativeAndroidStart);
    offer("OnNativeAndroidStop", &Hub::OnNativeAndroidStop);
    offer("OnNativeAndroidResume", &Hub::OnNativeAndroidResume);
    offer("OnNativeAndroidDestroy", &Hub::OnNativeAndroidDestroy);
    offer("OnNativeAndroidBackPressed", &Hub::OnNativeAndroidBackPressed);
    offer("applicationDidEnterBackground", &Hub::ApplicationDidEnterBackground);
    offer("applicationDidBecomeActive", &Hub::ApplicationDidBecomeActive);
    offer("applicationWillResignActive", &Hub::ApplicationWillResignActive);
    offer("didFinishLaunchingWithOptions", &Hub::DidFinishLaunchingWithOptions);
    offer("applicationWillEnterForeground", &Hub::ApplicationWillEnterForeground);
    offer("applicationDidFinishLaunching", &Hub::ApplicationDidFinishLaunching);
    offer("willFinishLaunchingWithOptions", &Hub::WillFinishLaunchingWithOptions);
}

void DravoEventSystem::OnDestroy() {
    DravoSingleton::OnDestroy();
    // Dropped without announcing their ends. The block on touches lies in Input, outside this
    // object, so it has to be lifted here or it would stay.
    _shows.TakeAll();
    _covers.clear();
    UpdateTouch();
}

void DravoEventSystem::Reset() {
    _nativeEventsDict.clear();
    SetonGetSceneName(nullptr);
}

// ---- The SDK's configuration

void DravoEventSystem::OnConfigurationReady() {
    onConfigurationReady.Invoke();
    OnGLDReady.Invoke();
}

void DravoEventSystem::OnLocMgrConfigurationLoaded() {
    DebugLine("OnConfigurationLoaded ");
    onConfigurationLoadedEvent.Invoke();
}

void DravoEventSystem::OnRemoteConsentModeReady(const std::string& text) {
    Console::Log("DravoEventSystem::OnRemoteConsentModeReady jsonMessage: " + text);
    std::string type;
    if (const auto json = ReadSdkObject(text)) type = TextIn(*json, "consentFormType");
    // In capitals to match the enumerators' names. The characters go through unsigned char because
    // toupper is undefined for negative values. A type that is missing or unknown ends up as NONE.
    std::transform(type.begin(), type.end(), type.begin(),
                   [](unsigned char c) { return static_cast<char>(std::toupper(c)); });
    if (!OnRemoteConsentModeReadyEvent.HasListeners())
        Console::Log("DravoEventSystem::OnRemoteConsentModeReadyEvent is null");
    OnRemoteConsentModeReadyEvent.Invoke(
        ParseEnum<ConsentFormType>(type).value_or(ConsentFormType::NONE));
}

void DravoEventSystem::OnRequestEngagementComplete(const std::string& text) {
    const auto json = ReadSdkObject(text);
    if (!json) return;
    const auto parameters = json->find("parameters");
    const bool hasParameters = parameters != json->end() && parameters->is_object();
    // The parameters point into the local json, so a listener may use them only during the call
    // and must copy what it keeps.
    OnRequestEngagementCompleteEvent.Invoke(TextIn(*json, "decisionPoint"),
                                            hasParameters ? &*parameters : nullptr);
}

// ---- Content over the game

std::optional<DravoEventSystem::LocationMessage> DravoEventSystem::ReadLocation(
    const std::string& handler, const std::string& text) const {
    DebugLine(handler + " " + text);
    LocationMessage message;
    const auto json = ReadSdkObject(text);
    // A message that can't be read still counts, with the default location and attributes, so that
    // an end isn't lost with its text. Attributes such as "4" or 1.5, which are no integers, make
    // the whole message be passed over.
    if (!json) return message;
    message.location = TextIn(*json, "location", message.location);
    const auto attributes = json->find("attributes");
    if (attributes == json->end()) return message;
    if (!attributes->is_number_integer()) {
        Console::Error(
            fmt::format("{} is passed over: its attributes are no number: {}", handler, text));
        return std::nullopt;
    }
    message.attributes = attributes->get<std::int64_t>();
    return message;
}

void DravoEventSystem::OnLocationLoaded(const std::string& json) {
    if (const auto message = ReadLocation("OnLocationLoaded", json))
        onLocationLoadedEvent.Invoke(message->location, message->attributes);
}

void DravoEventSystem::OnLocationFailed(const std::string& text) {
    DebugLine("OnLocationFailed " + text);
    // Unreadable text becomes an empty object, so listeners still hear of the failure, with empty
    // texts.
    const SdkJson json = ReadSdkObject(text).value_or(SdkJson::object());
    onLocationFailedEvent.Invoke(TextIn(json, "location"), TextIn(json, "dravoError"));
}

void DravoEventSystem::OnShown(const std::string& json) {
    const auto message = ReadLocation("OnShown", json);
    if (!message) return;
    const LocationShows::Show show = _shows.Begin(message->location, message->attributes);
    UpdateTouch();
    // The request may have held the music, or not.
    const bool isHeard = _shows.AreHeard();
    const bool isQuiet = _musicPaused && _musicPauseDic[MUSIC_PAUSE_CALLER_LOC_MGR];
    // A show that isn't heard lets go of the music that its request may have held. One that is
    // heard pauses it, unless it is already paused on this caller's account, which avoids a second
    // pause event.
    if (!isHeard || !isQuiet)
        HoldMusic(isHeard ? LocationAttributes::PlaysMusic : 0, isHeard,
                  MUSIC_PAUSE_CALLER_LOC_MGR);
    // Begin may answer with a show of another name than the message has. That one is announced
    // first, so that whoever waits for either name hears of it.
    if (show.location != message->location) onShownEvent.Invoke(show.location, show.attributes);
    onShownEvent.Invoke(message->location, message->attributes);
}

void DravoEventSystem::OnShownFailed(const std::string& json) {
    if (const auto message = ReadLocation("OnShownFailed", json)) EndShow(*message, false);
}

void DravoEventSystem::OnClosed(const std::string& json) {
    if (const auto message = ReadLocation("OnClosed", json)) EndShow(*message, true);
}

void DravoEventSystem::EndShow(const LocationMessage& message, bool wasShown) {
    // First of all, because UpdateTouch and HoldMusic both look at what is left in _shows.
    const auto ended = _shows.End(message.location, wasShown);
    UpdateTouch();
    HoldMusic(message.attributes, false, MUSIC_PAUSE_CALLER_LOC_MGR);
    // The message's own event follows in either case. The extra one is for a show of another name,
    // or for one that was on the screen although the SDK reports a failure: it gets onClosedEvent
    // here and onShownFailedEvent below.
    if (ended && (ended->location != message.location || (ended->covers && !wasShown)))
        Announce(*ended);
    const LocationEvent& event = wasShown ? onClosedEvent : onShownFailedEvent;
    event.Invoke(message.location, message.attributes);
}

void DravoEventSystem::Announce(const LocationShows::Show& ended) const {
    // What covered the game has closed; what never came up has failed to show.
    const LocationEvent& event = ended.covers ? onClosedEvent : onShownFailedEvent;
    event.Invoke(ended.location, ended.attributes);
}

// A child must not be left with a silent game that can't be touched.
void DravoEventSystem::OnFrame() {
    // The application may have been in the background meanwhile.
    const double passed = std::min(Clock::RealFrameTime(), 1.0f);
    // From the moment it shows until it closes, whether or not a result has come.
    const bool isVideoOn = rwDidShow && !rwClosed;
    EndForgottenShows(_shows.TakeForgotten(passed, _touchesBlocked || isVideoOn));
    EndForgottenCovers(passed);
    // Zero or less means that no video is timed. With 0.5 left and 0.6 passed the limit is crossed
    // in this frame, and the video is ended once.
    if (_videoLeft > 0 && (_videoLeft -= passed) <= 0) EndForgottenVideo();
}

void DravoEventSystem::EndForgottenShows(const LocationShows::Shows& shows) {
    // The forgotten shows are already out of _shows, so touch is free again before any listener
    // hears of them.
    UpdateTouch();
    for (const auto& show : shows) {
        WarnOfForgotten(show.location);
        HoldMusic(show.attributes, false, MUSIC_PAUSE_CALLER_LOC_MGR);
        Announce(show);
    }
}

void DravoEventSystem::EndForgottenCovers(double passed) {
    for (auto& [what, left] : _covers) left -= passed;
    // Walks over a copy, since ending a cover erases it from _covers and a listener may add
    // another.
    for (const auto& [what, left] : std::map(_covers)) {
        if (left > 0) continue;
        WarnOfForgotten(what);
        // The splash also holds the music and has an event of its own, so it ends through its
        // handler. For the others it is enough to lift the cover.
        if (what == MUSIC_PAUSE_CALLER_SPLASH)
            OnSplashRemoved();
        else
            Cover(what, false);
    }
}

void DravoEventSystem::OnSplashAdded() {
    Cover(MUSIC_PAUSE_CALLER_SPLASH, true);
    onSplashAdded.Invoke();
    HoldMusic(LocationAttributes::PlaysMusic, true, MUSIC_PAUSE_CALLER_SPLASH);
}

void DravoEventSystem::OnSplashRemoved() {
    Cover(MUSIC_PAUSE_CALLER_SPLASH, false);
    onSplashRemoved.Invoke();
    HoldMusic(LocationAttributes::PlaysMusic, false, MUSIC_PAUSE_CALLER_SPLASH);
}

// Covers are not counted: one that is reported twice only starts its time again, and a single
// removal ends it.
void DravoEventSystem::Cover(const std::string& what, bool covers) {
    if (covers)
        _covers[what] = ILocationManager::LongestShow;
    else
        _covers.erase(what);
    UpdateTouch();
}

void DravoEventSystem::UpdateTouch() {
    const bool isCovered = !_covers.empty() || _shows.TakeTouch();
    // Only a change goes further. With two covers, the removal of the first leaves the touches
    // blocked and sends nothing.
    if (_touchesBlocked == isCovered) return;
    // Stored before the events, so a listener that causes another update is compared with the new
    // state.
    _touchesBlocked = isCovered;
    Input::SetBlocked(isCovered);
    OnBlockTouchesEvent.Invoke(isCovered);
    onBlockTouches.Invoke(isCovered);
}

void DravoEventSystem::PauseGameMusicEventNotification(std::int64_t attributes, bool pause,
                                                       const std::string& caller) {
    if (caller == MUSIC_PAUSE_CALLER_REWARDED_ADS) {
        // A request that is refused leaves alone the video that plays, and the time of one that is
        // still to come.
        if (!pause && rwDidShow && !rwClosed) return;
        // Kept so that a refusal can restore it. With 40 left for an earlier video, a new request
        // raises the limit to LongestShow, and its refusal brings back the 40.
        if (pause) _olderVideoLeft = _videoLeft;
        // One that has closed still waits for its result.
        _videoLeft = pause || rwClosed ? ILocationManager::LongestShow : _olderVideoLeft;
    }
    HoldMusic(attributes, pause, caller);
}

void DravoEventSystem::HoldMusic(std::int64_t attributes, bool pause, const std::string& caller) {
    // What ends or doesn't show leaves alone what is still shown, or comes.
    if (!pause && caller == MUSIC_PAUSE_CALLER_LOC_MGR && _shows.AreHeard()) return;
    // Each caller has its own entry, so one that lets go can't release the music for another.
    _musicPauseDic[caller] = pause;
    const bool isHeld = std::any_of(_musicPauseDic.begin(), _musicPauseDic.end(),
                                    [](const auto& entry) { return entry.second; });
    if (DravoMgr::IsSupported() && DravoMgr::Instance()->DebugMode())
        for (const auto& [name, holds] : _musicPauseDic)
            Console::Log(
                fmt::format("Current music pause dictionary entry :: {}, {}", name, TextOf(holds)));
    // The end of a show often comes without its attributes.
    const bool playsMusic =
        (attributes & LocationAttributes::PlaysMusic) != 0 || (!pause && _musicPaused);
    // A pause counts only with the PlaysMusic bit; a release also counts without it while the
    // music is paused. If the splash and a location both hold the music, the first release changes
    // only its entry, and the second sends the event.
    if (!playsMusic || (!pause && isHeld)) return;
    _musicPaused = pause;
    pauseGameMusicEvent.Invoke(pause);
}

void DravoEventSystem::OnPlaySound(const std::string& path) {
    // The last clip is kept, so the same sound again plays at once and isn't read anew.
    if (_ac && path == _appShelfAudioClipSourcePath)
        onPlaySoundEvent.Invoke(_ac);
    else
        StartRoutine(LoadSound(path));
}

// The path is taken by value because the routine goes on after its caller has returned.
Routine DravoEventSystem::LoadSound(std::string path) {
    co_yield NextFrame;
    auto bytes = Files::Read(path);
    const auto clip = bytes ? AudioClip::Read(std::move(*bytes), path) : nullptr;
    if (!clip) co_return;
    // Replaced together and only after a successful read, so the path always belongs to the clip.
    // A failed read leaves the earlier pair in use.
    _appShelfAudioClipSourcePath = path;
    _ac = clip;
    onPlaySoundEvent.Invoke(_ac);
}

// ---- Rewarded videos

void DravoEventSystem::OnRewardedAdWillShow() {
    Console::Log("DravoEventSystem::OnRewardedAdWillShow.");
    rwDidShow = true;
    // A result left over from an earlier video would otherwise be paid out when this one closes.
    rwClosed = rwGotResult = rewardedResult = false;
    _videoLeft = ILocationManager::LongestShow;
    // The request may already hold the music under this name; a second hold would send a second
    // pause event.
    if (!_musicPauseDic[MUSIC_PAUSE_CALLER_REWARDED_ADS])
        HoldMusic(LocationAttributes::PlaysMusic, true, MUSIC_PAUSE_CALLER_REWARDED_ADS);
    onRewardedAdWillShowEvent.Invoke();
}

void DravoEventSystem::OnRewardedAdDidClose() {
    Console::Log("DravoEventSystem::OnRewardedAdDidClose.");
    // Set before the music is released: PauseGameMusicEventNotification ignores a release while a
    // video is showing and not closed, and the game would stay silent.
    rwClosed = true;
    PauseGameMusicEventNotification(LocationAttributes::PlaysMusic, false,
                                    MUSIC_PAUSE_CALLER_REWARDED_ADS);
    SendRewardedResult();
}

void DravoEventSystem::OnRewardedAdShouldReward() {
    Console::Log("DravoEventSystem::OnRewardedAdShouldReward.");
    rwGotResult = rewardedResult = true;
    SendRewardedResult();
}

void DravoEventSystem::OnRewardedAdShouldNotReward() {
    Console::Log("DravoEventSystem::OnRewardedAdShouldNotReward.");
    rwGotResult = true;
    rewardedResult = false;
    SendRewardedResult();
}

// The close and the result may come in either order. Each handler calls this, the first finds one
// half missing and leaves, and the second sends the event.
void DravoEventSystem::SendRewardedResult() {
    const std::string name = "DravoEventSystem::OnRewardedAdDidCloseWithResult ";
    if (!rwClosed) return Console::Log(name + "did not get close yet.");
    if (!rwGotResult) return Console::Log(name + "did not get result yet.");
    Console::Log(name + "got result and close.");
    const bool isRewarded = rewardedResult;
    // Cleared before the event, so a listener may start the next video without having its flags
    // wiped afterwards.
    rwClosed = rwGotResult = rewardedResult = rwDidShow = false;
    // The next one may have been asked for meanwhile.
    if (!_musicPauseDic[MUSIC_PAUSE_CALLER_REWARDED_ADS]) _videoLeft = 0;
    // Asked beforehand, since a listener may take itself off while it is called.
    const bool isHeard = onRewardedAdDidClosedWithResultEvent.HasListeners();
    onRewardedAdDidClosedWithResultEvent.Invoke(isRewarded);
    if (isHeard) Console::Log(name + "sent onRewardedAdDidClosedWithResultEvent");
}

// Without a result it counts as not watched.
void DravoEventSystem::EndForgottenVideo() {
    WarnOfForgotten("a rewarded video");
    // One that has closed lets go of the music; who holds it since is the next one.
    if (!rwClosed || _musicPauseDic[MUSIC_PAUSE_CALLER_REWARDED_ADS]) OnRewardedAdDidClose();
    // If a result was already there, the close has sent the event and cleared rwClosed. Only a
    // video still without one is settled here, as not rewarded.
    if (rwClosed) OnRewardedAdShouldNotReward();
}

void DravoEventSystem::OnBannerFailed() {
    Console::Log("DravoEventSystem: Banners failed !!");
    onBannerFailedEvent.Invoke();
}

// ---- What the player's devices share, and what the player allows

void DravoEventSystem::OnCDPStoreChange(const std::string& text) {
    const auto json = ReadSdkObject(text);
    if (!json) return;
    // Without a listener nobody in the game will answer the change, so the store gets
    // INTERNAL_DRAVO at once. With listeners no reply is sent from here.
    if (!OnCDPStoreChangeEvent.HasListeners()) {
        const Ref<IDravoCrossDevicePersistency> store =
            DravoMgr::IsSupported() ? DravoMgr::Instance()->GetCrossDevicePersistency() : nullptr;
        if (store) store->OnStoreChangeResponse(CDPStoreChangeResponse::INTERNAL_DRAVO);
        return;
    }
    const auto reason = json->find("reason");
    // Only the number 1 means ACCOUNT_CHANGE; a reason that is missing, is a text or has another
    // value counts as SERVER_CHANGE.
    OnCDPStoreChangeEvent.Invoke(Split(TextIn(*json, "keysChanged")),
                                 reason != json->end() && *reason == 1 ? CDPReason::ACCOUNT_CHANGE
                                                                       : CDPReason::SERVER_CHANGE);
}

void DravoEventSystem::OnCDPUpdate(const std::string& text) {
    if (const auto json = ReadSdkObject(text))
        OnCDPUpdateEvent.Invoke(Split(TextIn(*json, "keysChanged")));
}

void DravoEventSystem::OnPermissionsRequestResult(const std::string& text) {
    Console::Log("DravoEventSystem::OnPermissionsRequestResult jsonMessage: " + text);
    const PermissionAnswers answers = PermissionAnswers::Parse(text);
    if (const auto wrapper = AndroidPermissionsWrapper::Instance())
        wrapper->PassOnRequestPermissionsResult(answers.permissions, answers.granted);
    OnRequestPermissionsResultEvent.Invoke(answers.permissions, answers.granted);
}

// ---- The application's life

void DravoEventSystem::OnResumeEvent(AppLifeCycleResumeState state) {
    Console::Log("DravoEventSystem: OnResumeEvent - " + EnumText(state));
    if (onResumeEvent.HasListeners()) StartRoutine(RaiseResume(state));
}

Routine DravoEventSystem::RaiseResume(AppLifeCycleResumeState state) {
    co_yield FrameEnd;
    onResumeEvent.Invoke(state);
}

void DravoEventSystem::OnPaused() {
    if (const auto lifeCycle = LifeCycle()) lifeCycle->OnPaused();
}

void DravoEventSystem::OnResumed() {
    const auto lifeCycle = LifeCycle();
    if (!lifeCycle) return;
    const AppLifeCycleResumeState state = lifeCycle->OnResume();
    Console::Log("dravoService resume with state:" + EnumText(state));
    if (state != AppLifeCycleResumeState::ALCRS_NONE) onResumeEvent.Invoke(state);
}

void DravoEventSystem::OnStart() {
    if (const auto lifeCycle = LifeCycle()) lifeCycle->OnStart();
}

void DravoEventSystem::OnStop() {
    if (const auto lifeCycle = LifeCycle()) lifeCycle->OnStop();
}

void DravoEventSystem::OnNativeAndroidStart() {
    Console::Log("NATIVE CALL OnNativeAndroidStart");
    OnStart();
}

void DravoEventSystem::OnNativeAndroidStop() {
    Console::Log("NATIVE CALL OnNativeAndroidStop");
    OnStop();
}

void DravoEventSystem::OnNativeAndroidResume() {
    Console::Log("NATIVE CALL OnNativeAndroidResume");
    OnResumed();
}

void DravoEventSystem::OnNativeAndroidDestroy() {
    Console::Log("NATIVE CALL OnNativeAndroidDestroy");
    // The base's version on purpose: the hub's own OnDestroy would empty _shows and _covers before
    // their ends could be announced below.
    DravoSingleton::OnDestroy();  // who hears of an end can't ask for the next show
    EndForgottenShows(_shows.TakeAll());
    // An infinite time makes each cover overdue, so all of them end in the usual way.
    EndForgottenCovers(std::numeric_limits<double>::infinity());
    if (_videoLeft > 0) EndForgottenVideo();
}

void DravoEventSystem::OnNativeAndroidBackPressed() {
    Console::Log("NATIVE CALL OnNativeAndroidBackPressed");
}

void DravoEventSystem::ApplicationDidEnterBackground() {
    Console::Log("NATIVE CALL applicationDidEnterBackground");
    OnPaused();
}

void DravoEventSystem::ApplicationDidBecomeActive() {
    Console::Log("NATIVE CALL applicationDidBecomeActive");
    OnResumed();
}

void DravoEventSystem::ApplicationWillResignActive() {
    Console::Log("NATIVE CALL applicationWillResignActive");
    if (const auto lifeCycle = LifeCycle()) lifeCycle->ApplicationWillResignActive();
}

void DravoEventSystem::DidFinishLaunchingWithOptions() {
    Console::Log("NATIVE CALL didFinishLaunchingWithOptions");
}

void DravoEventSystem::ApplicationWillEnterForeground() {
    Console::Log("NATIVE CALL applicationWillEnterForeground");
}

void DravoEventSystem::ApplicationDidFinishLaunching() {
    Console::Log("NATIVE CALL applicationDidFinishLaunching");
}

void DravoEventSystem::WillFinishLaunchingWithOptions() {
    Console::Log("NATIVE CALL willFinishLaunchingWithOptions");
}

// ---- Calls past the engine's messages

bool DravoEventSystem::HandleDirectly(const std::string& message, const std::string& value) {
    // These are left to the engine's messages; for them the answer is false, the same as for an
    // unknown name.
    constexpr std::string_view throughEngineOnly[] = {"OnDravoReady", "onPaused", "onResumed"};
    if (std::find(std::begin(throughEngineOnly), std::end(throughEngineOnly), message) !=
        std::end(throughEngineOnly))
        return false;
    // Offer compares its names with this message and runs the one that fits, so there is no second
    // table to keep in step.
    Operations operations(message, value);
    Offer(operations);
    return operations.WasFound();
}

void DravoEventSystem::SetonGetSceneName(std::function<std::string()> provider) {
    const std::lock_guard lock(TheSceneNameProvider().lock);
    TheSceneNameProvider().onGetSceneName = std::move(provider);
}

std::optional<std::string> DravoEventSystem::OnGetSceneName() {
    // Held while the provider runs, so that it can't be replaced in the middle of a call. The
    // provider itself must therefore not call SetonGetSceneName, as this mutex can't be locked
    // twice by one thread.
    const std::lock_guard lock(TheSceneNameProvider().lock);
    const auto& onGetSceneName = TheSceneNameProvider().onGetSceneName;
    const std::string name = onGetSceneName ? onGetSceneName() : std::string();
    // A name of "Map" becomes {"sceneName":"Map"}; an empty name or no provider gives no answer at
    // all.
    if (name.empty()) return std::nullopt;
    return SdkJson{{"sceneName", name}}.dump();
}

void DravoEventSystem::DravoEventCallbackFromNative(std::optional<std::string> message,
                                                    std::optional<std::string> param) {
    // The texts go along by value, because the work may run after this call has returned.
    MainThread::Do([message = std::move(message), value = param.value_or("")] {
        Console::Log(
            fmt::format("DravoEventCallbackFromNative:: {}, {}", message.value_or("none"), value));
        if (!message) return;
        const auto registered = _nativeEventsDict.find(*message);
        // Callbacks replace the hub's operation for this message. A list that has been emptied
        // again counts as none, and the message goes to the hub.
        if (registered != _nativeEventsDict.end() && !registered->second.empty()) {
            const auto callbacks = registered->second;  // they may take themselves off
            for (const auto& callback : callbacks)
                Guarded("calling back from the native side", [&] { callback(value); });
        } else if (const Ref<DravoEventSystem> hub = Instance()) {
            hub->GetObject().Call(*message, value);
        }
    });
}

std::optional<std::string> DravoEventSystem::DravoEventCallbackFromNativeWithReturn(
    const std::string& methodName, const std::string& message) {
    // The scene name is the one answer that is given, on the calling thread and without waiting
    // for the main one. Other messages are only handed over and return nothing.
    const bool isSceneName = methodName == "OnGetSceneName";
    MainThread::Do([=] {
        const Ref<DravoEventSystem> hub = Instance();
        const std::string name = "DravoEventCallbackFromNativeWithReturn:: " + methodName;
        Console::Log(fmt::format("{}, {}. Instance = {}", name, message, hub ? hub->Name() : ""));
        if (isSceneName || !hub) return;
        // The others answer nothing.
        Console::Log(name + (hub->HandleDirectly(methodName, message)
                                 ? " - return object is null or not string."
                                 : " - not found."));
    });
    return isSceneName ? OnGetSceneName() : std::nullopt;
}

void DravoEventSystem::RegisterNativeCallback(const std::string& message,
                                              const Handler<const std::string&>& callback) {
    auto& callbacks = _nativeEventsDict[message];
    // Registering the same callback twice keeps one entry, so it is called once and a single
    // removal is enough.
    if (std::find(callbacks.begin(), callbacks.end(), callback) == callbacks.end())
        callbacks.push_back(callback);
}

void DravoEventSystem::UnregisterNativeCallback(const std::string& message,
                                                const Handler<const std::string&>& callback) {
    std::erase(_nativeEventsDict[message], callback);
}

void DravoEventSystem::RegisterNativeCallbacksAfterDravoInitialization() {
    RegisterSendDirectMessageToEngineCallback();
    // With a callback registered, these run straight through HandleDirectly and not as an engine
    // message. The hub is looked up at each call, so the callback holds no hub that may be gone.
    for (const std::string message :
         {"applicationWillResignActive", "applicationDidEnterBackground", "OnRewardedAdWillShow"})
        RegisterNativeCallback(message, [message](const std::string& value) {
            if (const Ref<DravoEventSystem> hub = Instance()) hub->HandleDirectly(message, value);
        });
}

void DravoEventSystem::RegisterSendDirectMessageToEngineCallback() {
    const std::string name = "com.morvane.dravosdk.engine.EngineUtils";
    const JavaObject utilities = JavaObject::Class(name);
    if (!utilities) return Console::Error("Didn't find " + name + " class !!");
    Guarded("telling the publishing SDK the name of its hub",
            [&] { utilities.Call("registerListeningObject", NameOf<DravoEventSystem>()); });
}

}  // namespace game
