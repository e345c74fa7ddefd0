#pragma once

#include <memory>
#include "engine/object/Component.h"

#include "core/Namespace.h"
#include "engine/ui/Image.h"

namespace game {

// Shows the game's logo in the letters of the player.
class GameLogoUILocalize : public Component {
public:
    void Describe(Fields& fields) override;
    void OnFirstFrame() override;

private:
    Ref<Image> m_Image;
    std::shared_ptr<Sprite> m_English, m_Chinese;
};

}  // namespace game
