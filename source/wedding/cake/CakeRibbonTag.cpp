/*
 * Reads a ribbon's three numbers from its object's name and switches its collider.
 */
#include "wedding/cake/CakeRibbonTag.h"

#include <cstdlib>
#include <sstream>

namespace game {

void CakeRibbonTag::OnCreate() {
    m_Collider = GetComponent<engine::Collider>();
    // Anything from a bracket on is cut: ribbon_002_005_001(Clone) gives 2, 5 and 1.
    std::istringstream name(GetName().substr(0, GetName().find('(')));
    std::string part;
    std::getline(name, part, '_');
    for (int* number : {&shapeindex, &index, &layer})
        if (std::getline(name, part, '_')) *number = std::atoi(part.c_str());
}

void CakeRibbonTag::SetColliderEnable(bool enable) {
    if (m_Collider) m_Collider->SetEnabled(enable);
}

}  // namespace game
