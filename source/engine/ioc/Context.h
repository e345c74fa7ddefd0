#pragma once

#include <memory>
#include <vector>

#include "engine/ioc/CommandBinder.h"
#include "engine/ioc/InjectionBinder.h"
#include "engine/object/Component.h"

namespace engine {

class View;

// Holds services, models, signals and commands, and injects them into whoever asks. The first
// context is the root; later ones become its children and share its cross-context bindings. The
// engine owns all contexts and ends them after the last scene object.
class Context {
public:
    // Makes a context of class T for a component, whose object is the context's own.
    template <class T, class... A>
    static T& Create(Component& view, A&&... arguments) {
        auto made = std::make_unique<T>(view, std::forward<A>(arguments)...);
        T& context = *made;
        Keep(std::move(made));
        return context;
    }
    explicit Context(Component& view);
    virtual ~Context();
    Context(const Context&) = delete;
    Context& operator=(const Context&) = delete;

    InjectionBinder& Injections() { return m_injections; }
    CommandBinder& Commands() { return m_commands; }
    // The object that the context was made for; also bound, locally, to SceneObject.
    Ref<SceneObject> ViewObject() const { return m_viewObject; }

    // Fills the object's members; Inject first, then OnInjected.
    void Inject(Object& object, const Payload* payload = nullptr);
    // Injects the view and every unregistered one on its object and below.
    void AddView(View& view);

    // The context that was created first, while its object lives.
    static Context* Root();
    // Leaves the root context; nothing is injected from here on.
    void Remove();
    // Ends all contexts, the children first.
    static void Reset();

private:
    friend class InjectionBinder;

    static void Keep(std::unique_ptr<Context> context);

    Ref<SceneObject> m_viewObject;
    InjectionBinder m_injections;
    CommandBinder m_commands;
    bool m_ending = false;
    std::vector<std::shared_ptr<Binding>> m_made;  // singletons in the order of their making
    std::vector<Owned<Object>> m_unclaimed;        // asked for by nobody in particular
};

// A component that a context was made for: views below it register there.
class IContextView {
public:
    virtual ~IContextView() = default;
    virtual Context* GetContext() const = 0;
};

}  // namespace engine
