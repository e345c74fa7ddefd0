#pragma once

#include "core/Namespace.h"
#include "engine/object/Component.h"

namespace game {

// For a first level that waits for the expansion file, and then leads to the level after it in the
// order of their names.
class DravoDownloadObbOnFirstScene : public Component {
public:
    void Describe(Fields& fields) override;
    void OnCreate() override;

private:
    void MoveOn();

    bool ShouldMoveToSecondScene = true;
};

}  // namespace game
