#include "engine/java/Java.h"

#include <fmt/format.h>

#include <utility>

#include "engine/device/Console.h"
#include "engine/device/MainThread.h"
#include "engine/object/World.h"

namespace engine {
namespace {

std::shared_ptr<NativeSide>& TheSide() {
    static std::shared_ptr<NativeSide> side;
    return side;
}

void Deliver(const std::string& name, const std::string& operation, const std::string& value) {
    const Ref<SceneObject> object = World::Find(name);
    if (!object || !object->Call(operation, value))
        Console::Warning(
            fmt::format("The native side calls {} of {}, which nobody offers.", operation, name));
}

}  // namespace

const std::shared_ptr<NativeSide>& Java::Side() {
    return TheSide();
}

void Java::SetSide(std::shared_ptr<NativeSide> side) {
    TheSide() = std::move(side);
}

void Java::SendMessage(std::string object, std::string operation, std::string value) {
    MainThread::Do([object = std::move(object), operation = std::move(operation),
                    value = std::move(value)] { Deliver(object, operation, value); });
}

}  // namespace engine
