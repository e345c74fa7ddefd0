/*
 * Checks how the resolver finds a provider for an interface: by priority, past those that fail,
 * and with only one start for each provider. Get has two forms here. The plain one must answer
 * within the call, while the one with a handler may wait for frames, so those tests move time with
 * Step. The providers count their starts, which shows whether they were tried or shared.
 */
#include "kernel/services/ServiceResolver.h"

#include <limits>

#include "core/logging/LoggerModules.h"
#include "core/tasks/TaskFactory.h"
#include "kernel/KernelFixture.h"
#include "kernel/services/ComponentService.h"

namespace game {
namespace {

class IGreeter : public virtual IService {};
class IWaiter : public virtual IService {};

class Provider : public Object, public IGreeter, public IWaiter {
public:
    // With 0 frames the initialiser ends without waiting, so even the plain Get can use the
    // provider.
    explicit Provider(int frames, bool works = true) : m_frames(frames), m_works(works) {}
    TaskPtr GetInitializer(IServiceResolver& resolver) override {
        ++starts;
        const RoutineFactory init = [this] { return Init(); };
        // The routine works on this object through the captured pointer, so the provider has to
        // outlive its task.
        return resolver.TaskFactory()->FromEnumerableAction(init);
    }
    int starts = 0;

private:
    Routine Init() {
        for (int i = 0; i < m_frames; ++i) co_yield NextFrame;
        if (!m_works) throw std::runtime_error("broken");
    }
    int m_frames;
    bool m_works;
};

class Refusing : public Object, public IGreeter {
public:
    TaskPtr GetInitializer(IServiceResolver&) override { throw std::runtime_error("not today"); }
};

class ServiceResolverTest : public KernelTest {
protected:
    void SetUp() override {
        StartEngine();
        factory = &SceneObject::Create("host").AddComponent<game::TaskFactory>();
        resolver = MakeOwned<ServiceResolver>(factory, LoggerModules::GameApplication);
        // Only these two interfaces are announced, which is why the resolver built by hand further
        // down complains about IGreeter.
        resolver->AddServices({ServiceType::Of<IGreeter>(), ServiceType::Of<IWaiter>()});
    }
    Ref<game::TaskFactory> factory;
    Owned<ServiceResolver> resolver;
};

TEST_F(ServiceResolverTest, TriesProvidersByPriorityThenFactories) {
    // Added out of order on purpose. By priority, broken at 1 comes first, then endless at 2, then
    // late at 3.
    Provider late(0), broken(0, false), endless(std::numeric_limits<int>::max());
    resolver->AddProvider(&late, 3);
    resolver->AddProvider(&broken, 1);
    // It waits for frames that never come within the call, and is given up.
    resolver->AddProvider(&endless, 2);
    // Shortens the static time limit for tasks that are run within a call, so that endless is
    // given up after 0.01 seconds. The old value is put back below.
    const double longest = std::exchange(CoroutineTask::LongestHandle, 0.01);
    resolver->AddProvider(&late, 0);  // known already: keeps its place
    EXPECT_TRUE(Saw("provider Provider already handled by this container"));

    // If the second AddProvider had moved late to priority 0, it would have answered first and the
    // other two would have no starts.
    EXPECT_EQ(resolver->Get<IGreeter>().As<Provider>(), &late);
    CoroutineTask::LongestHandle = longest;
    EXPECT_EQ(broken.starts, 1);
    EXPECT_EQ(endless.starts, 1);
    // The same provider serves another interface without a second start.
    EXPECT_EQ(resolver->Get<IWaiter>().As<Provider>(), &late);
    EXPECT_EQ(late.starts, 1);
    // Those that failed are dropped and not tried again, which leaves late alone.
    EXPECT_EQ(resolver->Providers().size(), 1u);

    const auto fresh = MakeOwned<ServiceResolver>(factory, LoggerModules::GameApplication);
    int made = 0;
    fresh->AddProvider<Provider, IGreeter>([&made] {
        // The first call makes 1 > 1, a provider that fails, and the second 2 > 1, one that works.
        // A failed product is thus not kept: the next request calls the factory again.
        return MakeOwned<Provider>(0, ++made > 1);  // the first one fails
    });
    EXPECT_FALSE(fresh->Get<IGreeter>());
    EXPECT_TRUE(fresh->Get<IGreeter>());
    EXPECT_TRUE(Saw("requested service IGreeter is not known to this container!"));
}

TEST_F(ServiceResolverTest, AnswersHandlersOnceWhenReady) {
    Refusing refusing;
    // Needs two frames, so the single step below is too short for an answer and the five after it
    // are enough.
    Provider slow(2);
    resolver->AddProviders({&refusing, &slow});
    std::vector<std::string> answers;
    const Handler<TaskEnding, Ref<IGreeter>> answer([&](TaskEnding ending, Ref<IGreeter> provider) {
        answers.push_back(EnumText(ending) + (provider ? "+" : "-"));
    });
    resolver->Get<IGreeter>(answer);
    // Joins the start that is already running. Both handlers are answered, but the provider has
    // started once.
    resolver->Get<IGreeter>(answer);  // while the first one waits
    Step(1);
    EXPECT_TRUE(answers.empty());
    Step(5);
    EXPECT_THAT(answers, testing::ElementsAre("Done+", "Done+"));
    EXPECT_EQ(slow.starts, 1);

    // Without a provider, too, and also who asks again at once.
    class INobody : public virtual IService {};
    answers.clear();
    resolver->Get<INobody>([&](TaskEnding ending, Ref<INobody>) {
        answers.push_back(EnumText(ending));
        // Asks again from inside the handler, while the resolver is still answering. Both answers
        // come without a frame, the outer one first.
        resolver->Get<INobody>([&](TaskEnding again, Ref<INobody> provider) {
            answers.push_back(EnumText(again) + (provider ? "+" : "-"));
        });
    });
    EXPECT_THAT(answers, testing::ElementsAre("Cancelled", "Cancelled-"));
}

}  // namespace
}  // namespace game
