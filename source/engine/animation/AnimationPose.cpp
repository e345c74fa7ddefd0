/*
 * Connects a clip's tracks with what they move, and writes the values there. Each moved thing has
 * one slot, which outlives the clips and remembers how the thing stood when the slot was made.
 * Take must come before Apply: it notes the present values as the start of a fade, lets go of the
 * old clip's tracks and ties the new ones to slots. Apply then sets the driven slots from their
 * tracks, and leads those that the new clip leaves alone back to their first value.
 */
#include "engine/animation/AnimationPose.h"

#include <set>

#include <glm/gtc/quaternion.hpp>

#include "engine/animation/NumberField.h"
#include "engine/device/Console.h"
#include "engine/object/IColored.h"
#include "engine/object/Types.h"
#include "engine/render/SkinnedMeshRenderer.h"

namespace engine {
namespace {

// The first object of that name at any depth; a path goes on from there.
Transform* FindBelow(const Transform& top, std::string_view path) {
    // Goes deep before it goes on to the next child. A child with the right name but without the
    // rest of the path doesn't end the search: the whole path is tried again below it, then in its
    // siblings.
    const std::size_t slash = path.find('/');
    const std::string_view name = path.substr(0, slash);
    for (Transform* child : top.GetChildren()) {
        if (child->GetName() == name) {
            if (slash == std::string_view::npos) return child;
            if (const Ref<Transform> found = child->Find(path.substr(slash + 1)))
                return found.Get();
        }
        if (Transform* found = FindBelow(*child, path)) return found;
    }
    return nullptr;
}

Ref<Component> FindPart(const AnimationTrack& track, const SceneObject& object) {
    if (track.kind == TrackKind::Color) return object.GetComponent<IColored>().As<Component>();
    if (track.kind == TrackKind::BlendShape) return object.GetComponent<SkinnedMeshRenderer>();
    // A field belongs to a component named by its class; the first living one is taken.
    for (Component* component : object.AllComponents())
        if (component->IsAlive() && component->ClassName() == track.component) return component;
    return nullptr;
}

// Once, not whenever the clip begins.
void ReportMissing(const AnimationClip& clip, const AnimationTrack& track, const Transform& top) {
    static std::set<std::string> reported;
    const std::string problem =
        fmt::format("The clip {} changes the {} of \"{}\", which {} doesn't have", clip.GetPath(),
                    EnumText(track.kind), track.node, top.GetName());
    if (reported.insert(problem).second) Console::Error(problem);
}

bool IsPlace(TrackKind kind) {
    // Relies on the order of the kinds: those up to Scale need only the transform, the later ones
    // a component.
    return kind <= TrackKind::Scale;
}

glm::quat ToQuat(const glm::vec4& v) {
    return {v.w, v.x, v.y, v.z};
}

}  // namespace

glm::vec4 AnimationPose::Slot::Get() const {
    switch (kind) {
        case TrackKind::Position:
            return glm::vec4(place->GetLocalPosition(), 0);
        case TrackKind::Scale:
            return glm::vec4(place->GetLocalScale(), 0);
        case TrackKind::Color:
            return part.As<IColored>()->GetColor().Vector();
        case TrackKind::BlendShape: {
            const auto& mesh = static_cast<SkinnedMeshRenderer&>(*part);
            const int shape = mesh.FindBlendShape(field);
            // A shape that the mesh doesn't have reads as 0, and Set passes over it.
            return glm::vec4(shape < 0 ? 0
                                       : mesh.GetBlendShapeWeight(static_cast<std::size_t>(shape)));
        }
        case TrackKind::Field:
            return glm::vec4(NumberField::Get(*part, field));
        // Only rotations come here: Find turns Angles into Rotation before it makes a slot.
        default: {
            const glm::quat& rotation = place->GetLocalRotation();
            return {rotation.x, rotation.y, rotation.z, rotation.w};
        }
    }
}

void AnimationPose::Slot::Set(const glm::vec4& value) const {
    switch (kind) {
        case TrackKind::Position:
            return place->SetLocalPosition(value);
        case TrackKind::Scale:
            return place->SetLocalScale(value);
        case TrackKind::Color:
            return part.As<IColored>()->SetColor(Color(value));
        case TrackKind::BlendShape: {
            auto& mesh = static_cast<SkinnedMeshRenderer&>(*part);
            const int shape = mesh.FindBlendShape(field);
            if (shape >= 0) mesh.SetBlendShapeWeight(static_cast<std::size_t>(shape), value.x);
            return;
        }
        case TrackKind::Field:
            return NumberField::Set(*part, field, value.x);
        default:
            return place->SetLocalRotation(ToQuat(value));
    }
}

AnimationPose::Slot* AnimationPose::Find(const AnimationTrack& track, Transform& top) {
    // Both kinds turn the same object, so they share a slot; with two, one would lead the rotation
    // back while the other drives it.
    const TrackKind kind = track.kind == TrackKind::Angles ? TrackKind::Rotation : track.kind;
    // The scale of "Panel" has the key "Panel|3"; a field also needs its component and name, as in
    // "Panel|6CanvasGroup.alpha".
    std::string key = track.node + '|' + std::to_string(static_cast<int>(kind));
    if (!IsPlace(kind)) key += track.component + '.' + track.field;
    const auto known = m_indices.find(key);
    if (known != m_indices.end() && m_slots[known->second].IsThere())
        return &m_slots[known->second];
    // New, or its object has meanwhile gone and there may be another one in its place.
    Transform* place = track.node.empty() ? &top : FindBelow(top, track.node);
    if (!place) return nullptr;
    Slot slot{kind, place, nullptr, track.field};
    if (!IsPlace(kind) && !(slot.part = FindPart(track, place->GetObject()))) return nullptr;
    // The first value is read before a track has written through this slot, and later clips find
    // it unchanged.
    slot.first = slot.from = slot.Get();
    // Replaced in its old position, so that the index stays right.
    if (known != m_indices.end()) return &(m_slots[known->second] = std::move(slot));
    m_indices.emplace(std::move(key), m_slots.size());
    // Growing may move all slots, so a pointer from here holds only until the next Find.
    return &m_slots.emplace_back(std::move(slot));
}

void AnimationPose::Take(std::shared_ptr<const AnimationClip> clip, Transform& top) {
    for (Slot& slot : m_slots) {
        // What the old clip drove must go back, and so must what was still on its way; a track of
        // the new clip takes precedence over that.
        slot.isReturning = slot.track || slot.isReturning;
        slot.track = nullptr;
        if (slot.IsThere()) slot.from = slot.Get();
    }
    // Keeps the clip alive, as the slots point at its tracks.
    m_clip = std::move(clip);
    for (const AnimationTrack& track : m_clip->GetTracks()) {
        Slot* slot = Find(track, top);
        if (!slot) {
            ReportMissing(*m_clip, track, top);
            continue;
        }
        slot->track = &track;
        // Stepped values don't fade. This stays set when the track goes, so such a value also
        // returns at once.
        slot->jumps = track.isStepped;
    }
}

// A share below 1 mixes from the values noted by Take: from 2 towards 4 with 0.25 gives 2.5. Slots
// whose object has gone are passed over.
void AnimationPose::Apply(float time, float share) {
    for (Slot& slot : m_slots) {
        if ((!slot.track && !slot.isReturning) || !slot.IsThere()) continue;
        glm::vec4 value = slot.track ? slot.track->At(time) : slot.first;
        if (share < 1 && !slot.jumps) {
            if (slot.kind == TrackKind::Rotation) {
                // Mixing the four numbers one by one would not keep the length of a rotation at 1.
                const glm::quat mixed = glm::slerp(ToQuat(slot.from), ToQuat(value), share);
                value = {mixed.x, mixed.y, mixed.z, mixed.w};
            } else {
                value = slot.from + (value - slot.from) * share;
            }
        }
        // The first value is written this last time; afterwards the slot is left alone, and others
        // can move the thing.
        if (share >= 1 && !slot.track) slot.isReturning = false;
        slot.Set(value);
    }
}

}  // namespace engine
