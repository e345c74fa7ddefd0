#pragma once

#include <coroutine>
#include <exception>
#include <memory>
#include <type_traits>
#include <utility>

#include <cstdint>

#include "engine/object/Object.h"
#include "engine/routine/Operation.h"
#include "engine/routine/RoutineHandle.h"

namespace engine {

// What a routine waits for. Plain data, so that yielding one leaves nothing behind.
struct Wait {
    enum class Kind { NextFrame, FrameEnd, Seconds, RealSeconds, Started, Operation };

    Kind kind = Kind::NextFrame;
    double seconds = 0;
    RoutineHandle routine;
    const engine::Operation* operation = nullptr;
};

inline constexpr Wait NextFrame{};
inline constexpr Wait FrameEnd{Wait::Kind::FrameEnd};
// Game time: scaled, and still while the game is paused.
constexpr Wait Seconds(double seconds) {
    return {Wait::Kind::Seconds, seconds};
}
constexpr Wait RealSeconds(double seconds) {
    return {Wait::Kind::RealSeconds, seconds};
}
// Until a started routine has ended or was stopped.
constexpr Wait Ended(RoutineHandle routine) {
    return {Wait::Kind::Started, 0, routine};
}

// The shared part of a routine: who holds it, steps it or owns it meets here, whoever goes first.
class RoutineFrame : public std::enable_shared_from_this<RoutineFrame> {
public:
    ~RoutineFrame();

    bool Step();
    const Wait& Current() const { return m_current; }
    bool HasEnded() const { return !m_handle; }
    // Frees the coroutine and its locals; while it is executing, as soon as it pauses.
    void End();

private:
    friend class Object;
    friend class Routine;
    friend struct RoutinePromise;
    friend class Routines;

    bool StepInner();
    void SetInner(std::shared_ptr<RoutineFrame> inner);
    // The nested routine has gone with its owner, and with it what this one waits for.
    void LoseInner();
    void LeaveOwner();

    std::coroutine_handle<> m_handle;
    Object* m_owner = nullptr;  // whose operation it is
    RoutineFrame* m_previous = nullptr;
    RoutineFrame* m_next = nullptr;
    std::shared_ptr<RoutineFrame> m_inner;                 // a nested routine, stepped first
    RoutineFrame* m_outer = nullptr;                       // in which this one is nested
    std::shared_ptr<const engine::Operation> m_operation;  // kept while it is waited for
    std::exception_ptr m_error;
    Wait m_current;
    std::uint64_t m_started = 0;  // its handle's id, if it was started
    bool m_executing = false;
    bool m_doomed = false;
};

struct RoutinePromise;

// A piece of stepwise work: a coroutine that yields what it waits for. Writing one:
//
//     Routine Door::Open(float seconds) {
//         co_yield Seconds(seconds);
//         Routine turning = TurnKey();
//         co_yield turning;             // a nested routine: its waits are passed on
//         std::shared_ptr<LevelLoad> load = Levels::Load("Hall");
//         co_yield load;                // an operation
//     }
//
// As an operation of an Object it ends with that object, wherever it runs. Take arguments by value,
// never make a capturing lambda a routine, and yield named variables rather than temporaries.
// It can be started on a component or stepped by hand, ignoring its waits.
class [[nodiscard]] Routine {
public:
    using promise_type = struct RoutinePromise;

    Routine() = default;

    explicit operator bool() const { return m_frame != nullptr; }
    // Runs to the next wait; false when the routine has ended. An error that leaves the routine
    // reaches the caller, and the routine has ended.
    bool Step() {
        const auto frame = m_frame;  // the step may take this very routine away
        return frame && frame->Step();
    }
    bool HasEnded() const { return !m_frame || m_frame->HasEnded(); }
    // What it waits for since its last step.
    const Wait& Current() const { return m_frame->Current(); }

private:
    friend class Routines;
    friend struct RoutinePromise;

    explicit Routine(std::shared_ptr<RoutineFrame> frame) : m_frame(std::move(frame)) {}

    std::shared_ptr<RoutineFrame> m_frame;
};

struct RoutinePromise {
    RoutinePromise() : made(std::make_shared<RoutineFrame>()), frame(made.get()) {}
    // An operation's coroutine is handed the object it belongs to (GCC names its type as a
    // reference).
    template <class First, class... Rest>
    explicit RoutinePromise(First& first, Rest&...) : RoutinePromise() {
        using Owner = std::remove_cvref_t<First>;
        if constexpr (std::is_base_of_v<Object, Owner>) Belong(const_cast<Owner&>(first));
    }

    Routine get_return_object();
    std::suspend_always initial_suspend() noexcept { return {}; }
    std::suspend_always final_suspend() noexcept { return {}; }
    void unhandled_exception() { SetError(std::current_exception()); }
    void return_void() {}

    // Also what a stepped routine waits for: co_yield routine.Current();
    std::suspend_always yield_value(const Wait& wait) {
        SetWait(wait, wait.operation ? wait.operation->weak_from_this().lock() : nullptr);
        return {};
    }
    std::suspend_always yield_value(Routine& nested);
    template <class T>
    requires std::is_base_of_v<engine::Operation, T> std::suspend_always yield_value(
        const std::shared_ptr<T>& operation) {
        SetWait({Wait::Kind::Operation, 0, {}, operation.get()}, operation);
        return {};
    }

    void Belong(Object& owner);
    void SetWait(const Wait& wait, std::shared_ptr<const engine::Operation> operation);
    void SetError(std::exception_ptr error);

    std::shared_ptr<RoutineFrame> made;  // until the routine is returned
    RoutineFrame* frame;
};

}  // namespace engine
