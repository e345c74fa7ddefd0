#pragma once

#include <functional>
#include <map>
#include <memory>
#include <stdexcept>
#include <string_view>
#include <typeindex>
#include <vector>

#include "engine/object/Ref.h"
#include "engine/object/Types.h"

namespace engine {

class Context;
class InjectionBinder;

// A binding that can't be made or kept: a text that names no class, two bindings of one key.
class BinderError : public std::runtime_error {
    using std::runtime_error::runtime_error;
};
// An instance that can't be had.
class InjectionError : public std::runtime_error {
    using std::runtime_error::runtime_error;
};

// What a context gives for a key. Complete it in one go:
// binder.Bind<IStoreManager>().And<StoreManager>().To<StoreManager>().ToSingleton().CrossContext();
class Binding : public std::enable_shared_from_this<Binding> {
public:
    // Another key that leads to the same instance.
    template <class T>
    Binding& And() {
        return AddKey(typeid(T));
    }
    // The class that is made; without it the key itself.
    template <class T>
    Binding& To() {
        return To(Types::Add<T>());
    }
    Binding& To(const TypeFacts& type);
    // One instance, made on first request and owned by the context. Else a new one per request.
    Binding& ToSingleton();
    // The given object, which may be none.
    Binding& ToValue(Ref<Object> value);
    // Moves the binding into the store shared by the root context and its children.
    Binding& CrossContext();

    enum class Form { PerInjection, Singleton, Value };
    Form GetForm() const { return m_form; }
    bool IsCrossContext() const { return m_shared; }
    // The class that is made; a value has its own.
    const TypeFacts* GetType() const { return m_type; }

private:
    friend class Context;
    friend class InjectionBinder;

    Binding& AddKey(std::type_index key);

    InjectionBinder* m_home = nullptr;  // the context that made the binding
    std::vector<std::type_index> m_keys;
    const TypeFacts* m_type = nullptr;
    Form m_form = Form::PerInjection;
    bool m_shared = false;
    Ref<Object> m_instance;
    Owned<Object> m_owned;
};

// The bindings of one context, by type, and the store that it shares with the others.
class InjectionBinder {
public:
    using Store = std::map<std::type_index, std::shared_ptr<Binding>>;

    explicit InjectionBinder(Context& context);
    ~InjectionBinder();

    // A new binding; it replaces an earlier one of the same key in the same store.
    template <class T>
    Binding& Bind() {
        const TypeFacts& type = Types::Add<T>();
        return Bind(typeid(T), &type);
    }
    // What is visible from here: the context's own bindings first, then the shared ones.
    template <class T>
    Binding* GetBinding() const {
        return GetBinding(typeid(T));
    }
    Binding* GetBinding(std::type_index key) const { return Find(key).get(); }
    template <class T>
    void Unbind() {
        Unbind(typeid(T), false);
    }
    template <class T>
    void UnbindCrossContext() {
        Unbind(typeid(T), true);
    }
    // The instance for a key; none, logged once, when nothing binds it or it can't be made.
    template <class T>
    Ref<T> GetInstance() {
        return GetInstance(typeid(T), NameOf<T>()).template As<T>();
    }
    Ref<Object> GetInstance(std::type_index key, const std::string& name);

    // Makes bindings from a JSON text: a list of objects with "Bind" (a class name), "To" (one or a
    // list) and "Options" ("ToSingleton", "CrossContext"). Raises BinderError for a text or an
    // option that it doesn't understand, InjectionError for an unknown class.
    void ConsumeBindings(std::string_view json);

private:
    friend class Binding;
    friend class Context;
    friend class CommandBinder;
    friend class Injector;

    Binding& Bind(std::type_index key, const TypeFacts* type);
    void Unbind(std::type_index key, bool shared);
    std::shared_ptr<Binding> Find(std::type_index key) const;
    Ref<Object> Provide(Binding& binding, Object* receiver);
    void Place(Binding& binding, std::type_index key);
    // Once for each key.
    static void ReportMissing(const std::string& name, const std::string& asker);

    Context& m_context;
    Store m_own;
    std::shared_ptr<Store> m_shared;
};

}  // namespace engine
