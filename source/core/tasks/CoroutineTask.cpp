/*
 * Runs an action's routine step by step and turns its end into a TaskEnding. Start hands Control
 * to the routine host; Control calls Step for the work and MayGoOn for time-out and cancellation,
 * and both report through InvokeDone. Handle bypasses these and drives a fresh routine within the
 * call. Start takes its times from game time, Handle from real time.
 */
#include "core/tasks/CoroutineTask.h"

#include <fmt/format.h>

#include <algorithm>
#include <chrono>
#include <utility>

#include "core/logging/Debugger.h"
#include "core/logging/ModuleLog.h"
#include "core/tasks/ErrorText.h"
#include "engine/object/Enums.h"
#include "engine/routine/Clock.h"

namespace game {

static const ModuleLog Log(LoggerModules::Tasks);

void CoroutineTask::Init(Ref<ICoroutineFactory> coroutineFactory, ActionPtr serialAction) {
    m_coroutineFactory = std::move(coroutineFactory);
    m_action = std::move(serialAction);
    if (m_action) m_name = m_action->Name();
}

TaskPtr CoroutineTask::Start(float timeout) {
    m_state = TaskState::Started;
    m_startTime = Clock::Time();
    if (timeout > 0) m_deadline = m_startTime + timeout;
    const auto self = Self(this);
    // The closure and Control's parameter hold the task, so it outlives a caller that drops it.
    m_controller = m_coroutineFactory->StartCoroutine([self] { return Control(self); });
    // The host runs the first step within StartCoroutine; an error from there was put in m_raised
    // and reaches the caller here.
    if (m_raised) std::rethrow_exception(std::exchange(m_raised, nullptr));
    return self;
}

Routine CoroutineTask::Control(std::shared_ptr<CoroutineTask> task) {
    Routine work;
    // MayGoOn is asked in each paused frame too, so a paused task can still time out or be
    // cancelled; the deadline doesn't move with the pause.
    while (task->Step(work)) {
        while (task->MayGoOn() && task->m_state == TaskState::Paused) co_yield NextFrame;
        if (task->m_state == TaskState::Done) co_return;
        co_yield work.Current();
    }
}

// One step of the action's routine; false when that was the last.
bool CoroutineTask::Step(Routine& work) {
    const bool isFirst = !work;
    try {
        if (isFirst) {
            Debugger::Assert(m_action != nullptr, "");
            work = m_action->Run();
            // Counts the step under way: 1 in the first, and 3 when the third raises, as two steps
            // went on before it.
            m_iterations = 1;
        }
        if (work.Step()) {
            ++m_iterations;
            return true;
        }
    } catch (...) {
        if (m_exceptionHandling != ExceptionHandling::Raise) {
            ReportError(isFirst);
            InvokeDone(TaskEnding::Exception);
            return false;
        }
        if (!isFirst) throw;
        m_raised = std::current_exception();
        return false;
    }
    InvokeDone(TaskEnding::Done);
    return false;
}

bool CoroutineTask::MayGoOn() {
    // The deadline is asked first, so a task both late and cancelled ends as Timeout.
    if (Clock::Time() > m_deadline)
        InvokeDone(TaskEnding::Timeout);
    else if (m_cancelRequested)
        InvokeDone(TaskEnding::Cancelled);
    else
        Debugger::Assert(m_state != TaskState::Done, "task should have stopped already!");
    return m_state != TaskState::Done;
}

void CoroutineTask::ReportError(bool inFirstStep) {
    const ErrorText error = CurrentErrorText();
    const std::string text =
        inFirstStep ? fmt::format("exception raised by task [{0}]: {1})\nStack:\n{2}", m_name,
                                  error.message, error.stack)
                    : fmt::format("exception raised by task [{0}] during iteration #{2}: {1}, {3})",
                                  m_name, error.message, m_iterations, error.stack);
    if (m_exceptionHandling == ExceptionHandling::Ignore)
        Log.Notice("{}", text);
    else
        Log.Error("{}", text);
}

void CoroutineTask::InvokeDone(TaskEnding ending) {
    // Only the first ending sets the time, and before the handlers run, so that they can read it.
    if (m_state != TaskState::Done) m_doneTime = Clock::Time();
    BaseTask::InvokeDone(ending);
}

TaskEnding CoroutineTask::Handle() {
    // Game time stands still within the call: what is left of the time-out counts in real time.
    const double left = m_deadline - Clock::Time();
    // Real time, to match the m_doneTime set below, so that WorkTime subtracts like from like.
    m_startTime = Clock::RealTime();
    if (!m_action) return TaskEnding::Done;
    Routine work = m_action->Run();
    const auto givenUp =
        std::chrono::steady_clock::now() + std::chrono::duration<double>(LongestHandle);
    while (true) {
        const bool goesOn = work.Step();
        const double now = Clock::RealTime();
        // A routine that has ended counts as Done however late; the limits apply only to one that
        // goes on.
        if (goesOn && now - m_startTime <= left && std::chrono::steady_clock::now() < givenUp)
            continue;
        m_doneTime = now;
        return goesOn ? TaskEnding::Timeout : TaskEnding::Done;
    }
}

float CoroutineTask::Progress() const {
    if (m_iterations == 0 || !m_action) return 0;
    // With an estimate of 4, one finished step gives 2 / 4 = 0.5, and a fifth iteration 5 / 4, cut
    // to 1.
    return std::clamp(m_action->EstimateProgress(m_iterations), 0.0f, 1.0f);
}

std::string CoroutineTask::ToString() const {
    return fmt::format("[Task: Routine={0}, State={1}]", m_action ? m_action->Name() : "",
                       EnumText(m_state));
}

}  // namespace game
