#include "engine/ioc/InjectionBinder.h"

#include <fmt/format.h>

#include <set>

#include "engine/device/Console.h"
#include "engine/device/Guard.h"
#include "engine/ioc/Context.h"
#include "engine/object/JsonFields.h"

namespace engine {

Binding& Binding::AddKey(std::type_index key) {
    m_keys.push_back(key);
    m_home->Place(*this, key);
    return *this;
}

Binding& Binding::To(const TypeFacts& type) {
    m_type = &type;
    return *this;
}

Binding& Binding::ToSingleton() {
    m_form = Form::Singleton;
    return *this;
}

Binding& Binding::ToValue(Ref<Object> value) {
    m_form = Form::Value;
    m_instance = std::move(value);
    return *this;
}

Binding& Binding::CrossContext() {
    if (m_shared) return *this;
    for (const std::type_index key : m_keys) {
        const auto own = m_home->m_own.find(key);
        if (own != m_home->m_own.end() && own->second.get() == this) {
            (*m_home->m_shared)[key] = own->second;
            m_home->m_own.erase(own);
        }
    }
    m_shared = true;
    return *this;
}

InjectionBinder::InjectionBinder(Context& context) : m_context(context) {
    const Context* root = Context::Root();
    m_shared = root ? root->m_injections.m_shared : std::make_shared<Store>();
}

InjectionBinder::~InjectionBinder() {
    // What this context shared can't be filled without it.
    std::erase_if(*m_shared, [this](const auto& entry) { return entry.second->m_home == this; });
}

void InjectionBinder::Place(Binding& binding, std::type_index key) {
    (binding.m_shared ? *m_shared : m_own)[key] = binding.shared_from_this();
}

Binding& InjectionBinder::Bind(std::type_index key, const TypeFacts* type) {
    const auto binding = std::make_shared<Binding>();
    binding->m_home = this;
    binding->m_type = type;
    return binding->AddKey(key);
}

void InjectionBinder::Unbind(std::type_index key, bool shared) {
    (shared ? *m_shared : m_own).erase(key);
}

std::shared_ptr<Binding> InjectionBinder::Find(std::type_index key) const {
    if (const auto own = m_own.find(key); own != m_own.end()) return own->second;
    if (const auto shared = m_shared->find(key); shared != m_shared->end()) return shared->second;
    return nullptr;
}

void InjectionBinder::ReportMissing(const std::string& name, const std::string& asker) {
    static std::set<std::string> reported;
    if (reported.insert(name).second)
        Console::Warning(fmt::format("Nothing is bound to {}, which {} asks for.", name, asker));
}

Ref<Object> InjectionBinder::GetInstance(std::type_index key, const std::string& name) {
    const auto binding = Find(key);
    if (binding) return Provide(*binding, nullptr);
    ReportMissing(name, "a look-up");
    return nullptr;
}

Ref<Object> InjectionBinder::Provide(Binding& binding, Object* receiver) {
    if (binding.m_form == Binding::Form::Value || binding.m_instance) return binding.m_instance;
    // The context that made a binding owns and fills its singletons, whoever asks first.
    const bool isSingleton = binding.m_form == Binding::Form::Singleton;
    Context& home = isSingleton ? binding.m_home->m_context : m_context;
    if (!binding.m_type->make || home.m_ending) {
        Console::Error(fmt::format("No {} can be made{}.", binding.m_type->name,
                                   home.m_ending ? " any more" : ": its binding names no class"));
        return nullptr;
    }
    Owned<Object> made(binding.m_type->make());
    Object& object = *made;
    if (isSingleton) {
        // Recorded before its members are injected, so that two can refer to each other.
        binding.m_instance = &object;
        binding.m_owned = std::move(made);
        home.m_made.push_back(binding.shared_from_this());
    } else if (receiver) {
        receiver->Keep(std::move(made));
    } else {
        home.m_unclaimed.push_back(std::move(made));
    }
    Guarded("starting " + binding.m_type->name, [&] { home.Inject(object); });
    return &object;
}

void InjectionBinder::ConsumeBindings(std::string_view text) {
    const Json json = ParseJson(text);
    if (!json.is_array()) throw BinderError("The bindings are not a JSON list.");

    const auto findType = [](const Json& name) -> const TypeFacts& {
        const TypeFacts* type = name.is_string() ? Types::Find(name.get<std::string>()) : nullptr;
        if (!type) throw InjectionError("There is no class " + name.dump());
        return *type;
    };
    for (const Json& entry : json) {
        if (!entry.is_object() || !entry.contains("Bind"))
            throw BinderError("A binding needs its \"Bind\": " + entry.dump());
        // Everything is checked before anything is bound.
        const TypeFacts& key = findType(entry["Bind"]);
        const Json target = entry.value("To", entry["Bind"]);
        const TypeFacts& type =
            findType(target.is_array() && target.size() == 1 ? target[0] : target);
        if (!type.make) throw InjectionError(type.name + " can't be made.");
        if (!type.Is(key.type)) throw BinderError(fmt::format("{} is no {}.", type.name, key.name));
        bool singleton = false, crossContext = false;
        for (const Json& option : entry.value("Options", Json::array())) {
            if (option == "ToSingleton")
                singleton = true;
            else if (option == "CrossContext")
                crossContext = true;
            else
                throw BinderError("There is no option " + option.dump());
        }
        Binding& binding = Bind(key.type, &type);
        if (singleton) binding.ToSingleton();
        if (crossContext) binding.CrossContext();
    }
}

}  // namespace engine
