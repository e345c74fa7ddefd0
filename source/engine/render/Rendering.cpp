/*
 * Connects drawing with the rest of the engine: it enters component types, gives Resources a
 * loader for each pair of type and file ending, and adds the drawing step to the frame loop.
 * Loaders return null when their main file can't be read. They also build on each other, as a
 * sprite asks Resources for its texture and a material file may name a shader and textures.
 */
#include "engine/render/Rendering.h"

#include <fmt/format.h>

#include "engine/device/Console.h"
#include "engine/object/JsonFields.h"
#include "engine/object/Template.h"
#include "engine/object/Types.h"
#include "engine/render/Camera.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/Model.h"
#include "engine/render/Painter.h"
#include "engine/render/PropertyReader.h"
#include "engine/render/SkinnedMeshRenderer.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/resource/Files.h"
#include "engine/resource/Resources.h"
#include "engine/routine/FrameLoop.h"

namespace engine {
namespace {

using Path = std::filesystem::path;

// Gives nothing both for a file that can't be read and for broken JSON; only the latter is
// reported here.
std::optional<Json> ReadJson(const Path& file) {
    const auto text = Files::Read(file);
    if (!text) return std::nullopt;
    std::string problem;
    Json json = ParseJson(*text, &problem);
    if (!json.is_discarded()) return json;
    Console::Error(fmt::format("{} can't be read: {}", file.string(), problem));
    return std::nullopt;
}

std::shared_ptr<Resource> LoadSprite(const Path& file, const std::string& path) {
    auto texture = Resources::Load<Texture>(path);
    if (!texture) return nullptr;
    auto sprite = std::make_shared<Sprite>(std::move(texture));
    // "water.png" has its facts in "water.sprite.json". They are optional: without them, or if
    // they are broken, the sprite keeps its defaults.
    const Path facts = Path(file).replace_extension(".sprite.json");
    if (!std::filesystem::exists(facts)) return sprite;
    const auto json = ReadJson(facts);
    if (!json) return sprite;
    // The values here hold for fields that the file leaves out.
    struct Form {
        glm::vec4 border{0};
        float pixelsPerUnit = 100;
        void Describe(Fields& fields) {
            fields("border", border);
            fields("pixelsPerUnit", pixelsPerUnit);
        }
    } form;
    JsonReader(*json, [&](const std::string& field, std::string_view problem) {
        Console::Error(fmt::format("{}, {}: {}", facts.string(), field, problem));
    }).Read(form);
    sprite->SetBorder(form.border);
    // Zero or less is ignored, and the sprite keeps the number it was made with.
    if (form.pixelsPerUnit > 0) sprite->SetPixelsPerUnit(form.pixelsPerUnit);
    return sprite;
}

std::shared_ptr<Resource> LoadShader(const Path& file, const std::string& path) {
    const auto text = Files::Read(file);
    return text ? Shader::Parse(*text, path) : nullptr;
}

std::shared_ptr<Resource> LoadMaterial(const Path& file, const std::string& path) {
    const auto json = ReadJson(file);
    if (!json) return nullptr;
    // "Toon" is the shader for files that name none.
    auto material = std::make_shared<Material>("Toon");
    // "Spa/water" becomes "water". Without a slash, rfind gives npos, and adding 1 wraps to 0, so
    // the whole path is the name.
    material->SetName(path.substr(path.rfind('/') + 1));
    ReadMaterial(*json, *material, file.string());
    // Many renderers may get this material. The mark keeps Renderer from making one of them its
    // owner, so each gets a copy when it wants to write.
    material->MarkShared();
    return material;
}

void EnterTypes() {
    Types::Add<Camera>();
    Types::Add<MeshRenderer, Renderer>();
    Types::Add<SkinnedMeshRenderer, Renderer>();
    Types::Add<SpriteRenderer, Renderer>();
}

}  // namespace

void InstallRendering() {
    EnterTypes();
    InstallModels();
    // One picture file serves two types, so each ending gets a loader for both.
    for (const char* ending : {".png", ".jpg", ".jpeg"}) {
        Resources::AddLoader(typeid(Texture), ending, [](const Path& file, const std::string&) {
            auto bytes = Files::Read(file);
            // The bytes are moved, not copied, into the decoding.
            return bytes ? Texture::DecodeMeanwhile(std::move(*bytes), file.string()) : nullptr;
        });
        Resources::AddLoader(typeid(Sprite), ending, LoadSprite);
    }
    Resources::AddLoader(typeid(TextResource), ".glsl", [](const Path& file, const std::string&) {
        auto text = Files::Read(file);
        return text ? std::make_shared<TextResource>(std::move(*text)) : nullptr;
    });
    Resources::AddLoader(typeid(Shader), ".shader.json", LoadShader);
    Resources::AddLoader(typeid(Material), ".material.json", LoadMaterial);
    FrameLoop::Add(FrameStep::Drawing, [] { Painter::DrawFrame(); });
}

}  // namespace engine
