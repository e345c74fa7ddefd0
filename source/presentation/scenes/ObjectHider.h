/*
 * Ties the hiding of objects to a component's life: Hide runs on its first frame, ShowAgain on its
 * destruction.
 */
#pragma once

#include <string>
#include <vector>

#include "core/Namespace.h"
#include "engine/object/Component.h"

namespace game {

// Hides objects by name and tag while it lives.
class ObjectHider : public Component {
public:
    void Describe(Fields& fields) override;
    void OnFirstFrame() override { Hide(); }
    void OnDestroy() override { ShowAgain(); }

    std::vector<std::string> deactivateByName;
    std::vector<std::string> deactivateByTag;
    bool deactivate = true;
    // Off by default, so the objects stay hidden after this component has gone.
    bool reactivate = false;

protected:
    void Hide();
    void ShowAgain();

private:
    std::vector<Ref<SceneObject>> m_hidden;
};

}  // namespace game
