#include "core/utilities/LCAFinder.h"

#include <algorithm>

namespace game {

LCAFinder::LCAFinder(Transform& root) {
    Visit(root);
}

void LCAFinder::Visit(Transform& node) {
    const std::size_t number = m_nodes.size();
    m_nodes.push_back(&node);
    m_firstVisits.Set(&node, m_eulerianPath.size());
    for (Transform* child : node.GetChildren()) {
        m_eulerianPath.push_back(number);
        Visit(*child);
    }
    m_eulerianPath.push_back(number);
}

std::vector<Ref<Transform>> LCAFinder::EulerianPath() const {
    std::vector<Ref<Transform>> path;
    for (const std::size_t number : m_eulerianPath) path.push_back(m_nodes[number]);
    return path;
}

Ref<Transform> LCAFinder::FindLCA(const Ref<Transform>& a, const Ref<Transform>& b) const {
    const std::size_t i = m_firstVisits[a.Get()], j = m_firstVisits[b.Get()];
    if (i == Unknown || j == Unknown) return nullptr;
    if (i == j) return a;
    const auto start = m_eulerianPath.begin();
    // Nodes nearer to the top have lower numbers.
    return m_nodes[*std::min_element(start + std::min(i, j), start + std::max(i, j))];
}

Ref<Transform> LCAFinder::FindLCA(const std::vector<Ref<Transform>>& nodes) const {
    if (nodes.empty()) return nullptr;
    Ref<Transform> lowest = nodes.front();
    for (std::size_t i = 1; i < nodes.size(); ++i) lowest = FindLCA(lowest, nodes[i]);
    return lowest;
}

}  // namespace game
