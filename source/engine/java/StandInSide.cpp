#include "engine/java/StandInSide.h"

#include <fmt/format.h>

#include "engine/java/JavaProxy.h"

namespace engine {
namespace {

const std::string& NameOfThing(const JavaHandle& handle) {
    return *static_cast<const std::string*>(handle.get());
}

struct ToText {
    std::string operator()(std::monostate) const { return "null"; }
    std::string operator()(const std::string& text) const { return text; }
    std::string operator()(const JavaHandle& handle) const { return NameOfThing(handle); }
    std::string operator()(const std::shared_ptr<JavaProxy>& proxy) const {
        return proxy->Interface();
    }
    template <class T>
    std::string operator()(T value) const {
        return fmt::format("{}", value);
    }
};

std::string CallText(const std::string& name, const JavaValues& arguments) {
    std::string text = name + "(";
    for (const JavaValue& argument : arguments) {
        if (text.back() != '(') text += ", ";
        text += std::visit(ToText(), argument);
    }
    return text + ")";
}

}  // namespace

JavaValue StandInSide::Thing(std::string name) {
    return JavaHandle(std::make_shared<const std::string>(std::move(name)));
}

JavaHandle StandInSide::FindClass(const std::string& name) {
    if (m_lost.contains(name)) throw JavaError("There is no class " + name);
    return std::get<JavaHandle>(Thing(name.substr(name.rfind('.') + 1)));
}

JavaHandle StandInSide::Make(const JavaHandle& type, const JavaValues& arguments) {
    m_calls.push_back(CallText(NameOfThing(type), arguments));
    Find(NameOfThing(type), arguments);  // may raise an error
    return std::get<JavaHandle>(Thing(NameOfThing(type)));
}

JavaValue StandInSide::Call(const JavaHandle& target, const std::string& method,
                            const JavaValues& arguments) {
    const std::string name = NameOfThing(target) + "." + method;
    m_calls.push_back(CallText(name, arguments));
    return Find(name, arguments);
}

JavaValue StandInSide::Read(const JavaHandle& target, const std::string& field) {
    return Find(NameOfThing(target) + "." + field, {});
}

JavaValue StandInSide::Find(const std::string& name, const JavaValues& arguments) const {
    const auto told = m_answers.find(name);
    if (told == m_answers.end()) return {};
    const Answer answer = told->second;  // which may tell the call another answer
    return answer(arguments);
}

}  // namespace engine
