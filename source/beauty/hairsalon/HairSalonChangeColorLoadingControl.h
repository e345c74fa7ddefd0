#pragma once

#include "core/Namespace.h"
#include "engine/ui/Image.h"

namespace game {

// The bar that tells how far the hair has taken a bottle's colour.
class HairSalonChangeColorLoadingControl : public Component {
public:
    void Describe(Fields& fields) override {
        Component::Describe(fields);
        fields("fill", fill);
    }

    // From 0 to 1.
    void setPer(float value) { fill->SetFillAmount(value); }

private:
    Ref<Image> fill;
};

}  // namespace game
