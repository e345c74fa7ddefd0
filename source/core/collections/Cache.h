#pragma once

#include <functional>
#include <limits>
#include <map>
#include <unordered_map>
#include <utility>

#include "core/Namespace.h"
#include "engine/routine/Clock.h"

namespace game {

// Values by key that are made when first asked for.
template <class TKey, class TValue>
class ICache {
public:
    virtual ~ICache() = default;
    virtual void Add(const TKey& key) = 0;
    virtual void Add(const TKey& key, TValue value) = 0;
    // A retained value stays until it has been released as often.
    virtual TValue Get(const TKey& key, bool retain) = 0;
    virtual void Release(const TKey& key) = 0;
    // Of every key that holds this value.
    virtual void ReleaseValue(const TValue& value) = 0;
    virtual bool ContainsKey(const TKey& key) const = 0;
    virtual bool TryGetValue(const TKey& key, TValue& value) const = 0;
};

// A cache with a bound: an insertion at the bound first drops the entry that was asked for least
// often since it was made, among those that nobody retains. Without such an entry the cache grows.
template <class TKey, class TValue, template <class...> class TMap>
class Cache : public ICache<TKey, TValue> {
public:
    static constexpr int DefaultMaxSize = 20;

    using Factory = std::function<TValue(const TKey&)>;
    using Destroyer = std::function<void(const TValue&)>;

    explicit Cache(Factory factory, Destroyer destroyer = nullptr, int maxSize = DefaultMaxSize)
        : m_factory(std::move(factory)), m_destroyer(std::move(destroyer)), m_maxSize(maxSize) {}

    int MaxSize() const { return m_maxSize; }
    // Drops nothing by itself.
    void SetMaxSize(int size) { m_maxSize = size; }

    void Add(const TKey& key) override {
        if (!ContainsKey(key)) Insert(key, [&] { return m_factory(key); });
    }
    void Add(const TKey& key, TValue value) override {
        if (!ContainsKey(key)) Insert(key, [&] { return std::move(value); });
    }
    TValue Get(const TKey& key, bool retain) override {
        const auto found = m_data.find(key);
        if (found != m_data.end()) ++found->second.requestCount;
        Entry& entry =
            found == m_data.end() ? Insert(key, [&] { return m_factory(key); }) : found->second;
        if (retain) ++entry.refCount;
        return entry.value;
    }
    void Release(const TKey& key) override {
        if (const auto found = m_data.find(key); found != m_data.end()) --found->second.refCount;
    }
    void ReleaseValue(const TValue& value) override {
        for (auto& [key, entry] : m_data)
            if (entry.value == value) --entry.refCount;
    }
    bool ContainsKey(const TKey& key) const override { return m_data.contains(key); }
    bool TryGetValue(const TKey& key, TValue& value) const override {
        const auto found = m_data.find(key);
        value = found == m_data.end() ? TValue() : found->second.value;
        return found != m_data.end();
    }

private:
    struct Entry {
        TValue value;
        int refCount = 0;
        int requestCount = 1;
        double creationTime = Clock::Time();

        // Endless in the frame in which the entry was made.
        double RequestFrequency() const {
            const double age = Clock::Time() - creationTime;
            return age > 0 ? requestCount / age : std::numeric_limits<double>::infinity();
        }
    };

    template <class F>
    Entry& Insert(const TKey& key, F&& makeValue) {
        if (static_cast<int>(m_data.size()) >= m_maxSize) CollectGarbage();
        return m_data.insert_or_assign(key, Entry{makeValue()}).first->second;
    }
    void CollectGarbage() {
        double lowest = std::numeric_limits<double>::infinity();
        auto candidate = m_data.end();
        for (auto i = m_data.begin(); i != m_data.end(); ++i) {
            const double frequency = i->second.RequestFrequency();
            if (i->second.refCount != 0 || frequency >= lowest) continue;
            lowest = frequency;
            candidate = i;
        }
        if (candidate == m_data.end()) return;
        if (m_destroyer && IsPresent(candidate->second.value)) m_destroyer(candidate->second.value);
        m_data.erase(candidate);
    }
    static bool IsPresent(const TValue& value) {
        if constexpr (requires { value != nullptr; })
            return value != nullptr;
        else
            return true;
    }

    TMap<TKey, Entry> m_data;
    Factory m_factory;
    Destroyer m_destroyer;
    int m_maxSize;
};

template <class TKey, class TValue>
using MapCache = Cache<TKey, TValue, std::unordered_map>;
// Of several entries that could go, the one with the lowest key goes first.
template <class TKey, class TValue>
using SortedCache = Cache<TKey, TValue, std::map>;

}  // namespace game
