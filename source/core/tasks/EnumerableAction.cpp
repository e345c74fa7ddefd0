/*
 * Builds routines out of callables and other routines, to be run later. The other Create overloads
 * here and the Serialize for actions end in the Create that takes a RoutineFactory, which makes an
 * Action. Combining works on factories, and FactoriesOf turns actions into these. A factory is
 * called anew for each run, so every run gets its own routine.
 */
#include "core/tasks/EnumerableAction.h"

#include "engine/routine/Clock.h"

namespace game {
namespace {

// The list is taken by value: the coroutine's frame then owns a copy, where a reference could
// outlive the factory that holds the list.
Routine RunSerially(std::vector<RoutineFactory> factories) {
    for (const RoutineFactory& factory : factories) {
        Routine member = factory();
        co_yield member;
    }
}

Routine RunSideBySide(std::vector<RoutineFactory> factories) {
    std::vector<Routine> members;
    for (const RoutineFactory& factory : factories) members.push_back(factory());
    do {
        // Copies of a Routine share its progress, so stepping the copy moves the member on;
        // erase_if asks once for each, which makes one step per frame.
        std::erase_if(members, [](Routine member) { return !member.Step(); });
        // Comes after the last member's end too, so even an empty list takes one frame.
        co_yield NextFrame;
    } while (!members.empty());
}

std::vector<RoutineFactory> FactoriesOf(std::vector<ActionPtr> actions) {
    std::vector<RoutineFactory> factories;
    for (ActionPtr& action : actions)
        factories.push_back([action = std::move(action)] { return action->Run(); });
    return factories;
}

}  // namespace

const ActionPtr& EnumerableAction::Null() {
    static const ActionPtr null = Create(RoutineFactory(&NullAction), 1, "NullAction");
    return null;
}

Routine EnumerableAction::NullAction() {
    co_return;
}

Routine EnumerableAction::WrapAction(PlainAction action) {
    action();
    co_return;
}

ActionPtr EnumerableAction::Create(PlainAction action) {
    // The lambda gives a Routine, which PlainAction doesn't accept, so this picks the
    // RoutineFactory overload rather than itself.
    return Create([action = std::move(action)] { return WrapAction(action); });
}

ActionPtr EnumerableAction::Create(RoutineFactory actionFactory, int estimatedIterations,
                                   std::string name) {
    return std::make_shared<Action>(
        std::move(actionFactory), [] { return std::any(); }, estimatedIterations, std::move(name));
}

ActionPtr EnumerableAction::Create(std::function<bool()> predicate) {
    return Create([predicate = std::move(predicate)] { return WaitForPredicate(predicate, -1); });
}

Routine EnumerableAction::WaitForPredicate(std::function<bool()> predicate, float timeout) {
    // With a time-out of 2 from 10, the predicate is still asked at 12 and no longer after that,
    // even if it has become true.
    const double start = Clock::Time();
    while (!(timeout >= 0 && Clock::Time() - start > timeout) && !predicate()) co_yield NextFrame;
}

Routine EnumerableAction::FromActions(std::vector<PlainAction> actions) {
    for (const PlainAction& action : actions) {
        action();
        co_yield NextFrame;
    }
}

RoutineFactory EnumerableAction::Serialize(std::vector<RoutineFactory> actionFactories) {
    return [factories = std::move(actionFactories)] { return RunSerially(factories); };
}

ActionPtr EnumerableAction::Serialize(std::vector<ActionPtr> actions) {
    return Create(Serialize(FactoriesOf(std::move(actions))));
}

RoutineFactory EnumerableAction::Concat(RoutineFactory action1, RoutineFactory action2) {
    return Serialize(std::vector{std::move(action1), std::move(action2)});
}

ActionPtr EnumerableAction::Concat(ActionPtr action1, ActionPtr action2) {
    return Serialize(std::vector{std::move(action1), std::move(action2)});
}

RoutineFactory EnumerableAction::Parallelize(std::vector<RoutineFactory> actionFactories) {
    return [factories = std::move(actionFactories)] { return RunSideBySide(factories); };
}

RoutineFactory EnumerableAction::ParallelizeExpanded(std::vector<RoutineFactory> actionFactories) {
    return Parallelize(std::move(actionFactories));
}

}  // namespace game
