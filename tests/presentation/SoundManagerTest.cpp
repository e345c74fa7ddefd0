/*
 * Plays short test sounds through the sound manager and checks which sources exist, what they play
 * and what can be heard. The fixture writes the sounds and a mixer, starts the engine and builds a
 * manager in a context of its own; a second manager made the same way stands for the next start of
 * the game. Both work on the same player object and the same stored preferences, which is how the
 * tests see what is remembered. Timing is checked by letting single frames pass. The last tests
 * cover the switches of the settings screen and the table of stock sounds.
 */
#include "presentation/sound/SoundManager.h"

#include "data/models/SettingsStateModel.h"
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioSource.h"
#include "engine/ioc/Context.h"
#include "engine/object/Template.h"
#include "engine/resource/Preferences.h"
#include "engine/resource/Resources.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "kernel/KernelFixture.h"
#include "kernel/signals/FrameworkSignals.h"
#include "presentation/PresentationTypes.h"
#include "presentation/sound/PauseGameMusicCommand.h"
#include "presentation/sound/SoundMapping.h"
#include "support/RecordedSound.h"
#include "support/SilentWave.h"

namespace game {
namespace {

using enum SoundLayer;

class SoundManagerTest : public KernelTest {
protected:
    SoundManagerTest() {
        for (const char* name : {"bell", "pop", "tap", "general_button"})
            WriteFile(std::string("Sounds/") + name + ".wav", SilentWave(2));
        // Filled with a value other than silence, so that the recording can tell whether anything
        // is heard.
        WriteFile("Sounds/hum.wav", SilentWave(2, '\x90'));
        WriteFile("MVMasterMixer.mixer.json", R"({"groups": {"Main": 1, "Music": 0.5}})");
        StartEngine();
        AddPresentationTypes();
        Step(0);
        sounds = NewManager();
    }

    static Ref<SoundManager> NewManager() {
        Component& owner = SceneObject::Create("context").GetTransform();
        InjectionBinder& binder = Context::Create<Context>(owner).Injections();
        binder.Bind<SoundManagerReadySignal>().ToSingleton();
        // The listener has to be in place before the manager is created below, or the signal that
        // it sends on getting ready would be missed. As a singleton, the signal is the same object
        // for both.
        binder.GetInstance<SoundManagerReadySignal>()->AddListener([] { ++readyCount; });
        binder.Bind<SoundManager>().ToSingleton();
        binder.Bind<SettingsStateModel>().ToSingleton();
        return binder.GetInstance<SoundManager>();
    }
    // Every source there is, playing or not.
    static std::vector<Ref<AudioSource>> Sources() {
        return World::Find("SoundManagerPlayer")->GetComponents<AudioSource>();
    }
    bool Plays(const std::string& name, SoundLayer layer = Main) const {
        return sounds->IsClipPlaying("Sounds/" + name, layer);
    }
    void Wait(double seconds) {
        // Goes frame by frame, so that time limits are checked as in a running game. A broken
        // number of frames is rounded up.
        for (int i = 0; i < 30 * seconds; ++i) Step(1);
    }

    // Shared by all tests of the class and never reset, so a test can only ask for at least one.
    static inline int readyCount = 0;
    // Being a member, it exists before the body of the constructor starts the engine.
    const RecordedSound recorded;
    Ref<SoundManager> sounds;
};

TEST_F(SoundManagerTest, SharesFewSourcesAmongManySounds) {
    EXPECT_GE(readyCount, 1);
    sounds->PlaySound({"bell"}, Main, false);
    Wait(0.5);
    sounds->PlaySound({"pop"}, Main, false);
    sounds->PlaySound({"bell"}, Music, true);
    // One source for each sound that plays at the same time: the bell and the pop in Main, and the
    // bell once more in Music.
    EXPECT_EQ(Sources().size(), 3u);
    EXPECT_TRUE(Plays("bell") && Plays("pop") && Plays("bell", Music));
    EXPECT_FALSE(sounds->IsClipPlaying("bell", Main));  // not without its folder

    // With no source free it starts over, instead of sounding twice.
    sounds->PlaySound({"bell"}, Main, false);
    EXPECT_EQ(Sources().size(), 3u);
    EXPECT_FLOAT_EQ(Sources()[0]->GetTime(), 0);
    // Frees the source of the pop. The next bell takes it instead of starting the first one over,
    // so there are still three. The unknown name does no harm.
    sounds->StopSound({"pop", "unknown"}, Main);
    sounds->PlaySound({"bell"}, Main, false);
    EXPECT_EQ(Sources().size(), 3u);
    sounds->StopSound({"bell", "pop"}, Main);
    EXPECT_FALSE(Plays("bell"));
    EXPECT_TRUE(Plays("bell", Music));

    sounds->PlaySound({}, Main, false);
    lines.clear();
    for (int i = 0; i < 2; ++i) sounds->PlaySound({"no such sound"}, Main, false);
    EXPECT_FALSE(Sources()[0]->IsPlaying());
    // Played twice but reported once, so a missing sound does not fill the log. The empty list
    // before it leaves no line at all.
    EXPECT_THAT(lines, testing::ElementsAre("The sound Sounds/no such sound is missing"));
}

TEST_F(SoundManagerTest, RemembersWhichLayersAreMuted) {
    sounds->PlaySound({"bell"}, Music, true);
    Wait(0.5);
    sounds->MuteAllLayers();
    // Started after the muting, and yet its source is muted from the beginning.
    sounds->PlaySound({"tap"}, Main, false);
    EXPECT_TRUE(Sources()[0]->IsMuted() && Sources()[1]->IsMuted());
    EXPECT_EQ(Preferences::GetInt("soundMute/Music"), 1);

    // The next game finds them so; and the player that is there already.
    sounds->UnMuteSoundLayer(Music);
    const Ref<SoundManager> next = NewManager();
    EXPECT_TRUE(next->IsLayerMuted(Main));
    EXPECT_FALSE(next->IsLayerMuted(Music));
    EXPECT_FALSE(Sources()[0]->IsMuted());
    // The tolerance is a little more than one frame, which is 0.033 seconds.
    EXPECT_NEAR(Sources()[0]->GetTime(), 0.5, 0.04);  // it went on unheard
    next->UnMuteAllLayers(false);
    EXPECT_FALSE(next->IsLayerMuted(Main));
    // The default of -1 tells a stored 0 from a value that was never written.
    EXPECT_EQ(Preferences::GetInt("soundMute/Main", -1), 0);
}

// Under an advert nothing is heard, and afterwards what has gone on meanwhile. What the player has
// muted stays as it was, also in the next game.
TEST_F(SoundManagerTest, IsSilencedByASignalThatHasTheCommand) {
    Context& context = *Context::Root();
    context.Commands().Bind<PauseGameMusicSignal>().To<PauseGameMusicCommand>();
    const auto pause = context.Injections().GetInstance<PauseGameMusicSignal>();
    // A voice, which plays by itself.
    AudioSource& voice = SceneObject::Create("voice").AddComponent<AudioSource>();
    voice.SetClip(Resources::Load<AudioClip>("Sounds/hum"));
    voice.SetLoop(true);
    voice.Play();
    EXPECT_TRUE(RecordedSound::IsHeard());
    pause->Dispatch(true);
    sounds->PlaySound({"hum"}, Main, true);
    EXPECT_FALSE(RecordedSound::IsHeard());
    // The silence of the signal is not stored as a muted layer, or the next game would start
    // without sound.
    EXPECT_EQ(Preferences::GetInt("soundMute/Main", 0), 0);
    pause->Dispatch(false);
    EXPECT_TRUE(RecordedSound::IsHeard());
    sounds->MuteAllLayers();
    EXPECT_TRUE(RecordedSound::IsHeard());
    // The hum in Main still plays, but its layer is muted, so without the voice nothing is heard.
    voice.Stop();
    EXPECT_FALSE(RecordedSound::IsHeard());
}

TEST_F(SoundManagerTest, EndsTimedSoundsOnTime) {
    sounds->PlayTimedSound({"bell"}, Main, 3);
    Wait(2);
    // Asking again starts the time anew on the same source: the end moves from 3 to 5 seconds. At
    // 4.9 the bell still plays, at 5.1 it doesn't.
    sounds->PlayTimedSound({"bell"}, Main, 3);
    EXPECT_EQ(Sources().size(), 1u);
    Wait(2.9);
    EXPECT_TRUE(Plays("bell"));
    Wait(0.2);
    EXPECT_FALSE(Plays("bell"));

    // The limit belongs to the sound, not to its source.
    sounds->PlayTimedSound({"bell"}, Main, 1);
    sounds->StopSound({"bell"}, Main);
    // The pop takes over the source of the stopped bell. If the bell's limit of one second had
    // stayed with the source, the pop would be cut off before the 1.5 seconds are over.
    sounds->PlaySound({"pop"}, Main, true);
    Wait(1.5);
    EXPECT_TRUE(Plays("pop"));
}

TEST_F(SoundManagerTest, GoesOnAfterAPauseWithWhatWasPausedAlone) {
    sounds->PlayTimedSound({"bell"}, Main, 1);
    sounds->PlaySound({"pop"}, Main, false);
    sounds->PlaySound({"tap"}, Main, true);
    sounds->PauseAllLayers();
    // Started during the pause, it stays silent at first and begins when the pause ends.
    sounds->PlaySound({"pop"}, Music, false);
    // The pop in Main stands still all this time, but the limit of the bell runs on: three seconds
    // are more than its one, so it doesn't come back.
    Wait(3);
    sounds->StopSound({"tap"}, Main);
    EXPECT_FALSE(Plays("pop") || Plays("pop", Music));

    sounds->UnPauseAllLayers();
    EXPECT_TRUE(Plays("pop") && Plays("pop", Music));
    EXPECT_FALSE(Plays("bell"));  // its time ran out
    EXPECT_FALSE(Plays("tap"));
    sounds->StopSoundLayer(Main);
    EXPECT_FALSE(Plays("pop"));
}

// Each says how it stands, and clicks where it can be heard.
TEST_F(SoundManagerTest, IsSwitchedFromTheSettingsScreen) {
    struct Case {
        const char* view;
        const char* on;
        const char* off;
        SoundLayer layer;
        // The vibration button mutes no layer, so its click sounds in Main in both states. The
        // other two fall silent together with the layer that they switch off.
        bool clicksWhenOff;
    };
    const Case cases[] = {
        {"SoundToggleButtonView", "SOUND ON", "SOUND OFF", Main, false},
        {"MusicToggleButtonView", "MUSIC ON", "MUSIC OFF", Music, false},
        {"VibrationToggleButtonView", "VIBRATE ON", "VIBRATE OFF", Main, true},
    };
    for (const Case& one : cases) {
        // In the format text a doubled brace stands for a single one; the only real placeholder is
        // the type of the view.
        const auto source = Template::Parse(
            fmt::format(R"({{"rect": {{}}, "components": [{{"type": "{}", "_label": "./Label",
                "_OnIcon": "./On", "_OffIcon": "./Off"}}], "children": [
                {{"name": "Label", "rect": {{}}, "components": [{{"type": "Text"}}]}},
                {{"name": "On", "rect": {{}}, "components": [{{"type": "Image"}}]}},
                {{"name": "Off", "rect": {{}}, "components": [{{"type": "Image"}}]}}]}})",
                        one.view),
            one.view);
        SceneObject& view = World::Instantiate(*source);
        Step(1);
        const Ref<Text> label = view.GetComponentInChildren<Text>();
        // They come in the order of the children in the template: first On, then Off.
        const std::vector<Ref<Image>> icons = view.GetComponentsInChildren<Image>();
        const auto stands = [&](bool on) {
            return label->GetText() == (on ? one.on : one.off) && icons[0]->IsEnabled() == on &&
                   icons[1]->IsEnabled() != on;
        };
        EXPECT_TRUE(stands(true)) << label->GetText();
        view.Call("OnClick");
        EXPECT_TRUE(stands(false)) << label->GetText();
        EXPECT_EQ(Plays("general_button", one.layer), one.clicksWhenOff);
        // Stops the first click, so that the check after the second press can't be met by it.
        sounds->StopSoundLayer(one.layer);
        view.Call("OnClick");
        EXPECT_TRUE(stands(true)) << label->GetText();
        EXPECT_TRUE(Plays("general_button", one.layer));
        // The layer is open again at the end, as the next button in the table starts in its "on"
        // state.
        EXPECT_FALSE(sounds->IsLayerMuted(one.layer));
        sounds->StopSoundLayer(one.layer);
    }
}

TEST_F(SoundManagerTest, FindsTheSoundsOfStockEvents) {
    EXPECT_EQ(SoundMapping::Map()->GeneralButtonClick, std::vector<std::string>{"general_button"});
    WriteFile("SoundMapping.sounds.json", R"({"GeneralButtonClick": ["tap"]})");
    // The folders are set again after the file was written, so that the table is looked up anew.
    Resources::SetFolders({Application::Facts().dataFolder.parent_path()});
    EXPECT_EQ(SoundMapping::Map()->GeneralButtonClick, std::vector<std::string>{"tap"});
    // An entry that the file doesn't mention keeps its stock value.
    EXPECT_EQ(SoundMapping::Map()->MenuSlideIn, std::vector<std::string>{"menu_slide_in"});
    EXPECT_EQ(SoundMapping::GetSoundClipPathForEventType(std::vector<std::string>{"tap"}),
              "Sounds/tap");
}

}  // namespace
}  // namespace game
