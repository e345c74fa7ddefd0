/*
 * Turns the JSON text of a template or level into a list of nodes that are linked by index. Parse
 * refuses a path that is already being read, then Reader::Add makes the nodes: a nested template
 * is copied in first, and Apply lays the file's own fields over it. Nodes are appended as they
 * turn up and removed ones stay in the list, so Finish must come last to renumber what can still
 * be reached from node 0. A wrong field is reported and skipped while the rest is read; the result
 * is null only when the text can't be read, the template contains itself or its top object can't
 * be made.
 */
#include "engine/object/Template.h"

#include <fmt/format.h>

#include <algorithm>
#include <optional>
#include <unordered_map>

#include "engine/device/Console.h"
#include "engine/object/JsonFields.h"
#include "engine/object/TemplateTree.h"
#include "engine/resource/Resources.h"

namespace engine {
namespace {

using Tree = Template::Tree;
constexpr std::uint32_t Nowhere = Tree::Nowhere;

// What an object in a file has beside the settings of its place.
constexpr std::string_view ObjectFields[] = {
    "name", "tag", "layer", "active", "template", "components", "children", "remove", "note"};

// The settings of a JSON object without the fields that have a meaning of their own.
template <class F>
Setting SettingsOf(const Json& json, std::uint32_t up, F&& isOwn) {
    Setting::Group group;
    for (auto it = json.begin(); it != json.end(); ++it)
        if (!isOwn(it.key())) group.fields.push_back(ToSetting(it.value(), it.key(), up));
    return {{}, std::move(group), up};
}

void Lay(Tree::Part& part, Setting settings) {
    if (part.settings) {
        // Nodes copied from a nested template share their settings with it, so the joined settings
        // are a new object and the old one stays as it is.
        Setting joined = *part.settings;
        joined.Override(settings);
        settings = std::move(joined);
    }
    part.settings = std::make_shared<const Setting>(std::move(settings));
    part.checked = false;
}

// Turns the JSON of one file into nodes.
class Reader {
public:
    explicit Reader(Tree& tree) : m_tree(tree) {}

    // The object lies so many levels below the place where the file's paths begin.
    std::uint32_t Add(const Json& json, std::uint32_t up) {
        if (!json.is_object()) {
            m_tree.Report("", "", "an object is expected, not " + json.dump().substr(0, 40));
            return Nowhere;
        }
        // Taken before anything is added: the top node of a nested template lands at this index,
        // and Apply then changes it like a new one. When nesting fails, nothing has been added
        // yet.
        auto index = static_cast<std::uint32_t>(m_tree.nodes.size());
        const auto source = json.find("template");
        if (source == json.end())
            m_tree.nodes.emplace_back();
        else if (!AddNested(*source))
            return Nowhere;
        Apply(json, index, up);
        return index;
    }

    // Puts the nodes in the order of the tree and drops the removed ones.
    void Finish() {
        // Walks depth first from node 0, so a parent lies before its children and everything below
        // a node follows it directly. If node 0 has the children 3 and 1, old node 3 becomes 1,
        // what lies below it comes next, and old node 1 follows.
        std::vector<Tree::Node> old = std::exchange(m_tree.nodes, {});
        const auto visit = [&](auto&& self, std::uint32_t from, std::uint32_t parent) -> void {
            const auto index = static_cast<std::uint32_t>(m_tree.nodes.size());
            // The old indices are taken out before the move, so the node starts with no children
            // and gathers the new indices as they are visited.
            const std::vector<std::uint32_t> children = std::exchange(old[from].children, {});
            m_tree.nodes.push_back(std::move(old[from]));
            m_tree.nodes[index].parent = parent;
            if (parent != Nowhere) m_tree.nodes[parent].children.push_back(index);
            for (const std::uint32_t child : children) self(self, child, index);
        };
        visit(visit, 0, Nowhere);
    }

private:
    bool AddNested(const Json& source) {
        const std::string path = source.is_string() ? source.get<std::string>() : "";
        const auto nested = Resources::Load<Template>(path);
        if (!nested) {
            m_tree.Report("", "template", fmt::format("there is no template \"{}\"", path));
            return false;
        }
        const auto offset = static_cast<std::uint32_t>(m_tree.nodes.size());
        // Copies each node, as the loaded template must stay unchanged. Its indices count from its
        // own start: with 5 nodes already here, child 1 becomes 6. Parents are left to Finish.
        for (Tree::Node node : nested->GetTree().nodes) {
            for (std::uint32_t& child : node.children) child += offset;
            for (Tree::Part& part : node.parts) part.checked = false;
            m_tree.nodes.push_back(std::move(node));
        }
        return true;
    }

    // Lays the JSON's settings over what the object has.
    void Apply(const Json& json, std::uint32_t index, std::uint32_t up) {
        // This reference holds only until nodes are added, which may move them all. That is why
        // the children come last and are given the index.
        Tree::Node& node = m_tree.nodes[index];
        const auto field = [&](const char* name, bool (Json::*isKind)() const noexcept,
                               const char* expected) -> const Json* {
            const auto found = json.find(name);
            // A missing field is no error. Like one of the wrong kind, it leaves what the template
            // gave.
            if (found == json.end()) return nullptr;
            if (((*found).*isKind)()) return &*found;
            m_tree.Report(node.name, name, expected);
            return nullptr;
        };
        if (const Json* name = field("name", &Json::is_string, "a text is expected"))
            node.name = name->get<std::string>();
        if (const Json* tag = field("tag", &Json::is_string, "a text is expected"))
            node.tag = tag->get<std::string>();
        if (const Json* active = field("active", &Json::is_boolean, "true or false is expected"))
            node.active = active->get<bool>();
        constexpr const char* AnyLayer = "a number from 0 to 31 is expected";
        if (const Json* layer = field("layer", &Json::is_number_integer, AnyLayer)) {
            const auto number = layer->get<std::int64_t>();
            if (number >= 0 && number < 32)
                node.layer = static_cast<int>(number);
            else
                m_tree.Report(node.name, "layer", AnyLayer);
        }
        node.isRect = node.isRect || json.contains("rect");
        // Whatever isn't an object field counts as a setting of the place, "rect" included, so an
        // unknown name isn't reported here.
        Setting place = SettingsOf(json, up, [](const std::string& name) {
            return std::count(std::begin(ObjectFields), std::end(ObjectFields), name) > 0;
        });
        if (!std::get<Setting::Group>(place.value).fields.empty())
            Lay(node.place, std::move(place));
        if (const Json* parts = field("components", &Json::is_array, "a list is expected"))
            ApplyParts(*parts, node, up);
        // Comes before the children, so it takes away only inherited ones, and a new child in the
        // same file may bear the name of a removed one.
        if (const Json* gone = field("remove", &Json::is_array, "a list is expected"))
            Remove(*gone, node);
        // The children lie one level deeper, so their paths begin one parent further up: 0 for the
        // top object of a file, 1 for its children, 2 for theirs.
        if (const Json* children = field("children", &Json::is_array, "a list is expected"))
            ApplyChildren(*children, index, up + 1);
    }

    const TypeFacts* TypeOf(const Json& part, const Tree::Node& node) {
        const auto type = part.is_object() ? part.find("type") : part.end();
        if (type == part.end() || !type->is_string()) {
            m_tree.Report(node.name, "components", "a component needs its \"type\"");
            return nullptr;
        }
        const TypeFacts* facts = Types::Find(type->get_ref<const std::string&>());
        if (facts && facts->isComponent && facts->make) return facts;
        m_tree.Report(node.name, "components",
                      fmt::format("there is no component {}", type->dump()));
        return nullptr;
    }

    void ApplyParts(const Json& json, Tree::Node& node, std::uint32_t up) {
        // Several of one class override those of the template in their order.
        std::unordered_map<const TypeFacts*, std::size_t> seen;
        const std::size_t inherited = node.parts.size();
        for (const Json& part : json) {
            const TypeFacts* type = TypeOf(part, node);
            if (!type) continue;
            // The search goes on behind the last match of this class. With A, B, A inherited and
            // three A in the file, the first changes place 0 and the second place 2; the third
            // finds none and is appended as a new component.
            std::size_t place = seen[type];
            while (place < inherited && node.parts[place].type != type) ++place;
            seen[type] = place + 1;
            if (place >= inherited) {
                place = node.parts.size();
                node.parts.push_back({type, nullptr});
            }
            Lay(node.parts[place],
                SettingsOf(part, up, [](const std::string& name) { return name == "type"; }));
        }
    }

    void ApplyChildren(const Json& json, std::uint32_t index, std::uint32_t up) {
        // A child that bears the name of one from the template changes that one.
        std::vector<std::uint32_t> inherited = m_tree.nodes[index].children;
        for (const Json& child : json) {
            const auto name = child.is_object() ? child.find("name") : child.end();
            const auto same =
                std::find_if(inherited.begin(), inherited.end(), [&](std::uint32_t i) {
                    return name != child.end() && *name == m_tree.nodes[i].name;
                });
            // A match is used up once, so a second child of that name becomes a new object unless
            // another inherited one bears it. A child with a template of its own is new in any
            // case.
            if (same != inherited.end() && !child.contains("template")) {
                const std::uint32_t existing = *same;
                inherited.erase(same);
                Apply(child, existing, up);
            } else if (const std::uint32_t added = Add(child, up); added != Nowhere) {
                // The node is looked up again, since Add may have moved the nodes.
                m_tree.nodes[index].children.push_back(added);
            }
        }
    }

    void Remove(const Json& names, Tree::Node& node) {
        for (const Json& name : names) {
            // Unlinks every child of that name. The nodes stay in the list, so indices remain
            // valid until Finish leaves them out.
            const auto removed = std::erase_if(
                node.children, [&](std::uint32_t i) { return name == m_tree.nodes[i].name; });
            if (!removed)
                m_tree.Report(node.name, "remove",
                              fmt::format("there is no {} to remove", name.dump()));
        }
    }

    Tree& m_tree;
};

// The templates being read, each nested in the one before.
std::vector<std::string>& Reading() {
    static std::vector<std::string> paths;
    return paths;
}

}  // namespace

std::uint32_t Tree::Find(std::string_view path, std::uint32_t from) const {
    const std::size_t slash = path.find('/');
    const std::string_view name = path.substr(0, slash);
    for (const std::uint32_t child : nodes[from].children) {
        if (nodes[child].name != name) continue;
        if (slash == std::string_view::npos) return child;
        const std::uint32_t found = Find(path.substr(slash + 1), child);
        // Goes on to the next child when the rest of the path isn't found, as names may repeat:
        // for "a/b" with two children "a", the second is tried if the first has no "b".
        if (found != Nowhere) return found;
    }
    return Nowhere;
}

void Tree::Report(std::string_view object, std::string_view part, std::string_view problem) const {
    std::string place = path;
    if (!object.empty()) place += fmt::format(": object \"{}\"", object);
    if (!part.empty()) place += fmt::format(": {}", part);
    Console::Error(fmt::format("{}: {}", place, problem));
}

// Defined here, where Tree is a complete type, as the unique_ptr must be able to delete it.
Template::Template() = default;
Template::~Template() = default;

std::shared_ptr<Template> Template::Parse(std::string_view text, const std::string& path) {
    if (std::count(Reading().begin(), Reading().end(), path)) {
        Console::Error(fmt::format("{}: the template contains itself", path));
        return nullptr;
    }
    std::string problem;
    const Json json = ParseJson(text, &problem);
    if (json.is_discarded()) {
        Console::Error(fmt::format("{} can't be read: {}", path, problem));
        return nullptr;
    }

    auto made = std::make_shared<Template>();
    made->m_tree = std::make_unique<Tree>();
    Tree& tree = *made->m_tree;
    tree.path = path;
    tree.isLevel = json.is_object() && json.contains("objects");
    // Stands here only while the objects are read, when nested templates are loaded. The returns
    // above come before it and the one for a missing top comes after the pop, so no path is left
    // behind.
    Reading().push_back(path);
    Reader reader(tree);
    // A level is read as one object that holds the others.
    const std::uint32_t top =
        tree.isLevel ? reader.Add({{"children", json["objects"]}}, 0) : reader.Add(json, 0);
    Reading().pop_back();
    if (top == Nowhere) return nullptr;
    reader.Finish();
    // The top object is named after the path, whatever the file says: "props/door" gives "door".
    // Without a slash, rfind returns npos, adding 1 gives 0, and the whole path is the name.
    if (!tree.isLevel) tree.nodes[0].name = path.substr(path.rfind('/') + 1);
    return made;
}

}  // namespace engine
