#pragma once

#include <string>

#include "core/Namespace.h"
#include "engine/object/Component.h"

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

}  // namespace game
