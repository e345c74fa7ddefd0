#pragma once

#include <memory>
#include <string>
#include <variant>

#include "core/Namespace.h"
#include "engine/object/Ref.h"

namespace engine {
class SceneObject;
class Template;
class Transform;
}  // namespace engine

namespace game {

// What copies are made of: a template file, or an object of the level.
using ObjectSource = std::variant<std::shared_ptr<Template>, Ref<SceneObject>>;

std::string NameOfSource(const ObjectSource& source);
// False for an empty source and for an object that has gone.
bool IsThere(const ObjectSource& source);
// The source must be there.
SceneObject& Instantiate(const ObjectSource& source, Transform* parent);

}  // namespace game
