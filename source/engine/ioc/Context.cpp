/*
 * Creates, keeps and ends the contexts, and fills objects through an Injector. The list in
 * Contexts owns them until Reset, while root merely points at one of them.
 */
#include "engine/ioc/Context.h"

#include <algorithm>

#include "engine/device/Guard.h"
#include "engine/ioc/Injector.h"
#include "engine/ioc/View.h"
#include "engine/object/World.h"

namespace engine {
namespace {

std::vector<std::unique_ptr<Context>>& Contexts() {
    static std::vector<std::unique_ptr<Context>> contexts;
    return contexts;
}

Context* root = nullptr;

}  // namespace

Context* Context::Root() {
    return root && root->m_viewObject ? root : nullptr;
}

Context::Context(Component& view)
    : m_viewObject(&view.GetObject()), m_injections(*this), m_commands(*this) {
    // Root is also null when the former root's object is gone, so a later context can take its
    // place.
    if (!Root()) root = this;
    m_injections.Bind<SceneObject>().ToValue(m_viewObject);
}

Context::~Context() {
    if (root == this) root = nullptr;
    // Those made last may still use those made before them. Nothing is made any more.
    m_ending = true;
    while (!m_made.empty()) {
        const std::shared_ptr<Binding> last = std::move(m_made.back());
        // Taken off the list before its object dies, so m_made never names a singleton that is
        // being destroyed.
        m_made.pop_back();
        last->m_owned.reset();
    }
}

void Context::Keep(std::unique_ptr<Context> context) {
    Contexts().push_back(std::move(context));
}

void Context::Reset() {
    // Looks at the list afresh each round: of three contexts the third goes first, and one added
    // meanwhile is ended too.
    while (!Contexts().empty()) {
        const std::unique_ptr<Context> last = std::move(Contexts().back());
        Contexts().pop_back();
    }
}

void Context::Remove() {
    if (root == this) root = nullptr;
}

void Context::Inject(Object& object, const Payload* payload) {
    Injector injector(*this, object, payload);
    object.Inject(injector);
    object.OnInjected();
}

void Context::AddView(View& view) {
    // Marked before it is filled: what is injected may look for views itself.
    for (const Ref<View>& each : view.GetObject().GetComponentsInChildren<View>(true)) {
        if (each->IsRegistered()) continue;
        each->SetRegistered(true);
        // Guarded one by one, so a view that throws doesn't keep the rest from being filled; it
        // stays registered and isn't tried again.
        Guarded("injecting a view", [&] { Inject(*each); });
    }
}

}  // namespace engine
