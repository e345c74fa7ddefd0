#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include <glm/vec4.hpp>

#include "engine/object/Ref.h"
#include "engine/resource/Resource.h"

namespace engine {

// One value that a template gives a component, ready to be read any number of times. The settings
// of a live component that is copied hold colours, rotations, references and resources themselves.
struct Setting {
    struct List {
        std::vector<Setting> items;
    };
    struct Group {
        std::vector<Setting> fields;  // in the order of the file
    };
    using Value = std::variant<std::monostate, bool, std::int64_t, double, std::string, List, Group,
                               glm::vec4, Ref<Object>, std::shared_ptr<Resource>>;

    std::string name;  // in the group that it lies in
    Value value;
    // Where a path of names begins that stands here: so many parents above the component's object.
    std::uint32_t up = 0;

    const Setting* Find(std::string_view field) const;
    // Lays another value over this one: groups are joined field by field, all else is replaced.
    void Override(const Setting& other);
};

}  // namespace engine
