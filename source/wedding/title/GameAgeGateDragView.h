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
    void Describe(Fields& fields) override {
        GameView::Describe(fields);
        fields("enableClick", enableClick);
    }
    // The lift that ends a drag is no click.
    void OnPointerClick(const PointerEvent&) override {
        if (enableClick) onClickSignal.Invoke(*this);
    }
    void OnBeginDrag(const PointerEvent& event) override { onBeginDragSignal.Invoke(event); }
    void OnDrag(const PointerEvent& event) override { onDragSignal.Invoke(event); }
    void OnEndDrag(const PointerEvent& event) override { onEndDragSignal.Invoke(event); }

    Event<GameAgeGateDragView&> onClickSignal;
    Event<const PointerEvent&> onBeginDragSignal, onDragSignal, onEndDragSignal;
    bool enableClick = true;
    // Below 0 where no age stands.
    int targetAge = -1;
};

}  // namespace game
