/*
 * Checks that the game starts and that its content is complete, without playing it. One test
 * restarts the game to see a setting survive; the others go through all templates and sound names
 * that the resources and tables list, so new content is covered without a change here.
 */
#include <gtest/gtest.h>

#include "driver/Driver.h"
#include "engine/animation/AnimationClip.h"
#include "engine/audio/AudioClip.h"
#include "engine/object/Levels.h"
#include "engine/object/TreeBuilder.h"
#include "engine/resource/Preferences.h"
#include "engine/resource/Resources.h"
#include "game/audio/GameAudioData.h"

using namespace engine;
using namespace game;

TEST(Game, StartsAndRemembersItsPlayer) {
    Driver driver;
    EXPECT_TRUE(driver.Until([] { return !Levels::CurrentName().empty(); }));
    Preferences::SetInt("DriverTest", 5);
    driver.Step();
    // With a restart between writing and reading, the 5 has to come from what was stored.
    driver.Restart();
    EXPECT_EQ(Preferences::GetInt("DriverTest"), 5);
}

// Every level and template, with all its settings and everything that they name.
TEST(Game, HasNoBrokenFile) {
    Driver driver("Empty");
    driver.Step();
    SceneObject& shelf = SceneObject::Create("shelf");
    shelf.SetActive(false);  // so that nothing begins to live
    // Taken after the first frame and the shelf, so each further line comes from the templates.
    // Any kind of line fails the test, not just errors.
    const std::size_t before = driver.Console().lines.size();
    for (const std::string& path : Resources::List("", typeid(Template))) {
        const auto source = Resources::Load<Template>(path);
        ASSERT_TRUE(source) << path;
        for (SceneObject* object : TreeBuilder::Build(*source, &shelf.GetTransform()))
            object->Destroy();
        driver.Step();
    }
    EXPECT_EQ(driver.Console().lines.size(), before) << driver.Console().Text();
}

// What the tables of sounds and the clips name, also where no test plays it.
TEST(Game, HasEverySound) {
    Driver driver("Empty");
    std::vector<std::string> names;
    EachEnumValue<GameAudioType>([&](GameAudioType type, std::string_view) {
        names.push_back(GameAudioData::GetAudioName(type));
    });
    EachEnumValue<GameSceneID>([&](GameSceneID scene, std::string_view) {
        names.push_back(GameAudioData::GetBgName(scene));
    });
    // A clip names its sounds in its events: where the call is PlaySound, the value is the sound's
    // name.
    for (const auto& clip : Resources::LoadAll<AnimationClip>(""))
        for (const AnimationEvent& event : clip->GetEvents())
            if (event.call == "PlaySound") names.push_back(event.value);
    // An empty name stands for no sound and is allowed.
    for (const std::string& name : names)
        EXPECT_TRUE(name.empty() || Resources::Exists("Sounds/" + name, typeid(AudioClip))) << name;
}
