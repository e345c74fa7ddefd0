#include "engine/object/Component.h"

#include "engine/object/World.h"
#include "engine/routine/Routines.h"

namespace engine {

void Component::Describe(Fields& fields) {
    fields("enabled", m_enabled);
}

Transform& Component::GetTransform() const {
    return m_object->GetTransform();
}

const std::string& Component::GetName() const {
    return m_object->GetName();
}

bool Component::IsActive() const {
    return m_enabled && m_object->IsActive() && IsAlive();
}

void Component::SetEnabled(bool enabled) {
    if (m_enabled == enabled) return;
    m_enabled = enabled;
    if (!m_created || !IsAlive() || !m_object->IsActive()) return;
    if (enabled)
        World::Run(*this);
    else
        World::Stop(*this);
}

void Component::Destroy() {
    World::BuryComponent(*this);
}

RoutineHandle Component::StartRoutine(Routine routine, std::string_view name) {
    return Routines::Start(*this, std::move(routine), name);
}

void Component::StopRoutine(RoutineHandle routine) {
    Routines::Stop(routine);
}

void Component::StopRoutine(std::string_view name) {
    Routines::Stop(*this, name);
}

void Component::StopAllRoutines() {
    Routines::StopAllOf(*this);
}

}  // namespace engine
