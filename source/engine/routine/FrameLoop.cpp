/*
 * Runs one frame as a fixed sequence in which the engine's own systems alternate with work that
 * others have added to the steps. Run and Step share that sequence and differ in how the clock is
 * moved on and whether the drawing step runs. Added work stays in its step and runs again every
 * frame until Reset.
 */
#include "engine/routine/FrameLoop.h"

#include <array>
#include <deque>

#include "engine/device/Guard.h"
#include "engine/device/Http.h"
#include "engine/device/MainThread.h"
#include "engine/object/Levels.h"
#include "engine/object/World.h"
#include "engine/resource/Preferences.h"
#include "engine/resource/Resources.h"
#include "engine/resource/Unsaved.h"
#include "engine/routine/Clock.h"
#include "engine/routine/Routines.h"
#include "engine/tween/Tween.h"

namespace engine {
namespace {

// Work may be added while a step runs, so it must stay where it is.
using Works = std::array<std::deque<std::function<void()>>,
                         static_cast<std::size_t>(FrameStep::Destruction) + 1>;

Works& TheWorks() {
    static Works works;
    return works;
}

void Do(FrameStep step) {
    const auto& works = TheWorks()[static_cast<std::size_t>(step)];
    // The size is read anew each time, so work added to this very step still runs in this frame.
    for (std::size_t i = 0; i < works.size(); ++i) Guarded("running a step of the frame", works[i]);
}

template <class F>
void RunFrame(F&& beginFrame, bool draw) {
    // Everything up to beginFrame still sees the previous frame's times and frame count.
    MainThread::RunWaiting();
    Http::Poll();
    Resources::RunLoads();
    Levels::RunLoads();
    Do(FrameStep::Levels);

    beginFrame();
    Do(FrameStep::Clocks);
    World::RunFirstFrames();

    Do(FrameStep::Input);

    World::RunFirstFrames();
    World::RunFrames();
    Do(FrameStep::Objects);

    // Code waits exactly a tween's duration and then relies on its end value.
    Tweens::Run();
    Do(FrameStep::Tweens);
    Routines::RunDue();
    Do(FrameStep::Routines);

    Do(FrameStep::Animation);
    Do(FrameStep::Layout);
    if (draw) Do(FrameStep::Drawing);

    // Comes after drawing, and also when drawing is left out, so waits for the end of a frame end
    // either way.
    Routines::RunFrameEnd();
    Do(FrameStep::FrameEnd);

    World::RunDestruction();
    Do(FrameStep::Destruction);
    Preferences::SaveChanges();
    Unsaved::RunFrame();
}

}  // namespace

void FrameLoop::Add(FrameStep step, std::function<void()> work) {
    TheWorks()[static_cast<std::size_t>(step)].push_back(std::move(work));
}

void FrameLoop::Run() {
    RunFrame([] { Clock::BeginFrame(); }, true);
}

void FrameLoop::Step(double seconds, bool draw) {
    RunFrame([=] { Clock::BeginFrame(seconds); }, draw);
}

void FrameLoop::Reset() {
    // Not for use from within a step's work, since it destroys the functions that Do is going
    // through.
    TheWorks() = Works();
}

}  // namespace engine
