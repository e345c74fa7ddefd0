#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/document/DataElement.h"
#include "engine/routine/Clock.h"

namespace game {

// A document or shared row as it is known here, each form a JSON text.
struct DocumentTexts {
    // The document's id, or the table of the row.
    std::string name;
    std::string here;
    // What it was when both sides last had the same; none when nobody knows.
    std::optional<std::string> agreed;
    // What was sent and never confirmed: it may have arrived, or still do so.
    std::vector<std::string> sent;
    // What a new one holds. Values that a text lacks were these.
    std::optional<std::string> fresh;
    // When its values were changed here (ChangeNotes), and whether the device's clock is behind
    // now.
    std::optional<std::string> changed;
    bool isClockBehind = false;
    // The last push that took it along and arrived: its "time", "since" when one has followed the
    // other, what both sides had "before" it, and what was "sent".
    std::optional<std::string> push;
};

// A value that may be missing: there is a difference between none and an empty one.
using DocumentValue = std::optional<DataElement>;

// What a document consists of. Its values lie at any depth: in objects, in lists whose entries can
// be told from each other, and in JSON texts inside it.
class DocumentValues {
public:
    // None for a text that is no JSON.
    static DocumentValue Parse(const std::string& text);
    static bool IsObject(const DocumentValue& value);
    static DocumentValue Member(const DocumentValue& object, const std::string& key);
    // Of a text that is itself a JSON object or list.
    static DocumentValue Inside(const DocumentValue& value);
    // A list as an object, with keys that tell its entries from each other: their ids, or for
    // things to wear ("Bridge|Veil|1|4|") the category. None for any other value.
    static DocumentValue ById(const DocumentValue& list);

    // Whether they are the same, however they are written.
    static bool IsSame(const DocumentValue& one, const DocumentValue& other);
    static bool IsSameDocument(const std::string& one, const std::string& other) {
        return IsSame(Parse(one), Parse(other));
    }

    // What ChangeNotes say of a member or an entry.
    static DocumentValue NoteOf(const DocumentValue& notes, const std::string& key) {
        return IsObject(notes) ? Member(notes, key) : notes;
    }
};

}  // namespace game
