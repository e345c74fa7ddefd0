#pragma once

#include <string>
#include <type_traits>

#include "core/Namespace.h"
#include "engine/object/Enums.h"

namespace game {

// A value of any enumeration, where rows and balances go by its name.
struct EnumKey {
    template <class E>
    requires std::is_enum_v<E> EnumKey(E value) : name(EnumText(value)) {}

    std::string name;
};

}  // namespace game
