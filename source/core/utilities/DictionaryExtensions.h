#pragma once

#include <unordered_map>

#include "core/Namespace.h"

namespace game {

class DictionaryExtensions {
public:
    // The pairs whose key is not a key of the subtrahend.
    template <class D, class S>
    static auto Minus(const D& dictionary, const S& subtrahend) {
        std::unordered_map<typename D::key_type, typename D::mapped_type> rest;
        for (const auto& [key, value] : dictionary)
            if (!subtrahend.contains(key)) rest.emplace(key, value);
        return rest;
    }
};

}  // namespace game
