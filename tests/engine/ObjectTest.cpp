/*
 * Pins down the life of scene objects: the order of their hooks, what a hook may do to the objects
 * around it, how searches and references treat hidden or destroyed ones, and how transforms and
 * events behave. Components write "object.hook" into a record shared by all tellers, which Take
 * returns and empties, so a test acts, takes the text and compares it. Hooks for creating,
 * enabling and disabling run inside the call that causes them, while start and frame wait for a
 * step. Each test begins with an emptied record and an engine of its own.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <functional>
#include <stdexcept>

#include "engine/Engine.h"
#include "engine/Teller.h"
#include "engine/object/World.h"
#include "engine/routine/FrameLoop.h"
#include "engine/routine/Routine.h"
#include "support/ConsoleLines.h"

using namespace engine;
using testing::HasSubstr;

namespace {

// Runs a piece of the test in a hook.
class Doer : public Teller {
public:
    std::function<void(Doer&)> onCreate, onDisable, onDestroy;
    void OnCreate() override {
        // The record is written before the test's own function runs, so a hook that throws or
        // destroys its object still shows up in the text.
        Teller::OnCreate();
        if (onCreate) onCreate(*this);
    }
    void OnDisable() override {
        Teller::OnDisable();
        if (onDisable) onDisable(*this);
    }
    void OnDestroy() override {
        Teller::OnDestroy();
        if (onDestroy) onDestroy(*this);
    }
};

// Not a Component itself, so finding a Bell through it proves that searches cast across to
// interfaces. The virtual destructor makes it polymorphic, which such a cast needs.
class IBell {
public:
    virtual ~IBell() = default;
};
class Bell : public Component, public IBell {};

class ObjectTest : public testing::Test {
protected:
    // The record outlives a test, so leftovers of the one before are dropped here.
    ObjectTest() { Teller::Take(); }
    static SceneObject& Make(const std::string& name, SceneObject* parent = nullptr) {
        return SceneObject::Create(name, parent ? &parent->GetTransform() : nullptr);
    }
    static std::string Frame() {
        FrameLoop::Step(0.1);
        return Teller::Take();
    }

    // Declared first, so the engine exists before the console lines are gathered and ends after
    // them.
    Engine engine{EngineOptions{}};
    ConsoleLines console;
};

}  // namespace

TEST_F(ObjectTest, HooksFollowActivity) {
    SceneObject& house = Make("house");
    SceneObject& door = Make("door", &house);
    house.SetActive(false);
    house.AddComponent<Teller>();
    auto& teller = door.AddComponent<Teller>();
    // Nothing below a hidden object is created, even in a frame step; door is active itself but
    // hidden by house.
    EXPECT_EQ(Frame(), "");
    house.SetActive(true);
    // Parents come before children, and a component is created and enabled before the next one is
    // created.
    EXPECT_EQ(Teller::Take(), "house.create house.enable door.create door.enable ");
    // All starts come before the first frame hook. They happen once: switching off and on later
    // brings no second start.
    EXPECT_EQ(Frame(), "house.start door.start house.frame door.frame ");
    // Switched off by itself, a component keeps the others going.
    teller.SetEnabled(false);
    EXPECT_EQ(Frame(), "door.disable house.frame ");
    teller.SetEnabled(true);
    house.SetActive(false);
    EXPECT_EQ(Teller::Take(), "door.enable house.disable door.disable ");
    house.Destroy();
    // No disable here, since hiding the house had already brought it.
    EXPECT_EQ(Frame(), "house.destroy door.destroy ");
}

TEST_F(ObjectTest, ACreateHookMayHideOrDestroyItsObject) {
    SceneObject& mould = Make("cake");
    mould.SetActive(false);
    auto& first = mould.AddComponent<Doer>();
    mould.AddComponent<Teller>();
    Make("candle", &mould).AddComponent<Teller>();

    // Hiding the object in its first create hook stops the walk: this component isn't enabled, and
    // neither the Teller beside it nor the candle is created.
    first.onCreate = [](Doer& self) { self.GetObject().SetActive(false); };
    mould.SetActive(true);
    EXPECT_EQ(Teller::Take(), "cake.create ");
    mould.SetActive(true);
    // The second showing picks up where the first stopped: the Doer is only enabled, as it had
    // been created, and the rest get both hooks.
    EXPECT_EQ(Teller::Take(), "cake.enable cake.create cake.enable candle.create candle.enable ");

    SceneObject& other = Make("other");
    other.SetActive(false);
    other.AddComponent<Doer>().onCreate = [](Doer& self) { self.GetObject().Destroy(); };
    other.AddComponent<Teller>();
    other.SetActive(true);
    EXPECT_EQ(Teller::Take(), "other.create ");
    // Clears away the cake so that its frame hooks don't mix into the next record.
    mould.DestroyNow();
    Teller::Take();
    // One destroy and no disable: the Doer was created but never enabled, and the Teller after it
    // was never created, so it has nothing to end.
    EXPECT_EQ(Frame(), "other.destroy ");
}

TEST_F(ObjectTest, ADisableHookMayDestroyWhatIsHiddenAfterIt) {
    SceneObject& room = Make("room");
    SceneObject& lamp = Make("lamp", &room);
    // The lamp goes while its room is still being hidden, so the walk reaches an object that no
    // longer exists. Its hooks must run once, inside DestroyNow.
    room.AddComponent<Doer>().onDisable = [&](Doer&) { lamp.DestroyNow(); };
    lamp.AddComponent<Teller>();
    Teller::Take();
    room.SetActive(false);
    EXPECT_EQ(Teller::Take(), "room.disable lamp.disable lamp.destroy ");
}

TEST_F(ObjectTest, DestroyedObjectsAreAbsentAtOnce) {
    // Static, so that the lambda without captures further down can use it.
    static Ref<Bell> remembered;
    SceneObject& room = Make("room");
    SceneObject& shelf = Make("shelf", &room);
    remembered = &shelf.AddComponent<Bell>();
    auto& teller = shelf.AddComponent<Teller>();
    Frame();

    shelf.Destroy();
    // A second Destroy changes nothing; the hooks still run once.
    shelf.Destroy();
    EXPECT_FALSE(remembered);
    EXPECT_EQ(remembered, nullptr);
    EXPECT_EQ(remembered->GetName(), "shelf");  // the memory stays for the rest of the frame
    EXPECT_EQ(room.GetTransform().ChildCount(), 0u);
    EXPECT_FALSE(World::Find("shelf"));
    EXPECT_FALSE(World::FindComponent<IBell>(true));
    // Refused with a console line instead of an exception, so the caller goes on.
    teller.StartRoutine([]() -> Routine { co_return; }());
    EXPECT_TRUE(console.Have("can't start on shelf, which is destroyed")) << console.Text();
    EXPECT_EQ(Teller::Take(), "");
    EXPECT_EQ(Frame(), "shelf.disable shelf.destroy ");
    // After the frame the memory is gone, and using the reference throws an error that names its
    // type.
    EXPECT_THAT([] { remembered->GetName(); },
                testing::ThrowsMessage<std::runtime_error>(HasSubstr("no Bell")));
    // The destructor is the only member IBell has to name. It never runs, because the empty
    // reference throws first.
    EXPECT_THAT([] { Ref<IBell>()->~IBell(); },
                testing::ThrowsMessage<std::runtime_error>(HasSubstr("no IBell")));

    // The second form runs the hooks inside the call, what they destroy follows in the same frame.
    SceneObject& friendly = Make("friend");
    friendly.AddComponent<Teller>();
    room.AddComponent<Bell>();
    room.AddComponent<Doer>().onDestroy = [&](Doer& self) {
        // While the room goes, a search result already compares equal to nullptr, as for anyone
        // else, yet the sibling can be reached through the arrow.
        EXPECT_EQ(self.GetComponent<IBell>(), nullptr);
        EXPECT_EQ(self.GetComponent<Bell>()->GetName(), "room");  // the last hooks may still use it
        friendly.Destroy();
    };
    Teller::Take();
    room.DestroyNow();
    EXPECT_EQ(Teller::Take(), "room.disable room.destroy ");
    EXPECT_EQ(Frame(), "friend.disable friend.destroy ");
    EXPECT_EQ(World::ObjectCount(), 0u);
}

TEST_F(ObjectTest, AnErrorInAHookCostsNobodyElse) {
    SceneObject& row = Make("row");
    row.SetActive(false);
    // Throws from both the create and the disable hook. Each error is caught on its own and
    // logged, so the failed create is still followed by enable, and the child below goes through
    // all its hooks.
    const auto fail = [](Doer&) { throw std::runtime_error("out of icing"); };
    auto& broken = row.AddComponent<Doer>();
    broken.onCreate = broken.onDisable = fail;
    Make("next", &row).AddComponent<Teller>();
    row.SetActive(true);
    row.DestroyNow();
    // Destroying runs in two passes: first everything is disabled, parent before child, then
    // everything is destroyed.
    EXPECT_EQ(Teller::Take(),
              "row.create row.enable next.create next.enable "
              "row.disable next.disable row.destroy next.destroy ");
    EXPECT_TRUE(console.Have("while creating a component: out of icing")) << console.Text();
    EXPECT_TRUE(console.Have("while disabling a component: out of icing"));
}

TEST_F(ObjectTest, SearchesGoByClassAndInterface) {
    SceneObject& top = Make("top");
    SceneObject& left = Make("left", &top);
    SceneObject& deep = Make("deep", &left);
    SceneObject& right = Make("right", &top);
    deep.AddComponent<Bell>();
    auto& second = right.AddComponent<Bell>();
    right.SetTag("Finish");

    // Goes down a branch to its end before the next one, so "deep" wins over "right", although
    // that is nearer to the top.
    EXPECT_EQ(top.GetComponentInChildren<Bell>()->GetName(), "deep");
    left.SetActive(false);
    // Hiding left hides deep too, so only the bell on the right remains for a search that passes
    // over hidden objects.
    EXPECT_EQ(top.GetComponentInChildren<IBell>(), Ref<IBell>(&second));
    EXPECT_EQ(top.GetComponentsInChildren<Bell>(true).size(), 2u);
    // Asking an object directly finds its component even while the object is hidden.
    EXPECT_TRUE(deep.GetComponent<IBell>());
    // The search upwards begins with the object itself.
    EXPECT_EQ(deep.GetComponentInParent<Transform>(), &deep.GetTransform());
    EXPECT_EQ(World::FindComponents<IBell>().size(), 1u);
    EXPECT_EQ(World::FindByTag("Finish"), &right);

    left.SetActive(true);
    // A path may begin at any object, but one with a leading slash must begin at a root.
    for (const char* path : {"deep", "left/deep", "top/left/deep", "/top/left/deep"})
        EXPECT_EQ(World::Find(path), &deep) << path;
    // Fails for a root that isn't one, a step left out, different case and an empty path.
    for (const char* path : {"/deep", "/left/deep", "top/deep", "Deep", ""})
        EXPECT_EQ(World::Find(path), nullptr) << path;
}

TEST_F(ObjectTest, PlacesFollowTheirParents) {
    Transform& table = Make("table").GetTransform();
    Transform& cup = Make("cup").GetTransform();
    table.SetLocalPosition({10, 0, 0});
    table.SetLocalAngles({0, 90, 0});
    table.SetLocalScale({2, 2, 2});
    cup.SetLocalPosition({1, 2, 3});

    const auto near = [](const glm::vec3& a, const glm::vec3& b) {
        return glm::length(a - b) < 1e-4f;
    };
    // By default the cup keeps its place in the world, so its local values change to make up for
    // the table: a scale of 1 below a scale of 2 becomes 0.5.
    cup.SetParent(&table);
    EXPECT_TRUE(near(cup.GetPosition(), {1, 2, 3}));
    EXPECT_TRUE(near(cup.GetWorldScale(), {1, 1, 1}));
    cup.SetParent(nullptr);
    // With false the local values stay and the place in the world changes.
    cup.SetParent(&table, false);
    EXPECT_TRUE(near(cup.GetLocalPosition(), {1, 2, 3}));
    // Scaled by 2, (1, 2, 3) becomes (2, 4, 6); the quarter turn about Y takes it to (6, 4, -2),
    // and the table adds 10 to x.
    EXPECT_TRUE(near(cup.GetPosition(), {16, 4, -2}));
    // The cup is below the table, so this would close a circle and is ignored.
    table.SetParent(&cup);  // not below itself
    EXPECT_EQ(table.GetParent(), nullptr);

    // Below a parent of scale 0 there is no place in the world to keep.
    Transform& nothing = Make("nothing").GetTransform();
    nothing.SetLocalScale({0, 0, 0});
    const glm::vec3 local = cup.GetLocalPosition();
    cup.SetParent(&nothing);
    EXPECT_TRUE(near(cup.GetLocalPosition(), local));

    for (const char* name : {"a", "b", "c"}) Make(name, &table.GetObject());
    // An index past the end means last: a, b, c becomes b, c, a. Then c, now at 1, goes to the
    // front: c, b, a.
    table.GetChild(0).SetSiblingIndex(99);
    table.GetChild(1).SetSiblingIndex(0);
    std::string order;
    for (const Transform* child : table.GetChildren()) order += child->GetName();
    EXPECT_EQ(order, "cba");
}

TEST_F(ObjectTest, ListenersMayChangeTheEventTheyHear) {
    Event<int> event;
    auto& a = Make("a").AddComponent<Teller>();
    auto& b = Make("b").AddComponent<Teller>();
    Teller::Take();
    // The handler refers to itself by reference to be removed by identity, so it must outlive the
    // event's use of it.
    const Handler<int> once(&a, [&](int number) {
        a.Tell(std::to_string(number));
        event.Remove(once);
        event.Add(&a, [&](int) { a.Tell("late"); });
        b.GetObject().Destroy();
        if (number == 1) event.Invoke(2);
        throw std::runtime_error("listener");
    });
    event.Add(once);
    event.Add(&b, [&](int) { b.Tell("heard"); });
    event.Invoke(1);
    // Inside Invoke(1) the nested Invoke(2) skips the removed handler and the destroyed b, and
    // calls only the late one. The outer call, which survives the exception, doesn't call what was
    // added while it ran, so "a.late" appears once.
    EXPECT_EQ(Teller::Take(), "a.1 a.late ");
    EXPECT_TRUE(console.Have("calling a listener: listener"));
}
