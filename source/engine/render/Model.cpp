/*
 * Turns model files into resources: a Model with its parts, and a Template of its objects.
 * InstallModels enters the loaders; a ".glb" is parsed into a Model, and TemplateWriter describes
 * its nodes as JSON for Template::Parse. A ".variant.json" names a model and changes copies of
 * some of its materials. The JSON refers to meshes and materials by paths such as "Path#2", which
 * the part finders resolve by loading the model through Resources and picking the part. The paths
 * written here and the lookups in Pick therefore have to stay in step.
 */
#include "engine/render/Model.h"

#include <fmt/format.h>

#include <algorithm>
#include <charconv>

#include "engine/device/Console.h"
#include "engine/object/JsonFields.h"
#include "engine/object/Template.h"
#include "engine/object/Transform.h"
#include "engine/render/GltfReader.h"
#include "engine/render/PropertyReader.h"
#include "engine/resource/Files.h"
#include "engine/resource/Resources.h"

namespace engine {
namespace {

using Path = std::filesystem::path;

// The same model with some materials of its own.
class ModelVariant : public Resource {
public:
    std::string modelPath;
    // Just the changed copies, not the model's full list.
    std::vector<std::shared_ptr<Material>> materials;
};

std::shared_ptr<ModelVariant> ReadVariant(const Path& file, const std::string& path) {
    const auto text = Files::Read(file);
    if (!text) return nullptr;
    const auto fail = [&](std::string_view problem) {
        Console::Error(fmt::format("{}: {}", file.string(), problem));
        return nullptr;
    };
    const Json json = ParseJson(*text);
    if (!json.is_object() || !json.contains("model") || !json["model"].is_string())
        return fail("a variant names its \"model\"");
    auto variant = std::make_shared<ModelVariant>();
    variant->modelPath = json["model"].get<std::string>();
    const auto model = Resources::Load<Model>(variant->modelPath);
    if (!model) return fail("there is no model \"" + variant->modelPath + "\"");
    const auto changes = json.find("materials");
    // A variant without changes is valid and shows the model as it is.
    if (changes == json.end()) return variant;
    if (!changes->is_object()) return fail("\"materials\" are objects by name");
    for (const auto& [name, settings] : changes->items()) {
        const auto original =
            std::find_if(model->materials.begin(), model->materials.end(),
                         [&, &name = name](const auto& one) { return one->GetName() == name; });
        if (original == model->materials.end()) {
            // An unknown name costs this one change; the others still count, so the null that fail
            // returns is ignored.
            fail("the model has no material \"" + name + "\"");
            continue;
        }
        // The original belongs to the model and may be in use elsewhere, so the settings go into a
        // copy.
        auto material = (*original)->Copy();
        ReadMaterial(settings, *material, file.string());
        // Copy leaves the path and the shared mark behind. The new path leads back to this
        // variant, and TemplateWriter writes it for the renderers.
        material->SetPath(path + "#" + name);
        material->MarkShared();
        variant->materials.push_back(std::move(material));
    }
    return variant;
}

// The description of a model's objects: names of meshes and materials lead back to the model.
class TemplateWriter {
public:
    // The model and the list are kept by reference, so both must outlive the writer; the loaders
    // call Write within the expression that makes it.
    TemplateWriter(const Model& model, std::string modelPath,
                   const std::vector<std::shared_ptr<Material>>& changed)
        : m_model(model), m_path(std::move(modelPath)), m_changed(changed) {}

    std::string Write() const {
        Json top;
        // Nodes without a parent have -1, so this gathers the tops, of which there may be several.
        top["children"] = Children(-1);
        return top.dump();
    }

private:
    Json Children(int parent) const {
        Json children = Json::array();
        // Goes through the whole list for each node; Object calls back here, so the tree is
        // written from the top down.
        for (std::size_t i = 0; i < m_model.nodes.size(); ++i)
            if (m_model.nodes[i].parent == parent) children.push_back(Object(static_cast<int>(i)));
        return children;
    }

    Json Object(int index) const {
        const ModelNode& node = m_model.nodes[static_cast<std::size_t>(index)];
        Json object{{"name", node.name}};
        if (node.position != glm::vec3(0)) object["position"] = Numbers(node.position);
        if (node.rotation != glm::quat(1, 0, 0, 0)) {
            // A Transform does the conversion, as the description holds angles and not a
            // quaternion.
            Transform turned;
            turned.SetLocalRotation(node.rotation);
            object["angles"] = Numbers(turned.GetLocalAngles());
        }
        if (node.scale != glm::vec3(1)) object["scale"] = Numbers(node.scale);
        if (node.mesh >= 0) object["components"] = Json::array({RendererOf(node)});
        if (Json children = Children(index); !children.empty())
            object["children"] = std::move(children);
        return object;
    }

    Json RendererOf(const ModelNode& node) const {
        const ModelMesh& mesh = m_model.meshes[static_cast<std::size_t>(node.mesh)];
        // Blend shapes need the skinned renderer even when there are no bones.
        const bool isSkinned = node.skin >= 0 || !mesh.mesh->blendShapes.empty();
        Json part{{"type", isSkinned ? "SkinnedMeshRenderer" : "MeshRenderer"},
                  {"mesh", fmt::format("{}#{}", m_path, node.mesh)}};
        // A missing material becomes null and keeps its place, so that later ones still meet their
        // submesh.
        for (const auto& material : mesh.materials) part["materials"].push_back(PathOf(material));
        if (!mesh.weights.empty()) part["weights"] = mesh.weights;
        if (node.skin < 0) return part;
        const ModelSkin& skin = m_model.skins[static_cast<std::size_t>(node.skin)];
        // In the skin's order, because BoneShares refers to bones by number.
        for (const int bone : skin.bones) part["bones"].push_back(m_model.PathOf(bone));
        if (skin.root >= 0) part["rootBone"] = m_model.PathOf(skin.root);
        return part;
    }

    Json PathOf(const std::shared_ptr<Material>& material) const {
        if (!material) return nullptr;
        // A changed material is matched by name and gives the variant's path instead of the
        // model's.
        for (const auto& changed : m_changed)
            if (changed->GetName() == material->GetName()) return changed->GetPath();
        const auto place = std::find(m_model.materials.begin(), m_model.materials.end(), material);
        // Written by number, so two materials of the same name stay apart: the fourth becomes
        // "Path#3".
        return fmt::format("{}#{}", m_path, place - m_model.materials.begin());
    }

    static Json Numbers(const glm::vec3& v) { return {v.x, v.y, v.z}; }

    const Model& m_model;
    std::string m_path;
    const std::vector<std::shared_ptr<Material>>& m_changed;
};

// By name, else by number.
template <class List, class NameOf>
auto Pick(const List& list, const std::string& part, NameOf nameOf) {
    // Null entries match no name but keep their number.
    const auto named = std::find_if(list.begin(), list.end(),
                                    [&](const auto& one) { return one && nameOf(one) == part; });
    if (named != list.end()) return *named;
    std::size_t number = 0;
    const auto [end, error] = std::from_chars(part.data(), part.data() + part.size(), number);
    // The whole text has to be a number: "2" picks the third entry, "2b" and an empty text none.
    const bool isNumber = error == std::errc() && end == part.data() + part.size();
    return isNumber && number < list.size() ? list[number] : nullptr;
}

std::shared_ptr<Resource> FindMesh(const std::string& whole, const std::string& part) {
    // The built-in squares belong to no file, so nothing stands before the '#'.
    if (whole.empty() && part == "Quad") return Mesh::Quad();
    if (whole.empty() && part == "Ground") return Mesh::Ground();
    const auto model = Resources::Load<Model>(whole);
    if (!model) return nullptr;
    std::vector<std::shared_ptr<Mesh>> meshes;
    for (const ModelMesh& mesh : model->meshes) meshes.push_back(mesh.mesh);
    return Pick(meshes, part, [](const auto& mesh) {
        // "X.glb#Body" gives "Body". Without a '#', npos + 1 wraps to 0 and the whole path is the
        // name.
        return mesh->GetPath().substr(mesh->GetPath().find('#') + 1);
    });
}

std::shared_ptr<Resource> FindMaterial(const std::string& whole, const std::string& part) {
    const auto nameOf = [](const auto& material) { return material->GetName(); };
    // A variant's own materials come first; a name it doesn't change is looked up in its model by
    // the same function.
    if (const auto variant = Resources::Load<ModelVariant>(whole)) {
        if (auto own = Pick(variant->materials, part, nameOf)) return own;
        return FindMaterial(variant->modelPath, part);
    }
    const auto model = Resources::Load<Model>(whole);
    return model ? Pick(model->materials, part, nameOf) : nullptr;
}

std::shared_ptr<Resource> FindTexture(const std::string& whole, const std::string& part) {
    const auto model = Resources::Load<Model>(whole);
    if (!model) return nullptr;
    return Pick(model->textures, part, [](const auto& texture) {
        return texture->GetPath().substr(texture->GetPath().find('#') + 1);
    });
}

}  // namespace

std::shared_ptr<Model> Model::Parse(std::string_view bytes, const std::string& path) {
    auto model = std::make_shared<Model>();
    try {
        // An exception midway leaves a half-filled model, which is dropped in favour of null.
        ReadGltf(bytes, path, *model);
    } catch (const std::exception& error) {
        Console::Error(fmt::format("the model {} can't be read: {}", path, error.what()));
        return nullptr;
    }
    return model;
}

// Climbs by parent to the top and joins the names on the way back. The number isn't checked, so
// callers must pass that of an existing node.
std::string Model::PathOf(int node) const {
    const ModelNode& here = nodes[static_cast<std::size_t>(node)];
    return here.parent < 0 ? here.name : PathOf(here.parent) + "/" + here.name;
}

// With equal names the first in the list wins.
int Model::FindNode(std::string_view name) const {
    const auto found = std::find_if(nodes.begin(), nodes.end(),
                                    [&](const ModelNode& node) { return node.name == name; });
    return found == nodes.end() ? -1 : static_cast<int>(found - nodes.begin());
}

namespace {

// The template names the model's parts: as long as somebody keeps it, these needn't be read again.
std::shared_ptr<Resource> TemplateWith(std::shared_ptr<const Model> model, const std::string& text,
                                       const std::string& path) {
    struct Both {
        std::shared_ptr<const Model> model;
        std::shared_ptr<Template> made;
    };
    const auto both = std::make_shared<Both>(Both{std::move(model), Template::Parse(text, path)});
    // The pointer shows the template but counts references on the pair, so the model lives as long
    // as the template is held. If parsing gave none, the pointer is null although the pair exists.
    return {both, both->made.get()};
}

}  // namespace

void InstallModels() {
    // Template and Model are entered for the same ending; the type asked for tells the loaders
    // apart.
    Resources::AddLoader(typeid(Template), ".glb",
                         [](const Path&, const std::string& path) -> std::shared_ptr<Resource> {
                             const auto model = Resources::Load<Model>(path);
                             if (!model) return nullptr;
                             return TemplateWith(model, TemplateWriter(*model, path, {}).Write(),
                                                 path);
                         });
    Resources::AddLoader(
        typeid(Template), ".variant.json",
        [](const Path&, const std::string& path) -> std::shared_ptr<Resource> {
            const auto variant = Resources::Load<ModelVariant>(path);
            if (!variant) return nullptr;
            const auto model = Resources::Load<Model>(variant->modelPath);
            // The writer gets the model's path, not the variant's: meshes and unchanged materials
            // are the model's own, and just the changed ones point to the variant.
            return TemplateWith(
                model, TemplateWriter(*model, variant->modelPath, variant->materials).Write(),
                path);
        });
    Resources::AddLoader(
        typeid(Model), ".glb",
        [](const Path& file, const std::string& path) -> std::shared_ptr<Resource> {
            const auto bytes = Files::Read(file);
            // An unreadable file and a broken one both end as null.
            return bytes ? Model::Parse(*bytes, path) : nullptr;
        });
    Resources::AddLoader(typeid(ModelVariant), ".variant.json", ReadVariant);
    // The finders get a path split at the '#', as whole and part.
    Resources::AddPartFinder(typeid(Mesh), FindMesh);
    Resources::AddPartFinder(typeid(Material), FindMaterial);
    Resources::AddPartFinder(typeid(Texture), FindTexture);
}

}  // namespace engine
