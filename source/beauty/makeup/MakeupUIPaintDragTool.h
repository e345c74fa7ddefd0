#pragma once

#include "beauty/makeup/MakeupUIPaintTool.h"
#include "engine/ui/PointerEvent.h"

namespace game {

class GameMainController;

// A tool that lies on the table and is taken up by itself, while it has a picture.
class MakeupUIPaintDragTool : public MakeupUIPaintTool,
                              public IPointerDownHandler,
                              public IPointerUpHandler,
                              public IBeginDragHandler,
                              public IDragHandler,
                              public IEndDragHandler {
public:
    void Inject(Injector& injector) override;
    void OnDisable() override;

    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnBeginDrag(const PointerEvent& event) override { OnDrag(event); }
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent&) override {}

private:
    // Whether it is in that finger's hand.
    bool IsHeldBy(const PointerEvent& event) const { return m_isHeld && event.finger == m_finger; }
    void PutDown();

    Ref<GameMainController> m_MainCtrl;
    bool m_isHeld = false;
    int m_finger = -1;
};

}  // namespace game
