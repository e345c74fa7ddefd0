#pragma once

#include "engine/object/Transform.h"

#include "core/Namespace.h"

namespace game {

// Shows on the face where a tool belongs.
class MakeupUITip : public Component {
public:
    void Describe(Fields& fields) override {
        Component::Describe(fields);
        fields("tipTrans", tipTrans);
    }

    // Where the finger of the guide goes.
    Ref<Transform> tipTrans;
};

}  // namespace game
