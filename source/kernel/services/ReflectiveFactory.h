#pragma once

#include <string_view>
#include <type_traits>
#include <vector>

#include "core/Namespace.h"
#include "engine/object/World.h"

namespace game {

// Makes providers of an interface by the names of their classes, among all that were entered for
// it.
template <class T>
class ReflectiveFactory {
    static_assert(std::is_abstract_v<T>, "ReflectiveFactory only works on interfaces.");

public:
    // Components are none: they belong to scene objects.
    static const std::vector<const TypeFacts*>& Implementors() {
        static const std::vector<const TypeFacts*> implementors = [] {
            std::vector<const TypeFacts*> all = Types::FindAll(typeid(T));
            std::erase_if(all, [](const TypeFacts* one) { return !one->make || one->isComponent; });
            return all;
        }();
        return implementors;
    }
    // None when there is no such class.
    static Owned<Object> CreateProvider(std::string_view className) {
        for (const TypeFacts* implementor : Implementors())
            if (implementor->name == className) return CreateProvider(*implementor);
        return nullptr;
    }
    static Owned<Object> CreateProvider(const TypeFacts& implementor) {
        return Owned<Object>(implementor.make());
    }
    // The first class that there is.
    static Owned<Object> CreateProvider() {
        return Implementors().empty() ? nullptr : CreateProvider(*Implementors().front());
    }
    // The one in the scene, else a new one, which the owner keeps.
    static Ref<T> FindProvider(Object& owner) {
        if (const Ref<T> found = World::FindComponent<T>()) return found;
        Owned<Object> made = CreateProvider();
        const Ref<T> provider = Ref<Object>(made.get()).template As<T>();
        if (made) owner.Keep(std::move(made));
        return provider;
    }
};

}  // namespace game
