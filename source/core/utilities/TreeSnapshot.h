#pragma once

#include <memory>
#include <string>
#include <unordered_set>

#include "core/collections/DefaultingDictionary.h"
#include "engine/object/SceneObject.h"

namespace game {

// The shape of a tree as it was when this was made. Of siblings with one name only the last is in
// it.
class TreeSnapshot {
public:
    using Child = std::shared_ptr<const TreeSnapshot>;

    explicit TreeSnapshot(Transform& node);

    const Ref<Transform>& Root() const { return _root; }
    const std::string& Name() const { return m_name; }
    // By name, in the order in which the names first occurred.
    const DefaultingDictionary<std::string, Child>& Children() const { return _children; }
    const Child& operator[](const std::string& name) const { return _children[name]; }
    // Anywhere in the tree.
    bool Contains(const Transform* node) const { return _allNodes.contains(node); }
    bool Contains(const std::string& name) const { return _allNodeNames.contains(name); }
    // A name a line, each level a tab further in.
    std::string ToString() const { return Text(0); }

private:
    std::string Text(std::size_t level) const;

    Ref<Transform> _root;
    std::string m_name;
    DefaultingDictionary<std::string, Child> _children;
    std::unordered_set<const Transform*> _allNodes;
    std::unordered_set<std::string> _allNodeNames;
};

}  // namespace game
