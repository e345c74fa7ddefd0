/*
 * Objects and components are taken from here through their whole life: linked into the tree,
 * activated, run each frame, and destroyed in stages. The lists for this lie in one shared State.
 * Hooks may call back into these functions, so flags and lists are updated before a hook runs, and
 * lists that can grow are walked by index or taken out first. Destroying marks and unlinks at
 * once, RunEndHooks runs the hooks that are due, and RunDestruction then frees the memory; until
 * then pointers to the dead remain usable.
 */
#include "engine/object/World.h"

#include <algorithm>

#include "engine/device/Guard.h"
#include "engine/routine/Routines.h"

namespace engine {
namespace {

struct State {
    std::vector<Transform*> roots;     // survivors first
    std::vector<Component*> waiting;   // for their first-frame hook
    std::vector<Component*> frames;    // with a per-frame hook; null where one has left
    std::size_t left = 0;              // how many have
    std::vector<SceneObject*> buried;  // destroyed, hooks still due
    std::vector<Component*> buriedComponents;
    std::vector<SceneObject*> finished;  // hooks done, memory still there
    std::vector<Component*> finishedComponents;
    std::vector<Owned<Object>> others;  // freed with them
    std::vector<Component*> scratch;    // used as a stack by activations inside activations
    // Objects that were entered and not yet freed, so destroyed ones count until RunDestruction.
    std::size_t count = 0;
    std::uint64_t treeVersion = 1;
};

State& The() {
    static State state;
    return state;
}

}  // namespace

std::vector<Transform*>& World::MutableRoots() {
    return The().roots;
}
const std::vector<Transform*>& World::Roots() {
    return The().roots;
}
std::size_t World::ObjectCount() {
    return The().count;
}

std::uint64_t World::TreeVersion() {
    return The().treeVersion;
}
void World::MarkTreeChanged() {
    ++The().treeVersion;
}

void World::Link(Transform& place, Transform* parent) {
    MarkTreeChanged();
    place.m_parent = parent;
    auto& siblings = parent ? parent->m_children : The().roots;
    siblings.push_back(&place);
    // Keeps persistent roots in front of the others. With roots P A B, a new persistent Q is
    // appended and then rotated to the first place that isn't persistent: P Q A B.
    if (!parent && place.GetObject().m_persistent) {
        const auto survivors = std::find_if(siblings.begin(), siblings.end(), [](Transform* root) {
            return !root->GetObject().m_persistent;
        });
        if (survivors < siblings.end() - 1)
            std::rotate(survivors, siblings.end() - 1, siblings.end());
    }
}

// Takes the object out of its list but leaves m_parent as it was, so this must run before Link
// sets a new one.
void World::Unlink(Transform& place) {
    MarkTreeChanged();
    auto& siblings = place.m_parent ? place.m_parent->m_children : The().roots;
    // Mostly the last one, or one of few.
    const auto found = std::find(siblings.rbegin(), siblings.rend(), &place);
    // The base of a reverse iterator lies one behind its element, so the next one is taken to
    // erase the element itself.
    if (found != siblings.rend()) siblings.erase(std::next(found).base());
}

void World::Enter(SceneObject& object, Transform* parent) {
    EnterSilently(object, parent);
    AdjustActivity(object);
    // What is put below a destroyed object goes with it.
    if (parent && !parent->IsAlive()) object.Destroy();
}

void World::EnterSilently(SceneObject& object, Transform* parent) {
    ++The().count;
    // A dead parent takes no more children. The object becomes a root instead, and the callers
    // destroy it afterwards.
    if (parent && !parent->IsAlive()) parent = nullptr;
    Link(object.GetTransform(), parent);
}

void World::Activate(SceneObject& object) {
    SceneObject* const top = &object;
    Activate(std::span(&top, 1));
}

// The tops must be switched on and lie below active parents, which the callers check; only
// children are tested here.
void World::Activate(std::span<SceneObject* const> tops) {
    MarkTreeChanged();
    std::vector<Component*>& scratch = The().scratch;
    // Each call owns the stretch from begin to end. An activation from inside a hook piles its
    // components on top and cuts back to its own begin, so this stretch is untouched: with 0 to 4
    // in use here, the inner call takes 5 and up.
    const std::size_t begin = scratch.size();
    // First everything counts as active, then its hooks run: parents first, components in
    // order.
    const auto gather = [&](auto&& self, SceneObject& each) -> void {
        each.m_active = true;
        // Skips component 0, the transform, which gets no hooks.
        scratch.insert(scratch.end(), each.m_components.begin() + 1, each.m_components.end());
        for (Transform* child : each.m_transform->m_children)
            if (child->GetObject().m_activeSelf) self(self, child->GetObject());
    };
    for (SceneObject* top : tops) gather(gather, *top);
    const std::size_t end = scratch.size();
    for (std::size_t i = begin; i < end; ++i) {
        // By index, since hooks may activate more. What one of them has hidden waits for the next
        // activation.
        Component* component = The().scratch[i];
        if (component->GetObject().m_active) ActivateComponent(*component);
    }
    The().scratch.resize(begin);
}

void World::ActivateComponent(Component& component) {
    MarkTreeChanged();
    if (!component.IsAlive() || !component.GetObject().m_active) return;
    if (!component.m_created) {
        // Set before the hook, so that an activation from inside OnCreate doesn't create it again.
        component.m_created = true;
        Guarded("creating a component", [&] { component.OnCreate(); });
    }
    // Asked only now, since OnCreate may have hidden or destroyed it.
    if (component.IsActive()) Run(component);
}

void World::Run(Component& component) {
    // The flag pairs the hooks: OnEnable runs only for one that was stopped, OnDisable only for
    // one that was running.
    if (component.m_running) return;
    component.m_running = true;
    State& state = The();
    if (component.m_hasFrameHook) {
        // Stop uses this index to find the slot without a search.
        component.m_frameIndex = static_cast<std::uint32_t>(state.frames.size());
        state.frames.push_back(&component);
    }
    // Hidden and shown again before its first frame, a component stands here twice; RunFirstFrames
    // sorts that out by m_started.
    if (!component.m_started) state.waiting.push_back(&component);
    Guarded("enabling a component", [&] { component.OnEnable(); });
}

void World::Stop(Component& component) {
    if (!component.m_running) return;
    component.m_running = false;
    if (component.m_hasFrameHook) {
        // The slot is emptied, not erased, because RunFrames may be walking the list and the
        // others rely on their indices. RunFrames closes the gaps later.
        The().frames[component.m_frameIndex] = nullptr;
        ++The().left;
    }
    Guarded("disabling a component", [&] { component.OnDisable(); });
}

void World::Deactivate(SceneObject& object) {
    MarkTreeChanged();
    std::vector<Component*>& scratch = The().scratch;
    const std::size_t begin = scratch.size();
    const auto gather = [&](auto&& self, SceneObject& each) -> void {
        // What lies below a hidden object is hidden already, so the walk can end here.
        if (!each.m_active) return;
        // As with activation, the whole tree counts as hidden before the first hook runs.
        each.m_active = false;
        scratch.insert(scratch.end(), each.m_components.begin() + 1, each.m_components.end());
        for (Transform* child : each.m_transform->m_children) self(self, child->GetObject());
    };
    gather(gather, object);
    const std::size_t end = scratch.size();
    for (std::size_t i = begin; i < end; ++i) {
        Component& component = *The().scratch[i];
        if (component.GetObject().m_active) continue;  // shown again by a hook
        const RoutineHandle last = Routines::Last();
        Stop(component);
        // Its hook may have shown it again: what was started since then belongs to that.
        if (component.m_hasRoutines) Routines::StopAllOf(component, last);
    }
    The().scratch.resize(begin);
}

void World::AdjustActivity(SceneObject& object) {
    const SceneObject* parent = object.ParentObject();
    // An object is active when its own switch is on and its parent is active. When the result
    // stays the same, as for a switch turned on below a hidden parent, no hook runs.
    const bool active = object.m_activeSelf && (!parent || parent->m_active);
    if (active == object.m_active) return;
    if (active)
        Activate(object);
    else
        Deactivate(object);
}

void World::Persist(SceneObject& object) {
    object.m_persistent = true;
    // Below a parent only the flag is set, and Clear lifts the object out when it is needed. A
    // root is linked anew to take its place among the survivors.
    if (object.ParentObject()) return;
    Unlink(object.GetTransform());
    Link(object.GetTransform(), nullptr);
}

namespace {

template <class F>
void EachObject(SceneObject& object, F&& visit) {
    visit(object);
    const auto& children = object.GetTransform().GetChildren();
    // By index, so that children added during a visit don't break the walk.
    for (std::size_t i = 0; i < children.size(); ++i) EachObject(children[i]->GetObject(), visit);
}

}  // namespace

void World::Bury(SceneObject& object, bool hooksNow) {
    const bool isNew = object.IsAlive();
    if (isNew) {
        // The whole tree is marked before any hook runs, so none of them meets a half-dead tree.
        EachObject(object, [](SceneObject& each) {
            each.MarkDead();
            for (Component* component : each.m_components) component->MarkDead();
        });
        // Only the top is unlinked. Its children stay attached, since RunEnd and RunDestruction
        // still walk them.
        Unlink(object.GetTransform());
        if (!hooksNow) The().buried.push_back(&object);
    }
    if (!hooksNow) return;
    // Also for one that was destroyed in the ordinary way before, whose hooks are still due.
    auto& buried = The().buried;
    const auto due = std::find(buried.begin(), buried.end(), &object);
    // Dead and not in the list means that its hooks have run already, or that they come with those
    // of a destroyed parent.
    if (!isNew && due == buried.end()) return;
    if (due != buried.end()) buried.erase(due);
    RunEnd(object);
}

void World::RunEnd(SceneObject& object) {
    Deactivate(object);
    // Gathered into a list of its own, as the hooks below may change the tree.
    std::vector<Component*> ending;
    EachObject(object, [&](SceneObject& each) {
        ending.insert(ending.end(), each.m_components.begin(), each.m_components.end());
    });
    // Destroyed by a hook while it was being hidden, it still has some of that before it.
    for (Component* component : ending) {
        Stop(*component);
        if (component->m_hasRoutines) Routines::StopAllOf(*component);
    }
    // A second loop, so that everything is disabled before the first OnDestroy.
    for (Component* component : ending) {
        // What was never active had no OnCreate and gets no OnDestroy either.
        if (!component->m_created) continue;
        component->m_created = false;
        Guarded("destroying a component", [&] { component->OnDestroy(); });
    }
    The().finished.push_back(&object);
}

void World::BuryComponent(Component& component) {
    // An object can't lose its transform, which links it into the tree.
    if (!component.IsAlive() || &component == component.GetObject().m_transform) return;
    component.MarkDead();
    MarkTreeChanged();
    The().buriedComponents.push_back(&component);
}

void World::FreeLater(Owned<Object> object) {
    The().others.push_back(std::move(object));
}

// The hooks of everything destroyed, and of what these hooks destroy.
void World::RunEndHooks() {
    State& state = The();
    while (!state.buried.empty() || !state.buriedComponents.empty()) {
        // The list is taken out before it is walked, so what a hook destroys lands in a new one
        // and is met in the next round.
        for (Component* component : std::exchange(state.buriedComponents, {})) {
            Stop(*component);
            if (component->m_hasRoutines) Routines::StopAllOf(*component);
            // Clearing the flag gives a component that was removed on its own, and whose object is
            // then destroyed as well, only one OnDestroy.
            if (std::exchange(component->m_created, false))
                Guarded("destroying a component", [&] { component->OnDestroy(); });
            state.finishedComponents.push_back(component);
        }
        for (SceneObject* object : std::exchange(state.buried, {})) RunEnd(*object);
    }
}

void World::RunDestruction() {
    State& state = The();
    // Emptied before the destructors run, so what they hand to FreeLater waits for the next call.
    std::exchange(state.others, {}).clear();
    RunEndHooks();
    if (state.finished.empty() && state.finishedComponents.empty()) return;

    // These entries would outlive their components. The list of frames needs no such step, since
    // Stop has emptied the slots.
    std::erase_if(state.waiting, [](Component* component) { return !component->IsAlive(); });
    // All routines of these go first: their locals may refer to any of them.
    for (Component* component : state.finishedComponents) component->EndRoutines();
    // All are collected before the first is freed, because walking the tree needs the transforms
    // and lists of the parents.
    std::vector<SceneObject*> objects;
    for (SceneObject* object : std::exchange(state.finished, {}))
        EachObject(*object, [&](SceneObject& each) {
            objects.push_back(&each);
            each.EndRoutines();
            for (Component* component : each.m_components) component->EndRoutines();
        });
    for (Component* component : std::exchange(state.finishedComponents, {})) {
        // Taken from its object's list before it is freed, and ahead of the objects, since the
        // owner must still be there.
        std::erase(component->GetObject().m_components, component);
        Object::Free(component);
    }
    state.count -= objects.size();
    for (SceneObject* object : objects) Object::Free(object);
}

void World::RunFirstFrames() {
    State& state = The();
    // OnFirstFrame may activate more, which join the end of the list and have their turn in this
    // same pass.
    for (std::size_t i = 0; i < state.waiting.size(); ++i) {
        Component& component = *state.waiting[i];
        // One that is hidden at the moment isn't lost: Run puts it in the list again, as m_started
        // is still false.
        if (component.m_started || !component.m_running || !component.IsAlive()) continue;
        component.m_started = true;
        Guarded("starting a component", [&] { component.OnFirstFrame(); });
    }
    state.waiting.clear();
}

void World::RunFrames() {
    State& state = The();
    // Gaps are closed only here, before the walk. From A, null, C the list becomes A, C, and the
    // index of C goes from 2 to 1.
    if (state.left > 0) {
        std::erase(state.frames, nullptr);
        for (std::size_t i = 0; i < state.frames.size(); ++i)
            state.frames[i]->m_frameIndex = static_cast<std::uint32_t>(i);
        state.left = 0;
    }
    // What is created on the way has its turn in the next frame, after its first-frame hook.
    const std::size_t count = state.frames.size();
    for (std::size_t i = 0; i < count; ++i) {
        Component* component = state.frames[i];
        // Null where a hook earlier in this pass has stopped the component.
        if (component && component->m_started && component->IsAlive())
            Guarded("running a component's frame", [&] { component->OnFrame(); });
    }
}

void World::Clear(bool survivorsToo) {
    State& state = The();
    if (!survivorsToo) {
        // Collected first, since SetParent changes the very lists being walked.
        std::vector<Transform*> lifted;
        for (Transform* root : state.roots) {
            if (root->GetObject().m_persistent) continue;
            EachObject(root->GetObject(), [&](SceneObject& each) {
                // One with a persistent parent moves along with it. A root can't get this far as
                // persistent, so the parent is there.
                if (each.m_persistent && !each.ParentObject()->IsPersistent())
                    lifted.push_back(&each.GetTransform());
            });
        }
        for (Transform* place : lifted) place->SetParent(nullptr);
    }
    // A destroy hook may create objects; those of a hook that never stops doing so are left.
    for (int round = 0; round < 8; ++round) {
        std::vector<SceneObject*> ending;
        for (Transform* root : state.roots)
            if (survivorsToo || !root->GetObject().m_persistent)
                ending.push_back(&root->GetObject());
        // All are absent before the first hook runs, like at any destruction of a whole tree.
        for (SceneObject* object : ending) object->Destroy();
        // Runs even when nothing was found to destroy, for hooks still due from before. The memory
        // stays until RunDestruction.
        RunEndHooks();
        if (ending.empty()) break;
    }
}

void World::Reset() {
    RunDestruction();
    // The lists of objects hold plain pointers, so objects still alive are forgotten here and not
    // freed.
    The() = State();
}

namespace {

// Whether the end of the object's place in the tree reads like the path.
bool LiesAt(const Transform* place, std::string_view path) {
    for (;; place = place->GetParent()) {
        const std::size_t slash = path.rfind('/');
        // Without a slash, npos + 1 wraps to 0 and the whole path is compared.
        if (!place || place->GetName() != path.substr(slash + 1)) return false;
        if (slash == std::string_view::npos) return true;
        path = path.substr(0, slash);
        // For "/Menu/Button" the walk matches Button, then Menu, and is left with an empty path:
        // Menu must then be a root. "Menu/Button" fits at any depth.
        if (path.empty()) return !place->GetParent();  // began with a slash
    }
}

}  // namespace

Ref<SceneObject> World::Find(std::string_view name) {
    return FindWhere(
        [&](const SceneObject& object) { return LiesAt(&object.GetTransform(), name); });
}

Ref<SceneObject> World::FindByTag(std::string_view tag) {
    return FindWhere([&](const SceneObject& object) { return object.GetTag() == tag; });
}

Ref<SceneObject> World::FindWhere(const std::function<bool(const SceneObject&)>& fits) {
    const auto search = [&](auto&& self, SceneObject& object) -> SceneObject* {
        // Everything below an inactive object is inactive too, so the branch is skipped. Otherwise
        // the search goes depth first and the first that fits wins.
        if (!object.IsActive()) return nullptr;
        if (fits(object)) return &object;
        for (Transform* child : object.GetTransform().GetChildren())
            if (SceneObject* found = self(self, child->GetObject())) return found;
        return nullptr;
    };
    for (Transform* root : Roots())
        if (SceneObject* found = search(search, root->GetObject())) return found;
    return nullptr;
}

std::vector<Ref<SceneObject>> World::FindAllByTag(std::string_view tag) {
    std::vector<Ref<SceneObject>> found;
    for (Transform* root : Roots())
        EachObject(root->GetObject(), [&](SceneObject& object) {
            // EachObject visits hidden objects as well, so they are left out here.
            if (object.IsActive() && object.GetTag() == tag) found.push_back(&object);
        });
    return found;
}

}  // namespace engine
