/*
 * Turns JSON values into shader properties and lays the settings of a material file over a
 * material. ReadMaterial runs a short-lived reader over the fields: the shader comes first, the
 * other fields follow, and the shade ends the work because it is computed from the colour.
 * ReadProperty settles what kind of value a piece of JSON is, and the reader then picks the
 * material's setter by that kind. Fields that don't fit are reported with file and material, and
 * the rest are still read.
 */
#include "engine/render/PropertyReader.h"

#include <fmt/format.h>

#include "engine/device/Console.h"
#include "engine/render/Material.h"
#include "engine/resource/Resources.h"

namespace engine {
namespace {

// Takes 1 to `most` numbers. On false, the numbers before the bad entry may already have been
// written, so the caller must not use them.
bool ReadNumbers(const Json& json, float* numbers, std::size_t most) {
    if (!json.is_array() || json.empty() || json.size() > most) return false;
    for (std::size_t i = 0; i < json.size(); ++i) {
        if (!json[i].is_number()) return false;
        numbers[i] = json[i].get<float>();
    }
    return true;
}

// Takes a material's fields one by one, and reports those that don't fit.
struct MaterialReader {
    // Both are references, so a reader must not outlive the call of ReadMaterial that makes it.
    Material& material;
    const std::string& from;

    void Read(const Json& json) {
        if (!json.is_object()) return Report("", "an object is expected");
        // The shader must be set before the fields, because IsTexture looks a name up among its
        // properties. If none is found, the material keeps the one it has.
        if (const auto shader = json.find("shader"); shader != json.end() && shader->is_string())
            if (auto found = Shader::Find(shader->get<std::string>())) material.SetShader(found);
        for (const auto& [field, value] : json.items())
            if (field != "shader" && field != "shade" && field != "note") ReadField(field, value);
        // Comes after the loop since SetShade divides by "_Color", which may stand anywhere in the
        // file.
        if (const auto shade = json.find("shade"); shade != json.end() && shade->is_string())
            SetShade(shade->get<std::string>());
    }

private:
    void Report(const std::string& field, std::string_view problem) const {
        Console::Error(
            fmt::format("{}, material \"{}\", {}: {}", from, material.GetName(), field, problem));
    }

    // A special name counts only with the right kind of value; otherwise the field goes on to the
    // last branch and is handled as a property.
    void ReadField(const std::string& field, const Json& value) {
        if (field == "queue" && value.is_number_integer()) {
            material.SetQueue(value.get<int>());
        } else if (field == "keywords" && value.is_array()) {
            // Words are only switched on here; those the material already has stay.
            for (const std::string& word : Texts(value)) material.SetKeyword(word, true);
        } else if (field == "input" && value.is_object()) {
            // {"name": "Input_Selection", "textures": [...]}
            material.AddInput(value.value("name", "Input_Selection"),
                              Texts(value.value("textures", Json::array())));
        } else {
            const std::string name = field == "color"     ? "_Color"
                                     : field == "texture" ? "_MainTex"
                                                          : field;
            // An object places a texture; anything else is a plain value.
            if (value.is_object())
                PlaceTexture(name, value);
            else
                SetProperty(field, name, value);
        }
    }

    static std::vector<std::string> Texts(const Json& list) {
        std::vector<std::string> texts;
        for (const Json& one : list)
            if (one.is_string()) texts.push_back(one.get<std::string>());
        return texts;
    }

    // {"texture": "Spa/water", "scale": [2, 2], "offset": [0, 0.5]}
    void PlaceTexture(const std::string& name, const Json& value) {
        const std::string path = value.value("texture", "");
        // Without a path the present texture stays, and only its scale and offset change.
        if (!path.empty()) SetTexture(name, path);
        glm::vec2 pair;
        if (value.contains("scale") && ReadNumbers(value["scale"], &pair.x, 2))
            material.SetTextureScale(name, pair);
        if (value.contains("offset") && ReadNumbers(value["offset"], &pair.x, 2))
            material.SetTextureOffset(name, pair);
    }

    // The kind of the value decides: a number becomes a float, a colour or list a vector, and
    // other text the path of a texture. Text that can be read as a colour is therefore not tried
    // as a path.
    void SetProperty(const std::string& field, const std::string& name, const Json& value) {
        const auto property = ReadProperty(value);
        if (!property)
            return Report(field, "a number, a colour, a list of numbers or a text is expected");
        if (const auto* number = std::get_if<float>(&*property))
            return material.SetFloat(name, *number);
        if (const auto* vector = std::get_if<glm::vec4>(&*property))
            return material.SetVector(name, *vector);
        // "_MainTex" is accepted even if the shader doesn't list it.
        if (!IsTexture(name) && name != "_MainTex")
            return Report(field, "the shader has no such texture");
        SetTexture(name, std::get<std::string>(*property));
    }

    // A shader's property is a texture if its default value is a text.
    bool IsTexture(const std::string& name) const {
        const auto& known = material.GetShader()->GetProperties();
        const auto found = known.find(name);
        return found != known.end() && std::holds_alternative<std::string>(found->second);
    }

    // If loading fails, the material keeps the texture it had.
    void SetTexture(const std::string& name, const std::string& path) {
        if (auto texture = Resources::Load<Texture>(path))
            material.SetTexture(name, std::move(texture));
        else
            Report(name, "there is no texture \"" + path + "\"");
    }

    // It is kept as a share of the colour, so that it follows when the game changes that.
    void SetShade(const std::string& text) {
        Color color;
        if (!Color::Parse(text, color)) return Report("shade", "a colour is expected");
        // The lower limit of 1/255 prevents a division by zero. With 0.8 in the colour and 0.4 in
        // the shade the share is 0.5; a shade brighter than the colour is cut to 1.
        const glm::vec4 full = glm::max(material.GetVector("_Color"), 1 / 255.0f);
        material.SetVector("_ShadeTint", glm::min(color.Vector() / full, 1.0f));
    }
};

}  // namespace

// Gives nothing for null, objects, empty lists, lists of more than four and lists with something
// other than numbers.
std::optional<PropertyValue> ReadProperty(const Json& json) {
    if (json.is_boolean()) return json.get<bool>() ? 1.0f : 0.0f;
    if (json.is_number()) return json.get<float>();
    if (json.is_string()) {
        const std::string text = json.get<std::string>();
        if (Color color; Color::Parse(text, color)) return color.Vector();
        return text;
    }
    // What a short list leaves out stays 0: [0.5, 2] gives (0.5, 2, 0, 0).
    glm::vec4 numbers(0);
    if (ReadNumbers(json, &numbers.x, 4)) return numbers;
    return std::nullopt;
}

void ReadMaterial(const Json& json, Material& material, const std::string& from) {
    MaterialReader{material, from}.Read(json);
}

}  // namespace engine
