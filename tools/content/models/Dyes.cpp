/*
 * Turns colour numbers into lists of dyes, each naming materials and the colour they take. A list
 * opens with an empty dye that names none, so variant 0 keeps the item's own colours. SwatchDyes
 * looks the numbers up and hands them to Dyes, which gets each colour from Family.
 */
#include "Dyes.h"

#include <fmt/format.h>

#include <stdexcept>

#include "game/data/DressColors.h"

namespace models {

// The number is used as the index as it stands, so it must lie from 0 to 8.
Colour Family(int number) {
    static const Colour families[] = {palette::White, Hex(0xF2607A), Hex(0x6FB4F5),
                                      palette::Leaf,  palette::Sun,  palette::Lilac,
                                      palette::Pink,  Hex(0xFF7426), Hex(0xFFC640)};
    return families[number];
}

std::vector<Dye> Dyes(const std::vector<int>& families) {
    std::vector<Dye> dyes = {{}};
    for (const int family : families) {
        const Colour colour = Family(family);
        // Pastels of these would look like skin.
        const float white = family == 1 ? 0.2f : family == 7 ? 0 : family == 8 ? 0.1f : 0.42f;
        // Family 2 gets 0.42 of white, family 7 none.
        const Colour cloth = colour.Mix(palette::White, white);
        const Colour trim = family == 8 ? Hex(0xE89A2E) : colour;
        dyes.push_back({{"Cloth", cloth}, {"Trim", trim}, {"Accent", palette::White}});
    }
    return dyes;
}

std::vector<Dye> SwatchDyes(const char* category, int item, int count) {
    std::vector<int> families;
    for (int slot = 1; slot <= count; ++slot) {
        const auto family = game::DressColors::Get(category, item, slot);
        if (family == game::FNColorType::None)
            throw std::runtime_error(
                fmt::format("{} {} needs a row of colours in source/game/data/DressColors.cpp.",
                            category, item));
        families.push_back(static_cast<int>(family));
    }
    return Dyes(families);
}

std::vector<Dye> HairDyes(int count) {
    static const Colour bottles[] = {Hex(0x633508), Hex(0xFF1414), Hex(0xFF14F8), Hex(0x00F4FF),
                                     Hex(0x004CFF), Hex(0x8714FF), Hex(0xA7FF00), Hex(0xFFE300)};
    std::vector<Dye> dyes = {{}};
    // The undyed hair counts too: a count of 4 uses three bottles, and 9 is the highest.
    for (int i = 1; i < count; ++i) dyes.push_back({{"Hair", bottles[i - 1]}});
    return dyes;
}

}  // namespace models
