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
        : _factory(std::move(factory)), _destroyer(std::move(destroyer)), _maxSize(maxSize) {}

    int MaxSize() const { return _maxSize; }
    // Drops nothing by itself.
    void SetMaxSize(int size) { _maxSize = size; }

    void Add(const TKey& key) override {
        if (!ContainsKey(key)) Insert(key, [&] { return _factory(key); });
    }
    void Add(const TKey& key, TValue value) override {
        if (!ContainsKey(key)) Insert(key, [&] { return std::move(value); });
    }
    TValue Get(const TKey& key, bool retain) override {
        const auto found = _data.find(key);
        if (found != _data.end()) ++found->second._requestCount;
        CacheEntry& entry =
            found == _data.end() ? Insert(key, [&] { return _factory(key); }) : found->second;
        if (retain) entry.Retain();
        return entry._value;
    }
    void Release(const TKey& key) override {
        if (const auto found = _data.find(key); found != _data.end()) found->second.Release();
    }
    void ReleaseValue(const TValue& value) override {
        for (auto& [key, entry] : _data)
            if (entry._value == value) entry.Release();
    }
    bool ContainsKey(const TKey& key) const override { return _data.contains(key); }
    bool TryGetValue(const TKey& key, TValue& value) const override {
        const auto found = _data.find(key);
        value = found == _data.end() ? TValue() : found->second._value;
        return found != _data.end();
    }

private:
    struct CacheEntry {
        TValue _value;
        int _refCount = 0;
        int _requestCount = 1;
        double _creationTime = Clock::Time();

        void Retain() { ++_refCount; }
        void Release() { --_refCount; }
        bool ReadyForGabage() const { return _refCount == 0; }
        // Endless in the frame in which the entry was made.
        double RequestFrequency() const {
            const double age = Clock::Time() - _creationTime;
            return age > 0 ? _requestCount / age : std::numeric_limits<double>::infinity();
        }
    };

    template <class F>
    CacheEntry& Insert(const TKey& key, F&& makeValue) {
        if (static_cast<int>(_data.size()) >= _maxSize) CollectGarbage();
        return _data.insert_or_assign(key, CacheEntry{makeValue()}).first->second;
    }
    void CollectGarbage() {
        double lowest = std::numeric_limits<double>::infinity();
        auto candidate = _data.end();
        for (auto i = _data.begin(); i != _data.end(); ++i) {
            const double frequency = i->second.RequestFrequency();
            if (!i->second.ReadyForGabage() || frequency >= lowest) continue;
            lowest = frequency;
            candidate = i;
        }
        if (candidate == _data.end()) return;
        if (_destroyer && IsPresent(candidate->second._value)) _destroyer(candidate->second._value);
        _data.erase(candidate);
    }
    static bool IsPresent(const TValue& value) {
        if constexpr (requires { value != nullptr; })
            return value != nullptr;
        else
            return true;
    }

    TMap<TKey, CacheEntry> _data;
    Factory _factory;
    Destroyer _destroyer;
    int _maxSize;
};

template <class TKey, class TValue>
using MapCache = Cache<TKey, TValue, std::unordered_map>;
// Of several entries that could go, the one with the lowest key goes first.
template <class TKey, class TValue>
using SortedCache = Cache<TKey, TValue, std::map>;

}  // namespace game
