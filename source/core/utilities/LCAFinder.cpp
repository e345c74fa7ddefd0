/*
 * Numbers the nodes depth first and records the numbers along a walk round the tree. The lowest
 * common ancestor of two nodes is then the smallest number between their first places on that
 * walk. For a root 0 with children 1 and 2 the walk is 0 1 0 2 0.
 */
#include "core/utilities/LCAFinder.h"

#include <algorithm>

namespace game {

LCAFinder::LCAFinder(Transform& root) {
    Visit(root);
}

void LCAFinder::Visit(Transform& node) {
    const std::size_t number = _nodes.size();
    _nodes.push_back(&node);
    _nodeIndex.Set(&node, _eulerianPath.size());
    for (Transform* child : node.GetChildren()) {
        _eulerianPath.push_back(number);
        Visit(*child);
    }
    _eulerianPath.push_back(number);
}

std::vector<Ref<Transform>> LCAFinder::EulerianPath() const {
    std::vector<Ref<Transform>> path;
    for (const std::size_t number : _eulerianPath) path.push_back(_nodes[number]);
    return path;
}

Ref<Transform> LCAFinder::FindLCA(const Ref<Transform>& a, const Ref<Transform>& b) const {
    const std::size_t i = _nodeIndex[a.Get()], j = _nodeIndex[b.Get()];
    // Goes before the comparison, since two nodes outside the tree would both be Unknown and count
    // as equal.
    if (i == Unknown || j == Unknown) return nullptr;
    if (i == j) return a;
    const auto start = _eulerianPath.begin();
    // Nodes nearer to the top have lower numbers.
    return _nodes[*std::min_element(start + std::min(i, j), start + std::max(i, j))];
}

Ref<Transform> LCAFinder::FindLCA(const std::vector<Ref<Transform>>& nodes) const {
    if (nodes.empty()) return nullptr;
    Ref<Transform> lowest = nodes.front();
    for (std::size_t i = 1; i < nodes.size(); ++i) lowest = FindLCA(lowest, nodes[i]);
    return lowest;
}

}  // namespace game
