/*
 * Turns a program's text into a linked program and feeds it the values of pictures, objects and
 * materials. Source joins the text with its includes, Link compiles the two stages from it, and
 * FindUniforms then asks the program which values it takes. For drawing, Use must come first,
 * because SetMatrix and SetMaterial write to whichever program is current. A material's values are
 * looked up by property id, with the description's value, and then a plain one, behind them.
 */
#include "engine/render/GpuProgram.h"

#include <GLES3/gl3.h>
#include <fmt/format.h>

#include <charconv>

#include <glm/gtc/type_ptr.hpp>

#include "engine/device/Console.h"
#include "engine/render/Material.h"
#include "engine/resource/Resources.h"

namespace engine {
namespace {

// Has no other uniforms than these two matrices, so a program that falls back to it ends with an
// empty m_uniforms, and SetMaterial does nothing.
const char* const LoudProgram = R"(#version 300 es
precision highp float;
uniform mat4 _ViewProjection, _Matrix;
#ifdef VERTEX
layout(location = 0) in vec3 position;
void main() { gl_Position = _ViewProjection * (_Matrix * vec4(position, 1.0)); }
#else
out vec4 color;
void main() { color = vec4(1.0, 0.0, 0.7, 1.0); }
#endif
)";

// Samplers and single numbers both end in the default; for samplers the count isn't used.
int CountNumbers(GLenum type) {
    switch (type) {
        case GL_FLOAT_VEC4:
            return 4;
        case GL_FLOAT_VEC3:
            return 3;
        case GL_FLOAT_VEC2:
            return 2;
        default:
            return 1;
    }
}

// A program's text with the texts that it includes. The compiler counts lines in each by itself.
class Source {
public:
    // The words come before the program's text, so that its conditions can test them.
    Source(const std::string& program, const std::vector<std::string>& words) {
        m_text = "#version 300 es\n";
        for (const std::string& word : words) m_text += "#define " + word + "\n";
        m_isWhole = Add(program);
    }

    bool IsWhole() const { return m_isWhole; }
    // For one of the two stages: its word must come after the version.
    std::string For(const char* stage) const {
        std::string text = m_text;
        // GLSL wants the version on the first line, so the word goes right after the first line
        // break, ahead of the other words.
        text.insert(text.find('\n') + 1, fmt::format("#define {}\n", stage));
        return text;
    }
    // The compiler's messages begin with the number of the text and the line: "1:12(5): error:
    // ...".
    std::string Explain(std::string_view log) const {
        std::string explained;
        while (!log.empty()) {
            const std::size_t end = log.find('\n');
            const std::string_view line = log.substr(0, end);
            log = end == std::string_view::npos ? std::string_view() : log.substr(end + 1);
            std::size_t file = 0;
            const auto [rest, error] =
                std::from_chars(line.data(), line.data() + line.size(), file);
            // With "1:12(5): error" and a second text named Shaders/Light, the line becomes
            // "Shaders/Light.glsl:12(5): error". A line that doesn't begin with a number is copied
            // whole, since rest then still points at its start.
            if (error == std::errc() && file < m_files.size() && *rest == ':')
                explained += m_files[file] + ".glsl";
            else
                explained += line.substr(0, static_cast<std::size_t>(rest - line.data()));
            explained += line.substr(static_cast<std::size_t>(rest - line.data()));
            explained += '\n';
        }
        return explained;
    }

private:
    bool Add(const std::string& name) {
        const auto resource = Resources::Load<TextResource>("Shaders/" + name);
        if (!resource) {
            Console::Error(fmt::format("the program Shaders/{}.glsl is missing", name));
            return false;
        }
        // The number is the text's place in m_files, taken before any include adds more. Explain
        // relies on the same numbering to turn it back into a name.
        const std::size_t number = m_files.size();
        m_files.push_back("Shaders/" + name);
        m_text += fmt::format("#line 1 {}\n", number);
        std::string_view text = resource->GetText();
        for (int line = 1; !text.empty(); ++line) {
            // The last line may lack a line break. For "abc" the search finds nothing, so the
            // smaller value is 2 and all three characters are taken.
            const std::size_t end = std::min(text.find('\n'), text.size() - 1);
            const std::string_view one = text.substr(0, end + 1);
            text.remove_prefix(end + 1);
            constexpr std::string_view Include = "#include \"";
            // An include counts only at the very start of a line; with a space before it, the line
            // goes to the compiler as it is.
            if (!one.starts_with(Include)) {
                m_text += one;
                continue;
            }
            const std::string_view rest = one.substr(Include.size());
            // The name is looked up under Shaders/ again, not beside the including text. One
            // missing include makes the whole source fail.
            if (!Add(std::string(rest.substr(0, rest.find(".glsl\""))))) return false;
            m_text += fmt::format("\n#line {} {}\n", line + 1, number);
        }
        m_text += '\n';
        return true;
    }

    std::string m_text;
    std::vector<std::string> m_files;
    bool m_isWhole = false;
};

template <class F, class G>
std::string Log(unsigned name, F getValue, G getLog) {
    GLint length = 0;
    getValue(name, GL_INFO_LOG_LENGTH, &length);
    // The length that OpenGL gives includes the closing zero and is 0 without a log, so at least
    // one character is kept to write to.
    std::string log(static_cast<std::size_t>(std::max(length, 1)), '\0');
    getLog(name, length, nullptr, log.data());
    log.resize(log.find('\0') == std::string::npos ? log.size() : log.find('\0'));
    return log;
}

// 0, with the log, when it can't be compiled.
unsigned Compile(GLenum stage, const std::string& text, std::string& log) {
    const unsigned shader = glCreateShader(stage);
    const char* pointer = text.c_str();
    glShaderSource(shader, 1, &pointer, nullptr);
    glCompileShader(shader);
    GLint done = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &done);
    if (done) return shader;
    log = Log(shader, glGetShaderiv, glGetShaderInfoLog);
    glDeleteShader(shader);
    return 0;
}

// Both shaders are deleted on every path; the program stays the caller's, even when linking fails.
// The log is written only on failure.
bool Link(unsigned program, const std::string& vertexText, const std::string& fragmentText,
          std::string& log) {
    const unsigned vertex = Compile(GL_VERTEX_SHADER, vertexText, log);
    if (!vertex) return false;
    const unsigned fragment = Compile(GL_FRAGMENT_SHADER, fragmentText, log);
    if (fragment) {
        glAttachShader(program, vertex);
        glAttachShader(program, fragment);
        glLinkProgram(program);
        // The stages would stay as long as the program does, with all that the compiler knows.
        glDetachShader(program, fragment);
        glDetachShader(program, vertex);
        glDeleteShader(fragment);
    }
    glDeleteShader(vertex);
    if (!fragment) return false;
    GLint done = 0;
    glGetProgramiv(program, GL_LINK_STATUS, &done);
    if (!done) log = Log(program, glGetProgramiv, glGetProgramInfoLog);
    return done != 0;
}

std::string WithWord(std::string text, const char* word) {
    return text.insert(text.find('\n') + 1, fmt::format("#define {}\n", word));
}

// The plain textures that descriptions name.
const Texture& PlainTexture(const std::string& name) {
    // Made at the first call and then shared by all programs. A name that is neither of these two,
    // "white" included, gets the white texture.
    static const Texture clear(1, 1, Color32(255, 255, 255, 0));
    static const Texture flat(1, 1, Color32(128, 128, 128, 128));
    if (name == "clear") return clear;
    if (name == "flat") return flat;
    return *Texture::White();
}

}  // namespace

GpuProgram::GpuProgram(const std::string& program, const std::vector<std::string>& words,
                       const std::map<std::string, PropertyValue, std::less<>>& properties) {
    m_program.Make(GpuObject::Kind::Program);
    if (!Build(program, words)) {
        std::string log;
        // Make frees the program that failed and starts with a new one. The log is dropped, as
        // Build has already reported what went wrong.
        Link(m_program.Make(GpuObject::Kind::Program), WithWord(LoudProgram, "VERTEX"),
             WithWord(LoudProgram, "FRAGMENT"), log);
    }
    FindUniforms(properties);
}

bool GpuProgram::Build(const std::string& program, const std::vector<std::string>& words) {
    // An empty name gets the loud program without a message of its own.
    if (program.empty()) return false;
    const Source source(program, words);
    std::string log;
    if (!source.IsWhole()) return false;
    if (Link(m_program.Name(), source.For("VERTEX"), source.For("FRAGMENT"), log)) return true;
    Console::Error(
        fmt::format("a program for drawing can't be compiled:\n{}", source.Explain(log)));
    return false;
}

void GpuProgram::FindUniforms(const std::map<std::string, PropertyValue, std::less<>>& properties) {
    const unsigned program = m_program.Name();
    const std::pair<const char*, int*> known[] = {{"_Matrix", &m_matrix},
                                                  {"_ViewProjection", &m_viewProjection},
                                                  {"_CameraPosition", &m_cameraPosition},
                                                  {"_LightDirection", &m_lightDirection},
                                                  {"_ViewDirection", &m_viewDirection},
                                                  {"_PictureSize", &m_size},
                                                  {"_Time", &m_time}};
    // A uniform that the program lacks gets -1, which OpenGL ignores when a value is set, so Use
    // needn't check.
    for (const auto& [name, location] : known) *location = glGetUniformLocation(program, name);

    // The sampler units set below go to the current program, so it has to be this one.
    glUseProgram(program);
    GLint count = 0;
    glGetProgramiv(program, GL_ACTIVE_UNIFORMS, &count);
    int units = 0;
    for (GLint i = 0; i < count; ++i) {
        char text[128];
        GLint size = 0;
        GLenum type = 0;
        glGetActiveUniform(program, static_cast<GLuint>(i), sizeof(text), nullptr, &size, &type,
                           text);
        const std::string name = text;
        // Scales are reached through their texture's scaleLocation, and the known ones through Use
        // and SetMatrix; neither belongs among the material's values.
        if (name.ends_with("_ST") ||
            std::any_of(std::begin(known), std::end(known),
                        [&](const auto& one) { return name == one.first; }))
            continue;
        Uniform uniform;
        uniform.id = PropertyId(name);
        uniform.location = glGetUniformLocation(program, text);
        uniform.size = CountNumbers(type);
        const auto missing = properties.find(name);
        if (type == GL_SAMPLER_2D) {
            // Units count textures only, from 0. Whatever isn't a sampler keeps -1, by which
            // SetMaterial tells the two apart.
            uniform.unit = units++;
            uniform.scaleLocation = glGetUniformLocation(program, (name + "_ST").c_str());
            glUniform1i(uniform.location, uniform.unit);
            uniform.missing = std::string("white");
        } else {
            uniform.missing = glm::vec4(0);
        }
        if (missing != properties.end()) {
            // A single number is widened so that SetMaterial finds a vec4: 0.5 becomes (0.5, 0, 0,
            // 0), and a float uniform takes just the first.
            if (const auto* number = std::get_if<float>(&missing->second))
                uniform.missing = glm::vec4(*number, 0, 0, 0);
            else
                uniform.missing = missing->second;
        }
        m_uniforms.push_back(std::move(uniform));
    }
}

void GpuProgram::Use(const PictureFacts& facts) const {
    glUseProgram(m_program.Name());
    // A program keeps its uniforms when another is used, so these go once per picture. Two
    // pictures with the same number would share the first one's values. The start value of -1 lets
    // picture 0 through.
    if (m_picture == facts.number) return;
    m_picture = facts.number;
    glUniformMatrix4fv(m_viewProjection, 1, GL_FALSE, glm::value_ptr(facts.viewProjection));
    glUniform3fv(m_cameraPosition, 1, glm::value_ptr(facts.cameraPosition));
    glUniform3fv(m_lightDirection, 1, glm::value_ptr(facts.lightDirection));
    glUniform3fv(m_viewDirection, 1, glm::value_ptr(facts.viewDirection));
    glUniform2fv(m_size, 1, glm::value_ptr(facts.size));
    glUniform1f(m_time, facts.time);
}

void GpuProgram::SetMatrix(const glm::mat4& matrix) const {
    glUniformMatrix4fv(m_matrix, 1, GL_FALSE, glm::value_ptr(matrix));
}

void GpuProgram::SetMaterial(const Material& material, const Texture* mainTexture) const {
    static const int MainTexture = PropertyId("_MainTex");
    for (const Uniform& uniform : m_uniforms) {
        const Material::Entry* entry = material.Find(uniform.id);
        if (uniform.unit < 0) {
            const glm::vec4* value = entry ? std::get_if<glm::vec4>(&entry->value) : nullptr;
            // An entry that holds something other than a vec4 counts as absent. If the
            // description's value isn't one either, zeros are sent, so that no value stays from
            // the material drawn before.
            if (!value) value = std::get_if<glm::vec4>(&uniform.missing);
            static const glm::vec4 zero(0);
            const float* numbers = glm::value_ptr(value ? *value : zero);
            switch (uniform.size) {
                case 4:
                    glUniform4fv(uniform.location, 1, numbers);
                    break;
                case 3:
                    glUniform3fv(uniform.location, 1, numbers);
                    break;
                case 2:
                    glUniform2fv(uniform.location, 1, numbers);
                    break;
                default:
                    glUniform1fv(uniform.location, 1, numbers);
            }
            continue;
        }
        const auto* slot = entry ? std::get_if<Material::TextureSlot>(&entry->value) : nullptr;
        const Texture* texture = slot ? slot->texture.get() : nullptr;
        // Only the texture is replaced; the scale and offset below still come from the material's
        // own slot.
        if (mainTexture && uniform.id == MainTexture) texture = mainTexture;
        if (!texture) {
            const auto* plain = std::get_if<std::string>(&uniform.missing);
            texture = &PlainTexture(plain ? *plain : "white");
        }
        glActiveTexture(GL_TEXTURE0 + static_cast<GLenum>(uniform.unit));
        glBindTexture(GL_TEXTURE_2D, texture->GetGpuName());
        static const glm::vec4 plainPlace(1, 1, 0, 0);
        // Without a slot the scale is 1 and the offset 0, which leaves the uvs unchanged. It is
        // sent even so, or the last material's scale would stay.
        glUniform4fv(uniform.scaleLocation, 1,
                     glm::value_ptr(slot ? slot->scaleAndOffset : plainPlace));
    }
}

}  // namespace engine
