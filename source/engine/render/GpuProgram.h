#pragma once

#include <map>
#include <string>
#include <vector>

#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

#include "engine/render/GpuObject.h"
#include "engine/render/Shader.h"

namespace engine {

class Material;
class Texture;

// What a picture's programs all know.
struct PictureFacts {
    int number = 0;  // another for each picture
    glm::mat4 viewProjection{1};
    glm::vec3 cameraPosition{0};
    glm::vec3 lightDirection{0};  // to the light
    glm::vec3 viewDirection{0, 0, 1};
    glm::vec2 size{1};  // of the picture, in pixels
    float time = 0;
};

// A compiled program and where its values go.
class GpuProgram {
public:
    // Compiles "Shaders/<program>.glsl" with these words defined. A failure is reported, and the
    // program of one loud colour takes its place.
    GpuProgram(const std::string& program, const std::vector<std::string>& words,
               const std::map<std::string, PropertyValue, std::less<>>& properties);

    bool IsCurrent() const { return m_program.Name() != 0; }
    // Makes it the one that draws, with everything that doesn't depend on the object.
    void Use(const PictureFacts& facts) const;
    void SetMatrix(const glm::mat4& matrix) const;
    // The first texture takes the place of the material's main one.
    void SetMaterial(const Material& material, const Texture* mainTexture) const;

private:
    struct Uniform {
        int id = 0;  // of the property
        int location = -1;
        int unit = -1;           // of a texture
        int scaleLocation = -1;  // of a texture's scale and offset: "_MainTex_ST"
        int size = 1;            // how many numbers
        PropertyValue missing;
    };

    bool Build(const std::string& program, const std::vector<std::string>& words);
    void FindUniforms(const std::map<std::string, PropertyValue, std::less<>>& properties);

    GpuObject m_program;
    std::vector<Uniform> m_uniforms;
    int m_matrix = -1, m_viewProjection = -1, m_cameraPosition = -1, m_lightDirection = -1,
        m_viewDirection = -1, m_size = -1, m_time = -1;
    mutable int m_picture = -1;
};

}  // namespace engine
