#pragma once

#include <string>
#include <vector>

#include "core/document/DataElement.h"
#include "core/document/JsonText.h"
#include "engine/device/Console.h"

namespace game {

// Reads what the game server answers. A text that is something else than expected raises an error
// that says so; single members that don't fit are logged and left out.
class AnswerText {
public:
    template <Described T>
    static T Read(const std::string& text) {
        T value;
        const std::string problems = FromJson(text, value);
        if (!problems.empty()) Console::Warning("An answer of the game server: " + problems);
        return value;
    }
    template <Described T>
    static std::vector<T> ReadList(const DataElement& list) {
        if (list.GetDataType() != DataType::Array) throw DataError("The answer has no list.");
        std::vector<T> values;
        for (const DataElement& item : list.GetItems()) values.push_back(Read<T>(item.ToString()));
        return values;
    }
};

}  // namespace game
