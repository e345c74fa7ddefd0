/*
 * Turns clips, which are stances at given times, into animations of a glTF file. Bake samples a
 * clip in even steps through Clip::At, which mixes two neighbouring stances and adds breath and
 * blinks; then Trail delays skirt, hair and veil over the finished frames. AddClips splits those
 * frames into tracks by bone and property, thins them and writes them as channels with samplers.
 * Channels name a bone by its index as a node, so the bones have to be the first nodes of the
 * file, as Write arranges.
 */
#include "Clip.h"

#include <algorithm>
#include <cmath>
#include <glm/gtc/constants.hpp>

#include "Gltf.h"
#include "Shapes.h"

namespace models {
namespace {

constexpr float Pi = glm::pi<float>();

// Lets a bone come after where it should be, as something soft does, and settle with a small swing.
void Trail(std::vector<Locals>& frames, Bone bone, bool loop) {
    // A damped spring on the four numbers of a turn: Keep is the part of the speed that lasts into
    // the next frame, Pull the part of the missing distance that is added to it. If the aim jumps
    // from 0 to 1, the place goes 0.28, 0.66, 0.98, 1.19, 1.27 and then swings back. Both count by
    // frame, so another FramesPerSecond changes the look.
    constexpr float Pull = 0.28f, Keep = 0.62f;
    const int index = static_cast<int>(bone);
    glm::vec4 place(0), speed(0);
    // A quaternion and its negative are the same turn. Both are brought to the side where w isn't
    // negative, or equal turns could lie far apart for the spring.
    const auto aim = [&](std::size_t frame) {
        const glm::quat& q = frames[frame][index].turn;
        return glm::vec4(q.x, q.y, q.z, q.w) * (q.w < 0 ? -1.0f : 1.0f);
    };
    std::vector<glm::vec4> wanted;
    // Copied beforehand, because the rounds below overwrite the turns while the second one still
    // needs what was first asked for.
    for (std::size_t i = 0; i < frames.size(); ++i) wanted.push_back(aim(i));
    place = wanted.front();
    // A loop runs twice, so that it ends as it began.
    for (int round = loop ? 0 : 1; round < 2; ++round) {
        for (std::size_t i = 0; i < frames.size(); ++i) {
            speed = speed * Keep + (wanted[i] - place) * Pull;
            place += speed;
            const glm::vec4 q = glm::normalize(place);
            frames[i][index].turn = glm::quat(q.w, q.x, q.y, q.z);
        }
    }
    if (loop) return;
    // Clips follow one another, so everything is back in place at the end.
    const std::size_t last = frames.size() - 1, from = last > 8 ? last - 8 : 0;
    // With 31 frames this blends from frame 22 to frame 30, where the wanted turn has taken over
    // from the trailing one.
    for (std::size_t i = from; i <= last; ++i) {
        const float share =
            Ease(static_cast<float>(from), static_cast<float>(last), static_cast<float>(i));
        const glm::vec4& q = wanted[i];
        frames[i][index].turn =
            glm::slerp(frames[i][index].turn, glm::quat(q.w, q.x, q.y, q.z), share);
    }
}

}  // namespace

Stance Clip::At(float time) const {
    // Stops at the last but one key, so that keys[i + 1] exists; times outside the keys are held
    // by the clamp below. Keys have to be in rising order of time. With keys at 0, 1 and 3, time 2
    // gives i = 1 and a share of 0.5.
    std::size_t i = 0;
    while (i + 2 < keys.size() && time > keys[i + 1].time) ++i;
    Stance stance = keys.front().stance;
    if (keys.size() > 1) {
        const Key &from = keys[i], &to = keys[i + 1];
        const float share = glm::clamp((time - from.time) / (to.time - from.time), 0.0f, 1.0f);
        stance = Mix(from.stance, to.stance, even ? share : Ease(0, 1, share));
    }
    // Whole breaths, so that clips and loops join.
    const float breaths = std::max(1.0f, std::round(Length() / 2.8f));
    // Zero at both ends of the clip and equal to breath at the height of each one. A clip of 6
    // seconds gets round(2.14) = 2 breaths of 3 seconds.
    const float air = breath * (0.5f - 0.5f * std::cos(2 * Pi * breaths * time / Length()));
    stance.chest.x -= 1.6f * air;
    stance.head.x += 1.2f * air;
    stance.shoulders += 2.2f * air;
    stance.sink += 0.0025f * (1 - air);
    for (float blink : blinks)
        stance.blink = std::max(stance.blink, 1 - Ease(0.045f, 0.13f, std::abs(time - blink)));
    return stance;
}

std::vector<Locals> Bake(const Figure& figure, const Clip& clip) {
    // The step is fitted to the length, so that the last frame falls on the end: 1.23 seconds give
    // 25 steps of 0.0492 seconds and 26 frames. At least one step means at least two frames, which
    // AddClips needs for its division by the number of steps.
    const int count = std::max(1, static_cast<int>(std::lround(clip.Length() * FramesPerSecond)));
    std::vector<Locals> frames;
    for (int i = 0; i <= count; ++i)
        frames.push_back(Bend(
            figure, clip.At(clip.Length() * static_cast<float>(i) / static_cast<float>(count))));
    for (const Bone bone : {Bone::SkirtF, Bone::SkirtB, Bone::SkirtL, Bone::SkirtR, Bone::HairL,
                            Bone::HairR, Bone::HairB, Bone::Veil})
        Trail(frames, bone, clip.loop);
    return frames;
}

namespace {

// Drops frames that lie on the line between their neighbours.
template <class T, class Gap>
void Thin(std::vector<float>& times, std::vector<T>& values, const Gap& gap) {
    // Stretches a line from the last kept frame as far as it fits. All frames under it are tested
    // again for each new end, since small errors could otherwise add up along a slow curve. Of 0,
    // 1, 2, 3, 2, 1 at even times, 0, 3 and the last 1 stay.
    std::vector<float> keptTimes = {times.front()};
    std::vector<T> kept = {values.front()};
    std::size_t from = 0;
    for (std::size_t i = 1; i + 1 < times.size(); ++i) {
        bool fits = true;
        for (std::size_t k = from + 1; fits && k <= i; ++k) {
            const float share = (times[k] - times[from]) / (times[i + 1] - times[from]);
            fits = gap(values[from], values[i + 1], share, values[k]);
        }
        if (fits) continue;
        keptTimes.push_back(times[i]);
        kept.push_back(values[i]);
        from = i;
    }
    // A track that ends where it began, with nothing kept in between, needs a single key.
    const bool still = kept.size() == 1 && gap(values.front(), values.front(), 0, values.back());
    if (!still) {
        keptTimes.push_back(times.back());
        kept.push_back(values.back());
    }
    times = std::move(keptTimes);
    values = std::move(kept);
}

bool IsLid(Bone bone) {
    return bone == Bone::EyeL || bone == Bone::EyeR || bone == Bone::LashL || bone == Bone::LashR;
}

}  // namespace

void AddClips(Gltf& file, const Figure& figure, const std::vector<Clip>& clips) {
    for (const Clip& clip : clips) {
        const std::vector<Locals> frames = Bake(figure, clip);
        std::vector<float> all;
        for (std::size_t i = 0; i < frames.size(); ++i)
            all.push_back(clip.Length() * static_cast<float>(i) /
                          static_cast<float>(frames.size() - 1));

        Json samplers = Json::array(), channels = Json::array();
        const auto add = [&](int bone, const char* path, const std::vector<float>& times,
                             int values, bool jumps = false) {
            // The channel takes the number that its sampler is about to get, so it has to be added
            // before the sampler.
            channels.push_back(
                {{"sampler", samplers.size()}, {"target", {{"node", bone}, {"path", path}}}});
            samplers.push_back({{"input", file.AddTimes(times)},
                                {"interpolation", jumps ? "STEP" : "LINEAR"},
                                {"output", values}});
        };
        for (int bone = 0; bone < BoneCount; ++bone) {
            if (bone == static_cast<int>(clip.left)) continue;
            // Thin shortens the times along with the values, so each track starts from a fresh
            // copy of all.
            std::vector<float> times = all;
            std::vector<glm::vec4> turns;
            std::vector<glm::vec3> places, sizes;
            for (const Locals& frame : frames) {
                const glm::quat& q = frame[bone].turn;
                glm::vec4 turn(q.x, q.y, q.z, q.w);
                // Keeps neighbouring keys on the same side, because mixing a turn with the
                // negative of a near one would pass through wrong turns.
                if (!turns.empty() && glm::dot(turns.back(), turn) < 0) turn = -turn;
                turns.push_back(turn);
                places.push_back(frame[bone].place);
                sizes.push_back(frame[bone].size);
            }
            Thin(times, turns,
                 [](const glm::vec4& a, const glm::vec4& b, float share, const glm::vec4& value) {
                     return glm::length(glm::mix(a, b, share) - value) < 0.0015f;
                 });
            add(bone, "rotation", times, file.AddValues(turns));
            // Most bones keep their place and size in every clip.
            const bool face =
                bone >= static_cast<int>(Bone::EyeL) && bone <= static_cast<int>(Bone::Mouth);
            // Lashes turn over when an eye shuts; there is nothing to see of them in between.
            const bool jumps = IsLid(static_cast<Bone>(bone));
            // A step holds the earlier key until the next one, so values are compared with that
            // key alone. Sizes 1, 1, 0, 0, 1 keep the first, the third and the last.
            const auto near = [jumps](const glm::vec3& a, const glm::vec3& b, float share,
                                      const glm::vec3& value) {
                return glm::length(glm::mix(a, b, jumps ? 0 : share) - value) < 0.0004f;
            };
            if (bone == 0 || face) {
                times = all;
                Thin(times, places, near);
                add(bone, "translation", times, file.AddValues(places), jumps);
            }
            if (face) {
                times = all;
                Thin(times, sizes, near);
                add(bone, "scale", times, file.AddValues(sizes), jumps);
            }
        }
        Json animation = {{"name", clip.name}, {"channels", channels}, {"samplers", samplers}};
        if (clip.loop) animation["extras"] = {{"loop", true}};
        file.Root()["animations"].push_back(animation);
    }
}

void Write(const Figure& figure, const std::vector<Clip>& clips,
           const std::filesystem::path& target) {
    Gltf file;
    file.AddBones(figure);
    AddClips(file, figure, clips);
    file.Save(target);
}

}  // namespace models
