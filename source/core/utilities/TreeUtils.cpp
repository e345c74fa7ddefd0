/*
 * Walks trees of transforms by recursion, depth first, to list a round trip, print names or call a
 * visitor.
 */
#include "core/utilities/TreeUtils.h"

#include "engine/object/World.h"

namespace game {
namespace {

void AddPath(Transform& node, std::vector<Transform*>& path) {
    path.push_back(&node);
    for (Transform* child : node.GetChildren()) {
        AddPath(*child, path);
        // A root A with the children B and C gives A, B, A, C, A.
        path.push_back(&node);
    }
}

std::string Print(const Transform& node, std::size_t level) {
    std::string text = std::string(level, '\t') + " " + node.GetName() + "\n";
    for (const Transform* child : node.GetChildren()) text += Print(*child, level + 1);
    return text;
}

}  // namespace

std::vector<Transform*> TreeUtils::GetEulerianPath(Transform& root) {
    std::vector<Transform*> path;
    AddPath(root, path);
    return path;
}

std::string SkeletonUtils::PrintSkeleton(const Transform& root) {
    return Print(root, 0);
}

Transform* TreeOperations::Clone(const Transform* node) {
    return node ? &World::Instantiate(node->GetObject()).GetTransform() : nullptr;
}

void TreeVisitor::Visit(Transform& node, const std::function<void(Transform&)>& visitor) {
    visitor(node);
    // The list is copied after the node's own call, so children added by that call are visited
    // too, while visits further down may change the list without upsetting this loop.
    for (Transform* child : std::vector<Transform*>(node.GetChildren())) Visit(*child, visitor);
}

}  // namespace game
