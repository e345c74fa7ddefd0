#pragma once

#include "core/Namespace.h"
#include "engine/object/Component.h"

namespace engine {
class Text;
}  // namespace engine

namespace game {

// Underlines the object's text with as many strokes as fit below it.
class TextUnderLine : public Component {
public:
    void Describe(Fields& fields) override;
    void OnFirstFrame() override;

private:
    Ref<Text> underlineText;
};

}  // namespace game
