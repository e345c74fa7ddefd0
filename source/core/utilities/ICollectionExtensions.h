#pragma once

#include <memory>
#include <string>
#include <type_traits>
#include <utility>
#include <vector>

#include "core/utilities/TextOf.h"
#include "engine/object/Ref.h"

namespace game {

// Helpers for collections; each gives a new list and leaves the collection as it is.
class ICollectionExtensions {
public:
    // The elements that are of that class, for collections of references or shared pointers.
    template <class T, class C>
    static auto OfType(const C& collection) {
        std::vector<decltype(As<T>(*collection.begin()))> found;
        for (const auto& element : collection)
            if (auto one = As<T>(element)) found.push_back(std::move(one));
        return found;
    }

    template <class C, class F>
    static auto Select(const C& collection, F selector) {
        std::vector<std::decay_t<decltype(selector(*collection.begin()))>> results;
        results.reserve(collection.size());
        for (const auto& element : collection) results.push_back(selector(element));
        return results;
    }

    // Each element's own clone, whether the collection holds them or points to them.
    template <class C>
    static auto Clone(const C& collection) {
        return Select(collection, [](const auto& element) {
            if constexpr (requires { element.Clone(); })
                return element.Clone();
            else
                return element->Clone();
        });
    }

    // "[1,2,3]" for the log; "null" for a null pointer.
    template <class C>
    static std::string ArrayString(const C& collection) {
        if constexpr (std::is_pointer_v<C>) {
            return collection ? ArrayString(*collection) : "null";
        } else {
            std::string text = "[";
            for (const auto& element : collection) text += TextOf(element) + ",";
            if (text.size() > 1) text.pop_back();
            return text + "]";
        }
    }

private:
    template <class T, class E>
    static Ref<T> As(const Ref<E>& element) {
        return element.template As<T>();
    }
    template <class T, class E>
    static std::shared_ptr<T> As(const std::shared_ptr<E>& element) {
        return std::dynamic_pointer_cast<T>(element);
    }
};

}  // namespace game
