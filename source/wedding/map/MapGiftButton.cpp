/*
 * Animates a gift box by its scale and opens it after a tap; a second component turns its object
 * without end. OnEnable starts a pop-in that passes into a steady beat. A tap or a direct call of
 * OnGiftClicked starts GiftBoxCloseAnim, which takes over the scale, swaps the picture, plays the
 * particles and at last switches off the parent.
 */
#include "wedding/map/MapGiftButton.h"

#include "engine/render/ParticleSystem.h"
#include "engine/routine/Clock.h"
#include "engine/routine/Routine.h"
#include "engine/ui/Image.h"
#include "game/scenes/GameMainController.h"
#include "game/utilities/FNAction.h"

namespace game {

void MapGiftButton::Describe(Fields& fields) {
    FNButton::Describe(fields);
    fields("m_Open", m_Open);
}

void MapGiftButton::OnEnable() {
    FNButton::OnEnable();
    GetTransform().SetLocalScale(glm::vec3(0.3f));
    StartRoutine(PlayScaleAnim());
}

void MapGiftButton::OnDisable() {
    FNAction::Stop(GetObject());
    FNButton::OnDisable();
}

Routine MapGiftButton::PlayScaleAnim() {
    FNAction::ScaleTo(GetObject(), glm::vec3(1.3f), 0.5f, Ease::Linear);
    // As long as the tween before it, so the box has reached 1.3 when it begins to settle back to
    // 1.
    co_yield Seconds(0.5);
    FNAction::ScaleTo(GetObject(), glm::vec3(1), 0.16f, Ease::Linear);
    co_yield Seconds(0.16);
    // A tap may have come first.
    if (!isPlayingAnim) FNAction::ScalePingPongTo(GetObject(), glm::vec3(1.1f), 1, Ease::Linear);
}

void MapGiftButton::OnButtonClick() {
    FNButton::OnButtonClick();
    OnGiftClicked();
}

void MapGiftButton::OnGiftClicked() {
    if (!m_isClicked) StartRoutine(GiftBoxCloseAnim());
}

Routine MapGiftButton::GiftBoxCloseAnim() {
    // m_isClicked turns true only about a second after the tap (0.9 + 0.1), so it can't hold back
    // a second tap until then. This flag does, and it is never cleared, so the box opens once.
    if (isPlayingAnim) co_return;
    isPlayingAnim = true;
    // In the town there is no mask, and the next dialog needs it dark.
    if (GameMainController::Instance()->isPopupShowing()) GameMainController::SetCommonMaskAlpha(0);
    // The beat has no end of its own and would pull at the same scale as the shaking that follows.
    FNAction::Stop(GetObject());
    FNAction::ScalePingPongTo(GetObject(), glm::vec3(0.75f), 0.15f, Ease::Linear);
    co_yield Seconds(0.9);
    if (m_Open) {
        m_Open->SetActive(true);
        // Switches off the picture alone; the object stays active for the particles on it and
        // below it.
        if (const Ref<Image> shut = GetComponent<Image>()) shut->SetEnabled(false);
    }
    for (const Ref<ParticleSystem>& effect : GetComponentsInChildren<ParticleSystem>())
        effect->Play();
    co_yield Seconds(0.1);
    m_isClicked = true;
    co_yield Seconds(1);
    if (Transform* parent = GetTransform().GetParent()) parent->GetObject().SetActive(false);
}

void MapGiftAutoRotation::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("m_RotationSpeed", m_RotationSpeed);
}

void MapGiftAutoRotation::OnEnable() {
    Component::OnEnable();
    StartRoutine(PlayAnim());
}

Routine MapGiftAutoRotation::PlayAnim() {
    while (true) {
        co_yield NextFrame;
        // In degrees a second, whatever the frame rate: 90 makes a full turn in four seconds.
        GetTransform().Rotate({0, 0, -m_RotationSpeed * Clock::FrameTime()});
    }
}

}  // namespace game
