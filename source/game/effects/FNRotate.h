#pragma once

#include "core/Namespace.h"
#include "engine/object/Component.h"

namespace game {

// Turns its object about its own axes.
class FNRotate : public Component {
public:
    void Describe(Fields& fields) override;
    void OnFrame() override;

    float speed = 2;  // degrees a second
    bool m_Rotate_X = false, m_Rotate_Y = false, m_Rotate_Z = false;
};

}  // namespace game
