/*
 * Copies of object trees are made here, from a template or from live objects. Both ways take three
 * passes: Make creates and links the objects, parents first, and their components are attached;
 * then a SettingReader fills in the values; then Activate runs the hooks. Values wait for the
 * second pass because they may refer to objects that come later in the tree, and hooks wait for
 * the third so that they meet a finished tree. World::Instantiate is the way in for both.
 */
#include "engine/object/TreeBuilder.h"

#include <stdexcept>
#include <unordered_map>

#include "engine/device/Guard.h"
#include "engine/object/SettingFields.h"
#include "engine/object/World.h"
#include "engine/ui/RectTransform.h"

namespace engine {
namespace {

using Tree = Template::Tree;

// Fills components with what their template gives them.
class Filler : public SettingReader {
public:
    Filler(const Tree& tree, const std::vector<SceneObject*>& objects)
        : m_tree(tree), m_objects(objects) {}

    void Fill(std::uint32_t node, Component& component, const Tree::Part& part) {
        // Remembered for Find and Report, which are not told whose settings are being read.
        m_node = node;
        m_component = &component;
        // The exchange yields the old value of the flag, so the last argument is true for the
        // first copy of this part and false for later ones.
        Guarded("reading the settings of a component",
                [&] { Read(component, *part.settings, !std::exchange(part.checked, true)); });
    }

protected:
    void Report(const std::string& field, std::string_view problem) override {
        m_tree.Report(m_tree.nodes[m_node].name, m_component->ClassName() + "." + field, problem);
    }

    // "A/B" counts from the top of the file, "./A" from the component's own object, "/" is the top
    // of a template and "." the object itself.
    Object* Find(const Setting& setting, bool (*fits)(Object& object)) override {
        const auto* path = std::get_if<std::string>(&setting.value);
        if (!path) return nullptr;
        std::uint32_t node = m_node;
        if (*path != "." && !path->starts_with("./"))
            for (std::uint32_t i = 0; i < setting.up; ++i) node = m_tree.nodes[node].parent;
        if (path->starts_with("./"))
            node = m_tree.Find(std::string_view(*path).substr(2), node);
        else if (*path != "." && *path != "/")
            node = m_tree.Find(*path, node);
        // The holder node of a level has no object, so a path that ends there finds nothing.
        if (node == Tree::Nowhere || !m_objects[node]) return nullptr;
        SceneObject& object = *m_objects[node];
        // The object itself is offered first, then its components in order; the first that fits
        // wins.
        if (fits(object)) return &object;
        for (Component* component : object.AllComponents())
            if (fits(*component)) return component;
        return nullptr;
    }

private:
    const Tree& m_tree;
    // Runs parallel to the tree's nodes, and must be filled before the first call of Fill.
    const std::vector<SceneObject*>& m_objects;
    std::uint32_t m_node = 0;
    Component* m_component = nullptr;
};

// Fills the copies of live components: what lay inside the copied tree leads to the copy.
class Copier : public SettingReader {
public:
    // Objects and components alike, from original to copy. It must be complete before the first
    // Fill, or a reference to a later part would still lead to the original.
    std::unordered_map<const Object*, Object*> copies;

    void Fill(Component& copy, const Component& original) {
        // The values take the way through settings: written from the original, then read into the
        // copy.
        Guarded("copying the settings of a component",
                [&] { Read(copy, SettingWriter().Write(original), false); });
    }

protected:
    Object* Find(const Setting& setting, bool (*)(Object&)) override {
        Object* original = std::get<Ref<Object>>(setting.value).Get();
        // What isn't in the map lies outside the copied tree, or is null, and is kept as it is. A
        // copy has the class of its original, so the test for fitting isn't needed.
        const auto copy = copies.find(original);
        return copy == copies.end() ? original : copy->second;
    }
    void Report(const std::string&, std::string_view) override {}
};

}  // namespace

SceneObject& TreeBuilder::Make(const std::string& name, const std::string& tag, int layer,
                               bool active, bool isRect, std::size_t parts, Transform* parent) {
    auto& object = *new SceneObject(name);
    object.m_tag = tag;
    object.m_layer = layer;
    object.m_activeSelf = active;
    object.m_components.reserve(parts + 1);
    // The transform is attached first and so is component 0. Build, Copy and the hook loops in
    // World count on that, and linking needs it to be there.
    object.Attach(isRect ? *new RectTransform() : *new Transform(), false);
    // Links without running hooks, since the settings are still to come.
    World::EnterSilently(object, parent);
    return object;
}

void TreeBuilder::Activate(const std::vector<SceneObject*>& tops, const Transform* parent) {
    std::vector<SceneObject*> shown;
    // Only the tops are tested here; World::Activate itself passes over children that are switched
    // off. One call for all tops makes them all count as active before the first hook runs.
    if (!parent || parent->GetObject().IsActive())
        std::copy_if(tops.begin(), tops.end(), std::back_inserter(shown),
                     [](const SceneObject* top) { return top->m_activeSelf; });
    World::Activate(shown);
    // What is put below a destroyed object goes with it.
    if (parent && !parent->IsAlive())
        for (SceneObject* top : tops) top->Destroy();
}

std::vector<SceneObject*> TreeBuilder::Build(const Template& source, Transform* parent) {
    const Tree& tree = source.GetTree();
    const std::uint32_t count = static_cast<std::uint32_t>(tree.nodes.size());
    std::vector<SceneObject*> tops, objects(count);
    // The first node of a level only holds the others and is skipped. Its entry in objects stays
    // null, which makes its children tops.
    for (std::uint32_t i = tree.isLevel ? 1 : 0; i < count; ++i) {
        const Tree::Node& node = tree.nodes[i];
        const bool isTop = node.parent == Tree::Nowhere || !objects[node.parent];
        SceneObject& object =
            Make(node.name, node.tag, node.layer, node.active, node.isRect, node.parts.size(),
                 isTop ? parent : &objects[node.parent]->GetTransform());
        for (const Tree::Part& part : node.parts)
            object.Attach(static_cast<Component&>(*part.type->make()), part.type->hasFrameHook);
        objects[i] = &object;
        if (isTop) tops.push_back(&object);
    }
    Filler filler(tree, objects);
    for (std::uint32_t i = tree.isLevel ? 1 : 0; i < count; ++i) {
        const Tree::Node& node = tree.nodes[i];
        if (node.place.settings) filler.Fill(i, objects[i]->GetTransform(), node.place);
        // Parts were attached in this order behind the transform, so part 0 is component 1.
        for (std::size_t part = 0; part < node.parts.size(); ++part)
            filler.Fill(i, *objects[i]->m_components[part + 1], node.parts[part]);
    }
    Activate(tops, parent);
    return tops;
}

SceneObject& TreeBuilder::Copy(const SceneObject& source, Transform* parent) {
    // Gathered first, since the copy may come to lie below its original.
    struct Pair {
        const SceneObject* from;
        // Index of the parent's pair in the list; unused for the source, which goes below the
        // given parent.
        std::size_t parent;
        SceneObject* to = nullptr;
    };
    std::vector<Pair> objects{{&source, 0}};
    // The list grows while it is walked, level by level, so a parent's copy exists before those of
    // its children.
    for (std::size_t i = 0; i < objects.size(); ++i)
        for (const Transform* child : objects[i].from->m_transform->GetChildren())
            objects.push_back({&child->GetObject(), i});

    Copier copier;
    std::vector<std::pair<const Component*, Component*>> components;
    for (Pair& pair : objects) {
        const SceneObject& from = *pair.from;
        const bool isRect = dynamic_cast<const RectTransform*>(from.m_transform) != nullptr;
        Transform* below = pair.from == &source ? parent : objects[pair.parent].to->m_transform;
        pair.to = &Make(from.m_name, from.m_tag, from.m_layer, from.m_activeSelf, isRect,
                        from.m_components.size(), below);
        copier.copies[&from] = pair.to;
        for (const Component* component : from.m_components) {
            // A component that was removed stays in the list until it is freed.
            if (!component->IsAlive()) continue;
            if (component != from.m_transform) {
                // The class must have been entered in Types, as its make function is needed.
                const TypeFacts& type = *Types::Find(typeid(*component));
                pair.to->Attach(static_cast<Component&>(*type.make()), type.hasFrameHook);
            }
            // The last component is the one just attached or, for the transform, which comes
            // first, the one from Make.
            copier.copies[component] = pair.to->m_components.back();
            components.emplace_back(component, pair.to->m_components.back());
        }
    }
    for (const auto& [from, to] : components) copier.Fill(*to, *from);
    SceneObject& top = *objects.front().to;
    Activate({&top}, parent);
    return top;
}

SceneObject& World::Instantiate(const Template& source, Transform* parent) {
    const std::vector<SceneObject*> tops = TreeBuilder::Build(source, parent);
    if (tops.empty()) throw std::runtime_error(source.GetPath() + " holds no object to copy.");
    // A level with several trees is built whole, but only its first object is returned.
    return *tops.front();
}

SceneObject& World::Instantiate(const SceneObject& source, Transform* parent) {
    return TreeBuilder::Copy(source, parent);
}

}  // namespace engine
