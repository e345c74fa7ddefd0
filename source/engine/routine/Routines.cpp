/*
 * Keeps started routines by id and steps each one when its wait is over. After a step BeginWait
 * files the routine by what it yielded: in a frame list, in a heap of due times or with the
 * routine it waits for. Each wait gets a new turn, and a filed entry counts only while its turn is
 * still the routine's, so stopping one needn't search the lists. RunDue gathers what is due and
 * resumes it by turn. An ending routine reports through Forget, which releases its waiters.
 */
#include "engine/routine/Routines.h"

#include <fmt/format.h>

#include <algorithm>
#include <functional>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/device/Console.h"
#include "engine/device/Guard.h"
#include "engine/routine/Clock.h"

namespace engine {
namespace {

// Waits are over a little early, so that a sum of frame times that falls short by a rounding error
// doesn't cost a frame.
constexpr double Early = 0.001;

struct Started {
    std::shared_ptr<RoutineFrame> frame;
    Component* host;
    std::string name;
    std::uint64_t turn = 0;  // when its present wait began, among all waits
    std::int64_t began = 0;  // in which frame
    std::vector<std::uint64_t> waiters;
};

// An entry in one of the lists. It goes stale when the routine ends or begins another wait, and is
// then passed over.
struct Waiter {
    std::uint64_t turn;
    std::uint64_t id;
};
bool IsBefore(const Waiter& a, const Waiter& b) {
    return a.turn < b.turn;
}
struct Timed {
    double due;
    Waiter waiter;
    // With std::greater this puts the earliest due time at the front, where the standard heap
    // functions would otherwise keep the latest.
    bool operator>(const Timed& other) const { return due > other.due; }
};

struct State {
    std::unordered_map<std::uint64_t, Started> started;
    std::uint64_t lastId = 0;
    std::uint64_t lastTurn = 0;
    std::vector<Waiter> frame;    // for the next frame, or for an operation
    std::vector<Waiter> waiting;  // the same, while they are looked through
    std::vector<Waiter> frameEnd;
    std::vector<Timed> game, real;  // heaps, the next one due first
    std::vector<Waiter> due;        // in the order of their turns, while they run
    // Release inserts behind this position, so what has already run in this frame isn't disturbed.
    std::ptrdiff_t next = 0;        // among those
    bool running = false;
};

State& The() {
    static State state;
    return state;
}

// Null for a routine that has ended and for id 0, as ids begin at 1.
Started* Find(std::uint64_t id) {
    const auto found = The().started.find(id);
    return found == The().started.end() ? nullptr : &found->second;
}

void Push(std::vector<Timed>& heap, double due, Waiter waiter) {
    heap.push_back({due, waiter});
    std::push_heap(heap.begin(), heap.end(), std::greater<>());
}

void TakeDue(std::vector<Timed>& heap, double now, std::vector<Waiter>& due) {
    // A wait due at 1.0 is taken at 0.9995 already, because 0.9995 + 0.001 reaches it.
    while (!heap.empty() && heap.front().due <= now + Early) {
        std::pop_heap(heap.begin(), heap.end(), std::greater<>());
        due.push_back(heap.back().waiter);
        heap.pop_back();
    }
}

void BeginWait(std::uint64_t id, Started& routine) {
    State& state = The();
    const Wait wait = routine.frame->Current();
    routine.turn = ++state.lastTurn;
    routine.began = Clock::FrameCount();
    const Waiter waiter{routine.turn, id};
    switch (wait.kind) {
        case Wait::Kind::NextFrame:
        case Wait::Kind::Operation:
            state.frame.push_back(waiter);
            break;
        case Wait::Kind::FrameEnd:
            state.frameEnd.push_back(waiter);
            break;
        case Wait::Kind::Seconds:
            Push(state.game, Clock::Time() + wait.seconds, waiter);
            break;
        case Wait::Kind::RealSeconds:
            // Counted from the moment of the step rather than the start of the frame, though
            // RunDue compares it with the start of a later frame.
            Push(state.real, Clock::RealTime() + wait.seconds, waiter);
            break;
        case Wait::Kind::Started:
            // If the other has ended already, nobody would release this one, so it waits for the
            // next frame instead.
            if (Started* other = Find(wait.routine.id))
                other->waiters.push_back(id);
            else
                state.frame.push_back(waiter);
            break;
    }
}

// The id must be that of a started routine. A step that ends it has already led to Forget by way
// of RoutineFrame::End, so nothing is cleaned up here.
void Step(std::uint64_t id) {
    // Holds the frame through the step, as its entry may be erased meanwhile.
    const auto frame = Find(id)->frame;
    bool waits = false;
    Guarded("running a routine", [&] { waits = frame->Step(); });
    // The step may have stopped it, or started others and moved it in memory.
    if (Started* routine = Find(id); routine && waits) BeginWait(id, *routine);
}

// Runs one whose wait is over, unless something else has become of it meanwhile.
void Resume(const Waiter& waiter) {
    // An entry of turn 7 does nothing once the routine is in turn 9. One whose host is no longer
    // alive isn't stepped either.
    const Started* routine = Find(waiter.id);
    if (!routine || routine->turn != waiter.turn || !routine->host->IsAlive()) return;
    Step(waiter.id);
}

}  // namespace

bool RoutineHandle::IsRunning() const {
    return Routines::IsRunning(*this);
}

RoutineHandle Routines::Start(Component& host, Routine routine, std::string_view name) {
    if (!routine || routine.HasEnded()) return {};
    // A second start changes nothing, not even the host, and gives the first handle.
    if (routine.m_frame->m_started) return {routine.m_frame->m_started};
    if (!host.GetObject().IsActive() || !host.IsAlive()) {
        Console::Error(fmt::format("A routine {}can't start on {}, which is {}.",
                                   name.empty() ? "" : fmt::format("\"{}\" ", name), host.GetName(),
                                   host.IsAlive() ? "inactive" : "destroyed"));
        return {};
    }
    State& state = The();
    const std::uint64_t id = ++state.lastId;
    // Must be set before the first step: a routine that ends in it is forgotten by this id.
    routine.m_frame->m_started = id;
    host.m_hasRoutines = true;
    state.started.emplace(id, Started{routine.m_frame, &host, std::string(name)});
    // Runs to the first wait right here, so the handle returned may be that of a routine that has
    // already ended.
    Step(id);
    return {id};
}

void Routines::Stop(RoutineHandle routine) {
    if (const Started* started = Find(routine.id)) {
        // Ending it erases the entry, so the frame is held here until End returns.
        const auto frame = started->frame;
        frame->End();
    }
}

void Routines::Stop(const Component& host, std::string_view name) {
    // Collected first, since stopping erases from the map that is being gone through.
    std::vector<std::uint64_t> named;
    for (const auto& [id, routine] : The().started)
        if (routine.host == &host && routine.name == name) named.push_back(id);
    for (const std::uint64_t id : named) Stop(RoutineHandle{id});
}

void Routines::StopAllOf(const Component& host, RoutineHandle last) {
    std::vector<std::uint64_t> all;
    for (const auto& [id, routine] : The().started)
        if (routine.host == &host && id <= last.id) all.push_back(id);
    // The map has no order; ids grow with each start, so this stops them in the order in which
    // they were started.
    std::sort(all.begin(), all.end());
    for (const std::uint64_t id : all) Stop(RoutineHandle{id});
}

RoutineHandle Routines::Last() {
    return {The().lastId};
}

bool Routines::IsRunning(RoutineHandle routine) {
    return Find(routine.id) != nullptr;
}

std::size_t Routines::Count() {
    return The().started.size();
}

void Routines::Forget(std::uint64_t id) {
    State& state = The();
    const auto found = state.started.find(id);
    if (found == state.started.end()) return;
    const Started ended = std::move(found->second);
    // Erased before its waiters are released, so that it no longer counts as running by then.
    state.started.erase(found);
    for (const std::uint64_t waiter : ended.waiters) Release(waiter);
}

void Routines::Release(std::uint64_t id) {
    State& state = The();
    const Started* routine = Find(id);
    if (!routine) return;
    // Keeps the turn of its wait: with turns 4 and 9 still to run, a released turn 6 goes between
    // them, and a turn 2 runs next.
    const Waiter released{routine->turn, id};
    // Every wait costs a frame; after that, what ended it lets the routine go on in its turn.
    if (state.running && routine->began < Clock::FrameCount())
        state.due.insert(
            std::upper_bound(state.due.begin() + state.next, state.due.end(), released, IsBefore),
            released);
    else
        state.frame.push_back(released);
}

void Routines::RunDue() {
    State& state = The();
    // Looks through a separate list, because waits that aren't over go back into state.frame
    // meanwhile.
    state.waiting.swap(state.frame);
    for (const Waiter& waiter : state.waiting) {
        const Started* routine = Find(waiter.id);
        if (!routine || routine->turn != waiter.turn) continue;
        const Wait& wait = routine->frame->Current();
        // An operation is asked again every frame; the routine's frame keeps it alive until then.
        const bool over = wait.kind != Wait::Kind::Operation || wait.operation->IsDone();
        (over && routine->began < Clock::FrameCount() ? state.due : state.frame).push_back(waiter);
    }
    state.waiting.clear();
    std::vector<Waiter> tooSoon;
    TakeDue(state.game, Clock::Time(), state.due);
    TakeDue(state.real, Clock::RealFrameStart(), state.due);
    // A wait of zero seconds begun earlier in this frame is due at once, but has to cost a frame,
    // so it moves to the list for the next one. Entries of ended routines stay, and Resume passes
    // over them.
    std::erase_if(state.due, [&](const Waiter& waiter) {
        const Started* routine = Find(waiter.id);
        if (!routine || routine->began < Clock::FrameCount()) return false;
        tooSoon.push_back(waiter);
        return true;
    });
    state.frame.insert(state.frame.end(), tooSoon.begin(), tooSoon.end());
    // Brings frame waits, game time and real time into one order, that in which the waits began.
    std::sort(state.due.begin(), state.due.end(), IsBefore);

    state.running = true;
    // Release may insert into the list during a step and move its memory, so the size is read anew
    // and the entry is copied. What was resumed now waits since this frame and can't come back
    // into the list, so the loop ends.
    for (state.next = 0; static_cast<std::size_t>(state.next) < state.due.size();)
        Resume(Waiter(state.due[static_cast<std::size_t>(state.next++)]));
    state.running = false;
    state.due.clear();
}

void Routines::RunFrameEnd() {
    // The list is emptied first, so a routine that waits for the end of a frame again gets the
    // next one.
    for (const Waiter& waiter : std::exchange(The().frameEnd, {})) Resume(waiter);
}

// Stops them one at a time, so that each coroutine is freed and its waiters are told. The first is
// looked up anew because ending one may end others.
void Routines::Reset() {
    while (!The().started.empty()) Stop(RoutineHandle{The().started.begin()->first});
    const std::uint64_t lastId = The().lastId;
    The() = State();
    The().lastId = lastId;  // old handles stay invalid
}

}  // namespace engine
