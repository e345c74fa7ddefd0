#pragma once

#include <memory>
#include <string>

#include "engine/java/NativeSide.h"

namespace engine {

// The bridge's two ends: what the device has of Java, and the way back.
class Java {
public:
    // The class of the activity that runs the game, with its static field "currentActivity".
    static constexpr const char* PlayerClass = "com.sugarpaste.engine.Player";

    // None where the device has no Java.
    static const std::shared_ptr<NativeSide>& Side();
    static void SetSide(std::shared_ptr<NativeSide> side);

    // Calls an operation of a scene object by name, as SceneObject::Call does, before the next
    // frame. From any thread.
    static void SendMessage(std::string object, std::string operation, std::string value = {});
};

}  // namespace engine
