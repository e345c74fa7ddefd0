/*
 * Runs one Dear ImGui frame while anything listens to Drawing: it passes on screen size, time and
 * pointer, lets the listeners make their windows between NewFrame and Render, and gives the
 * triangles to Overlay. ImGui counts heights from the upper edge and the engine from the lower
 * one, so they are turned over on the way in and out. The context and the letters' texture are
 * made once, at first need.
 */
#include "engine/render/DeveloperWindows.h"

#include <imgui.h>

#include <algorithm>
#include <memory>

#include "engine/device/Application.h"
#include "engine/input/Input.h"
#include "engine/render/Overlay.h"
#include "engine/render/OverlayBatch.h"
#include "engine/render/Texture.h"
#include "engine/routine/Clock.h"

namespace engine {
namespace {

std::shared_ptr<Texture> letters;

void Start() {
    ImGui::CreateContext();
    ImGuiIO& io = ImGui::GetIO();
    // Without a file name ImGui doesn't write the windows' places to disk.
    io.IniFilename = nullptr;
    unsigned char* pixels = nullptr;
    int width = 0, height = 0;
    io.Fonts->GetTexDataAsRGBA32(&pixels, &width, &height);
    letters = std::make_shared<Texture>(width, height);
    // Both sides hold four bytes for a pixel, red first, so the pixels can be read as they are.
    const auto* colors = reinterpret_cast<const Color32*>(pixels);
    letters->SetPixels({colors, colors + static_cast<std::ptrdiff_t>(width) * height});
}

// The library counts lines from the upper edge.
void Draw(const ImDrawData& data, float height) {
    std::vector<BatchVertex> vertices;
    for (int i = 0; i < data.CmdListsCount; ++i) {
        const ImDrawList& list = *data.CmdLists[i];
        vertices.clear();
        for (const ImDrawVert& vertex : list.VtxBuffer) {
            const ImU32 color = vertex.col;
            const auto part = [color](int shift) {
                return static_cast<std::uint8_t>(color >> shift & 0xFF);
            };
            vertices.push_back({{vertex.pos.x, height - vertex.pos.y, 0},
                                {vertex.uv.x, vertex.uv.y},
                                {part(IM_COL32_R_SHIFT), part(IM_COL32_G_SHIFT),
                                 part(IM_COL32_B_SHIFT), part(IM_COL32_A_SHIFT)}});
        }
        for (const ImDrawCmd& command : list.CmdBuffer) {
            const ImDrawIdx* first = list.IdxBuffer.Data + command.IdxOffset;
            // ImGui uses a vertex offset only when a backend flag allows it, and none is set here;
            // so corners count from the list's first vertex, and each command passes all of the
            // list's vertices.
            const std::vector<std::uint32_t> corners(first, first + command.ElemCount);
            const ImVec4& clip = command.ClipRect;
            // ImGui gives two opposite corners, Rect takes the lower left one and a size: at
            // height 600, (10, 20, 110, 70) becomes x 10, y 530, width 100, height 50.
            Overlay::DrawTriangles(letters,
                                   Rect{clip.x, height - clip.w, clip.z - clip.x, clip.w - clip.y},
                                   vertices, corners);
        }
    }
}

}  // namespace

Event<>& DeveloperWindows::Drawing() {
    static Event<> drawing;
    return drawing;
}

void MakeDeveloperWindows() {
    if (!DeveloperWindows::Drawing().HasListeners()) return;
    if (!letters) Start();
    ImGuiIO& io = ImGui::GetIO();
    const auto height = static_cast<float>(Application::ScreenHeight());
    io.DisplaySize = {static_cast<float>(Application::ScreenWidth()), height};
    // ImGui demands a time above 0 between frames.
    io.DeltaTime = std::max(Clock::RealFrameTime(), 0.001f);
    const glm::vec2 pointer = Input::PointerPosition();
    io.MousePos = {pointer.x, height - pointer.y};
    io.MouseDown[0] = Input::IsHeld();
    ImGui::NewFrame();
    DeveloperWindows::Drawing().Invoke();
    ImGui::Render();
    // The draw data belongs to ImGui and holds only until the next NewFrame, so it is used up at
    // once.
    Draw(*ImGui::GetDrawData(), height);
}

}  // namespace engine
