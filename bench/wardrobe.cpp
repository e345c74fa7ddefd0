// How long a child waits for a new dress after a tap, with the model read from its file.
#include <benchmark/benchmark.h>

#include "app/App.h"
#include "characters/FNCharacterControl.h"
#include "engine/Engine.h"
#include "engine/device/Window.h"
#include "engine/object/Template.h"
#include "engine/object/World.h"
#include "engine/render/Camera.h"
#include "engine/resource/Resources.h"
#include "engine/routine/FrameLoop.h"

using namespace game;

// Of one category after the other, up to its last number.
static void ChangeItem(benchmark::State& state, DressCategory category, int count) {
    Window window({"Wardrobe", 1366, 768, true});
    EngineOptions options;
    options.contentFolders = {PROJECT_FOLDER "/content/*", PROJECT_FOLDER "/build/content"};
    Engine engine(options);
    App::EnterRooms();
    const auto bride = FNCharacterControl::CreateCharacter(GameCharacterID::Bridge, nullptr);
    if (!bride || !Resources::Load<Template>("Models/Character/bride_body"))
        return state.SkipWithError("build the content first");
    bride->Dress()->SetDress({});
    SceneObject& eye = SceneObject::Create("Eye");
    eye.AddComponent<Camera>();
    eye.GetTransform().SetPosition({0, 1, 3});
    eye.GetTransform().SetAngles({0, 180, 0});
    // Counts on over all iterations, and the item is its remainder plus 1: with a count of 4 the
    // bride gets 1, 2, 3, 4 and then 1 again.
    int number = 0;
    for (auto _ : state) {
        // The frame and the release between two changes stay out of the measured time, which
        // covers AddDress alone.
        state.PauseTiming();
        FrameLoop::Step(1.0 / 30);
        // Before each change, so that a model that is no longer worn doesn't stay in memory until
        // its number comes round again; then nothing would be read from its file.
        Resources::ReleaseUnused();
        state.ResumeTiming();
        bride->Dress()->AddDress({DressType::Bridge, category, number++ % count + 1, 1});
    }
    state.SetLabel("at most 10 ms");
}

// The last argument is the highest number of the category, here items 1 to 10.
BENCHMARK_CAPTURE(ChangeItem, Dress, DressCategory::Dress, 10)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(ChangeItem, Hair, DressCategory::Hair, 6)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(ChangeItem, Veil, DressCategory::Veil, 4)->Unit(benchmark::kMillisecond);

BENCHMARK_MAIN();
