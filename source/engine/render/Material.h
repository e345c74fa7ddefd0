#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include <glm/vec2.hpp>
#include <glm/vec4.hpp>

#include "engine/object/Color.h"
#include "engine/object/Ref.h"
#include "engine/render/Shader.h"
#include "engine/render/Texture.h"

namespace engine {

// How a surface looks: a shader and the values of its properties. A property that was never set has
// the shader's own value. Files are "X.material.json"; models bring materials too ("Model#Name").
class Material : public Resource {
public:
    explicit Material(std::shared_ptr<Shader> shader);
    explicit Material(const std::string& shaderName);
    std::shared_ptr<Material> Copy() const;

    // Its name among the materials of a model, or what the game calls it.
    const std::string& GetName() const { return m_name; }
    void SetName(std::string name) { m_name = std::move(name); }

    const std::shared_ptr<Shader>& GetShader() const { return m_shader; }
    // Keeps the values of the properties.
    void SetShader(std::shared_ptr<Shader> shader);

    // Set here or known to the shader.
    bool HasProperty(std::string_view name) const;
    Color GetColor(std::string_view name = "_Color") const;
    void SetColor(std::string_view name, const Color& color);
    void SetColor(const Color& color) { SetColor("_Color", color); }
    float GetFloat(std::string_view name) const;
    void SetFloat(std::string_view name, float value);
    glm::vec4 GetVector(std::string_view name) const;
    void SetVector(std::string_view name, const glm::vec4& value);
    // None when no texture is set: the shader's own is drawn.
    std::shared_ptr<Texture> GetTexture(std::string_view name = "_MainTex") const;
    void SetTexture(std::string_view name, std::shared_ptr<Texture> texture);
    void SetTexture(std::shared_ptr<Texture> texture) {
        SetTexture("_MainTex", std::move(texture));
    }
    // Texture coordinates are multiplied by the scale, then moved by the offset.
    glm::vec2 GetTextureOffset(std::string_view name = "_MainTex") const;
    void SetTextureScale(std::string_view name, const glm::vec2& scale);
    void SetTextureOffset(std::string_view name, const glm::vec2& offset);

    // The place in the drawing order; -1 gives the shader's own back.
    int GetQueue() const;
    void SetQueue(int queue) { m_queue = queue; }

    // Words that switch parts of the shader on.
    bool HasKeyword(std::string_view keyword) const;
    void SetKeyword(std::string_view keyword, bool on);
    const std::vector<std::string>& GetKeywords() const { return m_keywords; }
    // Facts about the material that drawing doesn't use.
    std::string GetTag(std::string_view tag) const;
    void SetTag(std::string_view tag, std::string value);

    // A texture that depends on a number of the material ("Input_Selection"): "_MainTex" becomes
    // one of these, counted from 1. After the number has changed, BuildTextures puts it in place.
    void AddInput(std::string name, std::vector<std::string> texturePaths);
    void BuildTextures();

    // Loaded ones are everybody's: a renderer that is to change one gets its own copy. One that the
    // game made belongs to the first renderer that shows it.
    void MarkShared() { m_isShared = true; }

private:
    friend class GpuProgram;
    friend class Renderer;

    struct TextureSlot {
        std::shared_ptr<Texture> texture;
        glm::vec4 scaleAndOffset{1, 1, 0, 0};
    };
    struct Entry {
        int id;
        std::variant<glm::vec4, TextureSlot> value;
    };
    struct Input {
        std::string name;
        std::vector<std::string> textures;
    };

    const Entry* Find(int id) const;
    const TextureSlot* FindSlot(std::string_view name) const;
    TextureSlot& Slot(std::string_view name);

    std::string m_name;
    std::shared_ptr<Shader> m_shader;
    std::vector<Entry> m_entries;
    std::vector<std::string> m_keywords;
    std::vector<std::pair<std::string, std::string>> m_tags;
    std::vector<Input> m_inputs;
    int m_queue = -1;
    bool m_isShared = false;
    Ref<Object> m_owner;
};

}  // namespace engine
