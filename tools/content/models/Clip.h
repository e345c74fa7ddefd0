#pragma once

#include <filesystem>
#include <string>
#include <vector>

#include "Gltf.h"
#include "Stance.h"

namespace models {

// A clip: stances at times, softly run through, with life added by itself: breath, blinks, and
// cloth and hair that come a little later than the body.
struct Clip {
    struct Key {
        float time;
        Stance stance;
    };
    std::string name;
    std::vector<Key> keys;
    bool loop = false;
    bool even = false;               // at one pace through the stances, as in walking
    std::vector<float> blinks = {};  // when the eyes shut for a moment
    float breath = 1;
    Bone left = Bone::Count;  // a bone that the game turns by itself

    float Length() const { return keys.back().time; }
    Stance At(float time) const;
};

inline constexpr float FramesPerSecond = 20;

// All frames of a clip, from its start to its end.
std::vector<Locals> Bake(const Figure& figure, const Clip& clip);

// Adds clips to a file that has the bones as its first nodes.
void AddClips(Gltf& file, const Figure& figure, const std::vector<Clip>& clips);
// Writes clips of one person as a file without meshes.
void Write(const Figure& figure, const std::vector<Clip>& clips,
           const std::filesystem::path& target);

}  // namespace models
