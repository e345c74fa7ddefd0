/*
 * Reads JSON documents as values that may be absent, so that callers can go down a structure
 * without checking each step. Strings that hold JSON and lists whose entries have ids can be
 * opened into parts. Comparison goes by content and sees through such strings as well.
 */
#include "data/database/DocumentValues.h"

#include <algorithm>

namespace game {
namespace {

bool IsSameElement(const DataElement& one, const DataElement& other) {
    // With equal counts it is enough to look for the keys of one side in the other. Their order
    // doesn't matter, while that of array items does.
    if (one.GetDataType() != other.GetDataType() || one.Count() != other.Count()) return false;
    if (one.GetDataType() == DataType::Object)
        return std::ranges::all_of(one.GetDataPairs(), [&](const auto& pair) {
            return other.ContainsKey(pair.first) && IsSameElement(pair.second, other[pair.first]);
        });
    if (one.GetDataType() == DataType::Array)
        return std::ranges::equal(one.GetItems(), other.GetItems(), IsSameElement);
    if (one.ToString() == other.ToString()) return true;
    // Strings with different text can still hold the same JSON, for instance with its keys in
    // another order.
    const DocumentValue inOne = DocumentValues::Inside(one);
    const DocumentValue inOther = DocumentValues::Inside(other);
    return inOne && inOther && IsSameElement(*inOne, *inOther);
}

// Empty when nothing tells the entry from others.
std::string IdOf(const DataElement& entry) {
    if (entry.GetDataType() == DataType::String) {
        const std::string text = entry.ToString();
        // The id stands between the first two bars: "gold|coin|5" gives "coin". With fewer than
        // two bars the second search finds nothing.
        const std::size_t begin = text.find('|'), end = text.find('|', begin + 1);
        return end == text.npos ? "" : text.substr(begin + 1, end - begin - 1);
    }
    // The first of these keys with a text that isn't empty counts; a number doesn't. The type goes
    // in front, so type "hat" and id "7" give "hat:7", apart from a 7 of another type.
    for (const char* key : {"ID", "id", "itemConfigId", "key"})
        if (entry[key].GetDataType() == DataType::String && !entry[key].ToString().empty())
            return entry["type"].ToString() + ":" + entry[key].ToString();
    return {};
}

}  // namespace

DocumentValue DocumentValues::Parse(const std::string& text) {
    try {
        return DataElement::Parse(text);
    } catch (const DataError&) {
        return std::nullopt;
    }
}

bool DocumentValues::IsObject(const DocumentValue& value) {
    return value && value->GetDataType() == DataType::Object;
}

DocumentValue DocumentValues::Member(const DocumentValue& object, const std::string& key) {
    return object && object->ContainsKey(key) ? DocumentValue((*object)[key]) : std::nullopt;
}

DocumentValue DocumentValues::Inside(const DocumentValue& value) {
    if (!value || value->GetDataType() != DataType::String) return std::nullopt;
    const std::string text = value->ToString();
    // Plain text and numbers stay single values, even where they would parse. So does text with a
    // space before the bracket.
    if (!text.starts_with('{') && !text.starts_with('[')) return std::nullopt;
    return Parse(text);
}

DocumentValue DocumentValues::ById(const DocumentValue& list) {
    // An empty list has no parts, so ChangeNotes treats emptying a list as the change of a single
    // value.
    if (!list || list->GetDataType() != DataType::Array || list->Count() == 0) return std::nullopt;
    DataElement entries = DataElement::Object();
    for (const DataElement& entry : list->GetItems()) {
        const std::string id = IdOf(entry);
        // One entry without an id, or an id that occurs twice, makes the whole list count as a
        // single value: entries under one key would replace each other.
        if (id.empty() || entries.ContainsKey(id)) return std::nullopt;
        entries.Set(id, entry);
    }
    return entries;
}

bool DocumentValues::IsSame(const DocumentValue& one, const DocumentValue& other) {
    // Two absent values are the same; an absent one differs from any that is there, even from JSON
    // null.
    return one && other ? IsSameElement(*one, *other) : !one && !other;
}

}  // namespace game
