/*
 * Turns a gown into JSON text and back, and finds its picture. Two tables pair each key with a
 * member, and both directions walk the same tables, so they can't disagree on the format. Numbers
 * are stored as text, like the parts. The picture's path follows from the picture number alone,
 * which is why that number has to be unique among gowns.
 */
#include "wardrobe/gowns/GownDesignDressData.h"

#include <utility>

#include <nlohmann/json.hpp>

#include "album/CharacterSnapshotControl.h"
#include "core/document/NumberText.h"

namespace game {
namespace {

using Json = nlohmann::ordered_json;

// A new part needs a line here to be saved and read. The keys are the saved format: after a
// renaming, gowns saved earlier have nothing under the new key.
constexpr std::pair<const char*, FNDressItemData GownDesignDressData::*> Parts[] = {
    {"top", &GownDesignDressData::topItemData},
    {"bottom", &GownDesignDressData::bottomItemData},
    {"belt", &GownDesignDressData::beltItemData},
    {"corsage", &GownDesignDressData::corsageItemData},
    {"sleeve", &GownDesignDressData::sleeveItemData},
};
constexpr std::pair<const char*, int GownDesignDressData::*> Numbers[] = {
    {"tex", &GownDesignDressData::texID},
    {"color", &GownDesignDressData::colorID},
    {"icon", &GownDesignDressData::iconIndex},
};

// Empty for a key that is missing or no text.
std::string TextOf(const Json& json, const char* key) {
    const auto found = json.find(key);
    return found != json.end() && found->is_string() ? found->get<std::string>() : std::string();
}

}  // namespace

GownDesignDressData::GownDesignDressData(FNDressItemData top, FNDressItemData bottom,
                                         FNDressItemData belt, FNDressItemData corsage,
                                         FNDressItemData sleeve, int texture, int color, int icon)
    : topItemData(top),
      bottomItemData(bottom),
      beltItemData(belt),
      corsageItemData(corsage),
      sleeveItemData(sleeve),
      texID(texture),
      colorID(color),
      iconIndex(icon) {}

// Reads into a separate gown and copies it only at the end, so a failure halfway, say at the
// colour after all parts were read, leaves the caller's gown untouched.
bool GownDesignDressData::Parse(const std::string& json, GownDesignDressData& gown) {
    // With exceptions turned off, malformed text gives a discarded value, which is no object and
    // so fails the next check.
    const Json object = Json::parse(json, nullptr, false);
    if (!object.is_object()) return false;
    GownDesignDressData read;
    for (const auto& [key, part] : Parts)
        if (!FNDressItemData::Parse(TextOf(object, key), read.*part)) return false;
    for (const auto& [key, number] : Numbers) {
        // The number must be a JSON string: "tex":"2" is read, while a bare 2 counts as missing
        // text.
        const auto value = ParseInt(TextOf(object, key));
        if (!value) return false;
        read.*number = *value;
    }
    gown = read;
    return true;
}

std::string GownDesignDressData::ToString() const {
    Json object = Json::object();
    for (const auto& [key, part] : Parts) object[key] = (this->*part).ToString();
    for (const auto& [key, number] : Numbers) object[key] = std::to_string(this->*number);
    return object.dump();
}

std::string GownDesignDressData::GetIconPath() const {
    return CharacterSnapshotControl::PlayerDesignIconPath(iconIndex);
}

void GownDesignDressData::DeleteIcon() const {
    CharacterSnapshotControl::DeletePicture(GetIconPath());
}

}  // namespace game
