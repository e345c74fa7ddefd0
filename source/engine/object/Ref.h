#pragma once

#include <cstddef>
#include <functional>
#include <type_traits>
#include <typeinfo>

#include "engine/object/Object.h"

namespace engine {

[[noreturn]] void ThrowMissing(const std::type_info& type);
[[noreturn]] void ThrowNoObject(const std::type_info& type);
void FreeLife(Life* life);

// How anything keeps an object or component, by class or by interface. It owns nothing. It tests as
// none from the destroy call on, while -> still reaches the object until its memory goes; after
// that, or when never set, -> raises an error that names the type.
template <class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* object) { Hold(object, object ? LifeOf(object) : nullptr); }
    Ref(const Ref& other) { Hold(other.m_object, other.m_life); }
    Ref(Ref&& other) noexcept
        : m_object(std::exchange(other.m_object, nullptr)),
          m_life(std::exchange(other.m_life, nullptr)) {}
    template <class U>
    requires(!std::is_same_v<U, T> && std::is_convertible_v<U*, T*>) Ref(const Ref<U>& other) {
        // The conversion may go through a virtual base, so the memory must still be there.
        if (other.m_life && other.m_life->object) Hold(other.m_object, other.m_life);
    }
    ~Ref() { Drop(); }

    Ref& operator=(Ref other) noexcept {
        std::swap(m_object, other.m_object);
        std::swap(m_life, other.m_life);
        return *this;
    }

    explicit operator bool() const { return m_life && m_life->alive; }
    T* operator->() const {
        if (!m_life || !m_life->object) ThrowMissing(typeid(T));
        return m_object;
    }
    T& operator*() const { return *operator->(); }
    // The object while it is alive, else null.
    T* Get() const { return *this ? m_object : nullptr; }
    // The same object as another class or interface; none when it isn't one.
    template <class U>
    Ref<U> As() const {
        return *this ? dynamic_cast<U*>(m_object) : nullptr;
    }

    template <class U>
    friend bool operator==(const Ref& a, const Ref<U>& b) {
        return a.Key() == b.Key();
    }
    friend bool operator==(const Ref& a, std::nullptr_t) { return !a; }
    friend bool operator==(const Ref& a, const T* b) { return a.Get() == b; }
    // Equal for references to one object, whatever their types; null for none.
    const Life* Key() const { return *this ? m_life : nullptr; }

private:
    template <class U>
    friend class Ref;
    friend struct std::hash<Ref>;

    static Life* LifeOf(T* object) {
        if constexpr (std::is_base_of_v<Object, T>) {
            return static_cast<const Object*>(object)->GetLife();
        } else {
            auto* base = dynamic_cast<Object*>(const_cast<std::remove_const_t<T>*>(object));
            if (!base) ThrowNoObject(typeid(T));
            return base->GetLife();
        }
    }
    void Hold(T* object, Life* life) {
        m_object = object;
        m_life = life;
        if (m_life) ++m_life->holders;
    }
    void Drop() {
        if (m_life && --m_life->holders == 0 && !m_life->object) FreeLife(m_life);
    }

    T* m_object = nullptr;
    Life* m_life = nullptr;
};

}  // namespace engine

template <class T>
struct std::hash<engine::Ref<T>> {
    std::size_t operator()(const engine::Ref<T>& ref) const {
        return std::hash<const void*>()(ref.m_life);  // the same after the object's end
    }
};
