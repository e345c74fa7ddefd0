/*
 * Finds a field of a group by name and lays one tree of settings over another, going deeper only
 * where both sides hold groups.
 */
#include "engine/object/Setting.h"

#include <algorithm>

namespace engine {

const Setting* Setting::Find(std::string_view field) const {
    const auto* group = std::get_if<Group>(&value);
    if (!group) return nullptr;
    for (const Setting& one : group->fields)
        if (one.name == field) return &one;
    return nullptr;
}

void Setting::Override(const Setting& other) {
    auto* own = std::get_if<Group>(&value);
    const auto* joined = std::get_if<Group>(&other.value);
    // Here the name and `up` are replaced along with the value, and a list takes the place of a
    // list instead of being joined item by item.
    if (!own || !joined) {
        *this = other;
        return;
    }
    for (const Setting& field : joined->fields) {
        const auto same = std::find_if(own->fields.begin(), own->fields.end(),
                                       [&](const Setting& one) { return one.name == field.name; });
        if (same == own->fields.end())
            own->fields.push_back(field);
        else
            same->Override(field);
    }
}

}  // namespace engine
