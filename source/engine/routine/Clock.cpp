/*
 * Turns measured or given frame lengths into scaled game time, unscaled real time and a frame
 * count, and derives the date from them. BeginFrame moves them on once per frame, and between two
 * calls game time and the frame lengths stay fixed. RealTime and Now look past the start of the
 * frame, but only while frames follow the device's clock. All of it lives in one static state,
 * which Reset replaces.
 */
#include "engine/routine/Clock.h"

#include <algorithm>
#include <ctime>
#include <optional>

namespace engine {
namespace {

using Steady = std::chrono::steady_clock;

// A slow load doesn't make what moves jump.
constexpr double LongestFrame = 0.1;

double Since(Steady::time_point start) {
    return std::chrono::duration<double>(Steady::now() - start).count();
}

struct State {
    double time = 0;
    float frameTime = 0;
    double realTime = 0;  // at the start of this frame
    float realFrameTime = 0;
    std::int64_t frames = 0;
    float scale = 1;
    bool byHand = true;  // real time stands between hand-stepped frames, and before the first one
    Steady::time_point frameStart = Steady::now();
    // The date, if it was set: what it was at which real time.
    std::optional<Date> date;
    double dateSetAt = 0;
    std::optional<std::chrono::minutes> zone;
};

State& The() {
    static State state;
    return state;
}

}  // namespace

double Clock::Time() {
    return The().time;
}
float Clock::FrameTime() {
    return The().frameTime;
}
float Clock::RealFrameTime() {
    return The().realFrameTime;
}
std::int64_t Clock::FrameCount() {
    return The().frames;
}
float Clock::TimeScale() {
    return The().scale;
}
void Clock::SetTimeScale(float scale) {
    // A negative scale becomes 0, so a scale can't turn game time back.
    The().scale = std::max(scale, 0.0f);
}

double Clock::RealFrameStart() {
    return The().realTime;
}

double Clock::RealTime() {
    const State& state = The();
    return state.byHand ? state.realTime : state.realTime + Since(state.frameStart);
}

Date Clock::Now() {
    const State& state = The();
    if (!state.date)
        return std::chrono::time_point_cast<Date::duration>(std::chrono::system_clock::now());
    // Only the real time since SetNow is added: with a date of 12:00:00 set at real time 5, real
    // time 7.5 gives 12:00:02.5.
    return *state.date + std::chrono::duration_cast<Date::duration>(
                             std::chrono::duration<double>(RealTime() - state.dateSetAt));
}

std::chrono::minutes Clock::ZoneOffset() {
    if (The().zone) return *The().zone;
    // Asks for the zone at Now(), so a date that was set also decides whether summer time holds.
    const std::time_t now = std::chrono::system_clock::to_time_t(Now());
    std::tm local{};
    localtime_r(&now, &local);
    return std::chrono::minutes(local.tm_gmtoff / 60);
}

void Clock::SetNow(Date now) {
    The().date = now;
    The().dateSetAt = RealTime();
}

void Clock::SetZoneOffset(std::chrono::minutes offset) {
    The().zone = offset;
}

void Clock::BeginFrame() {
    State& state = The();
    // Has to be read before frameStart moves on, or the length would be nearly zero.
    const double length = Since(state.frameStart);
    state.frameStart = Steady::now();
    state.byHand = false;
    state.realTime += length;
    state.realFrameTime = static_cast<float>(length);
    // The cap comes before the scale: a frame of 0.25 s at scale 2 gives 0.2 s of game time, while
    // real time gets the whole 0.25 s.
    state.frameTime = static_cast<float>(std::min(length, LongestFrame)) * state.scale;
    state.time += state.frameTime;
    ++state.frames;
}

void Clock::BeginFrame(double seconds) {
    State& state = The();
    state.byHand = true;
    // Kept up here too, so that a later frame by the device's clock measures from this step.
    state.frameStart = Steady::now();
    state.realTime += seconds;
    state.realFrameTime = static_cast<float>(seconds);
    state.frameTime = static_cast<float>(seconds * state.scale);
    state.time += seconds * state.scale;
    ++state.frames;
}

void Clock::Reset() {
    The() = State();
}

}  // namespace engine
