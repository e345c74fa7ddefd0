#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/object/JsonFields.h"
#include "engine/object/SceneObject.h"
#include "engine/object/Template.h"

namespace engine {

// A template in memory: its objects with their settings as they stand in the files. An object that
// comes from a nested template has several layers of settings, each with its own idea of where a
// path of names begins.
struct Template::Tree {
    struct Layer {
        const Json* settings;
        std::size_t scope;  // the object whose children a path begins with
    };
    struct Part {
        const TypeFacts* type;
        std::vector<Layer> layers;
    };
    struct Node {
        std::string name;
        std::string tag;
        int layer = 0;
        bool active = true;
        bool isRect = false;
        std::vector<Layer> place;
        std::vector<Part> parts;
        std::vector<std::size_t> children;
    };

    std::string path;
    bool isLevel = false;     // then the first node only holds the others
    std::vector<Node> nodes;  // the root first
    std::vector<std::shared_ptr<const Json>> documents;

    void Report(std::string_view object, std::string_view part, std::string_view problem) const;
};

// Reads templates and copies them into the world.
class TreeBuilder {
public:
    static std::unique_ptr<Template::Tree> Read(const Json& document, const std::string& path);
    // Builds the whole tree, then fills the settings, then runs the hooks. The objects at the top.
    static std::vector<SceneObject*> Build(const Template& source, Transform* parent);
    static SceneObject& Copy(const SceneObject& source, Transform* parent);

private:
    explicit TreeBuilder(const Template::Tree& tree) : m_tree(tree), m_objects(tree.nodes.size()) {}

    SceneObject& Make(std::size_t node, Transform* parent);
    void Fill(
        std::size_t node,
        const std::function<void(Component&, const Template::Tree::Part&, std::size_t part)>& fill);
    void FillFromFile(std::size_t node, Component& component, const Template::Tree::Part& part);
    Object* Resolve(const std::string& path, std::size_t scope, std::size_t own,
                    bool (*fits)(Object& object)) const;
    std::size_t FindNode(std::string_view path, std::size_t from) const;
    static void Activate(const std::vector<SceneObject*>& tops);

    const Template::Tree& m_tree;
    std::vector<SceneObject*> m_objects;  // by node
};

}  // namespace engine
