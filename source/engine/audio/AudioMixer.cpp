/*
 * Reads named groups with their volumes from JSON and finds them by name. Parse fills a plain
 * Document through a JsonReader and copies its entries into shared groups, which can outlive the
 * mixer in the hands of those who found them.
 */
#include "engine/audio/AudioMixer.h"

#include <algorithm>
#include <map>

#include "engine/device/Console.h"
#include "engine/object/JsonFields.h"

namespace engine {
namespace {

// Takes the place of the mixer while reading, because the mixer keeps shared pointers instead of a
// map.
struct Document {
    std::map<std::string, float> groups;
    void Describe(Fields& fields) { fields("groups", groups); }
};

}  // namespace

std::shared_ptr<AudioMixer> AudioMixer::Parse(std::string_view text, const std::string& file) {
    const Json json = ParseJson(text);
    if (!json.is_object()) {
        Console::Error(file + ": this is no mixer");
        return nullptr;
    }
    Document document;
    JsonReader(json, [&](const std::string& field, std::string_view problem) {
        Console::Error(fmt::format("{}: {}: {}", file, field, problem));
    }).Read(document);
    auto mixer = std::make_shared<AudioMixer>();
    // The map is sorted and has each name once, so FindGroup can't meet two groups of one name.
    for (const auto& [name, volume] : document.groups)
        mixer->m_groups.push_back(std::make_shared<AudioGroup>(AudioGroup{name, volume}));
    return mixer;
}

std::shared_ptr<const AudioGroup> AudioMixer::FindGroup(std::string_view name) const {
    const auto found = std::find_if(m_groups.begin(), m_groups.end(),
                                    [&](const auto& group) { return group->name == name; });
    return found == m_groups.end() ? nullptr : *found;
}

}  // namespace engine
