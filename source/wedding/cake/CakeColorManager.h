#pragma once

#include <memory>
#include <string>
#include <vector>

#include "wedding/cake/CakeColorControl.h"

namespace game {

// Gives all surfaces of a cake the brush, the colour and the masks that cream is painted with.
class CakeColorManager : public GameView {
public:
    void OnDestroy() override;

    void Init();
    void UnLoad() { m_MainMask = nullptr; }
    void SetBrush(int index);
    void SetColorIndex(int index);
    void CleanAsset() { m_Brush = nullptr; }
    static std::string GetBurshName(int index);

private:
    std::shared_ptr<FenuMakeupBrush> m_Brush;
    std::shared_ptr<FenuMakeupMask> m_MainMask;
    std::vector<Ref<CakeColorControl>> m_ColorControlList;
    int m_BrushIndex = -1;
};

}  // namespace game
