#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/physics/Rays.h"
#include "presentation/views/GameView.h"
#include "wedding/cake/CakeRibbonTag.h"

namespace game {

class CakeColorControl;
class CakeControl;
class CakePattenControl;

// The ribbons of a cake: at most one around each tier.
class CakeRibbonControl : public GameView {
public:
    void OnCreate() override;

    // The tier whose side is under the finger, or -1.
    int GetTouchLayer() const;
    void AddRibbon(int layer, int ribbonIndex);
    // Ribbons can only be touched while this is on.
    void SetColliderEnable(bool enable);

private:
    int GetHitPattenLayer(const std::vector<RayHit>& list) const;
    int GetHitColorLayer(const std::vector<RayHit>& list) const;
    std::string GetRibbonName(int layer, int ribbonIndex) const;

    Ref<CakePattenControl> m_PattenControl;
    std::map<int, Ref<CakeRibbonTag>> m_ObjectDict;
    std::map<int, int> m_InfoDict;
    Ref<CakeControl> m_CakeConrol;
};

}  // namespace game
