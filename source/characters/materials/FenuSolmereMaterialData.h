#pragma once

#include "characters/materials/IFenuMaterialData.h"
#include "engine/render/Color32.h"

namespace game {

enum class BlendMode { Opaque = 0, Cutout = 1, Fade = 2, Transparent = 3 };

// A preset for materials with the shader "Standard".
class FenuSolmereMaterialData : public IFenuMaterialData {
public:
    void ReadProperties(const Material& material) override;
    void WriteProperties(Material& material) const override;
    // Fourteen fields between commas: the mode, the colour, three surface values, the glow, the
    // input and what it selects.
    std::string WriteToString() const override;
    // A field that can't be read counts as 0.
    bool ReadFromString(const std::string& text) override;

    // How the material is drawn over what lies behind it.
    static void SetupMaterialWithBlendMode(Material& material, BlendMode mode);

    BlendMode blendMode = BlendMode::Opaque;
    Color32 color;
    float cutoff = 0, metallic = 0, glossiness = 0;
    Color32 emissionColor;
    // Of a material whose texture a number selects.
    std::string inputSelectionName;
    int inputSelection = 0;
};

}  // namespace game
