#pragma once

#include <array>
#include <chrono>
#include <concepts>
#include <cstdint>
#include <limits>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include <glm/gtc/quaternion.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>

#include "engine/object/Color.h"
#include "engine/object/Enums.h"
#include "engine/object/Ref.h"
#include "engine/resource/Resource.h"

namespace engine {

class Fields;

template <class T>
concept Described = requires(T& value, Fields& fields) {
    value.Describe(fields);
};

// An enum that is stored as its number: fields("type", AsNumber(m_Type)).
template <class E>
struct AsNumber {
    explicit AsNumber(E& target) : value(target) {}
    E& value;
};

// The named values of a component, a row or a stored document. One function, Describe, names them,
// and they are read, written and copied through it. While reading, a value that the document does
// not give keeps what it had; one that doesn't fit is reported with its place, and keeps it too.
class Fields {
public:
    virtual ~Fields() = default;

    template <class T>
    void operator()(std::string_view name, T&& value) {
        if (!Open(name)) return;
        Value(value);
        Close();
    }

    virtual bool IsReading() const = 0;

    // The plain kinds of value. Public for types that bring their own Value().
    virtual void Value(bool& value) = 0;
    virtual void Value(std::int64_t& value) = 0;
    virtual void Value(double& value) = 0;
    virtual void Value(std::string& value) = 0;
    virtual void Value(float& value);
    // "#RRGGBB" or "#RRGGBBAA".
    virtual void Value(Color& value);
    // As Euler angles in degrees.
    virtual void Value(glm::quat& value);

    template <class T>
    requires(std::is_integral_v<T> && !std::is_same_v<T, bool> &&
             !std::is_same_v<T, std::int64_t>) void Value(T& value);
    template <class E>
    requires std::is_enum_v<E>
    void Value(E& value);
    template <class E>
    void Value(AsNumber<E>& value);
    void Value(std::chrono::sys_time<std::chrono::microseconds>& value);
    void Value(glm::vec2& value) { Numbers(&value.x, 2); }
    void Value(glm::vec3& value) { Numbers(&value.x, 3); }
    void Value(glm::vec4& value) { Numbers(&value.x, 4); }
    void Value(glm::ivec2& value);
    template <class T>
    void Value(std::vector<T>& value);
    template <class T, std::size_t N>
    void Value(std::array<T, N>& value);
    template <class T>
    void Value(std::map<std::string, T>& value);
    template <class T>
    void Value(std::optional<T>& value);
    template <Described T>
    void Value(T& value) {
        OpenObject();
        value.Describe(*this);
        CloseObject();
    }
    // Another object or component of the same level or template.
    template <class T>
    void Value(Ref<T>& value);
    // A resource, by its path.
    template <std::derived_from<Resource> T>
    void Value(std::shared_ptr<T>& value);

    // Says what is wrong with the value being read; it is logged with file, object and field.
    virtual void Fail(std::string_view problem) = 0;

protected:
    // False when there is nothing to read under that name.
    virtual bool Open(std::string_view name) = 0;
    virtual void Close() = 0;
    virtual void OpenObject() = 0;
    virtual void CloseObject() = 0;
    // Gives the number of items to visit: the given one when writing, NoList for a value that is no
    // list.
    static constexpr std::size_t NoList = static_cast<std::size_t>(-1);
    virtual std::size_t OpenList(std::size_t size) = 0;
    virtual void OpenItem(std::size_t index) = 0;
    virtual void CloseItem() = 0;
    virtual void CloseList() = 0;
    // The names in the object being read, for maps.
    virtual std::vector<std::string> Names() = 0;
    virtual bool IsNull() = 0;
    virtual void SetNull() = 0;
    // The object or component that the value names, found as that class or interface; while writing
    // the other way round.
    virtual void Reference(Ref<Object>& object, const std::type_info& type,
                           bool (*fits)(Object& object)) = 0;
    virtual void ResourcePath(std::shared_ptr<Resource>& resource, const std::type_info& type) = 0;

    // A list of so many numbers; false when it is none.
    virtual bool Numbers(float* values, std::size_t count);
};

template <class T>
requires(std::is_integral_v<T> && !std::is_same_v<T, bool> &&
         !std::is_same_v<T, std::int64_t>) void Fields::Value(T& value) {
    std::int64_t wide = static_cast<std::int64_t>(value);
    Value(wide);
    if (std::in_range<T>(wide))
        value = static_cast<T>(wide);
    else
        Fail("the number is out of range");
}

template <class E>
requires std::is_enum_v<E>
void Fields::Value(E& value) {
    std::string name = EnumText(value);
    Value(name);
    if (!IsReading()) return;
    if (const auto parsed = ParseEnumText<E>(name))
        value = *parsed;
    else
        Fail("there is no value named \"" + name + "\"");
}

template <class E>
void Fields::Value(AsNumber<E>& value) {
    std::int64_t number = static_cast<std::int64_t>(value.value);
    Value(number);
    value.value = static_cast<E>(number);
}

template <class T>
void Fields::Value(std::vector<T>& value) {
    const std::size_t size = OpenList(value.size());
    if (size == NoList) return;
    if (IsReading()) value.assign(size, T());
    for (std::size_t i = 0; i < size; ++i) {
        OpenItem(i);
        if constexpr (std::is_same_v<T, bool>) {
            bool item = value[i];
            Value(item);
            value[i] = item;
        } else {
            Value(value[i]);
        }
        CloseItem();
    }
    CloseList();
}

template <class T, std::size_t N>
void Fields::Value(std::array<T, N>& value) {
    const std::size_t size = OpenList(N);
    if (size == NoList) return;
    if (size != N) Fail("the list needs " + std::to_string(N) + " items");
    for (std::size_t i = 0; i < std::min(size, N); ++i) {
        OpenItem(i);
        Value(value[i]);
        CloseItem();
    }
    CloseList();
}

template <class T>
void Fields::Value(std::map<std::string, T>& value) {
    OpenObject();
    if (IsReading()) {
        value.clear();
        for (const std::string& name : Names()) (*this)(name, value[name]);
    } else {
        for (auto& [name, item] : value) (*this)(name, item);
    }
    CloseObject();
}

template <class T>
void Fields::Value(std::optional<T>& value) {
    if (IsReading()) {
        value.reset();
        if (IsNull()) return;
        value.emplace();
    }
    if (value)
        Value(*value);
    else
        SetNull();
}

template <class T>
void Fields::Value(Ref<T>& value) {
    Ref<Object> object;
    if (!IsReading()) object = value.template As<Object>();
    Reference(object, typeid(T), [](Object& found) { return dynamic_cast<T*>(&found) != nullptr; });
    if (IsReading()) value = object.template As<T>();
}

template <std::derived_from<Resource> T>
void Fields::Value(std::shared_ptr<T>& value) {
    std::shared_ptr<Resource> resource = value;
    ResourcePath(resource, typeid(T));
    if (IsReading()) value = std::static_pointer_cast<T>(resource);
}

}  // namespace engine
