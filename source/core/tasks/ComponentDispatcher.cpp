/*
 * Runs posted actions in a routine on the scene object. Post only queues in m_new; each step of
 * Run moves entries on to m_posted, counts their delays down and runs those that come due. An
 * error in one action is logged, and the rest still run.
 */
#include "core/tasks/ComponentDispatcher.h"

#include "core/logging/ModuleLog.h"
#include "core/tasks/ErrorText.h"

namespace game {

static const ModuleLog Log(LoggerModules::Tasks);

void ComponentDispatcher::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("actionsPerIteration", actionsPerIteration);
}

void ComponentDispatcher::OnEnable() {
    if (m_serves) StartRoutine(Run());
}

void ComponentDispatcher::OnDestroy() {
    Log.Debug("dispatcher {} going down", GetName());
}

void ComponentDispatcher::Post(std::function<void()> action, int minFrameDelay) {
    m_new.push_back({std::move(action), minFrameDelay});
}

Routine ComponentDispatcher::Run() {
    Log.Debug("dispatcher {} starting up!", GetName());
    while (true) {
        RunPosted();
        co_yield NextFrame;
    }
}

void ComponentDispatcher::RunPosted() {
    // A negative limit never equals moved, so the queue is emptied; 0 moves nothing.
    for (int moved = 0; !m_new.empty() && moved != actionsPerIteration; ++moved) {
        m_posted.push_back(std::move(m_new.front()));
        m_new.pop_front();
    }
    // An action may hide and show the object, which begins another run in the middle of this one.
    std::vector<std::function<void()>> due;
    // A delay of 1 runs in the step that takes it on, 3 two steps later; 0 becomes -1 without
    // matching and is erased below.
    for (Entry& entry : m_posted)
        if (entry.delay-- == 1) due.push_back(std::move(entry.action));
    std::erase_if(m_posted, [](const Entry& entry) { return entry.delay <= 0; });
    for (const auto& action : due) {
        try {
            action();
        } catch (...) {
            const ErrorText error = CurrentErrorText();
            Log.Error("Error in Dispatcher Action: {0}\n Stack Trace:{1}", error.message,
                      error.stack);
        }
    }
}

}  // namespace game
