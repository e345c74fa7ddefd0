#pragma once

#include "engine/object/Component.h"
#include "game/ids/GameItemID.h"

namespace game {

// One item on the checklist popup.
class GameCheckListItem : public Component {
public:
    void Describe(Fields& fields) override {
        Component::Describe(fields);
        fields("ItemID", ItemID);
    }
    GameItemID ItemID = GameItemID::None;
};

}  // namespace game
