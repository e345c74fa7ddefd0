#pragma once

#include <algorithm>
#include <concepts>
#include <sstream>
#include <string>
#include <utility>
#include <vector>

#include <fmt/format.h>

#include "characters/materials/IFenuMaterialData.h"
#include "engine/device/Console.h"
#include "engine/resource/Resources.h"

namespace game {

// Reads a file of presets: in each line a key, a bar, and the preset's own text.
class FenuMaterialDataReader {
public:
    // By key, in the order of the lines. What can't be read is left out with a message, and so is a
    // key that was there before.
    template <std::derived_from<IFenuMaterialData> T>
    static std::vector<std::pair<std::string, T>> ImportMaterialDatas(const TextResource& file) {
        constexpr const char* Name = "FenuMaterialDataReader->ImportMaterialDatas: ";
        std::vector<std::pair<std::string, T>> presets;
        std::istringstream lines(file.GetText());
        std::string line;
        for (int number = 0; std::getline(lines, line); ++number) {
            if (line.empty()) continue;
            const std::size_t bar = line.find('|');
            if (bar == std::string::npos) {
                Console::Warning(Name + std::string("can't parse key/value pair !"));
                continue;
            }
            const std::string key = line.substr(0, bar);
            const auto isKnown = [&](const auto& preset) { return preset.first == key; };
            if (std::any_of(presets.begin(), presets.end(), isKnown)) {
                Console::Warning(fmt::format("{}key [{}] is duplicate !", Name, key));
                continue;
            }
            T preset;
            if (preset.ReadFromString(line.substr(bar + 1, line.find('|', bar + 1) - bar - 1)))
                presets.emplace_back(key, std::move(preset));
            else
                Console::Warning(fmt::format("{}line {} read failed.", Name, number));
        }
        return presets;
    }
};

}  // namespace game
