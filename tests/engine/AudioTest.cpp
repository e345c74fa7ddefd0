/*
 * Moves the engine's clock by hand and checks where a sound stands after each move, so nothing
 * depends on real time or on a sound card. The fixture writes two silent waves, a broken file and
 * a mixer into a content folder, starts an engine on that folder and adds one source. Tests load
 * by path without extension, then alternate calls on the source with FrameLoop::Step, which takes
 * seconds.
 */
#include <gtest/gtest.h>

#include <cstdlib>
#include <filesystem>

#include "engine/Engine.h"
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioSource.h"
#include "engine/device/Console.h"
#include "engine/object/World.h"
#include "engine/resource/Files.h"
#include "engine/resource/Resources.h"
#include "engine/routine/Clock.h"
#include "engine/routine/FrameLoop.h"
#include "support/ContentFolder.h"
#include "support/SilentWave.h"

using namespace engine;

namespace {

class Audio : public testing::Test {
protected:
    Audio() {
        // Must be set before the engine is made, because SDL reads the variable when its audio
        // starts.
        setenv("SDL_AUDIODRIVER", "dummy", 1);
        Files::Write(m_folder / "Sounds/bell.wav", SilentWave(1));
        Files::Write(m_folder / "Sounds/long.wav", SilentWave(8));
        Files::Write(m_folder / "Sounds/broken.ogg", "OggS and nothing more");
        Files::Write(m_folder / "Mixer.mixer.json", R"({"groups": {"Music": 0.5}})");
        m_engine = std::make_unique<Engine>(EngineOptions{{}, {m_folder}});
        m_source = &SceneObject::Create("source").AddComponent<AudioSource>();
        FrameLoop::Step(0);  // from here on the clocks go by hand
    }

    // Order matters: m_folder refers into m_files, and as members die in reverse, the engine goes
    // before the folder it reads from.
    const ContentFolder m_files;
    const std::filesystem::path& m_folder = m_files.path;
    std::unique_ptr<Engine> m_engine;
    Ref<AudioSource> m_source;
};

TEST_F(Audio, FollowsTheClock) {
    m_source->SetClip(Resources::Load<AudioClip>("Sounds/bell"));
    ASSERT_TRUE(m_source->GetClip());
    EXPECT_FLOAT_EQ(m_source->GetClip()->GetLength(), 1);
    EXPECT_FALSE(m_source->IsPlaying());

    m_source->Play();
    Clock::SetTimeScale(0);  // the game's clock stands, sounds run on
    FrameLoop::Step(0.25);
    m_source->SetMuted(true);
    FrameLoop::Step(0.25);
    m_source->SetMuted(false);
    EXPECT_TRUE(m_source->IsPlaying());
    // Both steps count, the muted one too: 0.25 + 0.25 = 0.5. Muting silences a source but doesn't
    // hold its time.
    EXPECT_FLOAT_EQ(m_source->GetTime(), 0.5f);

    m_source->Pause();
    FrameLoop::Step(3);
    EXPECT_FALSE(m_source->IsPlaying());
    EXPECT_FLOAT_EQ(m_source->GetTime(), 0.5f);
    m_source->Play();
    EXPECT_TRUE(m_source->IsPlaying());
    // While the application is paused the step of 3 seconds adds nothing, so the next one leads
    // from 0.5 to 0.75.
    Application::ReportPause(true);
    FrameLoop::Step(3);
    Application::ReportPause(false);
    FrameLoop::Step(0.25);
    EXPECT_FLOAT_EQ(m_source->GetTime(), 0.75f);
    // After Pause, Play went on from 0.5; on a source that is already playing it starts over.
    m_source->Play();  // from the beginning
    EXPECT_FLOAT_EQ(m_source->GetTime(), 0);
    FrameLoop::Step(1);
    EXPECT_FALSE(m_source->IsPlaying());

    m_source->SetLoop(true);
    m_source->Play();
    // 2.5 seconds over a clip of one second are two whole rounds and 0.5 of the third.
    FrameLoop::Step(2.5);
    EXPECT_TRUE(m_source->IsPlaying());
    EXPECT_FLOAT_EQ(m_source->GetTime(), 0.5f);
    m_source->GetObject().SetActive(false);
    EXPECT_FALSE(m_source->IsPlaying());
    m_source->Play();
    EXPECT_FALSE(m_source->IsPlaying());
}

// A long sound is unpacked in the background; its time runs from the start all the same.
TEST_F(Audio, PlaysLongSoundsAtOnce) {
    m_source->SetClip(Resources::Load<AudioClip>("Sounds/long"));
    m_source->Play();
    FrameLoop::Step(7.5);
    EXPECT_TRUE(m_source->IsPlaying());
    FrameLoop::Step(0.5);
    EXPECT_FALSE(m_source->IsPlaying());
}

TEST_F(Audio, GoesOnWithoutWhatIsBrokenOrMissing) {
    std::string errors;
    // With an owner, so that it goes with the test.
    Console::Written().Add(m_source.Get(),
                           [&](LineKind, const std::string& line) { errors += line; });
    EXPECT_FALSE(Resources::Load<AudioClip>("Sounds/broken"));
    EXPECT_NE(errors.find("Sounds/broken.ogg"), std::string::npos);
    EXPECT_FALSE(Resources::Load<AudioClip>("Sounds/missing"));
    // The source never got a clip, so Play has nothing to start and must do so without an error.
    m_source->Play();
    EXPECT_FALSE(m_source->IsPlaying());

    const auto mixer = Resources::Load<AudioMixer>("Mixer");
    ASSERT_TRUE(mixer);
    EXPECT_FLOAT_EQ(mixer->FindGroup("Music")->volume, 0.5f);
    EXPECT_FALSE(mixer->FindGroup("Speech"));
}

}  // namespace
