#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/resource/Resource.h"

namespace engine {

// Sounds that are turned up and down together.
struct AudioGroup {
    std::string name;
    float volume = 1;
};

// The groups that the game's sounds play in, with their volumes: a file "X.mixer.json" with
// {"groups": {"Main": 1, "Music": 0.5}}.
class AudioMixer : public Resource {
public:
    // None, with a message, when it isn't a mixer.
    static std::shared_ptr<AudioMixer> Parse(std::string_view text, const std::string& file);

    // None when there is no group of that name.
    std::shared_ptr<const AudioGroup> FindGroup(std::string_view name) const;

private:
    std::vector<std::shared_ptr<const AudioGroup>> m_groups;
};

}  // namespace engine
