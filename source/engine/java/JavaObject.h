#pragma once

#include <optional>
#include <string>
#include <type_traits>
#include <utility>

#include "engine/java/NativeSide.h"

namespace engine {

// A handle of a Java object, or of a class for its statics:
//
//   const JavaObject stream = assets.Call<JavaObject>("open", "settings.json");
//   const bool isOpen = stream.Call<bool>("isOpen");
//
// Results are void, bool, int, std::int64_t, float, double, std::string, JavaObject, or an optional
// text where null and empty differ. Java's null reads as the empty value of each.
class JavaObject {
public:
    // None, which tests as false.
    JavaObject() = default;
    explicit JavaObject(JavaHandle handle) : m_handle(std::move(handle)) {}

    // None where the device lacks the class or can't make the object: the reason is logged.
    static JavaObject Class(const std::string& name);
    template <class... A>
    static JavaObject New(const std::string& className, A&&... arguments) {
        return Make(className, {ToJava(std::forward<A>(arguments))...});
    }

    explicit operator bool() const { return m_handle != nullptr; }

    // Raise JavaError for what Java throws, for a result of another type, and when this is none.
    template <class R = void, class... A>
    R Call(const std::string& method, A&&... arguments) const {
        return To<R>(Invoke(method, {ToJava(std::forward<A>(arguments))...}), method);
    }
    template <class R>
    R Get(const std::string& field) const {
        return To<R>(Read(field), field);
    }

private:
    static JavaObject Make(const std::string& className, const JavaValues& arguments);
    JavaValue Invoke(const std::string& method, const JavaValues& arguments) const;
    JavaValue Read(const std::string& field) const;
    [[noreturn]] static void ThrowWrongType(const std::string& member);

    template <class T>
    static JavaValue ToJava(const T& value) {
        if constexpr (std::is_same_v<T, JavaObject>)
            return value.m_handle ? JavaValue(value.m_handle) : JavaValue();
        else if constexpr (std::is_same_v<T, std::nullptr_t>)
            return {};
        else if constexpr (std::is_same_v<T, std::optional<std::string>>)
            return value ? JavaValue(*value) : JavaValue();
        else if constexpr (std::is_convertible_v<T, std::string>)
            return std::string(value);
        else if constexpr (std::is_convertible_v<T, std::shared_ptr<JavaProxy>>)
            return std::shared_ptr<JavaProxy>(value);
        else
            return JavaValue(std::in_place_type<T>, value);
    }
    template <class R>
    static R To(const JavaValue& value, const std::string& member) {
        if constexpr (std::is_void_v<R>) {
            return;
        } else if constexpr (std::is_same_v<R, JavaObject>) {
            return JavaObject(To<JavaHandle>(value, member));
        } else if constexpr (std::is_same_v<R, std::optional<std::string>>) {
            if (std::holds_alternative<std::monostate>(value)) return std::nullopt;
            return To<std::string>(value, member);
        } else {
            if (std::holds_alternative<std::monostate>(value)) return R();
            if (const R* fitting = std::get_if<R>(&value)) return *fitting;
            // Java widens an int by itself.
            if constexpr (std::is_same_v<R, std::int64_t>)
                if (const auto* small = std::get_if<std::int32_t>(&value)) return *small;
            ThrowWrongType(member);
        }
    }

    JavaHandle m_handle;
};

}  // namespace engine
