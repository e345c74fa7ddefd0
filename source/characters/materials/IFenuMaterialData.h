#pragma once

#include <string>

#include "core/Namespace.h"
#include "engine/render/Material.h"

namespace game {

// The look of a material, to be kept as a line of text.
class IFenuMaterialData {
public:
    virtual ~IFenuMaterialData() = default;

    virtual void ReadProperties(const Material& material) = 0;
    virtual void WriteProperties(Material& material) const = 0;
    virtual std::string WriteToString() const = 0;
    // False for a text that isn't such a line.
    virtual bool ReadFromString(const std::string& text) = 0;
};

}  // namespace game
