/*
 * Names the four fields under which a rectangle is read and written.
 */
#include "engine/object/Rect.h"

#include "engine/object/Fields.h"

namespace engine {

void Rect::Describe(Fields& fields) {
    fields("x", x);
    fields("y", y);
    fields("width", width);
    fields("height", height);
}

}  // namespace engine
