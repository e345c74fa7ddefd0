#include "wedding/map/MapScenery.h"

#include "engine/render/MeshRenderer.h"
#include "engine/tween/Tween.h"
#include "game/utilities/FNRandom.h"

namespace game {

void SeaAnimation::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("m_Speed", m_Speed);
}

void SeaAnimation::OnFirstFrame() {
    if (GetComponent<MeshRenderer>()) StartRoutine(Run());
}

Routine SeaAnimation::Run() {
    const std::shared_ptr<Material> water = GetComponent<MeshRenderer>()->GetMaterial();
    // What leaves on one side comes back on the other.
    if (const auto texture = water->GetTexture()) texture->SetWrap(TextureWrap::Repeat);
    glm::vec2 offset = water->GetTextureOffset();
    while (true) {
        offset.x += m_Speed;
        water->SetTextureOffset("_MainTex", offset);
        co_yield NextFrame;
    }
}

void ShipAnimation::OnFirstFrame() {
    Tweens::MoveLocalAxis(GetObject(), 1, FNRandom::Range(0.3f, 0.4f), 3)
        .SetEase(Ease::InOutSine)
        .SetPingPong();
}

void TreesAnimation::OnFirstFrame() {
    // In the plane of the picture: about any other axis a flat tree would only get narrower.
    Tweens::RotateAxis(GetObject(), 2, FNRandom::Range(7.0f, 9.0f), 2)
        .SetEase(Ease::InOutSine)
        .SetPingPong();
}

}  // namespace game
