#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "core/Namespace.h"
#include "engine/object/SceneObject.h"

namespace game {

// Helpers for the nodes of the scene tree. Lists of nodes and components are those of the moment.
class TransformExtensions {
public:
    static Transform& GetRoot(Transform& node) { return node.GetRoot(); }
    static std::vector<Transform*> GetChildren(const Transform& node) { return node.GetChildren(); }
    // The node itself or, when recursive, the first one below it whose object has that name.
    static Transform* FindNode(Transform& node, std::string_view name, bool recursive);
    // The names from the top down to the node, one a line, each a tab further in.
    static std::string GetPath(const Transform& node);
    // The node and everything below it, each before its children, the last child first.
    static std::vector<Transform*> SelectSubtree(Transform& node);
    static std::vector<Transform*> DFS(Transform& node) { return SelectSubtree(node); }
    template <class T>
    static std::vector<Ref<T>> GetComponentnsInSubtree(Transform& node) {
        std::vector<Ref<T>> found;
        for (const Transform* each : SelectSubtree(node))
            for (Ref<T>& one : each->GetObject().GetComponents<T>()) found.push_back(one);
        return found;
    }
    static Transform& RemoveAllChildren(Transform& node);
    // Takes over the local place of another node, and so on below, wherever both have as many
    // children.
    static void AlignLocalTo(Transform& node, const Transform& other);
};

}  // namespace game
