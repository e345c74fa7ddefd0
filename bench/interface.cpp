// What the interface costs a frame, without drawing: a screen of 300 pictures and 20 texts.
#include <benchmark/benchmark.h>

#include "engine/Engine.h"
#include "engine/device/Application.h"
#include "engine/input/Input.h"
#include "engine/object/World.h"
#include "engine/render/Camera.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

using namespace engine;

namespace {

// Twenty panels with fifteen pictures and one text each make the 300 pictures and 20 texts. The
// first batch is built here, so the benchmarks time only what comes after it.
struct Screen {
    Screen() {
        Application::SetScreen(1366, 768, 0);
        SceneObject& eye = SceneObject::Create("UI Camera");
        eye.AddComponent<Camera>().SetOrthographic(true);
        SceneObject& sheet = SceneObject::CreateRect("Canvas", &eye.GetTransform());
        canvas = &sheet.AddComponent<Canvas>();
        for (int i = 0; i < 20; ++i) {
            SceneObject& panel = Add("panel", sheet, i);
            for (int j = 0; j < 15; ++j) Add("picture", panel, j).AddComponent<Image>();
            Add("text", panel, 0).AddComponent<Text>().SetText("Choose a dress");
        }
        canvas->GetBatch();
    }
    // Each place lies 20 to the right and 10 above the one before: place 3 is at -140, -70.
    static SceneObject& Add(const char* name, SceneObject& parent, int place) {
        SceneObject& object = SceneObject::CreateRect(name, &parent.GetTransform());
        object.GetTransform().SetLocalPosition({place * 20 - 200, place * 10 - 100, 0});
        return object;
    }

    // Members are made before the constructor's body runs, so the engine is there when the body
    // creates objects.
    Engine engine{EngineOptions{}};
    Canvas* canvas;
};

void NothingChanges(benchmark::State& state) {
    Screen screen;
    for (auto _ : state) benchmark::DoNotOptimize(screen.canvas->GetBatch());
    state.SetLabel("at most 5 us");
}
BENCHMARK(NothingChanges)->Unit(benchmark::kMicrosecond);

// A button pulses, as there is always one.
void OnePictureMoves(benchmark::State& state) {
    Screen screen;
    // A panel's children 0 to 14 are its pictures and 15 is its text, so this is the sixth picture
    // of the eleventh panel.
    Transform& picture = screen.canvas->GetTransform().GetChild(10).GetChild(5);
    float size = 1;
    for (auto _ : state) {
        // The size creeps from 1 to just above 1.1 and jumps back, so it differs from the last one
        // in each pass.
        size = size > 1.1f ? 1 : size + 0.001f;
        picture.SetLocalScale(glm::vec3(size));
        benchmark::DoNotOptimize(screen.canvas->GetBatch());
    }
    state.SetLabel("at most 50 us");
}
BENCHMARK(OnePictureMoves)->Unit(benchmark::kMicrosecond);

// Objects come and go, such as stars that fly.
void AnObjectComesAndGoes(benchmark::State& state) {
    Screen screen;
    for (auto _ : state) {
        Transform& panel = screen.canvas->GetTransform().GetChild(3);
        // The star becomes the panel's last child, number 16 after fifteen pictures and a text,
        // which is how it is found again below. From the second pass on, a batch takes in both the
        // new star and the loss of the one before.
        Screen::Add("star", panel.GetObject(), 3).AddComponent<Image>();
        benchmark::DoNotOptimize(screen.canvas->GetBatch());
        panel.GetChild(panel.ChildCount() - 1).GetObject().DestroyNow();
        World::RunDestruction();
    }
    state.SetLabel("at most 150 us");
}
BENCHMARK(AnObjectComesAndGoes)->Unit(benchmark::kMicrosecond);

void AFingerMoves(benchmark::State& state) {
    Screen screen;
    // The finger goes down once and isn't lifted, so the passes move a finger that is pressed.
    Input::PutDown(0, {100, 100});
    float place = 0;
    for (auto _ : state) {
        // The finger goes right by 1 a pass and starts again at 0 after 1001, so it keeps moving
        // at the same height.
        place = place > 1000 ? 0 : place + 1;
        Input::Move(0, {place, 300});
        Input::BeginFrame();
        EventSystem::Run();
    }
    state.SetLabel("at most 20 us");
}
BENCHMARK(AFingerMoves)->Unit(benchmark::kMicrosecond);

}  // namespace

BENCHMARK_MAIN();
