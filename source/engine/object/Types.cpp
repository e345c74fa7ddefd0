/*
 * One registry holds the facts of each class entered, so that code with only a name or a type
 * index can find and make it. Types::Add gathers the facts and hands them to Enter, which stores
 * them or adds to what is known; Find and FindAll only read. Each entry has its own allocation and
 * none is removed, so pointers to entries outlast growth of the registry.
 */
#include "engine/object/Types.h"

#include <cxxabi.h>

#include <algorithm>
#include <cstdlib>
#include <map>
#include <memory>
#include <unordered_map>

namespace engine {
namespace {

std::string MakeShortName(const std::type_info& type) {
    int status = 0;
    // The demangled name is allocated with malloc, hence std::free.
    const std::unique_ptr<char, void (*)(void*)> full(
        abi::__cxa_demangle(type.name(), nullptr, nullptr, &status), std::free);
    std::string name = status == 0 ? full.get() : type.name();
    // The last part outside of template arguments.
    int depth = 0;
    std::size_t begin = 0, end = name.size();
    for (std::size_t i = 0; i < name.size(); ++i) {
        // In "engine::Pool<engine::Item>" begin is 8 and end is 12, which leaves "Pool"; the
        // colons inside the brackets are passed over.
        if (name[i] == '<' && depth++ == 0) end = i;
        if (name[i] == '>') --depth;
        if (name[i] == ':' && depth == 0) {
            begin = i + 1;
            end = name.size();
        }
    }
    return name.substr(begin, end - begin);
}

struct Registry {
    std::vector<std::unique_ptr<TypeFacts>> all;
    std::map<std::string, const TypeFacts*, std::less<>> byName;
    std::unordered_map<std::type_index, const TypeFacts*> byType;
};

Registry& TheRegistry() {
    // Made at first use, so classes can be entered while other static objects are still being set
    // up.
    static Registry registry;
    return registry;
}

}  // namespace

const std::string& ShortName(const std::type_info& type) {
    static std::unordered_map<std::type_index, std::string> names;
    auto found = names.find(type);
    if (found == names.end()) found = names.emplace(type, MakeShortName(type)).first;
    // References into an unordered_map stay valid when it grows, so callers may keep this one.
    return found->second;
}

bool TypeFacts::Is(std::type_index other) const {
    return std::find(isAlso.begin(), isAlso.end(), other) != isAlso.end();
}

const TypeFacts& Types::Enter(TypeFacts facts) {
    Registry& registry = TheRegistry();
    // Add<T>() and Add<T, I>() are separate functions with separate statics, so a class can arrive
    // twice. Only missing bases are added then.
    if (const auto known = registry.byType.find(facts.type); known != registry.byType.end()) {
        // Entered before, perhaps without its interfaces.
        auto& isAlso = const_cast<TypeFacts*>(known->second)->isAlso;
        for (const std::type_index base : facts.isAlso)
            if (!known->second->Is(base)) isAlso.push_back(base);
        return *known->second;
    }
    const TypeFacts& entered =
        *registry.all.emplace_back(std::make_unique<TypeFacts>(std::move(facts)));
    registry.byType[entered.type] = &entered;
    // Two classes of one short name: the first keeps it, the other is found by its type only.
    registry.byName.try_emplace(entered.name, &entered);
    return entered;
}

const TypeFacts* Types::Find(std::string_view name) {
    const auto& byName = TheRegistry().byName;
    const auto found = byName.find(name);
    return found == byName.end() ? nullptr : found->second;
}

const TypeFacts* Types::Find(std::type_index type) {
    const auto& byType = TheRegistry().byType;
    const auto found = byType.find(type);
    return found == byType.end() ? nullptr : found->second;
}

std::vector<const TypeFacts*> Types::FindAll(std::type_index base) {
    std::vector<const TypeFacts*> fitting;
    for (const auto& facts : TheRegistry().all)
        if (facts->Is(base)) fitting.push_back(facts.get());
    return fitting;
}

}  // namespace engine
