#include "online/sync/MergeRule.h"

#include <algorithm>
#include <cstdlib>

#include "data/database/ChangeNotes.h"
#include "engine/object/Enums.h"
#include "game/data/FNDressItemData.h"

namespace game {
namespace {

using Value = DocumentValue;
using Values = DocumentValues;

// What can only grow, by document or table. An ending stands for all names with it.
constexpr std::pair<std::string_view, std::string_view> Growing[] = {
    {"progressState", "maxLevel"},
    {"progressState", "xp"},
    {"progressState", "topScore"},
    {"progressState", "rankIndex"},
    {"event_state", "score"},
    {"event_state", "progressionIndex"},
    {"event_state", "isConcluded"},
    {"request_state", "status"},
    {"GameRecordState", "totalTime"},
    {"GameRecordState", "totalSessionNum"},
    {"GameRecordState", "durationTime"},
    {"GameRecordState", "scene_entry_count"},
    {"GameRecordState", "_Finish_Status"},
};
constexpr std::string_view Results = "level_state";

// Two devices that push every 5 seconds may fall into step. Then each sends, with its own changes,
// what the other one has just replaced.
constexpr auto InStep = std::chrono::seconds(10);
// When both insist on what they have, this ends it: the later choice stays. What was chosen while
// nothing could be sent has that long from the first push on.
constexpr auto Insisting = std::chrono::minutes(1);

// Nothing and an empty text stand for values of every kind.
bool IsOfAnotherKind(const DataElement& one, const DataElement& other) {
    const auto isEmpty = [](const DataElement& value) {
        return value.IsNull() ||
               (value.GetDataType() == DataType::String && value.ToString().empty());
    };
    return one.GetDataType() != other.GetDataType() && !isEmpty(one) && !isEmpty(other);
}

// How much a value that can only grow has grown; a result, by its score.
double SizeOf(const Value& value) {
    if (!value) return 0;
    if (value->GetDataType() == DataType::Boolean) return value->ToBool() ? 1 : 0;
    if (Values::IsObject(value)) return SizeOf(Values::Member(value, "score"));
    return std::strtod(value->ToString().c_str(), nullptr);
}

// One value in all its forms, and what is noted of its changes.
struct Forms {
    Value here, agreed, server;
    std::vector<Value> sent;
    Value before, pushed;  // by the last push, if the server's last change came right after it
    Value changed;

    template <class F>
    Forms Each(F&& of) const {
        Forms forms{of(here), of(agreed), of(server), {}, of(before), of(pushed), changed};
        for (const Value& one : sent) forms.sent.push_back(of(one));
        return forms;
    }
    Forms Part(const std::string& key) const {
        Forms part = Each([&](const Value& whole) { return Values::Member(whole, key); });
        part.changed = Values::NoteOf(changed, key);
        return part;
    }
};

// What a character wears, by category and in the order in which it was put on.
class Outfit {
public:
    // Whether the value is an outfit, or may stand for one of nothing.
    static bool IsOne(const Value& value, const Value& entries) {
        if (!entries) return !value || value->ToString().empty();
        return entries->Count() <= MostPieces &&
               entries->GetDataPairs().front().second.GetDataType() == DataType::String;
    }

    // The categories of all that somebody took off since then, and of what she put on.
    static std::vector<std::string> ChangesOf(const Value& wearer, const Value& earlier) {
        std::vector<std::string> changes;
        for (const auto& [category, item] : PairsOf(earlier))
            if (!Values::Member(wearer, category)) changes.push_back(category);
        for (const auto& [category, item] : PairsOf(wearer))
            if (!Values::IsSame(item, Values::Member(earlier, category)))
                changes.push_back(category);
        return changes;
    }

    explicit Outfit(const Value& entries) : m_worn(DataElement::Object()) {
        m_worn.AddRange(PairsOf(entries));
    }

    // Puts on or takes off what somebody has changed, who wears all this by now.
    void Follow(const Value& wearer, const std::string& category) {
        m_worn.Remove(category);
        const Value item = Values::Member(wearer, category);
        if (!item) return;
        std::vector<std::string> takenOff;
        for (const std::string& slot : SlotsOf(category))
            if (m_worn.Remove(slot)) takenOff.push_back(slot);
        m_worn.Set(category, *item);
        // Where a dress goes for a top, the skirt comes with it.
        for (const std::string& gone : takenOff)
            for (const std::string& slot : SlotsOf(gone))
                if (const Value other = Values::Member(wearer, slot);
                    other && !m_worn.ContainsKey(slot))
                    m_worn.Set(slot, *other);
    }

    // An outfit of nothing is written as an empty text.
    DataElement ToList() const {
        if (m_worn.Count() == 0) return DataElement("");
        DataElement list = DataElement::Array();
        for (const auto& [category, item] : m_worn.GetDataPairs()) list.Add(item);
        return list;
    }

private:
    static constexpr int MostPieces = 100;

    static DataElement::Pairs PairsOf(const Value& entries) {
        return entries ? entries->GetDataPairs() : DataElement::Pairs();
    }
    static std::vector<std::string> SlotsOf(const std::string& category) {
        std::vector<std::string> slots;
        if (const auto known = ParseEnum<DressCategory>(category))
            for (const DressCategory slot : DressCategoryTypeExtensions::GetSlotList(*known))
                slots.push_back(EnumText(slot));
        return slots;
    }

    DataElement m_worn;
};

// Joins one document.
class Merging {
public:
    Merging(const DocumentTexts& document, bool isAgreed, std::optional<Date> changedThere,
            Date pushingSince)
        : m_name(document.name),
          m_isAgreed(isAgreed),
          m_isClockBehind(document.isClockBehind),
          m_changedThere(changedThere),
          m_pushingSince(pushingSince) {}

    Value Merge(const Forms& forms, const std::string& key = {}) const {
        const Value &here = forms.here, &server = forms.server;
        if (!server || Values::IsSame(here, server)) return here;
        if (here && IsOfAnotherKind(*here, *server)) return here;
        if (Values::IsObject(here) && Values::IsObject(server)) {
            if (m_name != Results) return MergeParts(forms);
            return IsServers(forms, key) ? Fitting(*server, *here) : *here;
        }
        const Forms lists = forms.Each(Values::ById);
        if (Outfit::IsOne(here, lists.here) && Outfit::IsOne(server, lists.server)) {
            const Value merged = MergeOutfits(lists);
            // In the server's order, if that is the only difference.
            const bool isServers =
                lists.server && Values::IsSame(Values::ById(merged), lists.server);
            return isServers ? server : merged;
        }
        if (lists.here && lists.server) {
            DataElement merged = DataElement::Array();
            for (const auto& [id, entry] : MergeParts(lists).GetDataPairs()) merged.Add(entry);
            return merged;
        }
        if (const Forms inner = forms.Each(Values::Inside); inner.here) {
            const Value merged = inner.server ? Merge(inner) : std::nullopt;
            return merged ? DataElement(merged->ToString()) : here;
        }
        return IsServers(forms, key) ? server : here;
    }

private:
    // A result as a whole, with what it lacks or has of another kind from the one here.
    static DataElement Fitting(const DataElement& server, const DataElement& here) {
        DataElement result = DataElement::Object();
        for (const auto& [key, value] : server.GetDataPairs())
            if (!here.ContainsKey(key) || !IsOfAnotherKind(here[key], value))
                result.Set(key, value);
        result.Merge(here);
        return result;
    }

    // In the server's order, so that both devices come to the same one.
    DataElement MergeParts(const Forms& forms) const {
        DataElement merged = DataElement::Object();
        for (const Value& side : {forms.server, forms.here})
            for (const auto& [key, ignored] : side->GetDataPairs()) {
                if (merged.ContainsKey(key)) continue;
                if (const Value value = Merge(forms.Part(key), key)) merged.Set(key, *value);
            }
        return merged;
    }

    // Everything that was put on or taken off happens once more, in its order.
    DataElement MergeOutfits(const Forms& outfits) const {
        const Value &here = outfits.here, &agreed = outfits.agreed, &server = outfits.server;
        Outfit merged(agreed);
        const auto follow = [&](const Value& wearer, auto&& isMeant) {
            for (const std::string& category : Outfit::ChangesOf(wearer, agreed))
                if (isMeant(outfits.Part(category))) merged.Follow(wearer, category);
        };
        follow(here, [&](const Forms& one) { return IsServerLater(one); });
        follow(server, [&](const Forms& one) { return !IsOwn(one); });
        follow(here, [&](const Forms& one) { return !IsServerLater(one); });
        return merged.ToList();
    }

    bool IsServers(const Forms& forms, const std::string& key) const {
        if (m_isAgreed) {
            if (Values::IsSame(forms.server, forms.agreed) || IsOwn(forms)) return false;
            if (Values::IsSame(forms.here, forms.agreed)) return true;
        }
        return IsGrowing(key) ? SizeOf(forms.server) > SizeOf(forms.here) : IsServerLater(forms);
    }

    bool IsOwn(const Forms& forms) const {
        if (!m_isAgreed) return false;
        return IsOfBefore(forms) || std::ranges::any_of(forms.sent, [&](const Value& one) {
                   return Values::IsSame(one, forms.server);
               });
    }

    // Whether the last push has replaced that very value, and nobody has done so since then.
    bool IsOfBefore(const Forms& forms) const {
        return forms.changed && m_changedThere && Values::IsSame(forms.before, forms.server) &&
               Values::IsSame(forms.pushed, forms.agreed) &&
               std::chrono::abs(*m_changedThere -
                                std::max(TimeOf(forms.changed).date, m_pushingSince)) < Insisting;
    }

    bool IsGrowing(const std::string& key) const {
        return m_name == Results || std::ranges::any_of(Growing, [&](const auto& one) {
                   return m_name == one.first && key.ends_with(one.second);
               });
    }

    // Changes without a time were made by a game that didn't note any. They stay as ever.
    bool IsServerLater(const Forms& forms) const {
        if (!m_isAgreed || !forms.changed) return !m_isAgreed;
        const ChangeNotes::Time here = TimeOf(forms.changed);
        if (here.isClockBehind && !m_isClockBehind) return false;
        // A time to come was noted by a clock that has been set back since.
        return m_changedThere && *m_changedThere > std::min(here.date, Clock::Now());
    }

    static ChangeNotes::Time TimeOf(const Value& note) {
        return ChangeNotes::Time(note->ToString());
    }

    std::string m_name;
    bool m_isAgreed;
    bool m_isClockBehind;
    std::optional<Date> m_changedThere;
    Date m_pushingSince;
};

}  // namespace

std::string MergeRule::operator()(const DocumentTexts& document, const std::string& server) const {
    const auto parse = [](const std::optional<std::string>& text) {
        return text ? Values::Parse(*text) : std::nullopt;
    };
    Forms forms{
        Values::Parse(document.here), parse(document.agreed), Values::Parse(server), {}, {}, {},
        parse(document.changed)};
    if (!Values::IsObject(forms.here)) return server;
    for (const std::string& text : document.sent) forms.sent.push_back(Values::Parse(text));
    Date pushingSince;
    if (const Value push = parse(document.push); push && m_changedThere) {
        const ChangeNotes::Time time((*push)["time"].ToString());
        pushingSince = ChangeNotes::Time((*push)["since"].ToString()).date;
        if (std::chrono::abs(*m_changedThere - time.date) < InStep) {
            forms.before = Values::Member(push, "before");
            forms.pushed = Values::Member(push, "sent");
        }
    }
    if (const Value fresh = parse(document.fresh)) {
        const auto complete = [&](Value& known) {
            if (known) known->Merge(*fresh);
        };
        complete(forms.here);
        complete(forms.agreed);
        complete(forms.before);
        complete(forms.pushed);
        std::ranges::for_each(forms.sent, complete);
    }
    const bool isComparable = m_isTimeTold || !document.isClockBehind;
    const Merging merging(document, forms.agreed.has_value(),
                          isComparable ? m_changedThere : std::nullopt, pushingSince);
    return merging.Merge(forms)->ToString();
}

}  // namespace game
