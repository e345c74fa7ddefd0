/*
 * Shows SDK content at named locations in two ways: the SDK draws it through ShowLocation, or a
 * video player of the scene plays it through Show. Players are entered in a map under their
 * location; Show and Hide look them up there, start or stop them, and report the film's id to the
 * platform variant. The Android variant passes its requests to a Java object and answers with
 * empty values while there is none.
 */
#include "publishing/ads/DravoNativeCampaign.h"

#include "engine/device/Application.h"
#include "engine/device/Console.h"
#include "engine/render/Camera.h"
#include "engine/ui/Canvas.h"
#include "publishing/ads/DravoNativeCampaignVideoPlayer.h"

namespace game {

// ---- Android

template <class R, class... A>
R AndroidDravoNativeCampaign::AskFor(const char* who, const std::string& method, A&&... arguments) {
    // Without the Java object the answer is R(): false for bool, an empty optional for the video's
    // properties, nothing for void. To callers that looks like a refusal, so they need no check of
    // their own.
    if (GetEngineJavaObject()) return Ask<R>(method, std::forward<A>(arguments)...);
    Console::Error(
        fmt::format("AndroidDravoNativeCampaign::{} _nativeCampaignObject is null", who));
    return R();
}

bool AndroidDravoNativeCampaign::ShowLocation(const std::string& location,
                                              const Ref<RectTransform>& rectTransform,
                                              const Ref<Camera>& camera) {
    if (!rectTransform || !camera) {
        Console::Error(
            "DravoNativeCampaign::ShowLocation: rectTransform/camera is null. Will not display "
            "location - " +
            location);
        return false;
    }
    // In percent of the screen, counted from its upper left corner.
    const glm::vec2 percent =
        100.0f / glm::vec2(Application::ScreenWidth(), Application::ScreenHeight());
    const glm::vec2 place =
        glm::vec2(camera->WorldToScreen(rectTransform->GetPosition())) * percent;
    const auto canvas = rectTransform->GetComponentInParent<Canvas>();
    // The canvas' scale factor turns the rectangle's size into pixels first: 200 by 100 at a
    // factor of 2 is 400 by 200 pixels, or 40 by 10 percent of a screen of 1000 by 2000. Without a
    // canvas the factor is 1.
    const glm::vec2 size =
        rectTransform->GetSize() * (canvas ? canvas->GetScaleFactor() : 1) * percent;
    // The vertical place is turned over, as the camera's counts from the bottom: a point 500
    // pixels up a screen of 2000 is at 25 percent and goes out as 75. The angle changes its sign,
    // so 30 degrees goes out as -30.
    return ShowLocation(location, place.x, 100 - place.y, size.x, size.y,
                        0 - rectTransform->GetAngles().z);
}

bool AndroidDravoNativeCampaign::ShowLocation(const std::string& location, float xPosition,
                                              float yPosition, float width, float height,
                                              float angle) {
    return AskFor<bool>("", "showLocation", location, xPosition, yPosition, width, height, angle);
}

bool AndroidDravoNativeCampaign::HideLocation(const std::string& location) {
    return AskFor<bool>("", "hideLocation", location);
}

bool AndroidDravoNativeCampaign::IsReady(const std::string& location) {
    return AskFor<bool>("IsReady:", "isReady", location);
}

std::optional<std::string> AndroidDravoNativeCampaign::GetVideoProperties(
    const std::string& location) {
    return AskFor<std::optional<std::string>>("GetVideoProperties:", "getProperties", location);
}

void AndroidDravoNativeCampaign::OnShown(const std::string& videoId, const std::string& location) {
    AskFor("OnShown:", "onShown", videoId, location);
}

void AndroidDravoNativeCampaign::OnHide(const std::string& videoId) {
    AskFor("OnHide:", "onHidden", videoId);
}

void AndroidDravoNativeCampaign::OnClick(const std::string& videoId) {
    AskFor("OnClick:", "onClicked", videoId);
}

// ---- The service

DravoNativeCampaign::DravoNativeCampaign(const Ref<IDravoServiceManager>& manager)
    : m_variant(MakeVariant<AndroidDravoNativeCampaign, IPhoneDravoNativeCampaign,
                            EngineDravoNativeCampaign>(manager, "DravoNativeCampaign")),
      _impl(dynamic_cast<IDravoNativeCampaignInternal*>(m_variant.get())) {}

// What isn't a JSON object becomes Null, so callers have one case to test. A missing text is
// parsed as "null", which isn't an Object, and an array such as [1] is dropped for the same
// reason.
DataElement DravoNativeCampaign::GetVideoProperties(const std::string& location) {
    const std::optional<std::string> text = _impl->GetVideoProperties(location);
    Console::Log(
        fmt::format("DravoNativeCampaign::GetVideoProperties: location - {} properties - {}",
                    location, text.value_or("")));
    try {
        DataElement properties = DataElement::Parse(text.value_or("null"));
        if (properties.GetDataType() == DataType::Object) return properties;
    } catch (const DataError&) {  // counts as none
    }
    return DataElement::Null();
}

void DravoNativeCampaign::OnShown(const std::string& videoId, const std::string& location) {
    Console::Log("DravoNativeCampaign::OnShown: " + videoId);
    _impl->OnShown(videoId, location);
}

void DravoNativeCampaign::OnHide(const std::string& videoId) {
    Console::Log("DravoNativeCampaign::OnHide: " + videoId);
    _impl->OnHide(videoId);
}

void DravoNativeCampaign::OnClick(const std::string& videoId) {
    Console::Log("DravoNativeCampaign::OnClick: " + videoId);
    _impl->OnClick(videoId);
}

// ---- Films

bool DravoNativeCampaign::AddVideoPlayer(const std::string& location,
                                         Ref<DravoNativeCampaignVideoPlayer> player) {
    // operator[] makes an empty entry for a new location, which the player then fills. Adding the
    // same player again succeeds, while another one is refused as long as the first is entered.
    Ref<DravoNativeCampaignVideoPlayer>& present = _engineVideoPlayers[location];
    if (present && present != player) return false;
    present = std::move(player);
    return true;
}

void DravoNativeCampaign::RemoveVideoPlayer(const std::string& location) {
    _engineVideoPlayers.erase(location);
}

Ref<DravoNativeCampaignVideoPlayer> DravoNativeCampaign::FindPlayer(const char* who,
                                                                    const std::string& location) {
    const auto found = _engineVideoPlayers.find(location);
    if (found != _engineVideoPlayers.end() && found->second) return found->second;
    Console::Warning(
        fmt::format("DravoNativeCampaign::{}: {} there is no video player for this location in the "
                    "scene.",
                    who, location));
    return nullptr;
}

bool DravoNativeCampaign::Show(const std::string& location) {
    const auto player = FindPlayer("Show", location);
    if (!player) return false;
    Console::Log("DravoNativeCampaign::Show: " + location +
                 " will be played with the Engine video player since it was implemented.");
    // Test mode goes with EngineDravoNativeCampaign. Play then skips Configure, which would ask
    // that variant for properties it doesn't have.
    const bool isTest = !!_impl.As<EngineDravoNativeCampaign>();
    if (!player->Play(isTest)) {
        Console::Warning("DravoNativeCampaign::Show:videoPlayer " + player->GetName() +
                         " returned false, so returning false.");
        return false;
    }
    // Read after Play, as Configure sets VideoId there. True means that loading has begun; the
    // first picture comes later, and a failure until then goes to the player's OnError.
    if (!player->VideoId.empty()) OnShown(player->VideoId, location);
    return true;
}

bool DravoNativeCampaign::Hide(const std::string& location) {
    const auto player = FindPlayer("Hide", location);
    if (!player) return false;
    Console::Log("DravoNativeCampaign::Hide: " + location +
                 " Engine video player will stop playing since it was implemented.");
    player->Stop();
    if (!player->VideoId.empty()) OnHide(player->VideoId);
    return true;
}

}  // namespace game
