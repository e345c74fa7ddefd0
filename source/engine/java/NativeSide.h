#pragma once

#include <cstdint>
#include <memory>
#include <stdexcept>
#include <string>
#include <variant>
#include <vector>

namespace engine {

class JavaProxy;

// An object or a class on the Java side, as that side knows it.
using JavaHandle = std::shared_ptr<const void>;

// What goes over the bridge; the first alternative is Java's null. Numbers are Java's int, long,
// float and double.
using JavaValue = std::variant<std::monostate, bool, std::int32_t, std::int64_t, float, double,
                               std::string, JavaHandle, std::shared_ptr<JavaProxy>>;
using JavaValues = std::vector<JavaValue>;

// What Java throws.
class JavaError : public std::runtime_error {
    using std::runtime_error::runtime_error;
};

// All that a device must offer for the bridge to Java. Every operation may raise JavaError. It
// sends messages back through Java::SendMessage and through the proxies that it was given.
class NativeSide {
public:
    virtual ~NativeSide() = default;
    virtual JavaHandle FindClass(const std::string& name) = 0;
    virtual JavaHandle Make(const JavaHandle& type, const JavaValues& arguments) = 0;
    // Of an object, or a static one of a class.
    virtual JavaValue Call(const JavaHandle& target, const std::string& method,
                           const JavaValues& arguments) = 0;
    virtual JavaValue Read(const JavaHandle& target, const std::string& field) = 0;
};

}  // namespace engine
