#include "engine/render/PropertyReader.h"

#include <fmt/format.h>

#include "engine/device/Console.h"
#include "engine/render/Material.h"
#include "engine/resource/Resources.h"

namespace engine {
namespace {

bool ReadNumbers(const Json& json, float* numbers, std::size_t most) {
    if (!json.is_array() || json.empty() || json.size() > most) return false;
    for (std::size_t i = 0; i < json.size(); ++i) {
        if (!json[i].is_number()) return false;
        numbers[i] = json[i].get<float>();
    }
    return true;
}

bool IsTexture(const Material& material, const std::string& name) {
    const auto& known = material.GetShader()->GetProperties();
    const auto found = known.find(name);
    return found != known.end() && std::holds_alternative<std::string>(found->second);
}

}  // namespace

std::optional<PropertyValue> ReadProperty(const Json& json) {
    if (json.is_boolean()) return json.get<bool>() ? 1.0f : 0.0f;
    if (json.is_number()) return json.get<float>();
    if (json.is_string()) {
        const std::string text = json.get<std::string>();
        if (Color color; Color::Parse(text, color)) return color.Vector();
        return text;
    }
    glm::vec4 numbers(0);
    if (ReadNumbers(json, &numbers.x, 4)) return numbers;
    return std::nullopt;
}

void ReadMaterial(const Json& json, Material& material, const std::string& from) {
    const auto report = [&](const std::string& field, std::string_view problem) {
        Console::Error(
            fmt::format("{}, material \"{}\", {}: {}", from, material.GetName(), field, problem));
    };
    if (!json.is_object()) return report("", "an object is expected");
    if (const auto shader = json.find("shader"); shader != json.end() && shader->is_string())
        if (auto found = Shader::Find(shader->get<std::string>())) material.SetShader(found);

    const auto setTexture = [&](const std::string& name, const std::string& path) {
        if (auto texture = Resources::Load<Texture>(path))
            material.SetTexture(name, std::move(texture));
        else
            report(name, "there is no texture \"" + path + "\"");
    };
    for (const auto& [field, value] : json.items()) {
        if (field == "shader" || field == "shade" || field == "note") continue;
        const std::string name = field == "color"     ? "_Color"
                                 : field == "texture" ? "_MainTex"
                                                      : field;
        if (field == "queue" && value.is_number_integer()) {
            material.SetQueue(value.get<int>());
        } else if (field == "keywords" && value.is_array()) {
            for (const Json& word : value)
                if (word.is_string()) material.SetKeyword(word.get<std::string>(), true);
        } else if (field == "input" && value.is_object()) {
            // {"name": "Input_Selection", "textures": [...]}
            std::vector<std::string> textures;
            for (const Json& path : value.value("textures", Json::array()))
                if (path.is_string()) textures.push_back(path.get<std::string>());
            material.AddInput(value.value("name", "Input_Selection"), std::move(textures));
        } else if (value.is_object()) {
            const std::string path = value.value("texture", "");
            if (!path.empty()) setTexture(name, path);
            glm::vec2 pair;
            if (value.contains("scale") && ReadNumbers(value["scale"], &pair.x, 2))
                material.SetTextureScale(name, pair);
            if (value.contains("offset") && ReadNumbers(value["offset"], &pair.x, 2))
                material.SetTextureOffset(name, pair);
        } else if (const auto property = ReadProperty(value); !property) {
            report(field, "a number, a colour, a list of numbers or a text is expected");
        } else if (const auto* text = std::get_if<std::string>(&*property)) {
            if (IsTexture(material, name) || name == "_MainTex")
                setTexture(name, *text);
            else
                report(field, "the shader has no such texture");
        } else if (const auto* number = std::get_if<float>(&*property)) {
            material.SetFloat(name, *number);
        } else {
            material.SetVector(name, std::get<glm::vec4>(*property));
        }
    }
    // The shade is kept as a share of the colour, so that it follows when the game changes that.
    if (const auto shade = json.find("shade"); shade != json.end() && shade->is_string()) {
        Color color;
        if (!Color::Parse(shade->get<std::string>(), color))
            return report("shade", "a colour is expected");
        const glm::vec4 full = glm::max(material.GetVector("_Color"), 1 / 255.0f);
        material.SetVector("_ShadeTint", glm::min(color.Vector() / full, 1.0f));
    }
}

}  // namespace engine
