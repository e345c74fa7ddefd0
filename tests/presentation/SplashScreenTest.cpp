/*
 * Runs a splash screen beside a timed piece of queued work and checks which pictures appear, how
 * long it all lasts and that the end is told a single time. Each table row sets the component up
 * before ManualStart, steps frames until the end is told, then keeps stepping to catch a second
 * one.
 */
#include "presentation/scenes/SplashScreen.h"

#include "kernel/KernelFixture.h"

namespace game {
namespace {

Routine Work(double seconds) {
    co_yield Seconds(seconds);
}

class SplashScreenTest : public KernelTest {};

// The pictures go on for as long as the work does; the end is told once, whoever started it.
TEST_F(SplashScreenTest, PicturesAccompanyTheWork) {
    StartEngine();
    const auto picture = [] {
        return std::make_shared<Sprite>(std::make_shared<Texture>(16, 200));
    };
    const std::shared_ptr<Sprite> a = picture(), b = picture();
    const std::shared_ptr<Material> blend = std::make_shared<Material>(std::shared_ptr<Shader>());
    const struct {
        const char* what;
        std::vector<SplashScreen::SplashScreenSegment> segments;
        bool cyclic;
        std::shared_ptr<Material> effect;
        double work;
        const char* shown;
        double atLeast;
    } cases[] = {
        {"the last picture stays", {{a, 0.5f}, {b, 0.5f}}, false, nullptr, 1.6, "ab", 1.6},
        {"from the start again", {{a, 0.5f}, {b, 0.5f}}, true, nullptr, 1.2, "aba", 1.5},
        {"each takes the time of the effect", {{a, 0.1f}, {b, 0.1f}}, true, blend, 1.2, "ab", 2},
        {"no pictures", {}, false, nullptr, 0.5, "", 0.5},
    };
    // In the cyclic row without an effect, a lasts to 0.5, b to 1.0 and a again to 1.5. The work
    // ends at 1.2, but the picture already begun is finished, hence "aba" and 1.5. With the
    // effect, 0.1 gives way to 1, so two pictures take 2.
    for (const auto& [what, segments, cyclic, effect, work, expected, atLeast] : cases) {
        SCOPED_TRACE(what);
        SceneObject& object = SceneObject::Create("Splash");
        auto& renderer = object.AddComponent<SpriteRenderer>();
        auto& splash = object.AddComponent<SplashScreen>();
        splash.segments = segments;
        splash.cyclic = cyclic;
        splash.transition = {effect, 1};
        int ends = 0;
        splash.Done().Add([&] { ++ends; });
        splash.Queue().Enqueue(RoutineFactory([seconds = work] { return Work(seconds); }), "work");
        splash.ManualStart();

        std::string shown;
        double time = 0;
        for (; ends == 0 && time < 5; time += 1.0 / 30) {
            Step(1);
            const char now = renderer.GetSprite() == a ? 'a' : renderer.GetSprite() == b ? 'b' : 0;
            // Adds a letter when the picture changes, so one held over many frames counts once.
            if (now && (shown.empty() || shown.back() != now)) shown += now;
        }
        EXPECT_EQ(shown, expected);
        EXPECT_NEAR(time, atLeast, 0.3);
        Step(60);
        EXPECT_EQ(ends, 1);
        object.Destroy();
        Step(1);
    }
}

}  // namespace
}  // namespace game
