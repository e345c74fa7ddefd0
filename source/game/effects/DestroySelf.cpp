/*
 * Offers KillPopup as a named operation that destroys the object on which this component sits.
 */
#include "game/effects/DestroySelf.h"

#include "engine/object/Operations.h"

namespace game {

void DestroySelf::Offer(Operations& operations) {
    Component::Offer(operations);
    operations("KillPopup", this, &DestroySelf::KillPopup);
}

void DestroySelf::KillPopup() {
    GetObject().Destroy();
}

}  // namespace game
