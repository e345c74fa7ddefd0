/*
 * Checks the helpers that walk, search, compare and lay out trees of scene objects. All tests but
 * the last start from the same seven-node Tree and change it as they need. Expected orders are
 * written as strings of names, so the direction of each walk is part of what is tested. The last
 * test places one rectangle inside another and checks that size, pivot and corners agree under
 * different anchors.
 */
#include <gtest/gtest.h>

#include "core/tasks/TaskQueue.h"
#include "core/utilities/GameObjectExtensions.h"
#include "core/utilities/LCAFinder.h"
#include "core/utilities/RectTransformExtensions.h"
#include "core/utilities/ReflectionUtils.h"
#include "core/utilities/TreeSnapshot.h"
#include "core/utilities/TreeUtils.h"
#include "engine/Engine.h"

using namespace game;

namespace {

class Lamp : public Component {};

// Root with the children A, B and C; A has A1 and A2, C has C1.
struct Tree {
    // Members are set up in this order: the engine has to run before an object is made, and a
    // parent has to exist before its children. It also goes last when the tree is destroyed.
    Engine engine{EngineOptions{}};
    Transform& root = Add("Root", nullptr);
    Transform& a = Add("A", &root);
    Transform& a1 = Add("A1", &a);
    Transform& a2 = Add("A2", &a);
    Transform& b = Add("B", &root);
    Transform& c = Add("C", &root);
    Transform& c1 = Add("C1", &c);

    // New nodes go behind their siblings, so the order of calls is the order of children. A null
    // parent makes another root.
    static Transform& Add(const char* name, Transform* parent) {
        return SceneObject::Create(name, parent).GetTransform();
    }
};

// Works for pointers, references and components alike, as long as an arrow leads to GetName. Each
// name is followed by a space, the last one too.
template <class Nodes>
std::string Names(const Nodes& nodes) {
    std::string names;
    for (const auto& node : nodes) names += node->GetName() + " ";
    return names;
}

}  // namespace

TEST(TransformExtensions, WalkTheTree) {
    Tree tree;
    using Nodes = TransformExtensions;
    // Depth first, but from the last child to the first, unlike the visitor further down.
    EXPECT_EQ(Names(Nodes::SelectSubtree(tree.root)), "Root C C1 B A A2 A1 ");
    // A node is noted on entry and again after each of its children, so seven nodes give 2 * 7 - 1
    // = 13 entries.
    EXPECT_EQ(Names(TreeUtils::GetEulerianPath(tree.root)),
              "Root A A1 A A2 A Root B Root C C1 C Root ");
    // With true the search goes down the tree. With false just the given node is tested, so even
    // the direct child A isn't found.
    EXPECT_EQ(Nodes::FindNode(tree.root, "C1", true), &tree.c1);
    EXPECT_EQ(Nodes::FindNode(tree.root, "A", false), nullptr);
    EXPECT_EQ(Nodes::FindNode(tree.root, "Root", false), &tree.root);
    EXPECT_EQ(Nodes::GetPath(tree.c1), "Root\n\tC\n\t\tC1\n");
    EXPECT_EQ(&Nodes::GetRoot(tree.c1), &tree.root);
    std::string visited;
    TreeVisitor::Visit(tree.root, [&](Transform& node) { visited += node.GetName(); });
    EXPECT_EQ(visited, "RootAA1A2BCC1");

    tree.a2.GetObject().AddComponent<Lamp>();
    tree.c.GetObject().AddComponent<Lamp>();
    // The order is that of SelectSubtree, which puts C before A2.
    EXPECT_EQ(Names(Nodes::GetComponentnsInSubtree<Lamp>(tree.root)), "C A2 ");
    EXPECT_EQ(Nodes::RemoveAllChildren(tree.a).ChildCount(), 0u);
}

// Nodes are paired by position, not by name: Root with Other, then A with X, B with Y and C with
// Z. Children are followed where both sides have equally many.
TEST(TransformExtensions, AlignsWhatMatches) {
    Tree tree;
    Transform& other = Tree::Add("Other", nullptr);
    other.SetLocalPosition({1, 2, 3});
    for (const char* name : {"X", "Y", "Z"}) Tree::Add(name, &other).SetLocalScale({2, 2, 2});
    // X gets one child against the two of A, so A1 keeps its scale. Z gets one, as C has, so the 4
    // reaches C1.
    Tree::Add("X1", &other.GetChild(0)).SetLocalScale({3, 3, 3});
    Tree::Add("Z1", &other.GetChild(2)).SetLocalScale({4, 4, 4});
    TransformExtensions::AlignLocalTo(tree.root, other);
    EXPECT_EQ(tree.root.GetLocalPosition(), glm::vec3(1, 2, 3));
    EXPECT_EQ(tree.a.GetLocalScale().x, 2);
    EXPECT_EQ(tree.a1.GetLocalScale().x, 1) << "A has two children, X has one";
    EXPECT_EQ(tree.c1.GetLocalScale().x, 4);
}

TEST(LCAFinder, FindsTheLowestCommonNode) {
    Tree tree;
    Transform& stranger = Tree::Add("Stranger", nullptr);
    const LCAFinder finder(tree.root);
    // A row can be checked by hand on the path at the end of this test: the answer is the highest
    // node in the stretch that covers the given ones. From A1 to A2 that is A, from A2 to B it is
    // Root. Order and repeats don't matter; an empty list or a node from another tree gives null.
    const struct {
        std::vector<Ref<Transform>> nodes;
        Transform* lowest;
    } cases[] = {
        {{&tree.a1, &tree.a2}, &tree.a},          {{&tree.a2, &tree.a1}, &tree.a},
        {{&tree.c1, &tree.c}, &tree.c},           {{&tree.root, &tree.b}, &tree.root},
        {{&tree.a2, &tree.b}, &tree.root},        {{&tree.b, &tree.b}, &tree.b},
        {{&tree.a1, &tree.a2, &tree.a}, &tree.a}, {{&tree.a1, &tree.a2, &tree.c1}, &tree.root},
        {{&tree.a1, &stranger}, nullptr},         {{}, nullptr},
    };
    for (const auto& one : cases)
        EXPECT_EQ(finder.FindLCA(one.nodes).Get(), one.lowest) << Names(one.nodes);
    EXPECT_EQ(Names(finder.EulerianPath()), "Root A A1 A A2 A Root B Root C C1 C Root ");
}

TEST(TreeSnapshot, KeepsTheShape) {
    Tree tree;
    // A second A under Root, with a child of its own.
    Tree::Add("Later", &Tree::Add("A", &tree.root));
    const TreeSnapshot snapshot(tree.root);
    EXPECT_EQ(SkeletonUtils::PrintSkeleton(tree.root),
              " Root\n\t A\n\t\t A1\n\t\t A2\n\t B\n\t C\n\t\t C1\n\t A\n\t\t Later\n");
    // The snapshot holds one A: the later one, at the place of the first. A1 and A2 are gone with
    // the one it replaced, though the live tree printed above still has them.
    EXPECT_EQ(snapshot.ToString(), " Root\n\t A\n\t\t Later\n\t B\n\t C\n\t\t C1\n");
    EXPECT_TRUE(snapshot.Contains("C1"));
    EXPECT_FALSE(snapshot.Contains("A1")) << "hidden behind the later A";
    EXPECT_FALSE(snapshot.Contains(&tree.a1));
    EXPECT_EQ(snapshot["C"]->Root(), &tree.c);
    // An unknown name gives null, not an error.
    EXPECT_EQ(snapshot["D"], nullptr);
}

TEST(GameObjectExtensions, FindAndAddComponents) {
    Tree tree;
    using Objects = GameObjectExtensions;
    SceneObject& root = tree.root.GetObject();
    Lamp& lamp = Objects::AddMissingComponent<Lamp>(root);
    EXPECT_EQ(&Objects::AddMissingComponent<Lamp>(root), &lamp);
    // The root's own Lamp doesn't count.
    EXPECT_FALSE(Objects::GetComponentInImmediateChildren<Lamp>(root));
    // A1 is a grandchild, so it is missing from the result below.
    for (Transform* node : {&tree.a1, &tree.b, &tree.c}) node->GetObject().AddComponent<Lamp>();
    EXPECT_EQ(Names(Objects::GetComponentsInImmediateChildren<Lamp>(root)), "B C ");
    auto& queue = root.AddComponent<TaskQueue>();
    EXPECT_EQ(Objects::GetComponentOrInterface<ITaskFactory>(root), &queue);
    // Goes past the children: C1 is two levels down.
    Objects::MoveToLayer(root, 5);
    EXPECT_EQ(tree.c1.GetObject().GetLayer(), 5);

    // Without a name, the object is called after the component's type.
    EXPECT_EQ(ComponentUtils::CreateComponentObject<Lamp>().GetName(), "Lamp");
    const Lamp& kept = ComponentUtils::CreateComponentObject<Lamp>(true, "Sun");
    EXPECT_EQ(kept.GetName(), "Sun");
    EXPECT_TRUE(kept.GetObject().IsPersistent());
    EXPECT_EQ(Names(TransformExtensions::SelectSubtree(*TreeOperations::Clone(&tree.c))), "C C1 ");

    // Makes the type known by name, along with the interface it can be looked up by. A type isn't
    // its own base here, so the last search finds nothing.
    Types::Add<TaskQueue, ITaskQueue>();
    EXPECT_TRUE(ReflectionUtils::Create("TaskQueue"));
    EXPECT_FALSE(ReflectionUtils::Create("Nobody"));
    EXPECT_EQ(ReflectionUtils::FindTypes("TaskQueue", typeid(ITaskQueue)).size(), 1u);
    EXPECT_TRUE(ReflectionUtils::FindTypes("TaskQueue", typeid(TaskQueue)).empty());
}

TEST(RectTransformExtensions, PlaceAndResize) {
    Engine engine(EngineOptions{});
    using Rects = RectTransformExtensions;
    auto& parent = static_cast<RectTransform&>(SceneObject::CreateRect("Parent").GetTransform());
    parent.SetSize({400, 300});
    auto& r = static_cast<RectTransform&>(SceneObject::CreateRect("R", &parent).GetTransform());
    // Anchored at a point, stretched both ways, and stretched in width alone. Halves and quarters
    // are exact in a float, which suits the exact comparisons below.
    const struct {
        glm::vec2 pivot, anchorMin, anchorMax;
    } cases[] = {{{0.5f, 0.5f}, {0.5f, 0.5f}, {0.5f, 0.5f}},
                 {{0, 0}, {0, 0}, {1, 1}},
                 {{0.25f, 1}, {0, 0.5f}, {1, 0.5f}}};
    for (const auto& one : cases) {
        r.SetPivot(one.pivot);
        r.SetAnchorMin(one.anchorMin);
        r.SetAnchorMax(one.anchorMax);
        Rects::SetSize(r, {100, 60});
        Rects::SetLocalPosition(r, {10, 20});
        // Taken before the rectangle grows by 40 and 20, which is shared out around the pivot.
        // With the pivot (0.25, 1) the lower corner moves by (-10, -20) and the upper one by (30,
        // 0).
        const glm::vec2 low = r.GetOffsetMin(), high = r.GetOffsetMax();
        Rects::SetWidth(r, 140);
        Rects::SetHeight(r, 80);
        EXPECT_EQ(Rects::GetSize(r), glm::vec2(140, 80));
        EXPECT_EQ(r.GetOffsetMin(), low - glm::vec2(40, 20) * one.pivot);
        EXPECT_EQ(r.GetOffsetMax(), high + glm::vec2(40, 20) * (1.0f - one.pivot));
        EXPECT_EQ(glm::vec2(r.GetLocalPosition()), glm::vec2(10, 20)) << "the pivot stays";

        // Each setter goes with its corner's distance from the lower left one, in a rectangle of
        // 140 by 80.
        const std::pair<void (*)(RectTransform&, const glm::vec2&), glm::vec2> corners[] = {
            {&Rects::SetLeftBottomPosition, {0, 0}},
            {&Rects::SetLeftTopPosition, {0, 80}},
            {&Rects::SetRightBottomPosition, {140, 0}},
            {&Rects::SetRightTopPosition, {140, 80}}};
        for (const auto& [set, corner] : corners) {
            set(r, {7, 9});
            // The local position is that of the pivot, and the rectangle's minimum is relative to
            // it, so the sum is the corner as the parent sees it.
            EXPECT_EQ(glm::vec2(r.GetLocalPosition()) + r.GetRect().Min() + corner,
                      glm::vec2(7, 9));
        }
    }
    // Puts pivot and anchors at one point; the next call moves the pivot's x alone, and the anchor
    // stays.
    Rects::SetPivotAndAnchors(r, {1, 0});
    Rects::SetPivotX(r, 0.5f);
    EXPECT_EQ(r.GetPivot(), glm::vec2(0.5f, 0));
    EXPECT_EQ(r.GetAnchorMax(), glm::vec2(1, 0));
}
