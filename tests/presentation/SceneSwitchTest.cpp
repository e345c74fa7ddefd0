/*
 * Switches between small levels written for the purpose and checks what remains when a switch
 * succeeds, fails, runs out of time or is disturbed. The fixture writes the levels, effects and
 * loading scenes, and notes the manager's events in one string, so a test can compare their order
 * with a single text. The main test runs a table of disturbances with three effects and follows
 * each with an ordinary switch, which would show anything left behind. Further tests look at the
 * pixels during an effect, at loading scenes, preloaded resources and the back key. Time passes
 * only through Step, at 30 frames a second.
 */
#include <stdexcept>

#include "core/logging/EngineLoggerProvider.h"
#include "core/tasks/EnumerableAction.h"
#include "engine/device/Window.h"
#include "engine/object/Template.h"
#include "engine/render/Camera.h"
#include "engine/render/Painter.h"
#include "presentation/ModalFixture.h"
#include "presentation/scenes/SceneController.h"
#include "presentation/scenes/SceneLoader.h"
#include "presentation/scenes/SceneLoaderTask.h"
#include "presentation/scenes/SceneManager.h"
#include "presentation/scenes/TransitionKinds.h"

namespace game {
namespace {

// Adds nothing that would set done, so the manager has to give up waiting for it.
class EndlessExit : public SceneExit {};

// Has its work to do at each start, also when an earlier switch came to nothing.
class Farewell : public SceneExit {
    void OnActivate() override {
        // A switch that failed must have put done back to false. If it stayed true, the next
        // switch would not wait for this exit.
        EXPECT_FALSE(done);
        done = true;
    }
};

// Never finishes by itself, so a load with this action ends only by its time limit.
Routine Endless() {
    while (true) co_yield NextFrame;
}

// Takes 15 frames, long enough for other requests to arrive during the load.
Routine Slow() {
    co_yield Seconds(0.5f);
}

Routine Broken() {
    // Waits for a frame first, so that the exception comes out of a load that is under way and not
    // out of its start.
    co_yield NextFrame;
    throw std::runtime_error("a broken preload action");
}

class SceneSwitchTest : public ModalFixture {
protected:
    SceneSwitchTest() {
        Types::Add<EndlessExit>();
        Types::Add<Farewell>();
        // The second text is put right behind the first component in the list, so it has to begin
        // with a comma or be empty.
        WriteLevel("Home", R"(, {"type": "Farewell"})");
        WriteLevel("Stuck", R"(, {"type": "EndlessExit"})");
        WriteLevel("Shop", "");
        WriteLevel("Garden", "");
        WriteFile("Levels/Bare.level.json", R"({"objects": [{"name": "Bare"}]})");
        // Breaks off in the middle of the JSON: the level can be found but not read, unlike
        // "Nowhere", which has no file at all.
        WriteFile("Levels/Torn.level.json", R"({"objects": [)");
        WriteFile("Blend.material.json", R"({"shader": "Effects/Fade"})");
        // The name is both the file of the template and the type of its component. Only the shader
        // effect needs a material.
        const std::pair<std::string, std::string> effects[] = {
            {"SceneCrossfade", ""},
            {"SceneFadeOutIn", ""},
            {"ShaderSceneTransition", R"("material": "Blend", )"}};
        // Fading out takes at least 0.2 seconds, 6 frames, and fading in 0.3 seconds, 9 frames.
        // The tables below rely on this: two frames after a request the old scene is still fading
        // out.
        for (const auto& [effect, more] : effects)
            WriteFile(effect + ".template.json", R"({"components": [{"type": ")" + effect + "\", " +
                                                     more +
                                                     R"("transitionOutMinimalDuration": 0.2,
                                                        "transitionInMinimalDuration": 0.3}]})");
        for (const std::string scene : {"Shop", "Nowhere"})
            WriteFile("Levels/Before" + scene + ".level.json",
                      R"({"objects": [{"name": "Hero"}, {"name": "Loader",
                          "components": [{"type": "SceneLoader", "deactivateByName": ["Hero"],
                                          "minimumTime": 0.2, "realScene": ")" +
                          scene +
                          R"("}, {"type": "ResourcesLoader"}, {"type": "ResourcesLoader"}]}]})");
        WriteLevel("Stocked",
                   R"(, {"type": "AssetPreloader", "resourceNames": ["Blend", "None"]})");
        Start();
        kernel->SetBackButtonService(back);
        scenes = kernel->SceneManager().As<SceneManager>();
        // Limits the wait for an exit that never ends, so that the switch away from "Stuck" fits
        // into the 90 frames that a case gets.
        scenes->sceneUnloadTimeout = 1;
        // Makes a listener that adds its word, the scene and a space. A plain switch from Home to
        // Shop gives "out:Home loaded:Shop in:Shop ", with the space at the end.
        const auto note = [this](const char* what) {
            return [this, what](const std::string& scene) { events += what + scene + " "; };
        };
        scenes->TransitionOutEnded().Add(note("out:"));
        scenes->TransitionInEnded().Add(note("in:"));
        scenes->SceneLoaded().Add(note("loaded:"));
    }

    void WriteLevel(const std::string& name, const std::string& more) {
        WriteFile("Levels/" + name + ".level.json",
                  R"({"objects": [{"name": "Scene", "components": [{"type": "SceneController"})" +
                      more + R"(]},
                      {"name": "Eye", "tag": "MainCamera", "components": [{"type": "Camera"}]}]})");
    }
    // Loads the level directly, without the manager and its effects, and gives it five frames to
    // start.
    void Open(const std::string& level) {
        Levels::Load(level);
        Step(5);
    }
    // Loads with a time limit, as a loading scene does.
    void LoadWithin(float seconds, const std::string& scene, RoutineFactory action) {
        scenes->GetLoader(scene, nullptr, {EnumerableAction::Create(std::move(action))})
            ->Start(seconds);
    }

    Ref<SceneManager> scenes;
    std::string events;
};

// However a switch ends, there is a scene that can be seen, no effect stays on the screen, and the
// next switch takes place with everything that belongs to it.
TEST_F(SceneSwitchTest, TheGameGoesOnAfterEveryKindOfLoad) {
    const struct {
        const char* what;
        const char* from;
        std::function<void()> load;
        // The level that has to be there at the end: the old one if the new one could not come.
        const char* to;
        // The same text is expected with all three effects.
        const char* events;
    } cases[] = {
        {"all is well", "Home", [&] { scenes->SwitchScene("Shop"); }, "Shop",
         "out:Home loaded:Shop in:Shop "},
        {"missing level", "Home", [&] { scenes->SwitchScene("Nowhere"); }, "Home", ""},
        {"unreadable level", "Home", [&] { scenes->SwitchScene("Torn"); }, "Home",
         "out:Home in:Home "},
        {"an exit that never ends", "Stuck", [&] { scenes->SwitchScene("Shop"); }, "Shop",
         "out:Stuck loaded:Shop in:Shop "},
        {"a preload action that throws", "Home",
         [&] { scenes->SwitchScene("Shop", {EnumerableAction::Create(RoutineFactory(Broken))}); },
         "Home", "out:Home in:Home "},
        {"a time-out", "Home", [&] { LoadWithin(1, "Shop", Endless); }, "Home",
         "out:Home in:Home "},
        {"a time-out while the old scene still fades", "Home",
         [&] { LoadWithin(0.1f, "Shop", Endless); }, "Home", "in:Home "},
        {"the same scene again", "Home",
         [&] {
             scenes->SwitchScene("Shop");
             Step(2);
             // Asks for the scene that is already on its way. The load is reported twice, but the
             // player sees one fading out and one fading in.
             scenes->SwitchScene("Shop");
         },
         "Shop", "loaded:Shop out:Home loaded:Shop in:Shop "},
        {"a loader that is started again", "Home",
         [&] {
             const auto loader = scenes->GetLoader("Shop", nullptr, {});
             // At the second start Shop is already there. The effect plays again, but no further
             // load is reported.
             for (int loads = 0; loads < 2; ++loads) {
                 loader->Start(-1);
                 Step(45);
             }
         },
         "Shop", "out:Home loaded:Shop in:Shop out:Shop in:Shop "},
        {"another scene in the middle", "Home",
         [&] {
             scenes->SwitchScene("Shop");
             Step(2);
             // The second request waits in line until Shop has taken over, then gets a complete
             // switch of its own; PendingLoad names it meanwhile.
             scenes->SwitchScene("Garden");
             EXPECT_EQ(scenes->PendingLoad(), "Garden");
         },
         "Garden", "out:Home loaded:Shop out:Shop in:Shop loaded:Garden in:Garden "},
        {"a missing scene in the middle", "Home",
         [&] {
             scenes->SwitchScene("Shop");
             Step(2);
             // A request for a missing level is dropped at once and leaves the running switch
             // alone, so the events are those of a single switch to Shop.
             scenes->SwitchScene("Nowhere");
         },
         "Shop", "out:Home loaded:Shop in:Shop "},
        {"one in line gives up, and the next one comes", "Home",
         [&] {
             LoadWithin(-1, "Shop", Slow);
             Step(2);
             // Waits behind Shop, whose action takes 15 frames, but has only 0.1 seconds, 3
             // frames. It gives up in line during the six frames that follow, so Stuck does not
             // appear in the events, and the place is free for Garden.
             LoadWithin(0.1f, "Stuck", Slow);
             Step(6);
             scenes->SwitchScene("Garden");
         },
         "Garden", "out:Home loaded:Shop out:Shop in:Shop loaded:Garden in:Garden "},
        {"the effect goes in the middle", "Home",
         [&] {
             scenes->SwitchScene("Shop");
             Step(2);
             // With the effect gone nobody reports the end of a fade, so only the load is noted.
             // The switch must not wait for those reports.
             World::FindComponent<SceneTransition>()->GetObject().Destroy();
         },
         "Shop", "loaded:Shop "},
        {"the camera goes in the middle", "Home",
         [&] {
             scenes->SwitchScene("Shop");
             Step(2);
             World::Find("Eye")->Destroy();
         },
         "Shop", "out:Home loaded:Shop in:Shop "},
        {"the level is replaced in the middle", "Home",
         [&] {
             scenes->SwitchScene("Shop");
             Step(2);
             // Goes past the manager, so Home disappears before its fade has ended and "out:" is
             // never reported. The running switch still brings Shop.
             Levels::Load("Garden");
         },
         "Shop", "loaded:Shop in:Shop "},
    };
    for (const char* effect : {"SceneCrossfade", "SceneFadeOutIn", "ShaderSceneTransition"}) {
        scenes->defaultSceneTransition = Resources::Load<Template>(effect);
        for (const auto& [what, from, load, to, expected] : cases) {
            SCOPED_TRACE(std::string(what) + ", " + effect);
            Open(from);
            // Drops what the ordinary switch at the end of the round before has noted.
            events.clear();
            load();
            Step(90);
            EXPECT_EQ(Levels::CurrentName(), to);
            EXPECT_EQ(events, expected);
            EXPECT_EQ(scenes->PendingLoad(), "");
            EXPECT_FALSE(World::FindComponent<SceneTransition>(true));
            EXPECT_FALSE(World::Find("Eye_clone"));
            ASSERT_TRUE(Camera::Main());
            // A main camera that still had a target would not draw to the screen.
            EXPECT_FALSE(Camera::Main()->GetTarget());

            events.clear();
            // After a failed switch this starts Farewell a second time, which checks that it was
            // reset. Where Garden is already the current scene it is loaded anew and reported,
            // unlike with the loader that is started again.
            scenes->SwitchScene("Garden");
            Step(45);
            EXPECT_EQ(events, "out:" + std::string(to) + " loaded:Garden in:Garden ");
        }
    }
}

// Then there is nothing to play; later ones leave the player in the scene before.
TEST_F(SceneSwitchTest, OnlyAFirstSceneThatIsMissingIsCritical) {
    // The count belongs to the whole program, so only the difference matters: the first "Nowhere"
    // adds one, and neither Shop nor the second "Nowhere" adds another.
    const int before = EngineLoggerProvider::CriticalCount();
    for (const char* scene : {"Nowhere", "Shop", "Nowhere"}) {
        scenes->SwitchScene(scene);
        Step(60);
        EXPECT_EQ(EngineLoggerProvider::CriticalCount(), before + 1) << scene;
    }
}

// The old scene, red, goes over into the new one, blue, without a jump and without a gap; only the
// fade is dark in between.
TEST_F(SceneSwitchTest, EffectsLeadFromOnePictureToTheNext) {
    const Window window({"Effects", 64, 48, true});
    const struct {
        const char* effect;
        bool isDarkBetween;
    } cases[] = {
        {"SceneCrossfade", false}, {"ShaderSceneTransition", false}, {"SceneFadeOutIn", true}};
    for (const auto& [effect, isDarkBetween] : cases) {
        SCOPED_TRACE(effect);
        Open("Home");
        Camera::Main()->SetBackground(Color(1, 0, 0));
        scenes->defaultSceneTransition = Resources::Load<Template>(effect);
        scenes->SwitchScene("Shop");
        int red = 255, blue = 0, darkest = 255, longestStep = 0;
        for (int i = 0; i < 30; ++i) {
            Step(1);
            // The new scene brings its own camera, which has to turn blue before the picture is
            // taken, in the same frame in which the scene becomes the current one.
            if (Levels::CurrentName() == "Shop") Camera::Main()->SetBackground(Color(0, 0, 1));
            const auto picture = Painter::TakeScreenPicture();
            ASSERT_TRUE(picture);
            // In a picture of 64 by 48 this is pixel 1536, the first one of row 24.
            const Color32 pixel = picture->GetPixels()[picture->GetPixels().size() / 2];
            // Red may only fall and blue only rise; the 1 allows for rounding.
            EXPECT_LE(pixel.r, red + 1);
            EXPECT_GE(pixel.b, blue - 1);
            longestStep = std::max({longestStep, red - pixel.r, pixel.b - blue});
            red = pixel.r;
            blue = pixel.b;
            // In a crossfade the two add up to about 255 all the time, as in 128 + 127. When the
            // screen goes dark in between, both are low at once and the sum drops.
            darkest = std::min(darkest, red + blue);
        }
        EXPECT_EQ(red, 0);
        EXPECT_EQ(blue, 255);
        // An even fade over 6 frames changes by about 43 a frame, while a hard cut would change by
        // 255 in one.
        EXPECT_LT(longestStep, 70);
        EXPECT_EQ(darkest < 70, isDarkBetween);
        // The fade has no lower limit, which -1 expresses, as the sum can't be below 0.
        EXPECT_GT(darkest, isDarkBetween ? -1 : 250);
    }
}

// A level without a controller has nobody to play the effect.
TEST_F(SceneSwitchTest, AnEffectThatNobodyPlaysGoes) {
    scenes->defaultSceneTransition = Resources::Load<Template>("SceneFadeOutIn");
    Open("Bare");
    scenes->SwitchScene("Shop");
    Step(10);
    EXPECT_EQ(events, "loaded:Shop ");
    EXPECT_FALSE(World::FindComponent<SceneTransition>(true));
}

// A loading scene prepares the real one; when that can't come, it shows again what it has hidden.
TEST_F(SceneSwitchTest, ALoadingSceneLeadsToTheRealOne) {
    Open("BeforeNowhere");
    const auto loader = World::FindComponent<SceneLoader>();
    EXPECT_FALSE(World::Find("Hero"));
    // Two of three parts are done. Open has used 5 frames, and the minimum time of 0.2 seconds
    // needs 6, so the loading scene is still waiting.
    EXPECT_NEAR(loader->Progress(), 2 / 3.0, 0.01);
    Step(10);
    EXPECT_TRUE(World::Find("Hero"));
    EXPECT_EQ(loader->Progress(), 1);
    EXPECT_TRUE(Saw("failed to load scene Nowhere!"));

    Open("BeforeShop");
    EXPECT_EQ(Levels::CurrentName(), "BeforeShop");
    Step(10);
    EXPECT_EQ(Levels::CurrentName(), "Shop");
}

TEST_F(SceneSwitchTest, ASceneServesWhatItHasPreloaded) {
    Open("Stocked");
    const auto scene = World::FindComponent<SceneController>();
    EXPECT_TRUE(scene->ReadyToRun());
    EXPECT_TRUE(scene->GetResource<Material>("Blend"));
    // The type is part of the question: a material is not handed out as a template. "None" has no
    // file, and yet the scene got ready to run.
    EXPECT_FALSE(scene->GetResource<Template>("Blend"));
    EXPECT_FALSE(scene->GetResource<Material>("None"));
}

// A press of the back key leaves the game, unless the scene is on its way out.
TEST_F(SceneSwitchTest, ASceneThatStaysListensToTheBackKey) {
    Open("Home");
    LoadWithin(0.5f, "Shop", Endless);
    // Five of the 15 frames that the limit allows have passed, so the scene is still leaving and
    // the key does nothing. After 30 more the load has failed, the scene stays, and the key counts
    // again.
    Step(5);
    PressBack();
    EXPECT_FALSE(Application::IsQuitting());
    Step(30);
    PressBack();
    EXPECT_TRUE(Application::IsQuitting());
}

}  // namespace
}  // namespace game
