#include "core/utilities/TreeSnapshot.h"

namespace game {

TreeSnapshot::TreeSnapshot(Transform& node)
    : m_root(&node), m_name(node.GetName()), m_allNodes{&node}, m_allNodeNames{m_name} {
    for (Transform* child : node.GetChildren())
        m_children.Set(child->GetName(), std::make_shared<TreeSnapshot>(*child));
    for (const auto& [name, child] : m_children) {
        m_allNodes.insert(child->m_allNodes.begin(), child->m_allNodes.end());
        m_allNodeNames.insert(child->m_allNodeNames.begin(), child->m_allNodeNames.end());
    }
}

std::string TreeSnapshot::Text(std::size_t level) const {
    std::string text = std::string(level, '\t') + " " + m_name + "\n";
    for (const auto& [name, child] : m_children) text += child->Text(level + 1);
    return text;
}

}  // namespace game
