/*
 * Checks how clips move objects and call their components, through Animator with a controller,
 * through the simple Animation player and through AnimationPose directly. The fixture writes small
 * clips and a controller into a folder of its own, starts an engine on it and moves the clocks by
 * hand, so each pose and call can be worked out from the time passed. Herald gathers the calls in
 * a string, and StepAndTell returns those of one frame. Further tests read curves from JSON and
 * clips from models.
 */
#include <gtest/gtest.h>

#include <filesystem>

#include "engine/Engine.h"
#include "engine/animation/Animation.h"
#include "engine/animation/Animator.h"
#include "engine/device/Console.h"
#include "engine/object/JsonFields.h"
#include "engine/object/Operations.h"
#include "engine/object/Template.h"
#include "engine/object/World.h"
#include "engine/render/Model.h"
#include "engine/render/SkinnedMeshRenderer.h"
#include "engine/resource/Files.h"
#include "engine/resource/Resources.h"
#include "engine/routine/Clock.h"
#include "engine/routine/FrameLoop.h"
#include "support/ConsoleLines.h"
#include "support/ContentFolder.h"

using namespace engine;

namespace {

// The target of the clips: their events call it by the names it offers, and a "Field" track
// changes its alpha by the name it describes.
class Herald : public Component {
public:
    void Describe(Fields& fields) override {
        Component::Describe(fields);
        fields("alpha", alpha);
    }
    void Offer(Operations& operations) override {
        // The names are those in the clips' "call" entries; "Tell" also gets the event's "value".
        operations("Tell", this, &Herald::Tell);
        operations("Break", this, &Herald::Break);
        operations("Hide", this, &Herald::Hide);
    }
    void Tell(const std::string& word) { told += word; }
    // Throws in the middle of a clip, to see that the calls after it are still made.
    void Break() { throw std::runtime_error("broken"); }
    void Hide() { GetObject().SetActive(false); }

    std::string told;
    float alpha = 1;
};

// Opens anew whenever it is shown.
class Opener : public Component {
public:
    void OnEnable() override {
        // The component may be enabled before its object has an Animator, as in the test that adds
        // it first.
        if (const auto animator = GetComponent<Animator>()) animator->SetTrigger("press");
    }
};

class AnimationTest : public testing::Test {
protected:
    AnimationTest() {
        // A second long: the arm goes from 0 to 10 and the object turns once round.
        Write("Wave.clip.json", R"({
            "tracks": [{"node": "Arm", "kind": "Position", "keys": [[0, 0, 0, 0], [1, 10, 0, 0]]},
                       {"kind": "Angles", "keys": [[0, 0, 0, 0], [1, 0, 360, 0]]}],
            "events": [{"time": 0, "call": "Tell", "value": "a"},
                       {"time": 0.5, "call": "Tell", "value": "b"},
                       {"time": 0.6, "call": "Break"},
                       {"time": 0.6, "call": "Tell", "value": "c"},
                       {"time": 1, "call": "Tell", "value": "d"}]})");
        // Half a second long. One number scales all axes, so at 0.25 s the scale is 0.75 and alpha
        // is 0.5.
        Write("Fade.clip.json", R"({
            "tracks": [{"kind": "Scale", "keys": [[0, 0.5], [0.5, 1]]},
                       {"kind": "Field", "component": "Herald", "field": "alpha",
                        "keys": [[0, 0], [0.5, 1]]}]})");
        // A single key gives no duration, so the length is stated. "stepped" means that its values
        // aren't blended.
        Write("Turn.clip.json", R"({"length": 1, "tracks": [
            {"node": "Arm", "kind": "Scale", "stepped": true, "keys": [[0, 1, -1, 1]]}]})");
        // Moves nothing, which lets a test see what becomes of a pose once no clip holds it.
        Write("Idle.clip.json", R"({"length": 1, "loop": true, "tracks": []})");
        // Events without a time are due at the start; here the first hides the object before the
        // second.
        Write("Hide.clip.json",
              R"({"events": [{"call": "Hide"}, {"call": "Tell", "value": "x"}]})");
        // "open" and "press" lead to a state when set, and "press" also when it is switched off.
        // "round" is the same clip as "wave", but looped and twice as fast.
        Write("Popup.controller.json", R"({
            "start": "idle", "states": {"idle": {"clip": "Idle"}, "wave": {"clip": "Wave"},
                                        "round": {"clip": "Wave", "loop": true, "speed": 2},
                                        "fade": {"clip": "Fade"}, "hide": {"clip": "Hide"},
                                        "turn": {"clip": "Turn"}},
            "transitions": [{"on": "open", "to": "fade"}, {"on": "press", "to": "wave"},
                            {"off": "press", "to": "idle", "fade": 0.5}]})");
        // The files are written before the engine starts on their folder.
        m_engine = std::make_unique<Engine>(EngineOptions{{}, {m_folder}});
        FrameLoop::Step(0);  // from here on the clocks go by hand
        m_object = &SceneObject::Create("Person");
        // Two levels below the object, so a track must find its node deeper than among the direct
        // children.
        m_arm = &SceneObject::Create("Arm", &SceneObject::Create("Body", Place()).GetTransform())
                     .GetTransform();
        // Off the clip's path, so a return to this place can't be mistaken for a pose of the clip.
        m_arm->SetLocalPosition({-2, 1, 0});
        m_herald = &m_object->AddComponent<Herald>();
    }

    void Write(const std::string& name, const std::string& text) {
        Files::Write(m_folder / name, text);
    }
    Transform* Place() { return &m_object->GetTransform(); }
    Animator& MakeAnimator() {
        auto& animator = m_object->AddComponent<Animator>();
        animator.SetController(Resources::Load<AnimatorController>("Popup"));
        return animator;
    }
    // Forgets earlier calls first, so the result is what this one frame has brought.
    std::string StepAndTell(double seconds) {
        m_herald->told.clear();
        FrameLoop::Step(seconds);
        return m_herald->told;
    }

    // Members are destroyed in reverse order: the engine goes before the folder that it reads
    // from.
    const ContentFolder m_files;
    const std::filesystem::path& m_folder = m_files.path;
    std::unique_ptr<Engine> m_engine;
    Ref<SceneObject> m_object;
    Ref<Transform> m_arm;
    Ref<Herald> m_herald;
};

// An event counts when the clip's time reaches it, once per pass, however long or short the frames
// are.
TEST_F(AnimationTest, ClipsMakeEachCallOnce) {
    Animator& animator = MakeAnimator();
    animator.Play("wave");
    // A step of no length already makes the call at 0; a second one must not repeat it.
    EXPECT_EQ(StepAndTell(0), "a");
    EXPECT_EQ(StepAndTell(0), "");
    // Exactly at 0.5 the event is due.
    EXPECT_EQ(StepAndTell(0.5), "b");
    EXPECT_EQ(StepAndTell(0.4), "c");  // the broken one before it harms nobody
    EXPECT_EQ(StepAndTell(3), "d");
    EXPECT_FALSE(animator.IsPlaying());
    EXPECT_EQ(StepAndTell(1), "");

    animator.Play("wave");
    EXPECT_EQ(StepAndTell(2), "abcd");  // all in one frame

    // Another clip takes over in the very frame in which the last call is due.
    animator.Play("wave");
    FrameLoop::Step(0.9);
    // The tween ends in the frame in which the clip reaches 1 s, so the change to "idle" meets the
    // call for "d".
    Tweens::Value(*m_object, 0, 1, 0.1f, [&](float share) {
        if (share == 1) animator.Play("idle");
    });
    EXPECT_EQ(StepAndTell(0.1), "d");

    animator.Play("round");  // at double speed
    // 0.3 s at double speed is 0.6 s of the clip, where "c" is due.
    EXPECT_EQ(StepAndTell(0.3), "abc");
    // From 0.6 to 1.1: the end at 1, then the beginning of the next round.
    EXPECT_EQ(StepAndTell(0.25), "da");
    EXPECT_EQ(StepAndTell(0.5), "bcda");
    // The frame covers a hundred rounds, but each call is made once, in the order in which it
    // comes up from 2.1 on.
    EXPECT_EQ(StepAndTell(50), "bcda");  // a frame longer than the clip

    animator.Play("hide");
    EXPECT_EQ(StepAndTell(0), "");  // hidden by the first call, it doesn't get the next
}

// Follows one arm through starts, blends and returns, with the rest position, the old pose and the
// clip's value as the numbers to mix.
TEST_F(AnimationTest, PosesPassOverAndGoBack) {
    Animator& animator = MakeAnimator();
    FrameLoop::Step(0.1);
    EXPECT_EQ(m_arm->GetLocalPosition(), glm::vec3(-2, 1, 0));
    animator.Play("wave");
    FrameLoop::Step(0.25);
    // A quarter of the way from 0 to 10, as the clip replaces the rest position and doesn't add to
    // it.
    EXPECT_FLOAT_EQ(m_arm->GetLocalPosition().x, 2.5f);
    EXPECT_NEAR(Place()->GetLocalAngles().y, 90, 1e-3);
    EXPECT_FLOAT_EQ(animator.GetNormalizedTime(), 0.25f);
    FrameLoop::Step(0.5);
    EXPECT_NEAR(Place()->GetLocalAngles().y, 270, 1e-3);

    // "wave" again over a second: half-way between what was there and what the clip shows.
    animator.Play("wave", 1);
    FrameLoop::Step(0.5);
    // The old pose at 0.75 s had 7.5 and the new run at 0.5 s has 5; half of each makes 6.25.
    EXPECT_FLOAT_EQ(m_arm->GetLocalPosition().x, (7.5f + 5) / 2);
    FrameLoop::Step(0.5);
    EXPECT_FLOAT_EQ(m_arm->GetLocalPosition().x, 10);

    // "idle" moves nothing: the arm goes back to where it was, and is then free for others.
    animator.Play("idle", 0.5f);
    FrameLoop::Step(0.25);
    // Half-way from 10 back to -2.
    EXPECT_FLOAT_EQ(m_arm->GetLocalPosition().x, 4);
    FrameLoop::Step(0.25);
    EXPECT_EQ(m_arm->GetLocalPosition(), glm::vec3(-2, 1, 0));
    m_arm->SetLocalPosition({7, 7, 7});
    FrameLoop::Step(0.25);
    // Once the blend is over, the animator no longer writes to the arm, or this position would be
    // lost at the next frame.
    EXPECT_EQ(m_arm->GetLocalPosition(), glm::vec3(7, 7, 7));

    // What moves in steps jumps, to another clip and back: eyelids between open and shut are none.
    animator.Play("turn", 0.5f);
    FrameLoop::Step(0.1);
    // After 0.1 s of a 0.5 s blend, mixing would give a height of 0.6; the stepped track is at -1
    // at once.
    EXPECT_EQ(m_arm->GetLocalScale(), glm::vec3(1, -1, 1));
    FrameLoop::Step(1);
    animator.Play("idle", 0.5f);
    FrameLoop::Step(0.1);
    EXPECT_EQ(m_arm->GetLocalScale(), glm::vec3(1));
}

// Where nobody has seen the pose before, there is nothing to pass over from.
TEST_F(AnimationTest, BeginsAtOnceWhoJustCame) {
    Animator& animator = MakeAnimator();
    animator.Play("wave", 1);
    FrameLoop::Step(0.25);
    // The blend over a second is skipped. Mixed with the rest position, the arm would be at
    // -0.875.
    EXPECT_FLOAT_EQ(m_arm->GetLocalPosition().x, 2.5f);
    // Off and on again, the object counts as newly come, so the next blend is skipped as well.
    m_object->SetActive(false);
    m_object->SetActive(true);
    animator.Play("wave", 1);
    FrameLoop::Step(0.5);
    EXPECT_FLOAT_EQ(m_arm->GetLocalPosition().x, 5);
    // A controller set anew has the same effect, even when it is the same one.
    animator.SetController(Resources::Load<AnimatorController>("Popup"));
    animator.Play("wave", 1);
    FrameLoop::Step(0.25);
    EXPECT_FLOAT_EQ(m_arm->GetLocalPosition().x, 2.5f);

    animator.Play("wave", 1);
    FrameLoop::Step(0.5);
    // Now a pose has been shown, and the blend runs: half of 2.5 and half of 5.
    EXPECT_FLOAT_EQ(m_arm->GetLocalPosition().x, (2.5f + 5) / 2);
    // Ends the blend without moving the clip on, so the arm takes the full value for 0.5 s.
    animator.Settle();  // for a picture
    EXPECT_FLOAT_EQ(m_arm->GetLocalPosition().x, 5);
}

// Builds a panel from a template, with its Animator on real time, and drives it by the
// controller's triggers and switches.
TEST_F(AnimationTest, TriggersAndSwitchesChooseTheState) {
    Write("Panel.template.json",
          R"({"components": [{"type": "Animator", "controller": "Popup", "realTime": true},
                             {"type": "Herald"}]})");
    Resources::SetFolders({m_folder});
    SceneObject& panel = World::Instantiate(*Resources::Load<Template>("Panel"));
    auto& animator = *panel.GetComponent<Animator>();
    const auto& herald = *panel.GetComponent<Herald>();
    EXPECT_EQ(animator.GetState(), "idle");
    // The game's time stands still, but an animator on real time has to go on.
    Clock::SetTimeScale(0);
    animator.SetTrigger("open");
    FrameLoop::Step(0.25);
    // Half of the clip: from 0.5 half-way to 1.
    EXPECT_FLOAT_EQ(panel.GetTransform().GetLocalScale().y, 0.75f);
    EXPECT_FLOAT_EQ(herald.alpha, 0.5f);
    // Hidden, it stands still, and then goes on.
    panel.SetActive(false);
    FrameLoop::Step(1);
    panel.SetActive(true);
    FrameLoop::Step(0.125);
    // 0.25 s before it was hidden and 0.125 s after make three quarters of the clip. The second in
    // between doesn't count.
    EXPECT_FLOAT_EQ(herald.alpha, 0.75f);

    // A switch set to the value it has makes no transition, though "off" would lead to "idle".
    animator.SetBool("press", false);  // as it was
    EXPECT_EQ(animator.GetState(), "fade");
    animator.SetBool("press", true);
    EXPECT_EQ(animator.GetState(), "wave");
    animator.SetBool("press", false);
    EXPECT_EQ(animator.GetState(), "idle");

    const int errors = Console::Count(LineKind::Error);
    animator.Play("dance");
    animator.SetTrigger("close");
    // An unknown state and an unknown trigger report one error each and leave the state alone.
    EXPECT_EQ(Console::Count(LineKind::Error), errors + 2);
    EXPECT_EQ(animator.GetState(), "idle");

    Write("Broken.clip.json", "{");
    Resources::SetFolders({m_folder});
    // A clip that can't be parsed gives an empty result instead of an exception.
    EXPECT_FALSE(Resources::Load<AnimationClip>("Broken"));
}

TEST_F(AnimationTest, NamesWhatAClipDoesntFindOnce) {
    const ConsoleLines console;
    Animator& animator = MakeAnimator();
    animator.Play("wave");
    // With the arm in place there is nothing to report.
    EXPECT_EQ(console.Text(), "");
    m_arm->GetObject().Destroy();
    // Played twice without the arm, the clip complains once, or a looping screen would fill the
    // console.
    for (int i = 0; i < 2; ++i) animator.Play("wave");
    ASSERT_EQ(console.lines.size(), 1u) << console.Text();
    EXPECT_EQ(console.lines[0],
              "The clip Wave changes the Position of \"Arm\", which Person doesn't have");
}

// Hides a clip half-way and starts it again on return, with the old run's calls still outstanding.
TEST_F(AnimationTest, AClipThatWasHiddenMakesNoCallsWhenAnotherBegins) {
    // Added before the animator, so its trigger first takes effect when the object is shown again.
    m_object->AddComponent<Opener>();
    MakeAnimator().Play("wave");
    EXPECT_EQ(StepAndTell(0.25), "a");
    m_object->SetActive(false);
    FrameLoop::Step(5);
    m_object->SetActive(true);
    // "a" is from the new run. The "b", "c" and "d" of the old one are dropped, and the five
    // hidden seconds don't make them due.
    EXPECT_EQ(StepAndTell(0), "a");
    EXPECT_EQ(StepAndTell(1), "bcd");
}

// The simple player has no states: it starts the first clip of its list by itself and plays others
// by name.
TEST_F(AnimationTest, SimplePlayersKnowTheirClips) {
    Write("Ring.template.json",
          R"({"components": [{"type": "Animation", "clips": ["Wave", "Fade"]},
                                                   {"type": "Herald"}],
                                    "children": [{"name": "Arm"}]})");
    Resources::SetFolders({m_folder});
    SceneObject& ring = World::Instantiate(*Resources::Load<Template>("Ring"));
    auto& animation = *ring.GetComponent<Animation>();
    const Transform& arm = ring.GetTransform().GetChild(0);
    EXPECT_TRUE(animation.IsPlaying());  // by itself, from the first moment
    FrameLoop::Step(0.5);
    EXPECT_FLOAT_EQ(arm.GetLocalPosition().x, 5);
    FrameLoop::Step(0.5);
    EXPECT_FALSE(animation.IsPlaying());

    // Sets the pose for 0.2 s without starting to play, so the next frame leaves it as it is.
    animation.Sample(0.2f);
    EXPECT_FLOAT_EQ(arm.GetLocalPosition().x, 2);
    FrameLoop::Step(0.5);
    EXPECT_FLOAT_EQ(arm.GetLocalPosition().x, 2);

    animation.SetWrapMode(WrapMode::PingPong);
    animation.Play("Wave");
    FrameLoop::Step(1.75);
    // The way back begins at 1 s, so 1.75 s is the same as 0.25 s: 2.5.
    EXPECT_FLOAT_EQ(arm.GetLocalPosition().x, 2.5f);
    animation.Stop();
    EXPECT_FALSE(animation.IsPlaying());
    EXPECT_FLOAT_EQ(animation.GetClip("Fade")->GetLength(), 0.5f);
    EXPECT_FALSE(animation.GetClip("Dance"));
    animation.SetWrapMode(WrapMode::Default);
    // With this off, showing the object again doesn't start the first clip.
    animation.SetPlayAutomatically(false);
    ring.SetActive(false);
    ring.SetActive(true);
    EXPECT_FALSE(animation.IsPlaying());
}

// Reads a track from JSON, writes it out and reads the copy, so the values below test both
// directions.
TEST_F(AnimationTest, CurvesAreSettings) {
    AnimationTrack curve;
    const auto read = [&](const Json& json) {
        // The reader passes problems to this callback, which turns each into a test failure.
        JsonReader(json, [](const std::string& field, std::string_view problem) {
            ADD_FAILURE() << field << ": " << problem;
        }).Read(curve);
    };
    // A track without keys gives 0 and doesn't fail.
    EXPECT_FLOAT_EQ(curve.At(0.5f).x, 0);
    read(Json::parse(R"({"kind": "Field", "keys": [[0.25, 0], [0.5, 1], [1, 0]]})"));
    const Json copy = JsonWriter().Write(curve);
    // Emptied first, so the values must come from the copy and not from the first reading.
    curve = {};
    read(copy);
    // Before the first key and after the last, the nearest key's value holds. Between them it is
    // linear: 0.375 lies half-way from 0.25 to 0.5 and gives 0.5.
    const float expected[][2] = {{0, 0}, {0.375f, 0.5f}, {0.5f, 1}, {0.75f, 0.5f}, {2, 0}};
    for (const auto& [time, value] : expected) EXPECT_FLOAT_EQ(curve.At(time).x, value) << time;
}

// A model file with one clip, "hop": its node "Arm" goes from 0 to (1, 2, 3) in 2 s.
std::string ModelFile() {
    // Two times, then a position for each: 8 and 24 bytes, as the two buffer views below divide
    // them.
    const float numbers[] = {0, 2, 0, 0, 0, 1, 2, 3};
    std::string json = R"({"asset": {"version": "2.0"}, "nodes": [{"name": "Arm"}],
        "scenes": [{"nodes": [0]}], "buffers": [{"byteLength": 32}],
        "bufferViews": [{"buffer": 0, "byteLength": 8},
                        {"buffer": 0, "byteOffset": 8, "byteLength": 24}],
        "accessors": [{"bufferView": 0, "componentType": 5126, "count": 2, "type": "SCALAR",
                       "min": [0], "max": [2]},
                      {"bufferView": 1, "componentType": 5126, "count": 2, "type": "VEC3"}],
        "animations": [{"name": "hop", "samplers": [{"input": 0, "output": 1}],
                        "channels": [{"sampler": 0, "target": {"node": 0, "path": "translation"}}],
                        "extras": {"loop": true, "events": [
                            {"time": 1, "call": "Tell", "value": "hop"}]}}]})";
    // The binary form of glTF wants its parts in multiples of four bytes; JSON is filled up with
    // spaces. 701 bytes would become 704.
    json.resize((json.size() + 3) / 4 * 4, ' ');
    std::string file = "glTF";
    // Appends four bytes in the machine's own order, which fits the format on little-endian
    // machines.
    const auto number = [&](std::size_t value) {
        const auto word = static_cast<std::uint32_t>(value);
        file.append(reinterpret_cast<const char*>(&word), 4);
    };
    number(2);
    // The whole file: 12 bytes of header, then two parts with 8 bytes of their own header each.
    number(12 + 8 + json.size() + 8 + sizeof numbers);
    number(json.size());
    file += "JSON" + json;
    number(sizeof numbers);
    // The length is given because the name ends in a zero byte, which would otherwise be taken for
    // the string's end and left out.
    file.append("BIN\0", 4).append(reinterpret_cast<const char*>(numbers), sizeof numbers);
    return file;
}

TEST_F(AnimationTest, ModelFilesBringClips) {
    Write("Hop.glb", ModelFile());
    // A clip inside a model is named by the file, "#" and the clip's own name.
    const auto clip = Resources::Load<AnimationClip>("Hop#hop");
    ASSERT_TRUE(clip);
    EXPECT_FLOAT_EQ(clip->GetLength(), 2);
    EXPECT_FALSE(Resources::Load<AnimationClip>("Hop#skip"));

    auto& animator = m_object->AddComponent<Animator>();
    // The model also serves as a controller, with its clip as a state, so no controller file is
    // needed.
    animator.SetController(Resources::Load<AnimatorController>("Hop"));
    animator.Play("hop");
    EXPECT_EQ(StepAndTell(1), "hop");
    // The file's X points the other way.
    EXPECT_EQ(m_arm->GetLocalPosition(), glm::vec3(-0.5f, 1, 1.5f));
    // The loop comes from the model's extras: two more seconds end at 1 s of the second round,
    // where the call is due again.
    EXPECT_EQ(StepAndTell(2), "hop");
}

// The player's own face is kept in shapes that a smile must leave alone.
TEST_F(AnimationTest, ModelsMoveOnlyTheShapesTheyUse) {
    Model model;
    const auto mesh = std::make_shared<Mesh>();
    // The order matters: tracks and weights refer to the shapes by index, 0 for the nose and 1 for
    // the smile.
    mesh->blendShapes = {{"Nose"}, {"Smile"}};
    model.nodes = {{"Arm"}};
    model.nodes[0].mesh = 0;
    model.meshes.resize(1);
    model.meshes[0].mesh = mesh;
    ModelClip smile{"smile", 1};
    // Each key holds a weight for both shapes: 0 and 0, then 0 and 100. The nose stays at 0
    // throughout, so it should get no track.
    smile.tracks = {{0, TrackTarget::BlendShapes, false, {0, 1}, {0, 0, 0, 100}},
                    {0, TrackTarget::Rotation, false, {0, 1}, {0, 0, 0, 1, 0, 1, 0, 0}}};
    const auto clip = AnimationClip::Convert(model, smile);
    // One for the smile and one for the turn. A third would mean that the nose is written as well.
    ASSERT_EQ(clip->GetTracks().size(), 2u);

    auto& face = m_arm->GetObject().AddComponent<SkinnedMeshRenderer>();
    face.SetMesh(mesh);
    // Set before the pose is applied; a track for the nose would put it back to 0.
    face.SetBlendShapeWeight(0, 30);
    AnimationPose pose;
    // The pose is used without an animator, and finds its nodes from the person down.
    pose.Take(clip, *Place());
    pose.Apply(0.5f);
    EXPECT_FLOAT_EQ(face.GetBlendShapeWeight(0), 30);
    EXPECT_FLOAT_EQ(face.GetBlendShapeWeight(1), 50);
    // Half of the half turn.
    EXPECT_NEAR(m_arm->GetLocalAngles().y, 90, 1e-3);
}

}  // namespace
