#pragma once

#include <concepts>
#include <functional>
#include <map>
#include <set>
#include <string>
#include <type_traits>
#include <vector>

#include "engine/java/NativeSide.h"

namespace engine {

// A native side that lives in the program. It answers each call as it was told, and null to all
// others. Calls are named by the class without its package and the method, "Activity.getAssets";
// an object is of the class that it was made of, or bears the name that Thing gave it.
class StandInSide : public NativeSide {
public:
    // May raise JavaError, as Java does.
    using Answer = std::function<JavaValue(const JavaValues& arguments)>;

    template <std::convertible_to<Answer> F>
    requires std::is_class_v<F>
    void Tell(const std::string& call, F answer) { m_answers[call] = std::move(answer); }
    void Tell(const std::string& call, JavaValue value) {
        Tell(call, [value = std::move(value)](const JavaValues&) { return value; });
    }
    // A class, with its package, that this device doesn't have.
    void Lose(const std::string& className) { m_lost.insert(className); }
    // An object to answer with.
    static JavaValue Thing(std::string name);

    // All calls so far, with their arguments: "Activity.open(settings.json, null)". The making of
    // an object is "Activity()".
    const std::vector<std::string>& Calls() const { return m_calls; }

    JavaHandle FindClass(const std::string& name) override;
    JavaHandle Make(const JavaHandle& type, const JavaValues& arguments) override;
    JavaValue Call(const JavaHandle& target, const std::string& method,
                   const JavaValues& arguments) override;
    JavaValue Read(const JavaHandle& target, const std::string& field) override;

private:
    JavaValue Find(const std::string& name, const JavaValues& arguments) const;

    std::map<std::string, Answer> m_answers;
    std::set<std::string> m_lost;
    std::vector<std::string> m_calls;
};

}  // namespace engine
