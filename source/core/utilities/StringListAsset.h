#pragma once

#include <string>
#include <vector>

#include "core/Namespace.h"
#include "engine/object/Fields.h"
#include "engine/resource/Resource.h"

namespace game {

// A list of texts in a file "X.strings.json": {"strings": ["a", "b"]}.
class StringListAsset : public Resource {
public:
    void Describe(Fields& fields) { fields("strings", strings); }

    std::vector<std::string> strings;
};

}  // namespace game
