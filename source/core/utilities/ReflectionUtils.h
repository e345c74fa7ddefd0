#pragma once

#include <string_view>
#include <typeindex>
#include <vector>

#include "core/Namespace.h"
#include "engine/object/Types.h"

namespace game {

// The program's classes by name, as the registry knows them.
class ReflectionUtils {
public:
    // None when there is no such class or it can't be made without arguments.
    static Owned<Object> Create(std::string_view typeName) {
        const TypeFacts* type = Types::Find(typeName);
        return Owned<Object>(type && type->make ? type->make() : nullptr);
    }
    // One class at most.
    static std::vector<const TypeFacts*> FindTypes(std::string_view name) {
        const TypeFacts* type = Types::Find(name);
        return type ? std::vector{type} : std::vector<const TypeFacts*>();
    }
    // Only if it derives from the base.
    static std::vector<const TypeFacts*> FindTypes(std::string_view name,
                                                   std::type_index baseType) {
        auto types = FindTypes(name);
        std::erase_if(types, [&](const TypeFacts* type) {
            return type->type == baseType || !type->Is(baseType);
        });
        return types;
    }
};

}  // namespace game
