#pragma once

#include <chrono>
#include <cstdint>

namespace engine {

using Date = std::chrono::sys_time<std::chrono::microseconds>;

// The two clocks and the date. Game time is scaled, the same all through a frame, and still while
// the game is paused; real time runs on. Tests set all of them.
class Clock {
public:
    // Seconds of game time since the first frame, and in this frame.
    static double Time();
    static float FrameTime();
    // Seconds since the program started, running on within the frame unless frames are stepped by
    // hand.
    static double RealTime();
    // The same for all of a frame: what waits and tweens are measured by.
    static double RealFrameStart();
    static float RealFrameTime();  // the unscaled length of this frame
    static std::int64_t FrameCount();

    static float TimeScale();
    static void SetTimeScale(float scale);

    // The date in universal time, and what the device's zone adds to it.
    static Date Now();
    static std::chrono::minutes ZoneOffset();
    // Sets the date, which runs on from there with real time; and the zone.
    static void SetNow(Date now);
    static void SetZoneOffset(std::chrono::minutes offset);

    // The frame loop's step: one frame by the device's clock, or by hand with the given seconds.
    static void BeginFrame();
    static void BeginFrame(double seconds);
    static void Reset();
};

}  // namespace engine
