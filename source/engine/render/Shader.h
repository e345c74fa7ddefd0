#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include <glm/vec4.hpp>

#include "engine/object/Color.h"
#include "engine/resource/Resource.h"

namespace engine {

class GpuProgram;

// Names of material properties as numbers, for quick comparison.
int PropertyId(std::string_view name);

// How what is drawn mixes with what is there, by the numbers that materials use for it.
enum class BlendFactor { Zero = 0, One = 1, SourceAlpha = 5, OneMinusSourceAlpha = 10 };

// A property's value: a number, a colour or vector, or the name of a plain texture: "white",
// "clear", "flat" (a normal map without bumps).
using PropertyValue = std::variant<float, glm::vec4, std::string>;

// How surfaces are drawn: a description, "Shaders/X.shader.json", with the program that it names.
// The form is described in docs/drawing.md. A program that can't be compiled is reported with file
// and line, and everything that uses it is drawn in one loud colour.
class Shader : public Resource {
public:
    // By the name that materials use: "CUSTOM/Toon/Transparent". None, with a message, when there
    // is no such shader.
    static std::shared_ptr<Shader> Find(const std::string& name);
    // Stands in for a missing one.
    static const std::shared_ptr<Shader>& Fallback();
    // None, with a message, when the text isn't a description.
    static std::shared_ptr<Shader> Parse(std::string_view text, const std::string& path);

    struct State {
        // Smaller ones are drawn first; up to 2500 what is solid, above it what is see-through.
        int queue = 2000;
        int sourceBlend = static_cast<int>(BlendFactor::One);
        int targetBlend = static_cast<int>(BlendFactor::Zero);
        bool writesDepth = true;
        bool testsDepth = true;
        bool writesColor = true;
        bool bothSides = false;
        // Drawn around it in ink, as thick as "_Outline" says in pixels at 768 lines.
        bool hasOutline = false;
        // Draws its own depth first, so that what lies behind in the same object doesn't shine
        // through.
        bool hidesItself = false;
    };

    const State& GetState() const { return m_state; }
    const std::map<std::string, PropertyValue, std::less<>>& GetProperties() const {
        return m_properties;
    }

    Shader();
    ~Shader() override;
    // For drawing: the program with these words switched on.
    const GpuProgram& GetGpu(const std::vector<std::string>& keywords, bool outline) const;

private:
    State m_state;
    std::string m_program;
    std::vector<std::string> m_keywords;
    std::map<std::string, PropertyValue, std::less<>> m_properties;
    mutable std::map<std::string, std::unique_ptr<GpuProgram>> m_gpu;
};

}  // namespace engine
