/*
 * Draws a small ImGui window that plays the part of a rewarded video. Show opens it and blocks
 * touches, and its buttons send the hub's object the messages of a video by method name. The
 * window doesn't close itself on a click: Close runs when the hub raises its closed event, hides
 * the window and unblocks touches. Draw is called only while the component is enabled.
 */
#include "publishing/ads/DravoRewardedAdsButtons.h"

#include <imgui.h>

#include "core/utilities/TextOf.h"
#include "engine/render/DeveloperWindows.h"
#include "publishing/sdk/DravoEventSystem.h"

namespace game {

void DravoRewardedAdsButtons::OnEnable() {
    DeveloperWindows::Drawing().Add(this, &DravoRewardedAdsButtons::Draw);
}

void DravoRewardedAdsButtons::OnDisable() {
    DeveloperWindows::Drawing().Remove(this, &DravoRewardedAdsButtons::Draw);
}

void DravoRewardedAdsButtons::Send(const char* message) {
    if (const auto hub = DravoEventSystem::Instance()) hub->GetObject().Call(message);
}

void DravoRewardedAdsButtons::Show() {
    const auto hub = DravoEventSystem::Instance();
    // While the window is open a second Show must do nothing, or it would add the listener and
    // block touches again.
    if (_visible || !hub) return;
    _visible = _adIsPlaying = true;
    hub->onRewardedAdDidClosedWithResultEvent.Add(this, &DravoRewardedAdsButtons::Close);
    Send("BlockTouches");
}

void DravoRewardedAdsButtons::Close(bool rewarded) {
    Console::Log("Rewarded:" + TextOf(rewarded));
    if (const auto hub = DravoEventSystem::Instance())
        hub->onRewardedAdDidClosedWithResultEvent.Remove(this, &DravoRewardedAdsButtons::Close);
    _adIsPlaying = _visible = false;
    Send("UnblockTouches");
}

void DravoRewardedAdsButtons::Draw() {
    if (!_visible) return;
    ImGui::SetNextWindowPos({0, 0});
    ImGui::SetNextWindowSize({470, 160});
    ImGui::Begin("DravoRewardedAdsButtons", nullptr,
                 ImGuiWindowFlags_NoDecoration | ImGuiWindowFlags_NoMove);
    const auto button = [](const char* text, float x, float y, float width, float height) {
        ImGui::SetCursorPos({x, y});
        return ImGui::Button(text, {width, height});
    };
    ImGui::SetCursorPos({5, 10});
    // Wrapped at 345, so that the text ends before the checkbox, which starts at 350.
    ImGui::PushTextWrapPos(345);
    ImGui::TextUnformatted("Should Show -> Should Reward / Should Not Reward -> Close");
    ImGui::PopTextWrapPos();
    ImGui::SetCursorPos({350, 10});
    ImGui::Checkbox("AdIsReady", &_adIsReady);
    const bool isLeft = button("X", 440, 10, 20, 20);
    if (button("Will Show", 5, 60, 100, 40)) Send("OnRewardedAdWillShow");
    if (button("Should Reward", 110, 60, 100, 40)) Send("OnRewardedAdShouldReward");
    if (button("Should Not Reward", 5, 110, 130, 40)) Send("OnRewardedAdShouldNotReward");
    const bool isClosed = button("Close", 140, 110, 70, 40);
    ImGui::End();
    // Left only after End, since ImGui needs one for each Begin.
    if (!isClosed && !isLeft) return;
    // Cleared before the messages go out, so whoever asks AdIsPlaying while handling them hears
    // false. _visible stays set until Close.
    _adIsPlaying = false;
    // Everybody must hear of the end, or the game would wait for it.
    if (isLeft) Send("OnRewardedAdShouldNotReward");
    Send("OnRewardedAdDidClose");
}

}  // namespace game
