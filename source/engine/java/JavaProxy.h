#pragma once

#include <string>

#include "engine/java/NativeSide.h"

namespace engine {

// Implements a Java interface with code of the game. Given to Java as an argument, it lives as long
// as Java keeps it.
class JavaProxy {
public:
    explicit JavaProxy(std::string interfaceName) : m_interface(std::move(interfaceName)) {}
    virtual ~JavaProxy() = default;

    // With its package.
    const std::string& Interface() const { return m_interface; }
    // Java calls this on a thread of its own, and waits. So it touches nothing of the engine and
    // hands what it has heard to MainThread.
    virtual JavaValue Call(const std::string& method, const JavaValues& arguments) = 0;

private:
    std::string m_interface;
};

}  // namespace engine
