/*
 * Counts frames while a routine turns them, every frequency seconds, into a text and a colour,
 * which Draw puts into a small ImGui window. OnEnable hooks up the drawing and starts the routine;
 * OnDisable takes the drawing off again. The two sides meet in sFPS and color, so the window keeps
 * showing the last reading.
 */
#include "presentation/debug/HUDFPS.h"

#include <fmt/format.h>
#include <imgui.h>

#include <algorithm>
#include <cmath>

#include "engine/object/Fields.h"
#include "engine/render/DeveloperWindows.h"
#include "engine/routine/Routine.h"
#include "presentation/debug/DebugColors.h"

namespace game {

void HUDFPS::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("startRect", startRect);
    fields("updateColor", updateColor);
    fields("allowDrag", allowDrag);
    fields("frequency", frequency);
    fields("nbDecimal", nbDecimal);
}

void HUDFPS::OnEnable() {
    DeveloperWindows::Drawing().Add(this, &HUDFPS::Draw);
    StartRoutine(Read());
}

void HUDFPS::OnDisable() {
    DeveloperWindows::Drawing().Remove(this, &HUDFPS::Draw);
}

Routine HUDFPS::Read() {
    while (true) {
        co_yield Seconds(frequency);
        // Frame times are not exact.
        const double rate = std::round(m_rate.Take() * 100) / 100;
        // The rate has two decimals at most by now, so an nbDecimal above 2 only adds zeros.
        sFPS = fmt::format("{:.{}f}", rate, std::clamp(nbDecimal, 0, 10));
        // 30 itself is green, 29.99 yellow and 15 red already.
        color = rate >= 30  ? DebugColors::Green
                : rate > 15 ? DebugColors::Yellow
                            : DebugColors::Red;
    }
}

void HUDFPS::Draw() {
    // Only once, since setting it each frame would undo a drag.
    ImGui::SetNextWindowPos({startRect.x, startRect.y}, ImGuiCond_Once);
    ImGui::SetNextWindowSize({startRect.width, startRect.height});
    ImGui::Begin("HUDFPS", nullptr,
                 ImGuiWindowFlags_NoDecoration | (allowDrag ? 0 : ImGuiWindowFlags_NoMove));
    // Where it was dragged to.
    startRect.x = ImGui::GetWindowPos().x;
    startRect.y = ImGui::GetWindowPos().y;
    const std::string text = sFPS + " FPS";
    const ImVec2 size = ImGui::CalcTextSize(text.c_str());
    ImGui::SetCursorPos({(startRect.width - size.x) / 2, (startRect.height - size.y) / 2});
    const Color shown = updateColor ? color : Color::White;
    ImGui::TextColored({shown.r, shown.g, shown.b, 1}, "%s", text.c_str());
    ImGui::End();
}

}  // namespace game
