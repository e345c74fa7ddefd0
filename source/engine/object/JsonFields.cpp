/*
 * Parses JSON text, turns the parsed values into Setting trees, and writes described values back
 * out as JSON. ParseJson measures the nesting before the real parse, so that recursive steps such
 * as ToSetting meet a bounded depth. The writer keeps a stack of pointers into its own document:
 * the top one is the place that the next value fills, opening a field or item pushes, and closing
 * it pops.
 */
#include "engine/object/JsonFields.h"

#include <algorithm>
#include <tuple>
#include <utility>

namespace engine {
namespace {

// Nobody's files come near.
constexpr int DeepestNesting = 500;

}  // namespace

// Nesting can't be deeper than the number of opening brackets, so a text with 500 or fewer passes
// without a parse. Brackets inside strings and comments count too, which can only cause a needless
// closer look.
bool IsTooDeep(std::string_view json) {
    const auto opens = [](char c) { return c == '[' || c == '{'; };
    if (std::count_if(json.begin(), json.end(), opens) <= DeepestNesting) return false;
    bool isTooDeep = false;
    // The depth given for a container is the number of containers around it: the 500th opens with
    // 499 and passes, the 501st opens with 500 and is too deep. A key is reported with its own
    // object counted in, so it would be off by one.
    const auto look = [&](int around, Json::parse_event_t event, const Json&) {
        if (event != Json::parse_event_t::key && around >= DeepestNesting) isTooDeep = true;
        return false;  // keeps nothing
    };
    // Without exceptions: a broken text ends the look quietly, and the real parse then names the
    // problem.
    std::ignore = Json::parse(json, look, false, true);
    return isTooDeep;
}

Json ParseJson(std::string_view text, std::string* problem) {
    std::string reason;
    try {
        // Comments are skipped here as they are in the depth check, so both read the same text.
        if (!IsTooDeep(text)) return Json::parse(text, nullptr, true, true);
        reason = "it is nested too deeply";
    } catch (const Json::exception& error) {
        reason = error.what();
        // If there is no space, npos + 1 wraps to 0 and nothing is cut.
        reason.erase(0, reason.find(' ') + 1);  // the library's own number in brackets
    }
    if (problem) *problem = std::move(reason);
    // Discarded differs from null, which is a proper result for the text "null".
    return Json(Json::value_t::discarded);
}

// Calls itself for items and fields, handing the same `up` to each level. List items get an empty
// name.
Setting ToSetting(const Json& json, std::string name, std::uint32_t up) {
    Setting setting{std::move(name), {}, up};
    switch (json.type()) {
        case Json::value_t::boolean:
            setting.value = json.get<bool>();
            break;
        case Json::value_t::number_integer:
            setting.value = json.get<std::int64_t>();
            break;
        case Json::value_t::number_unsigned:
            // Settings hold signed integers only. 7 stays an integer, while 9223372036854775808,
            // one past the signed range, becomes a double and may lose its last digits.
            if (const auto number = json.get<std::uint64_t>(); std::in_range<std::int64_t>(number))
                setting.value = static_cast<std::int64_t>(number);
            else
                setting.value = static_cast<double>(number);
            break;
        case Json::value_t::number_float:
            setting.value = json.get<double>();
            break;
        case Json::value_t::string:
            setting.value = json.get<std::string>();
            break;
        case Json::value_t::array: {
            Setting::List list;
            for (const Json& item : json) list.items.push_back(ToSetting(item, {}, up));
            setting.value = std::move(list);
            break;
        }
        case Json::value_t::object: {
            Setting::Group group;
            // The ordered JSON type keeps fields as the file has them, and so does the group.
            for (auto it = json.begin(); it != json.end(); ++it)
                group.fields.push_back(ToSetting(it.value(), it.key(), up));
            setting.value = std::move(group);
            break;
        }
        // Null lands here and leaves the value as the setting began.
        default:
            break;
    }
    return setting;
}

bool JsonWriter::Open(std::string_view name) {
    // Creates the field when it isn't there yet. Another field added to the same parent may move
    // this one in memory, so it must be closed before its sibling is opened.
    m_values.push_back(&(*m_values.back())[std::string(name)]);
    return true;
}

std::size_t JsonWriter::OpenList(std::size_t size) {
    *m_values.back() = Json::array();
    return size;
}

void JsonWriter::OpenItem(std::size_t) {
    // Items are only ever appended, so they must come in order. The null is a placeholder until a
    // value is written.
    m_values.back()->push_back(nullptr);
    m_values.push_back(&m_values.back()->back());
}

void JsonWriter::Reference(Ref<Object>& object, const std::type_info&, bool (*)(Object&)) {
    *m_values.back() = object && m_namer ? m_namer(object) : Json();
}

void JsonWriter::ResourcePath(std::shared_ptr<Resource>& resource, const std::type_info&) {
    *m_values.back() = resource ? Json(resource->GetPath()) : Json();
}

}  // namespace engine
