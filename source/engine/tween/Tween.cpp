/*
 * Changes values of scene objects over time. The functions of Tweens make a tween through Add and
 * give it two closures, one that notes the starting value and one that applies a share of the way;
 * the setters then adjust it through the returned reference. Once per frame Run has Advance turn
 * the elapsed time into a share, bend it with EaseValue and hand it on. Finished and cancelled
 * tweens are only marked, and erased at the end of Run.
 */
#include "engine/tween/Tween.h"

#include <algorithm>
#include <cmath>
#include <deque>
#include <memory>

#include "engine/device/Guard.h"
#include "engine/object/IColored.h"
#include "engine/routine/Clock.h"

namespace engine {
namespace {

constexpr float Pi = 3.14159265358979f;
// As much as the routine scheduler allows, so that a wait as long as a tween, begun with it,
// doesn't end a frame before it.
constexpr double Early = 0.001;

// Four parabolas, each moved to its own centre, that meet at 1. For t = 0.5 the second applies: t
// becomes about -0.045, and 7.5625 * t * t + 0.75 gives about 0.766.
float BounceOut(float t) {
    constexpr float Strength = 7.5625f, Part = 2.75f;
    if (t < 1 / Part) return Strength * t * t;
    if (t < 2 / Part) return t -= 1.5f / Part, Strength * t * t + 0.75f;
    if (t < 2.5f / Part) return t -= 2.25f / Part, Strength * t * t + 0.9375f;
    return t -= 2.625f / Part, Strength * t * t + 0.984375f;
}

// The curves that speed up; the others are made from them by turning them round.
float EaseIn(int curve, float t) {
    switch (curve) {
        case 0:
            return t * t;
        case 1:
            return t * t * t;
        case 2:
            return t * t * t * t;
        case 3:
            return t * t * t * t * t;
        case 4:
            return 1 - std::cos(t * Pi / 2);
        // The power is still about 0.001 at 0, so the start is set to exactly 0.
        case 5:
            return t <= 0 ? 0 : std::pow(2.0f, 10 * (t - 1));
        case 6:
            // Rounding can bring t slightly above 1, and the root of a negative number would be
            // NaN.
            return 1 - std::sqrt(std::max(0.0f, 1 - t * t));
        case 7:
            return 1 - BounceOut(1 - t);
        case 8: {
            constexpr float Overshoot = 1.70158f;
            // Dips below 0 before it rises: t = 0.4 gives about -0.1. What applies a share must
            // bear values outside 0 to 1.
            return t * t * ((Overshoot + 1) * t - Overshoot);
        }
        default: {
            // The wave below isn't exactly 0 at the start, so both ends are fixed here.
            if (t <= 0 || t >= 1) return t <= 0 ? 0 : 1;
            constexpr float Period = 0.3f;
            return -std::pow(2.0f, 10 * (t - 1)) * std::sin((t - 1 - Period / 4) * 2 * Pi / Period);
        }
    }
}

// A Catmull-Rom curve. It needs at least two points, or the clamp of the segment would have its
// limits the wrong way round.
glm::vec3 CurvePoint(const std::vector<glm::vec3>& points, float share) {
    // Through all points, smoothly; the ends are doubled.
    const float place = share * static_cast<float>(points.size() - 1);
    // With three points a share of 1 gives place 2, which is held to segment 1 with t = 1, the
    // last point. A share beyond the ends prolongs the first or last segment.
    const int segment = std::clamp(static_cast<int>(place), 0, static_cast<int>(points.size()) - 2);
    const float t = place - static_cast<float>(segment);
    const auto at = [&](int i) {
        return points[static_cast<std::size_t>(
            std::clamp(i, 0, static_cast<int>(points.size()) - 1))];
    };
    const glm::vec3 a = at(segment - 1), b = at(segment), c = at(segment + 1), d = at(segment + 2);
    // Gives b at t = 0 and c at t = 1, so neighbouring segments join.
    return 0.5f * (2.0f * b + (c - a) * t + (2.0f * a - 5.0f * b + 4.0f * c - d) * t * t +
                   (3.0f * b - a - 3.0f * c + d) * t * t * t);
}

}  // namespace

float EaseValue(Ease ease, float time) {
    if (ease == Ease::Linear) return time;
    if (ease == Ease::Spring)
        return (std::sin(time * Pi * (0.2f + 2.5f * time * time * time)) *
                    std::pow(1 - time, 2.2f) +
                time) *
               (1 + 1.2f * (1 - time));
    // Relies on the order of the enum: from value 1 on, each curve has three entries, speeding up,
    // slowing down and both. Value 5 gives index 4, so curve 1 turned round: at time 0.25 that is
    // 1 - 0.75 cubed, about 0.58.
    const int index = static_cast<int>(ease) - 1;
    const int curve = index / 3;
    switch (index % 3) {
        case 0:
            return EaseIn(curve, time);
        case 1:
            return 1 - EaseIn(curve, 1 - time);
        default:
            // Each half runs the curve at double speed over half the height: with curve 0, time
            // 0.25 gives 0.125 and 0.75 gives 0.875.
            return time < 0.5f ? EaseIn(curve, time * 2) / 2 : 1 - EaseIn(curve, 2 - time * 2) / 2;
    }
}

Tween& Tween::SetEase(Ease ease) {
    return m_ease = ease, *this;
}
Tween& Tween::SetDelay(float seconds) {
    return m_delay = seconds, *this;
}
Tween& Tween::SetPingPong() {
    // 0 repeats means without end; a later SetRepeat sets a limit again.
    return m_pingPong = true, m_repeats = 0, *this;
}
Tween& Tween::SetRepeat(int times) {
    return m_repeats = times, *this;
}
Tween& Tween::SetIgnoreTimeScale(bool ignore) {
    m_realTime = ignore;
    // The two clocks' readings can't be compared, so the start is taken anew from the chosen one.
    m_start = ignore ? Clock::RealTime() : Clock::Time();
    return *this;
}
Tween& Tween::OnComplete(Handler<> handler) {
    return m_complete = std::move(handler), *this;
}

namespace {

struct State {
    std::deque<std::unique_ptr<Tween>> tweens;  // stay where they are while others are added
    std::uint32_t lastId = 0;
};

State& The() {
    static State state;
    return state;
}

}  // namespace

// The reference stays good while others are added, until Run erases the tween. Earlier tweens of
// the object go on, and where both change the same thing, the later one has the last word in a
// frame.
Tween& Tweens::Add(SceneObject& object, float seconds) {
    auto tween = std::make_unique<Tween>();
    tween->m_id = ++The().lastId;
    tween->m_object = &object;
    tween->m_duration = std::max(seconds, 0.0f);
    tween->m_start = Clock::Time();
    The().tweens.push_back(std::move(tween));
    return *The().tweens.back();
}

namespace {

template <class Get>
struct TransformPart {
    // The getter's type is left open, so that one Change serves getters with different return
    // types.
    Get get;
    void (Transform::*set)(const glm::vec3&);
    bool isAngle = false;  // turns by the shortest way
};
constexpr TransformPart Position{&Transform::GetPosition, &Transform::SetPosition};
constexpr TransformPart LocalPosition{&Transform::GetLocalPosition, &Transform::SetLocalPosition};
constexpr TransformPart LocalScale{&Transform::GetLocalScale, &Transform::SetLocalScale};
constexpr TransformPart Angles{&Transform::GetAngles, &Transform::SetAngles, true};
constexpr TransformPart LocalAngles{&Transform::GetLocalAngles, &Transform::SetLocalAngles, true};

constexpr int AllAxes = -1;

}  // namespace

// Serves every part of a transform. With a single axis, only that component of the target counts.
template <class Part>
Tween& Tweens::Change(SceneObject& object, const Part& part, int axis, const glm::vec3& to,
                      float seconds) {
    Tween& tween = Add(object, seconds);
    Transform& place = object.GetTransform();
    struct Course {
        glm::vec3 from, way;
    };
    // Shared by both closures: the first fills it in, the second reads it every frame.
    const auto course = std::make_shared<Course>();
    tween.m_begin = [=, &place] {
        // Read when the tween begins, after its delay, so whatever moved the object until then is
        // taken into account.
        course->from = (place.*part.get)();
        course->way = to - course->from;
        // From 350 to 10 degrees the way is -340, which becomes 20, so the turn ends at 370 and
        // not by way of 180.
        if (part.isAngle)
            for (int i = 0; i < 3; ++i) course->way[i] = std::remainder(course->way[i], 360.0f);
    };
    tween.m_apply = [=, &place](float share) {
        glm::vec3 value = course->from + course->way * share;
        // Avoids the rounding of from + way. Angles keep their sum, which may differ from the
        // target by whole turns.
        if (share == 1 && !part.isAngle) value = to;
        if (axis != AllAxes) {
            const float moved = value[axis];
            // The other axes are read anew each time, so that tweens of different axes can run
            // side by side.
            value = (place.*part.get)();
            value[axis] = moved;
        }
        (place.*part.set)(value);
    };
    return tween;
}

Tween& Tweens::Move(SceneObject& object, const glm::vec3& to, float seconds) {
    return Change(object, Position, AllAxes, to, seconds);
}
Tween& Tweens::MoveLocal(SceneObject& object, const glm::vec3& to, float seconds) {
    return Change(object, LocalPosition, AllAxes, to, seconds);
}
Tween& Tweens::MoveAxis(SceneObject& object, int axis, float to, float seconds) {
    return Change(object, Position, axis, glm::vec3(to), seconds);
}
Tween& Tweens::MoveLocalAxis(SceneObject& object, int axis, float to, float seconds) {
    return Change(object, LocalPosition, axis, glm::vec3(to), seconds);
}
Tween& Tweens::Scale(SceneObject& object, const glm::vec3& to, float seconds) {
    return Change(object, LocalScale, AllAxes, to, seconds);
}
Tween& Tweens::Rotate(SceneObject& object, const glm::vec3& toAngles, float seconds) {
    return Change(object, Angles, AllAxes, toAngles, seconds);
}
Tween& Tweens::RotateLocal(SceneObject& object, const glm::vec3& toAngles, float seconds) {
    return Change(object, LocalAngles, AllAxes, toAngles, seconds);
}
Tween& Tweens::RotateAxis(SceneObject& object, int axis, float toAngle, float seconds) {
    return Change(object, Angles, axis, glm::vec3(toAngle), seconds);
}

Tween& Tweens::Move(SceneObject& object, std::vector<glm::vec3> path, float seconds) {
    Tween& tween = Add(object, seconds);
    Transform& place = object.GetTransform();
    const auto points = std::make_shared<std::vector<glm::vec3>>(std::move(path));
    // The place where the object is at the beginning becomes the first point, so an empty path
    // leaves it there.
    tween.m_begin = [&place, points] { points->insert(points->begin(), place.GetPosition()); };
    tween.m_apply = [&place, points](float share) {
        if (share == 1)
            place.SetPosition(points->back());
        else if (points->size() > 1)
            place.SetPosition(CurvePoint(*points, share));
    };
    return tween;
}

Tween& Tweens::Color(SceneObject& object, const engine::Color& to, float seconds) {
    Tween& tween = Add(object, seconds);
    const Ref<IColored> colored = object.GetComponent<IColored>();
    // Without anything to colour, the tween still runs its time and completes.
    if (!colored) return tween;
    const auto from = std::make_shared<glm::vec4>();
    tween.m_begin = [from, colored] { *from = colored->GetColor().Vector(); };
    tween.m_apply = [from, colored, to = to.Vector()](float share) {
        // The component may be gone before its object is.
        if (colored)
            colored->SetColor(engine::Color(share == 1 ? to : *from + (to - *from) * share));
    };
    return tween;
}

Tween& Tweens::Value(SceneObject& object, float from, float to, float seconds,
                     std::function<void(float)> apply) {
    Tween& tween = Add(object, seconds);
    tween.m_apply = [from, to, apply = std::move(apply)](float share) {
        apply(share == 1 ? to : from + (to - from) * share);
    };
    return tween;
}

// Only marks them, as Run may be going through the list. They stay where they have got to and
// their completion handlers aren't called.
void Tweens::Cancel(const SceneObject& object) {
    for (const auto& tween : The().tweens)
        if (tween->m_object == &object) tween->m_over = true;
}

void Tweens::Cancel(std::uint32_t id) {
    for (const auto& tween : The().tweens)
        if (tween->m_id == id) tween->m_over = true;
}

bool Tweens::IsTweening(const SceneObject& object) {
    const auto& tweens = The().tweens;
    return std::any_of(tweens.begin(), tweens.end(), [&](const auto& tween) {
        // Marked tweens may still be in the list until the end of Run, but no longer count.
        return !tween->m_over && tween->m_object == &object;
    });
}

void Tweens::Advance(Tween& tween) {
    const double elapsed = (tween.m_realTime ? Clock::RealFrameStart() : Clock::Time()) -
                           tween.m_start - tween.m_delay;
    if (elapsed + Early < 0) return;
    // Marked as begun before the call, so the starting value is noted once, even for a tween that
    // repeats.
    if (!std::exchange(tween.m_begun, true) && tween.m_begin) tween.m_begin();
    // Without a duration the count is huge, so a tween with a limit on its repeats is over at
    // once.
    const double turns = tween.m_duration > 0 ? (elapsed + Early) / tween.m_duration : 1e9;
    const bool over = tween.m_repeats > 0 && turns >= tween.m_repeats;
    float share = 1;
    if (!over && tween.m_duration > 0) {
        // With a duration of 2, an elapsed 3.5 gives place 1.75 and share 0.75; going to and fro,
        // turn 1 is odd and runs back, so the share becomes 0.25. Elapsed time can be slightly
        // negative within the allowance, hence the max.
        const double place = std::max(elapsed, 0.0) / tween.m_duration;
        share = static_cast<float>(place - std::floor(place));
        if (tween.m_pingPong && static_cast<long long>(place) % 2 == 1) share = 1 - share;
    }
    if (tween.m_apply) tween.m_apply(over ? 1 : EaseValue(tween.m_ease, share));
    // Applying the value may have cancelled the tween, and then it doesn't complete.
    if (!over || tween.m_over) return;
    // Set before the handler runs, so that the handler finds this tween no longer counted by
    // IsTweening.
    tween.m_over = true;
    tween.m_complete();
}

void Tweens::Run() {
    auto& tweens = The().tweens;
    // What a completed tween starts begins in the next frame.
    const std::size_t count = tweens.size();
    for (std::size_t i = 0; i < count; ++i) {
        Tween& tween = *tweens[i];
        // Its object has gone, so it ends without completing, and its closures, which may refer to
        // the object's transform, aren't called.
        if (!tween.m_object) tween.m_over = true;
        if (!tween.m_over) Guarded("running a tween", [&] { Advance(tween); });
    }
    // Erased only after the loop, whose indexes would otherwise shift.
    std::erase_if(tweens, [](const auto& tween) { return tween->m_over; });
}

void Tweens::Reset() {
    // Drops all tweens without completing them, and ids begin again at 1.
    The() = State();
}

}  // namespace engine
