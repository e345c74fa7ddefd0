#pragma once

#include <vector>

namespace game {

// Which layers of the cake got cream. With three of them the player may go on.
class CakeFrostingRecord {
public:
    void AddFinshed(int colorIndex, int layerIndex);
    bool IsFinished() const { return m_LayerList.size() > 2; }
    void Clear();

private:
    int m_ColorIndex = -1;
    std::vector<int> m_LayerList;
};

}  // namespace game
