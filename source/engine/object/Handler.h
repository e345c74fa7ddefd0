#pragma once

#include <array>
#include <cstring>
#include <functional>
#include <memory>
#include <type_traits>

#include "engine/object/Ref.h"

namespace engine {

// A callback. With an owner it runs only while that object is alive: anything that touches `this`
// names it as the owner. Without one it may hold copies only.
template <class... A>
class Handler {
public:
    Handler() = default;
    Handler(std::nullptr_t) {}

    template <class F>
    requires(!std::is_same_v<std::remove_cvref_t<F>, Handler> &&
             std::is_invocable_v<std::remove_cvref_t<F>&, A...>) Handler(F&& function)
        : m_function(std::make_shared<std::function<void(A...)>>(std::forward<F>(function))) {}

    // An operation of the owner: Handler(this, &Class::Operation). Two handlers made from the same
    // owner and operation are equal, so an event can take one off again.
    template <class T, class C, class R, class... B>
    Handler(T* owner, R (C::*operation)(B...))
        : m_function(
              std::make_shared<std::function<void(A...)>>([owner, operation](A... arguments) {
                  (owner->*operation)(std::forward<A>(arguments)...);
              })),
          m_owner(OwnerOf(owner)),
          m_owned(true) {
        static_assert(sizeof(operation) <= sizeof(m_operation));
        std::memcpy(m_operation.data(), &operation, sizeof(operation));
    }
    template <class T, class F>
    requires std::is_invocable_v < std::remove_cvref_t<F>
    &,
        A... > Handler(T* owner, F&& function)
        : m_function(std::make_shared<std::function<void(A...)>>(std::forward<F>(function))),
    m_owner(OwnerOf(owner)), m_owned(true) {}

    explicit operator bool() const { return m_function && (!m_owned || m_owner); }
    // Does nothing when empty or when the owner has gone.
    void operator()(A... arguments) const {
        if (!*this) return;
        const auto function = m_function;  // the call may take this very handler away
        (*function)(std::forward<A>(arguments)...);
    }
    bool IsOwnedBy(const Object* owner) const { return m_owned && m_owner == owner; }

    friend bool operator==(const Handler& a, const Handler& b) {
        if (a.m_function == b.m_function) return true;
        return a.m_operation != std::array<std::byte, 16>{} && a.m_operation == b.m_operation &&
               a.m_owner == b.m_owner;
    }

private:
    template <class T>
    static Ref<Object> OwnerOf(T* owner) {
        if constexpr (std::is_base_of_v<Object, T>)
            return const_cast<std::remove_const_t<T>*>(owner);
        else if (auto* object = dynamic_cast<Object*>(owner))
            return object;
        else
            ThrowNoObject(typeid(T));
    }

    std::shared_ptr<std::function<void(A...)>> m_function;
    Ref<Object> m_owner;
    bool m_owned = false;
    std::array<std::byte, 16> m_operation{};
};

}  // namespace engine
