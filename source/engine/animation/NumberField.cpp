/*
 * Lets a component describe itself to a visitor that stops at one named number and copies it out
 * or in.
 */
#include "engine/animation/NumberField.h"

#include <cmath>

namespace engine {

float NumberField::Get(Component& component, const std::string& name) {
    NumberField field(name, 0, false);
    component.Describe(field);
    return static_cast<float>(field.m_number);
}

void NumberField::Set(Component& component, const std::string& name, float number) {
    NumberField field(name, number, true);
    component.Describe(field);
}

void NumberField::Value(std::int64_t& value) {
    // Whole numbers take the nearest value, halves away from zero: 2.6 becomes 3 and -2.5 becomes
    // -3.
    if (m_isWriting)
        value = std::llround(m_number);
    else
        m_number = static_cast<double>(value);
}

void NumberField::Value(double& value) {
    if (m_isWriting)
        value = m_number;
    else
        m_number = value;
}

}  // namespace engine
