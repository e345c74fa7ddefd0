/*
 * Plays a list of pictures in a circle through a routine that OnEnable starts. m_Index outlives
 * the routine, so an object shown again goes on where it stopped.
 */
#include "game/effects/SpriteAnimaton.h"

#include "engine/render/Sprite.h"
#include "engine/routine/Routine.h"
#include "engine/ui/Image.h"

namespace game {

void SpriteAnimaton::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("m_Time", m_Time);
    fields("m_Sprites", m_Sprites);
}

void SpriteAnimaton::OnEnable() {
    if (m_Sprites.empty() || m_Time <= 0) return;
    // Each picture gets an equal part of m_Time: 2 seconds and 8 pictures give 0.25 each.
    m_Coroutine = StartRoutine(Play(m_Time / static_cast<double>(m_Sprites.size())));
}

Routine SpriteAnimaton::Play(double speed) {
    const Ref<Image> image = GetComponent<Image>();
    // Without an Image the routine ends at once.
    while (image) {
        image->SetSprite(m_Sprites[m_Index % m_Sprites.size()]);
        image->SetNativeSize();
        m_Index = (m_Index + 1) % m_Sprites.size();
        co_yield RealSeconds(speed);
    }
}

}  // namespace game
