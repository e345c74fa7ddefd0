/*
 * Draws a half-transparent green button in place of the SDK's content and reports to the hub by
 * message. Show puts it up, hides the banners and sends OnShown. Draw then paints it until a press
 * leads to Close, which takes it down, brings the banners back and sends OnClosed. Drawing is
 * subscribed from OnEnable to OnDisable.
 */
#include "publishing/locations/DravoLocationDebugButtons.h"

#include <imgui.h>

#include "engine/device/Application.h"
#include "engine/render/Camera.h"
#include "engine/render/DeveloperWindows.h"
#include "publishing/locations/IDravoLocationManagerService.h"
#include "publishing/sdk/DravoEventSystem.h"
#include "publishing/sdk/DravoMgr.h"
#include "publishing/sdk/SdkJson.h"

namespace game {
namespace {

constexpr float Inset = 50;
const ImVec4 Green{0, 1, 0, 0.5f};

}  // namespace

void DravoLocationDebugButtons::OnEnable() {
    DeveloperWindows::Drawing().Add(this, &DravoLocationDebugButtons::Draw);
}

void DravoLocationDebugButtons::OnDisable() {
    DeveloperWindows::Drawing().Remove(this, &DravoLocationDebugButtons::Draw);
}

void DravoLocationDebugButtons::Show(const std::string& location) {
    if (const Ref<Camera> camera = Camera::Main())
        GetTransform().SetPosition(camera->GetTransform().GetPosition());
    _visible = true;
    _location = location;
    // A second show finds them hidden by the first.
    _bannersWereActive |= AskDravo(&DravoMgr::GetBannersService, false, [](IDravoBanners& banners) {
        const bool isActive = banners.IsActive();
        banners.Hide();
        return isActive;
    });
    Send("OnShown");
}

void DravoLocationDebugButtons::Hide() {
    _visible = false;
    // Clears the flag as it reads it, so a second Hide, or one without a Show, leaves the banners
    // alone.
    if (std::exchange(_bannersWereActive, false))
        AskDravo(&DravoMgr::GetBannersService, false,
                 [](IDravoBanners& banners) { return banners.Show(); });
}

void DravoLocationDebugButtons::Close() {
    // Comes before the message, so whoever hears of the end finds the button gone and can show the
    // next one without this call hiding it.
    Hide();
    Send("OnClosed");
}

void DravoLocationDebugButtons::Send(const std::string& message) const {
    // The attributes match what the editor's service returns from Show: 2, music but no assigned
    // source.
    const SdkJson json = {{"location", _location}, {"attributes", LocationAttributes::PlaysMusic}};
    if (const auto hub = DravoEventSystem::Instance()) hub->GetObject().Call(message, json.dump());
}

void DravoLocationDebugButtons::Draw() {
    if (!_visible) return;
    const ImVec2 size(static_cast<float>(Application::ScreenWidth()) - 2 * Inset,
                      static_cast<float>(Application::ScreenHeight()) - 2 * Inset);
    ImGui::SetNextWindowPos({Inset, Inset});
    ImGui::SetNextWindowSize(size);
    ImGui::PushStyleVar(ImGuiStyleVar_WindowPadding, {0, 0});
    for (const ImGuiCol part : {ImGuiCol_Button, ImGuiCol_ButtonHovered, ImGuiCol_ButtonActive})
        ImGui::PushStyleColor(part, Green);
    ImGui::Begin(
        "DravoLocationDebugButtons", nullptr,
        ImGuiWindowFlags_NoDecoration | ImGuiWindowFlags_NoMove | ImGuiWindowFlags_NoBackground);
    // ImGui doesn't draw the part from ## on. It keeps the button's ID from being empty when the
    // location has no name.
    const bool isPressed = ImGui::Button((_location + "##location").c_str(), size);
    ImGui::End();
    ImGui::PopStyleColor(3);
    ImGui::PopStyleVar();
    // Waits until ImGui's window and styles are closed, as Close sends a message to others.
    if (isPressed) Close();
}

}  // namespace game
