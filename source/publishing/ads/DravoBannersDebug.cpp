/*
 * Draws a mock banner with ImGui while it is active, and reports its showing and hiding by calling
 * methods of the event hub's object by name. Drawing is hooked up from OnEnable to OnDisable.
 */
#include "publishing/ads/DravoBannersDebug.h"

#include <imgui.h>

#include "engine/device/Application.h"
#include "engine/render/DeveloperWindows.h"
#include "publishing/sdk/DravoEventSystem.h"

namespace game {

void DravoBannersDebug::OnEnable() {
    DeveloperWindows::Drawing().Add(this, &DravoBannersDebug::Draw);
}

void DravoBannersDebug::OnDisable() {
    DeveloperWindows::Drawing().Remove(this, &DravoBannersDebug::Draw);
}

bool DravoBannersDebug::Show() {
    // Set before the call, so that whoever hears of the banner within it already finds IsActive()
    // true.
    _active = true;
    if (const auto hub = DravoEventSystem::Instance()) hub->GetObject().Call("onBannerShown");
    return true;
}

void DravoBannersDebug::Hide() {
    _active = false;
    if (const auto hub = DravoEventSystem::Instance()) hub->GetObject().Call("onBannerHidden");
}

void DravoBannersDebug::Draw() {
    if (!_active) return;
    const auto width = static_cast<float>(Application::ScreenWidth());
    // The window's top is the screen's height less 60, for example 1860 on a screen of 1920, so it
    // lies along the lower edge.
    ImGui::SetNextWindowPos({0, static_cast<float>(Application::ScreenHeight()) - _AdHeight});
    ImGui::SetNextWindowSize({width, _AdHeight});
    ImGui::PushStyleColor(ImGuiCol_WindowBg, ImVec4{0, 1, 0, 0.5f});
    ImGui::Begin("DravoBannersDebug", nullptr,
                 ImGuiWindowFlags_NoDecoration | ImGuiWindowFlags_NoMove);
    ImGui::TextUnformatted(" Banner !");
    ImGui::End();
    ImGui::PopStyleColor();
}

}  // namespace game
