#pragma once

#include <string>
#include <vector>

#include "core/Namespace.h"
#include "engine/object/Fields.h"
#include "engine/resource/Resource.h"

namespace game {

// Texts in a file "X.holder.json": {"content": ["a", "b"]}.
class FenuStringHolder : public Resource {
public:
    void Describe(Fields& fields) { fields("content", content); }

    std::vector<std::string> content;
};

}  // namespace game
