#pragma once

#include "core/Namespace.h"
#include "engine/object/Component.h"

namespace game {

// Lets clips and controls end the object.
class DestroySelf : public Component {
public:
    void Offer(Operations& operations) override;
    void KillPopup();
};

}  // namespace game
