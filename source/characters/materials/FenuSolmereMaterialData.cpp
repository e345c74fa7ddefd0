/*
 * Carries the look of a material between its shader properties and one line of comma-separated
 * text. ReadProperties fills the fields from a material and WriteToString prints them;
 * ReadFromString takes such a line apart and WriteProperties puts the fields on a material. The
 * blend mode is applied through a table of render settings.
 */
#include "characters/materials/FenuSolmereMaterialData.h"

#include <cmath>
#include <sstream>
#include <vector>

#include <fmt/format.h>

#include "core/document/NumberText.h"
#include "engine/device/Console.h"

namespace game {
namespace {

// Materials that select a texture call their number so.
constexpr const char* Selection = "Input_Selection";
constexpr const char *CutsOut = "_ALPHATEST_ON", *Blends = "_ALPHABLEND_ON",
                     *Premultiplies = "_ALPHAPREMULTIPLY_ON";

struct RenderState {
    BlendMode mode;
    const char* type;
    float source, target, writesDepth;
    const char* keyword;
    int queue;
};
constexpr RenderState States[] = {
    {BlendMode::Opaque, "", 1, 0, 1, "", -1},
    {BlendMode::Cutout, "TransparentCutout", 1, 0, 1, CutsOut, 2450},
    {BlendMode::Fade, "Transparent", 5, 10, 0, Blends, 3000},
    {BlendMode::Transparent, "Transparent", 1, 10, 0, Premultiplies, 3000},
};

// A cast alone would cut 1.9999 down to 1; this gives 2.
int Rounded(float value) {
    return static_cast<int>(std::lround(value));
}

// To the nearest: a byte comes back as it was.
Color32 Bytes(const Color& color) {
    // Half a byte step turns cutting off into rounding: 0.999 is 254.745 steps, with the half
    // 255.245, so 255 instead of 254.
    constexpr float Half = 0.5f / 255;
    return Color32(Color(color.r + Half, color.g + Half, color.b + Half, color.a + Half));
}

template <class T>
T Parse(const std::string& text) {
    return ParseNumber<T>(text).value_or(T(0));
}

// Needs four fields in a row from the pointer on.
Color32 ParseColor(const std::string* fields) {
    return {Parse<std::uint8_t>(fields[0]), Parse<std::uint8_t>(fields[1]),
            Parse<std::uint8_t>(fields[2]), Parse<std::uint8_t>(fields[3])};
}

std::string ColorText(const Color32& color) {
    return fmt::format("{},{},{},{}", color.r, color.g, color.b, color.a);
}

}  // namespace

void FenuSolmereMaterialData::ReadProperties(const Material& material) {
    blendMode = static_cast<BlendMode>(Rounded(material.GetFloat("_Mode")));
    color = Bytes(material.GetColor("_Color"));
    cutoff = material.GetFloat("_Cutoff");
    metallic = material.GetFloat("_Metallic");
    glossiness = material.GetFloat("_Glossiness");
    emissionColor = Bytes(material.GetColor("_EmissionColor"));
    inputSelectionName = Selection;
    inputSelection = Rounded(material.GetFloat(inputSelectionName));
}

void FenuSolmereMaterialData::WriteProperties(Material& material) const {
    SetupMaterialWithBlendMode(material, blendMode);
    material.SetColor("_Color", color.ToColor());
    material.SetFloat("_Cutoff", cutoff);
    material.SetFloat("_Metallic", metallic);
    material.SetFloat("_Glossiness", glossiness);
    material.SetColor("_EmissionColor", emissionColor.ToColor());
    // Textures are built anew only when the selected number changes.
    if (Rounded(material.GetFloat(inputSelectionName)) != inputSelection) {
        material.SetFloat(inputSelectionName, static_cast<float>(inputSelection));
        material.BuildTextures();
    }
    Console::Log(WriteToString());
}

void FenuSolmereMaterialData::SetupMaterialWithBlendMode(Material& material, BlendMode mode) {
    // A mode without a row leaves the material as it is.
    for (const RenderState& state : States) {
        if (state.mode != mode) continue;
        material.SetTag("RenderType", state.type);
        material.SetFloat("_SrcBlend", state.source);
        material.SetFloat("_DstBlend", state.target);
        material.SetFloat("_ZWrite", state.writesDepth);
        // All three are set, so that the keyword of a former mode goes off; Opaque has an empty
        // one and turns on none.
        for (const std::string keyword : {CutsOut, Blends, Premultiplies})
            material.SetKeyword(keyword, keyword == state.keyword);
        material.SetQueue(state.queue);
    }
}

// The order is the one ReadFromString counts on: mode 0, colour 1 to 4, surface values 5 to 7,
// glow 8 to 11, name 12, number 13. A comma in the name would shift the number.
std::string FenuSolmereMaterialData::WriteToString() const {
    return fmt::format("{},{},{},{},{},{},{},{}", static_cast<int>(blendMode), ColorText(color),
                       cutoff, metallic, glossiness, ColorText(emissionColor), inputSelectionName,
                       inputSelection);
}

bool FenuSolmereMaterialData::ReadFromString(const std::string& text) {
    std::vector<std::string> fields;
    std::istringstream stream(text);
    for (std::string field; std::getline(stream, field, ',');) fields.push_back(field);
    // getline gives no empty field after a last comma: "a,b," yields two, and this adds the third.
    if (text.ends_with(',')) fields.emplace_back();
    // Checked before anything is assigned, so a short line leaves the preset unchanged; fields
    // beyond the fourteenth are ignored.
    if (fields.size() < 14) return false;
    blendMode = static_cast<BlendMode>(Parse<int>(fields[0]));
    color = ParseColor(&fields[1]);
    cutoff = Parse<float>(fields[5]);
    metallic = Parse<float>(fields[6]);
    glossiness = Parse<float>(fields[7]);
    emissionColor = ParseColor(&fields[8]);
    inputSelectionName = fields[12];
    inputSelection = Parse<int>(fields[13]);
    return true;
}

}  // namespace game
