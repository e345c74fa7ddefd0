#pragma once

#include "core/Namespace.h"
#include "engine/ui/EventTrigger.h"

namespace game {

struct EventTriggerExtensions {
    // Calls back for one kind of pointer event, beside what the trigger calls already.
    static void AddTriggertListener(EventTrigger& eventTrigger, PointerEventKind type,
                                    Handler<const PointerEvent&> callback) {
        eventTrigger.On(type).Add(std::move(callback));
    }
    // Calls back for clicks on the object: those of its button, else of its event trigger. An
    // object with neither gives none.
    static void AddClickListener(SceneObject& object, Handler<> callback);
};

}  // namespace game
