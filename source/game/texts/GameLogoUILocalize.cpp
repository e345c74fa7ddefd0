/*
 * Picks one of two logos at the first frame, by the device's language and not by the one chosen in
 * the game.
 */
#include "game/texts/GameLogoUILocalize.h"

#include "game/texts/GameLanguage.h"

namespace game {

void GameLogoUILocalize::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("m_Image", m_Image);
    fields("m_English", m_English);
    fields("m_Chinese", m_Chinese);
}

void GameLogoUILocalize::OnFirstFrame() {
    if (!m_Image) return;
    const GameLanguage language = GameLanguages::OfDevice();
    // Both kinds of Chinese share one picture; the other languages get the English one.
    const bool isChinese =
        language == GameLanguage::ChineseSimplified || language == GameLanguage::ChineseTraditional;
    m_Image->SetSprite(isChinese ? m_Chinese : m_English);
    // The other one needn't stay in memory.
    m_English = m_Chinese = nullptr;
}

}  // namespace game
