// What drawing costs.
#include <GLES3/gl3.h>
#include <benchmark/benchmark.h>
#include <dlfcn.h>
#include <unistd.h>

#include <optional>

#include "app/App.h"
#include "app/showroom/Showroom.h"
#include "engine/Engine.h"
#include "engine/device/Console.h"
#include "engine/device/Window.h"
#include "engine/object/Template.h"
#include "engine/object/World.h"
#include "engine/render/Mesh.h"
#include "engine/render/Painter.h"
#include "engine/render/Skinning.h"
#include "engine/resource/Resources.h"
#include "engine/routine/FrameLoop.h"
#include "game/utilities/FNLoad.h"

using namespace engine;

namespace {

constexpr std::size_t VertexCount = 5000, BoneCount = 50;

// Like a person: most vertices follow one or two bones, some three or four.
std::shared_ptr<Mesh> MakePerson() {
    auto mesh = std::make_shared<Mesh>();
    for (std::uint32_t i = 0; i < VertexCount; ++i) {
        const auto at = static_cast<float>(i) / VertexCount;
        mesh->positions.push_back(
            {std::sin(at * 600) * 0.2f, at * 1.7f, std::cos(at * 600) * 0.2f});
        mesh->normals.push_back({std::sin(at * 600), 0, std::cos(at * 600)});
        const auto bone = [&](std::uint32_t k) {
            return static_cast<std::uint16_t>((i / 100 + k) % BoneCount);
        };
        const BoneShares kinds[] = {
            {{bone(0)}, {1}},
            {{bone(0), bone(1)}, {0.7f, 0.3f}},
            {{bone(0), bone(1)}, {0.5f, 0.5f}},
            {{bone(0), bone(1), bone(2), bone(3)}, {0.4f, 0.3f, 0.2f, 0.1f}}};
        mesh->boneShares.push_back(kinds[i % 4]);
        if (i >= 2) mesh->corners.insert(mesh->corners.end(), {i - 2, i - 1, i});
    }
    mesh->submeshes = {{0, static_cast<std::uint32_t>(mesh->corners.size())}};
    mesh->bindPoses.assign(BoneCount, glm::mat4(1));
    mesh->Changed();
    return mesh;
}

// Ten people of 5,000 vertices.
void SkinTenPeople(benchmark::State& state) {
    const auto person = MakePerson();
    std::vector<MovingVertex> source(VertexCount), result(VertexCount);
    for (std::size_t i = 0; i < VertexCount; ++i)
        source[i] = {person->positions[i], person->normals[i]};
    const std::vector<glm::mat4> bones(BoneCount, glm::mat4(1.1f));
    for (auto _ : state) {
        for (int i = 0; i < 10; ++i) MoveByBones(source, person->boneShares, bones, result);
        benchmark::DoNotOptimize(result.data());
    }
    state.SetLabel("at most 1 ms");
}
BENCHMARK(SkinTenPeople)->Unit(benchmark::kMillisecond);

// Drawing commands end here while the driver's own work is left out.
bool isDriverDrawing = true;

// The game itself in its showroom: the bride breathes before a wall, with buttons beside her.
class ShowroomGame {
public:
    ShowroomGame() {
        setenv("SDL_AUDIODRIVER", "dummy", 1);
        setenv("XDG_DATA_HOME", m_files.c_str(), 1);
        setenv("XDG_CACHE_HOME", m_files.c_str(), 1);
        m_engine.emplace(game::App::Options(PROJECT_FOLDER));
        Console::Allow(LineKind::Log, false);
        game::App::Start("Showroom");
        for (int i = 0; i < 60; ++i) Step();
    }
    ~ShowroomGame() {
        m_engine.reset();
        std::filesystem::remove_all(m_files);
    }
    bool HasBride() const {
        const Ref<game::Showroom> room = World::FindComponent<game::Showroom>();
        return room && room->Doll() && Resources::Load<Template>("Models/Character/bride_body");
    }
    void Step() { FrameLoop::Step(1.0 / 30); }

private:
    const std::filesystem::path m_files =
        std::filesystem::temp_directory_path() / ("bench-render" + std::to_string(getpid()));
    Window m_window{{"bench", 1024, 768, true}};
    std::optional<Engine> m_engine;
};

// A whole frame on one core: game logic, animation, skinning, layout, culling, the list of what is
// drawn, and sending it to the driver, with all that this takes there. Only the triangles and
// pixels themselves are left out: a graphics chip draws them, or a driver that takes its place.
void ShowroomFrame(benchmark::State& state) {
    ShowroomGame game;
    if (!game.HasBride()) return state.SkipWithError("build the content first");
    isDriverDrawing = false;
    for (auto _ : state) game.Step();
    isDriverDrawing = true;
    state.counters["triangles"] = Painter::LastCounts().triangles;
    state.SetLabel("at most 2 ms");
}
BENCHMARK(ShowroomFrame)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime();

// The way from a tap to the photo's file, as in the cover shoot: the camera's picture is drawn,
// here by whatever driver there is, read back, packed and written.
void ScreenPictureToFile(benchmark::State& state) {
    ShowroomGame game;
    if (!game.HasBride()) return state.SkipWithError("build the content first");
    const auto take = [&] {
        const auto picture = game::FNLoad::GetScreenShotWithWidth(1024, nullptr, false);
        if (game::FNLoad::SaveTexture("shot.png", *picture).empty())
            state.SkipWithError("not written");
    };
    take();  // the driver gets ready for such pictures
    for (auto _ : state) take();
    state.SetLabel("at most 40 ms");
}
BENCHMARK(ScreenPictureToFile)->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace

// These stand before the driver's own.
void glDrawElements(GLenum mode, GLsizei count, GLenum type, const void* first) {
    static const auto draw =
        reinterpret_cast<decltype(&glDrawElements)>(dlsym(RTLD_NEXT, "glDrawElements"));
    if (isDriverDrawing) draw(mode, count, type, first);
}
void glClear(GLbitfield what) {
    static const auto clear = reinterpret_cast<decltype(&glClear)>(dlsym(RTLD_NEXT, "glClear"));
    if (isDriverDrawing) clear(what);
}

BENCHMARK_MAIN();
