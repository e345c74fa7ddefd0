/*
 * Starts up to three tweens on one object at its first frame: position, rotation and scale, each
 * with its own Part. Describe fills the parts, OnFirstFrame turns each part whose change is set
 * into a tween, and Apply gives that tween its ease and loop.
 */
#include "game/effects/UIAutoTransform.h"

namespace game {

// Builds the field names from both spellings: "pos" and "Pos" give changePos, startPos, posTime
// and posLoopType.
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

void UIAutoTransform::OnFirstFrame() {
    // Without a tweenTarget the component moves its own object.
    SceneObject& object = tweenTarget ? *tweenTarget : GetObject();
    Transform& place = object.GetTransform();
    if (const Part& part = m_position; part.change) {
        // The tween is given an end but no start, so the object is put at its start before the
        // tween is made.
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
    if (const Part& part = m_scale; part.change) {
        // Scale is set as a local one, whatever isLocal says.
        if (part.forceStart) place.SetLocalScale(part.start);
        part.Apply(Tweens::Scale(object, part.end, part.time));
    }
}

}  // namespace game
