/*
 * Checks when routines resume, in what order, and what ends them. Worker's coroutines append a
 * letter and the frame number to one shared string, and Frames advances the loop and takes that
 * string, so each expectation reads as a timeline. A started routine runs at once up to its first
 * wait, which is why timelines open with the frame in which it was started. Clock::Reset sets the
 * numbering back to 0 where a test wants a fresh count.
 */
#include <fmt/format.h>
#include <gtest/gtest.h>

#include <stdexcept>

#include "engine/Engine.h"
#include "engine/object/World.h"
#include "engine/routine/Clock.h"
#include "engine/routine/FrameLoop.h"
#include "engine/routine/Routines.h"
#include "engine/tween/Tween.h"
#include "support/ConsoleLines.h"

using namespace engine;

namespace {

std::string told;

class Worker : public Component {
public:
    // Tells its letter at every step; the digit is the frame's number.
    Routine Wait(char letter, Wait wait, int times = 1) {
        // Makes times waits and tells times + 1 letters. There is no wait after the last letter,
        // so the routine ends in the frame that tells it.
        for (int i = 0; i <= times; ++i) {
            Tell(letter);
            if (i < times) co_yield wait;
        }
    }
    // Waits for a routine that was started by itself and lives on its own; Nest instead runs the
    // inner one as a part of itself.
    Routine Follow(char letter, RoutineHandle other) {
        co_yield Ended(other);
        Tell(letter);
    }
    Routine Nest(char letter, Routine inner) {
        co_yield inner;
        Tell(letter);
    }
    Routine DestroyItself(bool now) {
        co_yield NextFrame;
        if (now)
            GetObject().DestroyNow();
        else
            GetObject().Destroy();
        // Still told, because the step under way runs on to its next wait. The "!" after that wait
        // must never appear.
        Tell('x');
        co_yield NextFrame;
        Tell('!');
    }
    Routine StopItself(char letter) {
        co_yield NextFrame;
        StopAllRoutines();
        Tell(letter);
        co_yield NextFrame;
        Tell('!');
    }
    Routine Fail() {
        // Puts the error into a later step, so that it arises inside the frame loop and not in
        // StartRoutine.
        co_yield NextFrame;
        throw std::runtime_error("no sugar");
    }
    static void Tell(char letter) { told += fmt::format("{}{} ", letter, Clock::FrameCount()); }
};

class RoutineTest : public testing::Test {
protected:
    // The string outlives a single test, so leftovers are dropped here, after the members below
    // have been built.
    RoutineTest() { told.clear(); }
    static Worker& Make(const char* name) {
        return SceneObject::Create(name).AddComponent<Worker>();
    }
    static std::string Frames(int count, double seconds = 0.1) {
        while (count-- > 0) FrameLoop::Step(seconds);
        return std::exchange(told, {});
    }

    // Declared first, so the engine exists before the worker is made in its world and goes after
    // the console.
    Engine engine{EngineOptions{}};
    ConsoleLines console;
    Worker& worker = Make("worker");
};

}  // namespace

TEST_F(RoutineTest, EveryWaitHasItsLength) {
    const struct {
        const char* name;
        Wait wait;
        const char* told;
    } cases[] = {
        {"next frame", NextFrame, "a0 a1 a2 a3 "},
        {"0 seconds", Seconds(0), "a0 a1 a2 a3 "},
        {"end of frame", FrameEnd, "a0 a1 a2 a3 "},
        {"seconds", Seconds(0.2), "a0 a2 a4 a6 "},
        {"a frame that falls short by rounding", Seconds(0.3), "a0 a3 a6 a9 "},
        {"real seconds", RealSeconds(0.25), "a0 a3 a6 a9 "},
        {"an ended routine", Ended(RoutineHandle{12345}), "a0 a1 a2 a3 "},
    };
    // Take RealSeconds(0.25) with frames of 0.1: the first wait ends at 0.3, in frame 3, and the
    // next counts from there to 0.55, so it ends in frame 6. If the overshoot were carried over,
    // the second would end at 0.5, in frame 5. A handle that belongs to no routine counts as
    // ended, yet still costs one frame.
    for (const auto& one : cases) {
        Clock::Reset();
        worker.StartRoutine(worker.Wait('a', one.wait, 3));
        EXPECT_EQ(Frames(10), one.told) << one.name;
    }
}

TEST_F(RoutineTest, WaitsThatBeginInAFrameCountFromThere) {
    struct Starter : Worker {
        // Needs the namespace, since inside a Worker the plain name means the method.
        engine::Wait wait;
        void OnFrame() override {
            if (Clock::FrameCount() == 1) StartRoutine(Wait('f', wait));
        }
    };
    auto& starter = worker.GetObject().AddComponent<Starter>();
    starter.wait = Seconds(0);
    // Begun in frame 1, even a wait of 0 seconds lasts until frame 2.
    EXPECT_EQ(Frames(3), "f1 f2 ");
    // An end-of-frame wait ends with its frame; begun in that phase itself, with the next one.
    Clock::Reset();
    starter.wait = FrameEnd;
    EXPECT_EQ(Frames(3), "f1 f1 ");
    Clock::Reset();
    starter.wait = NextFrame;
    // Starts a routine from within the end-of-frame phase of frame 3; its own end-of-frame wait
    // must not be met by the same phase, hence e3 and then e4.
    FrameLoop::Add(FrameStep::FrameEnd, [&] {
        if (Clock::FrameCount() == 3) worker.StartRoutine(worker.Wait('e', FrameEnd));
    });
    EXPECT_EQ(Frames(5), "f1 f2 e3 e4 ");
}

TEST_F(RoutineTest, ThoseWhoWaitedFirstResumeFirst) {
    worker.StartRoutine(worker.Wait('a', Seconds(0.3)));
    worker.StartRoutine(worker.Wait('b', NextFrame, 3));
    worker.StartRoutine(worker.Wait('c', Seconds(0.3)));
    // Real and scaled waits share one order: d began last of the three long waits and resumes
    // after c.
    worker.StartRoutine(worker.Wait('d', RealSeconds(0.3)));
    // b's last wait began after the others'.
    EXPECT_EQ(Frames(3), "a0 b0 c0 d0 b1 b2 a3 c3 d3 b3 ");
}

TEST_F(RoutineTest, RunsOnToItsNextWaitAfterItsOwnEnd) {
    const RoutineHandle stopping = worker.StartRoutine(worker.StopItself('s'));
    // Shares its host with the stopping routine, which resumes first in frame 1 and ends it, so no
    // w1 is told.
    worker.StartRoutine(worker.Wait('w', NextFrame, 5));
    EXPECT_EQ(Frames(3), "w0 s1 ");
    EXPECT_FALSE(stopping.IsRunning());
    for (const bool now : {false, true}) {
        Clock::Reset();
        Worker& doomed = Make("doomed");
        worker.StartRoutine(worker.Follow('f', doomed.StartRoutine(doomed.DestroyItself(now))));
        // DestroyNow ends the routine within frame 1, so its follower resumes in that frame.
        // Destroy takes effect after the routines have had their turn, so the follower resumes in
        // frame 2.
        EXPECT_EQ(Frames(4), now ? "x1 f1 " : "x1 f2 ");
    }
    EXPECT_EQ(Routines::Count(), 0u);
}

TEST_F(RoutineTest, EndsWithItsHostAndWithItsOwner) {
    // The operation of one object, run by another, dies with its own.
    Worker& owner = Make("owner");
    const RoutineHandle lent = worker.StartRoutine(owner.Wait('o', Seconds(5)));
    worker.StartRoutine(worker.Nest('n', owner.Wait('i', NextFrame, 9)));
    worker.StartRoutine(worker.Follow('f', lent));
    Routine byHand = owner.Wait('h', Seconds(5));
    // True means that it is still waiting; once its owner has gone, Step returns false and tells
    // nothing.
    EXPECT_TRUE(byHand.Step());
    owner.GetObject().Destroy();
    // Destroy was called before this frame, yet i1 is told: the owner goes only later in the
    // frame.
    EXPECT_EQ(Frames(1), "o0 i0 h0 i1 ");
    EXPECT_FALSE(byHand.Step());
    EXPECT_EQ(Frames(2), "f2 n2 ");

    // Whoever awaits one that has gone so finds it ended, whatever that was waiting for.
    class Never : public Operation {
        bool IsDone() const override { return false; }
    };
    const auto never = std::make_shared<Never>();
    const RoutineHandle endless = worker.StartRoutine(worker.Wait('e', RealSeconds(500)));
    // None of these four can finish within the test, so only the owner's end can release those who
    // wait.
    Wait waits[] = {Seconds(500), RealSeconds(500), Ended(endless), {Wait::Kind::Operation}};
    // The wait is given a bare pointer; the shared pointer above has to outlive it.
    waits[3].operation = never.get();
    Worker& second = Make("second owner");
    for (const Wait& wait : waits)
        worker.StartRoutine(worker.Nest('n', worker.Nest('m', second.Wait('i', wait))));
    second.GetObject().Destroy();
    // Once the owner has gone in frame 4, each pair unwinds in frame 5, the outer routine right
    // after the inner one.
    EXPECT_EQ(Frames(2), "e3 i3 i3 i3 i3 m5 n5 m5 n5 m5 n5 m5 n5 ");
    worker.StopRoutine(endless);

    // It ends, too, when the object that runs it is hidden; a hidden object starts none.
    worker.StartRoutine(worker.Wait('w', NextFrame, 9));
    worker.GetObject().SetActive(false);
    worker.StartRoutine(worker.Wait('v', NextFrame), "Dance");
    EXPECT_TRUE(console.Have("\"Dance\" can't start on worker, which is inactive"));
    worker.GetObject().SetActive(true);
    // Hiding ended w for good: showing the object again does not bring it back, and v was never
    // begun.
    EXPECT_EQ(Frames(2), "w5 ");

    // One whose disable hook shows it again keeps what its enable hook starts then.
    class Stubborn : public Worker {
        void OnEnable() override { StartRoutine(Wait('s', NextFrame, 9)); }
        void OnDisable() override { GetObject().SetActive(true); }
    };
    SceneObject& stubborn = SceneObject::Create("stubborn");
    stubborn.AddComponent<Stubborn>();
    stubborn.SetActive(false);
    // The first s7 comes from adding the component, the second from the enable hook that runs
    // inside the disable hook. A single s8 shows that the old routine ended and the new one
    // stayed.
    EXPECT_EQ(Frames(1), "s7 s7 s8 ");
}

TEST_F(RoutineTest, StopsByNameAndReleasesWhoWaits) {
    const RoutineHandle first = worker.StartRoutine(worker.Wait('a', NextFrame, 9), "Blink");
    const RoutineHandle waiting = worker.StartRoutine(worker.Follow('f', first), "Other");
    worker.StartRoutine(worker.Wait('b', NextFrame, 9), "Blink");
    worker.StartRoutine(worker.Follow('g', waiting));
    worker.StopRoutine("Blink");
    // Both routines named "Blink" stop in frame 0. In frame 1 the release passes down the chain at
    // once, from f to g.
    EXPECT_EQ(Frames(2), "a0 b0 f1 g1 ");

    // Stopping one that waits for a started one leaves that one alone.
    Clock::Reset();
    const RoutineHandle inner = worker.StartRoutine(worker.Wait('a', NextFrame, 2));
    worker.StopRoutine(worker.StartRoutine(worker.Follow('f', inner)));
    EXPECT_EQ(Frames(3), "a0 a1 a2 ");
}

TEST_F(RoutineTest, AnErrorEndsOnlyItsOwnRoutine) {
    worker.StartRoutine(worker.Follow('f', worker.StartRoutine(worker.Fail())));
    worker.StartRoutine(worker.Nest('n', worker.Fail()));
    worker.StartRoutine(worker.Wait('w', NextFrame, 2));
    // An error counts as an end for the follower, so f1 is told. For a nested routine it takes the
    // outer one along, so no n appears.
    EXPECT_EQ(Frames(3), "w0 f1 w1 w2 ");
    EXPECT_TRUE(console.Have("while running a routine: no sugar")) << console.Text();
    // Who steps by hand gets it.
    Routine byHand = worker.Fail();
    // The first step only reaches the wait; the second one throws.
    byHand.Step();
    EXPECT_THROW(byHand.Step(), std::runtime_error);
    EXPECT_TRUE(byHand.HasEnded());
}

TEST_F(RoutineTest, NestedStepsFollowWithoutAFrameBetween) {
    worker.StartRoutine(worker.Nest('n', worker.Wait('a', Seconds(0.2))));
    worker.StartRoutine(worker.Nest('m', worker.Nest('l', worker.Wait('b', NextFrame))));
    EXPECT_EQ(Frames(3), "a0 b0 b1 l1 m1 a2 n2 ");
}

TEST_F(RoutineTest, FindsATweenOfTheSameLengthAtItsEnd) {
    SceneObject& object = worker.GetObject();
    class Reader : public Worker {
    public:
        Routine Read(double seconds) {
            co_yield Seconds(seconds);
            told += fmt::format("{} ", GetTransform().GetLocalPosition().x);
        }
    };
    auto& reader = object.AddComponent<Reader>();
    for (const float seconds : {0.0f, 0.1f, 0.5f, 0.7f, 1.3f}) {
        for (const double frame : {1.0 / 30, 0.1, 0.033}) {
            object.GetTransform().SetLocalPosition({0, 0, 0});
            reader.StartRoutine(reader.Read(seconds));
            // OutBack overshoots its target before it settles, so a reading taken shortly before
            // the end would not be 0.3. The routine started first, yet has to find the tween
            // finished.
            Tweens::MoveLocalAxis(object, 0, 0.3f, seconds).SetEase(Ease::OutBack);
            // One extra frame makes up for the cut fraction and one is spare: 0.5 / 0.033 gives
            // 15, but the wait needs 16 frames.
            EXPECT_EQ(Frames(static_cast<int>(seconds / frame) + 2, frame), "0.3 ") << seconds;
        }
    }
}

TEST_F(RoutineTest, RealTimeRunsOnWhileTheClockStands) {
    SceneObject& object = worker.GetObject();
    int completed = 0;
    Tweens::Scale(object, {2, 2, 2}, 0.3f).SetIgnoreTimeScale();
    Tweens::MoveLocal(object, {5, 0, 0}, 0.3f).OnComplete([&] { ++completed; });
    worker.StartRoutine(worker.Wait('g', Seconds(0.1)));
    worker.StartRoutine(worker.Wait('r', RealSeconds(0.2)));
    worker.StartRoutine(worker.Wait('e', FrameEnd));
    Clock::SetTimeScale(0);
    // With the time scale at 0, g stays waiting through four frames, while r ends after 0.2 real
    // seconds and e at the end of frame 1.
    EXPECT_EQ(Frames(4), "g0 r0 e0 e1 r2 ");
    EXPECT_EQ(object.GetTransform().GetLocalScale(), glm::vec3(2));
    EXPECT_EQ(object.GetTransform().GetLocalPosition(), glm::vec3(0));
    Clock::SetTimeScale(1);
    // One frame of 0.1 seconds is all the scaled time that g needed.
    EXPECT_EQ(Frames(1), "g5 ");

    Tweens::Cancel(object);
    // The move is one frame into its 0.3 seconds here; cancelling leaves the object where it is
    // and doesn't call the completion.
    const glm::vec3 here = object.GetTransform().GetLocalPosition();
    Frames(5);
    EXPECT_EQ(object.GetTransform().GetLocalPosition(), here);
    EXPECT_EQ(completed, 0);
    // There and back without end, until the object goes.
    Tweens::MoveLocalAxis(object, 1, 1, 0.5f).SetPingPong();
    Frames(5);
    // Five frames of 0.1 make one way of 0.5 seconds, the next five the way back.
    EXPECT_NEAR(object.GetTransform().GetLocalPosition().y, 1, 0.01);
    Frames(5);
    EXPECT_NEAR(object.GetTransform().GetLocalPosition().y, 0, 0.01);
    object.Destroy();
    // The endless tween must stop with its object and not reach for it in these frames.
    Frames(2);
}
