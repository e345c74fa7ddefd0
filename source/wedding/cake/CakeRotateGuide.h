#pragma once

#include "core/Namespace.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Image.h"

namespace game {

class FNGuideManager;

// Shows again and again how the cake can be turned, or looked at from above.
class CakeRotateGuide : public Component {
public:
    void Describe(Fields& fields) override;
    void OnFirstFrame() override;

private:
    Routine ShowTips();
    static bool IsAnotherShown();

    Ref<Image> m_Image;
    Ref<FNGuideManager> m_HandGuide;
    Ref<Transform> startPos, endPos;
    // Before a tip, while it shows, and after it.
    float time_01 = 1, time_02 = 1, time_03 = 2;
};

}  // namespace game
