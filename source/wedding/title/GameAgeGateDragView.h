#pragma once

#include "engine/object/Event.h"
#include "engine/ui/PointerEvent.h"
#include "presentation/views/GameView.h"

namespace game {

// Tells the age picker what fingers do to one age of its wheel, or to the ground behind it.
class GameAgeGateDragView : public GameView,
                            public IPointerClickHandler,
                            public IBeginDragHandler,
                            public IDragHandler,
                            public IEndDragHandler {
public:
    void OnPointerClick(const PointerEvent&) override { onClickSignal.Invoke(*this); }
    void OnBeginDrag(const PointerEvent& event) override { onBeginDragSignal.Invoke(event); }
    void OnDrag(const PointerEvent& event) override { onDragSignal.Invoke(event); }
    void OnEndDrag(const PointerEvent& event) override { onEndDragSignal.Invoke(event); }

    Event<GameAgeGateDragView&> onClickSignal;
    Event<const PointerEvent&> onBeginDragSignal, onDragSignal, onEndDragSignal;
    // Below 0 where no age stands.
    int targetAge = -1;
};

}  // namespace game
