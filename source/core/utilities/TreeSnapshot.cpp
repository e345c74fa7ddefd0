/*
 * Builds the snapshot depth first: a child's own snapshot is complete before its parent takes over
 * its nodes and names.
 */
#include "core/utilities/TreeSnapshot.h"

namespace game {

TreeSnapshot::TreeSnapshot(Transform& node)
    : _root(&node), m_name(node.GetName()), _allNodes{&node}, _allNodeNames{m_name} {
    for (Transform* child : node.GetChildren())
        _children.Set(child->GetName(), std::make_shared<TreeSnapshot>(*child));
    // Goes over the kept children, not the node's own list, so a sibling replaced under its name
    // leaves nothing in the sets.
    for (const auto& [name, child] : _children) {
        _allNodes.insert(child->_allNodes.begin(), child->_allNodes.end());
        _allNodeNames.insert(child->_allNodeNames.begin(), child->_allNodeNames.end());
    }
}

std::string TreeSnapshot::Text(std::size_t level) const {
    std::string text = std::string(level, '\t') + " " + m_name + "\n";
    for (const auto& [name, child] : _children) text += child->Text(level + 1);
    return text;
}

}  // namespace game
