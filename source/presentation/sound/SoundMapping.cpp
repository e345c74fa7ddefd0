/*
 * Picks the sound mapping resource in use and turns a sound name from it, or one drawn from a list
 * of names, into a resource path.
 */
#include "presentation/sound/SoundMapping.h"

#include "core/utilities/IListExtensions.h"
#include "engine/resource/Resources.h"

namespace game {

std::shared_ptr<const SoundMapping> SoundMapping::Map() {
    for (const char* name : {"CustomSoundMapping", "SoundMapping"})
        if (auto mapping = Resources::Load<SoundMapping>(name)) return mapping;
    return std::make_shared<SoundMapping>();
}

std::string SoundMapping::GetSoundClipPathForEventType(const std::vector<std::string>& names) {
    return names.empty() ? "" : GetSoundClipPathForEventType(IListExtensions::GetRandomItem(names));
}

std::string SoundMapping::GetSoundClipPathForEventType(const std::string& name) {
    // "match_start" becomes "Sounds/match_start"; the prefix is added here, so names in a mapping
    // go without it.
    return "Sounds/" + name;
}

void SoundMapping::Describe(Fields& fields) {
    fields("GeneralButtonClick", GeneralButtonClick);
    fields("MenuSlideIn", MenuSlideIn);
    fields("MenuSlideOut", MenuSlideOut);
    fields("MatchStart", MatchStart);
    fields("MatchEndList", MatchEndList);
}

}  // namespace game
