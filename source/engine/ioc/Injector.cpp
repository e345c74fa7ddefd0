#include "engine/ioc/Injector.h"

#include <fmt/format.h>

#include "engine/device/Console.h"
#include "engine/ioc/Context.h"

namespace engine {

Ref<Object> Injector::Find(std::type_index key, const std::string& name, const TypeFacts* signal) {
    InjectionBinder& injections = m_context.Injections();
    std::shared_ptr<Binding> binding = injections.Find(key);
    if (!binding && signal) binding = injections.Bind(key, signal).ToSingleton().shared_from_this();
    if (binding) return injections.Provide(*binding, &m_target);
    InjectionBinder::ReportMissing(name, m_target.ClassName());
    return nullptr;
}

void Injector::ReportWrongType(const std::string& name) {
    Console::Error(fmt::format("What is bound to {} is none; {} goes without it.", name,
                               m_target.ClassName()));
}

void Injector::ReportNoPayload(const std::string& name) {
    Console::Error(fmt::format("The signal of {} carries no {}.", m_target.ClassName(), name));
}

}  // namespace engine
