/*
 * Keeps one outfit for each character and turns them all into a JSON array and back. An entry
 * holds the character's name under "ID" and the items as a list of texts under "data". Read stores
 * through Set, so a later entry for the same character replaces the earlier one.
 */
#include "characters/DressSave.h"

#include <algorithm>

#include "engine/device/Console.h"
#include "engine/object/JsonFields.h"

namespace game {
namespace {

DressSave::Items ReadItems(const Json& texts) {
    DressSave::Items items;
    for (const Json& text : texts) {
        FNDressItemData item;
        if (text.is_string() && FNDressItemData::Parse(text.get<std::string>(), item))
            items.push_back(item);
        else
            Console::Warning("A saved outfit holds no item but " + text.dump());
    }
    return items;
}

std::optional<GameCharacterID> ReadID(const Json& entry) {
    // No value when the entry has no ID or the ID isn't a text; Read then skips the entry.
    const auto id = entry.find("ID");
    if (id == entry.end() || !id->is_string()) return std::nullopt;
    return ParseEnum<GameCharacterID>(id->get<std::string>());
}

}  // namespace

// The pointer holds only until Set adds another character, which may move the outfits in memory.
DressSave::Items* DressSave::Find(GameCharacterID id) {
    const auto found = std::find_if(m_outfits.begin(), m_outfits.end(),
                                    [&](const auto& outfit) { return outfit.first == id; });
    return found == m_outfits.end() ? nullptr : &found->second;
}

void DressSave::Set(GameCharacterID id, Items items) {
    if (Items* outfit = Find(id))
        *outfit = std::move(items);
    else
        m_outfits.emplace_back(id, std::move(items));
}

void DressSave::Read(const std::string& json) {
    if (json.empty()) return;
    const Json document = ParseJson(json);
    if (!document.is_array()) return Console::Warning("The saved outfits can't be read: " + json);
    for (const Json& entry : document) {
        const auto id = entry.is_object() ? ReadID(entry) : std::nullopt;
        if (!id) {
            Console::Warning("A saved outfit belongs to nobody: " + entry.dump());
            continue;
        }
        // An empty outfit is an empty text.
        const auto data = entry.find("data");
        // Anything but a list leaves the character as it was: after "data": "" alone, Find still
        // gives null.
        if (data != entry.end() && data->is_array()) Set(*id, ReadItems(*data));
    }
}

std::string DressSave::Write() const {
    Json document = Json::array();
    for (const auto& [id, items] : m_outfits) {
        Json data = Json::array();
        for (const FNDressItemData& item : items) data.push_back(item.ToString());
        // Each inner pair begins with a text, so the braces make one JSON object with two keys and
        // not a list of lists.
        document.push_back({{"ID", EnumText(id)}, {"data", items.empty() ? Json("") : data}});
    }
    return document.dump();
}

}  // namespace game
