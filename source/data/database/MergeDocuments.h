#pragma once

#include <optional>
#include <string>

#include "core/Namespace.h"

namespace game {

// A document of the player's as it is known here, each a JSON text.
struct DocumentTexts {
    std::string here;
    // What it was when both sides last had the same; none for what came from no server yet.
    std::optional<std::string> agreed;
    // What was sent and never confirmed.
    std::optional<std::string> sent;
    // What a new one holds. Values that a text lacks were these.
    std::optional<std::string> fresh;
};

// Joins the server's document with the one here, value by value, also in JSON texts inside it and
// in lists whose entries bear ids. What changed here since both were the same stays; without
// anything agreed the server's values count. What the server lacks stays too. What was sent without
// an answer and is something else there by now was changed later, on another device: that counts
// too.
std::string MergeDocuments(const DocumentTexts& document, const std::string& server);

// Whether two JSON texts hold the same values, however they are written.
bool IsSameDocument(const std::string& one, const std::string& other);

}  // namespace game
