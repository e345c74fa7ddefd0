#pragma once

#include <set>
#include <utility>

namespace game {

// One thing that many others belong to.
template <class T>
class FenuOneToNObjectHolder {
public:
    explicit FenuOneToNObjectHolder(T one) : OneContent(std::move(one)) {}

    bool ContainNContent(const T& x) const { return NContents.contains(x); }
    void AddNContent(const T& x) { NContents.insert(x); }
    void RemoveNContent(const T& x) { NContents.erase(x); }

    T OneContent;
    std::set<T> NContents;
};

// A thing with a count of those who use it.
template <class T>
class FenuRCObject {
public:
    explicit FenuRCObject(T object) : mObjEnerty(std::move(object)) {}

    void Reference() { ++mRefCount; }
    void Unreference() {
        if (mRefCount > 0) --mRefCount;
    }
    bool hasReferences() const { return mRefCount > 0; }
    int ReferenceCount() const { return mRefCount; }
    const T& ObjectEnerty() const { return mObjEnerty; }

private:
    T mObjEnerty;
    int mRefCount = 0;
};

}  // namespace game
