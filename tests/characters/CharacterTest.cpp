/*
 * Checks the dressing, animation, touches, finger gestures and saved outfits of characters inside
 * a running engine. The fixture writes small templates, clips and clothes into a content folder
 * and starts the engine on it. Tests act through the character's components, let time pass with
 * FrameLoop::Step and then look at the resulting state or at the captured console lines. Two tests
 * do without the fixture and only read JSON into plain data. The last one starts the engine again
 * on a copy of the data folder, to see what a killed game would find.
 */
#include <fmt/format.h>
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <map>

#include "characters/CharacterTypes.h"
#include "characters/DressCodesStateModel.h"
#include "characters/FNCharacterManager.h"
#include "characters/FenuCharacterData.h"
#include "characters/FenuCharacterRecordData.h"
#include "characters/FenuDressConfigMapping.h"
#include "characters/FenuFingerGestureController.h"
#include "data/database/GameDB.h"
#include "engine/Engine.h"
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioSource.h"
#include "engine/input/Input.h"
#include "engine/ioc/Context.h"
#include "engine/object/Template.h"
#include "engine/object/World.h"
#include "engine/render/Camera.h"
#include "engine/resource/Resources.h"
#include "engine/routine/FrameLoop.h"
#include "kernel/ioc/BaseContext.h"
#include "support/ConsoleLines.h"
#include "support/ContentFolder.h"
#include "support/Folders.h"
#include "support/SilentWave.h"

namespace game {
namespace {

using testing::ElementsAre;
using Items = std::vector<FNDressItemData>;
using enum DressCategory;

// Characters of a few bones, with plain objects for clothes.
constexpr const char* CharacterFile = R"({
    "layer": 10,
    "components": [{"type": "Animator"}, {"type": "FNCharacterControl"},
                   {"type": "CapsuleCollider", "center": [0, 1, 0], "radius": 0.5, "height": 2}],
    "children": [{"name": "Skeleton",
        "components": [{"type": "FNCharacterTouch"}, {"type": "FNCharacterBoneControl"}],
        "children": [{"name": "Bip001"}, {"name": "Bip001 Spine", "position": [0, 0.9, 0]},
                     {"name": "Bip001 Neck1", "position": [0, 1.4, 0]}, {"name": "Point Center"},
                     {"name": "Point Glass"}, {"name": "Point Wing"}, {"name": "Point Bag"},
                     {"name": "Point Walk Wan"}, {"name": "Point Walk Ti"}, {"name": "Point Hand"},
                     {"name": "Point Right Hand"}, {"name": "Point Ring"}]}]})";
// The states carry the names of their clips, so a test can ask for "bow" or "wave" without telling
// the two apart. No other name has a state.
constexpr const char* ClipsFile =
    R"({"states": {"bow": {"clip": "bow"}, "wave": {"clip": "wave"}}})";

// Gives each test its own folder and engine. A test that adds files later has to call Start or
// Resources::SetFolders again, as the sound and gesture tests do.
class CharacterTest : public testing::Test {
protected:
    // All files are written before Start, which hands the folder to the engine.
    CharacterTest() {
        for (const char* name : {"player_templates", "groom_templates"})
            m_content.Add(fmt::format("{}.template.json", name), CharacterFile);
        m_content.Add("bridge_001.template.json", R"({"components": [
            {"type": "FNCharacterBody", "BodyRenderer": "."}, {"type": "SkinnedMeshRenderer"}]})");
        m_content.Add("CharacterShadow.template.json",
                      R"({"components": [{"type": "GameShadow"}]})");
        // Makes 24 categories * 2 types * 2 numbers = 96 models, all in color 1. A number other
        // than 1 or 3 has no file, which the test of a missing model relies on with its 99.
        for (int category = 1; category <= 24; ++category)
            for (DressType type : {DressType::Bridge, DressType::Bridgeroom})
                for (int number : {1, 3}) AddModel({type, DressCategory(category), number, 1});
        m_content.Add("moves.controller.json", ClipsFile);
        // The animation tests count their steps from these lengths: 1 second for bow, 0.5 for
        // wave.
        m_content.Add("bow.clip.json", R"({"length": 1, "tracks": []})");
        m_content.Add("wave.clip.json", R"({"length": 0.5, "tracks": []})");
        Start(m_content.path / "data");
    }

    // A new run of the game on the files that another run has left.
    void Start(const std::filesystem::path& data) {
        // The old engine has to be gone before the next one is made. Assigning the new pointer
        // alone would construct the second engine while the first still lives. The console goes
        // first because it was made last.
        m_console.reset();
        m_engine.reset();
        EngineOptions options;
        options.facts.dataFolder = data;
        options.facts.shippedFolder = projectFolder + "/content";
        options.contentFolders = {m_content.path};
        m_engine = std::make_unique<Engine>(options);
        m_console = std::make_unique<ConsoleLines>();
        AddCharacterTypes();
        Types::Add<ScreenMaskControl>();
    }

    Ref<FNCharacterControl> Make(GameCharacterID id) {
        return FNCharacterControl::CreateCharacter(id, nullptr);
    }
    // With number 1 or 3 the item has a model from the constructor, so it can really be put on.
    // The type is Bridge even when the category is one that a groom wears.
    static FNDressItemData Item(DressCategory category, int number = 1) {
        return {DressType::Bridge, category, number, 1};
    }
    // Returns the worn categories in the order of the dress data, which the tests compare too. On
    // the way it checks that each item has an object in the scene, except a tattoo, which is
    // listed but must have none.
    static std::vector<DressCategory> Worn(const Ref<FNCharacterControl>& character) {
        std::vector<DressCategory> categories;
        for (const FNDressItemData& item : character->Dress()->GetDressData()) {
            categories.push_back(item.category);
            const bool isSeen = !!character->Dress()->GetDressObject(item.category);
            EXPECT_EQ(isSeen, item.category != Tattoo) << item.ToString();
        }
        return categories;
    }
    const ConsoleLines& Lines() const { return *m_console; }

    // Declared before the engine and the console, so it is destroyed after both and the folder
    // object outlives whatever still uses it.
    ContentFolder m_content;

private:
    // An empty template is enough, since the tests ask only whether a piece has an object and on
    // which layer it is.
    void AddModel(const FNDressItemData& item) {
        m_content.Add(item.GetTemplatesPath() + ".template.json", "{}");
    }

    std::unique_ptr<Engine> m_engine;
    std::unique_ptr<ConsoleLines> m_console;
};

// Reading is forgiving by entry: a bad item or a bad character is dropped and its good neighbours
// stay. Text that isn't a whole JSON list gives no outfits at all.
TEST_F(CharacterTest, KeepsWhatCanBeReadOfSavedOutfits) {
    const std::string whole =
        R"-([{"ID":"Bridge","data":["Bridge|Hair|1|1|RGBA(0.706, 0.471, 0.000, 0.000)",)-"
        R"("Bridge|Dress|2|4|"]},{"ID":"Bridgroom","data":["Bridgeroom|Suit|1|2|"]}])";
    // Each pair holds the stored text and what Write makes of it after Read. In the second pair
    // one item of six survives: the others lack a field, have an unknown type, have x for a
    // number, or aren't text. In the third one character of five survives. A missing last bracket
    // loses even a good item, and 100000 nested lists must come back as an empty result.
    const std::pair<std::string, std::string> cases[] = {
        {whole, whole},
        {R"([{"ID":"Bridge","data":["Bridge|Veil|1","?|Veil|1|1|","Bridge|Veil|x|1|",7,null,
             "Bridge|Veil|1|4|"]}])",
         R"([{"ID":"Bridge","data":["Bridge|Veil|1|4|"]}])"},
        {R"([5,{"data":["Bridge|Veil|1|4|"]},{"ID":"Nobody","data":[]},{"ID":["Bridge"],"data":[]},
             {"ID":"Bridgroom","data":["Bridgeroom|Tie|1|2|"]}])",
         R"([{"ID":"Bridgroom","data":["Bridgeroom|Tie|1|2|"]}])"},
        {R"([{"ID":"Bridge","data":""},{"ID":"Bridgroom"}])", "[]"},
        {R"([{"ID":"Bridge","data":["Bridge|Veil|1|4|"]})", "[]"},
        {R"({"ID":"Bridge"})", "[]"},
        {"", "[]"},
        {std::string(100000, '[') + std::string(100000, ']'), "[]"},
    };
    for (const auto& [stored, expected] : cases) {
        DressSave outfits;
        outfits.Read(stored);
        EXPECT_EQ(outfits.Write(), expected) << stored;
    }
    // An outfit that was set but is empty is written with an empty text for its data, not an empty
    // list. Read drops such an entry, as one of the cases above shows, so it doesn't come back
    // from a save.
    DressSave outfits;
    outfits.Set(GameCharacterID::Flowergirl, {});
    EXPECT_EQ(outfits.Write(), R"([{"ID":"Flowergirl","data":""}])");
}

TEST_F(CharacterTest, TakesOffWhatANewItemExcludes) {
    // Each pair holds what is put on, in this order, and what is left. The later item wins: Dress
    // takes off Bottom, then Top takes off Dress, and only Top remains. The rule has a direction,
    // since Dress removes an earlier Corsage and Belt, while both can be added over a Dress. A
    // category put on twice is worn once.
    const std::pair<std::vector<DressCategory>, std::vector<DressCategory>> cases[] = {
        {{Top, Bottom, Corsage, Belt, Sleeve, Veil, Dress}, {Veil, Dress}},
        {{Dress, Corsage, Belt}, {Dress, Corsage, Belt}},
        {{Bottom, Dress, Top}, {Top}},
        {{Top, Bottom}, {Top, Bottom}},
        {{Stocking, Top, Bottom, Swimwear}, {Swimwear}},
        {{Swimwear, Stocking}, {Stocking}},
        {{Bouquets, Tattoo, Bouquets, Tattoo}, {Bouquets, Tattoo}},
    };
    for (const auto& [put, left] : cases) {
        // A new character for each case, so that no clothes are carried over from the one before.
        const auto bride = Make(GameCharacterID::Bridge);
        for (DressCategory category : put) bride->Dress()->AddDress(Item(category));
        EXPECT_EQ(Worn(bride), left);
        bride->GetObject().Destroy();
    }
}

TEST_F(CharacterTest, DressesFromASavedOutfitAndTheBasicItems) {
    const auto bride = Make(GameCharacterID::Bridge), groom = Make(GameCharacterID::Bridgroom);
    // An empty outfit still leaves the character dressed, in basic items that differ between bride
    // and groom.
    bride->Dress()->SetDress({});
    groom->Dress()->SetDress({});
    EXPECT_THAT(Worn(bride), ElementsAre(Hair, Dress, Shoes));
    EXPECT_THAT(Worn(groom), ElementsAre(Hair, Suit, Body, Shoes));

    const auto dress = bride->Dress();
    // The basic dress ends up on the bride although the outfit doesn't name it. It excludes Top
    // and Bottom, so both are gone, while the hair of the outfit, number 3, stands in for the
    // basic one.
    dress->SetDress({Item(Top), Item(Bottom), Item(Hair, 3)});
    EXPECT_THAT(Worn(bride), ElementsAre(Shoes, Hair, Dress));
    EXPECT_EQ(dress->GetDressItem(Hair).itemIndex, 3);

    // An item without a model leaves its place free.
    dress->AddDress({DressType::Bridge, Veil, 99, 1});
    // A free place is answered with a default item, so callers compare with FNDressItemData() to
    // find out.
    EXPECT_EQ(dress->GetDressItem(Veil), FNDressItemData());
    EXPECT_TRUE(Lines().Have("bridge_veil_099_color_001 is null"));

    dress->AddDress(Item(Tattoo));
    // The argument names the category that is kept, not the one that goes. Dress and shoes are
    // taken off, and the tattoo stays as well without being named.
    dress->RemoveAllDress(Hair);
    EXPECT_THAT(Worn(bride), ElementsAre(Hair, Tattoo));
    // What is put on can be seen wherever the character can.
    EXPECT_EQ(dress->GetDressObject(Hair)->GetLayer(), 10);
}

// What a scene plays: one clip after the other.
class Moves : public ISceneAnimationData {
public:
    // Hands out the same clip on each call until the test changes next; it doesn't move on by
    // itself.
    AnimationPtr GetNextAnimData() override { return next; }
    // A part that has no entry gets an empty one from operator[], so the answer is a null pointer.
    AnimationPtr GetTouchData(CharacterPart part) override { return touches[part]; }

    AnimationPtr next;
    std::map<CharacterPart, AnimationPtr> touches;
};

TEST_F(CharacterTest, PlaysOneClipAfterTheOther) {
    const auto clip = [](const char* name, FNWrapMode mode) {
        return std::make_shared<const FNAnimationData>(FNAnimationData{name, "", mode});
    };
    // Rounds the number of frames, so a product that falls just short of a whole number can't lose
    // a frame. step(0.9) makes nine frames of 0.1 seconds.
    const auto step = [](double seconds) {
        for (int i = 0; i < std::lround(seconds * 10); ++i) FrameLoop::Step(0.1, false);
    };
    const AnimationPtr bow = clip("bow", FNWrapMode::Once), wave = clip("wave", FNWrapMode::Once);
    // These share the file of wave and differ in the mode, except lost, whose name has no state in
    // the controller.
    const AnimationPtr hold = clip("wave", FNWrapMode::ClampForever),
                       loop = clip("wave", FNWrapMode::Loop), lost = clip("fly", FNWrapMode::Once);
    const auto bride = Make(GameCharacterID::Bridge);
    const auto player = bride->Animation();
    const auto table = std::make_shared<Moves>();
    player->SetAnimatorController("moves");
    // A controller that can't be found is reported and leaves the former one in use; the clips
    // played below come from "moves".
    player->SetAnimatorController("nothing");
    EXPECT_TRUE(Lines().Have("RuntimeAnimatorController is null : nothing"));
    player->SetAnimationData(table);
    FrameLoop::Step(0.1, false);

    table->next = bow;
    player->SwitchAnimation();
    // Set after the switch, when bow is already playing, so it is what the player gets when bow
    // ends. After 0.9 seconds bow is still current; after 1.1 its one second is over and wave has
    // followed.
    table->next = wave;
    step(0.9);
    EXPECT_EQ(player->CurrAnimData(), bow);
    step(0.2);
    EXPECT_EQ(player->CurrAnimData(), wave);
    // The table would still offer wave, but with switching off the player has to come to rest when
    // the present clip ends.
    player->SetAutoSwithEnable(false);
    step(0.6);
    EXPECT_EQ(player->CurrAnimData(), nullptr);

    player->SetAutoSwithEnable(true);
    // Two seconds are four lengths of the clip. Neither mode counts as ended, so the player stays
    // with it even though switching is on again.
    for (const AnimationPtr& endless : {hold, loop}) {
        player->PlayAnimation(endless);
        step(2);
        EXPECT_EQ(player->CurrAnimData(), endless);
    }

    // A clip without a state is reported and also clears the current one, so the endless loop from
    // before doesn't remain current.
    player->PlayAnimation(lost);
    EXPECT_TRUE(Lines().Have("Animation lost : fly"));
    EXPECT_EQ(player->CurrAnimData(), nullptr);

    // A clip that somebody waits for doesn't end the one that has taken its place.
    bool isOver = false;
    // The routine gets all it needs as parameters, which a coroutine copies into its frame. It
    // sets the caller's flag through the pointer once the routine of StartPlay has finished.
    const auto wait = [](Ref<FNCharacterAnimation> player, AnimationPtr clip,
                         bool* isOver) -> Routine {
        Routine playing = player->StartPlay(clip);
        co_yield playing;
        *isOver = true;
    };
    player->StartRoutine(wait(player, wave, &isOver));
    step(0.2);
    // Wave has played for 0.2 seconds when bow takes its place. After another 0.5 the length of
    // wave has passed and the waiting routine goes on, while bow is halfway through its one second
    // and must stay current.
    player->PlayAnimation(bow);
    step(0.5);
    EXPECT_TRUE(isOver);
    EXPECT_EQ(player->CurrAnimData(), bow);
}

// Also when one follows right after the other.
TEST_F(CharacterTest, PlaysTheSoundOfEachClip) {
    // With SDL's dummy driver no sound device is needed. The variable stays set for the rest of
    // the process.
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    for (const char* sound : {"bow", "wave"})
        m_content.Add(fmt::format("Sounds/{}.wav", sound), SilentWave(2));
    // The sounds were written after the fixture had started the engine, so the folder is handed
    // over again.
    Resources::SetFolders({m_content.path});
    const auto bride = Make(GameCharacterID::Bridge);
    bride->Animation()->SetAnimatorController("moves");
    // Only one frame of 0.1 seconds lies between two clips, so each starts while the one before is
    // still running. Bow comes twice to show that an earlier sound returns.
    for (const std::string name : {"bow", "wave", "bow"}) {
        bride->Animation()->PlayAnimation(
            std::make_shared<const FNAnimationData>(FNAnimationData{name, name, FNWrapMode::Once}));
        const auto source = bride->GetComponent<AudioSource>();
        // Has to be an ASSERT: the next line uses the source and mustn't be reached without one.
        ASSERT_TRUE(source && source->IsPlaying());
        EXPECT_EQ(source->GetClip(), Resources::Load<AudioClip>("Sounds/" + name));
        FrameLoop::Step(0.1, false);
    }
}

// The parts are told apart by height against the bones of the template, with the spine at 0.9 and
// the neck at 1.4, and the feet by side.
TEST_F(CharacterTest, AnswersATouchByThePartThatWasHit) {
    Application::SetScreen(1000, 1000, 0);
    SceneObject& eye = SceneObject::Create("Eye");
    eye.SetTag("MainCamera");
    Camera& camera = eye.AddComponent<Camera>();
    camera.SetOrthographic(true);
    // Half a height of 1 shows 2 units on 1000 pixels, so 500 pixels are one unit, and the middle
    // of the screen lies at a height of 1.
    camera.SetHalfHeight(1);
    eye.GetTransform().SetPosition({0, 1, 5});
    // Turned around to face the character from the front, so its right foot appears on the left of
    // the screen.
    eye.GetTransform().SetAngles({0, 180, 0});
    const auto bride = Make(GameCharacterID::Bridge);
    // Pixel 800 is at height 1 + 300 / 500 = 1.6, above the neck; 600 is at 1.2, between spine and
    // neck; 200 is at 0.4, below the spine. At x 900 the point is 0.8 units from the middle and
    // misses the capsule, whose radius is 0.5.
    const std::pair<glm::vec2, CharacterPart> cases[] = {
        {{500, 800}, CharacterPart::Head},       {{500, 600}, CharacterPart::Body},
        {{400, 200}, CharacterPart::Right_Foot}, {{600, 200}, CharacterPart::Left_Foot},
        {{900, 500}, CharacterPart::Non},
    };
    for (const auto& [point, part] : cases) {
        Input::PutDown(1, point);
        FrameLoop::Step(0.1, false);
        EXPECT_EQ(bride->GetComponentInChildren<FNCharacterTouch>()->GetTouchPart(), part);
        EXPECT_EQ(bride->IsTouch(), part != CharacterPart::Non);
        // Lifted and followed by a frame, so that the next case begins with a new press of the
        // same finger.
        Input::Lift(1);
        FrameLoop::Step(0.1, false);
    }
}

TEST_F(CharacterTest, HandsGesturesOnUnlessTheyAreOff) {
    m_content.Add("Fingers.template.json", R"({
        "components": [{"type": "FenuFingerGestureController", "m_ScreenMask": "Mask"}],
        "children": [{"name": "Mask", "components": [{"type": "ScreenMaskControl", "m_ScreenMask": "./Veil"}],
                      "children": [{"name": "Veil", "active": false}]}]})");
    // Starts again because the template was written after the first start.
    Start(m_content.path / "data");
    Application::SetScreen(1000, 1000, 0);
    SceneObject& root = SceneObject::Create("Root");
    InjectionBinder& binder = Context::Create<BaseContext>(root.GetTransform()).Injections();
    // Shared bindings give one instance for each signal, so the listeners below hear what the
    // controller sends.
    BindShared<DownEventSignal, DragGestureSignal, EnableFingerGestureSignal>(binder);
    int downs = 0;
    float dragged = 0;
    binder.GetInstance<DownEventSignal>()->AddListener([&](FingerGesture) { ++downs; });
    binder.GetInstance<DragGestureSignal>()->AddListener(
        [&](DragGesture drag) { dragged += drag.delta.x; });
    SceneObject& fingers = World::Instantiate(*Resources::Load<Template>("Fingers"));
    FrameLoop::Step(0.1, false);
    // Plays one whole gesture with a frame after each step and returns what arrived. The counters
    // start from zero each time, so the results of two calls don't add up.
    const auto play = [&] {
        downs = 0;
        dragged = 0;
        Input::PutDown(1, {300, 500});
        FrameLoop::Step(0.1, false);
        Input::Move(1, {500, 500});
        FrameLoop::Step(0.1, false);
        Input::Lift(1);
        FrameLoop::Step(0.1, false);
        return std::pair(downs, dragged);
    };
    // One press, and a drag from x 300 to 500, which makes 200 in total however it is split into
    // events.
    const std::pair<int, float> all(1, 200), none(0, 0);
    EXPECT_EQ(play(), all);
    const auto enable = binder.GetInstance<EnableFingerGestureSignal>();
    enable->Dispatch(false);
    EXPECT_EQ(play(), none);
    enable->Dispatch(true);
    const auto mask = fingers.GetComponentInChildren<ScreenMaskControl>();
    mask->SetTouchEnable(false);
    EXPECT_EQ(play(), none);
    // Switched back on before the object is turned off, so that each of the three switches is
    // tested alone.
    mask->SetTouchEnable(true);
    fingers.SetActive(false);
    EXPECT_EQ(play(), none);
    fingers.SetActive(true);
    EXPECT_EQ(play(), all);
}

TEST(FenuCharacterRecordData, ComesBackFromItsText) {
    const FenuCharacterRecordData ada("Ada", {"a", "b"});
    const FenuCharacterRecordData read(ada.ToJsonString());
    EXPECT_EQ(read.GetRecordCharacterType(), GameCharacterTypes::Ada);
    EXPECT_THAT(read.GetRecordClothesList(), ElementsAre("a", "b"));
    // An empty object, no text, a list, and a number where a name belongs: each leaves the
    // defaults in place.
    for (const char* text : {"{}", "", "[1]", R"({"characterType": 5})"}) {
        // Needs the braces. With parentheses the line would declare a function that takes a string
        // called text.
        const FenuCharacterRecordData nobody{std::string(text)};
        EXPECT_EQ(nobody.characterType, "None") << text;
        EXPECT_TRUE(nobody.GetRecordClothesList().empty()) << text;
    }
}

TEST(FenuDressConfigMapping, HoldsWhatItsFileSays) {
    FenuDressConfigMapping mapping;
    // FromJson fills its second argument and returns a text, which is empty when there is nothing
    // to complain about.
    EXPECT_EQ(FromJson(R"({"dresses": [{"scene": "Party", "index": 3, "tags": "long_red"}],
                           "randomDresses": [{"scene": "Party", "count": 4}],
                           "category": "Dressup_Dress", "dressDiscolorNumber": 5})",
                       mapping),
              "");
    EXPECT_EQ(mapping.dresses.at(0).tags, "long_red");
    EXPECT_EQ(mapping.randomDresses.at(0).count, 4);
    EXPECT_EQ(mapping.category, AssetCategoryType::Dressup_Dress);

    DressCodesStateData codes;
    EXPECT_EQ(FromJson(R"({"dressCodes": [{"id": "Party", "type": 5, "value": "long"}]})", codes),
              "");
    EXPECT_EQ(codes.ToLogString(),
              "DressCodesStateData: dresscodes:[[GenericPropertyData: Id=Party, Type=String, "
              "Value=long]]");
}

// The game's record and the manager, as the kernel would bring them together.
class Wardrobe {
public:
    Wardrobe() {
        SceneObject& root = SceneObject::Create("Root");
        auto& context = Context::Create<BaseContext>(root.GetTransform());
        m_database = MakeOwned<GameDB>();
        m_database->InitDB({});
        // The binding holds a plain pointer and the Wardrobe keeps the ownership, so the database
        // must not be asked for once the Wardrobe is gone.
        BindValue<IGameDB>(context.Injections(), m_database.get());
        BindShared<GameRecordStateModel, SyncStatesSignal>(context.Injections());
        manager = &SceneObject::Create("Characters").AddComponent<FNCharacterManager>();
    }

    Ref<FNCharacterManager> manager;

private:
    Owned<GameDB> m_database;
};

TEST_F(CharacterTest, IsDressedTheSameAfterTheGameWasKilled) {
    const FNDressItemData veil = Item(Veil, 3);
    // The second run uses this copy, so whatever the first run writes to its own folder while it
    // shuts down can't help the test to pass.
    const auto copy = m_content.path / "left behind";
    {
        Wardrobe first;
        FrameLoop::Step(0.1, false);
        first.manager->InitMainCharacter();
        const auto bride = first.manager->MainCharacter;
        EXPECT_THAT(Worn(bride), ElementsAre(Hair, Dress, Shoes));
        bride->Dress()->AddDress(veil);
        // No frame is stepped between this call and the copy, so saving has to reach the disk
        // before it returns.
        first.manager->SaveCharacterDress(*bride);
        // What lies on the disk at this moment, in the middle of a frame.
        std::filesystem::copy(m_content.path / "data", copy,
                              std::filesystem::copy_options::recursive);
    }
    Start(copy);
    Wardrobe second;
    // The scene may ask before the manager's own first frame.
    Context::Root()->Inject(*second.manager);
    second.manager->InitMainCharacter();
    EXPECT_THAT(Worn(second.manager->MainCharacter), ElementsAre(Hair, Dress, Shoes, Veil));
    EXPECT_EQ(second.manager->MainCharacter->Dress()->GetDressItem(Veil), veil);

    // Nobody else has an outfit, and what is added to none stays nowhere.
    second.manager->GetDressData(GameCharacterID::Flowergirl).push_back(veil);
    EXPECT_TRUE(second.manager->GetDressData(GameCharacterID::Flowergirl).empty());
}

}  // namespace
}  // namespace game
