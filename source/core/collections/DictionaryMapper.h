#pragma once

#include <functional>
#include <unordered_map>
#include <utility>

#include "core/Namespace.h"

namespace game {

// A map that reads a missing key through a mapping function, without storing the result. Without a
// function the value is empty. Values are stored with insert_or_assign.
template <class TKey, class TValue>
class DictionaryMapper : public std::unordered_map<TKey, TValue> {
public:
    using Mapper = std::function<TValue(const TKey&)>;

    explicit DictionaryMapper(Mapper mapper = nullptr) : _mapper(std::move(mapper)) {}

    TValue operator[](const TKey& key) const {
        const auto found = this->find(key);
        if (found != this->end()) return found->second;
        return _mapper ? _mapper(key) : TValue();
    }

private:
    Mapper _mapper;
};

}  // namespace game
