/*
 * Reports values that don't fit an operation, and reads and runs the calls that files name.
 */
#include "engine/object/Operations.h"

#include <fmt/format.h>

#include "engine/device/Console.h"
#include "engine/object/SceneObject.h"

namespace engine {

void Operations::ReportValue() const {
    Console::Error(fmt::format("The operation {} can't take the value \"{}\"", m_wanted, m_value));
}

void Call::Describe(Fields& fields) {
    fields("object", object);
    fields("call", operation);
    fields("value", value);
}

void Call::Run() const {
    // An unset or dead object is skipped silently; only a living one without the operation is
    // reported.
    if (object && !object->Call(operation, value))
        Console::Error(fmt::format("{} offers no operation {}", object->GetName(), operation));
}

}  // namespace engine
