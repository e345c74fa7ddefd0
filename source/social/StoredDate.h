#pragma once

#include <string>

#include "core/Namespace.h"
#include "engine/routine/Clock.h"

namespace game {

// Dates in the documents that players' devices share. They are written in the server's form. Older
// versions wrote them in the form of the device's language and zone, which is read too: "2/3/2024
// 3:04:05 PM", "03.02.2024 15:04:05".
class StoredDate {
public:
    // In the device's zone; the first day of all for a text that is no date.
    static Date Read(const std::string& text);
};

}  // namespace game
