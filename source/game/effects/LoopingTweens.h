#pragma once

#include <string>

#include "core/Namespace.h"
#include "engine/object/Component.h"
#include "engine/tween/Tween.h"

namespace game {

// Movements that start by themselves whenever their object is shown, over and over.

// To another colour or alpha; a pause; back at once.
class TweenAlpha : public Component {
public:
    void Describe(Fields& fields) override;
    void OnEnable() override;
    void OnDisable() override;
    // The movement that is under way ends by itself.
    void Stop() { StopRoutine(m_Coroutine); }

private:
    Routine Cycle();
    void ShowStart();

    Color m_StartColor{1, 1, 1, 1}, m_EndAlpha{1, 1, 1, 0};
    float m_time = 0.5f, m_delaytime = 0;
    RoutineHandle m_Coroutine;
};

// The same with the size.
class TweenScale : public Component {
public:
    void Describe(Fields& fields) override;
    void OnEnable() override;
    void OnDisable() override;
    void Stop() { StopRoutine(m_Coroutine); }

    glm::vec3 StartScale{1}, EndScale{1};
    float m_time = 0.5f, m_delaytime = 0;

private:
    Routine Cycle();

    RoutineHandle m_Coroutine;
};

// From one place below the parent to another, and back or from the start again.
class TweenPosition : public Component {
public:
    void Describe(Fields& fields) override;
    void OnEnable() override;
    void OnDisable() override { Stop(); }
    void Init(const glm::vec3& start, const glm::vec3& target, float time);
    void Stop() { StopRoutine(m_Coroutine); }

private:
    Routine Cycle();

    glm::vec3 from{0}, end{0};
    float move_time = 0.5f;
    bool m_bEnableBack = true;
    Ease type = Ease::Linear;
    RoutineHandle m_Coroutine;
};

// How a movement goes on when it has come to its end.
enum class TweenLoop { Once, Repeat, PingPong };

// Moves, turns and scales an object once its level begins.
class UIAutoTransform : public Component {
public:
    void Describe(Fields& fields) override;
    void OnFirstFrame() override;

private:
    struct Part {
        bool change = false;
        bool isLocal = true;
        // Whether it begins somewhere else than where the object is.
        bool forceStart = false;
        glm::vec3 start{0}, end{0};
        float time = 1;
        Ease ease = Ease::Linear;
        TweenLoop loop = TweenLoop::Once;

        // The fields bear the part's name, with a capital letter or without.
        void Describe(Fields& fields, const std::string& name, const std::string& capital);
        void Apply(Tween& tween) const;
    };

    Ref<SceneObject> tweenTarget;
    Part m_position, m_rotation, m_scale;
};

}  // namespace game
