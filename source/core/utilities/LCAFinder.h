#pragma once

#include <cstddef>
#include <vector>

#include "core/collections/DefaultingDictionary.h"
#include "engine/object/SceneObject.h"

namespace game {

// Finds the lowest node that two nodes of a tree lie below, as the tree was when this was made.
class LCAFinder {
public:
    explicit LCAFinder(Transform& root);

    // The nodes on the way round the tree.
    std::vector<Ref<Transform>> EulerianPath() const;
    // None when one of them is not in the tree. A node lies below itself.
    Ref<Transform> FindLCA(const Ref<Transform>& a, const Ref<Transform>& b) const;
    Ref<Transform> FindLCA(const std::vector<Ref<Transform>>& nodes) const;

private:
    static constexpr std::size_t Unknown = static_cast<std::size_t>(-1);

    void Visit(Transform& node);

    std::vector<std::size_t> _eulerianPath;  // numbers of nodes
    std::vector<Ref<Transform>> _nodes;      // by number: parents before their children
    DefaultingDictionary<const Transform*, std::size_t> _nodeIndex{
        Unknown};  // its first place on the path
};

}  // namespace game
