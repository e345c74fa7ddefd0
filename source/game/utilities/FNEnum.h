#pragma once

#include <fmt/format.h>

#include <array>
#include <string>
#include <string_view>

#include "engine/device/Console.h"
#include "engine/object/Enums.h"
#include "engine/object/Types.h"
#include "game/data/FNDressItemData.h"

namespace game {

// The words that stand for an enum's value in the names of resources and records.
template <class E>
struct EnumDesc {
    E value;
    std::array<std::string_view, 4> DescList;
};

// Those of a whole enum. Whoever owns the enum tells them beside it:
// template <> inline constexpr auto EnumDescs<VenueCategory> =
//     std::array{EnumDesc<VenueCategory>{VenueCategory::Chair, {"chair", "Chairs"}}};
template <class E>
inline constexpr std::array<EnumDesc<E>, 0> EnumDescs{};

class FNEnum {
public:
    // Empty, with a message, for a value without words.
    template <class E>
    static std::string Get(E value, std::size_t index = 0) {
        for (const EnumDesc<E>& desc : EnumDescs<E>)
            if (desc.value == value) return std::string(desc.DescList.at(index));
        Console::Error(fmt::format("Can not found such desc for field `{}` in type `{}`",
                                   EnumText(value), NameOf<E>()));
        return {};
    }
    static std::string Get(DressType value, std::size_t = 0) {
        return DressCategoryTypeExtensions::GetWord(value);
    }
    static std::string Get(DressCategory value, std::size_t = 0) {
        return DressCategoryTypeExtensions::GetWord(value);
    }
};

}  // namespace game
