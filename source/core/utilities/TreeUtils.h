#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/Namespace.h"
#include "engine/object/SceneObject.h"

namespace game {

class TreeUtils {
public:
    // The way round the tree: a node, then each child's own way followed by the node again.
    static std::vector<Transform*> GetEulerianPath(Transform& root);
};

class SkeletonUtils {
public:
    // A name a line, each level a tab further in.
    static std::string PrintSkeleton(const Transform& root);
};

class TreeOperations {
public:
    // A copy of the object with everything below it, at the top of the level and under the same
    // name; none of none.
    static Transform* Clone(const Transform* node);
};

class TreeVisitor {
public:
    // Calls the visitor for the node and everything below it, each before its children.
    static void Visit(Transform& node, const std::function<void(Transform&)>& visitor);
};

}  // namespace game
