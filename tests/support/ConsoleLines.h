#pragma once

#include <algorithm>
#include <string>
#include <string_view>
#include <vector>

#include "engine/device/Console.h"

// What the console writes while this lives, inside the life of an engine.
class ConsoleLines : public engine::Object {
public:
    ConsoleLines() {
        engine::Console::Written().Add(
            this, [this](engine::LineKind, const std::string& line) { lines.push_back(line); });
    }

    // Whether a line contains the words.
    bool Have(std::string_view words) const {
        return std::any_of(lines.begin(), lines.end(), [&](const std::string& line) {
            return line.find(words) != std::string::npos;
        });
    }
    std::string Text() const {
        std::string text;
        for (const std::string& line : lines) text += line + "\n";
        return text;
    }

    std::vector<std::string> lines;
};
