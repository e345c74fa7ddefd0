/*
 * Builds clips from clip text or from a model's animation, and works out a track's value at a
 * given time. Both ways end in the same form: key times that don't fall, and beside each a vector
 * of four numbers, of which the kind of the track uses the first one, three or four. Tracks
 * without keys are dropped before Complete, which reads each track's last key, stretches the
 * length to it and puts the events in order.
 */
#include "engine/animation/AnimationClip.h"

#include <algorithm>

#include <glm/gtc/quaternion.hpp>

#include "engine/device/Console.h"
#include "engine/object/JsonFields.h"
#include "engine/render/Model.h"

namespace engine {
namespace {

// The constructor of glm takes w first, while tracks keep it last.
glm::quat ToQuat(const glm::vec4& v) {
    return {v.w, v.x, v.y, v.z};
}
glm::vec4 ToVector(const glm::quat& q) {
    return {q.x, q.y, q.z, q.w};
}

// Turned about Z, then X, then Y, as everywhere.
glm::quat FromAngles(const glm::vec3& degrees) {
    // The rightmost factor turns first, so the order in the product is the reverse of the order of
    // turning.
    const glm::vec3 angles = glm::radians(degrees);
    return glm::angleAxis(angles.y, glm::vec3(0, 1, 0)) *
           glm::angleAxis(angles.x, glm::vec3(1, 0, 0)) *
           glm::angleAxis(angles.z, glm::vec3(0, 0, 1));
}

// How many numbers follow the time in a key. It also gives the stride in a model's flat list of
// values.
std::size_t NumbersOf(TrackKind kind) {
    switch (kind) {
        case TrackKind::BlendShape:
        case TrackKind::Field:
            return 1;
        case TrackKind::Rotation:
        case TrackKind::Color:
            return 4;
        default:
            return 3;
    }
}

struct Document {
    float length = 0;
    bool loop = false;
    std::vector<AnimationTrack> tracks;
    std::vector<AnimationEvent> events;

    void Describe(Fields& fields) {
        fields("length", length);
        fields("loop", loop);
        fields("tracks", tracks);
        fields("events", events);
    }
};

// Everything of a model's track except its values. The node goes by its bare name, so playing
// finds the first object of that name.
AnimationTrack Bare(const Model& model, const ModelTrack& source, TrackKind kind) {
    AnimationTrack track;
    track.node = model.nodes[static_cast<std::size_t>(source.node)].name;
    track.kind = kind;
    track.isStepped = source.isStepped;
    track.times = source.times;
    return track;
}

// One track for each shape. A shape that the clip leaves at 0 all the time belongs to others: the
// player's own face is kept in such shapes.
void AddShapes(const Model& model, const ModelTrack& source, std::vector<AnimationTrack>& tracks) {
    // The values lie key by key, with one weight for each shape: with 3 shapes, key 2 of shape 1
    // is at 2 * 3 + 1 = 7. A node without a mesh has nothing to drive.
    const int mesh = model.nodes[static_cast<std::size_t>(source.node)].mesh;
    if (mesh < 0) return;
    const auto& shapes = model.meshes[static_cast<std::size_t>(mesh)].mesh->blendShapes;
    for (std::size_t shape = 0; shape < shapes.size(); ++shape) {
        AnimationTrack track = Bare(model, source, TrackKind::BlendShape);
        track.field = shapes[shape].name;
        for (std::size_t key = 0; key < source.times.size(); ++key)
            track.values.emplace_back(source.values[key * shapes.size() + shape]);
        if (std::any_of(track.values.begin(), track.values.end(),
                        [](const glm::vec4& value) { return value.x != 0; }))
            tracks.push_back(std::move(track));
    }
}

}  // namespace

// Finds the keys on both sides of the time and mixes them. With keys at 0 and 2 and a time of 0.5,
// index is 1, before 0, after 1 and the share 0.25, before easing. Ahead of the first key or
// behind the last one both sides are the same key, so its value holds.
glm::vec4 AnimationTrack::At(float time) const {
    if (values.empty()) return glm::vec4(0);
    // The first key later than the time, not one equal to it: so the divisor below is never 0. Of
    // several keys at one time the last counts, which makes a jump possible.
    const auto next = std::upper_bound(times.begin(), times.end(), time);
    const auto index = static_cast<std::size_t>(next - times.begin());
    const std::size_t before = index == 0 ? 0 : index - 1;
    const std::size_t after = index == times.size() || isStepped ? before : index;
    float share = 0;
    if (after != before)
        share = EaseValue(ease, (time - times[before]) / (times[after] - times[before]));
    const glm::vec4 &a = values[before], &b = values[after];
    if (kind == TrackKind::Rotation)
        return share == 0 ? a : ToVector(glm::slerp(ToQuat(a), ToQuat(b), share));
    const glm::vec4 value = a + (b - a) * share;
    // Angles are mixed as degrees and only then made a rotation: from 0 to 360 is a whole turn,
    // where two rotations would be the same and nothing would move.
    return kind == TrackKind::Angles ? ToVector(FromAngles(value)) : value;
}

void AnimationTrack::Describe(Fields& fields) {
    fields("node", node);
    fields("kind", kind);
    fields("component", component);
    fields("field", field);
    fields("ease", ease);
    fields("stepped", isStepped);
    // Depends on the kind, which therefore has to be described before the keys.
    const auto numbers = static_cast<int>(NumbersOf(kind));
    std::vector<std::vector<float>> keys;
    for (std::size_t i = 0; i < times.size(); ++i) {
        keys.push_back({times[i]});
        for (int n = 0; n < numbers; ++n) keys.back().push_back(values[i][n]);
    }
    fields("keys", keys);
    if (!fields.IsReading()) return;

    times.clear();
    values.clear();
    for (const std::vector<float>& key : keys) {
        // A scale may give one number for all axes: [0.2, 1] becomes the time 0.2 and the value 1,
        // 1, 1.
        const bool isForAll = kind == TrackKind::Scale && key.size() == 2;
        // At searches by halves and needs times that don't fall; equal ones are allowed.
        if ((key.size() != static_cast<std::size_t>(numbers) + 1 && !isForAll) ||
            (!times.empty() && key[0] < times.back()))
            return fields.Fail("a key doesn't fit its track");
        glm::vec4 value(isForAll ? key[1] : 0);
        for (std::size_t n = 1; n < key.size(); ++n) value[static_cast<int>(n) - 1] = key[n];
        times.push_back(key[0]);
        values.push_back(value);
    }
}

void AnimationEvent::Describe(Fields& fields) {
    fields("time", time);
    fields("call", call);
    fields("value", value);
}

void AnimationClip::Complete() {
    // A given length can only grow here: with 1 given and a last key at 1.5 it becomes 1.5.
    // Without tracks and length it stays 0, and the events all move to 0.
    for (const AnimationTrack& track : m_tracks) m_length = std::max(m_length, track.times.back());
    // One that lies a hair behind the end must not get lost.
    for (AnimationEvent& event : m_events) event.time = std::clamp(event.time, 0.0f, m_length);
    // Stable, so that events at the same time keep the order in which they were given.
    std::stable_sort(m_events.begin(), m_events.end(),
                     [](const auto& a, const auto& b) { return a.time < b.time; });
}

std::shared_ptr<AnimationClip> AnimationClip::Parse(std::string_view text,
                                                    const std::filesystem::path& file) {
    // Text that isn't an object gives no clip. Problems with single fields are only reported, and
    // the clip is made from what was read.
    const Json json = ParseJson(text);
    if (!json.is_object()) {
        Console::Error(file.string() + ": this is no clip");
        return nullptr;
    }
    Document document;
    JsonReader(json, [&](const std::string& field, std::string_view problem) {
        Console::Error(fmt::format("{}: {}: {}", file.string(), field, problem));
    }).Read(document);
    auto clip = std::make_shared<AnimationClip>();
    // Two endings come off: "X.clip.json" becomes "X.clip", then "X".
    clip->m_name = file.stem().stem().string();
    clip->m_length = document.length;
    clip->m_loops = document.loop;
    clip->m_events = std::move(document.events);
    for (AnimationTrack& track : document.tracks)
        if (!track.times.empty()) clip->m_tracks.push_back(std::move(track));
    clip->Complete();
    return clip;
}

std::shared_ptr<AnimationClip> AnimationClip::Convert(const Model& model, const ModelClip& source) {
    auto clip = std::make_shared<AnimationClip>();
    clip->m_name = source.name;
    clip->m_length = source.length;
    clip->m_loops = source.loops;
    for (const ModelEvent& event : source.events)
        clip->m_events.push_back({event.time, event.call, event.value});
    for (const ModelTrack& track : source.tracks) {
        if (track.times.empty()) continue;
        if (track.target == TrackTarget::BlendShapes) {
            AddShapes(model, track, clip->m_tracks);
            continue;
        }
        const TrackKind kind = track.target == TrackTarget::Position   ? TrackKind::Position
                               : track.target == TrackTarget::Rotation ? TrackKind::Rotation
                                                                       : TrackKind::Scale;
        AnimationTrack one = Bare(model, track, kind);
        const std::size_t numbers = NumbersOf(kind);
        for (std::size_t key = 0; key < track.times.size(); ++key) {
            // Numbers that the kind doesn't use stay 0.
            glm::vec4 value(0);
            for (std::size_t i = 0; i < numbers; ++i)
                value[static_cast<int>(i)] = track.values[key * numbers + i];
            one.values.push_back(value);
        }
        clip->m_tracks.push_back(std::move(one));
    }
    clip->Complete();
    return clip;
}

}  // namespace engine
