/*
 * Steps an Animation of three clips through time and checks which clip is current after each call
 * to the control. Every clip lasts 0.5 seconds, so the time between two checks decides whether a
 * clip should still be running or has given way to the next one.
 */
#include <gtest/gtest.h>

#include "beauty/hairsalon/HairMoveAnimationControl.h"
#include "engine/Engine.h"
#include "engine/routine/FrameLoop.h"
#include "game/utilities/FNLoad.h"
#include "support/ContentFolder.h"

using namespace game;

TEST(HairMove, BlowsUntilTheDryerEnds) {
    ContentFolder content;
    for (const char* clip : {"hair_start", "hair_loop", "hair_end"})
        content.Add(std::string(clip) + ".clip.json", R"({"length": 0.5, "tracks": []})");
    content.Add("Hair.template.json", R"({"components": [
        {"type": "Animation", "clips": ["hair_start", "hair_loop", "hair_end"],
         "playAutomatically": false},
        {"type": "HairMoveAnimationControl", "base_str": "hair"}]})");
    EngineOptions options;
    options.contentFolders = {content.path};
    Engine engine(options);
    Types::Add<HairMoveAnimationControl>();
    const auto hair = FNLoad::Load<HairMoveAnimationControl>("Hair", nullptr);
    const auto player = hair->GetComponent<Animation>();
    const auto plays = [&](double seconds) {
        for (; seconds > 0; seconds -= 0.1) FrameLoop::Step(0.1, false);
        return player->GetCurrentClip() ? player->GetCurrentClip()->GetName() : "";
    };

    EXPECT_EQ(plays(0.2), "");
    hair->beginStart();
    EXPECT_EQ(plays(0.3), "hair_start");
    hair->beginStart();  // goes on
    // The 0.3 seconds before the second beginStart and the 0.4 after it are more than the 0.5 of
    // hair_start, so that call hasn't set the clip back to its beginning.
    EXPECT_EQ(plays(0.4), "hair_loop");
    EXPECT_EQ(plays(2), "hair_loop");
    hair->beginStart();
    EXPECT_EQ(plays(0.2), "hair_start");
    hair->beginEnd();
    EXPECT_EQ(plays(0.2), "hair_end");
    EXPECT_EQ(plays(2), "hair_end") << "It rests at the end of this clip.";
    EXPECT_FALSE(player->IsPlaying());
}
