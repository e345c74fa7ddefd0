#pragma once

#include "core/Namespace.h"
#include "engine/object/Component.h"
#include "engine/ui/Image.h"

namespace game {

// A ring that fills and empties without end.
class CircularProgressBar : public Component {
public:
    void Describe(Fields& fields) override;
    void OnEnable() override;

private:
    Routine Turn();

    Ref<Image> progressBarFront;
    float fillDirection = 1;
};

}  // namespace game
