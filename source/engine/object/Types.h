#pragma once

#include <string>
#include <string_view>
#include <type_traits>
#include <typeindex>
#include <vector>

#include "engine/object/Object.h"

namespace engine {

// The short name of a class, without namespace and template arguments.
const std::string& ShortName(const std::type_info& type);
template <class T>
const std::string& NameOf() {
    return ShortName(typeid(T));
}

// What the program knows of a class by its name: templates and bindings name classes only so.
struct TypeFacts {
    std::string name;
    std::type_index type;
    // Interfaces and bases that a binding may offer it as, itself included.
    std::vector<std::type_index> isAlso;
    // Makes one; none for interfaces and abstract classes.
    Object* (*make)() = nullptr;
    bool isComponent = false;
    // Components whose class has a per-frame hook; the others cost nothing per frame.
    bool hasFrameHook = false;

    bool Is(std::type_index other) const;
};

class Component;

// The one registry of classes. Every room of the source tree enters its own.
class Types {
public:
    // Enters a class and the interfaces that it may be bound to. Twice changes nothing.
    template <class T, class... Bases>
    static const TypeFacts& Add();

    // None when no class of that name was entered.
    static const TypeFacts* Find(std::string_view name);
    static const TypeFacts* Find(std::type_index type);
    // Those that may be bound to the class or interface, in the order in which they were entered.
    static std::vector<const TypeFacts*> FindAll(std::type_index base);

private:
    static const TypeFacts& Enter(TypeFacts facts);
};

template <class T, class... Bases>
const TypeFacts& Types::Add() {
    static const TypeFacts& entered = [&]() -> const TypeFacts& {
        TypeFacts facts{NameOf<T>(), typeid(T), {typeid(T), typeid(Bases)...}};
        if constexpr (std::is_base_of_v<Object, T> && std::is_default_constructible_v<T> &&
                      !std::is_abstract_v<T>)
            facts.make = []() -> Object* { return new T(); };
        // A class that inherits the hook unchanged has the base's type in its member pointer.
        if constexpr (std::is_base_of_v<Component, T>) {
            facts.isComponent = true;
            facts.hasFrameHook = !std::is_same_v<decltype(&T::OnFrame), void (Component::*)()>;
        }
        (Add<Bases>(), ...);
        return Enter(std::move(facts));
    }();
    return entered;
}

}  // namespace engine
