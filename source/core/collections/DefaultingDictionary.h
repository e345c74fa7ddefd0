#pragma once

#include <cstddef>
#include <unordered_map>
#include <utility>
#include <vector>

#include "core/Namespace.h"

namespace game {

// A map whose read of a missing key gives a fixed default, without storing it. It is walked in the
// order in which the keys were first stored.
template <class K, class V>
class DefaultingDictionary {
public:
    using Item = std::pair<K, V>;

    explicit DefaultingDictionary(V defaultValue = V()) : _default(std::move(defaultValue)) {}

    const V& Default() const { return _default; }
    void SetDefault(V value) { _default = std::move(value); }

    const V& operator[](const K& key) const {
        const V* found = Find(key);
        return found ? *found : _default;
    }
    // The value, or null when the key is missing.
    const V* Find(const K& key) const {
        const auto place = m_places.find(key);
        return place == m_places.end() ? nullptr : &m_items[place->second].second;
    }
    V* Find(const K& key) { return const_cast<V*>(std::as_const(*this).Find(key)); }
    bool ContainsKey(const K& key) const { return m_places.contains(key); }

    // A new value for a present key keeps the key's place.
    void Set(const K& key, V value) {
        if (V* found = Find(key))
            *found = std::move(value);
        else
            AddIfMissing(key, std::move(value));
    }
    // False when the key is present; its value then stays.
    bool AddIfMissing(const K& key, V value) {
        if (!m_places.emplace(key, m_items.size()).second) return false;
        m_items.emplace_back(key, std::move(value));
        return true;
    }
    bool AddIfMissing(Item pair) { return AddIfMissing(pair.first, std::move(pair.second)); }
    bool Remove(const K& key) {
        const auto place = m_places.find(key);
        if (place == m_places.end()) return false;
        const std::size_t index = place->second;
        m_places.erase(place);
        m_items.erase(m_items.begin() + index);
        for (std::size_t i = index; i < m_items.size(); ++i) m_places[m_items[i].first] = i;
        return true;
    }
    void Clear() {
        m_places.clear();
        m_items.clear();
    }

    std::size_t Count() const { return m_items.size(); }
    auto begin() const { return m_items.begin(); }
    auto end() const { return m_items.end(); }

private:
    V _default;
    std::vector<Item> m_items;
    std::unordered_map<K, std::size_t> m_places;
};

}  // namespace game
