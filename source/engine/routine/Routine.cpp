#include "engine/routine/Routine.h"

#include "engine/routine/Routines.h"

namespace engine {

RoutineFrame::~RoutineFrame() {
    LeaveOwner();
    SetInner(nullptr);
    if (m_handle) m_handle.destroy();
}

void RoutineFrame::LeaveOwner() {
    if (!m_owner) return;
    if (m_previous)
        m_previous->m_next = m_next;
    else
        m_owner->m_routines = m_next;
    if (m_next) m_next->m_previous = m_previous;
    m_owner = nullptr;
    m_previous = m_next = nullptr;
}

void RoutineFrame::SetInner(std::shared_ptr<RoutineFrame> inner) {
    if (m_inner && m_inner->m_outer == this) m_inner->m_outer = nullptr;
    m_inner = std::move(inner);
    if (m_inner) m_inner->m_outer = this;
}

void RoutineFrame::LoseInner() {
    if (m_executing) return;  // it finds out by itself
    m_current = Wait();
    m_operation.reset();
    if (m_started) Routines::Release(m_started);
    if (m_outer) m_outer->LoseInner();
}

void RoutineFrame::End() {
    // Its locals, and the scheduler, may hold the last pointers to this.
    const auto self = weak_from_this().lock();
    LeaveOwner();
    if (m_started) Routines::Forget(std::exchange(m_started, 0));
    if (m_executing) {
        m_doomed = true;
        return;
    }
    if (!m_handle) return;
    const auto handle = std::exchange(m_handle, nullptr);
    SetInner(nullptr);
    m_operation.reset();
    if (m_outer) m_outer->LoseInner();
    handle.destroy();
}

// False when the nested routine has ended and this one goes on itself.
bool RoutineFrame::StepInner() {
    const auto inner = m_inner;
    if (inner->Step()) {
        m_current = inner->m_current;
        m_operation = inner->m_operation;  // the nested one may end with its owner meanwhile
        return true;
    }
    SetInner(nullptr);
    return false;
}

bool RoutineFrame::Step() {
    if (!m_handle || m_executing) return false;
    m_executing = true;
    bool waits = false;
    try {
        // A nested routine begins in the step that yields it, and what follows it runs in the step
        // in which it ends.
        while (!m_doomed && !m_handle.done()) {
            if (m_inner && StepInner()) {
                waits = true;
                break;
            }
            if (m_doomed) break;
            m_operation.reset();
            m_handle.resume();
            if (m_error || !m_inner) {
                waits = !m_handle.done();
                break;
            }
        }
    } catch (...) {
        m_error = std::current_exception();
    }
    m_executing = false;
    if (waits && !m_doomed && !m_error) return true;
    const std::exception_ptr error = std::exchange(m_error, nullptr);
    End();
    if (error) std::rethrow_exception(error);
    return false;
}

Routine RoutinePromise::get_return_object() {
    frame->m_handle = std::coroutine_handle<RoutinePromise>::from_promise(*this);
    return Routine(std::move(made));
}

std::suspend_always RoutinePromise::yield_value(Routine& nested) {
    frame->m_current = Wait();
    // Without a routine there is nothing to wait for.
    frame->SetInner(nested.m_frame ? nested.m_frame : std::make_shared<RoutineFrame>());
    return {};
}

void RoutinePromise::Belong(Object& owner) {
    frame->m_owner = &owner;
    frame->m_next = owner.m_routines;
    if (owner.m_routines) owner.m_routines->m_previous = frame;
    owner.m_routines = frame;
}

void RoutinePromise::SetWait(const Wait& wait, std::shared_ptr<const engine::Operation> operation) {
    frame->m_current = wait;
    frame->m_operation = std::move(operation);
}

void RoutinePromise::SetError(std::exception_ptr error) {
    frame->m_error = std::move(error);
}

}  // namespace engine
