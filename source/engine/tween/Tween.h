#pragma once

#include <cstdint>
#include <functional>
#include <vector>

#include <glm/vec3.hpp>

#include "engine/object/Color.h"
#include "engine/object/Handler.h"
#include "engine/object/SceneObject.h"

namespace engine {

enum class Ease {
    Linear,
    InQuad,
    OutQuad,
    InOutQuad,
    InCubic,
    OutCubic,
    InOutCubic,
    InQuart,
    OutQuart,
    InOutQuart,
    InQuint,
    OutQuint,
    InOutQuint,
    InSine,
    OutSine,
    InOutSine,
    InExpo,
    OutExpo,
    InOutExpo,
    InCirc,
    OutCirc,
    InOutCirc,
    InBounce,
    OutBounce,
    InOutBounce,
    InBack,
    OutBack,
    InOutBack,
    InElastic,
    OutElastic,
    InOutElastic,
    Spring,
};

// The share of the way (0 to 1 at the ends) after a share of the time.
float EaseValue(Ease ease, float time);

// A value on its way over some seconds. A tween belongs to a scene object and ends with it. It
// reaches its end value exactly, and is over at its start plus its duration on the game clock.
class Tween {
public:
    Tween& SetEase(Ease ease);
    Tween& SetDelay(float seconds);
    // There and back, until cancelled.
    Tween& SetPingPong();
    // Over and over from the start; 0 for without end.
    Tween& SetRepeat(int times);
    // Runs on real time, also while the game's clock stands.
    Tween& SetIgnoreTimeScale(bool ignore = true);
    Tween& OnComplete(Handler<> handler);
    std::uint32_t GetId() const { return m_id; }

private:
    friend class Tweens;

    std::uint32_t m_id = 0;
    Ref<SceneObject> m_object;
    std::function<void()> m_begin;       // notes where the value starts, after the delay
    std::function<void(float)> m_apply;  // sets the value at a share of the way
    Handler<> m_complete;
    double m_start = 0;
    float m_delay = 0;
    float m_duration = 0;
    int m_repeats = 1;
    Ease m_ease = Ease::Linear;
    bool m_pingPong = false;
    bool m_realTime = false;
    bool m_begun = false;
    bool m_over = false;
};

// Starts and cancels tweens. The returned tween can be adjusted until the next frame.
class Tweens {
public:
    static Tween& Move(SceneObject& object, const glm::vec3& to, float seconds);
    // A smooth curve through the points, starting where the object is.
    static Tween& Move(SceneObject& object, std::vector<glm::vec3> path, float seconds);
    static Tween& MoveLocal(SceneObject& object, const glm::vec3& to, float seconds);
    // One axis alone (0 to 2): other tweens may move the others meanwhile.
    static Tween& MoveAxis(SceneObject& object, int axis, float to, float seconds);
    static Tween& MoveLocalAxis(SceneObject& object, int axis, float to, float seconds);
    static Tween& Scale(SceneObject& object, const glm::vec3& to, float seconds);
    // Turns by the shortest way.
    static Tween& Rotate(SceneObject& object, const glm::vec3& toAngles, float seconds);
    static Tween& RotateLocal(SceneObject& object, const glm::vec3& toAngles, float seconds);
    static Tween& RotateAxis(SceneObject& object, int axis, float toAngle, float seconds);
    // The colour of the object's picture: its first component that has one.
    static Tween& Color(SceneObject& object, const engine::Color& to, float seconds);
    // Any number.
    static Tween& Value(SceneObject& object, float from, float to, float seconds,
                        std::function<void(float)> apply);

    // Ends all tweens of the object where they are, without completing them.
    static void Cancel(const SceneObject& object);
    static void Cancel(std::uint32_t id);
    static bool IsTweening(const SceneObject& object);

    // The frame loop's step.
    static void Run();
    static void Reset();

private:
    static Tween& Add(SceneObject& object, float seconds);
    template <class Part>
    static Tween& Change(SceneObject& object, const Part& part, int axis, const glm::vec3& to,
                         float seconds);
    static void Advance(Tween& tween);
};

}  // namespace engine
