/*
 * Checks how JSON templates and levels become live objects: nesting, overrides, references, error
 * messages, layout and the order of hooks. A test first writes its files, then calls Start, which
 * registers the component types and builds the engine over that folder. Templates are then copied
 * into the world through Copy, while levels appear during FrameLoop::Step. Teller's shared string
 * records the hooks as they run, and the console holds what the engine had to say about faulty
 * files.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/Teller.h"
#include "engine/object/Levels.h"
#include "engine/object/Template.h"
#include "engine/object/World.h"
#include "engine/resource/Resources.h"
#include "engine/routine/FrameLoop.h"
#include "engine/ui/RectTransform.h"
#include "support/ConsoleLines.h"
#include "support/ContentFolder.h"

using namespace engine;
using testing::HasSubstr;

namespace {

enum class Taste { Plain, Lemon, Cherry };

struct Layer {
    float height = 1;
    Taste taste = Taste::Plain;
    // The names given here are the keys in the file; this also makes a path such as
    // "layers.1.taste" possible in messages.
    void Describe(Fields& fields) {
        fields("height", height);
        fields("taste", taste);
    }
};

// Has a field of each kind that the tests set from a file: text, number, color, list of structs,
// references to objects and components, a resource and a vector.
class CakeStand : public Teller {
public:
    void Describe(Fields& fields) override {
        Teller::Describe(fields);
        fields("title", title);
        fields("count", count);
        fields("color", color);
        fields("layers", layers);
        fields("top", top);
        fields("others", others);
        // The key differs from the member: "note" in a file fills text.
        fields("note", text);
        fields("spot", spot);
    }
    void OnCreate() override {
        Teller::OnCreate();
        // Keeps the title as it was when the hook ran, which shows whether the settings were
        // applied before it.
        titleAtCreate = title;
    }

    std::string title = "none", titleAtCreate;
    int count = 3;
    Color color;
    // Starts with one layer; a list in the file replaces it and doesn't add to it, so two entries
    // give a size of 2.
    std::vector<Layer> layers{{}};
    Ref<SceneObject> top;
    std::vector<Ref<CakeStand>> others;
    std::shared_ptr<TextResource> text;
    glm::vec3 spot{0};
};

class TemplateTest : public testing::Test {
protected:
    // Must come after the files are written. The error cases call it once per round, so
    // registering the same types again has to be harmless.
    void Start() {
        Types::Add<CakeStand>();
        Types::Add<Teller>();
        EngineOptions options;
        options.contentFolders = {content.path};
        engine.emplace(std::move(options));
        console.emplace();
        // The string is static and may still hold the hooks of an earlier test.
        Teller::Take();
    }
    static SceneObject& Copy(const std::string& path) {
        return World::Instantiate(*Resources::Load<Template>(path));
    }

    // Declared before the engine, so the folder outlives it.
    ContentFolder content;
    std::optional<Engine> engine;
    std::optional<ConsoleLines> console;
};

}  // namespace

TEST_F(TemplateTest, NestsWithOverridesAndLeadsReferencesToTheCopy) {
    content.Add("Texts/card.txt", "For two");
    // References are paths: "Plate" starts from the template's root, "/" is that root, "." is the
    // object that holds the component and "./Rim" is a child of it.
    content.Add("Cakes/stand.template.json", R"({
        "tag": "Cake", "layer": 4, "position": [1, 2, 3], "angles": [0, 90, 0],
        "components": [
            {"type": "CakeStand", "title": "inner", "top": "Candle", "others": ["Plate", "/"],
             "layers": [{"height": 2.5, "taste": "Lemon"}, {"taste": "Cherry"}],
             "color": "#FF000080", "note": "Texts/card", "spot": [1, 2.5, 3]},
            {"type": "CakeStand", "title": "second"}
        ],
        "children": [
            {"name": "Candle", "active": false, "components": [{"type": "Teller"}]},
            {"name": "Plate", "components": [{"type": "CakeStand", "top": ".", "others": ["./Rim"]}],
             "children": [{"name": "Rim", "components": [{"type": "CakeStand"}]}]}
        ]})");
    // Overrides the nested template. Components are matched by type and order, so the second
    // CakeStand entry changes the second one, while Teller has no match and is added. Children are
    // matched by name: Plate is changed, Fork is new.
    content.Add("table.template.json", R"({
        "children": [{
            "template": "Cakes/stand", "name": "Stand", "position": [5, 0, 0],
            "components": [{"type": "CakeStand", "title": "outer", "top": "Cloth"},
                           {"type": "CakeStand", "count": 7}, {"type": "Teller"}],
            "remove": ["Candle"],
            "children": [{"name": "Plate", "active": false}, {"name": "Fork"}]
        }, {"name": "Cloth"}]})");
    Start();

    SceneObject& table = Copy("table");
    EXPECT_EQ(console->Text(), "");
    // The file gives its root no name, so the root takes that of the template.
    EXPECT_EQ(table.GetName(), "table");
    Transform& place = *table.GetTransform().Find("Stand");
    EXPECT_EQ(place.GetPosition(), glm::vec3(5, 0, 0));
    EXPECT_NEAR(place.GetLocalAngles().y, 90, 0.01);
    // Tag and layer come from the inner file, as the outer one doesn't mention them; the position
    // above was replaced.
    EXPECT_EQ(place.GetObject().GetTag() + std::to_string(place.GetObject().GetLayer()), "Cake4");
    std::string children;
    for (const Transform* child : place.GetChildren()) children += child->GetName() + " ";
    // Candle is gone, Plate has kept its place and Fork comes after it.
    EXPECT_EQ(children, "Plate Fork ");
    EXPECT_FALSE(place.GetChild(0).GetObject().IsActive());

    const auto stands = place.GetObject().GetComponents<CakeStand>();
    ASSERT_EQ(stands.size(), 2u);
    const CakeStand& first = *stands[0];
    // Already the outer title in the create hook: overrides are applied before it runs.
    EXPECT_EQ(first.titleAtCreate, "outer");
    EXPECT_EQ(first.count, 3);
    EXPECT_EQ(first.color.Text(), "#FF000080");
    ASSERT_EQ(first.layers.size(), 2u);
    EXPECT_EQ(first.layers[0].height, 2.5f);
    EXPECT_EQ(first.layers[1].taste, Taste::Cherry);
    // Written in the outer file, this path starts from the outer root and so reaches an object
    // beside the stand.
    EXPECT_EQ(first.top, &table.GetTransform().Find("Cloth")->GetObject());
    ASSERT_EQ(first.others.size(), 2u);
    EXPECT_EQ(first.others[0], place.GetChild(0).GetObject().GetComponent<CakeStand>());
    // The reference is to a component, so the path to the root leads to the first CakeStand found
    // there.
    EXPECT_EQ(first.others[1], &first);
    EXPECT_EQ(first.others[0]->top, &place.GetChild(0).GetObject());
    EXPECT_EQ(first.others[0]->others[0]->GetName(), "Rim");
    EXPECT_EQ(first.text->GetText(), "For two");
    EXPECT_EQ(first.spot, glm::vec3(1, 2.5, 3));
    // The title comes from the inner file, the count from the outer one.
    EXPECT_EQ(stands[1]->title + std::to_string(stands[1]->count), "second7");
    // Three pairs for the three components on Stand. Plate is inactive, so neither it nor Rim
    // below it runs a hook.
    EXPECT_EQ(Teller::Take(),
              "Stand.create Stand.enable Stand.create Stand.enable Stand.create Stand.enable ");

    // A copy of a live object takes its settings as they are now; what lay inside leads to the
    // copy.
    stands[0]->title = "changed";
    // No enumerator has this value, so the copy has to carry the number itself and can't go by a
    // name.
    stands[0]->layers[0].taste = static_cast<Taste>(200);
    SceneObject& twin = World::Instantiate(place.GetObject(), &table.GetTransform());
    const Ref<CakeStand> copy = twin.GetComponent<CakeStand>();
    EXPECT_EQ(copy->titleAtCreate, "changed");
    EXPECT_EQ(copy->layers[0].taste, static_cast<Taste>(200));
    // Cloth lies outside the copied object, so both point to the same one; the reference in the
    // next check lay inside and is led over to the copy.
    EXPECT_EQ(copy->top, first.top);
    EXPECT_EQ(copy->others[1], copy);
    EXPECT_EQ(copy->text, first.text);
    EXPECT_EQ(twin.GetTransform().GetLocalPosition(), glm::vec3(5, 0, 0));
}

TEST_F(TemplateTest, SaysWhereAFileIsWrongAndGoesOn) {
    // Each text is one faulty file, with the phrases its message must contain. Entries are counted
    // from 0, so "layers.1.taste" is the second layer. 99999999999 is a whole number but too large
    // for an int, which calls for a message other than the one for "x".
    const struct {
        const char* text;
        std::vector<const char*> says;  // beside the file's name
    } cases[] = {
        {R"({"name": "A", )", {"line 1"}},
        {R"([1])", {"an object is expected"}},
        {R"({"components": [{"type": "Oven"}]})", {"there is no component \"Oven\""}},
        {R"({"components": [{"type": "TextResource"}]})", {"there is no component"}},
        {R"({"components": [{"title": "x"}]})", {"needs its \"type\""}},
        {R"({"components": 5})", {"components", "a list is expected"}},
        {R"({"children": {}})", {"children", "a list is expected"}},
        {R"({"children": [{"name": "B", "components": [{"type": "CakeStand", "count": "x"}]}]})",
         {"object \"B\"", "CakeStand.count", "a whole number is expected"}},
        {R"({"components": [{"type": "CakeStand", "count": 99999999999}]})",
         {"CakeStand.count", "out of range"}},
        {R"({"components": [{"type": "CakeStand", "layers": [{}, {"taste": "Salt"}]}]})",
         {"CakeStand.layers.1.taste", "\"Salt\""}},
        {R"({"components": [{"type": "CakeStand", "layers": 1}]})",
         {"CakeStand.layers", "a list is expected"}},
        {R"({"components": [{"type": "CakeStand", "colour": "#FFFFFF"}]})",
         {"CakeStand.colour", "there is no such field"}},
        {R"({"components": [{"type": "CakeStand", "color": "red"}]})", {"\"#RRGGBB\""}},
        {R"({"components": [{"type": "CakeStand", "top": "Cellar/Box"}]})",
         {"CakeStand.top", "\"Cellar/Box\" leads to no SceneObject"}},
        {R"({"components": [{"type": "CakeStand", "note": "Texts/lost"}]})",
         {"CakeStand.note", "there is no TextResource \"Texts/lost\""}},
        {R"({"position": [1, 2]})", {"Transform.position", "3 numbers"}},
        {R"({"layer": 40})", {"layer", "0 to 31"}},
        {R"({"size": 4})", {"Transform.size", "there is no such field"}},
        {R"({"children": [{"template": "nowhere"}]})", {"there is no template \"nowhere\""}},
        {R"({"children": [{"template": "broken"}]})", {"broken", "contains itself"}},
        {R"({"children": [{"template": "good", "remove": ["Z"]}]})", {"no \"Z\" to remove"}},
    };
    for (const auto& one : cases) {
        // The same file is written anew each round. The "good" one is valid, so the last case
        // fails only for the missing child.
        content.Add("broken.template.json", one.text).Add("good.template.json", "{}");
        Start();
        // A file that can't be parsed may give no template; other faults show up only while it is
        // loaded or copied.
        if (const auto source = Resources::Load<Template>("broken")) World::Instantiate(*source);
        const std::string said = console->Text();
        EXPECT_THAT(said, HasSubstr("broken")) << one.text;
        for (const char* words : one.says) EXPECT_THAT(said, HasSubstr(words)) << one.text;
        console.reset();
        // The next round needs a new engine, or the template cached from this round could answer
        // for the new file.
        engine.reset();
    }
}

TEST_F(TemplateTest, RectanglesLieInTheirParents) {
    content.Add("panel.template.json", R"({
        "rect": {"size": [400, 200], "pivot": [0, 0]},
        "children": [{"name": "Bar", "rect": {"anchorMin": [0, 0], "anchorMax": [1, 0],
                                              "size": [-20, 30], "position": [0, 15]}}]})");
    Start();
    // The "rect" entry makes the object's transform a RectTransform, which this cast relies on.
    auto& panel = static_cast<RectTransform&>(Copy("panel").GetTransform());
    const auto& bar = static_cast<const RectTransform&>(panel.GetChild(0));
    EXPECT_EQ(console->Text(), "");
    // The anchors span the full width, so the size is a difference from it: 400 - 20 = 380.
    // Vertically both anchors are 0, and 30 is the height itself.
    EXPECT_EQ(bar.GetSize(), glm::vec2(380, 30));
    // Measured from the parent's pivot in its corner: the middle between the anchors is 200, plus
    // the position of 0 and 15.
    EXPECT_EQ(bar.GetLocalPosition(), glm::vec3(200, 15, 0));
    panel.SetSize({100, 200});
    // 100 - 20 = 80, at once and without a frame between.
    EXPECT_EQ(bar.GetSize(), glm::vec2(80, 30));
}

TEST_F(TemplateTest, LevelsFollowOneAnother) {
    const char* one = R"({"objects": [{"name": "%", "components": [{"type": "Teller"}]}]})";
    for (const std::string name : {"Map", "Spa", "Extra"}) {
        // Puts the level's name in place of the mark, in a copy made for each round.
        std::string text = one;
        content.Add("Levels/" + name + ".level.json", text.replace(text.find('%'), 1, name));
    }
    content.Add("Levels/Torn.level.json", "{");
    Start();
    std::vector<std::string> loaded;
    Levels::Loaded().Add([&](int index, const std::string& name) {
        // Written into the hooks' string, so the event's place among them can be seen.
        Teller::told += "loaded ";
        loaded.push_back(name + std::to_string(index));
    });
    const auto step = [] {
        FrameLoop::Step(0.1);
        return Teller::Take();
    };

    const auto map = Levels::Load("Map");
    // Load only asks for the level; nothing appears before the next frame.
    EXPECT_TRUE(Levels::IsLoading() && !map->IsDone() && Levels::CurrentName().empty());
    EXPECT_EQ(step(), "Map.create Map.enable loaded Map.start Map.frame ");
    EXPECT_TRUE(map->IsDone() && !Levels::IsLoading());

    // A marked object outlives its level, also from within a dying parent.
    SceneObject& pocket = SceneObject::Create("pocket", &World::Find("Map")->GetTransform());
    SceneObject& coin = SceneObject::Create("coin", &pocket.GetTransform());
    // Only the coin is marked. Its parent belongs to Map and goes with it, so the coin has to be
    // taken out first.
    coin.Persist();
    Ref<SceneObject> marked = &coin, left = &pocket;

    // Old hooks run under the old name, new ones under the new name.
    auto& watcher = SceneObject::Create("watcher").AddComponent<Teller>();
    // Drops the watcher's create and enable hooks, so that the next step starts from an empty
    // string.
    Teller::Take();
    std::string nameAtEnd;
    struct Witness : Component {
        std::string* name = nullptr;
        void OnDestroy() override { *name = Levels::CurrentName(); }
    };
    watcher.GetObject().AddComponent<Witness>().name = &nameAtEnd;
    // Takes effect within the next step, before the level changes. The watcher therefore never
    // gets a first frame.
    watcher.GetObject().Destroy();
    Levels::Load("Spa");
    EXPECT_EQ(step(),
              "watcher.disable watcher.destroy Map.disable Map.destroy Spa.create Spa.enable "
              "loaded Spa.start Spa.frame ");
    EXPECT_EQ(nameAtEnd, "Map");
    EXPECT_EQ(Levels::CurrentName(), "Spa");
    // A Ref turns false once its object is gone: the pocket is, the coin isn't.
    EXPECT_TRUE(marked && !left);
    EXPECT_EQ(marked->GetTransform().GetParent(), nullptr);

    // Put beside the level, when it is allowed to appear.
    const auto extra = Levels::LoadAdditive("Extra");
    extra->AllowActivation(false);
    // Both steps give the same text, so it doesn't matter which of them is evaluated first.
    EXPECT_EQ(step() + step(), "Spa.frame Spa.frame ");
    // A load that is ready but held back stays at 0.9 until it may activate.
    EXPECT_EQ(extra->Progress(), 0.9f);
    extra->AllowActivation(true);
    // The first-frame hook of the new object comes before the frame hooks of all, including the
    // older Spa.
    EXPECT_EQ(step(), "Extra.create Extra.enable loaded Extra.start Spa.frame Extra.frame ");
    EXPECT_EQ(Levels::CurrentName(), "Spa");

    // Held back by somebody who has gone.
    Levels::LoadAdditive("Extra")->AllowActivation(false);
    step();
    // With nobody left to allow it, the load is given up and doesn't block later ones; the list at
    // the end has no second Extra.
    EXPECT_FALSE(Levels::IsLoading());

    // What can't be opened leaves everything as it is.
    for (const char* name : {"Torn", "Nowhere"}) {
        const auto load = Levels::Load(name);
        // Not even a failed Load, which would replace the level, may touch the objects in place.
        EXPECT_EQ(step(), "Spa.frame Extra.frame ");
        EXPECT_TRUE(load->IsDone() && load->HasFailed());
    }
    EXPECT_TRUE(console->Have("Levels/Torn.level.json is broken")) << console->Text();
    EXPECT_TRUE(console->Have("Levels/Nowhere.level.json is missing"));
    // The numbers fit the level names in sorted order, not the order of loading. Failed loads
    // raise no event.
    EXPECT_THAT(loaded, testing::ElementsAre("Map1", "Spa2", "Extra0"));
}

// Whatever the order in the file: a level's first create hook can use all of it.
TEST_F(TemplateTest, ALevelIsThereWhenItsHooksRun) {
    struct Finder : Component {
        // Looks for an object that comes later in the file, which works only if all of the level's
        // objects exist before the first create hook.
        void OnCreate() override { last = World::Find("Last"); }
        Ref<SceneObject> last;
    };
    content.Add("Levels/Map.level.json",
                R"({"objects": [{"name": "First", "components": [{"type": "Finder"}]},
                                {"name": "Last"}]})");
    Start();
    // Has to be registered before the level is opened, or "Finder" would be an unknown component.
    Types::Add<Finder>();
    Levels::Load("Map");
    FrameLoop::Step(0.1);
    ASSERT_TRUE(World::Find("First"));
    EXPECT_TRUE(World::Find("First")->GetComponent<Finder>()->last);
}
