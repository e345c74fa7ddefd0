#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/object/Setting.h"
#include "engine/object/Template.h"
#include "engine/object/Types.h"

namespace engine {

// A template in memory: its objects, parents before their children, nested templates included and
// all overrides applied.
struct Template::Tree {
    static constexpr std::uint32_t Nowhere = static_cast<std::uint32_t>(-1);

    struct Part {
        const TypeFacts* type;  // none for the place
        std::shared_ptr<const Setting> settings;
        mutable bool checked = false;  // problems are told with the first copy
    };
    struct Node {
        std::string name;
        std::string tag;
        int layer = 0;
        bool active = true;
        bool isRect = false;
        Part place{};
        std::vector<Part> parts;
        std::uint32_t parent = Nowhere;
        std::vector<std::uint32_t> children;
    };

    std::string path;
    bool isLevel = false;  // then the first node only holds the others
    std::vector<Node> nodes;

    // The node at a path of names below another; Nowhere when there is none.
    std::uint32_t Find(std::string_view path, std::uint32_t from) const;
    void Report(std::string_view object, std::string_view part, std::string_view problem) const;
};

}  // namespace engine
