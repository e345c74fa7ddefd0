#pragma once

#include <any>
#include <functional>
#include <limits>
#include <memory>
#include <string>
#include <type_traits>
#include <vector>

#include "core/tasks/IEnumerableAction.h"

namespace game {

// A callable without a result, so that none that gives a routine or an answer is taken for one.
class PlainAction : public std::function<void()> {
public:
    template <class F>
    requires(!std::is_same_v<std::remove_cvref_t<F>, PlainAction> &&
             std::is_void_v<std::invoke_result_t<F&>>) PlainAction(F&& action)
        : std::function<void()>(std::forward<F>(action)) {}
};

// Builds routine actions from plain callables, and combines routines.
class EnumerableAction {
public:
    // An action over a routine factory. The result getter is asked whenever a routine ends.
    template <class T>
    class ActionOf;
    using Action = ActionOf<std::any>;

    static constexpr int UnknownIterations = std::numeric_limits<int>::max();

    // The action that does nothing.
    static const ActionPtr& Null();
    static Routine NullAction();
    static Routine WrapAction(PlainAction action);

    static ActionPtr Create(PlainAction action);
    static ActionPtr Create(RoutineFactory actionFactory,
                            int estimatedIterations = UnknownIterations, std::string name = {});
    static ActionPtr Create(std::function<bool()> predicate);
    template <class T>
    static ActionPtrOf<T> Create(RoutineFactory actionFactory, std::function<T()> resultGetter) {
        return std::make_shared<ActionOf<T>>(std::move(actionFactory), std::move(resultGetter),
                                             UnknownIterations, "");
    }
    template <class T>
    static ActionPtrOf<T> Create(RoutineFactory actionFactory, std::function<T()> resultGetter,
                                 int estimatedIterations, std::string name = "<unkonwn>") {
        return std::make_shared<ActionOf<T>>(std::move(actionFactory), std::move(resultGetter),
                                             estimatedIterations, std::move(name));
    }

    // Asks the predicate once per frame, until it says true or so many seconds of game time have
    // passed; for ever, if negative.
    static Routine WaitForPredicate(std::function<bool()> predicate, float timeout);
    // One callable per frame.
    static Routine FromActions(std::vector<PlainAction> actions);

    // One after another, each made when its turn comes, without a frame in between.
    static RoutineFactory Serialize(std::vector<RoutineFactory> actionFactories);
    static ActionPtr Serialize(std::vector<ActionPtr> actions);
    static RoutineFactory Concat(RoutineFactory action1, RoutineFactory action2);
    static ActionPtr Concat(ActionPtr action1, ActionPtr action2);
    // Side by side: one step of each per frame, whatever it waits for.
    static RoutineFactory Parallelize(std::vector<RoutineFactory> actionFactories);
    static RoutineFactory ParallelizeExpanded(std::vector<RoutineFactory> actionFactories);
};

template <class T>
class EnumerableAction::ActionOf : public IEnumerableActionOf<T>,
                                   public std::enable_shared_from_this<ActionOf<T>> {
public:
    ActionOf(RoutineFactory actionFactory, std::function<T()> resultGetter, int estimatedIterations,
             std::string name)
        : m_actionFactory(std::move(actionFactory)),
          m_resultGetter(std::move(resultGetter)),
          m_estimatedIterations(estimatedIterations),
          m_name(std::move(name)) {}

    Routine Run() override { return Wrap(this->shared_from_this(), m_actionFactory()); }
    Routine Run(Handler<const T&> handler) override {
        m_resultSet.Add(std::move(handler));
        return Run();
    }
    Event<const T&>& ResultSet() override { return m_resultSet; }
    float EstimateProgress(int iteration) const override {
        return static_cast<float>(iteration) / static_cast<float>(m_estimatedIterations);
    }
    const std::string& Name() const override { return m_name; }

private:
    static Routine Wrap(std::shared_ptr<ActionOf> action, Routine work) {
        co_yield work;
        const T result = action->m_resultGetter();
        action->m_resultSet.Invoke(result);
    }

    RoutineFactory m_actionFactory;
    std::function<T()> m_resultGetter;
    int m_estimatedIterations;
    std::string m_name;
    Event<const T&> m_resultSet;
};

}  // namespace game
