/*
 * Plays the film of one location of the native campaign. On enable the player registers with the
 * service, or waits for the SDK's ready event if there is no service yet; the service's Show then
 * calls Play. Play reads the film's id and path, and a routine prepares the VideoPlayer, gives its
 * texture to the RawImage and starts it. They share m_isPlaying: Stop and OnError clear it, which
 * ends a waiting routine.
 */
#include "publishing/ads/DravoNativeCampaignVideoPlayer.h"

#include "engine/device/Application.h"
#include "engine/device/Console.h"
#include "engine/routine/Routine.h"
#include "engine/ui/Button.h"
#include "publishing/sdk/DravoEventSystem.h"
#include "publishing/sdk/DravoMgr.h"
#include "publishing/sdk/DravoUtils.h"

namespace game {
namespace {

namespace fs = std::filesystem;

constexpr const char* Loading = "LoadAndPlay";

void Log(const std::string& text) {
    Console::Log("DravoNativeCampaignVideoPlayer::" + text);
}

void LogError(const std::string& text) {
    Console::Error("DravoNativeCampaignVideoPlayer::" + text);
}

// The SDK names files below a folder of the game; anything else isn't opened.
bool IsBelow(const fs::path& path) {
    // The check works on the path's text: "films/../a.mp4" becomes "a.mp4" and passes,
    // "films/../../a.mp4" becomes "../a.mp4" and doesn't. An absolute path has to be refused,
    // since joining it with / would drop the folder in front.
    const fs::path plain = path.lexically_normal();
    return !plain.empty() && plain.is_relative() && *plain.begin() != "..";
}

}  // namespace

void DravoNativeCampaignVideoPlayer::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("location", location);
    fields("editorTestModeOnlyVideo", editorTestModeOnlyVideo);
}

// ---- The service

Ref<DravoNativeCampaign> DravoNativeCampaignVideoPlayer::Service() {
    // AddVideoPlayer and the reports belong to DravoNativeCampaign and not to the interface, hence
    // the cast; another implementation counts as no service.
    return AskDravo(&DravoMgr::GetNativeCampaign, Ref<DravoNativeCampaign>(),
                    [](IDravoNativeCampaign& it) {
                        return Ref<DravoNativeCampaign>(dynamic_cast<DravoNativeCampaign*>(&it));
                    });
}

void DravoNativeCampaignVideoPlayer::OnEnable() {
    if (Register()) return;
    Log("OnEnable: native campaign video player is implemnted, but service is not initiated. Will "
        "try again when dravo is initiated");
    if (const auto hub = DravoEventSystem::Instance())
        hub->onDravoReady.Add(this, &DravoNativeCampaignVideoPlayer::OnDravoReady);
}

void DravoNativeCampaignVideoPlayer::OnDravoReady() {
    if (const auto hub = DravoEventSystem::Instance())
        hub->onDravoReady.Remove(this, &DravoNativeCampaignVideoPlayer::OnDravoReady);
    if (IsActive() && !Register())
        LogError(
            "OnEnable: native campaign video player is implemnted, but service is not initiated.");
}

// False while there is no service.
bool DravoNativeCampaignVideoPlayer::Register() {
    // True says that a service exists, not that this player was accepted: a second one for the
    // same location also gets true, but its _registered stays false and its button isn't hooked
    // up. The early return below keeps a repeated call from adding the click handler twice.
    const auto service = Service();
    if (!service) return false;
    if (_registered) return true;
    _registered = service->AddVideoPlayer(location, this);
    const auto button = GetComponent<Button>();
    if (_registered && button)
        button->Clicked().Add(this, &DravoNativeCampaignVideoPlayer::OnButtonClick);
    return true;
}

void DravoNativeCampaignVideoPlayer::OnDisable() {
    if (const auto hub = DravoEventSystem::Instance())
        hub->onDravoReady.Remove(this, &DravoNativeCampaignVideoPlayer::OnDravoReady);
    // A player that was refused ends here, as RemoveVideoPlayer erases by location and would take
    // out the other player's entry.
    if (!std::exchange(_registered, false)) return;
    if (const auto button = GetComponent<Button>()) button->Clicked().Clear();
    const auto service = Service();
    if (service) service->RemoveVideoPlayer(location);
    if (!m_isPlaying) return;
    Stop();
    // Not by way of the service's Hide, which finds no player that is being destroyed. Last, as the
    // SDK's errors mustn't keep the rest from ending.
    if (service && !VideoId.empty()) service->OnHide(VideoId);
}

void DravoNativeCampaignVideoPlayer::OnButtonClick() {
    if (const auto service = Service()) service->OnClick(VideoId);
}

// ---- The film

VideoPlayer& DravoNativeCampaignVideoPlayer::Player() {
    if (!_videoPlayer) {
        _videoPlayer = &GetObject().AddComponent<VideoPlayer>();
        _videoPlayer->SetPlayOnStart(false);
        _videoPlayer->SetLooping(true);
    }
    return *_videoPlayer;
}

bool DravoNativeCampaignVideoPlayer::Play(bool testMode) {
    // Configure comes before Stop, so a film already running goes on when the new properties are
    // unusable.
    if (!testMode && !Configure()) return false;
    Stop();
    // Set after Stop, which clears it, and before the routine, whose waiting loop ends when it is
    // false.
    m_isPlaying = true;
    StartRoutine(LoadAndPlay(testMode), Loading);
    return true;
}

void DravoNativeCampaignVideoPlayer::Stop() {
    // VideoId is kept, so that the service's Hide and OnDisable can still report it.
    m_isPlaying = false;
    StopRoutine(Loading);
    StopListening();
    if (_videoPlayer) _videoPlayer->Stop();
}

void DravoNativeCampaignVideoPlayer::StopListening() {
    if (!_videoPlayer) return;
    _videoPlayer->PrepareCompleted().RemoveAllOf(this);
    _videoPlayer->ErrorReceived().RemoveAllOf(this);
}

bool DravoNativeCampaignVideoPlayer::Configure() {
    Log("Load location - " + location);
    const auto service = Service();
    const DataElement properties =
        service ? service->GetVideoProperties(location) : DataElement::Null();
    if (properties.IsNull()) {
        LogError("Load got null properties");
        return false;
    }
    const DataElement id = properties["videoId"], path = properties["path"];
    if (id.GetDataType() != DataType::String || path.GetDataType() != DataType::String ||
        !IsBelow(path.ToString())) {
        LogError("Load could not parse properties");
        return false;
    }
    const DataElement isShipped = properties["localFile"];
    // The members are written after the checks, so a refused answer leaves the former film's id
    // and path in place.
    VideoId = id.ToString();
    // The shipped folder is used when localFile is the Boolean true; with anything else, even the
    // text "true", the path is taken below the cache folder.
    _cachePath = (isShipped.GetDataType() == DataType::Boolean && isShipped.ToBool()
                      ? Application::Facts().shippedFolder
                      : DravoUtils::temporaryCachePath()) /
                 path.ToString();
    Log(fmt::format("Load loading videoId = {} videoPath = {} cachePath = {}", VideoId,
                    path.ToString(), _cachePath.string()));
    return true;
}

// Ends with the film's first picture, with an error, or when it is stopped.
Routine DravoNativeCampaignVideoPlayer::LoadAndPlay(bool testMode) {
    VideoPlayer& player = Player();
    if (testMode && editorTestModeOnlyVideo)
        player.SetClip(editorTestModeOnlyVideo);
    else
        player.SetFile(testMode ? Application::Facts().shippedFolder / "Default.mp4" : _cachePath);
    // Listening starts before Prepare, so a report made within that call isn't missed.
    player.PrepareCompleted().Add(this, &DravoNativeCampaignVideoPlayer::OnComplete);
    player.ErrorReceived().Add(this, &DravoNativeCampaignVideoPlayer::OnError);
    player.Prepare();
    while (m_isPlaying && !player.IsPrepared()) co_yield NextFrame;
    // OnError clears the flag too, so a film that failed to load isn't started.
    if (!m_isPlaying) co_return;
    Log("LoadAndPlay video is perpared and called to play");
    if (!_videoRawImage) _videoRawImage = GetComponent<RawImage>();
    if (_videoRawImage) _videoRawImage->SetTexture(player.GetTexture());
    player.Play();
}

void DravoNativeCampaignVideoPlayer::OnComplete() {
    // The routine sees by IsPrepared() that it can go on, so nothing is started here. Errors after
    // this point no longer reach OnError.
    StopListening();
    Log("OnComplete");
}

void DravoNativeCampaignVideoPlayer::OnError(const std::string& message) {
    m_isPlaying = false;
    StopListening();
    LogError("OnError: " + message);
}

}  // namespace game
