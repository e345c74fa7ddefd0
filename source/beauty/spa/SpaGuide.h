#pragma once

#include <vector>

#include "core/Namespace.h"
#include "engine/object/Component.h"

namespace game {

// Marks the points of the face that are still to be treated.
class SpaGuide : public Component {
public:
    void Describe(Fields& fields) override;
    void OnFirstFrame() override;

    // Marks all but these.
    void InitState(const std::vector<int>& finished);

private:
    std::vector<Ref<SceneObject>> m_Icons;
};

}  // namespace game
