/*
 * Tests contexts, which hand out objects by type, fill the fields that views and commands ask for,
 * and run commands when a signal is dispatched. The small classes at the top append a word to one
 * shared string whenever something happens to them, so a test checks order and number of calls by
 * comparing a single line. Each test starts with two contexts, main and child, and much of what it
 * checks is which of them answers a request.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <stdexcept>

#include "engine/Engine.h"
#include "engine/ioc/Context.h"
#include "engine/ioc/Injector.h"
#include "engine/ioc/Promise.h"
#include "engine/ioc/View.h"
#include "engine/routine/FrameLoop.h"
#include "support/ConsoleLines.h"

using namespace engine;

namespace {

// Shared by all the classes below. Take reads and empties it, so each expectation sees just what
// was told since the last one.
std::string told;

class IKitchen {
public:
    virtual ~IKitchen() = default;
    virtual std::string Name() const = 0;
};
class Pantry;
// Kitchen and Pantry ask for each other. OnInjected says "bare" if the field is still empty, so
// the log shows both the order and whether the circle was closed in time.
class Kitchen : public Object, public IKitchen {
public:
    void Inject(Injector& injector) override { injector(pantry); }
    void OnInjected() override { told += pantry ? "kitchen " : "bare "; }
    std::string Name() const override { return "kitchen"; }
    Ref<Pantry> pantry;
};
class SmallKitchen : public Kitchen {};
class Pantry : public Object {
public:
    void Inject(Injector& injector) override { injector(kitchen); }
    void OnInjected() override { told += kitchen ? "pantry " : "bare "; }
    Ref<IKitchen> kitchen;
};
// Fails after it was made and filled, so a view can still receive it although its start threw.
class Stubborn : public Object {
public:
    void OnInjected() override { throw std::runtime_error("stuck"); }
};
class Spoon : public Object {};
class Lost : public Object {};

class OrderSignal : public Signal<int, Ref<Spoon>> {};
class DoneSignal : public Signal<> {};

class Guest : public View {
public:
    void Inject(Injector& injector) override {
        injector(kitchen);
        injector(stubborn);
        injector(spoon);
        injector(lost);
        injector(signal);
    }
    Ref<IKitchen> kitchen;
    Ref<Stubborn> stubborn;
    Ref<Spoon> spoon;
    Ref<Lost> lost;
    Ref<DoneSignal> signal;
};

class Step : public Command {
public:
    // Lets a test release or fail a command after Execute has returned. Index 0 is the first Bake
    // run in the test.
    static inline std::vector<Ref<Step>> held;
    void Tell(const std::string& what) { told += ClassName() + what + " "; }
};
class Bake : public Step {
public:
    void Inject(Injector& injector) override {
        injector(count);
        injector(spoon);
        injector(kitchen);
    }
    void Execute() override {
        // With a count of 3, no spoon and no kitchen bound this gives "Bake3-? ".
        Tell(std::to_string(count) + (spoon ? "+" : "-") + (kitchen ? "" : "?"));
        // Keeps the command open after Execute returns; a sequence waits here until Release or
        // Fail is called.
        Retain();
        held.push_back(this);
    }
    int count = 0;
    Ref<Spoon> spoon;
    Ref<IKitchen> kitchen;
};
// Releases before it has retained, then adds a balanced pair. The sequence must still move on just
// once, so Serve is told a single time.
class ReleaseFirst : public Step {
public:
    void Execute() override {
        Tell("");
        Release();
        Retain();
        Release();
    }
};
// Throws while retained. The error itself has to end the command, since no Release will ever
// follow.
class Burn : public Step {
public:
    void Execute() override {
        Tell("");
        Retain();
        throw std::runtime_error("burnt");
    }
};
class Serve : public Step {
public:
    void Execute() override { Tell(""); }
};

// Ties a context to a scene object. The context is created from the holder, so the pointer stays
// null until MakeContext sets it.
class Holder : public Component, public IContextView {
public:
    Context* GetContext() const override { return context; }
    Context* context = nullptr;
};

class ContextTest : public testing::Test {
protected:
    // Both are static and outlive a test; leftovers would shift the indices into held and spoil
    // the first comparison.
    ContextTest() {
        told.clear();
        Step::held.clear();
    }
    static std::string Take() { return std::exchange(told, {}); }
    static Context& MakeContext(const char* name) {
        auto& holder = SceneObject::Create(name).AddComponent<Holder>();
        holder.context = &Context::Create<Context>(holder);
        return *holder.context;
    }

    // The engine comes first because the contexts need scene objects. Main is made before child:
    // child finds main's cross-context bindings, and what child binds that way is found in main.
    Engine engine{EngineOptions{}};
    ConsoleLines console;
    Context& main = MakeContext("main");
    Context& child = MakeContext("child");
};

}  // namespace

TEST_F(ContextTest, BindsInEveryForm) {
    InjectionBinder& injections = main.Injections();
    // One binding under two keys, so asking for IKitchen or for Kitchen gives the same instance.
    injections.Bind<IKitchen>().And<Kitchen>().To<Kitchen>().ToSingleton().CrossContext();
    injections.Bind<Pantry>().ToSingleton();
    injections.Bind<Spoon>();
    // Two that need each other, asked for through the child: filled where the binding was made.
    const Ref<IKitchen> kitchen = child.Injections().GetInstance<IKitchen>();
    // The kitchen is made first, but filling it makes the pantry, which already receives the
    // unfinished kitchen. So the pantry is done first and neither is bare.
    EXPECT_EQ(Take(), "pantry kitchen ");
    EXPECT_EQ(kitchen, main.Injections().GetInstance<Kitchen>());
    EXPECT_EQ(main.Injections().GetInstance<Pantry>()->kitchen, kitchen);
    // Without ToSingleton each request makes a new object.
    EXPECT_NE(injections.GetInstance<Spoon>(), injections.GetInstance<Spoon>());
    // A context's own binding comes first, for itself alone.
    child.Injections().Bind<IKitchen>().To<SmallKitchen>().ToSingleton();
    EXPECT_NE(child.Injections().GetInstance<IKitchen>(), kitchen);
    EXPECT_EQ(main.Injections().GetInstance<IKitchen>(), kitchen);
    // A value may be none, which is not the same as nothing.
    child.Injections().Bind<Pantry>().ToValue(nullptr);
    EXPECT_TRUE(child.Injections().GetBinding<Pantry>());
    EXPECT_FALSE(child.Injections().GetInstance<Pantry>());
    EXPECT_FALSE(child.Injections().GetBinding<Lost>());
}

TEST_F(ContextTest, FillsViewsAsFarAsItCan) {
    main.Injections().Bind<IKitchen>().To<Kitchen>().ToSingleton();
    main.Injections().Bind<Stubborn>().ToSingleton();
    main.Injections().Bind<Spoon>();
    // Below a context's object it registers at once, elsewhere with the root before its first
    // frame.
    auto& guest =
        SceneObject::Create("guest", &main.ViewObject()->GetTransform()).AddComponent<Guest>();
    auto& late = SceneObject::Create("late").AddComponent<Guest>();
    EXPECT_TRUE(guest.IsRegistered() && !late.IsRegistered());
    FrameLoop::Step(0.1);
    EXPECT_TRUE(late.kitchen);

    EXPECT_TRUE(guest.kitchen && guest.stubborn && guest.spoon && guest.signal);
    // The test never binds DoneSignal, yet both views get one, and the same one. Spoon is bound
    // without ToSingleton, so each view has its own.
    EXPECT_EQ(guest.signal, late.signal);
    EXPECT_NE(guest.spoon, late.spoon);
    EXPECT_FALSE(guest.lost);
    // Both guests lack it, but the console gets the line once.
    EXPECT_EQ(std::count(console.lines.begin(), console.lines.end(),
                         "Nothing is bound to Lost, which Guest asks for."),
              1);
    EXPECT_TRUE(console.Have("while starting Stubborn: stuck")) << console.Text();
    // What was made for one view alone goes with it.
    const Ref<Spoon> spoon = guest.spoon;
    guest.GetObject().Destroy();
    FrameLoop::Step(0.1);
    // The ref held here doesn't keep the spoon alive; it turns empty when the guest's spoon goes.
    EXPECT_TRUE(!spoon && late.spoon);
}

TEST_F(ContextTest, RunsCommandsInSequence) {
    main.Commands()
        .Bind<OrderSignal>()
        .To<Bake>()
        .To<Burn>()
        .To<ReleaseFirst>()
        .To<Serve>()
        .InSequence()
        .Once();
    // Binding commands to the signal is enough to make it available from the injections.
    const auto signal = main.Injections().GetInstance<OrderSignal>();
    // With Spoon bound, the injector could make one for Bake. The null in the payload must win,
    // which Bake shows with "-".
    main.Injections().Bind<Spoon>();
    signal->AddListener([](int number, Ref<Spoon>) { told += std::to_string(number) + " "; });
    signal->Dispatch(3, nullptr);  // an empty payload stays empty
    // The listener is told before the first command. Bake is retained, so Burn hasn't had its
    // turn.
    EXPECT_EQ(Take(), "3 Bake3-? ");
    // The next command is made when its turn comes; an error in one doesn't hold the others.
    FrameLoop::Step(0.1);
    Step::held[0]->Release();
    // A second Release on a finished command must not push the sequence on again; each name still
    // appears once.
    Step::held[0]->Release();
    EXPECT_EQ(Take(), "Burn ReleaseFirst Serve ");
    signal->Dispatch(4, nullptr);
    // Once removed the commands after the first dispatch, so just the listener answers.
    EXPECT_EQ(Take(), "4 ");
    FrameLoop::Step(0.1);
    EXPECT_FALSE(Step::held[0]);

    // Side by side, and ended by one that fails.
    main.Commands().Bind<DoneSignal>().To<ReleaseFirst>().To<Burn>().To<Serve>();
    main.Injections().GetInstance<DoneSignal>()->Dispatch();
    EXPECT_EQ(Take(), "ReleaseFirst Burn Serve ");
    main.Commands().Bind<OrderSignal>().To<Bake>().To<Serve>().InSequence();
    signal->Dispatch(5, nullptr);
    // Dispatching 4 ran no Bake, so the one from dispatching 5 has index 1. Unlike Release, Fail
    // drops the rest, and Serve is never told.
    Step::held[1]->Fail();
    EXPECT_EQ(Take(), "5 Bake5-? ");
}

TEST_F(ContextTest, ReadsBindingsFromText) {
    // Text names types by string, so they have to be registered first; Kitchen is registered
    // together with the interface it can stand for.
    Types::Add<Kitchen, IKitchen>();
    Types::Add<Spoon>();
    InjectionBinder& binder = child.Injections();
    binder.ConsumeBindings(
        R"([{"Bind": "IKitchen", "To": "Kitchen", "Options": ["ToSingleton", "CrossContext"]}])");
    // The text was read by child, but the option CrossContext makes the binding reach main.
    EXPECT_EQ(main.Injections().GetInstance<IKitchen>()->Name(), "kitchen");
    // A target that no type is registered for is an InjectionError. Text of the wrong shape, a
    // type that doesn't fit its key or an unknown option is a BinderError.
    EXPECT_THROW(binder.ConsumeBindings(R"([{"Bind": "IKitchen", "To": "Cellar"}])"),
                 InjectionError);
    for (const char* text :
         {"", "{}", "[1]", R"([{"To": "Spoon"}])", R"([{"Bind": "IKitchen", "To": "Spoon"}])",
          R"([{"Bind": "Spoon", "Options": ["Twice"]}])"})
        EXPECT_THROW(binder.ConsumeBindings(text), BinderError) << text;
    // The brackets match, so only their depth is at fault. A reader that calls itself for each
    // level could run out of stack here instead of throwing.
    const std::string deep = std::string(100000, '[') + std::string(100000, ']');
    EXPECT_THROW(binder.ConsumeBindings("[{\"Bind\": " + deep + "}]"), BinderError);
    // The entry with the unknown option named Spoon too; a rejected text leaves no such binding
    // behind.
    EXPECT_FALSE(binder.GetBinding<Spoon>());
}

TEST_F(ContextTest, PromisesSettleOnce) {
    const Promise<int> promise;
    promise.Then([](int value) { told += "a" + std::to_string(value) + " "; });
    // Adds a callback while the promise is settling and then throws. The new one must still run,
    // and the error must not reach Resolve.
    promise.Then([&](int) {
        promise.Then([](int) { told += "inner "; });
        throw std::runtime_error("callback");
    });
    promise.OnFail([](const std::string&) { told += "never "; });
    promise.Resolve(1);
    promise.Resolve(2);
    promise.Fail("late");
    // Comes after the promise is settled, so it runs at once, with the first value: 2 and "late"
    // were ignored.
    promise.Then([](int value) { told += "b" + std::to_string(value) + " "; });
    EXPECT_EQ(Take(), "a1 inner b1 ");
    const Promise<> failed;
    failed.OnFail([](const std::string& reason) { told += reason; });
    failed.Fail("rain");
    EXPECT_TRUE(failed.HasFailed() && Take() == "rain");
}
