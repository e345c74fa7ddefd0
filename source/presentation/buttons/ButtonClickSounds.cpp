/*
 * Registers each component as a click listener on its own object when it is created; the handlers
 * are empty, so a click reaches them and nothing follows.
 */
#include "presentation/buttons/ButtonClickSounds.h"

#include "presentation/lists/EventTriggerExtensions.h"

namespace game {

void ButtonClickBasicSound::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("sound", sound);
}

void ButtonClickBasicSound::OnCreate() {
    EventTriggerExtensions::AddClickListener(GetObject(),
                                             {this, &ButtonClickBasicSound::OnClickButton});
}

void ButtonClickSound::OnCreate() {
    View::OnCreate();
    EventTriggerExtensions::AddClickListener(GetObject(), {this, &ButtonClickSound::OnClickButton});
}

}  // namespace game
