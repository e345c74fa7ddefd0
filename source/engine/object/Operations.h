#pragma once

#include <charconv>
#include <string>
#include <string_view>
#include <tuple>
#include <type_traits>
#include <utility>

#include "engine/device/Guard.h"
#include "engine/object/Enums.h"
#include "engine/object/Fields.h"

namespace engine {

class SceneObject;

// Calls an operation of a component by its name: what the controls of level files, the events of
// clips and the messages of the native side name. A class says in one function which operations it
// offers, base first:
//
//   void Offer(Operations& operations) override {
//       FNPopupView::Offer(operations);
//       operations("OnSkipTime", this, &DebugPanel::OnSkipTime);
//   }
//
// An operation takes nothing or one value, which is read from the text that came with the call.
class Operations {
public:
    Operations(std::string_view wanted, std::string_view value)
        : m_wanted(wanted), m_value(value) {}

    template <class T, class C, class R, class... A>
    void operator()(std::string_view name, T* owner, R (C::*operation)(A...)) {
        static_assert(sizeof...(A) <= 1, "an operation called by name takes one value at most");
        if (name != m_wanted) return;
        m_found = true;
        std::tuple<std::remove_cvref_t<A>...> values;
        const bool fits = std::apply([&](auto&... value) { return (Read(value) && ...); }, values);
        if (!fits) return ReportValue();
        Guarded("calling an operation by name", [&] {
            std::apply([&](auto&... value) { (owner->*operation)(value...); }, values);
        });
    }

    // Whether the component offered an operation of that name.
    bool WasFound() const { return m_found; }

private:
    bool Read(std::string& value) const {
        value = m_value;
        return true;
    }
    bool Read(bool& value) const {
        value = m_value == "true";
        return value || m_value == "false";
    }
    template <class T>
    requires std::is_arithmetic_v<T>
    bool Read(T& value) const {
        const char* end = m_value.data() + m_value.size();
        const auto [read, problem] = std::from_chars(m_value.data(), end, value);
        return problem == std::errc() && read == end;
    }
    template <class E>
    requires std::is_enum_v<E>
    bool Read(E& value) const {
        const auto parsed = ParseEnum<E>(m_value);
        if (parsed) value = *parsed;
        return parsed.has_value();
    }
    void ReportValue() const;

    std::string_view m_wanted;
    std::string_view m_value;
    bool m_found = false;
};

// One call as files give it: {"object": "Panel", "call": "OnSkipTime", "value": "Day"}.
struct Call {
    Ref<SceneObject> object;
    std::string operation;
    std::string value;

    void Describe(Fields& fields);
    // An object that offers no such operation is reported.
    void Run() const;
};

}  // namespace engine
