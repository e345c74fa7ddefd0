/*
 * Ends an object in steps that references can follow: it is marked dead, its routines end, and
 * then its memory goes. The Life record is made on first demand and outlasts the object while
 * references hold it.
 */
#include "engine/object/Object.h"

#include <fmt/format.h>

#include <stdexcept>

#include "engine/object/Ref.h"
#include "engine/object/Types.h"
#include "engine/routine/Routine.h"

namespace engine {

Object::~Object() {
    // Finds nothing left after Free, but covers an object that is deleted directly.
    EndRoutines();
    if (!m_life) return;
    m_life->alive = false;
    m_life->object = nullptr;
    // With holders left, the last Ref to go frees the record instead.
    if (m_life->holders == 0) delete m_life;
}

void Object::Free(Object* object) {
    if (!object) return;
    object->MarkDead();
    // While the whole object still stands: the locals of its routines may refer to its members.
    object->EndRoutines();
    delete object;
}

void Object::Keep(Owned<Object> part) {
    if (!m_parts) m_parts = std::make_unique<std::vector<Owned<Object>>>();
    m_parts->push_back(std::move(part));
}

void Object::MarkDead() {
    m_alive = false;
    if (m_life) m_life->alive = false;
}

Life* Object::GetLife() const {
    // Takes over m_alive, so a first reference made after MarkDead also tests as none.
    if (!m_life) m_life = new Life{const_cast<Object*>(this), m_alive};
    return m_life;
}

void Object::EndRoutines() {
    while (m_routines) m_routines->End();
}

const std::string& Object::ClassName() const {
    return ShortName(typeid(*this));
}

void ThrowMissing(const std::type_info& type) {
    throw std::runtime_error(fmt::format("There is no {} behind this reference.", ShortName(type)));
}

void FreeLife(Life* life) {
    delete life;
}

void ThrowNoObject(const std::type_info& type) {
    throw std::logic_error(
        fmt::format("A {} that is not an engine object can't be referred to.", ShortName(type)));
}

}  // namespace engine
