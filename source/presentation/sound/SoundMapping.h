#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/Namespace.h"
#include "engine/object/Fields.h"
#include "engine/resource/Resource.h"

namespace game {

// Which sounds belong to the stock events of the interface, a list of names for each: a file
// "X.sounds.json" like {"GeneralButtonClick": ["general_button"]}.
class SoundMapping : public Resource {
public:
    // The game's own mapping "CustomSoundMapping", else "SoundMapping", else the names below.
    static std::shared_ptr<const SoundMapping> Map();
    // The resource path of one of the names, drawn at random; empty for an empty list.
    static std::string GetSoundClipPathForEventType(const std::vector<std::string>& names);
    static std::string GetSoundClipPathForEventType(const std::string& name);

    void Describe(Fields& fields);

    std::vector<std::string> GeneralButtonClick{"general_button"};
    std::vector<std::string> MenuSlideIn{"menu_slide_in"};
    std::vector<std::string> MenuSlideOut{"menu_slide_out"};
    std::vector<std::string> MatchStart{"match_start"};
    std::vector<std::string> MatchEndList{"match_start"};
};

}  // namespace game
