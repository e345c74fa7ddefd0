#pragma once

#include <any>
#include <string_view>
#include <type_traits>
#include <typeindex>

#include "engine/ioc/Signal.h"
#include "engine/object/Ref.h"
#include "engine/object/Types.h"

namespace engine {

class Context;

// Fills the members that a class names in its Inject function: injector(m_member). The member's
// type is the key. A command's members are filled from its signal's payload first: what the payload
// holds, even an empty reference, is never looked up.
class Injector {
public:
    Injector(Context& context, Object& target, const Payload* payload = nullptr)
        : m_context(context), m_target(target), m_payload(payload) {}

    template <class T>
    void operator()(Ref<T>& member) {
        if (FromPayload(member)) return;
        // An unbound signal gets an instance of its own.
        const TypeFacts* signal = nullptr;
        if constexpr (std::is_base_of_v<SignalBase, T>) signal = &Types::Add<T>();
        const Ref<Object> found = Find(typeid(T), NameOf<T>(), signal);
        member = found.template As<T>();
        if (found && !member) ReportWrongType(NameOf<T>());
    }
    // A plain value, which only a payload can give.
    template <class T>
    void operator()(T& member) {
        if (!FromPayload(member)) ReportNoPayload(NameOf<T>());
    }

private:
    template <class T>
    bool FromPayload(T& member) {
        if (!m_payload) return false;
        for (const std::any& value : *m_payload)
            if (const T* found = std::any_cast<T>(&value)) {
                member = *found;
                return true;
            }
        return false;
    }
    Ref<Object> Find(std::type_index key, const std::string& name, const TypeFacts* signal);
    void ReportWrongType(const std::string& name);
    void ReportNoPayload(const std::string& name);

    Context& m_context;
    Object& m_target;
    const Payload* m_payload;
};

}  // namespace engine
