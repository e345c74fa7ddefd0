#include "data/database/MergeDocuments.h"

#include <algorithm>

#include "core/document/DataElement.h"

namespace game {
namespace {

// A value that may be missing: there is a difference between none and an empty one.
using Value = std::optional<DataElement>;

Value Parse(const std::string& text) {
    try {
        return DataElement::Parse(text);
    } catch (const DataError&) {
        return std::nullopt;
    }
}
Value Parse(const std::optional<std::string>& text) {
    return text ? Parse(*text) : std::nullopt;
}

bool IsObject(const Value& value) {
    return value && value->GetDataType() == DataType::Object;
}
Value Member(const Value& object, const std::string& key) {
    return object && object->ContainsKey(key) ? Value((*object)[key]) : std::nullopt;
}

// A text that is itself a JSON object or list.
Value Inside(const Value& value) {
    if (!value || value->GetDataType() != DataType::String) return std::nullopt;
    const std::string text = value->ToString();
    if (!text.starts_with('{') && !text.starts_with('[')) return std::nullopt;
    return Parse(text);
}

bool IsSame(const DataElement& one, const DataElement& other);
bool IsSame(const Value& one, const Value& other) {
    return one && other ? IsSame(*one, *other) : !one && !other;
}

bool IsSame(const DataElement& one, const DataElement& other) {
    if (one.GetDataType() != other.GetDataType() || one.Count() != other.Count()) return false;
    if (one.GetDataType() == DataType::Object)
        return std::ranges::all_of(one.GetDataPairs(), [&](const auto& pair) {
            return other.ContainsKey(pair.first) && IsSame(pair.second, other[pair.first]);
        });
    if (one.GetDataType() == DataType::Array)
        return std::ranges::equal(
            one.GetItems(), other.GetItems(),
            [](const DataElement& a, const DataElement& b) { return IsSame(a, b); });
    if (one.ToString() == other.ToString()) return true;
    const Value inOne = Inside(one), inOther = Inside(other);
    return inOne && inOther && IsSame(*inOne, *inOther);
}

// Nothing and an empty text stand for values of every kind.
bool IsOfAnotherKind(const DataElement& one, const DataElement& other) {
    const auto isEmpty = [](const DataElement& value) {
        return value.IsNull() ||
               (value.GetDataType() == DataType::String && value.ToString().empty());
    };
    return one.GetDataType() != other.GetDataType() && !isEmpty(one) && !isEmpty(other);
}

// A list whose entries bear ids, as an object with the ids as keys; none for any other value.
Value ById(const Value& list) {
    if (!list || list->GetDataType() != DataType::Array || list->Count() == 0) return std::nullopt;
    DataElement entries = DataElement::Object();
    for (const DataElement& entry : list->GetItems()) {
        std::string id;
        for (const char* key : {"ID", "id", "itemConfigId", "key"})
            if (id.empty() && entry[key].GetDataType() == DataType::String)
                id = entry["type"].ToString() + ":" + entry[key].ToString();
        if (id.empty() || entries.ContainsKey(id)) return std::nullopt;
        entries.Set(id, entry);
    }
    return entries;
}

// One value in its four forms.
struct Forms {
    Value here, agreed, sent, server;

    template <class F>
    Forms Each(F&& of) const {
        return {of(here), of(agreed), of(sent), of(server)};
    }
};

Value Merge(const Forms& forms);

DataElement MergeObjects(const Forms& forms) {
    DataElement merged = DataElement::Object();
    const auto add = [&](const DataElement& keys) {
        for (const auto& [key, ignored] : keys.GetDataPairs()) {
            if (merged.ContainsKey(key)) continue;
            const Value value =
                Merge(forms.Each([&](const Value& object) { return Member(object, key); }));
            if (value) merged.Set(key, *value);
        }
    };
    add(*forms.here);
    add(*forms.server);
    return merged;
}

Value Merge(const Forms& forms) {
    const auto& [here, agreed, sent, server] = forms;
    // Nobody takes anything out of a document there: an older game doesn't know it, or the answer
    // was damaged.
    if (!server || IsSame(here, server)) return here;
    if (here && IsOfAnotherKind(*here, *server)) return here;
    if (IsObject(here) && IsObject(server)) return MergeObjects(forms);
    if (const Forms lists = forms.Each(ById); lists.here && lists.server) {
        DataElement merged = DataElement::Array();
        for (const auto& [id, entry] : MergeObjects(lists).GetDataPairs()) merged.Add(entry);
        return merged;
    }
    if (const Forms inner = forms.Each(Inside); inner.here) {
        const Value merged = inner.server ? Merge(inner) : std::nullopt;
        return merged ? DataElement(merged->ToString()) : here;
    }
    if (IsSame(server, agreed)) return here;
    return IsSame(here, sent) ? server : here;
}

}  // namespace

std::string MergeDocuments(const DocumentTexts& document, const std::string& server) {
    Forms forms{Parse(document.here), Parse(document.agreed), Parse(document.sent), Parse(server)};
    if (!IsObject(forms.here) || !IsObject(forms.server)) return server;
    const Value fresh = Parse(document.fresh);
    for (Value* known : {&forms.here, &forms.agreed, &forms.sent})
        if (*known && fresh) (*known)->Merge(*fresh);
    // Whatever wasn't sent since then is as it was; without anything agreed, that goes for all.
    if (!forms.sent) forms.sent = forms.agreed ? forms.agreed : forms.here;
    return Merge(forms)->ToString();
}

bool IsSameDocument(const std::string& one, const std::string& other) {
    return IsSame(Parse(one), Parse(other));
}

}  // namespace game
