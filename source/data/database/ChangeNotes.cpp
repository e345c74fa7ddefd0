/*
 * Compares a document before and after a save and writes down the time for each value that
 * differs. Add parses the texts and Note goes down both documents together with the old notes,
 * part by part. A time is stored as one signed number, negative when the clock was behind, and
 * Time takes it apart again.
 */
#include "data/database/ChangeNotes.h"

#include <cstdlib>
#include <set>

#include "data/database/DocumentValues.h"

namespace game {
namespace {

using Value = DocumentValue;
using Values = DocumentValues;

// What a value consists of, by key; none for a single one.
Value PartsOf(const Value& value) {
    // A string that holds JSON is looked into, so a change in it is noted at the part concerned
    // and not for the whole string.
    const Value inside = Values::Inside(value);
    const Value& whole = inside ? inside : value;
    return Values::IsObject(whole) ? whole : Values::ById(whole);
}

bool HaveSameText(const Value& one, const Value& other) {
    return one && other && one->GetDataType() == other->GetDataType() &&
           one->ToString() == other->ToString();
}

// The new notes of a value; none when there is nothing to note.
Value Note(const Value& before, const Value& after, const Value& notes, const Value& time) {
    // Spares the way down into parts that didn't change, and keeps their notes as they are.
    if (HaveSameText(before, after)) return notes;
    if (const Value parts = PartsOf(after)) {
        const Value earlier = PartsOf(before);
        DataElement noted = DataElement::Object();
        std::set<std::string> done;
        // Also those that were taken out, now or earlier.
        for (const Value& side : {parts, earlier, notes})
            for (const auto& [key, ignored] : side.value_or(DataElement()).GetDataPairs()) {
                // A key can occur on several sides, but is compared once. With b going from 2 to 3
                // at time 500, the result has b at 500.
                if (!done.insert(key).second) continue;
                if (const Value note =
                        Note(Values::Member(earlier, key), Values::Member(parts, key),
                             Values::NoteOf(notes, key), time))
                    noted.Set(key, *note);
            }
        if (noted.Count() > 0) return noted;
        // Parts before and after, but none with a note: nothing to keep. Without earlier parts, as
        // for a new empty object, the value is noted below like a single one.
        if (earlier) return std::nullopt;
    }
    // Also true for a part missing on both sides, so the note of an earlier removal lives on.
    if (Values::IsSame(before, after)) return notes;
    if (time) return time;
    return notes ? notes : DataElement(0);
}

}  // namespace

ChangeNotes::Time::Time(const std::string& note) {
    const Date::rep time = std::strtoll(note.c_str(), nullptr, 10);
    // "-500" gives the time 500 with the clock behind. Text without a number reads as 0, the
    // epoch.
    date = Date(Date::duration(std::abs(time)));
    isClockBehind = time < 0;
}

std::string ChangeNotes::Add(std::string_view notes, const Save& save, std::optional<Date> time,
                             bool isClockBehind) {
    const auto parse = [](std::string_view text) {
        return text.empty() ? std::nullopt : Values::Parse(std::string(text));
    };
    // The stored text goes in before the fresh one, since the latter is only to supply what the
    // former lacks. Text that can't be parsed is left out.
    DataElement before = DataElement::Object();
    for (const Value& known : {parse(save.before), parse(save.fresh)})
        if (known) before.Merge(*known);
    Value now;
    if (time) now = time->time_since_epoch().count() * (isClockBehind ? -1 : 1);
    const Value noted = Note(before, parse(save.after), parse(notes), now);
    return noted ? noted->ToString() : "{}";
}

}  // namespace game
