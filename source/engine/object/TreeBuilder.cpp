#include "engine/object/TreeBuilder.h"

#include <fmt/format.h>

#include <algorithm>
#include <unordered_map>

#include "engine/device/Console.h"
#include "engine/object/World.h"
#include "engine/resource/Resources.h"
#include "engine/ui/RectTransform.h"

namespace engine {
namespace {

using Tree = Template::Tree;
constexpr std::size_t Nowhere = static_cast<std::size_t>(-1);

// What an object in a file may have beside its place.
const std::vector<std::string_view> ObjectFields = {"name",     "tag",        "layer",    "active",
                                                    "template", "components", "children", "remove",
                                                    "note",     "rect",       "position"};

// Turns the JSON of one file into nodes.
class Reader {
public:
    explicit Reader(Tree& tree) : m_tree(tree) {}

    std::size_t Add(const Json& json, std::size_t scope) {
        if (!json.is_object()) {
            m_tree.Report("", "", "an object is expected, not " + json.dump().substr(0, 40));
            return Nowhere;
        }
        std::size_t index = Nowhere;
        if (const auto source = json.find("template"); source != json.end()) {
            index = AddNested(*source);
            if (index == Nowhere) return Nowhere;
        } else {
            index = m_tree.nodes.size();
            m_tree.nodes.emplace_back();
        }
        Apply(json, index, scope == Nowhere ? index : scope);
        return index;
    }

private:
    std::size_t AddNested(const Json& source) {
        const std::string path = source.is_string() ? source.get<std::string>() : "";
        const auto nested = Resources::Load<Template>(path);
        if (!nested) {
            m_tree.Report("", "template", fmt::format("there is no template \"{}\"", path));
            return Nowhere;
        }
        const Tree& inner = nested->GetTree();
        const std::size_t offset = m_tree.nodes.size();
        for (Tree::Node node : inner.nodes) {
            const auto shift = [&](std::vector<Tree::Layer>& layers) {
                for (Tree::Layer& layer : layers) layer.scope += offset;
            };
            shift(node.place);
            for (Tree::Part& part : node.parts) shift(part.layers);
            for (std::size_t& child : node.children) child += offset;
            m_tree.nodes.push_back(std::move(node));
        }
        m_tree.documents.insert(m_tree.documents.end(), inner.documents.begin(),
                                inner.documents.end());
        return offset;
    }

    // Lays the JSON's settings over what the object has.
    void Apply(const Json& json, std::size_t index, std::size_t scope) {
        Tree::Node& node = m_tree.nodes[index];
        const std::string& name = node.name;
        const auto text = [&](const char* field, std::string& value) {
            const auto found = json.find(field);
            if (found == json.end()) return;
            if (found->is_string())
                value = found->get<std::string>();
            else
                m_tree.Report(name, field, "a text is expected");
        };
        text("name", node.name);
        text("tag", node.tag);
        if (const auto layer = json.find("layer"); layer != json.end()) {
            if (layer->is_number_integer() && layer->get<int>() >= 0 && layer->get<int>() < 32)
                node.layer = layer->get<int>();
            else
                m_tree.Report(name, "layer", "a number from 0 to 31 is expected");
        }
        if (const auto active = json.find("active"); active != json.end()) {
            if (active->is_boolean())
                node.active = active->get<bool>();
            else
                m_tree.Report(name, "active", "true or false is expected");
        }
        node.isRect = node.isRect || json.contains("rect");
        node.place.push_back({&json, scope});
        if (const auto parts = json.find("components"); parts != json.end())
            ApplyParts(*parts, index, scope);
        if (const auto gone = json.find("remove"); gone != json.end()) Remove(*gone, index);
        if (const auto children = json.find("children"); children != json.end())
            ApplyChildren(*children, index, scope);
    }

    void ApplyParts(const Json& json, std::size_t index, std::size_t scope) {
        Tree::Node& node = m_tree.nodes[index];
        if (!json.is_array()) return m_tree.Report(node.name, "components", "a list is expected");
        // Several of one class override those of the template in their order.
        std::unordered_map<const TypeFacts*, std::size_t> seen;
        const std::size_t inherited = node.parts.size();
        for (const Json& part : json) {
            const auto type = part.is_object() ? part.find("type") : part.end();
            if (type == part.end() || !type->is_string()) {
                m_tree.Report(node.name, "components", "a component needs its \"type\"");
                continue;
            }
            const TypeFacts* facts = Types::Find(type->get_ref<const std::string&>());
            if (!facts || !facts->isComponent || !facts->make) {
                m_tree.Report(node.name, "components",
                              fmt::format("there is no component {}", type->dump()));
                continue;
            }
            std::size_t place = seen[facts];
            while (place < inherited && node.parts[place].type != facts) ++place;
            seen[facts] = place + 1;
            if (place < inherited)
                node.parts[place].layers.push_back({&part, scope});
            else
                node.parts.push_back({facts, {{&part, scope}}});
        }
    }

    void ApplyChildren(const Json& json, std::size_t index, std::size_t scope) {
        if (!json.is_array())
            return m_tree.Report(m_tree.nodes[index].name, "children", "a list is expected");
        // Several of one name override those of the template in their order.
        std::vector<std::size_t> inherited = m_tree.nodes[index].children;
        for (const Json& child : json) {
            const std::string name = child.is_object() ? child.value("name", "") : "";
            const auto same = std::find_if(inherited.begin(), inherited.end(), [&](std::size_t i) {
                return m_tree.nodes[i].name == name;
            });
            if (same != inherited.end() && !child.contains("template")) {
                const std::size_t existing = *same;
                inherited.erase(same);
                Apply(child, existing, scope);
            } else if (const std::size_t added = Add(child, scope); added != Nowhere) {
                m_tree.nodes[index].children.push_back(added);
            }
        }
    }

    void Remove(const Json& names, std::size_t index) {
        for (const Json& name : names) {
            const auto removed = std::erase_if(m_tree.nodes[index].children, [&](std::size_t i) {
                return name == m_tree.nodes[i].name;
            });
            if (!removed)
                m_tree.Report(m_tree.nodes[index].name, "remove",
                              fmt::format("there is no {} to remove", name.dump()));
        }
    }

    Tree& m_tree;
};

}  // namespace

void Tree::Report(std::string_view object, std::string_view part, std::string_view problem) const {
    Console::Error(fmt::format("{}: object \"{}\"{}{}: {}", path, object, part.empty() ? "" : ", ",
                               part, problem));
}

std::unique_ptr<Tree> TreeBuilder::Read(const Json& document, const std::string& path) {
    auto tree = std::make_unique<Tree>();
    tree->path = path;
    tree->documents.push_back(std::make_shared<const Json>(document));
    const Json& json = *tree->documents.front();
    tree->isLevel = json.is_object() && json.contains("objects");
    Reader reader(*tree);
    if (!tree->isLevel) {
        if (reader.Add(json, Nowhere) == Nowhere) return nullptr;
        tree->nodes[0].name = path.substr(path.rfind('/') + 1);
        return tree;
    }
    tree->nodes.emplace_back();
    for (const Json& object : json["objects"])
        if (const std::size_t added = reader.Add(object, 0); added != Nowhere)
            tree->nodes[0].children.push_back(added);
    return tree;
}

SceneObject& TreeBuilder::Make(std::size_t index, Transform* parent) {
    const Tree::Node& node = m_tree.nodes[index];
    auto& object = *new SceneObject(node.name);
    m_objects[index] = &object;
    object.m_tag = node.tag;
    object.m_layer = node.layer;
    object.m_activeSelf = node.active;
    object.m_components.reserve(node.parts.size() + 1);
    object.Attach(node.isRect ? *new RectTransform() : *new Transform(), false);
    World::EnterSilently(object, parent);
    for (const Tree::Part& part : node.parts)
        object.Attach(static_cast<Component&>(*part.type->make()), part.type->hasFrameHook);
    Transform& place = object.GetTransform();
    for (const std::size_t child : node.children) Make(child, &place);
    return object;
}

void TreeBuilder::Fill(
    std::size_t index,
    const std::function<void(Component&, const Tree::Part&, std::size_t)>& fill) {
    const Tree::Node& node = m_tree.nodes[index];
    const SceneObject& object = *m_objects[index];
    static const Tree::Part place{nullptr, {}};
    fill(object.GetTransform(), place, index);
    for (std::size_t i = 0; i < node.parts.size(); ++i)
        fill(*object.m_components[i + 1], node.parts[i], index);
    for (const std::size_t child : node.children) Fill(child, fill);
}

void TreeBuilder::FillFromFile(std::size_t index, Component& component, const Tree::Part& part) {
    const Tree::Node& node = m_tree.nodes[index];
    const bool isPlace = part.type == nullptr;
    for (const Tree::Layer& layer : isPlace ? node.place : part.layers) {
        JsonReader reader(
            *layer.settings,
            [&](const std::string& field, std::string_view problem) {
                m_tree.Report(node.name, component.ClassName() + "." + field, problem);
            },
            [&](const Json& value, bool (*fits)(Object&)) -> Object* {
                return value.is_string()
                           ? Resolve(value.get<std::string>(), layer.scope, index, fits)
                           : nullptr;
            });
        reader.SetKnown(isPlace ? ObjectFields : std::vector<std::string_view>{"type", "note"});
        Guarded("reading the settings of a component", [&] { reader.Read(component); });
    }
}

std::size_t TreeBuilder::FindNode(std::string_view path, std::size_t from) const {
    const std::size_t slash = path.find('/');
    const std::string_view name = path.substr(0, slash);
    for (const std::size_t child : m_tree.nodes[from].children) {
        if (m_tree.nodes[child].name != name) continue;
        if (slash == std::string_view::npos) return child;
        const std::size_t found = FindNode(path.substr(slash + 1), child);
        if (found != Nowhere) return found;
    }
    return Nowhere;
}

// "A/B" counts from the top of the file, "./A" from the component's own object, "/" is the top of a
// template and "." the object itself.
Object* TreeBuilder::Resolve(const std::string& path, std::size_t scope, std::size_t own,
                             bool (*fits)(Object& object)) const {
    std::size_t node = Nowhere;
    if (path == ".")
        node = own;
    else if (path == "/")
        node = scope;
    else if (path.starts_with("./"))
        node = FindNode(std::string_view(path).substr(2), own);
    else
        node = FindNode(path, scope);
    if (node == Nowhere || !m_objects[node]) return nullptr;
    SceneObject& object = *m_objects[node];
    if (fits(object)) return &object;
    for (Component* component : object.m_components)
        if (fits(*component)) return component;
    return nullptr;
}

void TreeBuilder::Activate(const std::vector<SceneObject*>& tops) {
    for (SceneObject* top : tops)
        if (top->IsAlive()) World::AdjustActivity(*top);
}

std::vector<SceneObject*> TreeBuilder::Build(const Template& source, Transform* parent) {
    const Tree& tree = source.GetTree();
    TreeBuilder builder(tree);
    std::vector<SceneObject*> tops;
    if (tree.isLevel)
        for (const std::size_t top : tree.nodes[0].children)
            tops.push_back(&builder.Make(top, parent));
    else
        tops.push_back(&builder.Make(0, parent));
    const auto fill = [&](Component& component, const Tree::Part& part, std::size_t index) {
        builder.FillFromFile(index, component, part);
    };
    if (tree.isLevel)
        for (const std::size_t top : tree.nodes[0].children) builder.Fill(top, fill);
    else
        builder.Fill(0, fill);
    Activate(tops);
    return tops;
}

namespace {

// Copies settings between live components: references and resources go by pointer, not by name.
struct Links {
    std::vector<Ref<Object>> objects;
    std::vector<std::shared_ptr<Resource>> resources;
};

class CopyWriter : public JsonWriter {
public:
    explicit CopyWriter(Links& links) : m_links(links) {}

protected:
    void Reference(Ref<Object>& object, const std::type_info&, bool (*)(Object&)) override {
        std::int64_t index = static_cast<std::int64_t>(m_links.objects.size());
        m_links.objects.push_back(object);
        Value(index);
    }
    void ResourcePath(std::shared_ptr<Resource>& resource, const std::type_info&) override {
        std::int64_t index = static_cast<std::int64_t>(m_links.resources.size());
        m_links.resources.push_back(resource);
        Value(index);
    }

private:
    Links& m_links;
};

class CopyReader : public JsonReader {
public:
    CopyReader(const Json& document, const Links& links,
               const std::unordered_map<const Object*, Object*>& copies)
        : JsonReader(document, [](const std::string&, std::string_view) {}),
          m_links(links),
          m_copies(copies) {}

protected:
    void Reference(Ref<Object>& object, const std::type_info&, bool (*)(Object&)) override {
        std::int64_t index = 0;
        Value(index);
        object = m_links.objects[static_cast<std::size_t>(index)];
        const auto copy = m_copies.find(object.Get());
        if (copy != m_copies.end()) object = copy->second;
    }
    void ResourcePath(std::shared_ptr<Resource>& resource, const std::type_info&) override {
        std::int64_t index = 0;
        Value(index);
        resource = m_links.resources[static_cast<std::size_t>(index)];
    }

private:
    const Links& m_links;
    const std::unordered_map<const Object*, Object*>& m_copies;
};

}  // namespace

SceneObject& TreeBuilder::Copy(const SceneObject& source, Transform* parent) {
    Tree tree;
    std::vector<const SceneObject*> originals;
    const auto gather = [&](auto&& self, const SceneObject& object) -> std::size_t {
        const std::size_t index = tree.nodes.size();
        tree.nodes.emplace_back();
        originals.push_back(&object);
        Tree::Node node{object.m_name, object.m_tag, object.m_layer, object.m_activeSelf};
        node.isRect = dynamic_cast<const RectTransform*>(object.m_transform) != nullptr;
        for (std::size_t i = 1; i < object.m_components.size(); ++i)
            if (object.m_components[i]->IsAlive())
                node.parts.push_back({Types::Find(typeid(*object.m_components[i])), {}});
        for (const Transform* child : object.m_transform->GetChildren())
            node.children.push_back(self(self, child->GetObject()));
        tree.nodes[index] = std::move(node);
        return index;
    };
    gather(gather, source);

    TreeBuilder builder(tree);
    SceneObject& top = builder.Make(0, parent);

    std::unordered_map<const Object*, Object*> copies;
    std::vector<std::pair<Component*, Component*>> pairs;
    for (std::size_t i = 0; i < originals.size(); ++i) {
        copies[originals[i]] = builder.m_objects[i];
        std::size_t next = 0;
        for (Component* original : originals[i]->m_components) {
            if (!original->IsAlive()) continue;
            Component* copy = builder.m_objects[i]->m_components[next++];
            copies[original] = copy;
            pairs.emplace_back(original, copy);
        }
    }
    for (const auto& [original, copy] : pairs)
        Guarded("copying the settings of a component", [&, from = original, to = copy] {
            Links links;
            const Json settings = CopyWriter(links).Write(*from);
            CopyReader reader(settings, links, copies);
            to->Describe(reader);
        });
    Activate({&top});
    return top;
}

SceneObject& World::Instantiate(const Template& source, Transform* parent) {
    return *TreeBuilder::Build(source, parent).front();
}

SceneObject& World::Instantiate(const SceneObject& source, Transform* parent) {
    return TreeBuilder::Copy(source, parent);
}

}  // namespace engine
