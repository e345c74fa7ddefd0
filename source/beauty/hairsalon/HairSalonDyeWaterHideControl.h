#pragma once

#include <array>

#include "core/Namespace.h"
#include "engine/render/SkinnedMeshRenderer.h"

namespace game {

// The drops on the wet hair, which dry with the ten spots of the dryer.
class HairSalonDyeWaterHideControl : public Component {
public:
    void Describe(Fields& fields) override;

    // Fades the drops of a spot, 1 to 10.
    void hideByIndex(int index);

private:
    std::array<Ref<SkinnedMeshRenderer>, 10> dic;
};

}  // namespace game
