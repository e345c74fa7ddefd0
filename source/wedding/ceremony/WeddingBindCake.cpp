/*
 * Serves the cut slice to the couple as four small copies, two to hold and two for the plates.
 * Serve gives a copy the painted materials, cuts it down to the lowest tier and hangs it on its
 * anchor. m_cakes remembers the copies until DelateEatCake destroys them, after which BindCake can
 * start afresh.
 */
#include "wedding/ceremony/WeddingBindCake.h"

#include <algorithm>

#include "engine/object/World.h"
#include "engine/render/MeshRenderer.h"
#include "presentation/views/GameView.h"

namespace game {
namespace {

// Where a slice is held, seen from the middle of its cake.
constexpr glm::vec3 HeldAt{-0.045f, -0.082f, 0.432f};

}  // namespace

void WeddingBindCake::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("m_LeftCakeTrans", m_LeftCakeTrans);
    fields("m_RightCakeTrans", m_RightCakeTrans);
    fields("m_LeftDishCakeTrans", m_LeftDishCakeTrans);
    fields("m_RightDishCakeTrans", m_RightDishCakeTrans);
}

void WeddingBindCake::BindCake(const SceneObject& slice) {
    CreateCake(slice, m_LeftCakeTrans);
    CreateCake(slice, m_RightCakeTrans);
    CreateDishCake(slice, m_LeftDishCakeTrans);
    CreateDishCake(slice, m_RightDishCakeTrans);
}

void WeddingBindCake::CreateCake(const SceneObject& slice, const Ref<Transform>& anchor) {
    Serve(slice, anchor, glm::vec3(0), glm::vec3(0.04f));
}

void WeddingBindCake::CreateDishCake(const SceneObject& slice, const Ref<Transform>& anchor) {
    // Beside a bite in the hand, at a scale of 0.04, this piece is five times as wide but just 2.5
    // times as high.
    Serve(slice, anchor, {-0.008f, 0, 0}, {0.2f, 0.1f, 0.2f});
}

void WeddingBindCake::Serve(const SceneObject& slice, const Ref<Transform>& anchor,
                            const glm::vec3& place, const glm::vec3& scale) {
    // An anchor that isn't set gets no copy.
    if (!anchor) return;
    SceneObject& copy = World::Instantiate(slice);
    // What made it paintable began with a clean surface: it takes on what the player painted.
    for (const Ref<GameView>& view : copy.GetComponentsInChildren<GameView>(true)) view->Destroy();
    // Renderers are paired by their place in the two lists, which fits because the copy repeats
    // the slice's hierarchy. Hidden ones are asked for too, so the pairs don't shift.
    const auto painted = slice.GetComponentsInChildren<Renderer>(true),
               clean = copy.GetComponentsInChildren<Renderer>(true);
    for (std::size_t i = 0; i < std::min(painted.size(), clean.size()); ++i)
        clean[i]->SetMaterials(painted[i]->GetSharedMaterials());
    // Of a high cake they eat the lowest tier, with the decorations that lie on it.
    const auto lowest = copy.GetTransform().Find("Slice1")->GetComponent<MeshRenderer>();
    const float top = lowest->GetMesh()->GetBounds().max.y;
    const std::vector<Transform*> parts = copy.GetTransform().GetChildren();
    for (Transform* part : parts) {
        const std::string& name = part->GetObject().GetName();
        // Slice1 stays and Slice2 goes. With a top of 0.35, a decoration at a height of 0.3 stays
        // and one at 0.6 goes.
        const bool isEaten =
            name.starts_with("Slice") ? name.ends_with('1') : part->GetLocalPosition().y <= top;
        if (!isEaten) part->GetObject().Destroy();
    }
    copy.GetTransform().SetLocalPosition(glm::vec3(0));
    copy.GetTransform().SetLocalAngles(glm::vec3(0));
    // The order matters: the holder is placed at HeldAt while it is the copy's child, and then the
    // two change roles. So the slice hangs by the point where it is held, and the scale shrinks it
    // around that point instead of around the middle of the cake.
    Transform& holder = SceneObject::Create("Bite", &copy.GetTransform()).GetTransform();
    holder.SetLocalPosition(HeldAt);
    holder.SetParent(anchor.Get());
    copy.GetTransform().SetParent(&holder);
    holder.SetLocalPosition(place);
    holder.SetLocalAngles(glm::vec3(0));
    holder.SetLocalScale(scale);
    m_cakes.push_back(&copy);
}

void WeddingBindCake::DelateEatCake() {
    // A copy may already be gone with its anchor.
    for (const Ref<SceneObject>& cake : m_cakes)
        if (cake) cake->Destroy();
    m_cakes.clear();
}

}  // namespace game
