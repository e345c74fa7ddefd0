/*
 * Collects distinct layer numbers and enables the next button from the third on: layers 0, 0, 1, 2
 * enable it at the fourth call. A repeated layer just updates the colour.
 */
#include "wedding/cake/CakeFrostingRecord.h"

#include <algorithm>

#include "game/scenes/GameSignal.h"

namespace game {

void CakeFrostingRecord::AddFinshed(int colorIndex, int layerIndex) {
    m_ColorIndex = colorIndex;
    if (std::find(m_LayerList.begin(), m_LayerList.end(), layerIndex) != m_LayerList.end()) return;
    m_LayerList.push_back(layerIndex);
    const Ref<GameSignal> signal = GameSignal::Instance();
    if (IsFinished() && signal) signal->SetNextButtonEnable(true);
}

void CakeFrostingRecord::Clear() {
    m_ColorIndex = -1;
    m_LayerList.clear();
}

}  // namespace game
