/*
 * Searches, prints, lists, empties and aligns parts of the scene tree. Searching and aligning
 * recurse through the children, while listing a subtree uses a stack of its own and printing a
 * path climbs the parents. No state is kept between calls.
 */
#include "core/utilities/TransformExtensions.h"

namespace game {

Transform* TransformExtensions::FindNode(Transform& node, std::string_view name, bool recursive) {
    if (node.GetName() == name) return &node;
    if (!recursive) return nullptr;
    for (Transform* child : node.GetChildren())
        if (Transform* found = FindNode(*child, name, true)) return found;
    return nullptr;
}

std::string TransformExtensions::GetPath(const Transform& node) {
    std::vector<const Transform*> chain;
    for (const Transform* each = &node; each; each = each->GetParent()) chain.push_back(each);
    std::string text;
    // The chain was gathered from the node upwards, so it is read from its end to start at the
    // root.
    for (std::size_t level = 0; level < chain.size(); ++level)
        text += std::string(level, '\t') + chain[chain.size() - 1 - level]->GetName() + "\n";
    return text;
}

std::vector<Transform*> TransformExtensions::SelectSubtree(Transform& node) {
    std::vector<Transform*> nodes, stack{&node};
    while (!stack.empty()) {
        Transform* next = stack.back();
        stack.pop_back();
        nodes.push_back(next);
        stack.insert(stack.end(), next->GetChildren().begin(), next->GetChildren().end());
    }
    return nodes;
}

Transform& TransformExtensions::RemoveAllChildren(Transform& node) {
    // Goes through a copy of the child list, which destroying a child may alter.
    for (const Transform* child : GetChildren(node)) child->GetObject().Destroy();
    return node;
}

void TransformExtensions::AlignLocalTo(Transform& node, const Transform& other) {
    node.SetLocalPosition(other.GetLocalPosition());
    node.SetLocalRotation(other.GetLocalRotation());
    node.SetLocalScale(other.GetLocalScale());
    // The node itself is aligned by now; only the descent into its children depends on equal
    // counts.
    if (node.ChildCount() != other.ChildCount()) return;
    for (std::size_t i = 0; i < node.ChildCount(); ++i)
        AlignLocalTo(node.GetChild(i), other.GetChild(i));
}

}  // namespace game
