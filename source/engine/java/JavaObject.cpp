#include "engine/java/JavaObject.h"

#include "engine/device/Guard.h"
#include "engine/java/Java.h"

namespace engine {

JavaObject JavaObject::Class(const std::string& name) {
    JavaObject found;
    Guarded("looking for the Java class " + name, [&] {
        if (Java::Side()) found.m_handle = Java::Side()->FindClass(name);
    });
    return found;
}

JavaObject JavaObject::Make(const std::string& className, const JavaValues& arguments) {
    const JavaObject type = Class(className);
    JavaObject made;
    if (type)
        Guarded("making a Java object of " + className,
                [&] { made.m_handle = Java::Side()->Make(type.m_handle, arguments); });
    return made;
}

JavaValue JavaObject::Invoke(const std::string& method, const JavaValues& arguments) const {
    if (!m_handle || !Java::Side()) throw JavaError("There is no Java object to call " + method);
    return Java::Side()->Call(m_handle, method, arguments);
}

JavaValue JavaObject::Read(const std::string& field) const {
    if (!m_handle || !Java::Side()) throw JavaError("There is no Java object to read " + field);
    return Java::Side()->Read(m_handle, field);
}

void JavaObject::ThrowWrongType(const std::string& member) {
    throw JavaError("Java gives another type for " + member);
}

}  // namespace engine
