/*
 * Measures two costs of the engine's objects: a frame with ten thousand of them, few of which have
 * anything to do, and the making of a hundred from a template. Both use the same two small
 * components, whose Describe methods hand their fields to the engine by the names that the
 * template's text uses. Each benchmark makes its own engine before it touches objects, and the
 * second adds the component types before it parses the template that names them.
 */
#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include "engine/Engine.h"
#include "engine/object/Template.h"
#include "engine/object/World.h"
#include "engine/routine/FrameLoop.h"
#include "engine/routine/Routine.h"

using namespace engine;

namespace {

enum class Mood { Calm, Merry, Tired };

class Still : public Component {
public:
    void Describe(Fields& fields) override {
        Component::Describe(fields);
        fields("speed", m_speed);
        fields("count", m_count);
        fields("mood", m_mood);
        fields("target", m_target);
    }
    // A billion seconds are about 31 years, so at 0.01 seconds a frame the routine is still
    // waiting whenever it is looked at.
    Routine WaitLong() { co_yield Seconds(1e9); }

private:
    float m_speed = 0;
    int m_count = 0;
    Mood m_mood = Mood::Calm;
    // The template gives this as text too, "Item 5", the name of one of the copied objects.
    Ref<Still> m_target;
};

class Moving : public Component {
public:
    void Describe(Fields& fields) override {
        Component::Describe(fields);
        fields("title", m_title);
        fields("color", m_color);
        fields("size", m_size);
    }
    void OnFrame() override { ++m_frames; }

private:
    std::string m_title;
    Color m_color;
    glm::vec3 m_size{1};
    int m_frames = 0;
};

}  // namespace

// One object in ten has a per-frame hook, and as many routines wait for seconds that aren't over.
static void FrameOf10000Objects(benchmark::State& state) {
    const Engine engine(EngineOptions{});
    for (int i = 0; i < 10000; ++i) {
        SceneObject& object = SceneObject::Create("object");
        auto& still = object.AddComponent<Still>();
        // Objects 0, 10, 20 and so on up to 9990 go on from here, a thousand in all.
        if (i % 10 != 0) continue;
        object.AddComponent<Moving>();
        still.StartRoutine(still.WaitLong());
    }
    // The first frame after the objects are made is left out of the timing.
    FrameLoop::Step(0.01);
    for (auto _ : state) FrameLoop::Step(0.01);
    state.SetLabel("at most 0.03 ms");
}
BENCHMARK(FrameOf10000Objects)->Unit(benchmark::kMillisecond);

static void TemplateOf100Objects(benchmark::State& state) {
    const Engine engine(EngineOptions{});
    Types::Add<Still>();
    Types::Add<Moving>();
    std::string children;
    // Counting from 1 to 99 gives 99 children, and the root makes the hundredth object. The first
    // child has no comma before it.
    for (int i = 1; i < 100; ++i)
        children += fmt::format(
            R"({}{{"name": "Item {}", "position": [{}, 1.5, 0], "components": [
                {{"type": "Still", "speed": 2.5, "count": {}, "mood": "Merry", "target": "Item 5"}},
                {{"type": "Moving", "title": "Cake", "color": "#FF8FB8", "size": [1, 2, 1]}}]}})",
            i == 1 ? "" : ",", i, i, i);
    const auto source = Template::Parse(fmt::format(R"({{"children": [{}]}})", children), "tray");
    for (auto _ : state) {
        SceneObject& copy = World::Instantiate(*source);
        // The copy is removed and a frame run with the clock stopped, so only Instantiate is timed
        // and the copies don't pile up.
        state.PauseTiming();
        copy.Destroy();
        FrameLoop::Step(0.01);
        state.ResumeTiming();
    }
    state.SetLabel("at most 0.1 ms");
}
BENCHMARK(TemplateOf100Objects)->Unit(benchmark::kMillisecond);

BENCHMARK_MAIN();
