/*
 * Runs endless changes of colour, size and place, and starts tweens that are set up in the
 * object's fields. TweenAlpha, TweenScale and TweenPosition work alike: OnEnable starts the
 * routine Cycle, which sets the start value, begins a movement through FNAction and waits for as
 * long as that takes. The handle in m_Coroutine lets Stop end the routine, but not a movement that
 * is under way; that takes FNAction::Stop. UIAutoTransform has no routine: it starts up to three
 * tweens in its first frame and leaves the looping to them.
 */
#include "game/effects/LoopingTweens.h"

#include "engine/routine/Routine.h"
#include "engine/ui/Image.h"
#include "game/utilities/FNAction.h"
#include "game/utilities/FNTool.h"

namespace game {

void TweenAlpha::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("m_StartColor", m_StartColor);
    fields("m_EndAlpha", m_EndAlpha);
    fields("m_time", m_time);
    fields("m_delaytime", m_delaytime);
}

void TweenAlpha::OnEnable() {
    // Ends a cycle that may still run, so that two never work on the same object.
    Stop();
    m_Coroutine = StartRoutine(Cycle());
}

void TweenAlpha::OnDisable() {
    Stop();
    FNAction::Stop(GetObject());
}

void TweenAlpha::ShowStart() {
    // Does nothing on an object without an Image.
    if (const Ref<Image> image = GetComponent<Image>()) image->SetColor(m_StartColor);
}

Routine TweenAlpha::Cycle() {
    FNAction::Stop(GetObject());
    co_yield Seconds(m_delaytime);
    FNTool::SetColor(GetObject(), m_StartColor);
    for (;;) {
        ShowStart();
        FNAction::Color(GetObject(), m_EndAlpha, m_time, Ease::Linear);
        co_yield Seconds(m_time);
        // The first wait covers the movement, the second is the pause at the end colour. With
        // m_time at 0.5 a round lasts 1 second.
        co_yield Seconds(m_time);
    }
}

void TweenScale::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("StartScale", StartScale);
    fields("EndScale", EndScale);
    fields("m_time", m_time);
    fields("m_delaytime", m_delaytime);
}

void TweenScale::OnEnable() {
    Stop();
    m_Coroutine = StartRoutine(Cycle());
}

void TweenScale::OnDisable() {
    Stop();
    FNAction::Stop(GetObject());
    // Comes after the stop, or a movement under way could change the size again. The object is
    // thus back at its start size when it is next shown.
    GetTransform().SetLocalScale(StartScale);
}

Routine TweenScale::Cycle() {
    FNAction::Stop(GetObject());
    // Set before the delay too, so that the object waits in its start size.
    GetTransform().SetLocalScale(StartScale);
    co_yield Seconds(m_delaytime);
    for (;;) {
        GetTransform().SetLocalScale(StartScale);
        FNAction::ScaleTo(GetObject(), EndScale, m_time, Ease::Linear);
        co_yield Seconds(m_time);
        co_yield Seconds(m_time);
    }
}

void TweenPosition::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("from", from);
    fields("end", end);
    fields("move_time", move_time);
    fields("m_bEnableBack", m_bEnableBack);
    fields("type", type);
}

void TweenPosition::OnEnable() {
    Stop();
    m_Coroutine = StartRoutine(Cycle());
}

// While the cycle runs, it starts afresh from the new place. Otherwise the values are only stored,
// and the next OnEnable uses them.
void TweenPosition::Init(const glm::vec3& start, const glm::vec3& target, float time) {
    from = start;
    end = target;
    move_time = time;
    // Not only from the next round on.
    if (m_Coroutine.IsRunning()) OnEnable();
}

Routine TweenPosition::Cycle() {
    // A movement from before may still be under way, since OnDisable ends only the routine.
    FNAction::Stop(GetObject());
    for (;;) {
        GetTransform().SetLocalPosition(from);
        FNAction::MoveLocal(GetObject(), end, move_time, type);
        co_yield Seconds(move_time);
        if (m_bEnableBack) FNAction::MoveLocal(GetObject(), from, move_time, type);
        // Without the way back the object rests at its end for this time and then jumps to the
        // start, so a round takes twice move_time either way.
        co_yield Seconds(move_time);
    }
}

// For the position, "pos" and "Pos" give names such as changePos and startPos, but posTime and
// posTweenType.
void UIAutoTransform::Part::Describe(Fields& fields, const std::string& name,
                                     const std::string& capital) {
    fields("change" + capital, change);
    fields("isLocal" + capital, isLocal);
    fields("forceStart" + capital, forceStart);
    fields("start" + capital, start);
    fields("end" + capital, end);
    fields(name + "Time", time);
    fields(name + "TweenType", ease);
    fields(name + "LoopType", loop);
}

void UIAutoTransform::Part::Apply(Tween& tween) const {
    tween.SetEase(ease);
    if (loop == TweenLoop::PingPong) tween.SetPingPong();
    if (loop == TweenLoop::Repeat) tween.SetRepeat(0);
}

void UIAutoTransform::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("tweenTarget", tweenTarget);
    m_position.Describe(fields, "pos", "Pos");
    m_rotation.Describe(fields, "eulr", "Eulr");
    m_scale.Describe(fields, "scale", "Scale");
}

// Without a tweenTarget the component works on its own object. The three parts are independent,
// each with its own time, ease and loop. The tweens are given only an end, so a forced start has
// to be set before they are made.
void UIAutoTransform::OnFirstFrame() {
    SceneObject& object = tweenTarget ? *tweenTarget : GetObject();
    Transform& place = object.GetTransform();
    if (const Part& part = m_position; part.change) {
        if (part.forceStart)
            part.isLocal ? place.SetLocalPosition(part.start) : place.SetPosition(part.start);
        part.Apply(part.isLocal ? Tweens::MoveLocal(object, part.end, part.time)
                                : Tweens::Move(object, part.end, part.time));
    }
    if (const Part& part = m_rotation; part.change) {
        if (part.forceStart)
            part.isLocal ? place.SetLocalAngles(part.start) : place.SetAngles(part.start);
        part.Apply(part.isLocal ? Tweens::RotateLocal(object, part.end, part.time)
                                : Tweens::Rotate(object, part.end, part.time));
    }
    // isLocal has no effect here: the size is set and changed locally either way.
    if (const Part& part = m_scale; part.change) {
        if (part.forceStart) place.SetLocalScale(part.start);
        part.Apply(Tweens::Scale(object, part.end, part.time));
    }
}

}  // namespace game
