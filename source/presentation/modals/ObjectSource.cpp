/*
 * Lets callers treat a template and a level object alike: each function visits whichever of the
 * two the variant holds and runs the same code on it.
 */
#include "presentation/modals/ObjectSource.h"

#include "engine/object/Template.h"
#include "engine/object/World.h"

namespace game {

bool IsThere(const ObjectSource& source) {
    return std::visit([](const auto& original) { return !!original; }, source);
}

std::string NameOfSource(const ObjectSource& source) {
    // Without this check the visit below would dereference a null original.
    if (!IsThere(source)) return {};
    return std::visit([](const auto& original) { return std::string(original->GetName()); },
                      source);
}

SceneObject& Instantiate(const ObjectSource& source, Transform* parent) {
    return std::visit(
        [&](const auto& original) -> SceneObject& { return World::Instantiate(*original, parent); },
        source);
}

}  // namespace game
