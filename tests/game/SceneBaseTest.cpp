/*
 * Plays scenes through the game's controller and checks what they do from beginning to end, along
 * with the data, record, gold and sound around them. NotingScene, NotingCharacter and the
 * listeners of the first test write to one string, which Steps() hands over and empties, so a
 * comparison covers just what happened since the last one. The fixture registers its scene type
 * and character before a test calls Play, which writes the MakeUp level, starts the engine and
 * enters that level.
 */
#include "engine/audio/AudioSource.h"
#include "engine/device/Application.h"
#include "game/SceneFixture.h"
#include "game/analytics/FNBehavior.h"
#include "game/audio/FNSound.h"
#include "game/data/SceneProcessData.h"
#include "game/record/GameGoldModel.h"
#include "game/record/GameRecordStateModel.h"
#include "game/scenes/FNSceneBase.h"
#include "game/scenes/IMainCharacter.h"
#include "game/scenes/SceneSwitchControl.h"
#include "presentation/sound/SoundManager.h"
#include "support/SilentWave.h"

namespace game {
namespace {

std::string steps;

void Note(const std::string& step) {
    steps += step + " ";
}

// Each step is noted before the base class runs, so what the base sets off in turn is noted after
// it.
class NotingScene : public FNSceneBase {
protected:
    void PlayInit() override {
        Note("Init");
        FNSceneBase::PlayInit();
    }
    void PlayStart() override {
        Note("Start");
        FNSceneBase::PlayStart();
    }
    void OnLoadingFinished() override {
        // Checked before the base class goes on: touches must be on and the status must be Play by
        // now. Otherwise the different word fails the comparison of the steps.
        const bool isLive = m_MainController->GetTouchEnable() &&
                            GameMainController::SceneStaus() == SceneStatus::Play;
        Note(isLive ? "Loaded" : "LoadedTooEarly");
        FNSceneBase::OnLoadingFinished();
    }
    void PlayEnd() override {
        Note("End");
        FNSceneBase::PlayEnd();
    }
};

// Its words are not its method names: SaveState notes "Reset", LoadState "Put away", and
// SetMainAnimator the animator's name. The expected steps use these words.
struct NotingCharacter : Object, IMainCharacter {
    void InitMainCharacter() override { Note("Make"); }
    void SaveState() override { Note("Reset"); }
    void LoadState() override { Note("Put away"); }
    Ref<SceneObject> MainCharacterObject() override { return nullptr; }
    void ShowMainCharacter(bool show) override { Note(show ? "Show" : "Hide"); }
    void SetMainAnimator(const std::string& name) override { Note(name); }
    void StopMainCharacterSound() override { Note("Silence"); }
};

class SceneBaseTest : public SceneTest {
protected:
    SceneBaseTest() {
        // Several tests never take their steps, and the string outlives them.
        steps.clear();
        Types::Add<NotingScene>();
        // The function is only kept here and runs when Play binds the game's context, so it must
        // be added before.
        ContextBindings::Add(GameBindings::BindCustomClass, [this](BaseContext& context, auto&) {
            BindValue<IMainCharacter>(context.Injections(), &m_character);
        });
    }
    static std::string Steps() { return std::exchange(steps, {}); }

    NotingCharacter m_character;
};

TEST_F(SceneBaseTest, BeginsAndEndsInOrder) {
    const std::string begin = "Init Make Reset Show common_animator Start ";
    const std::string end = "End Put away Save Silence Hide Popups ";
    WriteFile("Levels/Spa.level.json",
              R"({"objects": [{"name": "Scene", "components": [{"type": "NotingScene"}]}]})");
    // NextSceneID is where the back button leads. The Spa level above uses the same scene type, so
    // it notes the same beginning.
    Play("", R"("type": "NotingScene", "NextSceneID": "Spa")");
    EXPECT_EQ(Steps(), begin + "Loaded ") << "No switch led to the first scene.";
    GameData& data = GameData::Instance();
    // The signal must come while the old scene's data still holds: MakeUp is current, and the soap
    // that is set as finished below is still so. Otherwise this notes "SaveTooLate".
    FindGameService<SceneProcessSaveSignal>()->AddListener([&data] {
        Note(data.CurSceneID() == GameSceneID::MakeUp &&
                     data.GetCurSceneItemFinish(GameItemID::spa_soap)
                 ? "Save"
                 : "SaveTooLate");
    });
    // What closes at the scene's end can't lead elsewhere.
    FindGameService<FNPopupViewCloseSignal>()->AddListener([] {
        Note("Popups");
        EXPECT_FALSE(GameMainController::EnterScene(GameSceneID::Map));
    });
    data.SetCurSceneItemFinish(GameItemID::spa_soap);

    Controller()->SetTouchEnable(false);
    PressBack();
    EXPECT_EQ(Steps(), "");
    Controller()->SetTouchEnable(true);
    PressBack();
    EXPECT_EQ(Steps(), end);
    EXPECT_EQ(data.lastSceneId, GameSceneID::MakeUp);
    // At most 300 steps, so a switch that never ends fails the checks below and doesn't hang the
    // test.
    for (int i = 0; i < 10 * 30 && GameMainController::CurrentSwitch(); ++i) Step(1);
    Step(1);
    EXPECT_EQ(Steps(), begin + "Loaded ");
    EXPECT_EQ(Levels::CurrentName(), "Spa");
    EXPECT_TRUE(Saw("Flurry Time End : make_up_duration_unlocked"));
    EXPECT_TRUE(Saw(" Flurry : spa_entry_unlocked [Game_Duration => 0][Session_Number => 1]"));

    // No further way back: the game ends.
    PressBack();
    // This scene was given no NextSceneID, unlike the first one.
    EXPECT_TRUE(Application::IsQuitting());
}

TEST_F(SceneBaseTest, KnowsItsStarsColorsAndMessages) {
    Play("");
    GameData& data = GameData::Instance();
    // The stars of the scene after none, one, two, three and four added counts: 25, 20, and 17
    // from then on.
    const int stars[] = {25, 20, 17, 17, 17};
    for (const int expected : stars) {
        EXPECT_EQ(data.GetSceneStar(GameSceneID::MakeUp, SceneStarState::Released), expected);
        EXPECT_EQ(data.GetSceneStar(GameSceneID::MakeUp, SceneStarState::RV), 0);
        SceneCountData::Add(GameSceneID::MakeUp);
    }

    // The name depends on category, item and slot together: slot 2 of item 12 is green on a dress,
    // powder on a necklace and yellow on a crown. A dress item or slot without a color, such as
    // item 13 or slot 6, gives "none".
    const struct {
        DressCategory category;
        int item, slot;
        const char* sprite;
    } colors[] = {
        {DressCategory::Dress, 12, 1, "none"},      {DressCategory::Dress, 12, 2, "green"},
        {DressCategory::Dress, 12, 5, "young"},     {DressCategory::Dress, 13, 2, "none"},
        {DressCategory::Dress, 12, 6, "none"},      {DressCategory::Glasses, 1, 3, "naturals"},
        {DressCategory::Necklace, 12, 2, "powder"}, {DressCategory::Crown, 12, 2, "yellow"},
        {DressCategory::Dress, 0, 0, "none"},
    };
    for (const auto& each : colors) {
        const FNDressItemData item(DressType::Bridge, each.category, each.item, 1);
        EXPECT_EQ(data.ChangeColorBtnSpriteName(item, each.slot),
                  std::string("dressup_color_") + each.sprite);
    }
    EXPECT_EQ(data.ChangeColorBtnSpriteName("glass_001", 2), "dressup_color_naturals");

    using enum PhoneMsgType;
    // The rows build on each other, as nothing is cleared between them. Idle leaves EndDress
    // pending and EndDress can't displace WinMain, while EndSpa, LoseMain and WinMain each replace
    // what was there.
    const PhoneMsgType messages[][2] = {{EndDress, EndDress}, {Idle, EndDress},
                                        {EndSpa, EndSpa},     {LoseMain, LoseMain},
                                        {WinMain, WinMain},   {EndDress, WinMain}};
    for (const auto& [written, pending] : messages) {
        data.SetcurMsg(written);
        EXPECT_EQ(data.curMsg(), pending);
    }
    EXPECT_EQ(data.useCurMsg(), WinMain);
    EXPECT_FALSE(data.hasMsg());

    // The first scene has counted already.
    const std::pair<GameSceneID, bool> scenes[] = {{GameSceneID::MakeUp, false},
                                                   {GameSceneID::Map, false},
                                                   {GameSceneID::Spa, false},
                                                   {GameSceneID::Dress_Bride, true}};
    for (const auto& [scene, isEnough] : scenes) {
        data.AddRateusSceneList(scene);
        EXPECT_EQ(data.FinishRateusShowedLimit(), isEnough) << EnumText(scene);
    }
    data.ClearRateusLimitData();
    for (const auto& [scene, isEnough] : scenes) data.AddRateusSceneList(scene);
    EXPECT_FALSE(data.FinishRateusShowedLimit());
}

TEST_F(SceneBaseTest, ShowsTheGold) {
    WriteFile("unenough_gold.template.json",
              R"({"rect": {"size": [400, 300]}, "components": [
                      {"type": "AppModalView"}, {"type": "UnEnoughGoldPopup"}], "children": [
                  {"name": "Other", "rect": {"position": [-100, 0], "size": [100, 100]},
                   "components": [{"type": "Image"}, {"type": "FNButton"}]},
                  {"name": "Sure", "rect": {"position": [100, 0], "size": [100, 100]},
                   "components": [{"type": "Image"},
                                  {"type": "FNButton", "m_ButtonID": "Popup_Sure"}]}]})");
    Play(R"({"name": "Bag", "rect": {}, "components": [
                {"type": "SceneGoldPlayControl", "m_GoldCount": "./Count"}],
             "children": [{"name": "Count", "rect": {"size": [200, 50]},
                           "components": [{"type": "Text"}]}]},
            {"name": "Item", "rect": {}, "components": [
                {"type": "ButtonStateControl", "m_LockMark": "./Lock"}],
             "children": [{"name": "Lock", "rect": {}}]})");
    EXPECT_TRUE(Player::Reads("1000"));
    Tell<UpdateRvButtonSignal>();
    EXPECT_FALSE(World::Find("Lock"));
    // The level is entered again after the change, so the text has to come from the model and not
    // from the 1000 shown before.
    FindGameService<GameGoldModel>()->SetGold(70);
    Enter("MakeUp");
    EXPECT_TRUE(Player::Reads("70"));

    // Only the first tap counts, whatever it hits.
    Controller()->ShowPopup("unenough_gold");
    Step(17);
    EXPECT_TRUE(Saw(" Flurry : Not_Enough_Coins_PopUp [Scene => make_up][Game_Duration => 0]"));
    const Ref<GameRecordStateModel> record = GameMainController::Record();
    EXPECT_TRUE(record->GetGuideEnable("_1_step_hotshop_finish"));
    // This tap ends the guide step and uses up the popup's one tap. So Sure closes nothing, and
    // the popup is still seen 17 steps later, until the back button closes it.
    Player::Tap("Other");
    EXPECT_FALSE(record->GetGuideEnable("_1_step_hotshop_finish"));
    Player::Tap("Sure");
    Step(17);
    EXPECT_EQ(Seen(), "#unenough_gold");
    PressBack();
    Step(17);
    EXPECT_EQ(Seen(), "");
    EXPECT_TRUE(Saw("Not_Enough_Coins_PopUp_Close"));
}

// A sync may bring another player's record, whose counts go on from there.
TEST_F(SceneBaseTest, CountsInTheRecordThatThereIs) {
    Play("");
    // Set in the old record, so that its absence afterwards shows that it wasn't carried over into
    // the new one.
    FNBehavior::SetFirstFlowFinished(true);
    // SaveStr is JSON inside a JSON string, hence the escaped quotes. The row is changed first,
    // then the signal names the state that has changed.
    FindGameService<IGameDB>()->UpdateState("GameRecordState",
                                            R"({"SaveStr": "{\"UB_DoneNumber\": 7}"})");
    Tell<SyncStatesSignal>(std::vector<std::string>{"GameRecordState"});
    EXPECT_FALSE(FNBehavior::FirstFlowFinished());
    FNBehavior::AddDoneNumber();
    EXPECT_EQ(GameMainController::Record()->GetInt("UB_DoneNumber"), 8);

    // A number that none of ours can be ends nothing.
    const struct {
        // Each is valid JSON but no int: a fraction, a number beyond 32 bits, and one beyond the
        // largest float, about 3.4e38, which reads as 0. The counter takes each for 0, so adding
        // one gives 1.
        std::string number;
        float asFloat;
    } cases[] = {{"4.5", 4.5f}, {"99999999999", 99999999999.0f}, {std::string(45, '9'), 0}};
    for (const auto& one : cases) {
        SCOPED_TRACE(one.number);
        FindGameService<IGameDB>()->UpdateState(
            "GameRecordState", R"({"SaveStr": "{\"UB_DoneNumber\": )" + one.number + "}\"}");
        Tell<SyncStatesSignal>(std::vector<std::string>{"GameRecordState"});
        EXPECT_EQ(GameMainController::Record()->GetFloat("UB_DoneNumber"), one.asFloat);
        FNBehavior::AddDoneNumber();
        EXPECT_EQ(GameMainController::Record()->GetInt("UB_DoneNumber"), 1);
    }
}

// A game that was left muted begins so, and has its music when the sound is turned on.
TEST_F(SceneBaseTest, KeepsTheSoundSwitch) {
    // SDL's dummy driver needs no sound device. It must be chosen before Play starts the engine.
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    for (const char* name : {"tune", "march"})
        WriteFile(fmt::format("Sounds/{}.wav", name), SilentWave(2));
    Play("");
    FNSound::SetSoundEnable(false);
    // Stands for a new start: the switch must still be off after it.
    FNSound::Reset();
    EXPECT_FALSE(FNSound::GetSoundEnable());
    SceneObject& object = SceneObject::Create("Radio");
    FNSound::Play(object, "tune", true);
    // While the switch is off the object isn't even given a source, but the music asked for next
    // is remembered and plays once the switch is on.
    EXPECT_FALSE(object.GetComponent<AudioSource>());
    FNSound::PlayBgMusic("tune");
    FNSound::SetSoundEnable(true);
    EXPECT_TRUE(FindGameService<SoundManager>()->IsClipPlaying("Sounds/tune", SoundLayer::Music));
    FNSound::Play(object, "tune", true);
    EXPECT_TRUE(object.GetComponent<AudioSource>()->IsPlaying());
    FNSound::SetSoundEnable(false);
    EXPECT_FALSE(object.GetComponent<AudioSource>()->IsPlaying());

    // The settings turn on only the sounds: the music still comes back with the switch.
    const auto sounds = FindGameService<SoundManager>();
    // Now the main layer is on and the music off, just as if the music had been muted by itself.
    // The switch must still tell the two cases apart.
    sounds->UnMuteSoundLayer(SoundLayer::Main);
    FNSound::SetSoundEnable(false);
    FNSound::SetSoundEnable(true);
    EXPECT_FALSE(sounds->IsLayerMuted(SoundLayer::Music));

    // Music that was turned off by itself stays so. What the scenes play meanwhile is there when it
    // is turned on again.
    sounds->MuteSoundLayer(SoundLayer::Music);
    FNSound::PlayBgMusic("march");
    EXPECT_TRUE(sounds->IsClipPlaying("Sounds/march", SoundLayer::Music));
    EXPECT_FALSE(sounds->IsClipPlaying("Sounds/tune", SoundLayer::Music));
    // Off, a new start and on again: the main sounds return, but the music's own mute has to
    // outlast all three.
    FNSound::SetSoundEnable(false);
    FNSound::Reset();
    FNSound::SetSoundEnable(true);
    EXPECT_TRUE(sounds->IsLayerMuted(SoundLayer::Music));
    EXPECT_FALSE(sounds->IsLayerMuted(SoundLayer::Main));
}

}  // namespace
}  // namespace game
