/*
 * Fills the members from JSON text, or leaves their defaults when there is none.
 */
#include "data/models/GeniricPropertyDataExtension.h"

#include "core/document/JsonText.h"

namespace game {

GeniricPropertyDataExtension::GeniricPropertyDataExtension(const std::string& json) {
    if (json.empty()) return;
    // Set before reading, so that a version in the text can replace it; an empty text leaves 0.
    version = 1;
    const std::string problems = FromJson(json, *this);
    if (!problems.empty()) throw JsonTextError(problems);
}

void GeniricPropertyDataExtension::Describe(Fields& fields) {
    fields("person", person);
    fields("version", version);
    fields("basicType", basicType);
    fields("colorType", colorType);
    fields("tag", tag);
    fields("scene", scene);
    fields("lockDefault", lockDefault);
}

}  // namespace game
