#pragma once

#include <glm/vec2.hpp>

#include "beauty/makeup/MakeupData.h"
#include "engine/ioc/Signal.h"

// What the parts of the makeup table tell each other.
namespace game {

// The list of that category has been built.
class MakeupCategoryChangeSignal : public Signal<MakeupCategoryTypeData*> {};
// An item was chosen, or none.
class MakeupCategoryItemChangeSignal : public Signal<MakeupItemData*> {};
// The tip of the tool is at that point of the screen.
class MakeupPaintSignal : public Signal<glm::vec2> {};
// The tool was put down.
class MakeupPaintEndSignal : public Signal<> {};

}  // namespace game
