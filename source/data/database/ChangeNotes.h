#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "core/Namespace.h"
#include "engine/routine/Clock.h"

namespace game {

// When the values of a document were changed here, as a JSON text: it follows the document's
// structure (DocumentValues) down to the single values, each with the time of its last change.
class ChangeNotes {
public:
    // A document as JSON texts, before a save and by it. Values that the stored text lacks were as
    // in a new one.
    struct Save {
        std::string_view before, fresh, after;
    };

    // The notes with what the save changes. Without a time everything keeps the one that it has,
    // and what has none counts as changed long ago.
    static std::string Add(std::string_view notes, const Save& save, std::optional<Date> time,
                           bool isClockBehind = false);

    // When that was, and whether nobody can trust it, since the device's clock was behind then.
    struct Time {
        explicit Time(const std::string& note);
        Date date;
        bool isClockBehind;
    };
};

}  // namespace game
