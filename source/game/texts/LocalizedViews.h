#pragma once

#include <memory>
#include <string>

#include "core/Namespace.h"
#include "engine/ui/Image.h"

namespace game {

// Shows a text in the player's language, or the picture that it names.
class GameUILocalizeView : public Component {
public:
    void Describe(Fields& fields) override;
    void OnEnable() override;
    void OnFirstFrame() override;

protected:
    virtual void OnLocalize();

private:
    void SetValue(const std::string& value);

    std::string key;  // without one, the text that stands there
    bool mStarted = false;
};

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
