#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/object/World.h"
#include "engine/routine/FrameLoop.h"
#include "engine/routine/Routine.h"

using namespace engine;

namespace {
std::string told;
class Teller : public Component {
public:
    std::string word;
    void Describe(Fields& f) override {
        Component::Describe(f);
        f("word", word);
    }
    void OnCreate() override { told += "c" + word; }
    void OnEnable() override { told += "e" + word; }
    void OnFirstFrame() override { told += "s" + word; }
    void OnFrame() override { told += "f" + word; }
    void OnDisable() override { told += "d" + word; }
    void OnDestroy() override { told += "x" + word; }
    Routine Count() {
        for (int i = 0; i < 3; ++i) {
            told += std::to_string(i);
            co_yield NextFrame;
        }
        told += "!";
    }
};
}  // namespace

TEST(Smoke, Hooks) {
    Engine engine(EngineOptions{});
    SceneObject& a = SceneObject::Create("a");
    auto& t = a.AddComponent<Teller>();
    t.word = "A";
    t.StartRoutine(t.Count());
    FrameLoop::Step(0.1);
    FrameLoop::Step(0.1);
    FrameLoop::Step(0.1);
    SceneObject& b = World::Instantiate(a);
    Ref<SceneObject> rb = &b;
    b.Destroy();
    EXPECT_FALSE(rb);
    FrameLoop::Step(0.1);
    EXPECT_EQ(told, "ce0sAfA1fA2fA!cAeAfAdAxA");
}
