#pragma once

#include <vector>

#include "core/Namespace.h"
#include "engine/object/Component.h"
#include "engine/object/Operations.h"

namespace game {

// Shows exactly one of several objects, none at first.
class ViewToggle : public Component {
public:
    void Describe(Fields& fields) override;
    void Offer(Operations& operations) override;
    void OnCreate() override;

    // An index that isn't there changes nothing.
    void OpenView(int viewIndex);
    void OpenView(Ref<SceneObject> view);

private:
    std::vector<Ref<SceneObject>> views;
    Ref<SceneObject> m_activeView;
};

}  // namespace game
