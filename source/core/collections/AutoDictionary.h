#pragma once

#include <functional>
#include <unordered_map>
#include <utility>
#include <vector>

#include "core/Namespace.h"

namespace game {

// A map that makes and stores the value of a missing key when it is read.
template <class TKey, class TValue>
class AutoDictionary : public std::unordered_map<TKey, TValue> {
public:
    using Factory = std::function<TValue(const TKey&)>;

    AutoDictionary() : _factory([](const TKey&) { return TValue(); }) {}
    explicit AutoDictionary(Factory factory) : _factory(std::move(factory)) {}

    TValue& operator[](const TKey& key) {
        const auto found = this->find(key);
        return found != this->end() ? found->second
                                    : this->emplace(key, _factory(key)).first->second;
    }

private:
    Factory _factory;
};

// Lists by key; a missing key has an empty one.
template <class TKey, class TValue>
using Index = AutoDictionary<TKey, std::vector<TValue>>;

// An AutoDictionary over a mapping function, which may be missing: then values are empty.
template <class TKey, class TValue>
class CachedMapper : public AutoDictionary<TKey, TValue> {
public:
    explicit CachedMapper(typename AutoDictionary<TKey, TValue>::Factory mapper = nullptr)
        : AutoDictionary<TKey, TValue>(mapper ? std::move(mapper)
                                              : [](const TKey&) { return TValue(); }) {}
};

}  // namespace game
