/*
 * Keeps the values set on a material in one flat list of entries, each found by the number that
 * PropertyId gives for its name and holding either a vector or a texture slot. Numbers and colours
 * are stored as vectors, so their getters and setters pass through GetVector and SetVector.
 * Reading a vector tries the entries first and then the shader's properties, while textures come
 * from the entries alone. BuildTextures joins the two kinds: it reads a number and sets a texture
 * by it.
 */
#include "engine/render/Material.h"

#include <algorithm>

#include "engine/resource/Resources.h"

namespace engine {

// Without a shader the fallback takes its place, since other methods use m_shader without a check.
Material::Material(std::shared_ptr<Shader> shader)
    : m_shader(shader ? std::move(shader) : Shader::Fallback()) {}

Material::Material(const std::string& shaderName) : Material(Shader::Find(shaderName)) {}

std::shared_ptr<Material> Material::Copy() const {
    // The shared mark, the owner and the resource path stay behind, so a copy starts as nobody's.
    // The textures themselves are shared by both.
    auto copy = std::make_shared<Material>(m_shader);
    copy->m_name = m_name;
    copy->m_entries = m_entries;
    copy->m_keywords = m_keywords;
    copy->m_tags = m_tags;
    copy->m_inputs = m_inputs;
    copy->m_queue = m_queue;
    return copy;
}

void Material::SetShader(std::shared_ptr<Shader> shader) {
    m_shader = shader ? std::move(shader) : Shader::Fallback();
}

// Points into m_entries: adding an entry may move the list and leave the pointer dangling.
const Material::Entry* Material::Find(int id) const {
    const auto found = std::find_if(m_entries.begin(), m_entries.end(),
                                    [id](const Entry& entry) { return entry.id == id; });
    return found == m_entries.end() ? nullptr : &*found;
}

bool Material::HasProperty(std::string_view name) const {
    return Find(PropertyId(name)) || m_shader->GetProperties().count(name);
}

glm::vec4 Material::GetVector(std::string_view name) const {
    // An entry that holds a texture is passed over here, and the shader's value counts.
    if (const Entry* entry = Find(PropertyId(name)))
        if (const auto* value = std::get_if<glm::vec4>(&entry->value)) return *value;
    const auto& known = m_shader->GetProperties();
    const auto found = known.find(name);
    if (found == known.end()) return glm::vec4(0);
    // A single number goes into x, where GetFloat looks for it: 0.5 becomes (0.5, 0, 0, 0).
    if (const auto* number = std::get_if<float>(&found->second)) return {*number, 0, 0, 0};
    const auto* value = std::get_if<glm::vec4>(&found->second);
    return value ? *value : glm::vec4(0);
}

void Material::SetVector(std::string_view name, const glm::vec4& value) {
    const int id = PropertyId(name);
    for (Entry& entry : m_entries) {
        if (entry.id != id) continue;
        entry.value = value;
        return;
    }
    m_entries.push_back({id, value});
}

Color Material::GetColor(std::string_view name) const {
    // Surfaces without a colour of their own show their texture as it is.
    return HasProperty(name) ? Color(GetVector(name)) : Color::White;
}

void Material::SetColor(std::string_view name, const Color& color) {
    SetVector(name, color.Vector());
}

float Material::GetFloat(std::string_view name) const {
    return GetVector(name).x;
}

void Material::SetFloat(std::string_view name, float value) {
    SetVector(name, {value, 0, 0, 0});
}

const Material::TextureSlot* Material::FindSlot(std::string_view name) const {
    const Entry* entry = Find(PropertyId(name));
    return entry ? std::get_if<TextureSlot>(&entry->value) : nullptr;
}

Material::TextureSlot& Material::Slot(std::string_view name) {
    const int id = PropertyId(name);
    auto entry = std::find_if(m_entries.begin(), m_entries.end(),
                              [id](const Entry& one) { return one.id == id; });
    // Appends the entry; insert returns its new place, as the old iterator is invalid once the
    // list has grown.
    if (entry == m_entries.end()) entry = m_entries.insert(entry, {id, TextureSlot()});
    // A vector under this name gives way to an empty slot, as std::get would throw on it.
    if (!std::holds_alternative<TextureSlot>(entry->value)) entry->value = TextureSlot();
    return std::get<TextureSlot>(entry->value);
}

std::shared_ptr<Texture> Material::GetTexture(std::string_view name) const {
    const TextureSlot* slot = FindSlot(name);
    return slot ? slot->texture : nullptr;
}

void Material::SetTexture(std::string_view name, std::shared_ptr<Texture> texture) {
    Slot(name).texture = std::move(texture);
}

glm::vec2 Material::GetTextureOffset(std::string_view name) const {
    const TextureSlot* slot = FindSlot(name);
    return slot ? glm::vec2(slot->scaleAndOffset.z, slot->scaleAndOffset.w) : glm::vec2(0);
}

void Material::SetTextureScale(std::string_view name, const glm::vec2& scale) {
    // x and y are the scale, z and w the offset: (1, 1, 0, 0) with a scale of 2 by 3 becomes (2,
    // 3, 0, 0).
    glm::vec4& both = Slot(name).scaleAndOffset;
    both = {scale, both.z, both.w};
}

void Material::SetTextureOffset(std::string_view name, const glm::vec2& offset) {
    glm::vec4& both = Slot(name).scaleAndOffset;
    both = {both.x, both.y, offset};
}

int Material::GetQueue() const {
    return m_queue < 0 ? m_shader->GetState().queue : m_queue;
}

bool Material::HasKeyword(std::string_view keyword) const {
    return std::find(m_keywords.begin(), m_keywords.end(), keyword) != m_keywords.end();
}

void Material::SetKeyword(std::string_view keyword, bool on) {
    // Leaving here when nothing changes also keeps a word from being entered twice.
    if (on == HasKeyword(keyword)) return;
    if (on)
        m_keywords.emplace_back(keyword);
    else
        std::erase(m_keywords, keyword);
    // One order, so that the same words always lead to one program.
    std::sort(m_keywords.begin(), m_keywords.end());
}

std::string Material::GetTag(std::string_view tag) const {
    for (const auto& [name, value] : m_tags)
        if (name == tag) return value;
    return {};
}

void Material::SetTag(std::string_view tag, std::string value) {
    std::erase_if(m_tags, [&](const auto& one) { return one.first == tag; });
    m_tags.emplace_back(tag, std::move(value));
}

void Material::AddInput(std::string name, std::vector<std::string> texturePaths) {
    m_inputs.push_back({std::move(name), std::move(texturePaths)});
}

void Material::BuildTextures() {
    for (const Input& input : m_inputs) {
        // An empty list would make the upper bound of clamp -1, below its lower one.
        if (input.textures.empty()) continue;
        const int last = static_cast<int>(input.textures.size()) - 1;
        // Rounds to the nearest number, then counts from 0. With three textures, 2 gives int(2.5)
        // - 1 = 1, the second; 0, as for an unknown number, gives -1 and is clamped to the first;
        // 7 gives the last.
        const int chosen = std::clamp(static_cast<int>(GetFloat(input.name) + 0.5f) - 1, 0, last);
        // When loading fails the present texture stays. With several inputs the last one that
        // loads wins, as they share "_MainTex".
        if (auto texture =
                Resources::Load<Texture>(input.textures[static_cast<std::size_t>(chosen)]))
            SetTexture(std::move(texture));
    }
}

}  // namespace engine
